/*
 * Reads the newcomer rewards and picks those that the current player may earn. Load has to run
 * before the queries; it also takes over the length and begin time of the offer for older players,
 * on which beginDay builds. Whether a row is offered is worked out on each call from the clock and
 * the player's creation time, so the answer can change without a reload.
 */
#include "tables/newcomer_welfare.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/game_facts.h"

ROW(NewcomerAchieveCfg) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_UIGroupIndex, "SortID");
  COLUMN(m_strTitleText, "Lan", Strict | Lang);
  COLUMN(m_uiType, "TaskType");
  COLUMN(m_uiRequest, "KeyNum");
  COLUMN(day, "Days");
  COLUMN(beginTime, "Startime");
  COLUMN(index, "Index");
  COLUMN(playType, "PlayerType");
  COLUMN(m_ListItemData, "Item", Counts("ItemNum") | Elements | To("ItemStaticData"));
  MEMBER(m_Order);
  MEMBER(meetTime);
}
TABLE(NewcomerWelfareStaticDataSingleton, GetStaticData, GetAchieves, beginDay, day, beginDayCfg)

bool NewcomerAchieveCfg::meetTime() const {
  DateTime now = TimeMgr::Instance()->GetCurDateTime(), created = GameFacts::Current().PlayerCreated();
  // A new player matches only rows with playType 1, an older one only the others. The days run
  // from creation for the first and from beginTime for the second.
  bool is_new = created >= beginTime;
  return is_new == (playType == 1) && now <= (is_new ? created : beginTime).AddDays(day);
}

void NewcomerWelfareStaticDataSingleton::Load() {
  ReadTable("SortRegular", m_NewcomerWelfareCfgs, [this](NewcomerAchieveCfg& row, const Cells&) {
    // The row being read already counts in the size, so the first gets 0.
    row.m_Order = uint32_t(m_NewcomerWelfareCfgs.size()) - 1;
    std::erase_if(row.m_ListItemData, [](BonusData bonus) { return !bonus.m_uiBouns || !bonus.m_uiBounsNum; });
  });
  for (const NewcomerAchieveCfg& row : m_NewcomerWelfareCfgs) {
    // A later row overwrites an earlier one; without such a row both fields keep their defaults.
    if (row.playType == 1) continue;
    day = row.day;
    beginDayCfg = row.beginTime;
  }
}

RowRef<NewcomerAchieveCfg> NewcomerWelfareStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  return m_NewcomerWelfareCfgs.Find(uiId);
}

List<RowRef<NewcomerAchieveCfg>> NewcomerWelfareStaticDataSingleton::GetAchieves(int32_t i) const {
  List<RowRef<NewcomerAchieveCfg>> offered;
  for (const NewcomerAchieveCfg& row : m_NewcomerWelfareCfgs)
    if (row.m_UIGroupIndex == uint32_t(i) && row.meetTime()) offered.push_back(&row);
  return offered;
}

DateTime NewcomerWelfareStaticDataSingleton::beginDay() const {
  // The later of the two moments: an older player starts with the offer, a newer one with their
  // own creation.
  return std::max(GameFacts::Current().PlayerCreated(), beginDayCfg);
}
