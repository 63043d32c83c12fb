/*
 * Prepares the tutorial of the current level and shows its tips. Awake looks up the level's row
 * and keeps it in curTbs; while that is null, IsInTutorial is false and the analytics calls do
 * nothing. MakeTips then creates either a scripted battle's template or a card tip, which stays
 * hidden until CheckShowScrollTip fills it and goes with CloseScrollTip. ShowBattleTip picks the
 * kind of tip from the row's list of types.
 */
#include "battle/tutorial/tutorial_battle_mgr.h"

#include "battle/logic/battle_hooks.h"
#include "battle/screen/hand/operation_static.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/graphic.h"
#include "engine/template.h"
#include "engine/text.h"
#include "features/settings/config_mgr.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "services/data_analysis_helper.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// The template of a scripted battle; null for one that only introduces a card.
const char* ScriptedBattle(eTutorialBattlePhase phase) {
  switch (phase) {
    case eTutorialBattlePhase::FirstBattle:
      return "Battle/01-FirstBattle";
    case eTutorialBattlePhase::SecondBattle:
      return "Battle/02-SecondBattle";
    case eTutorialBattlePhase::ThirdBattle:
      return "Battle/03-ThirdBattle";
    case eTutorialBattlePhase::FourBattle:
      return "Battle/04-FourBattle";
    case eTutorialBattlePhase::FiveBattle:
      return "Battle/05-FiveBattle";
    case eTutorialBattlePhase::SixBattle:
      return "Battle/06-SixBattle";
    case eTutorialBattlePhase::BranchBattle:
      return "Battle/08-BranchBattle";
    default:
      return nullptr;
  }
}

}  // namespace

void TutorialBattleScrollTip::OnCloseClick() { TutorialBattleMgr::Instance()->CloseScrollTip(); }

void TutorialBattleMgr::Awake() {
  SetInstance(this, false);
  // Moves the bubble out of the battle's action area, which is about to be destroyed.
  CloseOnReset(this, [] {
    if (auto tutorials = TutorialMgr::Instance()) tutorials->ResetBattleTipParent(false);
  });
  const auto row =
      TutorialBattleStaticDataSingleton::Instance()->GetStaticData(UILobbySingleton::Instance()->CurLevelID);
  // Returns before curTbs is set, so a skipped tutorial or a replay counts as no tutorial at all,
  // even where the level has a row.
  if (!row || TutorialMgr::IsNull() || TutorialMgr::Instance()->skipTutorial || BattleHooks::IsReplay()) return;
  // Saves only when the flag was still set, so later tutorial battles don't write the settings
  // again.
  if (ConfigMgr& config = *ConfigMgr::Instance(); config.battleShowScrollFirst) {
    config.battleShowScrollFirst = false;
    config.SaveConfig(ConfigType::BattleShow);
  }
  curTbs = row;
  MakeTips();
}

void TutorialBattleMgr::MakeTips() {
  // A null here selects the card's template below and keeps the system and log buttons visible;
  // scripted battles hide both.
  const char* scripted = ScriptedBattle(curTbs->m_ePhase);
  SetShown(systemBtnObj, !scripted);
  SetShown(logBtnObj, !scripted);
  const Ref<Template> made =
      LoadTemplate(ProjectFolderDefine::m_strTutorialPre +
                   std::string(scripted ? scripted : "Battle/07-BattleExtraScroll") + kTemplateExtension);
  if (!made) return;
  Object* tips = made->Make(object());
  // A scripted template stays active as made, and scrollTipCanvas stays null, which turns
  // CheckShowScrollTip and CloseScrollTip into no-ops.
  if (scripted) return;
  scrollTipCanvas = tips->Get<TutorialBattleScrollTip>();
  SetShown(tips, false);
}

bool TutorialBattleMgr::IsInTutorial() const { return bool(curTbs); }

void TutorialBattleMgr::CheckShowScrollTip() {
  if (!scrollTipCanvas) return;
  scrollTipCanvas->scrollCardBase->InitPlain(curTbs->m_uScrollId);
  // MakeTips sets the canvas only after Awake has set curTbs, so the row is there. Its list of
  // keys must not be empty, since the first one is the card's text.
  SetText(scrollTipCanvas->contentText, LanguageText(curTbs->m_ListDialogKey.front()));
  SetShown(scrollTipCanvas, true);
}

void TutorialBattleMgr::CloseScrollTip() {
  if (scrollTipCanvas) Destroy(scrollTipCanvas->object());
  // Cleared so that a second close does nothing and the tip can't be shown again after its object
  // has gone.
  scrollTipCanvas = nullptr;
}

void TutorialBattleMgr::ShowBattleTip(int tIndex, std::string tLang, Vector2 pos, std::function<void()> end) {
  const auto& types = curTbs->m_ListDialogType;
  // The caller checks the index against the list of keys, this one against the list of types.
  // Outside it nothing shows and end isn't called.
  if (tIndex < 0 || size_t(tIndex) >= types.size()) return;
  switch (types[size_t(tIndex)]) {
    case eTutorialBattleDialogType::StaticTip:
      return TutorialMgr::Instance()->ShowBattleStaticTip(std::move(tLang));
    case eTutorialBattleDialogType::DynamicTip:
      return TutorialMgr::Instance()->ShowBattleNormalTip(std::move(tLang), pos, true);
    case eTutorialBattleDialogType::Dialog:
      // For a dialogue the text is its number: "12" opens dialogue 12, and text that isn't a
      // number opens none. Only this kind passes end on; the two bubbles leave it unused, so their
      // states end by a press or a battle event.
      if (const auto dialogue = ReadNumber<uint32_t>(tLang))
        DialogMgr::Instance()->Show(*dialogue, std::move(end), false);
  }
}

Vector2 TutorialBattleMgr::GetTipPos(int index) const {
  if (index >= 0 && size_t(index) < tipPosList.size()) return tipPosList[size_t(index)]->Position().xy();
  DebugOutput::LogError("TutorialBattleMgr GetTipPos Error!");
  return {};
}

void TutorialBattleMgr::ResetTipParent(bool isReset) {
  if (!IsInTutorial() || !curChild) return;
  // On reset the child returns to the action area, as its first sibling; otherwise it moves under
  // this object, out of that area.
  curChild->SetParent(isReset ? OperationStatic::Instance()->object() : object());
  if (isReset) curChild->SetSiblingIndex(0);
  // Set after the change of parent, so that the child has scale 1 under the new one whatever it
  // had before.
  curChild->SetLocalScale({1, 1, 1});
}

namespace {

// Analytics count only the first phases.
void Report(const RowRef<TutorialBattleSataticData>& row, const DataAnalysisHelper::Number& event) {
  constexpr int last_counted = 4;
  // Phase 4 is still reported and phase 5 isn't. A null row, as in a battle without a tutorial,
  // reports nothing.
  if (row && int(row->m_ePhase) <= last_counted) event(int64_t(row->m_ePhase));
}

}  // namespace

void TutorialBattleMgr::DataAnalysisBattleEnter() { Report(curTbs, DataAnalysisHelper::TutorialBattleEnter); }
void TutorialBattleMgr::DataAnalysisBattleClear() { Report(curTbs, DataAnalysisHelper::TutorialBattleClear); }
void TutorialBattleMgr::DataAnalysisBattlePass() { Report(curTbs, DataAnalysisHelper::TutorialBattlePass); }

MEMBERS(TutorialBattleScrollTip, Component, OnCloseClick, contentText, scrollCardBase)
MEMBERS(TutorialBattleMgr, Component, IsInTutorial, CheckShowScrollTip, CloseScrollTip, GetTipPos, ResetTipParent,
        DataAnalysisBattleEnter, DataAnalysisBattleClear, DataAnalysisBattlePass, curTbs, scrollTipCanvas, systemBtnObj,
        logBtnObj, popupsObj, tipPosList, curChild, ShowBattleTip)
