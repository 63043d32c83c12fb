// The heroes' chats, posts and gifts.
#include "account/gains.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/events/event_phone_mgr.h"
#include "features/feature.h"
#include "features/phone/phone_records.h"
#include "net/protocol/activity.h"
#include "net/protocol/statistics.h"
#include "tables/phone_dialogues.h"

namespace PhoneAnswers {

void UnlockPhoneChapterRes(const Protocol::UnlockDialogChapterRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::PhoneError>();
  RecordPhoneChapterUnlock(answer.chapterId);
  Feature("PhoneMgr").Call("ShowNewMsgPopup");
}

void EventPhoneCallRes(const Protocol::UnlockExtraChapterRes& answer) {
  if (Refusal refusal{answer}) {
    auto hang_up = [] {
      if (auto call = EventPhoneMgr::Instance()) call->StopCall();
    };
    if (refusal.code == Protocol::Phone_Config_Not_Found) return refusal.Box("AllPhoneFinished", hang_up);
    return refusal.Box<Protocol::PhoneError>(hang_up);
  }
  Gains().Add(answer.costItem).Apply();
  RecordPhoneChapterUnlock(answer.unlockChapterId);
  if (auto call = EventPhoneMgr::Instance()) call->CallRes();
  if (Feature("PhoneMgr").Open("Show", true, "Call"))
    Feature("PhoneCallMgr")
        .Call("ShowCallPanel", PhoneDialogStaticDataSingleton::Instance()->GetChapterData(answer.unlockChapterId),
              true);
}

const RouteTable<"PhoneAnswers"> kRoutes = {
    ROUTE(PID_UNLOCK_DIALOG_CHAPTER_RES, Lobby, EndsWait, UnlockPhoneChapterRes),
    ROUTE(PID_SELECT_CHOICE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHANGE_HERO_NICKNAME_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DONATE_LOVE_GIFT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UNLOCK_EXTRA_CHAPTER_RES, Lobby, EndsWait, EventPhoneCallRes),
    ROUTE(PID_FRIENDSHIP_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace PhoneAnswers
