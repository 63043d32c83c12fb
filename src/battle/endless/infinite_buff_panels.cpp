/*
 * Draws the offered buffs as cards to choose from and the held ones as a list. An offer arrives in
 * CurMsg, fills the cards and is saved with the run's data. A click on a card only marks it; its
 * affirm button sends the choice to the server. The display of held buffs redraws on "Init", which
 * AddBuff fires.
 */
#include "battle/endless/infinite_buff_panels.h"

#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/battle_requests.h"
#include "engine/sprite.h"
#include "foundation/language_text.h"
#include "net/protocol/battle.h"
#include "net/protocol/packet.h"
#include "tables/buffs.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

// An id without a row clears the texts and the picture, so a reused card keeps nothing of its last
// buff.
void UI_BuffCardShow::Init(uint32_t buffId) {
  ScaleShow(false);
  const auto row = BuffStaticDataSingleton::Instance()->GetBuffDataById(buffId);
  SetText(m_tBuffTier, row ? LanguageText("LevelTitle", row->m_uiGroupIndex) : "");
  SetText(m_tBuffDetailText, row ? row->m_strName : "");
  SetText(m_tBuffEffectText, row ? row->m_strDes : "");
  SetPicture(m_iBuffIcon, row ? AtlasResMgr::Instance()->GetBuffIcon(row->m_strIcon) : nullptr);
  // Group indexes count from 1, so index 1 picks ColorList[0].
  ShowOne(ColorList, row ? std::optional(size_t(row->m_uiGroupIndex) - 1) : std::nullopt);
}

// Shows one of the two lists whole and the other not at all.
void UI_BuffCardShow::ScaleShow(bool b) {
  ShowFirst(ScaleList, b ? ScaleList.size() : 0);
  ShowFirst(UnScaleList, b ? 0 : UnScaleList.size());
}

void Infinite_BuffSelectUnit::Init(Infinite_BuffSelectMgr* panel, uint32_t buffId, uint32_t index) {
  infiniteBuffSelectMgr = panel;
  CurBuffId = buffId;
  CurBuffIndex = index;
  ui_BuffCardShow->Init(buffId);
}

void Infinite_BuffSelectUnit::SetChosen(bool chosen) {
  const float scale = chosen ? 1.2f : 1;
  SetShown(AffirmButton, chosen);
  object()->SetLocalScale({scale, scale, scale});
  ui_BuffCardShow->ScaleShow(chosen);
}

void Infinite_BuffSelectUnit::OnCardClick() { infiniteBuffSelectMgr->Choose(this); }
// Sends the card's place in the offer, not the buff's id.
void Infinite_BuffSelectUnit::OnAffirmClick() { BattleRequests::SendInfiniteBuffSelectReq(CurBuffIndex); }

void Infinite_BuffSelectMgr::Awake() {
  RegisterEvent("ShowRandomBuffList", [this] { ShowRandomBuffList(); });
}

void Infinite_BuffSelectMgr::ShowRandomBuffList() {
  // CurMsg may be null or carry another kind of message; then the cards stay as they are.
  if (!CurMsg || !CurMsg->battle_message || !CurMsg->battle_message->buff_select_notify) return;
  const List<uint32_t>& offer = CurMsg->battle_message->buff_select_notify->buffIds;
  FillCells(m_BuffList, offer.size(),
            [&](Infinite_BuffSelectUnit& card, size_t i) { card.Init(this, offer[i], uint32_t(i)); });
  // Clears any mark left from an earlier offer, together with the enlarged size and the affirm
  // button.
  Choose(nullptr);
  // Saved in the order of the cards, so a card's index names the same buff in AddBuff.
  if (auto run = InfiniteBattleStaticData::Instance()) run->SaveMemoryBuff(offer);
}

void Infinite_BuffSelectMgr::Choose(const Infinite_BuffSelectUnit* card) {
  // Visits all cards, so marking one unmarks the rest. Null equals no card and leaves none marked.
  for (const auto& offered : m_BuffList) offered->SetChosen(offered.get() == card);
}

void Infinite_BuffShowMgr::Awake() {
  RegisterEvent("Init", [this] { Init(); });
  RegisterEvent("Hide", [this] { Show(false); });
  Show(false);
  auto run = InfiniteBattleStaticData::Instance();
  // Init reads the run's data without a test, so it must not be called from here without them.
  if (!run) return;
  run->infinite_BuffShowMgr = this;
  Init();
}

void Infinite_BuffShowMgr::Init() {
  const List<uint32_t>& held = InfiniteBattleStaticData::Instance()->GetBuffIDList();
  FillRows<UI_BuffCardShow>(*UnitBase, held.size(), [&](UI_BuffCardShow& card, size_t i) { card.Init(held[i]); });
  // Shown in place of rows when no buff is held.
  SetShown(m_NoneHeld, held.empty());
}

void Infinite_BuffShowMgr::Show(bool show) { SetShown(DetailPanel, show); }

MEMBERS(UI_BuffCardShow, Component, m_tBuffTier, m_tBuffDetailText, m_tBuffEffectText, m_iBuffIcon, ColorList,
        ScaleList, UnScaleList, Init, ScaleShow)
MEMBERS(Infinite_BuffSelectUnit, Component, ui_BuffCardShow, AffirmButton, CurBuffIndex, CurBuffId,
        infiniteBuffSelectMgr, SetChosen, OnCardClick, OnAffirmClick, Init)
MEMBERS(Infinite_BuffSelectMgr, InfiniteBattlePanelBase, m_BuffList, ShowRandomBuffList)
MEMBERS(Infinite_BuffShowMgr, InfiniteBattlePanelBase, UnitBase, DetailPanel, m_NoneHeld, Init, Show)
