/*
 * Sends what the player does on the in-game phone: unlocking chapters, choosing replies, renaming
 * heroes, giving gifts and claiming awards. Each method fills one request and passes it to
 * SendAndWait, without keeping the result or changing local state.
 */
#include "dispatch/requests/phone_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/activity.h"
#include "net/protocol/hero.h"
#include "net/protocol/mail.h"

void PhoneRequests::UnlockPhoneChapterReq(uint32_t chapterId) {
  auto request = New<Protocol::UnlockDialogChapterReq>();
  request->chapterId = chapterId;
  MessageSend::SendAndWait(Protocol::PID_UNLOCK_DIALOG_CHAPTER_REQ, request);
}

// A choice is told by three numbers together: chapter, choice and place in the sequence.
// sequenceIndex goes out under the name sequenceId.
void PhoneRequests::SelectPhoneChoiceReq(uint32_t chapterId, uint32_t choiceId, uint32_t sequenceIndex) {
  auto request = New<Protocol::SelectChoiceReq>();
  request->chapterId = chapterId;
  request->choiceId = choiceId;
  request->sequenceId = sequenceIndex;
  MessageSend::SendAndWait(Protocol::PID_SELECT_CHOICE_REQ, request);
}

void PhoneRequests::ChangePhoneHeroNickNameReq(uint32_t heroId, std::string nickName) {
  auto request = New<Protocol::ChangeHeroNicknameReq>();
  request->heroId = heroId;
  request->nickname = std::move(nickName);
  MessageSend::SendAndWait(Protocol::PID_CHANGE_HERO_NICKNAME_REQ, request);
}

// donateItems takes the single OperateItem passed in, despite its plural name; the parameter gives
// up its reference to the request.
void PhoneRequests::DonatePhoneGiftReq(uint32_t heroId, Ref<Protocol::OperateItem> oItem) {
  auto request = New<Protocol::DonateLoveGiftReq>();
  request->heroId = heroId;
  request->donateItems = std::move(oItem);
  MessageSend::SendAndWait(Protocol::PID_DONATE_LOVE_GIFT_REQ, request);
}

void PhoneRequests::PhoneFetterAwardReq(uint32_t heroId, uint32_t aIndex) {
  auto request = New<Protocol::FriendshipAwardReq>();
  request->heroId = heroId;
  request->awardIndex = aIndex;
  MessageSend::SendAndWait(Protocol::PID_FRIENDSHIP_AWARD_REQ, request);
}

// Names no chapter: the request goes out with nothing filled in, unlike UnlockPhoneChapterReq.
void PhoneRequests::EventPhoneCallReq() {
  MessageSend::SendAndWait(Protocol::PID_UNLOCK_EXTRA_CHAPTER_REQ, New<Protocol::UnlockExtraChapterReq>());
}

MEMBERS(PhoneRequests, void, UnlockPhoneChapterReq, SelectPhoneChoiceReq, ChangePhoneHeroNickNameReq,
        DonatePhoneGiftReq, PhoneFetterAwardReq, EventPhoneCallReq)
