/*
 * Shows a draw of cards face down and lets the player turn and enlarge them. The manager opens the
 * screen, lays one card or five, hands their rarities to the state machine and then starts its
 * animation. From there the canvas takes the clicks: the first click on a card turns it, a later
 * one enlarges it. One timer, restarted by each turn, holds back enlarging and closing while a
 * card is still moving.
 */
#include "features/shop/draws/gacha_scroll_result_mgr.h"

#include "boot/audio/audio_manager.h"
#include "engine/format.h"
#include "engine/random.h"
#include "engine/state_machine.h"
#include "engine/world.h"
#include "features/cards/card_lists.h"
#include "foundation/folders.h"
#include "net/protocol/common.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"

namespace {

constexpr size_t kManyCards = 5;
constexpr uint32_t kLegendary = 4;

// The lowest for a card that only a newer server knows.
uint32_t RarityOf(uint32_t scroll) {
  const auto row = CardRow(scroll);
  return row ? row->m_uiRarity : 1;
}

void PlaySound(const char* name) { AudioManager::Instance()->PlaySound(Format("Audio/UI/{0}", name)); }

}  // namespace

void GachaCard::Lay(uint32_t scroll) {
  object()->SetActive(true);
  scb->InitPlain(scroll);
  SetShown(scb, false);
  SetShown(back, true);
  ShowOne(effects, {});
}

// A card without a table row has no face to show, so its back stays up and IsTurned() remains
// false.
void GachaCard::Turn() {
  const bool has_face = bool(CardRow(scb->GetScrollId()));
  SetShown(scb, has_face);
  SetShown(back, !has_face);
  // The glows begin at rarity 2, so rarity 2 takes index 0 and rarity 4 index 2. For rarity 1 the
  // unsigned subtraction wraps to 4294967295, which matches no glow.
  ShowOne(effects, RarityOf(scb->GetScrollId()) - 2);
}

bool GachaCard::IsTurned() const { return scb->object()->IsActiveSelf(); }

void GachaScrollCanvas::OnCardClick(int32_t index) {
  // The first of the five cells tells which layout Show() has chosen. With a single card the index
  // is ignored.
  const bool is_one_of_many = scrollCardShowList[0]->object()->IsActiveSelf();
  GachaCard& card = is_one_of_many ? *scrollCardShowList[size_t(index)] : *singleCardShow;
  if (card.IsTurned()) {
    if (IsBusy()) return;
    SetShown(subPanelRoot, true);
    return scrollSubCard->InitPlain(card.scb->GetScrollId());
  }
  // Other cards may be turned while this runs; each turn starts the wait anew.
  cardAnimationTimer = cardAnimationTime;
  card.Turn();
  PlaySound("UI_OpenCard");
  if (is_one_of_many && RarityOf(card.scb->GetScrollId()) == kLegendary) PlaySound("UI_Scroll4");
}

void GachaScrollCanvas::OnSubPanelClick() {
  if (!IsBusy()) SetShown(subPanelRoot, false);
}

void GachaScrollCanvas::OnCloseClick() {
  // The state machine must also have set this variable to true, so the screen can't be closed
  // during the opening animation.
  const bool* is_done = rootFSM->Find<bool>("GachaScrollResultDone");
  if (!IsBusy() && is_done && *is_done) GachaScrollResultMgr::Instance()->DestroyCanvas();
}

bool GachaScrollCanvas::IsBusy() const { return cardAnimationTimer > 0; }
void GachaScrollCanvas::Update() { cardAnimationTimer -= World::Current().clock.delta; }

void GachaScrollResultMgr::Awake() { SetInstance(this, false); }

void GachaScrollResultMgr::Show(Ref<Protocol::OperateItem> cards) {
  DestroyCanvas();
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Gacha);
  if (!rootCanvas.Open(object())) return;
  GachaScrollCanvas& view = *rootCanvas.get();
  // Any number other than five takes the single layout, which shows just the first card.
  const bool has_many = cards->items.size() == kManyCards;
  for (size_t i = 0; i < view.scrollCardShowList.size(); ++i) {
    SetShown(view.scrollCardShowList[i], has_many);
    if (!has_many) continue;
    view.scrollCardShowList[i]->Lay(cards->items[i]->itemId);
    view.rootFSM->Set("card" + std::to_string(i), int(RarityOf(cards->items[i]->itemId)));
  }
  SetShown(view.singleCardShow, !has_many);
  if (!has_many) {
    view.singleCardShow->Lay(cards->items[0]->itemId);
    view.rootFSM->Set("card0", int(RarityOf(cards->items[0]->itemId)));
  }
  ShowOne(view.randomFiveDrawBgList,
          has_many ? std::optional(size_t(RandomBelow(uint32_t(view.randomFiveDrawBgList.size())))) : std::nullopt);
  SetShown(view.singleDrawBg, !has_many);
  PlaySound("UI_OpenPackage");
  // The event comes last, because the rarities must already be set when the animation starts.
  view.rootFSM->SendEvent(has_many ? "gacha5" : "gacha1");
}

void GachaScrollResultMgr::DestroyCanvas() {
  if (!rootCanvas) return;
  rootCanvas.Close();
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Lobby);
}

MEMBERS(GachaCard, Component, back, scb, effects)
MEMBERS(GachaScrollCanvas, Component, scrollCardShowList, singleCardShow, randomFiveDrawBgList, singleDrawBg, rootFSM,
        subPanelRoot, scrollSubCard, cardAnimationTime, cardAnimationTimer, OnCardClick, OnSubPanelClick, OnCloseClick)
MEMBERS(GachaScrollResultMgr, Component, rootCanvas, Show, DestroyCanvas)
