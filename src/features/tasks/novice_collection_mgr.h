// The newcomer's books: each entry pays a prize for a cleared level. The card prizes of the first book unlock the card
// screens. The screen stands alone, or lies over the task screen as its third tab.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/table.h"
#include "ui/owned_screen.h"

class NoviceCollectionCanvas;
class Sprite;
struct DeckCourseSetStaticData;
struct DeckCourseStaticData;

enum class NoviceCollectionUnitType { NoComplate, Complated, GetAwared };

class NoviceCollectionMgr : public SingletonSmart<NoviceCollectionMgr> {
 public:
  static NoviceCollectionUnitType StateOf(const DeckCourseStaticData& entry);
  static bool IsScrollPanelUnlocked();
  static uint32_t GetUnCompleteBook();                     // the first with an unclaimed entry, else the last
  static bool CheckNotComplateCollection(uint32_t group);  // whether it has something to claim
  static Ref<Sprite> GetSprite_Map(std::string name);

  void Show();
  void Init();
  void DestroyCanvas();
  void RefreshPanel(uint32_t book);  // books count from 1
  void RefreshCurrentPanel();
  void RefreshNewPanel();
  void InitBookSelectButton();
  void InitTipsPanel(RowRef<DeckCourseSetStaticData> book);
  void InitRedPoint();
  void SetProgressbar(uint32_t book);
  void ChildSetGray(Object* part, bool gray);
  void ClickSmallPic();
  void CheckSpecialDackCourse(uint32_t book);
  void GetNewCardEffectShow(uint32_t achievementId);  // after the claim has been credited
  void Awake() override;

  OwnedScreen<NoviceCollectionCanvas> rootCanvas{"NoviceCollection", [this] { RefreshCurrentPanel(); }};
  uint32_t m_uiCurBookID = 0;

 private:
  bool m_standsAlone = false;
};
