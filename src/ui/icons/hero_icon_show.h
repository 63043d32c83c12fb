// The portrait with which every screen shows a hero. Templates write it as <heroIcon> (with name, rank and stars) or
// <heroHead>; a part that the template leaves out is skipped.
#pragma once

#include "engine/component.h"
#include "foundation/hero_types.h"

class Image;
class Text;
struct HeroStaticData;
struct JobStaticData;
namespace Protocol {
struct DBHeroInfo;
struct GameHeroInfo;
struct TitleBattleInfo;
}  // namespace Protocol

// What an icon shows besides portrait, frame, name, rarity and job. Use a preset; the flags combine with |.
enum class HeroIconLook : uint32_t {
  Skin = 1,
  UpgradeLevel = 2,
  Using = 4,
  Working = 8,
  RedPoint = 16,
  Star = 32,
  Fragment = 64,  // this and Grey apply only without a hero record
  Grey = 128,
  Balance = 256,  // the awakened portrait, unless a skin is shown

  Plain = 0,                            // garden, draws, challenges, rooms, battle information
  Catalogue = Grey,                     // handbook, suggested decks, another player's team
  Fighter = Skin | Star,                // panels of a battle
  Member = Skin | UpgradeLevel | Star,  // team selection, hero views, brawl, the multiple-team event
  Slot = Member | RedPoint,             // the team editor's slots and drag icon
  BalanceSlot = Member | Balance,
  Unowned = Fragment | Grey,  // the team editor's list
  Owned = Slot | Using | Unowned,
};
constexpr HeroIconLook operator|(HeroIconLook a, HeroIconLook b) { return HeroIconLook(uint32_t(a) | uint32_t(b)); }

class UI_HeroIconShow : public Component {
 public:
  // `dbh` is null for a hero that isn't owned. Without a hero row or a job row the icon stays as it was.
  void Init(uint32_t uiHeroId, uint32_t uiHeroJobId, const Ref<Protocol::DBHeroInfo>& dbh, HeroIconLook look);
  void Init(uint32_t uiHeroId, const Ref<Protocol::DBHeroInfo>& dbh, HeroIconLook look);  // in the hero's own job
  void Init(uint32_t uiHeroId, uint32_t uiStarLevel, uint32_t uiGradeLevel);              // somebody else's hero
  void InitNpc(uint32_t uiNpcHeroId, uint32_t uiNpcHeroJobId);
  void InitBalanceHead(uint32_t uiHeroId, uint32_t uiHeroJobId, bool setBan);  // only portrait and ban mark
  void MultipleTeamInit(int32_t chaterId, int32_t levelId, int32_t teamId);

  // Needs a <heroTitlePanel> among the icon's children, and shows it only in a battle.
  void ShowTitlePanel(const Protocol::GameHeroInfo& gameHeroInfo);
  void InitTitleInfo(const Protocol::TitleBattleInfo& titleInfo);

  void SetName(std::string_view strName, eColor color);
  void SetGray(bool bGray);
  void SetUsing(bool flag);
  void SetWorking(bool flag);
  void SetBattleLock(bool flag);
  void SetMultipleTeamUsed(bool isUsed);

  uint32_t m_uiHeroID = 0, m_uiHeroJobID = 0;
  List<Live<Object>> m_BackList, m_FrontList;  // by colour, from Red
  List<Live<Text>> m_NameList;                 // the same
  List<Live<Object>> m_RareList;               // by rarity, from 1
  Live<Image> m_ImageHeroIcon, m_ImageJobIcon;
  Live<Text> m_TextUpgradeLevel;
  Live<Object> m_Using, m_Working, m_BattleLock, m_RedPoint, m_UsedImage;
  Live<Object> m_StarContainer;
  List<Live<Image>> m_StarList;
  Live<Object> m_FragmentContainer, m_CanSummon;
  Live<Image> m_ImageProgress;
  Live<Text> m_TextProgress;
  Live<Object> objBan;
  Live<Text> txtBan;
  List<Live<Image>> images;  // those that the last SetGray reached
  int32_t m_ChaterId = 0, m_LevelId = 0, m_TeamId = 0;

  Live<Object> m_TitlePanel;
  Live<Image> m_TitleImage;
  Live<Text> m_LiftText, m_SpeedText, m_CritText, m_InsightText, m_Name, m_Des;

 private:
  void ShowBasics(std::string_view name, eColor color, uint32_t rarity, const JobStaticData& job);
  void ShowPortrait(uint32_t heroId, uint32_t skin);
  void ShowRank(bool shown, std::string_view rank);
  void ShowStars(bool shown, uint32_t count);
  void ShowFragments(const HeroStaticData& hero);
  void MakeSummonEffect();
};

class UI_HeroDefaultIconShow : public Component {
 public:
  void Init(uint32_t uiHeroId);

  Live<Image> m_ImageIcon;
  Live<Text> m_TextName;
};

// The count of a resource.
class UI_ResIconShow : public Component {
 public:
  void Init(uint32_t uiCount);

  bool m_bShowCount = true;
  Live<Text> m_TextCount;
};
