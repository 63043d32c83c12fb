/*
 * Reads the battles from LevelInfo and sorts them into lists by kind. Most cells go straight into
 * a row through its columns, and ReadTeam adds the preset heroes. Once the table is complete, Load
 * enters references to its rows in the lists for gold, fragment, autumn and multiple team battles,
 * and groups the college levels by star. The getters then search these lists and not the whole
 * table.
 */
#include "tables/levels.h"

#include "net/protocol/common.h"
#include "tables/columns.h"

ROW(LevelStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiUniqueIndex, "UniqueIndex");
  COLUMN(m_EventUniqueIndex, "EventUniqueIndex");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_strPrefabResPath, "Prefab", Strict);
  COLUMN(m_uiBookID, "Book", To("BookStaticData"));
  COLUMN(m_uiBookSequence, "Sequence");
  // Takes the same cell as m_uiBookSequence, so the two are equal; Load sorts the college levels
  // by this one.
  COLUMN(m_uiSequence, "Sequence");
  COLUMN(m_uiPreLevel, "PreLevel", To("LevelStaticData"));
  // One cell feeds this flag and the next member. Type 0 gives false and None, while 2 gives true
  // and Normal.
  COLUMN(m_bTraining, "Type", NotZero);
  COLUMN(m_eTrainType, "Type");
  COLUMN(m_uiChallenge1, "Challenge1", To("ChallengeStaticData"));
  COLUMN(m_uiChallenge2, "Challenge2", To("ChallengeStaticData"));
  COLUMN(m_uiChallenge3, "Challenge3", To("ChallengeStaticData"));
  // Reads the cells Challenge1 to Challenge3 a second time, so that code can loop over what the
  // three members above hold singly.
  COLUMN(challenges, "Challenge#", Numbered(1, 3));
  COLUMN(m_uiFirstDropSet, "FirstDropSet", To("DropStaticData"));
  COLUMN(m_uiDropSet, "DropSet", To("DropStaticData"));
  COLUMN(m_uiUnlockBookId, "UnlockBookID", To("BookStaticData"));
  COLUMN(m_uiUnlockElitelId, "UnlockEliteID", To("BookStaticData"));
  COLUMN(m_uiStartDialogId, "StartDialog", To("DialogSequenceData"));
  COLUMN(m_uiWinDialogId, "WinDialog", To("DialogSequenceData"));
  COLUMN(m_uiStamina, "Stamina");
  COLUMN(m_uiInfiniteId, "InfiniteID", To("InfiniteInfoData"));
  COLUMN(m_uiDescriptionId, "Description", Lang);
  COLUMN(m_eCollegeStarType, "Star");
  COLUMN(m_eWinRequestType, "WinRequestType");
  COLUMN(m_strWinRequest1, "WinRequest1", Lang);
  COLUMN(m_strWinRequest2, "WinRequest2", Lang);
  COLUMN(m_strExtraShowLang, "ExtraShowLang", Lang);
  COLUMN(m_uiWinRequestNpcId, "WinRequestNPCID", To("NpcStaticData"));
  COLUMN(m_iWinSpecialShow, "WinSpecialShow");
  COLUMN(m_uiDifficulty, "Difficulty");
  COLUMN(m_uiCostItem, "CostItem", To("ItemStaticData"));
  COLUMN(m_uiChapter, "Chapter");
  COLUMN(m_uiIconType, "IconType");
  COLUMN(m_eBattleType, "BattleType");
  COLUMN(m_bDialogRepeat, "DialogRepeat");
  COLUMN(m_uiUnlockLevel, "UnlockLevel");
  COLUMN(m_uiOpenLv, "OpenLevel");
  COLUMN(m_uiDangerID, "DangerID", To("DangerCautionStaticData"));
  COLUMN(m_strBGM, "BGM");
  COLUMN(m_uiGetHero, "GetHero", To("HeroStaticData"));
  COLUMN(m_uiGetHeroFirst, "GetHeroFirst", To("HeroStaticData"));
  COLUMN(m_uiPictureID, "PictureID");
  COLUMN(m_uiIsSetTeam, "IsSetTeam");
  COLUMN(m_uiIsSetCard, "IsSetCard");
  // Has no column of its own, because each hero is put together from three cells; ReadTeam fills
  // it.
  MEMBER(dbhList);
  COLUMN(m_uiSpecialScroll, "SpecialScroll", NoEmpties | NoZeros | To("ScrollStaticData"));
  COLUMN(m_uiNeedItem, "NeedItem", To("ItemStaticData"));
  COLUMN(m_uiNeedItemNum, "NeedItemNum");
  COLUMN(m_uiLevelPassive, "LevelPassive", To("SkillStaticData"));
  COLUMN(m_bNoPet, "NoPet");
  COLUMN(m_bNpCTalk, "IsNpcTalk");
  COLUMN(m_bBoss, "IsBoss");
  COLUMN(m_bCanSweep, "IsCanSweep");
  COLUMN(hintList, "Hint#", Numbered(1, 3) | Lang);
  COLUMN(m_bShowAutoBattle, "ShowAutoBattle");
  COLUMN(m_bShowSpeedUp, "ShowSpeedUp");
  COLUMN(m_uiDailyCount, "DailyCount");
  COLUMN(m_ListTuitionIcon, "Tuition#", Numbered(1, 2) | NoEmpties | NoZeros);
  COLUMN(m_uiNextLevel, "NextLevel", To("LevelStaticData"));
  COLUMN(m_eWeatherType, "DayOrNight");
  COLUMN(m_eMaskType, "Mask");
  COLUMN(m_uiTeamSet, "TeamSet");
  COLUMN(m_strStartTitleId, "Starttitle");
  COLUMN(m_strSartContentId, "Startcontent");
  COLUMN(m_strEndTitleId, "Endtitle");
  COLUMN(m_strEndContentId, "Endcontent");
}
TABLE(LevelStaticDataSingleton, GetGoldLevelData, GetFragmentLevelData, GetCollegeLevelList, GetAutumnStaticData,
      GetMultipleTeamStaticData, goldLevelList, fragmentLevelList, autumnList, multipleTeamList)

namespace {

// Runs for a row of LevelInfo while its cells are at hand, and builds the preset team from up to
// four slots.
void ReadTeam(LevelStaticData& row, const Cells& cells) {
  for (int slot = 1; slot <= 4; ++slot) {
    uint32_t hero = cells[NumberedName("Hero#", slot)].Unsigned();
    // An empty slot leaves no gap: with heroes in slots 1 and 3 alone, dbhList has two entries,
    // and the hero of slot 3 is at index 1. An index in the list therefore isn't a slot number.
    if (hero == 0) continue;
    // The id is read by hand and not through a COLUMN with To, so the table that it refers to has
    // to be named here.
    cells.Refer("HeroStaticData", hero);
    Ref<Protocol::DBHeroInfo> info = New<Protocol::DBHeroInfo>();
    info->heroId = hero;
    info->rankLv = cells[NumberedName("Hero#Rank", slot)].Unsigned();
    // The Level cell holds the star level; the rank has its own cell above.
    info->starLevel = cells[NumberedName("Hero#Level", slot)].Unsigned();
    row.dbhList.push_back(info);
  }
}

// The place in the list is the difficulty, so 0 is the first level of its kind. The cast makes a
// negative difficulty huge, and one test thus covers both ends: with three levels, -1 and 3 both
// give null.
RowRef<LevelStaticData> ByDifficulty(const List<RowRef<LevelStaticData>>& levels, int32_t difficulty) {
  return size_t(difficulty) < levels.size() ? levels[size_t(difficulty)] : nullptr;
}

// Builds a new list on each call, in the order of the one given; it is empty when no level belongs
// to the chapter.
List<RowRef<LevelStaticData>> OfChapter(const List<RowRef<LevelStaticData>>& levels, uint32_t chapter) {
  List<RowRef<LevelStaticData>> found;
  for (RowRef<LevelStaticData> level : levels)
    if (level->m_uiChapter == chapter) found.push_back(level);
  return found;
}

}  // namespace

void LevelStaticDataSingleton::Load() {
  // The whole table has to be read before the loops below, since they store references to its
  // rows. The lists are only added to, so Load expects them to be empty when it starts; a second
  // run on the same instance would enter levels twice.
  ReadTable("LevelInfo", m_mapStaticData, ReadTeam);
  for (const LevelStaticData& row : m_mapStaticData) {
    using enum LevelStaticData::eBattleType;
    // The order in which rows are met here becomes the difficulty that GetGoldLevelData and
    // GetFragmentLevelData take. Moving a row among those of its kind changes which battle a
    // difficulty stands for.
    if (row.m_eBattleType == Gold) goldLevelList.push_back(&row);
    if (row.m_eBattleType == Fragment) fragmentLevelList.push_back(&row);
    if (row.m_eBattleType == NewScroe) autumnList.push_back(&row);
    if (row.m_eBattleType == MultipleTeam) multipleTeamList.push_back(&row);
  }
  // Going through the rows by their number leaves each star's group in that order, with no sorting
  // of the groups themselves. A level with None belongs to no group.
  for (RowRef<LevelStaticData> row : SortedBy(m_mapStaticData, &LevelStaticData::m_uiSequence))
    if (row->m_eCollegeStarType != eCollegeLevelType::None) collegeLevelDic[row->m_eCollegeStarType].push_back(row);
}

RowRef<LevelStaticData> LevelStaticDataSingleton::GetGoldLevelData(int32_t difficulty) const {
  return ByDifficulty(goldLevelList, difficulty);
}
RowRef<LevelStaticData> LevelStaticDataSingleton::GetFragmentLevelData(int32_t difficulty) const {
  return ByDifficulty(fragmentLevelList, difficulty);
}

const List<RowRef<LevelStaticData>>& LevelStaticDataSingleton::GetCollegeLevelList(eCollegeLevelType type) const {
  return GroupOf(collegeLevelDic, type);
}

// The argument is compared with m_uiChapter and not with the battle type: 2 gives the NewScroe
// levels whose chapter is 2.
List<RowRef<LevelStaticData>> LevelStaticDataSingleton::GetAutumnStaticData(uint32_t type) const {
  return OfChapter(autumnList, type);
}
List<RowRef<LevelStaticData>> LevelStaticDataSingleton::GetMultipleTeamStaticData(uint32_t type) const {
  return OfChapter(multipleTeamList, type);
}

RowRef<LevelStaticData> LevelRow(uint32_t id) { return LevelStaticDataSingleton::Instance()->GetStaticData(id); }
