// The guild's bosses: their hit points, the player's damage to each, and the heroes who have fought one today.
#pragma once

#include "tables/table.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct GuildBossInfo;
struct GuildBossInfos;
struct GuildUseHeroInfo;
}  // namespace Protocol

class GuildBattleCanvas;
struct GuildBossStaticData;

class GuildBattlePanel : public SingletonSmart<GuildBattlePanel> {
 public:
  using Boss = Ref<Protocol::GuildBossInfo>;

  void Show(bool show);  // outside the period it leads back to the last tab

  // The server's answers. A null record is an empty list.
  void InitBossInfo(const Ref<Protocol::GuildBossInfos>& bossInfos, const Ref<Protocol::GuildBossInfos>& damageInfo);
  void InitUsedHeroData(const Ref<Protocol::GuildUseHeroInfo>& useInfo);
  void OnBossOpened();  // curBossId, like the next
  void OnBossAwardTaken();

  Boss GetBossInfo(int32_t iBossId) const;    // null until it is opened; cur_hp is what it has left
  Boss GetDamageInfo(int32_t iBossId) const;  // the player's own entry; cur_hp is the damage dealt
  int32_t DamageTo(int32_t iBossId) const;
  RowRef<GuildBossStaticData> StageOf(int32_t iBossId) const;
  bool CheckIsUsedHero(uint32_t uHeroId) const;

  static int64_t GetLeftTimeSpan();    // seconds until the period ends; 0 afterwards
  static bool CheckInChallengeTime();  // challenges close some hours earlier
  static bool MayOpenBosses();

  void OpenChallenge(int32_t iBossid);
  void StartChallenge(int32_t iBossid);
  void GetBossAward(int32_t iBossid);

  void Awake() override;

  OwnedScreen<GuildBattleCanvas> rootCanvas{"GuildBattle", [this] { ShowOpeningPrice(); }};
  int32_t curBossId = 0;  // of the last action
  List<Boss> bossInfoList, damageInfoList;
  List<uint32_t> usedHeroIdList;

 private:
  void ShowOpeningPrice();
};
