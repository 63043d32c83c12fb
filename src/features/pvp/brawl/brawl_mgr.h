// The brawl, whose rules change from period to period: heroes and cards are dealt by the server, chosen among the
// official rows of the brawl, or put together by the player. What is chosen stands in UILobbySingleton.
#pragma once

#include "features/pvp/brawl/brawl_editor_canvas.h"
#include "tables/team_heroes.h"
#include "tables/timed_battles.h"
#include "ui/owned_screen.h"

class BrawlCanvas;

class BrawlMgr : public SingletonSmart<BrawlMgr> {
 public:
  using OfficialRow = RowRef<TeamHeroStaticData>;

  RowRef<BrawlStaticData> CurBrawlData() const;  // null between periods
  RowRef<BrawlTimeStaticData> CurBrawlTimeData() const;
  bool CheckIsOpen();                   // looks for the present brawl
  void SetCurBrawlModel(bool isForce);  // without it, a known brawl stays
  void UpdateBrawlInfo();               // the next period begins

  void Show();
  void DestoryCanvas();
  void EnterBattle();
  void JoinMatchRes();
  void EnterEditorCanvas(eEditorState editorState);
  void CloseEditor();
  void KeepTeam(List<uint32_t> heroes);  // as it leaves the editor
  void SaveTeam(const List<uint32_t>& heroes);
  void SaveDeck(const List<uint32_t>& cards);
  void OnSaveAnswered(bool is_saved);  // the one that was sent first
  void ShowLeadBoard();

  // The official rows among which the brawl's players choose; one that is missing is null.
  List<OfficialRow> OfficialRows() const;
  // Chosen in the editor of that state; -1 while none is.
  static int32_t& ChosenRow(eEditorState officialState);
  bool CanChoose(eEditorState officialState) const;
  // The chosen official row, numbered from 1; 0 where there is no choice, and empty while it hasn't been made.
  std::optional<uint32_t> OfficialChoice(eEditorState officialState) const;
  bool HasGroups() const;            // a row's heroes bring their deck
  List<uint32_t> OwnHeroes() const;  // who will fight, as far as that is known

  void Awake() override;

  void SyncEditorDataFromServer();

  OwnedScreen<BrawlCanvas> rootCanvas{"Brawl", [this] { Redraw(); }};
  OwnedScreen<BrawlEditorCanvas> editorCanvas{"BrawlEditor"};
  RowRef<BrawlTimeStaticData> curBrawlTimeData;
  RowRef<BrawlStaticData> curBrawlData;

 private:
  void Init();
  void Redraw();
  void RestoreTeam();

  enum class eSave { Team, Deck };
  List<eSave> m_saves;  // that the server hasn't answered yet
  List<uint32_t> m_last_team;
};
