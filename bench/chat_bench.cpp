// A frame in which a line arrives in the open chat window and another from a friend, when so many have come before.
// `grown_kb` is the memory that was added since the 200th.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "features/chat/world_chat_data.h"
#include "features/chat/world_chat_mgr.h"
#include "features/friends/friend_data.h"
#include "in_lobby.h"

namespace {

void Receive(int64_t number) {
  const Protocol::FriendInfo& from = *Friends().friendInfoList[0];
  const std::string text = "Has anybody beaten the Winter Regent yet? " + std::to_string(number);
  Protocol::RoleChatInfo speaker;
  speaker.role_id = from.roleId;
  speaker.name = from.name;
  speaker.icon = from.icon;
  speaker.icon_frame = from.iconFrame;
  WorldChatData::Instance()->ReceiveWorldMsg(speaker, 1'800'000'000 + number, text);
  Protocol::ChatNotify line;
  line.chatType = Protocol::single;
  line.fromId = from.roleId;
  line.chatContent = text;
  Friends().OnReceiveMsg(line, true);
}

void ChatLines(benchmark::State& state) {
  constexpr int64_t few = 200;
  InLobby game;
  WorldChatMgr::Instance()->Show();
  WorldChatMgr::Instance()->SwitchChatState(Protocol::world);
  size_t memory = 0;
  int64_t received = 0;
  auto receive = [&] {
    Receive(++received);
    game.Frame();
    if (received == few) memory = mallinfo2().uordblks;
  };
  while (received < state.range()) receive();
  state.counters["grown_kb"] = (double(mallinfo2().uordblks) - double(memory)) / 1024;
  for (auto _ : state) receive();
}
BENCHMARK(ChatLines)->Arg(200)->Arg(10'000)->Unit(benchmark::kMicrosecond)->Iterations(200);

}  // namespace
