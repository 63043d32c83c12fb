// The panel of the magic book screen that decomposes books, pages and some items into knowledge.
#pragma once

#include "features/growth/magicbook/magic_book_canvas.h"

class Button;
class CountChooser;
class Image;
class MagicBookItem;
class MagicFilterPanel;
class MagicPageItem;
class ScrollList;

enum class AlchemistTab { Books, Pages, Items };

// A book or a page by its unique id, or an item by its id, with all that the alchemist shows of it. It is looked up
// when it is made, and isn't kept.
struct AlchemistCandidate {
  AlchemistCandidate(AlchemistTab tab, int32_t id);

  AlchemistTab tab;
  int32_t id;
  std::string name, brief;
  int32_t quality = 0, level = 0;
  uint32_t owned = 0;
  int32_t knowledge = 0;  // for one
  bool is_locked = false, is_used = false;
  RowRef<MagicBookCfg> book;
  RowRef<MagicPageCfg> page;
  std::string icon;  // of an item
};

// The picture of a candidate of any kind.
class MagicBookAlchemistItem : public Component {
 public:
  void SetCfg(const AlchemistCandidate& candidate, uint32_t num);  // 0 shows no number

  Live<MagicBookItem> bookItem;
  Live<MagicPageItem> pageItem;
  Live<Image> icon, quality;
  Live<Text> number;
};

class MagicAlchemistCell : public Component {
 public:
  void Refresh(const AlchemistCandidate& candidate, uint32_t picked);
  void RefreshNil();
  void HandleCellClick();
  void HandleDetailInfo();

  int32_t id = 0;
  Live<MagicBookAlchemistItem> alchemistItem;
  Live<Image> qualityImage;  // the ground of a book; the other pictures have their own
  Live<Object> haveItem, pick, chooseImage, lockImage, useObj;
  Live<Text> pickedText;
};

// The popup that describes a candidate.
class MagicItemInfoDetail : public Component {
 public:
  void ShowDetail(const AlchemistCandidate& candidate);
  void CloseInfo();

  Live<MagicBookAlchemistItem> alchemistItem;
  Live<Text> ownText, nameText, briefText, qualityText;
};

// The popup that asks how many of an item are to be decomposed.
class MagicAlchemistItemPanel : public MagicItemInfoDetail {
 public:
  void ChooseItem(int32_t item);
  void HandleOKBtn();

  Live<CountChooser> numSlider;
  int32_t curItem = 0;
};

class MagicBookAlchemistPanel : public MagicBookBasePanel {
 public:
  using Picks = List<std::pair<int32_t, uint32_t>>;  // ids with their counts, in the order of picking

  void Refresh() override;  // drops the picks
  void Redraw() override;
  void HandleToggleChoose(AlchemistTab page);
  void HandleCellClick(int32_t id);
  void HandleChoose(int32_t id, uint32_t num);  // 0 takes the pick back
  void HandleAlchemist();
  void DoAlchemist();  // when the effect has played
  void Awake() override;

  void RefreshInfo();
  void RefreshResult();

  AlchemistTab m_CurPage{};
  List<int32_t> candidates;
  Picks picks;
  Live<ScrollList> scrollList;
  List<Live<MagicFilterPanel>> filters;  // one for each tab
  Live<Text> m_ChooseItemNumText, m_GainAlchemistText;
  Live<MagicAlchemistItemPanel> alchemistItemPanel;
  Live<MagicItemInfoDetail> detailPanel;
  Live<Button> alchemistBtn;
  Live<Object> playEffect;

 private:
  uint32_t Picked(int32_t id) const;

  AlchemistTab m_pressedTab{};
  Picks m_pressedPicks;
};
