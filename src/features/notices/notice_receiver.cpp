/*
 * Holds incoming notices until NoticeMgr asks for one with TakeNext. OnReceiveMsg sorts each by
 * priority into the general list or the player's own, while OnReceiveGMMsg puts one shared object
 * into both the battle list and the general one. Which list is served depends on whether a battle
 * is on.
 */
#include "features/notices/notice_receiver.h"

#include "net/protocol/login.h"
#include "tables/notices.h"

namespace {

using Queue = List<Ref<Protocol::NoticeNotify>>;

RowRef<NoticeStaticData> RowOf(const Protocol::NoticeNotify& notice) {
  return NoticeStaticDataSingleton::Instance()->GetStaticData(notice.noticeId);
}

// The queue must not be empty; TakeNext checks that before each call.
Ref<Protocol::NoticeNotify> TakeFirst(Queue& queue) {
  Ref<Protocol::NoticeNotify> first = queue[0];
  queue.erase(queue.begin());
  return first;
}

}  // namespace

void NoticeReceiver::Awake() { SetInstance(this, false); }

void NoticeReceiver::OnReceiveMsg(const Protocol::NoticeNotify& nn) {
  auto row = RowOf(nn);
  // A notice without a row or text in the table gets 0, the most urgent priority.
  uint32_t priority = row && !row->m_sNoticeContent.empty() ? row->m_uiPriority : 0;
  // Until the player's name is set, nothing counts as their own, not even a notice whose first
  // argument is empty.
  bool is_own = !PlayerName.empty() && !nn.args.empty() && nn.args[0] == PlayerName;
  Queue& queue = is_own ? MyNoticeList : noticeList;
  // Goes before the first one with a higher number: a new 2 in 1, 2, 2, 5 lands in front of the 5,
  // behind its equals.
  auto place = std::ranges::find_if(queue, [&](auto& queued) {
    auto other = RowOf(*queued);
    return other && other->m_uiPriority > priority;
  });
  queue.insert(place, New<Protocol::NoticeNotify>(nn));
}

void NoticeReceiver::OnReceiveGMMsg(const Protocol::GMNoticeNotify& gnn) {
  auto notice = New<Protocol::NoticeNotify>();
  notice->noticeType = Protocol::CautionNotice;
  notice->args.push_back(gnn.content);
  SystemNoticeList.push_back(notice);
  // Placed at the front without regard to priorities.
  noticeList.insert(noticeList.begin(), notice);
}

void NoticeReceiver::SetPlayerName(std::string_view Name) { PlayerName = Name; }

void NoticeReceiver::NoticeClear() {
  noticeList.clear();
  MyNoticeList.clear();
  SystemNoticeList.clear();
}

Ref<Protocol::NoticeNotify> NoticeReceiver::TakeNext(bool in_battle) {
  if (in_battle) return SystemNoticeList.empty() ? nullptr : TakeFirst(SystemNoticeList);
  // Outside battle these notices come from noticeList, so the battle copies are dropped and don't
  // turn up in the next battle.
  SystemNoticeList.clear();
  // The player's own notices go first, unless the general list starts with a notice of id 0.
  bool is_general_first = !noticeList.empty() && (MyNoticeList.empty() || noticeList[0]->noticeId == 0);
  if (is_general_first) return TakeFirst(noticeList);
  return MyNoticeList.empty() ? nullptr : TakeFirst(MyNoticeList);
}

MEMBERS(NoticeReceiver, Component, noticeList, MyNoticeList, SystemNoticeList, PlayerName, OnReceiveMsg, OnReceiveGMMsg,
        SetPlayerName, NoticeClear)
