// What a guild is and allows, the gifts of its activity ranking, and its settings by name.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

enum class GuildManagePermissionType { RecruitMember = 1, DissolveGuild, MergeGuild };
enum class GuildHandlePermissionType {
  SendMsg = 1,
  LookInfo,
  AddFriend,
  SetElite,
  SetVicePresident,
  SetPresident,
  KickGuild,
};

struct GuildMemberStaticData {
  int32_t m_iType = 0;  // a GuildMemberType
  uint32_t m_uNum = 0;  // how many may have the position
  List<GuildManagePermissionType> m_ManagePerList;
  List<GuildHandlePermissionType> m_HandlePerList;  // what they may do to another member
};

struct GuildStaticData {
  uint32_t m_uId = 0;
  std::string m_strNote;
  uint32_t m_uMermberNum = 0;
  Rows<&GuildMemberStaticData::m_iType> m_mapMemberSaticData;  // by position, 1 to 4
};

struct GuildActivityStaticData {
  uint32_t m_uId = 0;
  int32_t m_iRankMin = 0, m_iRankMax = 0;
  uint32_t m_uChiefGiftShowId = 0, m_uMemberGiftShowId = 0;
  List<ItemData> m_ListChiefGiftItem, m_ListMemberGiftItem;
};

class GuildStaticDataSingleton : public Table<GuildStaticDataSingleton, &GuildStaticData::m_uId> {
 public:
  void Load();
  int32_t MaxActivityRank() const;
  RowRef<GuildActivityStaticData> GetActivityData(int32_t rankIndex) const;  // ranks count from 1

  RowList<GuildActivityStaticData> m_ListActivityData;
  int32_t maxActivityRank = 0;
};

struct GuildConfigStaticData {
  uint32_t m_uId = 0;
  std::string m_strFunction;
  uint32_t m_uValue = 0;
  List<uint32_t> m_ListValue;
};

class GuildConfigStaticDataSingleton
    : public Table<GuildConfigStaticDataSingleton, &GuildConfigStaticData::m_strFunction> {
 public:
  void Load();
};
