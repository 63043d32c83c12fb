// Reading and writing packets, beside the standard protocol-buffers library on the same bytes.
#include "net/protocol/codec.h"

#include <benchmark/benchmark.h>

#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/packets.h"
#include "net/protocol/shop.h"
#include "packet.pb.h"

using namespace Protocol;

namespace {

// A packet that can't be encoded throws with the codec's reason, so no benchmark runs on
// incomplete bytes.
std::string Bytes(const Packet& packet) {
  std::string bytes, reason;
  if (!Encode(packet, bytes, reason)) throw Error(reason);
  return bytes;
}

// One entry of number 1 for each id; the type tells whether the items are gained or lost.
Ref<OperateItem> Items(OperateType type, List<uint32_t> ids) {
  auto change = New<OperateItem>();
  change->opType = type;
  for (uint32_t id : ids) {
    auto item = New<DBItemInfo>();
    item->itemId = id;
    item->itemNum = 1;
    change->items.push_back(item);
  }
  return change;
}

// The answer to a purchase.
std::string SmallPacket() {
  auto answer = New<BuyGoodsRes>();
  answer->goodsId = 10203;
  answer->subResource = 100;
  answer->addItems = Items(Create, {30112, 30113, 30114});
  answer->subItems = Items(Delete, {30007});
  answer->buyCount = 1;
  return Bytes(*Wrap(PID_BUG_GOODS_RES, answer));
}

// Both sides get the same heroes and cards; only the name and the heroes' indices depend on the
// side, which is 0 or 1.
Ref<GameTeamInfo> Team(uint32_t side) {
  auto team = New<GameTeamInfo>();
  team->playerInfo = New<GamePlayerInfo>();
  team->playerInfo->name = side ? "Wanderer" : "Summoner of dawn";
  team->playerInfo->icon = 1012;
  team->playerInfo->pvpRank = 3;
  for (uint32_t i = 0; i < 6; ++i) {
    auto hero = New<GameHeroInfo>();
    // Side 0 has the indices 0 to 5 and side 1 has 6 to 11. The notice's action sequence relies on
    // this: 0, 6, 1, 7 takes the sides by turns.
    hero->heroIndex = side * 6 + i;
    hero->heroPosition = i;
    hero->heroId = 2000 + i * 7;
    hero->maxHp = hero->hp = 5400 + i * 100;
    hero->starLevel = 5;
    hero->speed = 110 + i;
    hero->critical = 250;
    hero->insight = 130;
    hero->skillData = New<SkillData>();
    // Twelve skills for each of six heroes on two sides put 144 small nested messages into the
    // notice, so it tests the cost of many objects and not of long fields.
    for (uint32_t skill = 1; skill < 13; ++skill) {
      auto info = New<HeroSkillInfo>();
      info->skillIndex = skill;
      info->skillLevel = 10;
      hero->skillData->skills.push_back(info);
    }
    hero->skillData->slot1SkillIndex = 1;
    hero->skillData->slot2SkillIndex = 2;
    team->selfHeros.push_back(hero);
  }
  for (uint32_t i = 0; i < 5; ++i) {
    auto card = New<GameCardInfo>();
    card->cardId = 40100 + i;
    card->cardIndex = i;
    card->manaCost = 3;
    team->selfCards.push_back(card);
  }
  return team;
}

// What opens a battle.
std::string BattleNotice() {
  auto notice = New<BattleInfoExNotify>();
  notice->ownTeam = Team(0);
  notice->enemyTeam = Team(1);
  notice->actionSequence = {0, 6, 1, 7, 2, 8, 3, 9};
  notice->levelId = 10305;
  notice->matchType = PveMatch;
  return Bytes(*Wrap(PID_BATTLE_INFO_EX_NTF, notice));
}

void Read(benchmark::State& state, const std::string& bytes) {
  std::string reason;
  for (auto _ : state) {
    // A new packet in each round, so that making and freeing its parts counts as it does for the
    // standard library below.
    auto packet = New<Packet>();
    if (!Decode(bytes, *packet, reason)) state.SkipWithError(reason.c_str());
    // Uses a field of the result, so that the compiler can't drop the reading.
    benchmark::DoNotOptimize(packet->packet_id);
  }
  // Gives bytes per second, by which the two libraries can be compared directly.
  state.SetBytesProcessed(state.iterations() * bytes.size());
  state.SetLabel(std::to_string(bytes.size()) + " bytes");
}

void StandardRead(benchmark::State& state, const std::string& bytes) {
  for (auto _ : state) {
    Standard::Packet packet;
    // The partial calls of the standard library don't fail when a required field is absent.
    if (!packet.ParsePartialFromString(bytes)) state.SkipWithError("can't read");
    benchmark::DoNotOptimize(packet.packet_id());
  }
  state.SetBytesProcessed(state.iterations() * bytes.size());
}

void Write(benchmark::State& state, const std::string& bytes) {
  Packet packet;
  std::string reason;
  // Decoded once before the loop, so only the writing is timed.
  Decode(bytes, packet, reason);
  for (auto _ : state) {
    // The string starts empty in each round, so the growth of its memory is part of the time, here
    // and in the standard case.
    std::string written;
    if (!Encode(packet, written, reason)) state.SkipWithError(reason.c_str());
    benchmark::DoNotOptimize(written.data());
  }
  state.SetBytesProcessed(state.iterations() * bytes.size());
}

void StandardWrite(benchmark::State& state, const std::string& bytes) {
  Standard::Packet packet;
  packet.ParsePartialFromString(bytes);
  for (auto _ : state) {
    std::string written;
    packet.SerializePartialToString(&written);
    benchmark::DoNotOptimize(written.data());
  }
  state.SetBytesProcessed(state.iterations() * bytes.size());
}

}  // namespace

// The first SmallPacket is only the case's name. The second is a call that is made when the
// benchmark function starts, before its loop, so building the bytes isn't timed.
BENCHMARK_CAPTURE(Read, SmallPacket, SmallPacket());
BENCHMARK_CAPTURE(StandardRead, SmallPacket, SmallPacket());
BENCHMARK_CAPTURE(Write, SmallPacket, SmallPacket());
BENCHMARK_CAPTURE(StandardWrite, SmallPacket, SmallPacket());
// The same four cases on the large notice, to show how the cost grows with nesting and size.
BENCHMARK_CAPTURE(Read, BattleNotice, BattleNotice());
BENCHMARK_CAPTURE(StandardRead, BattleNotice, BattleNotice());
BENCHMARK_CAPTURE(Write, BattleNotice, BattleNotice());
BENCHMARK_CAPTURE(StandardWrite, BattleNotice, BattleNotice());
