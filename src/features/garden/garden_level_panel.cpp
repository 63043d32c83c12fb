/*
 * Shows a building's present level beside the next one, and the state of the upgrade between them.
 * The panel does not know what a building yields: the caller's describe function supplies the
 * words for each level, and the panel places them and hides empty products.
 */
#include "features/garden/garden_level_panel.h"

#include "account/math_helper.h"
#include "features/garden/garden_state.h"
#include "features/garden/time_move.h"
#include "foundation/language_text.h"
#include "net/protocol/garden.h"
#include "tables/garden.h"
#include "ui/fill.h"

void GardenLevelPanel::Show(Protocol::MillId building, const Describe& describe) {
  const auto mill = MillOf(building);
  // There is one entry for each step upwards, so with 4 entries level 5 is the top.
  const bool is_top = mill->millLv > GardenRow(building).LVup.size();
  const Words now = describe(mill->millLv, is_top);
  SetText(curlevel_txt, now.level);
  SetText(curtime_txt, now.yield);
  SetText(curwork_txt, now.product);
  SetShown(curwork_txt, !now.product.empty());
  SetShown(toplevel_obj, is_top);
  SetShown(rightdown_obj, !is_top);
  // Beyond this point a next level must exist, both for describe and for the entry of its upgrade.
  if (is_top) return;
  const Words next = describe(mill->millLv + 1, false);
  SetText(nextlevel_txt, next.level);
  SetText(nexttime_txt, next.yield);
  SetText(nextwork_txt, next.product);
  SetShown(nextwork_txt, !next.product.empty());
  // Level 2 reads entry 1, the step from 2 to 3.
  ShowUpgrade(*mill, EntryAt(GardenRow(building).LVup, mill->millLv - 1));
}

void GardenLevelPanel::ShowUpgrade(const Protocol::MillItem& mill, const GardenPair& upgrade) {
  const WorkState state = StateOfWork(mill.isUp, mill.upEndTime);
  SetShown(upgrade_obj, state == WorkState::Open);
  SetShown(finish_obj, state == WorkState::Complete);
  SetText(upgrade_txt, LanguageText("ScriptText304", upgrade.first));
  TimeMove& count = *leveltime_txt->object()->GetOrAdd<TimeMove>();
  if (!mill.isUp) {
    // A count left over from an earlier upgrade would overwrite the full duration set below, which
    // the table gives in minutes.
    count.Stop();
    SetText(levelspeed_txt, LanguageText("GardenLevelUpCostTimeAll"));
    SetText(leveltime_txt, MathHelper::GetFormatTime(upgrade.second * 60));
    return;
  }
  SetText(levelspeed_txt, Format("<color=yellow>{0}</color>", LanguageText("GardenLevelUpCostTimeNow")));
  // At the end only the finish button needs to appear, as the upgrade button is already hidden
  // while an upgrade runs.
  count.StartTimer(SecondsUntil(mill.upEndTime), TimeMove::Clock(), [this] { SetShown(finish_obj, true); });
}

MEMBERS(GardenLevelPanel, Component, curlevel_txt, curtime_txt, curwork_txt, nextlevel_txt, nexttime_txt, nextwork_txt,
        levelspeed_txt, leveltime_txt, upgrade_txt, upgrade_obj, finish_obj, rightdown_obj, toplevel_obj)
