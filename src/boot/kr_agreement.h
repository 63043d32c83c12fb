// Asks for what the device must permit and for the player's consent to the terms, once, before anything else.
#pragma once

#include "engine/component.h"

class UserAgreement;

class KRAgreement : public Component {
 public:
  void Show(bool permission, bool agreement);
  void OnClick_ConfirmPermisson();
  void OnClick_Agreement1();
  void OnClick_Agreement2();
  void OnClick_Agreement3();
  void OnClick_ReadAgreement();
  void ShowConfirmAgreement();
  void OnClick_ConfirmAgreement();
  void CollectPhoneNumber();

  void Awake() override;

  List<std::string> m_ListAndroidPermission, m_ListIOSPermission;
  Live<Object> m_CheckPermissonContainer, m_CheckAgreementContainer;
  Live<Object> m_Agreement1, m_Agreement2, m_Agreement3;  // the marks of the terms, shown where the player agrees
  Live<Object> m_BtnConfirmAgreement;
  Live<UserAgreement> m_UserAgreement;

 private:
  void Toggle(const Live<Object>& mark);
};
