// Chooses who works in a place, and tells what the work will bring. It lies on the screens of the buildings, which open
// it. Free heroes come first; those at work anywhere in the garden can't be chosen. Templates write it as
// <heroSelection>.
#pragma once

#include <set>

#include "engine/graphic.h"
#include "ui/items/reward_row.h"

namespace Protocol {
enum MillId : int32_t;
struct DBHeroInfo;
}  // namespace Protocol

class SelectHeroUIBase;
class UI_HeroIconShow;
struct ChooseInfoEventData;

class UIHeroEvent : public Component {
 public:
  void OnClick();

  uint32_t heroID = 0;
  Live<UI_HeroIconShow> icon;
  Live<Object> IsOn;  // the chosen one
};

class SelectHeroUIBase : public Component {
 public:
  void PreShow(uint32_t index, uint32_t type, std::string time);
  virtual void GetItemUI();  // shows the products
  void StartWork();
  void ChooseHero(uint32_t hero);
  void Btn_PageDown();  // towards later heroes
  void Btn_PageUp();
  void Btn_close();

  Protocol::MillId id{};
  uint32_t _Index = 0;     // of the place, from 1; an expedition's row
  uint32_t _MineType = 0;  // the mine's offer
  uint32_t _CurSlHero = 0;
  int32_t _CurPage = 1;
  List<Live<UIHeroEvent>> _HeroItems;
  RewardCells _Items;
  Live<Text> _Page, _Timing;
  Live<Object> previousPage, nextPage;

 protected:
  virtual RewardList Products() const;
  virtual uint32_t TypeOfWork() const;
  virtual bool CanStart() const;  // or a hint tells why not

 private:
  void ShowPage();

  List<Ref<Protocol::DBHeroInfo>> heroList;  // in the order shown
  std::set<uint32_t> _WorkingHeroID;
};

// One of the works to choose from.
class GardenMaterial : public Component {
 public:
  void OnClick();

  int32_t id = 0;
  Live<Image> icon;
  Live<Object> Select;
};

// With a choice of work: the kitchen and the hunting lodge.
class SelectHeroChooseUI : public SelectHeroUIBase {
 public:
  void GetItemUI() override;
  void ChooseMaterial(int32_t material);

  int32_t CurMaterial = 0;
  List<Live<GardenMaterial>> materials;

 protected:
  RewardList Products() const override;
  uint32_t TypeOfWork() const override;
  bool CanStart() const override;
};

// With a ticket to pay.
class SelectHeroExploreUI : public SelectHeroUIBase {
 public:
  void GetItemUI() override;

  Live<Text> ticket;

 protected:
  uint32_t TypeOfWork() const override;
  bool CanStart() const override;
};
