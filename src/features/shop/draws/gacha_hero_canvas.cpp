/*
 * Lays out the result screen and fills its cells. GachaResultMgr calls Arrange first, which ends
 * running routines and picks the visible parts; for a treasure, PrepareCells then fills the cells
 * hidden, and the manager's routine shows them one by one. Clicks go back to the manager or to
 * ShopSummonMgr. waitReceive bars a second draw until the manager clears it. A small component at
 * the end copies an effect out of the open screen.
 */
#include "features/shop/draws/gacha_hero_canvas.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "engine/template.h"
#include "features/heroes/skins/hero_skin_icon.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "foundation/debug_output.h"
#include "net/protocol/shop.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/screen_parts.h"
#include "ui/items/item_cell.h"
#include "ui/pointer/double_press.h"

namespace {

// The fragments held, and how many the hero's next star needs; nothing for a hero that the player lacks.
std::string FragmentProgress(const ItemStaticData& fragment) {
  auto hero = Player().GetHeroInfoByUID(fragment.m_uiHeroId);
  if (!hero) return "";
  const uint32_t held = Player().GetItemCount(fragment.m_uiID);
  const uint32_t needed = FragmentsForStar(hero->heroId, hero->starLevel + 1);
  // With 15 held and 40 needed this reads "15/40"; a need of 0 leaves just "15".
  return needed ? Format("\n{0}/{1}", held, needed) : Format("\n{0}", held);
}

// Gold and dust results name no item themselves, so they map to fixed ones. 0 means no item.
uint32_t ItemOfResult(const Protocol::SingleGachaResult& result) {
  switch (result.type) {
    case Protocol::Gacha_Fragment:
    case Protocol::Gacha_Item:
    case Protocol::Gacha_HeroToFragment:
    case Protocol::Gacha_Skin:
      return result.value1;
    case Protocol::Gacha_Gold:
      return kGoldItem;
    case Protocol::Gacha_Dust:
      return kDustItem;
    default:
      return 0;
  }
}

void FillResultCell(UI_ItemLobbyShowNew& cell, const Protocol::SingleGachaResult& result, bool is_draw) {
  if (result.type == Protocol::Gacha_Hero) {
    DebugOutput::Log(Format("hero {0}", result.value1));
    auto hero = HeroRow(result.value1);
    // The cell takes the hero's fragment as its item. In a draw value2 is the star level, as
    // RevealHeroes reads it too; otherwise the cell gets 1.
    return cell.Init(hero ? hero->m_uiFragmentID : 0, "", hero ? hero->m_strDisplayName : "",
                     ItemLobbyShowType::NewHero, 0, false, is_draw ? int32_t(result.value2) : 1);
  }
  auto item = ItemRow(ItemOfResult(result));
  if (!item) return cell.Init(0, "", "");
  const bool was_hero = result.type == Protocol::Gacha_HeroToFragment;
  std::string name = item->m_strName;
  // A hero turned into fragments shows the progress to the next star, and so do fragments from a
  // draw; other fragments count towards a fixed 20.
  if (was_hero || (result.type == Protocol::Gacha_Fragment && is_draw))
    name += FragmentProgress(*item);
  else if (result.type == Protocol::Gacha_Fragment)
    name += Format("\n({0}/20)", Player().GetItemCount(item->m_uiID));
  cell.Init(item->m_uiID, result.type == Protocol::Gacha_Skin && is_draw ? "" : Format("x{0}", result.value2), name,
            was_hero ? ItemLobbyShowType::FragmentToHero : ItemLobbyShowType::Item);
}

}  // namespace

void GachaHeroCanvas::Arrange(Display display, Buttons buttons) {
  // ShowAsync runs on this component; left running, it would go on showing cells and enabling
  // buttons over the new display.
  StopRoutines();
  SetShown(rootObject, true);
  for (auto& part : {blackMaskObject, topLeftCountObject, titleEffectObject}) SetShown(part, false);
  SetShown(objItems, display == Display::Items);
  SetShown(headOrBackGroundInfo, display == Display::Head);
  SetShown(skinInfo, display == Display::Skin);
  SetShown(objScroll, display == Display::Scroll);
  SetShown(normalBtn, buttons == Buttons::AgainAndOk || buttons == Buttons::Ok);
  SetShown(gachaAgainBtn, buttons == Buttons::AgainAndOk);
  SetShown(specialBtn, buttons == Buttons::Special);
  SetShown(backgroundBtn, buttons == Buttons::Background);
  SetButtonsUsable(true);
}

void GachaHeroCanvas::PrepareCells(const Protocol::TreasureResult& result, bool is_draw) {
  ShowEach(gachaItemList, result.results, [&](auto& cell, const auto& prize, size_t) {
    FillResultCell(cell, *prize, is_draw);
    SetShown(cell.rootObj, false);
  });
}

void GachaHeroCanvas::SetButtonsUsable(bool usable) {
  for (auto& button : {gachaAgainBtn, gachaOKBtn, gnormlOKBtn}) SetUsable(button, usable);
}

void GachaHeroCanvas::OnBuyTenClick() {
  ShopSummonMgr& summons = *ShopSummonMgr::Instance();
  if (IsDoublePress() || waitReceive) return;
  if (Player().GetItemCount(summons.curLotteryData->m_uCostItem) < GachaResultMgr::Instance()->curCostNum) {
    // Hide closes this screen, so what follows uses summons alone and no member of the canvas.
    Hide();
    return summons.AddNormalCurrency();
  }
  // If OnReplayClick returns true, further presses are held back until ShowAsync ends or
  // OnDrawRefused runs.
  waitReceive = summons.OnReplayClick();
}

void GachaHeroCanvas::OnOkClick() { Hide(); }
// Closes the screen without the change of music and the reset of curLotteryType that Hide can
// bring.
void GachaHeroCanvas::OnClickBg() { GachaResultMgr::Instance()->DestroyCanvas(); }
void GachaHeroCanvas::Hide() { GachaResultMgr::Instance()->Hide(); }

void HeroGachaEffectLoad::Start() {
  auto results = GachaResultMgr::Instance();
  if (!results || !results->rootCanvas) return;
  // type must be a place in objEffects. The copy then gets position 0 and scale 1, so that it
  // follows this object's own place and size.
  Object* effect = Copy(*results->rootCanvas->objEffects[size_t(type)], object());
  effect->SetLocalPosition({0, 0, 0});
  effect->SetLocalScale({1, 1, 1});
  effect->SetActive(true);
}

MEMBERS(GachaHeroCanvas, Component, rootObject, blackMaskObject, gachaItemList, topLeftCountObject, topLeftCountText,
        getHeroText, diamondCost, iconImage, titleEffectObject, gachaAgainBtn, gachaOKBtn, gnormlOKBtn, normalBtn,
        specialBtn, backgroundBtn, objItems, objScroll, skinInfo, headOrBackGroundInfo, objEffects, waitReceive,
        OnBuyTenClick, OnOkClick, OnClickBg, Hide)
MEMBERS(HeroGachaEffectLoad, Component, type)
