// The heroes' chats, posts, calls and gifts.
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/events/event_phone_mgr.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/chat/phone_gift_panel.h"
#include "features/phone/moments/phone_moments_mgr.h"
#include "features/phone/phone_call_mgr.h"
#include "features/phone/phone_info_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_msg_mgr.h"
#include "features/phone/phone_script.h"
#include "net/protocol/activity.h"
#include "net/protocol/hero.h"
#include "net/protocol/mail.h"
#include "net/protocol/statistics.h"
#include "ui/items/item_receive_mgr.h"

namespace PhoneAnswers {

namespace {

// May give null for an id without a table entry, so the callers test the result before they read
// its fields.
PhoneMgr::Chapter ChapterOf(uint32_t id) { return PhoneTables().GetChapterData(id); }

// Null while none is selected, or the phone is closed.
Live<PhoneMsgItem> SelectedChat() {
  return PhoneMsgMgr::IsNull() ? nullptr : PhoneMsgMgr::Instance()->GetCurSelectedItem();
}

// The phone is handed the heroes before Apply runs. Keep that order: at this call the new intimacy
// isn't applied yet.
void GainIntimacy(const Ref<Protocol::OperateHero>& heroes) {
  if (auto phone = PhoneMgr::Instance()) phone->SetIntimacyDBHero(heroes);
  Gains().Add(heroes).Apply();
}

}  // namespace

void UnlockPhoneChapterRes(const Protocol::UnlockDialogChapterRes& answer) {
  const auto phone = PhoneMgr::Instance();
  if (Refusal refusal{answer}) {
    if (phone) phone->OnUnlockRefused();
    return refusal.IfLost(&PhoneMomentsMgr::ShowAnew).Box<Protocol::PhoneError>();
  }
  // Comes before the early return, so the unlock is kept in the account even when the phone is
  // closed or the chapter is not in the tables.
  UpdateAccountChapterData(answer.chapterId, kPhoneUnlocked);
  const PhoneMgr::Chapter chapter = ChapterOf(answer.chapterId);
  if (!chapter || !phone) return;
  // A question of an event only updates the phone's data and shows the popup. It returns before
  // the marks for posts and chats.
  if (chapter->m_uType == ePhoneChapterType::EventQuestion) {
    phone->UpdateHeroFetterChpaterData(chapter);
    return phone->ShowNewMsgPopup();
  }
  // A post goes to the moments page and a chat puts a tip on the selected row. A call chapter gets
  // neither: the second condition fails on m_bIsCall.
  if (chapter->m_bIsMoments) {
    if (auto moments = PhoneMomentsMgr::Instance()) moments->OnPostRes(answer.chapterId);
  } else if (const auto chat = SelectedChat(); chat && !chapter->m_bIsCall) {
    chat->SetNewTip();
  }
}

void SelectPhoneChoiceRes(const Protocol::SelectChoiceRes& answer) {
  if (Refusal refusal{answer})
    return refusal.IfLost(&PhoneMomentsMgr::ShowAnew).IfLost(&PhoneChatMgr::ShowAnew).Box<Protocol::PhoneError>();
  const auto phone = PhoneMgr::Instance();
  // The account takes the new sequence first, because UpdateSingleChapterData is passed the
  // chapter's id alone.
  UpdateAccountChapterData(answer.chapterId, answer.sequenceId);
  if (phone) phone->UpdateSingleChapterData(answer.chapterId);
  const PhoneMgr::Chapter chapter = ChapterOf(answer.chapterId);
  // At most one of `moments` and `chat` is set, by the kind of chapter. For a call or an unknown
  // chapter both are null, so the steps below need only test the pointers.
  const auto moments = chapter && chapter->m_bIsMoments ? PhoneMomentsMgr::Instance() : nullptr;
  const auto chat = chapter && !chapter->m_bIsMoments && !chapter->m_bIsCall ? PhoneChatMgr::Instance() : nullptr;
  if (moments) moments->OnCommentRes(answer.chapterId);
  if (chat) chat->SelectChoiceRes();
  if (!answer.award) return;
  // An award without heroes consists of items, shown as received. One with heroes raises intimacy,
  // which is shown by the tip and the refreshed views instead.
  if (!answer.award->opHero) return ShowReceived(Gains().Add(answer.award->opItem).Apply());
  GainIntimacy(answer.award->opHero);
  if (phone) phone->ShowIntimacyExpTip();
  if (moments) moments->UpdateHeroIntimacy();
  if (const auto row = SelectedChat(); row && chat) row->UpdateHeroIntimacy();
}

void ChangePhoneHeroNickNameRes(const Protocol::ChangeHeroNicknameRes& answer) {
  if (Refusal refusal{answer})
    return refusal.IfLost(&PhoneInfoMgr::ModHeroNameRes).HintWithCode("change_hero_nickname_res");
  // The name is stored before the views are told: the list gets only the hero's id and the page
  // nothing, so neither receives the name from here.
  UpdateHeroNickName(answer.heroId, answer.nickname);
  if (auto list = PhoneMsgMgr::Instance()) list->UpdateSingleItemNickName(answer.heroId);
  if (auto page = PhoneInfoMgr::Instance()) page->ModHeroNameRes();
}

void DonatePhoneGiftRes(const Protocol::DonateLoveGiftRes& answer) {
  if (Refusal refusal{answer}) return refusal.IfLost(&PhoneChatMgr::ShowAnew).Box<Protocol::DonateLoveGiftError>();
  GainIntimacy(answer.updateHero);
  Gains().Add(answer.subItem).Apply();
  if (const auto chat = SelectedChat()) chat->UpdateHeroIntimacy();
  // An unlockChapterId of 0 means that the gift opened no chapter, so nothing is marked as
  // unlocked.
  if (answer.unlockChapterId) UpdateAccountChapterData(answer.unlockChapterId, kPhoneUnlocked);
  const PhoneMgr::Chapter chapter = ChapterOf(answer.unlockChapterId);
  if (auto phone = PhoneMgr::Instance(); phone && chapter) phone->UpdateHeroFetterChpaterData(chapter);
  if (auto chat = PhoneChatMgr::Instance(); chat && chat->rootCanvas)
    chat->rootCanvas->giftPopup->SendGiftRes(chapter, answer.subItem);
}

void EventPhoneCallRes(const Protocol::UnlockExtraChapterRes& answer) {
  if (Refusal refusal{answer}) {
    // Looks the manager up when it runs instead of capturing it, so a call screen that has gone by
    // then is simply skipped.
    auto hang_up = [] {
      if (auto call = EventPhoneMgr::Instance()) call->StopCall();
    };
    // For a call this code means that no further one is left, so it gets its own text instead of
    // the general error.
    if (refusal.code == Protocol::Phone_Config_Not_Found) return refusal.Box("AllPhoneFinished", hang_up);
    return refusal.Box<Protocol::PhoneError>(hang_up);
  }
  Gains().Add(answer.costItem).Apply();
  UpdateAccountChapterData(answer.unlockChapterId, kPhoneUnlocked);
  if (auto call = EventPhoneMgr::Instance()) call->CallRes();
  if (auto phone = PhoneMgr::Instance()) phone->Show(true, ePhoneState::Call);
  // PhoneCallMgr is looked up only after Show has put the phone into its call state, so one that
  // appears through Show is found as well.
  if (auto call = PhoneCallMgr::Instance()) call->ShowCallPanel(ChapterOf(answer.unlockChapterId), true);
}

void PhoneFetterAwardRes(const Protocol::FriendshipAwardRes& answer) {
  if (Refusal refusal{answer}) {
    if (auto chat = PhoneChatMgr::Instance()) chat->FetterAwardRefused();
    return refusal.IfLost(&PhoneChatMgr::GetFetterAwardRes).HintWithCode("friendship_award_res");
  }
  // The award is applied before the chat is told, so the chat refreshes with the gains already in
  // the account.
  ShowReceived(Gains().Add(answer.opItems).Add(answer.opHero).Apply());
  if (auto chat = PhoneChatMgr::Instance()) chat->GetFetterAwardRes();
}

// All of these are lobby routes: an answer that arrives during a battle stays queued until the
// lobby is back.
const RouteTable<"PhoneAnswers"> kRoutes = {
    ROUTE(PID_UNLOCK_DIALOG_CHAPTER_RES, Lobby, EndsWait, UnlockPhoneChapterRes),
    ROUTE(PID_SELECT_CHOICE_RES, Lobby, EndsWait, SelectPhoneChoiceRes),
    ROUTE(PID_CHANGE_HERO_NICKNAME_RES, Lobby, EndsWait, ChangePhoneHeroNickNameRes),
    ROUTE(PID_DONATE_LOVE_GIFT_RES, Lobby, EndsWait, DonatePhoneGiftRes),
    ROUTE(PID_UNLOCK_EXTRA_CHAPTER_RES, Lobby, EndsWait, EventPhoneCallRes),
    ROUTE(PID_FRIENDSHIP_AWARD_RES, Lobby, EndsWait, PhoneFetterAwardRes),
};

}  // namespace PhoneAnswers
