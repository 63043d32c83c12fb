// The game server's announcements, one to a tab, with a red dot on those that the player hasn't opened. While none is
// current, the one with the order 0 is shown.
#pragma once

#include "engine/toggle.h"
#include "net/protocol/login.h"
#include "ui/owned_screen.h"
#include "ui/text/link_image_text.h"

class BillBoardCanvas : public Component {
 public:
  void SetTitle(size_t tab, std::string_view title);
  void OnTabClick(int index);
  void OnToggleTipClick();
  void OnAdvertisementClick();  // the advertisements take its place
  void Hide();

  // One of each for every tab; the white title is that of the chosen one.
  List<Live<Toggle>> toggleList;
  List<Live<Object>> redPointList, effectList;
  List<Live<Text>> textList, textWhiteList;

  Live<Object> commonPanel, defaultPanel, advertisementButton;
  Live<LinkImageText> contentText, defalutContentText;
  Live<Toggle> toggleTip;  // on: it doesn't pop up again today
};

class BillBoardPanel : public SingletonSmart<BillBoardPanel> {
 public:
  // Whether the billboard should pop up by itself now. True only once.
  bool CheckShowBillBoardPanel();
  void Show(bool isAutoShow);
  void ShowContent(int index);
  void OnToggleTipClick();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<BillBoardCanvas> rootCanvas{"BillBoard"};
  bool isPopBillBoard = true;
  List<Ref<Protocol::AnnounceInfo>> curInfoList;  // in the order of the tabs
  Ref<Protocol::AnnounceInfo> defalutInfo;
  bool isAutoShow = false;

 private:
  void ChooseAnnouncements();
  void ShowTabs();
  void ShowDefault();
};
