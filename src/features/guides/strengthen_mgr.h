// The guide to growing stronger: what the player has, advice by theme, each with a jump to the feature that it
// recommends, and what will open later. Tasks and item sources use its jumps too, which are in strengthen_jumps.cpp. A
// jump closes nothing: the feature opens above what is there.
#pragma once

#include "features/guides/strengthen_canvas.h"
#include "ui/owned_screen.h"

class Button;
enum class eShopToggleType;

class StrengthenMgr : public SingletonSmart<StrengthenMgr> {
 public:
  void Show(bool show);
  void DestroyCanvas();
  void InitBaseInfo();
  void OnToggleClick(int32_t index);  // one tab a type of advice, then the preview
  void OnClickNextOpen();

  void JumpToOther(uint32_t jumpId);  // the jump of an advice entry; nothing for an unknown id

  void JumpToMapBook();  // the adventure's hub
  void JumpToAdv();      // its chapter map
  void JumpToSchool();
  void JumpToDaily();
  void JumpToHeroCopy();
  void JumpToDevil();
  void JumpToTask();
  void JumpToTimeRewards();

  void JumpToTeamBuild();
  void JumpToScrollCompound();
  void JumpToPet();
  void JumpToGarden();
  void JumpToBlackSmithShop();

  void JumpToSummon();
  void JumpToShop(eShopToggleType type);
  void JumpToHonorShop();
  void JumpToBuyDiamond();
  void JumpToBuyGold();
  void JumpToBuyStamina();

  void JumpToPvp();
  void JumpToPvpRank();
  void JumpToPvpArea();
  void JumpToFriend();
  void JumpToGuild();
  void JumpToGuildWish();

  // After a jump to an inner page, its back button closes the whole feature.
  void OnPvpAddJumpBack(Button* button);
  void OnPveAddJumpBack(Button* button);
  void OnClickJumpBack();
  void OnClickPveJumpBack();

  void Awake() override;

  OwnedScreen<StrengthenCanvas> rootCanvas{"Strengthen", [this] { InitBaseInfo(); }};

 private:
  void After(float seconds, std::function<void()> step);
};
