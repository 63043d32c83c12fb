// The monsters of the handbook by the chapter in which the player first fights them. Those that he has met open in
// detail.
#pragma once

#include <map>

#include "features/phone/handbook/handbook_page.h"

class Button;
class Image;
class Text;
struct HandBookMonsterInfoStaticData;

// The icon of a computer fighter, and the mark of its colour (index: colour - 1).
void ShowNpcIcon(Image* icon, const List<Live<Object>>& marks, uint32_t npcId);

class PokedexMonsTitleItem : public Component {
 public:
  void SetTitle(uint32_t bookId);
  void SetCount(std::string_view count);

  Live<Text> txtTitle, txtHava;
};

class PokedexMonsterItem : public Component {
 public:
  void Init(const HandBookMonsterInfoStaticData& data, bool isMet, uint32_t chapter, int32_t number);
  void OnClick();

  Live<Image> imgIcon;
  Live<Object> objDark;
  List<Live<Object>> listObjColor;
  Live<Button> button;
  uint32_t currentId = 0;
  bool selOteher = false;  // it stands in the chapter of other monsters
  bool isHave = false;
  int32_t index = 0;
  int32_t haveIndex = 0;  // among those met
};

class CanvasPokedexMonsters : public HandbookScreen {
 public:
  using Chapters = std::map<uint32_t, List<uint32_t>>;  // the monsters of each chapter

  void Fill(const Chapters& chapters);

  Live<Object> objChapterTitle, objHorLayoutObj, objMonsterItem;
  Live<Text> txtHava;
  int32_t itemIndex = -1;  // of the last entry

 private:
  Tally AddRow(const Chapters::value_type& chapter, size_t first, size_t count);
};

class PokedexMonstersEvent : public Component {
 public:
  void OnClickBack();
};

class PokedexMonstersMgr : public HandbookPanelOf<PokedexMonstersMgr, CanvasPokedexMonsters, HandbookPage> {
 public:
  static constexpr const char* kScreen = "PokedexMonsters";
  static constexpr uint32_t kOtherChapter = 999;

  int32_t AddItemToSortList(uint32_t id, bool isOther);  // returns the new length
  void SetMonsterHeroId(uint32_t id, bool isOther, int32_t index);
  void GetMonsterChange(int32_t add);  // 1: the next one met, -1: the one before
  void DestroyCanvas() override;

  uint32_t selMonsterId = 0;
  size_t selIndex = 0;
  bool isOther = false;
  // Those met, as the page shows them.
  List<uint32_t> listSortMonsterId;
  List<bool> listSortHeroIsOther;

 protected:
  Routine Build() override;
};
