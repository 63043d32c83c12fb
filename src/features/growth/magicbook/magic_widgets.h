// What several panels of the magic book screen are made of.
#pragma once

#include "engine/event.h"
#include "features/growth/magicbook/magic_book_mgr.h"

class DropDown;
class Image;
class Text;

// A grid has four columns and at least seven rows; the cells beyond its entries are empty.
uint32_t MagicGridSize(size_t entries);

// A list's sort key and direction. Templates write it as <magicSort change="...">.
class MagicFilterPanel : public Component {
 public:
  void Init(List<std::string> names);
  void HandleChooseIndex(int index);
  void HandleUpdateOrder();
  MagicOrder order() const { return m_order; }

  Live<DropDown> m_Filters;
  Live<Object> m_DownBtn, m_UpBtn;  // the faces of the direction's button
  Event<> m_change;

 private:
  MagicOrder m_order;
};

// One line of a MagicSumRows. One with a `curNextText` also tells what the next level brings.
class MagicSkillCell : public Component {
 public:
  void SetSkill(const MagicAttrInfo& sum);
  void SetAttr(const MagicAttrInfo& sum, bool isMax);

  Live<Text> title, m_SkillText, curNextText;
  Live<Object> arrowImage;
};

// The attributes of a book or a page, each in the row of its type, and then its skills.
class MagicSumRows : public Component {
 public:
  void Show(const MagicSums& sums);
  void ShowWithNextLevel(const MagicSums& sums, bool isMax);  // at the highest level, without the skills

  List<Live<MagicSkillCell>> attrVs, skills;
  Live<Object> noneSkill;

 private:
  void Fill(const MagicSums& sums, const std::function<void(MagicSkillCell&, const MagicAttrInfo&)>& fill);
};

class MagicBookSlotCell : public Component {
 public:
  void RefreshCell(int32_t pageID, bool isLock, int32_t index);
  void ChooseImage(bool isActive);
  void ChooseIndex();

  bool m_IsLock = false;  // beyond the book's slots
  int32_t chooseIndex = 0;
  Live<Object> m_Lock, m_NoSlot, m_Page, chooseImage;
  Live<Text> m_PageText;
  Live<Image> m_QualityImage;
};

// A book's six slots, and its sums or those of one page.
class MagicBookDetailPanel : public Component {
 public:
  void RefreshByBook(int32_t globalID);  // a book that isn't owned has every slot locked
  void RefreshPageAttr(int32_t globalID);
  void RefreshSlot(int32_t index);  // marks it as chosen
  void Lock();                      // hides the sums

  List<Live<MagicBookSlotCell>> slots;
  Live<MagicSumRows> vertSkill;
};
