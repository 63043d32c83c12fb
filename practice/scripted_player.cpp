/*
 * Points the game at the practice servers and presses its login screens as a player would. The
 * ScriptedPlayer methods look for their screen and do nothing while it isn't visible, so they can
 * be called again and again until the game moves on. UsePracticeServers has to come before the
 * game reads the addresses that it changes.
 */
#include "practice/scripted_player.h"

#include "boot/kr_agreement.h"
#include "boot/oss_path_tool.h"
#include "foundation/settings.h"
#include "login/announcements.h"
#include "login/platform_sign_in.h"
#include "login/server_select.h"
#include "login/sign_in.h"
#include "practice/file_server.h"
#include "practice/identity_service.h"
#include "practice/payment_service.h"
#include "practice/server.h"
#include "ui/message_box_mgr.h"
#include "ui/waiting_res_mgr.h"

void UsePracticeServers(World& world) {
  PracticeServer& servers = world.Get<PracticeServer>();
  FileServer& files = world.Get<FileServer>();
  // The results aren't needed: these are asked for so that the services exist. PracticePayment,
  // for one, puts itself in place of the real service when it is constructed.
  world.Get<PracticeIdentity>();
  world.Get<PracticePayment>();
  files.SetAccountServer("127.0.0.1:" + std::to_string(servers.account_port()));
  OssPathTool::GetInstance()->m_OssPath = files.address();
  // The address has to end with a slash, since the folder is simply appended.
  ChangeSetting("ReplayEndPoint", files.address() + "replays/");
  ChangeSetting("AllowPlainHttpHere", "1");
}

void ScriptedPlayer::AgreeToTerms() {
  auto* terms = FirstVisible<KRAgreement>();
  if (!terms) return;
  // One page is dealt with per call; the agreement page waits for a later one.
  if (terms->m_CheckPermissonContainer->IsActive()) return terms->OnClick_ConfirmPermisson();
  if (!terms->m_CheckAgreementContainer->IsActive()) return;
  // Pressed only while its mark is off, so a repeated call doesn't press it twice.
  if (!terms->m_Agreement1->IsActiveSelf()) terms->OnClick_Agreement1();
  if (!terms->m_Agreement2->IsActiveSelf()) terms->OnClick_Agreement2();
  terms->OnClick_ConfirmAgreement();
}

void ScriptedPlayer::ConfirmBox() {
  auto* box = FirstVisible<MessageBoxUnit>();
  if (box && box == EscQuit::box.get()) return box->OnCancelClick();  // an earlier press of Escape has opened it
  if (box) box->OnOKClick();
}

void ScriptedPlayer::CloseNews() {
  if (auto* news = FirstVisible<LoginAnnounceCanvas>()) news->OnCloseClick();
}

void ScriptedPlayer::SignIn(std::string_view account, std::string_view password) {
  auto* panel = FirstVisible<Login_LoginTypeSelect>();
  if (!panel) return;
  panel->m_InputAccount->SetText(account);
  panel->m_InputPassword->SetText(password);
  panel->DevLogin();
}

void ScriptedPlayer::SignInThroughService() {
  auto* panel = FirstVisible<Login_LoginTypeSelect>();
  // While the waiting screen shows, a sign-in may be under way, and a second press is held back.
  if (!panel || !panel->m_Google->IsActive() || WaitingResMgr::Instance()->IsShow()) return;
  if (!PlatformFirebase::Instance()->IsLogin()) panel->OnClick_Google();
}

void ScriptedPlayer::EnterServer() {
  auto* panel = FirstVisible<Login_ServerSelectMain>();
  if (!panel) return;
  // Sets the state instead of pressing the toggle, so it stays on however often this runs.
  panel->m_toAgreementToggle->SetOn(true);
  panel->ClickEnterAreaServer();
}
