// The steps that lead into a mode of play when it opens.
#include "features/pve/daily/daily_difficulty_panel.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/tutorial/steps/targets.h"

namespace {

auto DailyTile(DailyType mode) {
  return [mode]() -> Object* {
    for (const auto& tile : DailyMissionMgr::Instance()->rootCanvas->dailyMisItems)
      if (tile->data && DailyType(tile->data->Type) == mode) return tile->object();
    return nullptr;
  };
}

auto OpenDaily(DailyType mode) {
  return [mode] { DailyMissionMgr::Instance()->GotoState(mode); };
}

using enum TutorialTip::Then;
using enum TutorialTip::Form;
using enum TutorialTip::Reports;

const TutorialTips kGoldCopy{
    "TutorialGoldCopy",
    {{.at = InLobby("Btn_Daily"), .click = PressInLobby(&UI_LobbyEvent::OnDailyClick), .then = Screen},
     {.at = DailyTile(DailyType::gold), .click = OpenDaily(DailyType::gold), .then = Screen},
     {.at = [] { return DailyDifficultyPanel::Instance()->rootCanvas->dataList[0]->object(); },
      .then = Finish,
      .reports = OnClick}}};

}  // namespace
