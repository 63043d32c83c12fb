/*
 * Fills and shows one tip screen, which is used for items, scrolls and equipment alike. Each of
 * the three ways in calls ShowEmpty, which opens the screen, picks the panel and blanks the texts,
 * and then writes only what its kind has. The manager keeps the shown id in m_item and the offer
 * of sources in ifSearch, so both outlive the screen. Hiding or pressing the button ends in
 * Search, which reads these two; a plain Close doesn't search.
 */
#include "ui/items/tips_mgr.h"

#include "account/account_data.h"
#include "engine/canvas.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/equipment.h"
#include "tables/game_config.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/ui_features.h"

namespace {

constexpr uint32_t kTowerTicketItem = 72, kExperienceItem = 96;
constexpr uint32_t kPlainNote = 17;  // an effect that is told by its own note

// Some things that tips show as items are counted elsewhere in the account: as a static value or
// as a field of the role. The rest come from the item count, money included.
int64_t HeldCount(uint32_t item) {
  const AccountData& player = *AccountData::Instance();
  if (item == kTowerTicketItem) return player.GetDBStaticValue(Protocol::TowerKey);
  if (item == kStaminaItem) return player.RoleInfo->stamina;
  if (item == kExperienceItem) return player.RoleInfo->experience;
  return player.GetItemIncludeMoneyCount(item);
}

// An empty line takes no room.
void ShowLine(Text* line, std::string_view text) {
  SetText(line, text);
  SetShown(line, !text.empty());
}

}  // namespace

std::string AttributeText(const Protocol::EquipAttribute& attribute) {
  auto effect = EquipmentStaticDataSingleton::Instance()->GetEquipmentEffectData(attribute.effectId);
  if (!effect) return "";
  if (effect->m_uiType == kPlainNote) return effect->m_sNote;
  // The type picks the text and the value is put into it: type 5 uses the key "EquipmentNote5".
  return LanguageText(Format("EquipmentNote{0}", effect->m_uiType), attribute.value);
}

void CanvasTips::Hide() { TipsMgr::Instance()->Hide(); }
void CanvasTips::Close() { TipsMgr::Instance()->Close(); }
void CanvasTips::OnButtonClick() { TipsMgr::Instance()->CloseAndSearch(); }

void TipsMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { Close(); });
}

// Gives null if the screen doesn't open, so callers check before they write to it.
CanvasTips* TipsMgr::Show() {
  LoadingCanvasMgr& loader = *LoadingCanvasMgr::Instance();
  CanvasTips* screen = rootCanvas.Open(object());
  if (!screen) return nullptr;
  // Placed above all other canvases on each showing, because Hide sets the order back to 0.
  loader.SetAllCanvas(screen->object(), loader.OrderAboveAll());
  screen->object()->FirstBelow<Canvas>()->m_camera = loader.renderCamera;
  SetShown(screen->m_Canvas, true);
  return screen;
}

CanvasTips* TipsMgr::ShowEmpty(Kind kind, uint32_t item_id) {
  // Both are set before the screen opens: rootCanvas holds a callback to ShowHeld, which reads
  // m_item, and an offer from the previous tip mustn't last into this one.
  ifSearch = false;
  m_item = item_id;
  CanvasTips* screen = Show();
  if (!screen) return nullptr;
  SetShown(screen->m_goScrollPanel, kind == Kind::Scroll);
  SetShown(screen->m_goItemPanel, kind != Kind::Scroll);
  SetShown(screen->itemTitleImage, kind == Kind::Item);
  SetShown(screen->ownedObject, kind == Kind::Item);
  SetShown(screen->equipmentTitleImage, kind == Kind::Equipment);
  // The button's ordinary text; OfferSearch replaces it if the item has sources to show.
  for (auto& button : {screen->TwoTextChange, screen->m_tScrollButtonText})
    SetText(button, LanguageText("StaticScriptText168"));
  for (auto& line : {screen->m_ItemCountText, screen->m_ItemNameText, screen->m_ItemDefaultText,
                     screen->m_EquipmentPositionText, screen->m_EquipmentOwnerText})
    ShowLine(line, "");
  for (auto& line : screen->m_ItemDescTextList) SetText(line, "");
  ShowFirst(screen->attributeRows, 0);
  screen->item->Init(0, "", "");
  return screen;
}

void TipsMgr::ShowItem(uint32_t uiItemId) {
  auto row = ItemRow(uiItemId);
  if (!row) return DebugOutput::Log("There is no tip for the unknown item " + std::to_string(uiItemId));
  // Scrolls have a panel of their own, so they leave before the item panel is set up.
  if (row->m_eItemType == eItemType::Scroll) return ShowScroll(*row);
  CanvasTips* screen = ShowEmpty(Kind::Item, uiItemId);
  if (!screen) return;
  ShowHeld();
  ShowLine(screen->m_ItemNameText, row->m_strName);
  ShowLine(screen->m_ItemDefaultText, row->m_strDes);
  screen->item->Init(uiItemId, "", "");
  OfferSearch(*row, *screen->TwoTextChange);
}

void TipsMgr::ShowScroll(const ItemStaticData& isd) {
  CanvasTips* screen = ShowEmpty(Kind::Scroll, isd.m_uiID);
  if (!screen) return;
  ShowHeld();
  SetText(screen->m_tScrollDetailsText, isd.m_strDes);
  SetText(screen->m_tScrollItemNameText, isd.m_strName);
  ScrollCardBase& card = *screen->m_ScrollCardBase;
  card.Init(isd.m_uiSkinID, true, 0, {}, ScrollCardBase::kOwnCost, false, false);
  SetShown(&card, card.GetScrollId() == isd.m_uiSkinID);  // hides the previous card's face when the scroll is unknown
  OfferSearch(isd, *screen->m_tScrollButtonText);
}

// Writes the count to both panels, of which only one is visible, so it needn't know the kind. The
// screen must be open, and equipment, with id 0, has no count.
void TipsMgr::ShowHeld() {
  if (m_item == 0) return;
  const std::string held = std::to_string(HeldCount(m_item));
  ShowLine(rootCanvas->m_ItemCountText, held);
  SetText(rootCanvas->m_tScrollItemCountText, held);
}

void TipsMgr::OfferSearch(const ItemStaticData& item, Text& button) {
  const auto& sources = item.m_ComeFrom;
  // All three must hold: the feature is available, the player has reached the configured level,
  // and there is a real source. A lone 0 means none: {0} offers nothing, while {3} and {0, 3} do.
  ifSearch = UiFeatures::Current().CanShowItemSources() &&
             AccountData::Instance()->RoleInfo->level >= uint32_t(ConfigValue("TOCLevel")) &&
             (sources.size() > 1 || (sources.size() == 1 && sources[0] != 0));
  if (ifSearch) button.SetText(LanguageText("ComeFromLangSearch"));
}

void TipsMgr::ShowEquipment(Ref<Protocol::EquipInfo> ei) {
  CanvasTips* screen = ShowEmpty(Kind::Equipment);
  auto row = EquipmentStaticDataSingleton::Instance()->GetEquipmentData(ei->equipId);
  if (!screen || !row) return;
  ShowLine(screen->m_ItemNameText, LanguageText(row->m_sName));
  const auto& lines = screen->m_ItemDescTextList;
  // Each attribute needs a value, a line and a colour, so the shortest list decides: 5 attributes
  // with 4 lines and 3 colours show 3. The rows beyond that are hidden.
  size_t attributes = ei->attrs ? std::min({ei->attrs->attrArray.size(), lines.size(), equipmentColors.size()}) : 0;
  ShowFirst(screen->attributeRows, attributes);
  for (size_t i = 0; i < attributes; ++i) {
    SetText(lines[i], AttributeText(*ei->attrs->attrArray[i]));
    lines[i]->SetColor(equipmentColors[i]);
  }
  screen->item->InitEquipment(ei);
  ShowLine(screen->m_EquipmentPositionText, LanguageText(Format("EquipmentPosition{0}", row->m_uiPosition)));
  // Names the hero who wears the piece, or, if there is none, gives the text for the piece's
  // colour.
  auto wearer = ei->equipHeroId ? HeroRow(ei->equipHeroId) : nullptr;
  ShowLine(screen->m_EquipmentOwnerText,
           wearer ? wearer->m_strDisplayName : LanguageText(Format("equipmentcolor{0}", row->m_uiColor)));
}

// Keeps the screen for the next tip, unlike Close. Without a screen it does nothing, not even the
// search.
void TipsMgr::Hide() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->m_Canvas, false);
  LoadingCanvasMgr::Instance()->SetAllCanvas(rootCanvas->object(), 0);  // later screens needn't lie above the tip
  Search();
}

void TipsMgr::Close() { rootCanvas.Close(); }

// Closing first is harmless to the search, since m_item and ifSearch belong to the manager and not
// to the screen.
void TipsMgr::CloseAndSearch() {
  Close();
  Search();
}

void TipsMgr::Search() {
  // The feature is asked again, because its state may have changed since the tip was filled.
  if (!ifSearch || !UiFeatures::Current().CanShowItemSources()) return;
  UiFeatures::Current().HideItemSources();  // closed first, so that they open on top
  UiFeatures::Current().ShowItemSources(m_item, 0);
}

MEMBERS(CanvasTips, Component, m_Canvas, m_goItemPanel, ownedObject, itemTitleImage, equipmentTitleImage,
        m_ItemCountText, m_ItemNameText, m_ItemDefaultText, m_EquipmentPositionText, m_EquipmentOwnerText,
        TwoTextChange, m_ItemDescTextList, attributeRows, item, m_goScrollPanel, m_ScrollCardBase,
        m_tScrollItemNameText, m_tScrollItemCountText, m_tScrollDetailsText, m_tScrollButtonText, Hide, Close,
        OnButtonClick)
MEMBERS(TipsMgr, Component, rootCanvas, ifSearch, equipmentColors, Show, ShowItem, ShowScroll, ShowEquipment, Hide,
        Close, CloseAndSearch)
