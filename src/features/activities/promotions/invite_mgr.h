// The frame of an invitation of friends, without any data of its own. It is there for scripts. Holding its code for a
// moment saves that as a photo.
#pragma once

#include "ui/owned_screen.h"

class Image;
class Text;

class CanvasInvitation : public Component {
 public:
  void SetProgress();
  void HelpWord_Onclick();
  void CloseHelpWord_Onclick();
  void Back_Onclick();
  void QRCode_OnPress();
  void QRCode_OnUp();
  // Empty: places for scripts to put their own steps in.
  void ShowQRCode(), Award_Onclick(), Cope_Onclick();
  void Start() override;
  void Update() override;

  Live<Image> rimg_QRCode, rect_Progress;
  Live<Text> txt_Divide;
  Live<Object> UIFrame;  // the help
  bool isPress = false, isUp = true;
  float delayTime = 1, curDelayTime = 0;
};

class InviteMgr : public SingletonSmart<InviteMgr> {
 public:
  void Show();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<CanvasInvitation> rootCanvas{"Invitation"};
};
