// The voices of heroes, and the list in which the player listens to them. Templates write an entry as <voiceEntry>.
#pragma once

#include "engine/component.h"

class Button;
class Text;

// Plays the voice at that path or, where it isn't recorded, a stand-in that suits the hero. Returns the path played.
std::string PlayHeroVoice(uint32_t heroId, std::string path);

// One entry for each row of the table of voices, made from an inactive <voiceEntry>.
void ShowHeroVoices(Object& original, uint32_t heroId, uint32_t friendship, uint32_t stars);

// Stands above the entries, and lets one of them speak at a time.
class HeroVoiceList : public Component {
 public:
  void StopVoice();

  std::string m_strLastVoice;
};

class HeroAudioBase : public Component {
 public:
  void SetName(std::string name);
  void SetAudioLock(bool b);
  // `Friendship` and `StarLevel` are the levels that a locked voice asks for; 0 for none.
  void SetAudioStr(bool IsLock, uint32_t HeroId, std::string Type, uint32_t Friendship, uint32_t StarLevel);
  void OnPlayClick();

  // Each returns the path played. Where there is a count, the variant is drawn from 1 up to but not including it.
  static std::string PlayKind(uint32_t uiHeroId, std::string kind);  // as the table of voices names it
  static std::string PlaySkillVoice(uint32_t uiHeroId, int32_t iSkillOrder, int32_t iCount);
  static std::string PlayHit(uint32_t uiHeroId, int32_t iHitAnimatorIndex, int32_t iCount);
  static std::string PlayGacha(uint32_t uiHeroId);
  static std::string PlayEnter(uint32_t uiHeroId);
  static std::string PlayDead(uint32_t uiHeroId);
  static std::string PlayWin(uint32_t uiHeroId, uint32_t u);
  static std::string PlayLose(uint32_t uiHeroId, uint32_t u);
  static std::string PlayLobby(uint32_t uiHeroId, std::string str);

  Live<Text> ui_Name, LockText;
  Live<Object> LockObj, UnLockObj;
  Live<Button> PlayVoiceButton;
  uint32_t heroId = 0;
  std::string type;
};
