/*
 * Runs the consent screen in two steps, the permissions and then the terms, of which Show displays
 * one, both or neither. The active state of the mark objects is the only record of what the player
 * ticked. Toggle therefore recomputes the confirm button after each change, and confirming reads
 * the third mark directly.
 */
#include "boot/kr_agreement.h"

#include "boot/device_activity.h"
#include "boot/expansion/load_obb_canvas.h"
#include "boot/launcher_host.h"
#include "boot/user_agreement.h"
#include "engine/preferences.h"
#include "foundation/debug_output.h"

void KRAgreement::Awake() {
  for (auto& mark : {m_Agreement1, m_Agreement2, m_Agreement3}) mark->SetActive(false);
  ShowConfirmAgreement();
}

void KRAgreement::Show(bool permission, bool agreement) {
  m_CheckPermissonContainer->SetActive(permission);
  m_CheckAgreementContainer->SetActive(agreement);
}

void KRAgreement::OnClick_ConfirmPermisson() {
  std::string names;
  // Each name is followed by a comma, the last one too: "a" and "b" give "a,b,".
  for (const std::string& name : m_ListAndroidPermission) names += name + ",";
  DebugOutput::Log("KRAgreement OnClick_ConfirmPermisson : " + names);
  DeviceActivity::RequestPhonePermission(names);
}

void KRAgreement::OnClick_Agreement1() { Toggle(m_Agreement1); }
void KRAgreement::OnClick_Agreement2() { Toggle(m_Agreement2); }
void KRAgreement::OnClick_Agreement3() { Toggle(m_Agreement3); }

void KRAgreement::OnClick_ReadAgreement() {
  m_UserAgreement->AddConfirm([this] {
    // Confirming the text must only ever set the mark. Toggle would clear one that is already set,
    // hence the test.
    if (!m_Agreement1->IsActiveSelf()) OnClick_Agreement1();
  });
  m_UserAgreement->Open();
}

void KRAgreement::Toggle(const Live<Object>& mark) {
  mark->SetActive(!mark->IsActiveSelf());
  ShowConfirmAgreement();
}

void KRAgreement::ShowConfirmAgreement() {
  // The third mark is left out because it is optional: it only decides whether the phone number is
  // collected.
  m_BtnConfirmAgreement->SetActive(m_Agreement1->IsActiveSelf() && m_Agreement2->IsActiveSelf());
}

void KRAgreement::OnClick_ConfirmAgreement() {
  // LoadResourceMgr::CheckShowAgreement looks for this key, whatever its value, so it is saved
  // before the game goes on.
  Preferences().SetText("UserAgreeAll", "Ok");
  Preferences().Save();
  if (m_Agreement3->IsActiveSelf()) Guard("the phone number", [&] { CollectPhoneNumber(); });
  Show(false, false);
  if (!LoadOBBCanvas::IsNull())
    LoadOBBCanvas::Instance()->Init();
  else
    LauncherHost::Current().StartGame();
}

void KRAgreement::CollectPhoneNumber() {
  DebugOutput::Log("KRAgreement CollectPhoneNumber");
  const std::string number = DeviceActivity::GetPhoneNumber();
  if (number.empty()) return;
  Preferences().SetText("PhoneNumber", number);
  Preferences().Save();
}

MEMBERS(KRAgreement, Component, m_ListAndroidPermission, m_ListIOSPermission, m_CheckPermissonContainer,
        m_CheckAgreementContainer, m_Agreement1, m_Agreement2, m_Agreement3, m_BtnConfirmAgreement, Show,
        OnClick_ConfirmPermisson, OnClick_Agreement1, OnClick_Agreement2, OnClick_Agreement3, ShowConfirmAgreement,
        OnClick_ConfirmAgreement, CollectPhoneNumber, m_UserAgreement, OnClick_ReadAgreement, Awake)
