// Requests of the guild.
#pragma once

#include "net/protocol/guild.h"

struct GuildRequests {
  // Finding, founding, joining and leaving.
  static void GuildListReq(uint32_t pageNum, Protocol::GuildListType sortType);  // pages count from 1
  static void GuildSearchReq(uint32_t id, std::string name);                     // with id 0, by the name
  static void GuildApplyReq(uint32_t id);
  static void GuildCreateReq(std::string name, std::string announce, std::string introduce);
  static void GuildInfoReq();
  static void GuildMemberListReq(uint32_t id);
  static void GuildInviteListReq();
  static void GuildDealInviteReq(uint32_t id, bool isPass);
  static void GuildQuitReq();
  static void GuildDisbandReq();

  // What the officers do. `auth` is a GuildMemberType.
  static void GuildModAnnoundeReq(std::string announce);
  static void GuildModNameReq(std::string name);
  static void GuildApplyListReq();
  static void GuildDealApplyReq(uint32_t id, bool isPass);
  static void GuildKickMemberReq(uint64_t id);
  static void GuildPromoteAuthReq(uint64_t id, uint32_t auth);
  static void GuildDemoteAuthReq(uint64_t id, uint32_t auth);
  static void GuildTransferChiefReq(uint64_t id);
  static void GuildRecruitReq(bool isPublish, std::string introduce);
  static void GuildRecommendRoleReq();
  static void GuildInviteReq(uint64_t id);

  // Wishes, which the protocol calls supplications.
  static void GuildCheckSupplicationReq();
  static void GuildCheckSupplicationRecordReq();
  static void GuildApplySupplicationReq(uint32_t id);  // the fragment's item
  static void GuildDonatePieceReq(uint64_t roleId, uint32_t pieceId, uint32_t num);

  // Bosses.
  static void GuildBattleRankReq(bool bIsGuild);  // of guilds, or of members
  static void GuildOpenBossReq(int32_t iBossId);
  static void GuildBossAwardReq(int32_t iBossId);
  static void GuildBossInfoReq();
  static void GuildUseHeroReq();
};
