/*
 * Runs the phone as a whole: opens its screen, hands each tab to the managers that draw it, and
 * shows the lobby's card for news. The lobby calls CheckNewMsgPopup, which updates the chapters
 * and then picks one call or chat for the card; a click on it opens the phone at that chapter,
 * kept in newPcs. curState is shared with the message list, which reads it to choose its rows. A
 * gain of intimacy takes two calls around the change of the hero's record, SetIntimacyDBHero and
 * then ShowIntimacyExpTip.
 */
#include "features/phone/phone_mgr.h"

#include "account/account_data.h"
#include "engine/input.h"
#include "features/gates/unlock_set_helper.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/bond_awards.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/moments/phone_moments_mgr.h"
#include "features/phone/phone_call_mgr.h"
#include "features/phone/phone_canvas.h"
#include "features/phone/phone_info_mgr.h"
#include "features/phone/phone_intimacy_tip.h"
#include "features/phone/phone_msg_mgr.h"
#include "features/phone/phone_script.h"
#include "features/situation.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

void PhoneMgr::Awake() {
  SetInstance(this, false);
  // The marks can change while the phone is closed. Nothing is drawn then, and Show draws the
  // counts itself when it opens the screen.
  marks.changed.Add(this, [this] {
    if (rootCanvas) rootCanvas->ShowCounts(marks);
  });
  marks.InitNewChapterTip();
  UpdateGroupChapterData();
}

void PhoneMgr::Show(bool show, ePhoneState state) {
  if (show) {
    // If the screen went away without Show(false), curState still names the old tab, and
    // SwitchState would take a request for that tab as already done and leave the new screen
    // empty.
    if (!rootCanvas) curState = ePhoneState::None;
    if (!rootCanvas.Open(object())) return;
    if (popupCanvas) Destroy(popupCanvas->object());
    SwitchState(state);
    return rootCanvas->ShowCounts(marks);
  }
  if (!rootCanvas) return;
  curState = ePhoneState::None;
  rootCanvas->CloseTabs();
  rootCanvas.Close();
}

void PhoneMgr::SwitchState(ePhoneState state) {
  if (!rootCanvas || state == curState) return;
  // Hero and Group use the same three managers, and Call shares the message list with them. The
  // list is hidden even between such tabs, and showing it again below fills it with the rows of
  // the new tab.
  if (curState == ePhoneState::Hero || curState == ePhoneState::Group) {
    PhoneMsgMgr::Instance()->Show(false);
    PhoneChatMgr::Instance()->Show(false);
    PhoneInfoMgr::Instance()->Show(false);
  } else if (curState == ePhoneState::Moments) {
    PhoneMomentsMgr::Instance()->Show(false);
  } else if (curState == ePhoneState::Call) {
    PhoneMsgMgr::Instance()->Show(false);
    PhoneCallMgr::Instance()->Show(false);
  }
  // Must be set before the managers are shown: PhoneMsgMgr picks its list by curState, and its
  // rows choose their icons and marks by it.
  curState = state;
  rootCanvas->SelectTab(state);
  if (state == ePhoneState::Moments) return PhoneMomentsMgr::Instance()->Show(true);
  if (state != ePhoneState::None) PhoneMsgMgr::Instance()->Show(true);
  if (state == ePhoneState::Call) PhoneCallMgr::Instance()->Show(true);
}

bool PhoneMgr::CheckHasPhoneTip() const {
  // Marks count here even after a card has announced them, until they are removed as read.
  return std::ranges::any_of(std::array{ePhoneState::Hero, ePhoneState::Group, ePhoneState::Moments, ePhoneState::Call},
                             [this](ePhoneState tab) { return !marks.NewIn(tab).empty(); });
}

void PhoneMgr::CheckNewMsgPopup() {
  isPhoneUnlock = UnlockSetHelper::CheckIsOpen(
      UnlockSetStaticDataSingleton::Instance()->GetStaticData(int32_t(BtnUnlockType::Phone)));
  UpdateHeroChapterData();
  UpdateMomentsChapterData();
  UpdateCallChapterData();
  // During a forced tutorial the marks stay unannounced, so a later call can still show their
  // card.
  if (!InForcedTutorial()) ShowNewMsgPopup();
}

void PhoneMgr::ShowNewMsgPopup() {
  // Returns before SetAllAnnounced, so news that arrives while the phone is locked keeps its turn
  // for a card.
  if (!isPhoneUnlock) return;
  const List<uint32_t>&calls = marks.ToAnnounce(ePhoneState::Call), &heroes = marks.ToAnnounce(ePhoneState::Hero);
  // A hero may be marked for a bond award alone and have no ordinary chat unlocked. ShowNewChat
  // takes the chapter at count - 1, so a count of 0 must not reach it.
  const auto has_chat = [this](uint32_t hero) { return m_mapHeroChapterUnlockCount[hero] > 0; };
  if (!calls.empty())
    ShowNewCall(PhoneTables().GetChapterData(calls.front()));
  else if (const auto hero = std::ranges::find_if(heroes, has_chat); hero != heroes.end())
    ShowNewChat(*hero);
  // Settles the ones without a card too: with call 7 and heroes 3 and 4 waiting, only the call is
  // shown, but none of the three comes up again. It empties the lists that calls and heroes refer
  // to, so it has to stay last.
  marks.SetAllAnnounced();
}

// It belongs to the lobby and not to the stack of screens, whose lowest one covers it.
bool PhoneMgr::OpenPopup() {
  // A card that is still open is used again and gets new contents, which is why both kinds of news
  // hide the other's panel.
  if (popupCanvas) return true;
  Object* card =
      LoadingCanvasMgr::Instance()->LoadPrefeb(ProjectFolderDefine::M_strCanvasPre, "CanvasPhonePopup", object());
  if (card) popupCanvas = card->Get<PhonePopupCanvas>();
  return bool(popupCanvas);
}

void PhoneMgr::ShowNewCall(Chapter call) {
  if (!OpenPopup()) return;
  newPcs = call;
  SetText(popupCanvas->newCallContentText, LanguageText("PhoneGetCall", HeroName(call->m_uHeroId)));
  SetPicture(popupCanvas->newCallHeroIconImage, HeroIconMgr::GetSprite_Small_Default(call->m_uHeroId));
  SetShown(popupCanvas->newChatPopup, false);
  SetShown(popupCanvas->newCallPopup, true);
}

void PhoneMgr::ShowNewChat(uint32_t heroId) {
  if (!OpenPopup()) return;
  const Chapters& chats = PhoneTables().GetHeroChapterList(heroId);
  // Chapters unlock in the order of the list, so with 3 unlocked the newest is at index 2.
  newPcs = chats[m_mapHeroChapterUnlockCount[heroId] - 1];
  const auto& script = newPcs->m_ListSequenceIdList;
  SetText(popupCanvas->newChatContentText, Format("<color=#444444FF>{0}:</color>{1}", HeroName(heroId),
                                                  script.empty() ? "" : FirstLine(PhoneEntry(script.front()))));
  SetShown(popupCanvas->newCallPopup, false);
  SetShown(popupCanvas->newChatPopup, true);
}

void PhoneMgr::OnNewMsgClick(bool isChat) {
  Show(true, isChat ? ePhoneState::Hero : ePhoneState::Call);
  // The tab has to be open first, since the chapter is looked up in the list of the current tab.
  // The screen is checked because opening it may have failed.
  if (newPcs && rootCanvas) PhoneMsgMgr::Instance()->ShowSingleHeroChatOrCall(newPcs);
}

void PhoneMgr::SetIntimacyDBHero(const Ref<Protocol::OperateHero>& heroes) {
  // Only the first hero of the message is remembered. The comparison later needs the update to put
  // a new record in place, as one changed in place would look equal to itself.
  lastDbh = heroes && !heroes->heroInfo.empty() ? OwnedHero(heroes->heroInfo.front()->heroId) : nullptr;
}

void PhoneMgr::ShowIntimacyExpTip() {
  // Taken out at once, so that one remembered record gives at most one tip, even if a check below
  // ends the call.
  const auto before = std::exchange(lastDbh, nullptr);
  const HeroRecord now = before ? OwnedHero(before->heroId) : nullptr;
  if (!rootCanvas || !now || now->friendship == before->friendship) return;
  if (CheckHeroFetterAward(now->heroId) && !std::ranges::count(marks.NewIn(ePhoneState::Hero), now->heroId)) {
    // Marks the hero without marking a chapter as unread, since it is an award that waits. The
    // selected row reads the marks, so it is redrawn after this.
    marks.SetNewChapterTip(ePhoneState::Hero, now->heroId, true);
    if (curState == ePhoneState::Hero) {
      if (auto item = PhoneMsgMgr::Instance()->GetCurSelectedItem()) item->SetNewTip();
      PhoneChatMgr::Instance()->ShowFetterAwardTip();
    }
  }
  rootCanvas->intimacyTip->Show(now->heroId, before->friendship, now->friendship, curState == ePhoneState::Hero);
}

// For looking at the bar of intimacy. F5 doesn't open a closed phone, since players know no such key.
void PhoneMgr::Update() {
  if (!rootCanvas || !Input::IsHeld(Key::F5)) return;
  // Does nothing when the Hero tab is open already, so holding the key just starts the sample
  // again.
  SwitchState(ePhoneState::Hero);
  rootCanvas->intimacyTip->ShowSample();
}

MEMBERS(PhoneMgr, Component, rootCanvas, popupCanvas, curState, isPhoneUnlock, m_mapHeroChapterUnlockCount,
        m_mapGroupChapterUnlockCount, m_mapCallChapterUnlockCount, m_mapHeroFetterUnlockCount, Show, SwitchState,
        CheckNewMsgPopup, ShowNewMsgPopup, OnNewMsgClick, CheckHasPhoneTip, CheckChapterUnlock, UpdateHeroChapterData,
        UpdateGroupChapterData, UpdateMomentsChapterData, UpdateCallChapterData, UpdateSingleHeroChapterData,
        UpdateSingleGroupChapterData, UpdateSingleMomentsChapterData, UpdateSingleCallChapterData,
        UpdateSingleChapterData, UpdateHeroFetterChpaterData, SetIntimacyDBHero, ShowIntimacyExpTip,
        InitHeroFetterChpaterData)
