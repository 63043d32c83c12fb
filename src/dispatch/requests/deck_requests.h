// Requests about teams, decks and cards, also those of the modes that keep their own. All of them show the waiting
// indicator.
#pragma once

#include "engine/list.h"
#include "engine/ref.h"

namespace Protocol {
enum OperateType : int32_t;
struct DBScrollSetInfo;
struct DBTeamInfo;
}  // namespace Protocol

struct DeckRequests {
  // Teams are addressed by position, decks by id.
  static void SendOpTeamInfoReq(Protocol::OperateType opType, uint32_t id, Ref<Protocol::DBTeamInfo> teamInfo);
  // Writes the id into the deck, which is null for a delete.
  static void SendScrollSetInfo(Protocol::OperateType type, Ref<Protocol::DBScrollSetInfo> setInfo, uint32_t uId);
  static void DisenchantScrolls(uint32_t scrollId);  // one copy
  static void DisenchantExtraScrolls();
  static void ComposeScrollsReq(uint32_t Id);
  static void TeamDetailInfoReq(uint64_t roleId);

  static constexpr uint32_t kBalanceHeroes = 1, kBalanceScrolls = 2;
  static void SendEditBalanceMatchReq(List<uint32_t> heros, List<uint32_t> scrolls, uint32_t type);  // sends one list
  static void ChallengeBattleEditTeamReq(List<uint32_t> heroList);
  static void ChallengeBattleEditScrollReq(List<uint32_t> scrollList);
  static void EditMultipleTeamTeam(int32_t chapter_id, Protocol::OperateType op_type, int32_t team_index,
                                   Ref<Protocol::DBTeamInfo> team_info);
};
