#include "ui/items/tips_mgr.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "foundation/above.h"
#include "net/protocol/garden.h"
#include "tables/equipment.h"
#include "tables/game_config.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/above.h"

namespace {

constexpr uint32_t kExperienceItem = 96;
constexpr uint32_t kPlainNote = 17;  // an effect that is told by its own note
const Color kAttributeColors[] = {{174 / 255.f, 245 / 255.f, 51 / 255.f}, {1, 51 / 255.f, 104 / 255.f}, {0, 0, 0}};

int64_t HeldCount(uint32_t item) {
  const AccountData& player = *AccountData::Instance();
  if (item == kStaminaItem) return player.RoleInfo->stamina;
  if (item == kExperienceItem) return player.RoleInfo->experience;
  return player.GetItemIncludeMoneyCount(item);
}

// Whether the player can be led to where the item is found.
bool HasSource(const ItemStaticData& item) {
  auto level = GameConfigStaticDataSingleton::Instance()->GetStaticData("TOCLevel");
  if (level && AccountData::Instance()->RoleInfo->level < uint32_t(level->m_fValue)) return false;
  return item.m_ComeFrom.size() > 1 || (item.m_ComeFrom.size() == 1 && item.m_ComeFrom[0] != 0);
}

}  // namespace

void CanvasTips::Hide() { TipsMgr::Instance()->Hide(); }
void CanvasTips::Close() { TipsMgr::Instance()->Close(); }

void TipsMgr::Awake() { SetInstance(this, false); }

CanvasTips* TipsMgr::Show() {
  CanvasTips* screen = rootCanvas.Open(object());
  if (screen) screen->m_Canvas->SetActive(true);
  return screen;
}

void TipsMgr::Clear(CanvasTips& screen) {
  ifSearch = false;
  screen.TwoTextChange->SetText(LanguageText("StaticScriptText168"));
  for (auto* text : {&screen.m_ItemCountText, &screen.m_ItemNameText, &screen.m_ItemDefaultText,
                     &screen.m_EquipmentPositionText, &screen.m_EquipmentOwnerText})
    (*text)->SetText("");
  for (auto& line : screen.m_ItemDescTextList) line->SetText("");
}

void TipsMgr::ShowItem(uint32_t uiItemId) {
  auto row = ItemStaticDataSingleton::Instance()->GetStaticData(uiItemId);
  CanvasTips* screen = row ? Show() : nullptr;
  if (!screen) return;
  Clear(*screen);
  screen->m_ItemCountText->SetText(std::to_string(HeldCount(uiItemId)));
  screen->ownedObject->SetActive(true);
  screen->m_ItemNameText->SetText(row->m_strName);
  screen->m_ItemDefaultText->object()->SetActive(true);
  screen->m_ItemDefaultText->SetText(row->m_strDes);
  screen->item->Init(uiItemId, "", "");
  ifSearch = HasSource(*row);
  if (ifSearch) screen->TwoTextChange->SetText(LanguageText("ComeFromLangSearch"));
}

void TipsMgr::ShowEquipment(const Protocol::EquipInfo& equipment) {
  CanvasTips* screen = Show();
  if (!screen) return;
  Clear(*screen);
  const auto& table = *EquipmentStaticDataSingleton::Instance();
  auto row = table.GetEquipmentData(equipment.equipId);
  if (!row) return;
  screen->m_ItemNameText->SetText(LanguageText(row->m_sName));
  screen->ownedObject->SetActive(false);
  for (size_t i = 0; equipment.attrs && i < equipment.attrs->attrArray.size(); ++i) {
    const auto& attribute = *equipment.attrs->attrArray[i];
    auto effect = table.GetEquipmentEffectData(attribute.effectId);
    if (!effect || i >= screen->m_ItemDescTextList.size()) continue;
    Text& line = *screen->m_ItemDescTextList[i];
    line.SetText(
        effect->m_uiType == kPlainNote
            ? effect->m_sNote
            : Format(LanguageText("EquipmentNote" + std::to_string(effect->m_uiType)), int32_t(attribute.value)));
    line.SetColor(kAttributeColors[std::min<size_t>(i, 2)]);
    screen->m_ItemDefaultText->object()->SetActive(false);
  }
  screen->item->InitEquipment(New<Protocol::EquipInfo>(equipment));
  screen->m_EquipmentPositionText->SetText(LanguageText("EquipmentPosition" + std::to_string(row->m_uiPosition)));
  auto wearer =
      equipment.equipHeroId ? HeroStaticDataSingleton::Instance()->GetStaticData(equipment.equipHeroId) : nullptr;
  screen->m_EquipmentOwnerText->SetText(wearer ? wearer->m_strDisplayName
                                               : LanguageText("equipmentcolor" + std::to_string(row->m_uiColor)));
}

void TipsMgr::Hide() {
  if (!rootCanvas) return;
  rootCanvas->m_Canvas->SetActive(false);
  if (ifSearch) Ask(FeaturesAbove().show_item_sources, rootCanvas->item->m_uiItemId, 0u);
}
void TipsMgr::Close() { rootCanvas.Close(); }

MEMBERS(CanvasTips, Component, m_Canvas, ownedObject, m_ItemCountText, m_ItemNameText, m_ItemDefaultText,
        m_EquipmentPositionText, m_EquipmentOwnerText, TwoTextChange, m_ItemDescTextList, item, Hide, Close)
MEMBERS(TipsMgr, Component, rootCanvas, ifSearch, ShowItem, Hide, Close)
