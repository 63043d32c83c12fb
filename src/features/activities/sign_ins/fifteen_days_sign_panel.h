// The sign-in of a role's first weeks: fifteen days of rewards, and then a skin.
#pragma once

#include "features/activities/activity_panel.h"
#include "features/shared/claim_row.h"
#include "tables/table.h"

class Image;
struct SignHalfMonthInfoStaticData;
struct SkinData;

RowRef<SkinData> FifteenSignSkin();

class FifteenSignItem : public ClaimRow {
 public:
  void GotChangeUI(const SignHalfMonthInfoStaticData& data, bool got, bool canGet);
};

class FifteenDaysignCanvas : public Component {
 public:
  void LoadUI();  // the next day to sign comes first, the signed ones last
  void LoadTime();
  void LoadSkin();
  void ShowWinSkin(bool show);
  void SendGetSkinMsg();  // signs today, or claims the skin after the last day

  Live<Text> txtDay, txtHour, skinNameText;
  Live<Image> imgSkin;
  Live<Object> objWinSkin, objSkinBtn;  // the skin's preview, and the button that claims it
  Live<Object> fifteenSignItems;        // the original of the rows
};

class FifteenDaysSignPanel : public ActivityPanel<FifteenDaysSignPanel> {
 public:
  void Show();
  void DestroyCanvas();
  void SignRes();
  void SkinRes();

  OwnedScreen<FifteenDaysignCanvas> rootCanvas{"FifteenDaysSign", [this] { rootCanvas->LoadUI(); }};
};
