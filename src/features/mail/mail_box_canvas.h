// The mail box's screen: the list, its rows and the panel in which one mail is read.
#pragma once

#include "engine/component.h"
#include "net/protocol/mail.h"

class Button;
class GameCommonUnit;
class ProfileItemShow;
class ScrollView;
class Text;
class Toggle;

class MailBoxData : public Component {
 public:
  void UpdateData(const Protocol::DBMailInfo& mailInfo, bool is_open);
  std::string ConvertDesc(const std::string& str) const;  // as much as fits the row, then "..."
  void OnClick();
  void LateUpdate() override;

  Live<Text> titleText, descText, timeText, leftTimeText;
  Live<Object> msgOnImage, msgOffImage;    // read and unread, without an attachment
  Live<Object> itemOnImage, itemOffImage;  // taken and not taken
  Live<Object> descRect, lightObj;
  int32_t suffixLen = 40;
  uint64_t mailId = 0;

 private:
  std::string m_content;
  float m_abridgedFor = 0;  // the width of descRect
};

class MailRecievePanel : public Component {
 public:
  void ShowReceivePanel(uint64_t id);
  void Refresh();  // hides the panel when its mail is gone
  void SetGetState(bool isGet);
  void OnReceiveClick();
  void OnDeleteClick();
  void DelMailReq();

  Live<Text> titleText, contentText, timeText;
  Live<ScrollView> msgScrollRect;
  Live<Object> itemContaninerRect;
  Live<Button> receiveBtn, deleteBtn;
  List<Live<ProfileItemShow>> awardItemShowList;
  std::optional<uint64_t> mailId;

 private:
  bool m_wasInTime = false;  // when the mail was opened; the button tells if its time runs out meanwhile
};

class MailBoxCanvas : public Component {
 public:
  void Fill(Protocol::MailType tab, const List<Ref<Protocol::DBMailInfo>>& mails);
  void OnToggleClick(int index);
  void OnReceiveAllClick();
  void OnDeleteAllClick();
  void OnExitClick();
  void Start() override;

  Live<GameCommonUnit> gameCommonUnit;
  Live<Text> mailAttachCountText;
  Live<Object> mailBoxDataBase, noMailTip, toggle1RedPoint, toggle2RedPoint;
  List<Live<Toggle>> tabs;
  Live<MailRecievePanel> recievePanel;
};
