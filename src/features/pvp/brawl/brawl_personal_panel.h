// The player's own team and deck in a brawl: heroes are dragged into four slots, and cards onto the deck. The brawl
// tells who and what may be picked.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "features/pvp/brawl/brawl_editor_canvas.h"
#include "foundation/singleton_smart.h"
#include "tables/brawl_records.h"
#include "tables/timed_battles.h"

class BrawlHeadIcon;
class BrawlScrollBtn;
class BrawlScrollShow;
class ScrollCardBase;
class UI_HeroDragIcon;

class BrawlEditorPersonalPanel : public SingletonSmart<BrawlEditorPersonalPanel> {
 public:
  void Show(eEditorState state);
  void SendDataToServer(bool isScroll);  // what the player has changed

  // The team.
  void OnHeroDrop(int32_t slot);  // beside the slots, a hero who comes from one leaves it
  void OnHeroLastPageClick();
  void OnHeroNextPageClick();

  // The deck.
  void OnScrollDrop();
  bool AddScroll(uint32_t scrollId);  // false where the rules forbid it
  void RemoveScroll(uint32_t scrollId);
  void OnScrollLastPageClick();
  void OnScrollNextPageClick();
  void OnOkClick();
  void OnDeckSaved();

  void Awake() override;
  void Update() override;

  void ShowHeroPart();
  void ShowScrollPart();
  uint32_t GetUsedNum(uint32_t scrollId) const;

  Live<Object> objHeroPart, objScrollPart;
  List<Live<BrawlHeadIcon>> listHeroItem, listHeroSlot;
  Live<UI_HeroDragIcon> heroDragIcon;
  Live<Text> textPageCount;
  Live<Object> objHeroLastBtn, objHeroNextBtn;
  int32_t curHeroPage = 0;
  List<BrawlHeroInfo> listAllHeroData;  // the candidates
  List<uint32_t> listCurHeroData;       // those who may be picked
  List<uint32_t> listSelectHeroData;    // the slots, 0 for an empty one

  List<Live<BrawlScrollShow>> listScrollShow;
  List<Live<BrawlScrollBtn>> listScrollBtn;
  Live<ScrollCardBase> scrollDragCard;
  Live<Text> textScrollNum, textScrollPageCount;
  Live<Object> objScrollLastBtn, objScrollNextBtn, emptyDeckText;
  Live<Button> saveButton;
  Live<Object> imageScrollTitleContainer;
  int32_t curScrollPage = 0;
  List<BrawlScrollInfo> listAllScrollData;      // the collection, with the copies that may be used
  List<uint32_t> listCurScrollData;             // those that may be picked
  List<BrawlScrollInfo> listSeclectScrollData;  // the deck
  bool onDragScroll = false;
  float timer = 0;  // until another card can be added

 private:
  bool IsTeamFull() const;
  void ShowHeroes();
  void ShowSlots();
  void MoveHero(int32_t slot);

  void ShowCollection();
  void ShowDeck();
  uint32_t CopyLimit() const;
  uint32_t PickCount() const;
  uint32_t CardsOfPick() const;
  bool IsDeckFull() const;

  RowRef<BrawlStaticData> m_brawl;
  bool m_team_changed = false, m_deck_changed = false;
};
