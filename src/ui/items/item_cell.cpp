#include "ui/items/item_cell.h"

#include "engine/assets.h"
#include "engine/canvas.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "tables/equipment.h"
#include "tables/items.h"
#include "ui/above.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/tips_mgr.h"

namespace {

void SetShown(const Live<Object>& object, bool shown) {
  if (object) object->SetActive(shown);
}
void SetText(const Live<Text>& text, std::string_view value) {
  if (text) text->SetText(value);
}

}  // namespace

void UI_ItemLobbyShowNew::Clear() {
  Destroy(Effect.get());
  Effect = nullptr;
  curItemNeed = 0;
  equipInfo = nullptr;
  m_uiItemId = 0;
  for (auto& part : {m_HeroObject, m_FragmentObject, m_ItemObject, foreAddImage}) SetShown(part, false);
  for (auto& star : m_ListStar) SetShown(star, false);
  SetText(m_TextCount, "");
  SetText(m_TextName, "");
}

void UI_ItemLobbyShowNew::ShowFrame(const Live<Object>& frame, const List<Live<Object>>& qualities, int32_t quality) {
  SetShown(frame, true);
  for (size_t i = 0; i < qualities.size(); ++i) SetShown(qualities[i], int32_t(i) + 1 == quality);
}

void UI_ItemLobbyShowNew::Init(uint32_t uiItemId, std::string sCount, std::string sName, ItemLobbyShowType type,
                               uint32_t itemNeed, bool extraDrop, int32_t iStar) {
  Clear();
  itemLobbyShowType = type;
  SetShown(objExtraDrop, extraDrop);
  if (uiItemId == 0) {
    m_ImageIcon->SetSprite(nullptr);
    return ShowFrame(m_ItemObject, m_ListImageBg, 1);
  }
  auto row = ItemStaticDataSingleton::Instance()->GetStaticData(uiItemId);
  if (!row) return DebugOutput::LogError(" ItemInfo is null id :" + std::to_string(uiItemId));
  m_uiItemId = uiItemId;
  curItemNeed = itemNeed;
  SetText(m_TextName, sName);
  SetText(m_TextCount, sCount);
  if (row->m_eItemType == eItemType::HeroFragment && type == ItemLobbyShowType::NewHero && m_HeroObject) {
    ShowFrame(m_HeroObject, m_ListHeroBg, row->m_iRarity);
    m_ImageCHeroIcon->SetSprite(HeroIconMgr::GetSprite_Small(row->m_strIcon));
    for (size_t i = 0; i < m_ListStar.size(); ++i) SetShown(m_ListStar[i], int32_t(i) < iStar);
  } else if (row->m_eItemType == eItemType::HeroFragment) {
    ShowFrame(m_FragmentObject, m_ListFragmentBg, row->m_iRarity);
    m_ImageHeroIcon->SetSprite(HeroIconMgr::GetSprite_Small(row->m_strIcon));
  } else {
    ShowFrame(m_ItemObject, m_ListImageBg, row->m_iRarity);
    m_ImageIcon->SetSprite(row->m_eItemType == eItemType::skin ? HeroIconMgr::GetSprite_Small(row->m_strIcon)
                                                               : ItemIcon(row->m_strIcon));
  }
  const std::string& effect =
      type == ItemLobbyShowType::NewHero && !row->m_uiFirstEffect.empty() ? row->m_uiFirstEffect : row->m_uiEffect;
  if (effect.empty()) return;
  if (auto made = Template::Load(effect + ".prefab")) Effect = made->Make(rootObj);
}

void UI_ItemLobbyShowNew::InitEquipment(Ref<Protocol::EquipInfo> equipment) {
  Clear();
  itemLobbyShowType = ItemLobbyShowType::Equipment;
  auto row = EquipmentStaticDataSingleton::Instance()->GetEquipmentData(equipment->equipId);
  equipInfo = std::move(equipment);
  if (!row) return;
  SetText(m_TextName, LanguageText(row->m_sName));
  m_ImageIcon->SetSprite(ItemIcon(row->m_sIcon));
  ShowFrame(m_ItemObject, m_ListImageBg, int32_t(row->m_uiRarity));
}

void UI_ItemLobbyShowNew::ShowAdd() { SetShown(foreAddImage, true); }
void UI_ItemLobbyShowNew::SetTargetItemNeed(uint32_t Count) { curItemNeed = Count; }
void UI_ItemLobbyShowNew::ChangeCount(std::string sCount) { SetText(m_TextCount, sCount); }
void UI_ItemLobbyShowNew::ShowSelected(bool flag) { SetShown(selectedMaskObj, flag); }
void UI_ItemLobbyShowNew::SetIndex(int32_t place) { index = place; }

void UI_ItemLobbyShowNew::OnPointerClick(const PointerEvent&) {
  const AboveUi& above = FeaturesAbove();
  if (isToggle) return Ask(above.equipment_chosen, index);
  if (m_uiItemId == 0 && !equipInfo) return;
  if (foreAddImage && foreAddImage->IsActiveSelf()) return Ask(above.show_item_sources, m_uiItemId, curItemNeed);
  auto row = ItemStaticDataSingleton::Instance()->GetStaticData(m_uiItemId);
  if (row && row->IsCanUse() && Ask(above.use_item, m_uiItemId)) return;
  if (!ifTips || TipsMgr::IsNull()) return;
  if (equipInfo)
    TipsMgr::Instance()->ShowEquipment(*equipInfo);
  else
    TipsMgr::Instance()->ShowItem(m_uiItemId);
}

MEMBERS(UI_ItemLobbyShowNew, Component, isToggle, rootObj, m_HeroObject, m_FragmentObject, m_ItemObject, foreAddImage,
        selectedMaskObj, objExtraDrop, m_TextName, m_TextCount, m_ImageIcon, m_ImageHeroIcon, m_ImageCHeroIcon,
        m_ListHeroBg, m_ListFragmentBg, m_ListImageBg, m_ListStar, ifTips, index, Init, ShowAdd, SetTargetItemNeed,
        ChangeCount, ShowSelected, SetIndex)
