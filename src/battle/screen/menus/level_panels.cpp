/*
 * Shows what a level tells the player: a warning about an enemy, the line with the win condition
 * and its counter, the panel with texts and pictures, and the target to defeat. Init fills each of
 * them from the level or danger tables, and an id without a row ends it early. The three panels
 * shown before the battle report their closing to MsgProcess_BattleInitNtf, which takes the battle
 * start further. The line stays during the battle, and its counters are refreshed by calling the
 * matching Init method again.
 */
#include "battle/screen/menus/level_panels.h"

#include "battle/endless/infinite_battle_logic.h"
#include "battle/logic/presenters/battle_start.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/displays/turn_displays.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/timeline.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/battle_tuning.h"
#include "tables/hero_drawings.h"
#include "tables/levels.h"
#include "tables/npcs.h"
#include "ui/icons/icon_lookups.h"

void DangerCautionStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_Content, false);
}

void DangerCautionStatic::Init(uint32_t uiDangerCautionId) {
  auto danger = DangerCautionStaticDataSingleton::Instance()->GetStaticData(uiDangerCautionId);
  auto npc = danger ? NpcRow(danger->m_uiNpcId) : nullptr;
  if (!npc) return;
  SetShown(m_Content, true);
  SetText(m_TextName, npc->m_strNoteName);
  for (size_t i = 0; i < m_ListUnit.size(); ++i) {
    // The rows and their texts are parallel lists. With four rows and two notes, rows 2 and 3 get
    // an empty text and are hidden, which also clears what an earlier Init left.
    std::string note = i < danger->m_ListNote.size() ? LanguageText(danger->m_ListNote[i]) : "";
    SetShown(m_ListUnit[i], !note.empty());
    SetText(m_ListTextUnit[i], note);
  }
  auto drawings = HeroDrawingStaticDataSingleton::Instance()->GetStaticDataByDrawingSetID(npc->m_uiDrawingId);
  // The drawing is tried only for a human NPC. If that test or the drawing fails, drawn is false
  // and the NPC icon takes its place, so exactly one of the two containers is shown.
  bool drawn = view::IsHuman(*npc) && ShowDrawing(*m_HeroIcon, drawings, DrawingType::Caution, false);
  SetShown(m_HeroContainer, drawn);
  SetShown(m_NpcContainer, !drawn);
  SetPicture(m_NpcIcon, NpcIconMgr::GetSprite_Small_Default(npc->m_uiID));
}

void DangerCautionStatic::Show() {
  SetShown(m_Content, true);
  m_Playable->Play();
}

void DangerCautionStatic::Complete() {
  SetShown(m_Content, false);
  MsgProcess_BattleInitNtf::Instance()->CompleteDangerPanel();
}

MEMBERS(DangerCautionStatic, Component, m_Content, m_TextName, m_ListUnit, m_ListTextUnit, m_HeroContainer,
        m_NpcContainer, m_HeroIcon, m_NpcIcon, m_Playable, Init, Show, Complete)

void WinRequestStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_Content, true);
  // Empty texts hide both lines, and with them the background, although the content object itself
  // is on.
  SetTextWinRequest("");
  SetTextInfo("");
}

void WinRequestStatic::Init(uint32_t uiLevelId) {
  m_LevelData = LevelRow(uiLevelId);
  if (!m_LevelData) return;
  SetTextWinRequest(LanguageText(m_LevelData->m_strWinRequest2));
  // A level has a single win request type and each of these methods checks for its own, so at most
  // one of the four shows a counter.
  InitTurnCount();
  InitEnemyTrapTrigger();
  InitInfiniteCount();
  InitRemainTurnCount();
}

void WinRequestStatic::SetLine(Text* line, const std::string& str) {
  SetText(line, str);
  SetShown(line, !str.empty());
  // Checked after each change of either line: the background stays while one of them is on and
  // goes when both are empty.
  SetShown(m_BgContainer, m_TextWinRequest->object()->IsActiveSelf() || m_TextInfo->object()->IsActiveSelf());
}

void WinRequestStatic::SetTextWinRequest(const std::string& str) { SetLine(m_TextWinRequest, str); }

void WinRequestStatic::SetTextInfo(const std::string& str) { SetLine(m_TextInfo, str); }

bool WinRequestStatic::Asks(eWinRequestType type) const {
  return m_LevelData && m_LevelData->m_eWinRequestType == type;
}

// Reads m_LevelData unchecked, so call it only after Asks has returned true, which rules out a
// null row.
void WinRequestStatic::ShowCount(int64_t count) { SetTextInfo(LanguageText(m_LevelData->m_strExtraShowLang, count)); }

void WinRequestStatic::InitTurnCount() {
  if (Asks(eWinRequestType::TurnCount)) ShowCount(TurnInfoStatic::Instance()->m_uiTurn);
}

void WinRequestStatic::InitRemainTurnCount() {
  // The signed 64-bit difference may fall below zero: a limit of 5 at turn 7 gives -2, which max
  // turns into 0.
  if (Asks(eWinRequestType::RemainTurnCount))
    ShowCount(std::max<int64_t>(0, int64_t(m_LevelData->m_iWinSpecialShow) - TurnInfoStatic::Instance()->m_uiTurn));
}

void WinRequestStatic::InitEnemyTrapTrigger() {
  if (Asks(eWinRequestType::TrapTriggerCount)) ShowCount(m_uiEnemyTrapTriggerCount);
}

// Counts on every kind of level; the check in InitEnemyTrapTrigger decides only whether the number
// is shown.
void WinRequestStatic::AddEnemyTrapTrigger() {
  ++m_uiEnemyTrapTriggerCount;
  InitEnemyTrapTrigger();
}

void WinRequestStatic::InitInfiniteCount() {
  if (!Asks(eWinRequestType::InfiniteCount)) return;
  InfiniteBattleLogicStatic& endless = *InfiniteBattleLogicStatic::Instance();
  // The panel has to exist before it can receive its Init event.
  endless.CreatePanel(InfinitePanelType::BoutCount);
  endless.OnEventCall(InfinitePanelType::BoutCount, "Init");
}

void WinRequestStatic::InitInfiniteCount(uint32_t uiLevelNum) {
  // Stored before the panel is initialised, so GetInfiniteCount already gives the new number at
  // that point.
  m_uiInfiniteCount = uiLevelNum;
  InitInfiniteCount();
}

uint32_t WinRequestStatic::GetInfiniteCount() const { return m_uiInfiniteCount; }

uint32_t WinRequestStatic::GetLevelID() const { return m_LevelData ? m_LevelData->m_uiID : 0; }

MEMBERS(WinRequestStatic, Component, m_Content, m_BgContainer, m_TextWinRequest, m_TextInfo, m_uiEnemyTrapTriggerCount,
        m_uiInfiniteCount, Init, SetTextWinRequest, SetTextInfo, InitTurnCount, InitRemainTurnCount,
        InitEnemyTrapTrigger, AddEnemyTrapTrigger, (InitInfiniteCount, void(uint32_t)), GetInfiniteCount, GetLevelID)

void WinRequestPanelStatic::Awake() {
  SetInstance(this, false);
  SetShown(rootObject, false);
}

void WinRequestPanelStatic::Init(uint32_t uiLevelId) {
  m_LevelData = LevelRow(uiLevelId);
  if (!m_LevelData) return;
  SetText(m_TextWinRequest1, LanguageText(m_LevelData->m_strWinRequest1));
  SetText(m_TextWinRequest2, LanguageText(m_LevelData->m_strWinRequest2));
  SetShown(m_ObjImagePanel, false);
  SetShown(m_ObjWordPanel, true);
  SetShown(rootObject, true);
}

void WinRequestPanelStatic::AutoCloseWordPanel() { CloseWordPanel(); }

void WinRequestPanelStatic::CloseWordPanel() {
  // Both the automatic close and a direct one end here. The second finds the word panel inactive
  // and returns, so the pictures do not restart and the start is not reported twice.
  if (!m_ObjWordPanel->IsActive()) return;
  m_ObjWordPanel->SetActive(false);
  m_LevelData->m_ListTuitionIcon.empty() ? AutoCloseRoot() : ShowImagePanel();
}

void WinRequestPanelStatic::ShowImagePanel() {
  m_CurIconIndex = 0;
  SetShown(m_ObjImagePanel, true);
  UpdateIconShow();
}

void WinRequestPanelStatic::UpdateIconShow() {
  // The index moves on at once and names the next picture. With two pictures, the first call shows
  // 0 and leaves 1, the first close shows 1 and leaves 2, and the next close finds 2 < 2 false and
  // ends the panel. The list must hold an entry at the index on entry.
  const std::string& name = m_LevelData->m_ListTuitionIcon[m_CurIconIndex++];
  // The name serves as both file name and text key. If the picture cannot be loaded the previous
  // one stays, while the text still changes.
  if (Ref<Sprite> picture = LoadPicture(ProjectFolderDefine::m_strWinRequestIcon + name + ".png"))
    SetPicture(m_ImageWinRequestIcon, picture);
  SetText(m_TextTuition, LanguageText(name));
}

void WinRequestPanelStatic::CloseImagePanel() {
  m_CurIconIndex < m_LevelData->m_ListTuitionIcon.size() ? UpdateIconShow() : AutoCloseRoot();
}

void WinRequestPanelStatic::AutoCloseRoot() {
  SetShown(rootObject, false);
  MsgProcess_BattleInitNtf::Instance()->CompleteWinRequestPanel();
}

MEMBERS(WinRequestPanelStatic, Component, m_TextWinRequest1, m_TextWinRequest2, m_ImageWinRequestIcon, m_TextTuition,
        rootObject, m_ObjWordPanel, m_ObjImagePanel, Init, AutoCloseWordPanel, CloseWordPanel, ShowImagePanel,
        UpdateIconShow, CloseImagePanel, AutoCloseRoot)

void WinRequestDefeatStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_Container, false);
}

void WinRequestDefeatStatic::Init(uint32_t uiLevelId) {
  auto level = LevelRow(uiLevelId);
  if (!level) return;
  // The id is kept even if it has no NPC row; then only the name text stays as it was. The
  // container is not shown until Show.
  m_uiDefeatNpcId = level->m_uiWinRequestNpcId;
  if (auto npc = NpcRow(m_uiDefeatNpcId)) SetText(m_TextName, npc->m_strNoteName);
  SetText(m_TextCount, "x" + std::to_string(level->m_iWinSpecialShow));
}

void WinRequestDefeatStatic::Show() { SetShown(m_Container, true); }

void WinRequestDefeatStatic::Close() {
  SetShown(m_Container, false);
  MsgProcess_BattleInitNtf::Instance()->CompleteDefeatPanel();
}

MEMBERS(WinRequestDefeatStatic, Component, m_Container, m_TextName, m_TextCount, m_uiDefeatNpcId, Init, Show, Close)
