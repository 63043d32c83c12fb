// The tiles of the garden's screen. Each tells what its building is doing: its level, a running upgrade, the heroes at
// work, and for some a line of text. A click opens the building; a glowing head or a full bar is collected at once.
#pragma once

#include "engine/graphic.h"
#include "features/garden/garden_state.h"
#include "features/garden/work_unit.h"

class TimeMove;

// Pictures of the garden. A missing one is logged.
struct MillResesLoad {
  static Ref<Sprite> GetMillIcon(const std::string& name);  // of a building or a work
};

// The caption of what begins a building's work.
std::string GardenStartText(Protocol::MillId building);

// A hole of the building, with the head of who works there.
class MillSlot : public WorkUnit {
 public:
  void Show(bool is_open, const Protocol::MillHole* hole);

  Live<Object> HeadImage, OutLight, Lock;  // the frame, the glow of finished work, and what isn't open yet
  Live<Image> heroHead;
  Live<Text> EndTime;

 private:
  void FinishWork();
};

class MillWorkUI : public Component {
 public:
  // Of the buildings by their id: language ids of the names, and the pictures of the popup.
  static constexpr const char* _MillName[] = {
      "GardenSmithTitle", "GardenFountainTitle",  "GardenLabTitle",  "GardenFoodTitle", "GardenHuntTitle",
      "GardenMineTitle",  "GardenDiscoveryTitle", "GardenCookTitle", "GardenWoodTitle", "",
      "GardenHomeTitle"};
  static constexpr const char* _MillIconName[] = {"Smithy",  "Point", "Dust",     "Food", "Hunt", "Mine",
                                                  "Explore", "Bake",  "Training", "",     "Check"};

  void Preshow();
  void OnClick_item();
  void LevelFinishClick();
  void Start() override;

  virtual void HandleDownHeroLogic(const Protocol::MillItem& mill);
  virtual void SpecialMillTimeUI();
  // The line tells the time left, or that the work is done; it is hidden for an end of 0.
  void LoginHandle(uint64_t end_time, std::string_view done, std::string_view working);
  void FinishLevel(bool is_finished);

  Protocol::MillId millid{};
  Live<Image> picture;
  Live<Text> nameText, level;
  Live<Object> levelbg;
  Live<Object> Lock, Mask;  // over a building that isn't open yet
  Live<Object> Progress;    // of an upgrade
  Live<Image> progressFill;
  Live<Object> Tanhao;  // the upgrade is done
  Live<Text> progressTime;
  List<Live<MillSlot>> ButmHero;
  Live<Object> MakeInfo;  // the line of text
  Live<Text> maketext;
  Live<Object> bound;  // the work is done

 private:
  void ShowUpgrade(const Protocol::MillItem& mill);
};

// The tiles that differ from the others: in the time that their line of text tells, and the mine's in its heads.
class MillWorkOfSmith : public MillWorkUI {
 protected:
  void SpecialMillTimeUI() override;
};
class MillWorkOfBaker : public MillWorkUI {
 protected:
  void SpecialMillTimeUI() override;
};
class MillWorkOfDust_Hope : public MillWorkOfBaker {};
class MillWorkOfCheck : public MillWorkUI {
 protected:
  void SpecialMillTimeUI() override;
};
class MillWorkOfMine : public MillWorkUI {
 protected:
  void HandleDownHeroLogic(const Protocol::MillItem& mill) override;
};

// Pops up when a building has risen by a level.
class BuildLevelUI : public Component {
 public:
  void Preshow(Protocol::MillId building, uint32_t level);
  void Back();

  Live<Image> Build;
  Live<Text> BuildText, LevelText, TotalTime;
};
