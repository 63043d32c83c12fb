/*
 * Fills and shows the panel of the battle's log. AddEntry copies a prefab into the list, and the
 * caller then fills the copy with one of the Init methods: a turn's header gets its text alone, a
 * fighter's block also a coloured name and an icon. As a block grows, UpdateHistory replaces its
 * whole text. The canvas also counts an operator's presses for a test command.
 */
#include "battle/history/battle_history_canvas.h"

#include "account/account_data.h"
#include "battle/history/battle_history_mgr.h"
#include "battle/history/history_texts.h"
#include "battle/scene/fighters/hero.h"
#include "dispatch/requests/chat_requests.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/text.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

void HistoryItem::InitTurn(uint32_t turn) { SetText(mContent, LanguageText("ScriptText245", turn)); }

void HistoryItem::InitHistory(uint32_t heroId, const std::string& text, Protocol::TeamType team, bool isNPC) {
  const std::string name = FighterName(heroId, isNPC);
  // Heroes and NPCs have separate icon lookups, so the flag picks the function as well as the
  // name.
  auto icon_of = isNPC ? NpcIconMgr::GetSprite_Small_Default : HeroIconMgr::GetSprite_Small_Default;
  // Without a name no icon is looked up, and ShowActor hides both.
  ShowActor(name, name.empty() ? nullptr : icon_of(heroId), team);
  UpdateHistory(text);
}

void HistoryItem::InitPetHistory(uint32_t petId, const std::string& text, Protocol::TeamType team) {
  const std::string name = HistoryTexts::PetName(petId);
  ShowActor(name, name.empty() ? nullptr : PetIconMgr::GetSprite_Small_Default(petId), team);
  UpdateHistory(text);
}

void HistoryItem::ShowActor(const std::string& name, Ref<Sprite> icon, Protocol::TeamType team) {
  SetShown(mHeroName, !name.empty());
  SetText(mHeroName, HistoryTexts::GetColorText(name, HistoryTexts::ColorOf(team)));
  // Must come before the move below, which leaves icon empty.
  SetShown(mIcon, bool(icon));
  SetPicture(mIcon, std::move(icon));
}

// The final line feed is cut off: it would show as an empty line.
void HistoryItem::UpdateHistory(const std::string& text) { SetText(mContent, Trim(text, "\r\n")); }

void BattleHistoryButton::OnClick() { BattleHistoryMgr::Instance()->Show(true); }

HistoryItem& BattleHistoryCanvas::AddEntry(Object& original) {
  Object* entry = Copy(original, parent);
  // The copy is switched on here, so the prefab itself may stay inactive.
  entry->SetActive(true);
  return *entry->Get<HistoryItem>();
}

void BattleHistoryCanvas::Close() { object()->SetActive(false); }

void BattleHistoryCanvas::ClickGMTest() {
  constexpr int32_t kPresses = 3;
  if (Player().RoleInfo->accountType != Protocol::GM) return;
  // Equality sends the command once: a fourth press before the reset counts 4 and sends nothing.
  if (++GMClickTimes == kPresses) ChatRequests::ChatReq(0, "@@@pvevictory");
  // The two seconds run from the first press, as later ones don't restart a pending reset.
  if (!IsInvoking(&BattleHistoryCanvas::ResetMode)) Invoke(&BattleHistoryCanvas::ResetMode, 2);
}

void BattleHistoryCanvas::ResetMode() { GMClickTimes = 0; }

MEMBERS(HistoryItem, Component, mIcon, mHeroName, mContent, InitTurn, InitHistory, InitPetHistory, UpdateHistory)
MEMBERS(BattleHistoryButton, Component, OnClick)
MEMBERS(BattleHistoryCanvas, Component, parent, m_TurnPrefab, m_ContentPrefab, GMClickTimes, Close, ClickGMTest,
        ResetMode)
