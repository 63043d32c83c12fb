// The chests of chapters, side stories and towers. Each is an achievement, which the answer to a claim marks and
// credits.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "tables/achievements.h"
#include "ui/items/reward_row.h"

bool IsChestTaken(uint32_t achievement);
void ClaimChest(uint32_t achievement);
void CloseClaimedChest();
bool IsChestListOpen();  // on any screen

// A chest in the list of a tower or a side story: the piece <chestRow>.
class ChestRow : public Component {
 public:
  void Init(RowRef<AchievementData> data, uint32_t earned);
  void GetCurAchievement();

  uint32_t AchievementID = 0;
  // What it asks for, as a text or in pictures of digits.
  Live<Text> txt_num;
  List<Live<Image>> StarNumImageList;
  RewardCells ItemLobbyShowNewList;
  Live<Button> GetChestButton;
  Live<Text> buttonText;
  Live<Object> AlreadChestTest;
};
