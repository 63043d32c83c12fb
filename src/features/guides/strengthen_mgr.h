// The jumps of the get-stronger guide, which tasks and item sources use too. A jump closes nothing: the feature opens
// above what is there.
#pragma once

#include "engine/routine.h"
#include "foundation/singleton_smart.h"

class Button;
enum class eShopToggleType;

class StrengthenMgr : public SingletonSmart<StrengthenMgr> {
 public:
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

 private:
  void After(float seconds, std::function<void()> step);
};
