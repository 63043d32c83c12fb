/*
 * Loads three JSON tables of the event and answers lookups on them: a season by id or by the
 * current time, the price of a further attempt, and the heroes lent for a chapter. Load runs the
 * three loaders in turn, and each clears its own container first, so any one can be run again
 * alone. The lookups hand out references to the stored rows, or null when nothing fits.
 */
#include "tables/coop_event.h"

#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/text_source.h"

ROW(MultipleTeamInfo) {
  COLUMN(Note, "Note");
  COLUMN(MaxNum, "MaxNum");
  COLUMN(MaxBuy, "MaxBuy");
  COLUMN(RecoverTime, "RecoverTime");
  COLUMN(RuleID, "RuleID", To("RuleNoteStaticData"));
  COLUMN(StartTime, "StartTime");
  COLUMN(EndTime, "EndTime");
  COLUMN(DialogID, "DialogID", To("DialogSequenceData"));
  COLUMN(BgName, "BgName");
  COLUMN(LevelBType, "LevelBType");
  COLUMN(ChapterNum, "ChapterNum");
  COLUMN(LevelPic1, "LevelPic1");
  COLUMN(LevelPic2, "LevelPic2");
  COLUMN(LevelPic3, "LevelPic3");
  COLUMN(LevelPic4, "LevelPic4");
  COLUMN(LevelPic5, "LevelPic5");
  // No column fills these three; LoadEvent02Level sets them row by row.
  MEMBER(ID);
  MEMBER(StaminaID);
  MEMBER(Chapter);
}
MEMBERS(MultipleTeamInfoChapter, void, ChapterName, LevelChapter, StartTime, AllClearItemSetFirst,
        AllClearItemSetRepeat)
ROW(BuyMultipleTeamLimit) {
  COLUMN(id, "ID");
  COLUMN(diamon, "Diamond");
  COLUMN(num, "BuyNum");
}
ROW(MultipleTeamFreeHero) {
  COLUMN(ChapterID, "ChapterID");
  COLUMN(FreeHero, "FreeHero", Elements | To("HeroStaticData"));
  COLUMN(Star, "Star");
  COLUMN(Level, "Level");
  COLUMN(IfAwaken, "IfAwaken");
}
TABLE(Event02Level_StaticDataSingleton, LoadEvent02Level, LoadEvent02Stamina, LoadEvent02Hero, AddLoadEvent02Level,
      GetMultipleTeamInfo, GetCurrentActivity, GetLimit, GetMultipleTeamFreeHero, MultipleTeamInfoDict,
      buyMultipleTeamLimits, multipleTeamFreeHeros)

void Event02Level_StaticDataSingleton::Load() {
  LoadEvent02Level();
  LoadEvent02Stamina();
  LoadEvent02Hero();
}

void Event02Level_StaticDataSingleton::LoadEvent02Level() {
  MultipleTeamInfoDict.clear();
  const std::string path = "StaticData/Event02Level.json";
  // The text is read here instead of through ReadTable, because AddLoadEvent02Level gets it
  // afterwards.
  std::optional<std::string> text = ReadTableText(path);
  if (!text) throw TableError(path + " isn't there");
  ReadCellsOf(path, *text, AddTo(MultipleTeamInfoDict, [](MultipleTeamInfo& season, const Cells& cells) {
                // Both ids are parsed from text. Fail must not return, since the line after the
                // check reads the number.
                for (auto [field, column] : {std::pair(&season.ID, "ID"), {&season.StaminaID, "StaminaID"}}) {
                  auto number = ReadNumber<uint32_t>(cells[column].Text());
                  if (!number) cells[column].Fail("is no whole number");
                  *field = *number;
                }
                // StaminaID has no COLUMN to carry a To, so its tie to the item table is stated by
                // hand.
                cells.Refer("ItemStaticData", season.StaminaID);
                // ChapterNum is already set from its own column. With 2, the loop reads
                // ChapterName1 and ChapterName2 and their fellow columns; 0 or less leaves Chapter
                // empty.
                for (int32_t n = 1; n <= season.ChapterNum; ++n) {
                  auto cell = [&](const char* column) { return cells[NumberedName(column, n)]; };
                  season.Chapter.push_back({.ChapterName = cell("ChapterName#").Text(),
                                            .LevelChapter = cell("LevelChapter#").Signed(),
                                            .StartTime = cell("StartTime#").Text(),
                                            .AllClearItemSetFirst = cell("AllClearItemSetFirst#").Signed(),
                                            .AllClearItemSetRepeat = cell("AllClearItemSetRepeat#").Signed()});
                  // The row keeps the two sets as signed numbers, so their cells are read again as
                  // unsigned ids for Refer.
                  for (const char* column : {"AllClearItemSetFirst#", "AllClearItemSetRepeat#"})
                    cells.Refer("ItemSetStaticData", cell(column).Unsigned());
                }
              }));
  // The move gives the text away, so this must stay after the last use of it.
  AddLoadEvent02Level(std::move(*text));
}
void Event02Level_StaticDataSingleton::AddLoadEvent02Level(std::string) {}

void Event02Level_StaticDataSingleton::LoadEvent02Stamina() {
  buyMultipleTeamLimits.clear();
  ReadTable("Event02Stamina", buyMultipleTeamLimits);
}
void Event02Level_StaticDataSingleton::LoadEvent02Hero() {
  multipleTeamFreeHeros.clear();
  ReadTable("Event02Hero", multipleTeamFreeHeros);
}

const Rows<&MultipleTeamInfo::ID>& Event02Level_StaticDataSingleton::GetMultipleTeamInfoDict() const {
  return MultipleTeamInfoDict;
}
RowRef<MultipleTeamInfo> Event02Level_StaticDataSingleton::GetMultipleTeamInfo(uint32_t id) const {
  auto season = MultipleTeamInfoDict.Find(id);
  if (!season) DebugOutput::LogError("MultipleTeamInfoDict is null key :" + std::to_string(id));
  return season;
}

// Takes the first season that now lies strictly inside; at the exact start or end moment a season
// counts as closed. The time strings are converted again on each call.
RowRef<MultipleTeamInfo> Event02Level_StaticDataSingleton::GetCurrentActivity() const {
  const TimeMgr& clock = *TimeMgr::Instance();
  DateTime now = clock.GetCurDateTime();
  for (const MultipleTeamInfo& season : MultipleTeamInfoDict)
    if (clock.ConvertStringTime(season.StartTime) < now && now < clock.ConvertStringTime(season.EndTime))
      return GetMultipleTeamInfo(season.ID);
  DebugOutput::Log("All Time is not Open !!!");
  return nullptr;
}

RowRef<BuyMultipleTeamLimit> Event02Level_StaticDataSingleton::GetLimit(int32_t index) const {
  // Without this check, size() - 1 would wrap round to a huge index on an empty list.
  if (buyMultipleTeamLimits.empty()) return nullptr;
  // With three rows, index 5 becomes 2 and index -1 becomes 0.
  return &buyMultipleTeamLimits[std::min(size_t(std::max(index, 0)), buyMultipleTeamLimits.size() - 1)];
}

RowRef<MultipleTeamFreeHero> Event02Level_StaticDataSingleton::GetMultipleTeamFreeHero(int32_t chapterId) const {
  for (const MultipleTeamFreeHero& row : multipleTeamFreeHeros)
    if (row.ChapterID == chapterId) return &row;
  return nullptr;
}
