/*
 * Fills a reusable cell and decides what a click on it does. Both fills start with Clear, then
 * look up the table row, choose a frame and put in the picture, or the name where there is no
 * picture; an item may add a particle effect. The id, the equipment, the needed amount and the
 * count that a fill leaves behind are what OnPointerClick later works from. ShowAdd and
 * SetTargetItemNeed therefore belong after a fill, which would reset them.
 */
#include "ui/items/item_cell.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/particles.h"
#include "engine/pointer.h"
#include "engine/template.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/rendering/particle_fit.h"
#include "tables/equipment.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/tips_mgr.h"
#include "ui/ui_features.h"

namespace {

// Both "x5" and "5" give 5.
std::optional<uint32_t> CountIn(std::string_view text) {
  return ReadNumber<uint32_t>(text.substr(text.starts_with('x') ? 1 : 0));
}

}  // namespace

void ShowQuality(const List<Live<Object>>& backgrounds, int32_t quality) {
  // Quality 3 picks index 2. Zero and negative values pass no index, as subtracting 1 would turn 0
  // into a huge one.
  ShowOne(backgrounds, quality > 0 ? std::optional<size_t>(quality - 1) : std::nullopt);
}

void ShowPictureOrName(Image* image, Ref<Sprite> picture, Text* stand_in, std::string_view name) {
  SetText(stand_in, picture ? "" : name);
  SetPicture(image, std::move(picture));
}

// Undoes the previous fill, so that a reused cell keeps no effect, stars, plus sign or equipment
// from it. The selection mask, the index and the tip setting belong to the cell's owner and stay.
void UI_ItemLobbyShowNew::Clear(ItemLobbyShowType type) {
  Destroy(Effect.get());
  itemLobbyShowType = type;
  curItemNeed = 0;
  equipInfo = nullptr;
  m_uiItemId = 0;
  for (auto& part : {m_HeroObject, m_FragmentObject, m_ItemObject, foreAddImage, objExtraDrop}) SetShown(part, false);
  ShowFirst(m_ListStar, 0);
  ShowPictureOrName(m_ImageIcon, nullptr, m_TextStandIn, "");
  ChangeCount("");
  SetText(m_TextName, "");
}

void UI_ItemLobbyShowNew::Init(uint32_t uiItemId, std::string sCount, std::string sName, ItemLobbyShowType type,
                               uint32_t itemNeed, bool extraDrop, int32_t iStar) {
  Clear(type);
  SetShown(objExtraDrop, extraDrop);
  // An empty slot shows the frame of quality 1. Its id stays 0, which makes OnPointerClick ignore
  // it unless the cell is a toggle.
  if (uiItemId == 0) {
    SetShown(m_ItemObject, true);
    return ShowQuality(m_ListImageBg, 1);
  }
  curItemNeed = itemNeed;
  auto row = ItemRow(uiItemId);
  // The id is stored only once the row is found, so an unknown item leaves a cell without a frame
  // that doesn't react as an item.
  if (!row) return DebugOutput::LogError(" ItemInfo is null id :" + std::to_string(uiItemId));
  m_uiItemId = uiItemId;
  SetText(m_TextName, sName);
  ChangeCount(std::move(sCount));
  ShowFrame(*row, iStar);
  LoadEffect(*row);
}

void UI_ItemLobbyShowNew::ShowFrame(const ItemStaticData& item, int32_t stars) {
  const bool is_fragment = item.m_eItemType == eItemType::HeroFragment;
  auto show = [&](Object* frame, Image* image, const List<Live<Object>>& backgrounds) {
    // Fragments and skins take their picture from the small hero icons, other kinds from the item
    // pictures.
    bool is_hero = is_fragment || item.m_eItemType == eItemType::skin;
    SetShown(frame, true);
    ShowPictureOrName(image, is_hero ? HeroIconMgr::GetSprite_Small(item.m_strIcon) : ItemIcon(item.m_strIcon),
                      m_TextStandIn, item.m_strName);
    ShowQuality(backgrounds, item.m_iRarity);
  };
  if (!is_fragment) return show(m_ItemObject, m_ImageIcon, m_ListImageBg);
  // A fragment appears as a whole hero only for NewHero and only if the template has that frame;
  // otherwise it gets the fragment frame. Stars exist just on the hero frame.
  if (itemLobbyShowType != ItemLobbyShowType::NewHero || !m_HeroObject)
    return show(m_FragmentObject, m_ImageHeroIcon, m_ListFragmentBg);
  show(m_HeroObject, m_ImageCHeroIcon, m_ListHeroBg);
  ShowFirst(m_ListStar, size_t(std::max(stars, 0)));
}

void UI_ItemLobbyShowNew::LoadEffect(const ItemStaticData& item) {
  // A new hero plays its first effect if the row names one, else the usual effect like any other
  // item.
  bool is_first = itemLobbyShowType == ItemLobbyShowType::NewHero && !item.m_uiFirstEffect.empty();
  const std::string& path = is_first ? item.m_uiFirstEffect : item.m_uiEffect;
  Ref<Template> original = path.empty() ? nullptr : LoadTemplate(path + kTemplateExtension);
  if (!original) return;
  Effect = original->Make(rootObj);
  Effect->GetOrAdd<EffectAdapter>();
  // The effect must already hang below rootObj here, since the search for a canvas goes upwards.
  // Particles get that canvas's layer and an order one higher, so on a canvas of order 10 they
  // draw at 11, above the cell.
  const Canvas* canvas = Effect->FindAbove<Canvas>();
  for (ParticleRenderer* renderer : Effect->AllBelow<ParticleRenderer>()) {
    renderer->m_sortingLayer = canvas ? canvas->m_sortingLayer : "Default";
    renderer->m_sortingOrder = (canvas ? canvas->SortingOrder() : 0) + 1;
  }
}

void UI_ItemLobbyShowNew::InitEquipment(Ref<Protocol::EquipInfo> equipment) {
  Clear(ItemLobbyShowType::Equipment);
  auto row = EquipmentStaticDataSingleton::Instance()->GetEquipmentData(equipment->equipId);
  // The equipment is stored after Clear, which would drop it, and after its id was read, as the
  // move empties the parameter. Storing it before the row check keeps the tip reachable for an
  // unknown piece.
  equipInfo = std::move(equipment);
  if (!row) return;
  std::string name = LanguageText(row->m_sName);
  SetText(m_TextName, name);
  SetShown(m_ItemObject, true);
  ShowPictureOrName(m_ImageIcon, ItemIcon(row->m_sIcon), m_TextStandIn, name);
  ShowQuality(m_ListImageBg, int32_t(row->m_uiRarity));
}

void UI_ItemLobbyShowNew::ChangeCount(std::string sCount) {
  // The number is kept apart from the text for the use panel. A text of another form is still
  // shown, but leaves the number empty.
  m_count = CountIn(sCount);
  SetText(m_TextCount, sCount);
}

void UI_ItemLobbyShowNew::ShowAdd() { SetShown(foreAddImage, true); }
void UI_ItemLobbyShowNew::SetTargetItemNeed(uint32_t Count) { curItemNeed = Count; }
void UI_ItemLobbyShowNew::ShowSelected(bool flag) { SetShown(selectedMaskObj, flag); }
void UI_ItemLobbyShowNew::SetIndex(int32_t place) { index = place; }

bool UI_ItemLobbyShowNew::OpenUsePanel() const {
  auto row = ItemRow(m_uiItemId);
  if (!row || !row->IsCanUse() || !UiFeatures::Current().CanUseItems(*object())) return false;
  // The cell's own count goes first, even when it is 0; the account's total serves only if the
  // cell has no readable number.
  uint32_t count = m_count ? *m_count : AccountData::Instance()->GetItemCount(m_uiItemId);
  UiFeatures::Current().ShowUsePanel(m_uiItemId, count);
  return true;
}

// The order of the checks sets the priority: choosing a piece, then the sources behind a plus
// sign, then the use panel, and the tip last. Turning off ifTips stops only the tip, so a usable
// item still opens its panel.
void UI_ItemLobbyShowNew::OnPointerClick(const PointerEvent&) {
  if (!AudioHelper::IsNull()) AudioHelper::Instance()->BtnConfirm();
  if (isToggle) return UiFeatures::Current().OnEquipmentToggled(index);
  if (m_uiItemId == 0 && !equipInfo) return;
  if (foreAddImage && foreAddImage->IsActiveSelf())
    return UiFeatures::Current().ShowItemSources(m_uiItemId, curItemNeed);
  if (OpenUsePanel() || !ifTips || TipsMgr::IsNull()) return;
  if (equipInfo)
    TipsMgr::Instance()->ShowEquipment(equipInfo);
  else
    TipsMgr::Instance()->ShowItem(m_uiItemId);
}

MEMBERS(UI_ItemLobbyShowNew, Component, isToggle, rootObj, m_HeroObject, m_FragmentObject, m_ItemObject, foreAddImage,
        selectedMaskObj, objExtraDrop, m_TextName, m_TextCount, m_TextStandIn, m_ImageIcon, m_ImageHeroIcon,
        m_ImageCHeroIcon, m_ListHeroBg, m_ListFragmentBg, m_ListImageBg, m_ListStar, curItemNeed, m_uiItemId, equipInfo,
        itemLobbyShowType, ifTips, index, Effect, Init, InitEquipment, ShowAdd, SetTargetItemNeed, ChangeCount,
        ShowSelected, SetIndex, OnPointerClick)
