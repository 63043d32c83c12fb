/*
 * Fills the two reward displays of the sweep screens: the drops that a level may give, and the bar
 * with the gains of one finished sweep. Both turn table or server data into reward cells.
 */
#include "features/pve/sweep/sweep_widgets.h"

#include "engine/routine_value.h"
#include "foundation/language_text.h"
#include "net/protocol/match.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

// Sweeps 1 to 5 have a text of their own: 3 uses "sweeptext03", while 7 puts its number into the
// shared "ScriptText259".
constexpr int32_t kSweepsWithOwnHeading = 5;

}  // namespace

bool DropPreview::Show(const LevelStaticData& level) {
  const RewardList possible = DropItems(level.m_uiDropSet);
  ShowRewards(m_ListPreviewItem, DropAmounts(level.m_uiDropSet), {.names = true});
  ShowRewards(m_ListPossibleItem, possible, {.counts = false, .names = true});
  // Without chance drops the divider and their container would frame an empty space.
  SetShown(m_ObjSplitLine, !possible.empty());
  SetShown(m_TraPosRewrdContainer, !possible.empty());
  return bool(DropStaticDataSingleton::Instance()->GetStaticData(level.m_uiDropSet));
}

void AdvSweepRewardBar::Init(const Ref<Protocol::BattleAward>& award, bool showIndex, int32_t index) {
  const bool has_own_heading = index >= 1 && index <= kSweepsWithOwnHeading;
  SetText(textIndex,
          has_own_heading ? LanguageText(Format("sweeptext{0:D2}", index)) : LanguageText("ScriptText259", index));
  SetShown(objIndexPart, showIndex);
  SetShown(BarLine, index > 1);
  // Currencies, experience and items are gathered into one list and merged before they are shown.
  Gains shown;
  shown.Gold(award->gold).Diamond(award->diamond).Preview(kExperienceItem, award->exp).Add(award->awardItems);
  ShowRewards(listItem, shown.MergedRewards(), {.names = true});
}

Routine AdvSweepRewardBar::ShowRewardAsyn(RewardList listInfo) {
  // Empties the row, then waits for the end of the frame before filling it.
  ShowFirst(listItem, 0);
  co_await EndOfFrame{};
  ShowRewards(listItem, listInfo, {.names = true});
}

MEMBERS(DropPreview, Component, m_ListPreviewItem, m_ListPossibleItem, m_ObjSplitLine, m_TraPosRewrdContainer)
MEMBERS(AdvSweepRewardBar, Component, objIndexPart, BarLine, textIndex, listItem, Init, ShowRewardAsyn)
