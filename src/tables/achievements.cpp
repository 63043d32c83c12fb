/*
 * Reads the achievement table and offers its rows by group and by type, along with the position
 * reached in each group. Load fills the table first and then builds lists that refer to its rows,
 * so the table must not change afterwards. Each group is sorted by its index, and the progress
 * functions use positions in that sorted list.
 */
#include "tables/achievements.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"
#include "tables/items.h"

ROW(AchievementData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiIndex, "Index");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_uiIfOpen, "IfOpen");
  COLUMN(m_strTab, "Tab", Strict);
  COLUMN(m_uiShowNo, "ShowNo");
  COLUMN(m_strTitleText, "TitleText", Strict | Lang);
  COLUMN(m_strTaskText, "TaskText", Strict | Lang);
  COLUMN(m_uiType, "Type");
  COLUMN(m_uiTaskType, "TaskType");
  COLUMN(m_uiExtra, "Extra");
  COLUMN(m_uiRequest, "Request");
  COLUMN(m_uiItem1, "Item1", To("ItemStaticData"));
  COLUMN(m_uiItemNum1, "ItemNum1");
  COLUMN(m_uiItem2, "Item2", To("ItemStaticData"));
  COLUMN(m_uiItemNum2, "ItemNum2");
  COLUMN(m_uiItem3, "Item3", To("ItemStaticData"));
  COLUMN(m_uiItemNum3, "ItemNum3");
  // Pairs the three item columns with their counts in one list, to which AddMoneyToReward later
  // adds the money.
  COLUMN(m_ListItemData, "Item#", Counts("ItemNum#") | Numbered(1, 3) | NoZeros);
  COLUMN(m_uiDiamond, "Diamond");
  COLUMN(m_uiGold, "Gold");
  COLUMN(m_uiDust, "Dust");
  COLUMN(m_uiJump, "Jump");
  // One column feeds three fields; Load groups by m_uiGroupType.
  COLUMN(m_uiGroupOrder, "GroupID");
  COLUMN(m_uiGroupType, "GroupID");
  COLUMN(m_eGroupType, "GroupID");
  COLUMN(m_uiGroupIndex, "GroupIndex");
  // Has no column here, because Load fills it from the "LV" cell.
  MEMBER(m_uUnlockLv);
  MEMBER(m_LockChapter);
}
TABLE(AchievementStaticDataSingleton, SortGroupDataList, SortIndexFunc, GetGroupTypeList, GetGroupDataList,
      GetAchievementTypeData, SetGroupCompleteProgress, AddGroupCompleteProgress, GetGroupCurProgressData)

void AddMoneyToReward(AchievementData& row) {
  // Money joins the list as ordinary items, so a reader of the list needs no special case. 500
  // gold, no diamonds and 20 dust add two entries, gold before dust. A second call on the same row
  // would add them again.
  for (BonusData money :
       {BonusData{kGoldItem, row.m_uiGold}, {kDiamondItem, row.m_uiDiamond}, {kDustItem, row.m_uiDust}})
    if (money.m_uiBounsNum) row.m_ListItemData.push_back(money);
}

void AchievementStaticDataSingleton::Load() {
  DebugOutput::Log("AchievementStaticDataSingleton:Load() -> StaticData/AchievementInfo -> config.ab");
  ReadTable("AchievementInfo", m_mapStaticData, [](AchievementData& row, const Cells& cells) {
    AddMoneyToReward(row);
    row.m_uUnlockLv = cells["LV"].Unsigned();
  });
  for (const AchievementData& row : m_mapStaticData) {
    // A closed achievement stays in m_mapStaticData but appears in neither the group lists nor the
    // type lists.
    if (!row.m_uiIfOpen) continue;
    // Group 0 means no group; such a row is listed by type only.
    if (row.m_uiGroupType) {
      List<RowRef<AchievementData>>& group = m_mapGroupDataList[row.m_uiGroupType];
      // An empty list marks the group's first row, so each group enters m_groups once, in the
      // order of first appearance.
      if (group.empty()) m_groups.push_back(row.m_uiGroupType);
      group.push_back(&row);
    }
    m_mapAchievementTypeDataList[row.m_uiType].push_back(&row);
  }
  SortGroupDataList();
}

void AchievementStaticDataSingleton::SortGroupDataList() {
  // The stable sort keeps rows with equal indexes in the order in which Load met them.
  for (auto& [type, group] : m_mapGroupDataList)
    std::ranges::stable_sort(
        group, [this](RowRef<AchievementData> a, RowRef<AchievementData> b) { return SortIndexFunc(a, b) < 0; });
}

int32_t AchievementStaticDataSingleton::SortIndexFunc(RowRef<AchievementData> data1,
                                                      RowRef<AchievementData> data2) const {
  uint32_t a = data1->m_uiGroupIndex, b = data2->m_uiGroupIndex;
  // Comparing avoids the wrap of an unsigned subtraction: indexes 1 and 3 give 0 - 1 = -1, and
  // equal ones give 0.
  return int32_t(a > b) - int32_t(a < b);
}

const List<uint32_t>& AchievementStaticDataSingleton::GetGroupTypeList() const { return m_groups; }

const List<RowRef<AchievementData>>& AchievementStaticDataSingleton::GetGroupDataList(uint32_t uiType) const {
  return GroupOf(m_mapGroupDataList, uiType);
}

const List<RowRef<AchievementData>>& AchievementStaticDataSingleton::GetAchievementTypeData(uint32_t type) const {
  return GroupOf(m_mapAchievementTypeDataList, type);
}

void AchievementStaticDataSingleton::SetGroupCompleteProgress(uint32_t uiType, int32_t iPro) {
  // The position counts from 0 and is stored unchecked; GetGroupCurProgressData tests the range
  // when it reads it.
  m_mapGroupCompleteInfo[uiType] = iPro;
}

void AchievementStaticDataSingleton::AddGroupCompleteProgress(uint32_t uiType) {
  int32_t* position = Find(m_mapGroupCompleteInfo, uiType);
  // Stops at the last row: in a group of three, position 1 moves to 2 and then stays there. A
  // group whose position was never set isn't started here.
  if (position && size_t(*position + 1) < GetGroupDataList(uiType).size()) ++*position;
}

RowRef<AchievementData> AchievementStaticDataSingleton::GetGroupCurProgressData(uint32_t uiType) const {
  const int32_t* position = Find(m_mapGroupCompleteInfo, uiType);
  const List<RowRef<AchievementData>>& group = GetGroupDataList(uiType);
  // Null if no position was set or it lies outside the group. A negative one becomes a huge size_t
  // and fails the same test.
  return position && size_t(*position) < group.size() ? group[size_t(*position)] : nullptr;
}
