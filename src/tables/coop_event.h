// The seasons of the event that several teams play through, with the price of further attempts and the heroes that it
// lends.
#pragma once

#include "tables/table.h"

struct MultipleTeamInfoChapter {
  std::string ChapterName;
  int32_t LevelChapter = 0;
  std::string StartTime;
  int32_t AllClearItemSetFirst = 0, AllClearItemSetRepeat = 0;
};

struct MultipleTeamInfo {
  uint32_t ID = 0;
  std::string Note;
  uint32_t StaminaID = 0;  // the item that attempts cost
  int32_t MaxNum = 0, MaxBuy = 0, RecoverTime = 0;
  int32_t RuleID = 0;
  std::string StartTime, EndTime;
  int32_t DialogID = 0;
  std::string BgName;
  int32_t LevelBType = 0;
  int32_t ChapterNum = 0;
  List<MultipleTeamInfoChapter> Chapter;
  std::string LevelPic1, LevelPic2, LevelPic3, LevelPic4, LevelPic5;
};

struct BuyMultipleTeamLimit {
  uint32_t diamon = 0;
  int32_t id = 0;
  uint32_t num = 0;
};

struct MultipleTeamFreeHero {
  int32_t ChapterID = 0;
  List<uint32_t> FreeHero;
  int32_t Star = 0, Level = 0, IfAwaken = 0;
};

class Event02Level_StaticDataSingleton : public Singleton<Event02Level_StaticDataSingleton> {
 public:
  void Load();
  void LoadEvent02Level();
  void LoadEvent02Stamina();
  void LoadEvent02Hero();
  void AddLoadEvent02Level(std::string json);  // for scripts: gets the text of the seasons once they are read

  const Rows<&MultipleTeamInfo::ID>& GetMultipleTeamInfoDict() const;
  RowRef<MultipleTeamInfo> GetMultipleTeamInfo(uint32_t id) const;
  RowRef<MultipleTeamInfo> GetCurrentActivity() const;
  RowRef<BuyMultipleTeamLimit> GetLimit(int32_t index) const;  // from 0; the last one serves all further ones
  RowRef<MultipleTeamFreeHero> GetMultipleTeamFreeHero(int32_t chapterId) const;

  Rows<&MultipleTeamInfo::ID> MultipleTeamInfoDict;
  RowList<BuyMultipleTeamLimit> buyMultipleTeamLimits;
  RowList<MultipleTeamFreeHero> multipleTeamFreeHeros;
};
