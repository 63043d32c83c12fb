/*
 * Runs the opening as three stages held in tipObjList, with objIndex as the current one: a film, a
 * moment without one and a second film. A stage ends through its OnStep method, called by the
 * film's end or by the skip button, and CloseTip moves the index on. The choice of a name lies
 * between the second and third stages in a scene of its own, so OnStart is entered more than once
 * and decides from the role and the naming screen how to go on. isContinue keeps it from
 * interfering while a stage or dialogue runs.
 */
#include "features/tutorial/steps/start.h"

#include "account/account_data.h"
#include "boot/audio/audio_manager.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/shop/draws/lottery_panel.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/folders.h"
#include "login/create_player.h"
#include "net/protocol/common.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"

namespace {

constexpr uint32_t kPrologue = 20004, kWelcome = 20005;  // dialogues before and after the choice of a name
constexpr uint32_t kFirstBattle = 505, kFirstHero = 5;

TutorialMgr& Tutorials() { return *TutorialMgr::Instance(); }

}  // namespace

// Connects the films to the stages they end. The middle stage has no film, so nothing here ends
// it.
void TutorialStart::Start() {
  for (const auto& film : {vedioContl1, vedioContl2})
    film->m_firstPicture.Add(this, [] { AudioManager::Instance()->StopBackAudio(); });
  vedioContl1->m_end.Add(this, [this] { OnStep1Finish(); });
  vedioContl2->m_end.Add(this, [this] { OnStep3Finish(); });
}

void TutorialStart::OnStart() {
  const auto& naming = UILogic_CreatePlayer::Instance();
  const bool has_role = bool(Player().RoleInfo);
  // With the naming screen open and no role yet, the player is still choosing, and there is
  // nothing to do.
  if (isContinue || (naming && !has_role)) return;
  // Neither a role nor the naming screen: a new player, who gets the stage at objIndex, at first
  // 0.
  if (!has_role) return ShowTip();
  // A role without the naming screen means that the name was chosen earlier, so the films are
  // passed over and the battle follows.
  if (!naming) {
    MessageHandler::Instance()->SetState(MessageHandler::eState::Lobby);
    return Tutorials().GotoBattle(kFirstBattle);
  }
  // Set before the dialogue, so another call of OnStart can't show it twice.
  isContinue = true;
  DialogMgr::Instance()->Show(
      kWelcome,
      [self = Live<TutorialStart>(this)] {
        if (self) self->ShowTip();
      },
      false);
  naming->object()->SetActive(false);
}

void TutorialStart::OnEvent(int) {}

void TutorialStart::ShowTip() {
  Tutorials().SendTutorialStepIndexToServer();
  isContinue = true;
  // Expects objIndex to name a stage; CloseTip has to run first when moving on.
  SetShown(tipObjList.at(size_t(objIndex)), true);
}

void TutorialStart::CloseTip() {
  SetShown(tipObjList.at(size_t(objIndex)), false);
  SetShown(messageBoxObj, false);  // a film may end while the player is asked whether to skip it
  ++objIndex;
}

void TutorialStart::OnStep1Finish() {
  CloseTip();
  vedioContl1->Unload();
  ShowTip();
  BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_ED_Piano");
  // Comes after ShowTip, which has just set it to true. The quiet stage doesn't block OnStart.
  isContinue = false;
}

void TutorialStart::OnStep2Finish() {
  AudioManager::Instance()->StopBackAudio();
  CloseTip();
  isContinue = true;
  DialogMgr::Instance()->Show(
      kPrologue,
      [self = Live<TutorialStart>(this)] {
        // The callback may outlive this object, hence the Live pointer.
        if (!self) return;  // the line is lost, and the player goes back to the login
        self->isContinue = false;
        UILoadingSceneSingleton::Instance()->GoToScene("02-CreatePlayer", false);
      },
      false);
}

void TutorialStart::OnStep3Finish() {
  CloseTip();
  vedioContl2->Unload();
  // Built here for display, with nothing but the hero's id filled in.
  auto hero = New<Protocol::DBHeroInfo>();
  hero->heroId = kFirstHero;
  // These two usually come with the lobby, which hasn't been loaded yet.
  Tutorials().object()->GetOrAdd<HeroShowPanel>();
  Tutorials().object()->GetOrAdd<LotteryPanel>()->Show(hero);
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Login);
}

void TutorialStart::OnSkipClick() {
  static constexpr void (TutorialStart::*ends[])() = {&TutorialStart::OnStep1Finish, &TutorialStart::OnStep2Finish,
                                                      &TutorialStart::OnStep3Finish};
  // The table follows the order of the stages: at objIndex 1 it calls OnStep2Finish. After the
  // third stage objIndex is 3, no entry fits, and merely the question is closed.
  if (size_t(objIndex) < std::size(ends)) (this->*ends[objIndex])();
  SetShown(messageBoxObj, false);
}

void TutorialStart::CloseAll() {
  // The index can lie past the last stage once all have been closed, so it is checked here. The
  // stage is hidden without running its ending.
  if (size_t(objIndex) < tipObjList.size()) SetShown(tipObjList[size_t(objIndex)], false);
  objIndex = 0;
}

// The first battle can't be fought now, but the lobby leads there, too.
void TutorialStart::GiveUp() {
  Tutorials().CloseReveal();
  Tutorials().SetStepAside();
  UILoadingSceneSingleton::Instance()->GoToScene("03-Lobby", false);
}

MEMBERS(TutorialStart, TutorialFuncBase, ShowTip, CloseTip, OnStep1Finish, OnStep2Finish, OnStep3Finish, OnSkipClick,
        vedioContl1, vedioContl2, messageBoxObj, tipObjList, objIndex, isContinue)
