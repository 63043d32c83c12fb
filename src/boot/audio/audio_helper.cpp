/*
 * Turns events of the interface and of battles into sound paths and hands these to AudioManager,
 * which finds a source for them. Most paths are fixed. Those of voices are built from the hero's
 * number and, where a voice has variants, from a number drawn by chance. Sounds are stopped by
 * path too, so a method that stops one must build the same path as the method that starts it.
 */
#include "boot/audio/audio_helper.h"

#include "boot/audio/audio_manager.h"
#include "engine/format.h"
#include "engine/random.h"
#include "foundation/folders.h"

namespace {

using Folder = ProjectFolderDefine;

void Play(const std::string& path) { AudioManager::Instance()->PlaySound(path); }
void Stop(const std::string& path) { AudioManager::Instance()->Stop(path); }

// Checks that the file exists: not every hero has every voice.
void PlayAnyOf(std::string_view pattern, uint32_t hero, int32_t which, int32_t count) {
  if (hero == 0) return;
  // Draws without putting back. With a count of 3 and no file for number 2, a draw of 2 leaves 1
  // and 3 for the next round. The loop therefore ends after at most `count` draws, and nothing
  // plays if no file is found or the count is 0.
  std::vector<int32_t> numbers;
  for (int32_t number = 1; number <= count; ++number) numbers.push_back(number);
  while (!numbers.empty()) {
    auto number = numbers.begin() + RandomBelow(uint32_t(numbers.size()));
    std::string path = Format(pattern, hero, which, *number);
    if (AudioManager::Instance()->GetAudioClip(path)) return Play(path);
    numbers.erase(number);
  }
}

// Leaves out the highest number: a count of 4 gives RandomBelow(3), so 1 to 3 can come up. The max
// keeps a count of 0 from turning into a huge number when -1 is made unsigned.
void PlayEndOfBattle(std::string_view pattern, uint32_t hero, int32_t count) {
  Play(Format(pattern, hero, 1 + RandomBelow(uint32_t(std::max(count - 1, 0)))));
}

}  // namespace

void AudioHelper::Awake() { SetInstance(this, false); }

void AudioHelper::BtnConfirm() { Play(Folder::UI_Audio + "UI_ButtonConfirm"); }
void AudioHelper::BtnCancel() { Play(Folder::UI_Audio + "UI_ButtonCancel"); }
void AudioHelper::PanelOpen() { Play(Folder::UI_Audio + "UI_PanelOpen"); }
void AudioHelper::PanelClose() { Play(Folder::UI_Audio + "UI_PanelClose"); }
void AudioHelper::PanelOutIn() { Play(Folder::UI_Audio + "UI_PanelOutIn"); }
void AudioHelper::PanelRotate() { Play(Folder::UI_Audio + "UI_PanelRotate"); }
void AudioHelper::TutorialUnlock() { Play(Folder::UI_Audio + "UI_New_Unlock"); }
void AudioHelper::HeroLevelUp() { Play(Folder::UI_Audio + "UI_HeroLevelUp"); }
void AudioHelper::LevelUp() { Play(Folder::UI_Audio + "UI_LevelUp"); }
void AudioHelper::Intensify() { Play(Folder::UI_Audio + "UI_Intensify"); }
void AudioHelper::LotteryEnd() { Play(Folder::UI_Audio + "UI_LotteryEnd"); }
void AudioHelper::Sweep() { Play(Folder::UI_Audio + "UI_Sweep"); }
void AudioHelper::DialogClick() { Play(Folder::UI_Audio + "UI_Tick"); }
void AudioHelper::Tab() { Play(Folder::UI_Audio + "UI_Tab"); }
void AudioHelper::TransBlack() { Play(Folder::UI_Audio + "UI_WaWa"); }

void AudioHelper::doll1() { Play(Folder::UI_Audio + "UI_MachineButton"); }
void AudioHelper::doll2() { Play(Folder::UI_Audio + "UI_Manipulator"); }
void AudioHelper::doll3() { Play(Folder::UI_Audio + "UI_Caterpillar"); }
// The same path as in doll3, since the source is looked up by it.
void AudioHelper::doll3Stop() { Stop(Folder::UI_Audio + "UI_Caterpillar"); }
void AudioHelper::doll4() { Play(Folder::UI_Audio + "UI_TimeAlert"); }

void AudioHelper::PlayBattleResult(bool win) { Play(Folder::Audio_Battle + (win ? "Battle_Win" : "Battle_Lose")); }
// Which of the two was played is not remembered, so both are stopped. For one that has no source,
// AudioManager only writes a line to the log.
void AudioHelper::StopBattleResult() {
  Stop(Folder::Audio_Battle + "Battle_Win");
  Stop(Folder::Audio_Battle + "Battle_Lose");
}
void AudioHelper::PlayBattleAcquireScroll() { Play(Folder::Audio_Battle + "Battle_AcquireScroll"); }
void AudioHelper::PlayBattleRecoverMana() { Play(Folder::Audio_Battle + "Battle_RecoverMana"); }

// The hero fills {0}, the skill {1} and the drawn number {2}: hero 12 with skill 2 and a draw of 3
// gives Skill_Voice_12_2_3.
void AudioHelper::PlaySkillVoice(uint32_t heroId, int32_t skillOrder, int32_t count) {
  PlayAnyOf(Folder::Audio_Skill_Voice + "Skill_Voice_{0}_{1}_{2}", heroId, skillOrder, count);
}
void AudioHelper::PlayHit(uint32_t heroId, int32_t animationIndex, int32_t count) {
  PlayAnyOf(Folder::Audio_Voice_Hit + "Voice_Hit_{0}_{1}_{2}", heroId, animationIndex, count);
}
void AudioHelper::PlayBattleHeroWin(uint32_t heroId, int32_t count) {
  PlayEndOfBattle(Folder::Audio_Voice_Win + "Voice_Win_{0}_{1}", heroId, count);
}
void AudioHelper::PlayBattleHeroLose(uint32_t heroId, int32_t count) {
  PlayEndOfBattle(Folder::Audio_Voice_Lose + "Voice_Lose_{0}_{1}", heroId, count);
}
void AudioHelper::PlayEnter(uint32_t heroId) {
  Play(Folder::Audio_Voice_Enter + "Voice_Enter_" + std::to_string(heroId));
}
void AudioHelper::PlayDead(uint32_t heroId) {
  // Hero 0 has no voice, and this path does not go through PlayAnyOf, which would have checked
  // that.
  if (heroId != 0) Play(Folder::Audio_Voice_Dead + "Voice_Dead_" + std::to_string(heroId));
}

MEMBERS(AudioHelper, Component, BtnConfirm, BtnCancel, PanelOpen, PanelClose, PanelOutIn, PanelRotate, TutorialUnlock,
        HeroLevelUp, LevelUp, Intensify, LotteryEnd, Sweep, DialogClick, Tab, TransBlack, doll1, doll2, doll3,
        doll3Stop, doll4, PlayBattleResult, StopBattleResult, PlayBattleAcquireScroll, PlayBattleRecoverMana,
        PlaySkillVoice, PlayHit, PlayBattleHeroWin, PlayBattleHeroLose, PlayEnter, PlayDead, Awake)
