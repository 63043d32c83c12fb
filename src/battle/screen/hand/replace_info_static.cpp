/*
 * Fills the popup with the two reserves and passes the player's pick on to the battle logic. Show
 * sets up the cancel button or the note, then has each column read its fighter; a pick merely
 * sends the position, and closing is left to whoever calls Hide, or to Update once the battle is
 * over. m_bDeadReplace must be set before Show and still hold when Hide runs, since both read it.
 */
#include "battle/screen/hand/replace_info_static.h"

#include "battle/screen/bars/buff_bar.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_descriptions.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/text/rich_text_tools.h"

void ReplaceInfoUnit::Init(uint32_t uiPos) {
  Ref<Hero> hero = view::Logic().GetHeroByPos(true, uiPos);
  // The active flag carries the result of this test: past the return below, hero is neither null
  // nor dead.
  object()->SetActive(hero && !hero->IsDead());
  if (!object()->IsActiveSelf()) return;
  view::ShowPortrait(*m_HeroIconInfo, *hero);
  SetText(m_TextHeroName, hero->GetName());
  std::string hp = std::to_string(hero->GetHp());
  // Only the current value turns red, and only below the maximum: 30 of 50 gives a red 30 followed
  // by a plain /50.
  if (hero->GetHp() < hero->GetMaxHp()) hp = RichTextStatic::StringConvertToRed(hp);
  SetText(m_TextHeroHp, hp + "/" + std::to_string(hero->GetMaxHp()));
  SetText(m_TextHeroSpeed, std::to_string(hero->GetSpeed()));
  for (auto& card : m_ListStaticSkillCard) card->Init(hero);
  m_BuffContainerPanel->Init(hero);
}

MEMBERS(ReplaceInfoUnit, Component, m_HeroIconInfo, m_TextHeroName, m_TextHeroHp, m_TextHeroSpeed,
        m_ListStaticSkillCard, m_BuffContainerPanel, Init)

void ReplaceInfoStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_Content, false);
}

void ReplaceInfoStatic::Update() {
  if (m_CurState == State::Show && view::IsOver()) Hide();
}

void ReplaceInfoStatic::SetState(State state) { m_CurState = state; }

ReplaceInfoStatic::State ReplaceInfoStatic::GetState() const { return m_CurState; }

void ReplaceInfoStatic::GotoState(State state) { state == State::Show ? Show() : Hide(); }

void ReplaceInfoStatic::Show() {
  // The server's demand may find it open.
  SetShown(m_CancelButton, !m_bDeadReplace);
  SetShown(m_DeadNote, m_bDeadReplace);
  // Counts every call, also one that finds the popup open, which m_CurState alone wouldn't reveal.
  ++m_uiDemands;
  if (m_CurState == State::Show) return;
  SetShown(m_Content, true);
  SetState(State::Show);
  Init();
}

// The hint is cleared only on the way from open to closed, so a repeated call doesn't wipe a hint
// that something else has put up since.
void ReplaceInfoStatic::Hide() {
  // Hides the hint that asked for the choice.
  if (m_CurState == State::Show && m_bDeadReplace) BattleHintStatic::Instance()->Show("");
  SetShown(m_Content, false);
  SetState(State::Hide);
}

void ReplaceInfoStatic::Init() {
  m_Unit1->Init(view::kFirstReserve);
  m_Unit2->Init(view::kSecondReserve);
}

void ReplaceInfoStatic::ReplaceFirst() { view::Logic().Replace(view::kFirstReserve); }

void ReplaceInfoStatic::ReplaceSecond() { view::Logic().Replace(view::kSecondReserve); }

void ReplaceInfoStatic::ReplaceCancel() {
  // Holds even if the call doesn't come from the button, which is hidden in this case.
  if (m_bDeadReplace) return;
  GotoState(State::Hide);
  SkillOperationStatic::Instance()->Reset();
}

MEMBERS(ReplaceInfoStatic, Component, m_Content, m_CancelButton, m_DeadNote, m_Unit1, m_Unit2, m_CurState,
        m_bDeadReplace, GotoState, Show, Hide, SetState, GetState, Init, ReplaceFirst, ReplaceSecond, ReplaceCancel)
