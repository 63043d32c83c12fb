/*
 * Draws decks and the rows of their cards, and decides what a press on a row does. Fill sets the
 * looks for both ways of filling a row, while onArenaCard and m_inEditor choose the action of a
 * click. Pressing starts a timer for ShowCard and releasing cancels it; onShowCard tells the click
 * that follows whether the press was a hold.
 */
#include "features/cards/deck_rows.h"

#include "account/account_data.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "features/cards/scroll_details.h"
#include "features/cards/scroll_mgr.h"
#include "features/heroes/look/hero_panel.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/folders.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/scroll_card_base.h"

constexpr float kRowHoldSeconds = 0.5f;

void ShowDeckArt(Object* holder, RowRef<ScrollStaticData> card) {
  if (!holder) return;
  // Artwork made by an earlier call has to go first, or the new one would join it.
  holder->DestroyChildren();
  // As on a card's face, the artwork is a picture or else a template.
  Ref<Sprite> picture = card ? LoadPicture("UI/ScrollArt/" + card->m_strName + ".png") : nullptr;
  // Set even when null, so that the former card's picture doesn't stay behind a template.
  SetPicture(holder->Get<Image>(), picture);
  if (!card || picture) return;
  if (auto artwork = LoadTemplate(ProjectFolderDefine::m_strScrollPrefab + card->m_strName + kTemplateExtension)) {
    Object* made = artwork->Make(holder);
    // The card's offset is added to the template's own position and doesn't replace it.
    made->SetLocalPosition(made->LocalPosition() + Vector3{0, card->m_fOffsety, 0});
  }
}

void UI_ScrollSetButton::Show(std::string_view name, RowRef<ScrollStaticData> title_card) {
  SetText(buttonText, name);
  ShowDeckArt(imageContainer, title_card);
  // A caller that wants one of these marks has to show it after this call, as
  // UpdateScrollSetButtons does.
  for (auto& mark : {RecommendImage, m_goScrollSetLock, m_goRankTimeLimit}) SetShown(mark, false);
}

void UI_ScrollRightPopup::UpdateScroll(uint32_t scrollID) {
  scrollCard->InitPlain(scrollID);
  SetShown(rootObject, true);
}

void UI_ScrollButton::Fill(uint32_t count, RowRef<ScrollStaticData> card) {
  currentSSD = card;
  // Without a row the id is 0 and currentSSD null, which makes both holding and clicking do
  // nothing.
  mScrollId = card ? card->m_uiID : 0;
  SetShown(scrollCountBG, count > 1);
  SetText(scrollCount, std::to_string(count));
  SetText(scrollCost, card ? std::to_string(card->m_uiMPCost) : "");
  SetText(scrollName, card ? card->m_strDisplayName : "");
  SetPicture(contentContainer, HeroIconMgr::GetSprite_ScrollBanner(mScrollId));
}

void UI_ScrollButton::UpdateScrollButton(uint32_t count, RowRef<ScrollStaticData> ssd, bool isInScrollPanel) {
  Fill(count, ssd);
  onArenaCard = false;
  m_inEditor = isInScrollPanel;
  // Looked up below a canvas above the row and kept once found. While there is none, holding the
  // row shows nothing.
  if (!curScrollPop)
    if (auto screen = object()->FindAbove<Canvas>()) curScrollPop = screen->object()->FirstBelow<UI_ScrollRightPopup>();
}

// Doesn't look for the popup: a row filled only this way needs curScrollPop from elsewhere to
// react to holding.
void UI_ScrollButton::UpdateScroll(uint32_t Id, uint32_t count) {
  Fill(count, CardRow(Id));
  onArenaCard = true;
}

void UI_ScrollButton::LookScroll() {
  onArenaCard = true;
  UI_ScrollDetailsMgr::Instance()->Look(mScrollId);
}

void UI_ScrollButton::OnPointerDown(const PointerEvent&) {
  // Cleared at each press, so a hold that was never followed by a click can't swallow a later one.
  onShowCard = false;
  Invoke(&UI_ScrollButton::ShowCard, kRowHoldSeconds);
}

// A release within half a second stops the popup and leaves the press to OnPointerClick.
void UI_ScrollButton::OnPointerUp(const PointerEvent&) { CancelInvoke(&UI_ScrollButton::ShowCard); }

void UI_ScrollButton::ShowCard() {
  if (!curScrollPop || !currentSSD) return;
  onShowCard = true;
  if (m_inEditor) UI_ScrollMgr::Instance()->ShowCardEffect(false);
  curScrollPop->UpdateScroll(mScrollId);
}

void UI_ScrollButton::OnPointerClick(const PointerEvent&) {
  // The click that ends a hold is used up here; otherwise looking at a card in the editor would
  // also take a copy out.
  if (std::exchange(onShowCard, false) || !currentSSD) return;
  if (onArenaCard) return HeroPanel::Instance()->LoadLookScrollCanvas(mScrollId, true);
  if (!m_inEditor || !UI_ScrollMgr::Instance()->rootCanvas) return;
  // SyncLocalScrollButtons greys the rows that aren't in the deck, so only the others have a copy
  // to remove.
  if (!grayControl->isGray) return UI_ScrollMgr::Instance()->RemoveScroll(mScrollId);
  UI_ScrollDetailsMgr& details = *UI_ScrollDetailsMgr::Instance();  // a copy that the player lacks
  details.isCompoundByBtn = true;
  details.Show(mScrollId, Player().GetScrollCount(mScrollId), true, false);
}

void ShowDeckRows(Object& original, const CardEntries& cards) {
  FillRows<UI_ScrollButton>(original, cards.size(), [&](UI_ScrollButton& row, size_t i) {
    // With false here a click on the row does nothing, while holding it still opens the popup.
    row.UpdateScrollButton(cards[i]->scrollNum, CardRow(cards[i]->scrollId), false);
    SetShown(row.m_goRankTimeLimit, UI_TeamSelectMgr::Instance()->CheckBanScroll(cards[i]->scrollId));
  });
}

MEMBERS(UI_ScrollSetButton, Component, buttonText, imageContainer, RecommendImage, m_goScrollSetLock, m_goRankTimeLimit)
MEMBERS(UI_ScrollRightPopup, Component, rootObject, scrollCard, UpdateScroll)
MEMBERS(UI_ScrollButton, Component, scrollName, scrollCost, scrollCount, scrollCountBG, contentContainer, grayControl,
        currentSSD, curScrollPop, m_goRankTimeLimit, objMissing, onShowCard, onArenaCard, mScrollId, UpdateScrollButton,
        UpdateScroll, LookScroll, ShowCard, OnPointerDown, OnPointerUp, OnPointerClick)
