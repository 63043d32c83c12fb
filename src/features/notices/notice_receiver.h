// The queues of scrolling notices, as the server sent them; NoticeMgr shows them one at a time.
#pragma once

#include "foundation/singleton_smart.h"
#include "net/protocol/chat.h"

namespace Protocol {
struct GMNoticeNotify;
}

class NoticeReceiver : public SingletonSmart<NoticeReceiver> {
 public:
  void OnReceiveMsg(const Protocol::NoticeNotify& nn);
  void OnReceiveGMMsg(const Protocol::GMNoticeNotify& gnn);
  void SetPlayerName(std::string_view Name);
  void NoticeClear();
  // Removes the next notice from its queue and returns it; null when none is due.
  Ref<Protocol::NoticeNotify> TakeNext(bool in_battle);
  void Awake() override;

  // By priority, the lowest number first, equal ones as they came. Those about the player have a list of their own.
  List<Ref<Protocol::NoticeNotify>> noticeList, MyNoticeList;
  List<Ref<Protocol::NoticeNotify>> SystemNoticeList;  // the administrators', for the battle screen
  std::string PlayerName;
};
