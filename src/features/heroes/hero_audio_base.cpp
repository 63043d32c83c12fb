/*
 * Builds the path of a hero's voice, plays it, and fills the list where voices are shown as open
 * or locked. ShowHeroVoices hands an entry its hero, its kind of voice and the condition that is
 * still unmet. On a click the entry stops the voice remembered by the HeroVoiceList above it, then
 * PlayKind picks a method that builds the path through Speak and ends in PlayHeroVoice. The path
 * that was really played comes back the same way and is stored in the list for the next stop.
 */
#include "features/heroes/hero_audio_base.h"

#include <numeric>

#include "boot/audio/audio_manager.h"
#include "engine/button.h"
#include "engine/random.h"
#include "features/heroes/hero_lookups.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/hero_talk.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

constexpr uint32_t kStandInVoices = 3;  // of each gender

// A count of 3 gives 1 or 2. The subtraction is done on signed numbers and clamped, since a count
// of 0 would otherwise wrap to a huge unsigned bound.
uint32_t VoiceVariant(int32_t count) { return 1 + RandomBelow(uint32_t(std::max(count - 1, 0))); }

// The hero's id fills {0} and the further arguments fill {1} onwards, so PlayWin(7, 1) asks for
// "Voice_Win_7_1" in its folder.
template <class... Rest>
std::string Speak(ProjectFolder folder, std::string_view pattern, uint32_t heroId, const Rest&... rest) {
  return PlayHeroVoice(heroId, folder + Format(pattern, heroId, rest...));
}

}  // namespace

std::string PlayHeroVoice(uint32_t heroId, std::string path) {
  AudioManager& audio = *AudioManager::Instance();
  // A hero without a row has no gender to choose by, so his path goes to PlaySound unchanged even
  // when there is no clip for it.
  if (auto hero = HeroRow(heroId); hero && !audio.GetAudioClip(path)) {
    const uint32_t number = 1 + std::accumulate(path.begin(), path.end(), 0u) % kStandInVoices;  // the same each time
    path = Format("Audio/Voice/StandIn/{0}{1}", hero->m_eGender == eGender::Male ? "Low" : "High", number);
  }
  audio.PlaySound(path);
  return path;
}

void ShowHeroVoices(Object& original, uint32_t heroId, uint32_t friendship, uint32_t stars) {
  const auto& voices = *HeroVoiceExhibitStaticDataSingleton::Instance();
  FillRows<HeroAudioBase>(original, size_t(voices.GetDataCount()), [&](HeroAudioBase& entry, size_t i) {
    // Row ids count from 1 while entries count from 0. An id that is missing from the table hides
    // its entry, and the others keep their places.
    auto voice = voices.GetStaticData(uint32_t(i + 1));
    if (!voice) return SetShown(&entry, false);
    entry.SetName(voice->m_uiDes);
    // Null when the table has no such level; the voice then asks for no friendship at all.
    auto level = FriendshipStaticDataSingleton::Instance()->GetStaticData(voice->m_uiFriendshipUnlock);
    // Stars are tested first, so a voice that lacks both stars and friendship names the stars
    // alone. Once these suffice, the entry shows the friendship level instead.
    if (stars < voice->m_uiStarUnlock)
      entry.SetAudioStr(true, heroId, voice->m_uiVoice, 0, voice->m_uiStarUnlock);
    else if (level && friendship < level->m_uiExpSet)
      entry.SetAudioStr(true, heroId, voice->m_uiVoice, level->m_uiID, 0);
    else
      entry.SetAudioStr(false, heroId, voice->m_uiVoice, 0, 0);
  });
}

void HeroVoiceList::StopVoice() { AudioManager::StopLast(m_strLastVoice); }

void HeroAudioBase::SetName(std::string name) { SetText(ui_Name, name); }

void HeroAudioBase::SetAudioLock(bool b) {
  SetShown(LockObj, b);
  SetShown(UnLockObj, !b);
}

void HeroAudioBase::SetAudioStr(bool IsLock, uint32_t HeroId, std::string Type, uint32_t Friendship,
                                uint32_t StarLevel) {
  SetAudioLock(IsLock);
  PlayVoiceButton->SetInteractable(!IsLock);
  heroId = HeroId;
  type = std::move(Type);
  // Stays empty for an open voice, which clears whatever LockText held before.
  std::string condition;
  if (Friendship != 0)
    condition = Format("{0}{1}{2}", LanguageText("ClientLang_72"), Friendship, LanguageText("ClientLang_73"));
  if (StarLevel != 0) condition += Format("{0}{1}", StarLevel, LanguageText("ClientLang_74"));
  SetText(LockText, condition);
}

void HeroAudioBase::OnPlayClick() {
  // The entry has to stand below a HeroVoiceList. Stop before storing the new path, because
  // StopVoice works from the path that is still remembered.
  auto list = object()->FindAbove<HeroVoiceList>();
  list->StopVoice();
  list->m_strLastVoice = PlayKind(heroId, type);
}

std::string HeroAudioBase::PlayKind(uint32_t uiHeroId, std::string kind) {
  if (kind == "Skill_1") return PlaySkillVoice(uiHeroId, 3, 3);
  if (kind == "Skill_2") return PlaySkillVoice(uiHeroId, 2, 1);
  if (kind == "Skill_3") return PlaySkillVoice(uiHeroId, 3, 1);
  // Draws variant 1 or 2 of the hit voice with index 3.
  if (kind == "Hit") return PlayHit(uiHeroId, 3, 3);
  if (kind == "Gacha") return PlayGacha(uiHeroId);
  if (kind == "Enter") return PlayEnter(uiHeroId);
  if (kind == "Dead") return PlayDead(uiHeroId);
  if (kind == "Win") return PlayWin(uiHeroId, 1);
  if (kind == "Lose") return PlayLose(uiHeroId, 1);
  // Any other kind becomes the end of the file name: "Touch" for hero 7 asks for
  // "Voice_Lobby_7_Touch".
  return PlayLobby(uiHeroId, std::move(kind));
}

std::string HeroAudioBase::PlaySkillVoice(uint32_t uiHeroId, int32_t iSkillOrder, int32_t iCount) {
  return Speak(ProjectFolderDefine::Audio_Skill_Voice, "Skill_Voice_{0}_{1}_{2}", uiHeroId, iSkillOrder,
               VoiceVariant(iCount));
}
std::string HeroAudioBase::PlayHit(uint32_t uiHeroId, int32_t iHitAnimatorIndex, int32_t iCount) {
  return Speak(ProjectFolderDefine::Audio_Voice_Hit, "Voice_Hit_{0}_{1}_{2}", uiHeroId, iHitAnimatorIndex,
               VoiceVariant(iCount));
}
std::string HeroAudioBase::PlayGacha(uint32_t uiHeroId) {
  return Speak(ProjectFolderDefine::Audio_Voice_Gacha, "Voice_Gacha_{0}", uiHeroId);
}
std::string HeroAudioBase::PlayEnter(uint32_t uiHeroId) {
  return Speak(ProjectFolderDefine::Audio_Voice_Enter, "Voice_Enter_{0}", uiHeroId);
}
std::string HeroAudioBase::PlayDead(uint32_t uiHeroId) {
  return Speak(ProjectFolderDefine::Audio_Voice_Dead, "Voice_Dead_{0}", uiHeroId);
}
std::string HeroAudioBase::PlayWin(uint32_t uiHeroId, uint32_t u) {
  return Speak(ProjectFolderDefine::Audio_Voice_Win, "Voice_Win_{0}_{1}", uiHeroId, u);
}
std::string HeroAudioBase::PlayLose(uint32_t uiHeroId, uint32_t u) {
  return Speak(ProjectFolderDefine::Audio_Voice_Lose, "Voice_Lose_{0}_{1}", uiHeroId, u);
}
std::string HeroAudioBase::PlayLobby(uint32_t uiHeroId, std::string str) {
  return Speak(ProjectFolderDefine::Audio_Voice_Lobby, "Voice_Lobby_{0}_{1}", uiHeroId, str);
}

MEMBERS(HeroVoiceList, Component, m_strLastVoice, StopVoice)
MEMBERS(HeroAudioBase, Component, ui_Name, LockText, LockObj, UnLockObj, PlayVoiceButton, heroId, type, SetName,
        SetAudioLock, SetAudioStr, OnPlayClick, PlayKind, PlaySkillVoice, PlayHit, PlayGacha, PlayEnter, PlayDead,
        PlayWin, PlayLose, PlayLobby)
