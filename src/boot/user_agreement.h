// The terms to read, with a button that accepts them.
#pragma once

#include "engine/graphic.h"

class UserAgreement : public Component {
 public:
  using AgreementConfirmDelegate = std::function<void()>;

  void AddConfirm(AgreementConfirmDelegate callback);
  void ClickConfirm();
  void ShowAgreement(bool show);
  void ReadAgreementTxt();  // adds Text objects when the template has too few
  void Open();

  Live<Object> AgreementPanel;
  List<Live<Text>> TextContentList;
  uint32_t MaxLine = 150;  // of each text
  AgreementConfirmDelegate delegateConfirm;
};
