/*
 * Loads the scroll cards and the sets of three, and builds the collection list from the cards. The
 * cards' Load needs its rows complete first, since it then walks them in m_uiOrder and makes one
 * DBScrollInfo for each card that belongs to the collection. That list is built once, and
 * GetAllScrollsList copies only the list, not its entries.
 */
#include "tables/scrolls.h"

#include "net/protocol/common.h"
#include "tables/columns.h"

ROW(ScrollStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_strDisplayName, "DisplayName", Strict);
  COLUMN(m_strUseVFXName, "UseVFXName", Strict | Optional);
  COLUMN(m_strVFXName, "VFXName", Strict | Optional);
  COLUMN(m_eScrollType, "Type");
  COLUMN(m_strTypeName, "TypeName", Strict);
  COLUMN(m_uiRarity, "Rarity");
  COLUMN(m_eColor, "Color");
  COLUMN(m_ListStateType, "StateType");
  COLUMN(m_ListPack, "Pack", Elements);
  COLUMN(m_eScrollCondition, "Condition");
  COLUMN(m_iConditionParam1, "ConditionParam1");
  COLUMN(m_eDamageType, "DamageType");
  COLUMN(m_eEffectType, "EffectType");
  COLUMN(m_eComboType, "ComboType");
  COLUMN(m_eActionTargetType, "Target");
  COLUMN(m_eTrapActionTargetType, "TrapTarget");
  MEMBER(m_uiSkillID);
  COLUMN(m_uiMPCost, "MPCost");
  COLUMN(m_strDes, "Des", Strict);
  COLUMN(m_fOffsety, "Offsety");
  COLUMN(m_uiGainType, "GainType");
  COLUMN(m_uiOrder, "Order");
  COLUMN(m_ShakeId, "ShakeID", To("CameraShakeStaticData"));
  COLUMN(m_uiNeedItemSet, "NeedItemSet", To("ItemSetStaticData"));
  COLUMN(m_uiNeedLv, "NeedLevel");
  COLUMN(m_uiRealId, "RealID", To("ScrollStaticData"));
  COLUMN(m_bOptional, "Optional");
  MEMBER(m_strOption1);
  MEMBER(m_strOption2);
  COLUMN(m_uiDisenchant, "Disenchant");
  COLUMN(m_bIsGolden, "IsGolden");
  COLUMN(m_strFullBg, "FullBg");
  COLUMN(texiao, "texiao");
  COLUMN(m_strNote1, "Note1");
  COLUMN(m_strNote2, "Note2");
  COLUMN(m_uiUp, "Up");
  COLUMN(m_trapID, "TrapID");
}
TABLE(ScrollStaticDataSingleton, GetAllScrollsList)

ROW(ScrollSetStaticData) {
  COLUMN(m_uiID, "Id");
  COLUMN(m_uiIndex, "Index");
  COLUMN(m_scrollList, "Scroll", Exactly(3) | To("ScrollStaticData"));
}
TABLE(ScrollSetStaticDataSingleton)

void ScrollStaticDataSingleton::Load() {
  ReadTable("ScrollInfo", m_mapStaticData, [](ScrollStaticData& row, const Cells& cells) {
    // Needs m_bOptional already filled from its column. Other rows keep both option texts empty,
    // and their option cells are never looked at.
    if (!row.m_bOptional) return;
    row.m_strOption1 = cells["Option1"].Text();
    row.m_strOption2 = cells["Option2"].Text();
  });

  // Of several rows with one order number the first counts; the first missing number ends the collection.
  uint32_t next = 1;
  for (RowRef<ScrollStaticData> row : SortedBy(m_mapStaticData, &ScrollStaticData::m_uiOrder)) {
    // With the orders 0, 1, 1, 2, 4 the 0 is below next and skipped, the first 1 is taken, the
    // second 1 is now below 2 and skipped, 2 is taken, and 4 ends the loop because 3 is missing.
    if (row->m_uiOrder < next) continue;
    if (row->m_uiOrder > next) break;
    ++next;
    // Comes after the increment, so a card left out here still uses up its number and doesn't end
    // the collection.
    if (row->m_uiGainType == 99) continue;
    auto info = New<Protocol::DBScrollInfo>();
    info->scrollId = row->m_uiID;
    scrollInfoListByOrder.push_back(info);
  }
}

List<Ref<Protocol::DBScrollInfo>> ScrollStaticDataSingleton::GetAllScrollsList() const { return scrollInfoListByOrder; }

void ScrollSetStaticDataSingleton::Load() { ReadTable("ScrollsetInfo", m_mapStaticData); }

RowRef<ScrollStaticData> CardRow(uint32_t id) { return ScrollStaticDataSingleton::Instance()->GetStaticData(id); }
