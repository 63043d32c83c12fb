// What a result page shows after a level: by the kind of level, after a win and after a loss.
#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/results/battle_result_item.h"
#include "battle/results/canvas_battle_result.h"
#include "battle/results/way_back.h"
#include "engine/button.h"
#include "engine/slider.h"
#include "engine/sprite.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/schema.h"
#include "services/data_analysis_helper.h"
#include "tables/challenges.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "tables/player_levels.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

namespace {

// A level without a table row gives 0, which IsTopLevel takes for the end of the table.
uint32_t ExpToLeave(uint32_t level) {
  const auto row = PlayerExpInfoStaticDataSingleton::Instance()->GetStaticData(level);
  return row ? row->m_uiExp : 0;
}

// The second test is needed even below the configured maximum: with 0 experience to leave a level,
// InitExp would divide by zero and its loop would never end.
bool IsTopLevel(uint32_t level) { return level >= uint32_t(ConfigValue("MaxLevel")) || ExpToLeave(level) == 0; }

// An amount of the entry currency stands in a row with its icon.
void ShowAmount(Text* part, const std::string& amount) {
  if (!part) return;
  part->SetText(amount);
  part->object()->parent()->SetActive(true);
}

}  // namespace

void BattleResultItem::InitPve(Protocol::MatchResult mr) {
  using Self = BattleResultItem;
  // One row for each PvE type with a page of its own. The same methods can serve both outcomes, as
  // for the guild battle.
  struct Variant {
    Protocol::PveType type;
    void (Self::*won)();
    void (Self::*lost)();  // null where a lost battle shows only the outcome
  };
  static constexpr Variant variants[] = {
      {Protocol::Normal_Pve, &Self::StoryWon, &Self::StoryLost},
      {Protocol::GoldChallenge, &Self::InitPveGold, nullptr},
      {Protocol::FragmentChallenge, &Self::InitPveFragment, nullptr},
      {Protocol::College, &Self::InitPveCollege, &Self::OfferFightAgain},
      {Protocol::InifiniteEvent, &Self::InfiniteWon, &Self::InfiniteLost},
      {Protocol::TowerEvent, &Self::InitPveTowerEvent, &Self::TowerLost},
      {Protocol::ActEvent, &Self::InitAct, nullptr},
      {Protocol::GuildBatlle, &Self::InitGuildBattle, &Self::InitGuildBattle},
      {Protocol::MultipleTeamPVE, &Self::InitMultipTeam, &Self::MultipTeamLost},
  };
  CanvasBattleResult& screen = *CanvasBattleResult::Instance();
  DebugOutput::Log("InitPve " + std::string(Protocol::NameOf(screen.mPveMatchType)));
  // Comes before any filling, because InitExp needs the experience summed up here.
  JustStoreAwards();
  // Any result other than a win, a draw included, takes the `lost` method. A type without a row
  // lists its awards whatever the outcome.
  const Variant* variant = std::ranges::find(variants, screen.mPveMatchType, &Variant::type);
  if (variant == std::end(variants))
    ListFirstAndRepeated();
  else if (auto fill = mr == Protocol::Match_Win ? variant->won : variant->lost)
    (this->*fill)();
  // Marking waits until the page is filled, since SetPveRewards asks whether the level had been
  // cleared before. The animation comes last because it reads the flags that filling has set.
  screen.HandleLevelUnlockInfo();
  DoResultAnim();
}

void BattleResultItem::StoryWon() {
  // JiPan and team levels branch off first, because their pages only list awards, without
  // experience or conditions.
  const FoughtLevel fought(*mNtf);
  if (fought.Is(BattleType::JiPan)) return InitFetter();
  if (fought.Is(BattleType::MultipleTeam)) return InitMultipTeam();
  InitNormalPve(!fought.IsActivityStage());
}

void BattleResultItem::InitNormalPve(bool need) {
  needUiCondition = need;
  needDoLvBar = true;
  if (Pve().firstAward && Pve().repeatedAward) {
    DealWithPVEAwards();
  } else {
    AwardList = FirstOrRepeated();
    InitNormalPveAwards();
  }
  // Marks the challenges ahead of the call in InitPve, so that InitChallengeInfo already finds
  // those met in this battle.
  CanvasBattleResult::Instance()->HandleLevelUnlockInfo();
  InitChallengeInfo(Pve().levelId);
  InitExp();
  DebugOutput::Log("jiesuan");
}

// Lists the awards separately instead of summing them, so gold in two of them takes two cells. The
// extra award comes last, with its cells marked as extra drops. Missing awards are skipped.
void BattleResultItem::InitFetter() {
  for (const auto& award : {Pve().firstAward, Pve().repeatedAward}) {
    AwardList = award;
    CheckAwardsHave(false);
  }
  AwardList = Pve().extraAward;
  CheckAwardsHave(true);
}

void BattleResultItem::InitMultipTeam() { InitFetter(); }

void BattleResultItem::InfiniteWon() {
  if (FoughtLevel(*mNtf).Is(BattleType::ShenYuan)) return InitShenYuan();
  InitPveInifiniteEventNew();
}

// The abyss pays for the floors reached, so its page looks the same after a win and after a loss.
void BattleResultItem::InitShenYuan() {
  ShowFirst(mBattleResultList, 2);
  ListFirstAndRepeated();
}

void BattleResultItem::InitPveInifiniteEventNew() {
  DataAnalysisHelper::InfinitePass(Pve().levelId);
  ListFirstAndRepeated();
}

void BattleResultItem::InitPveTowerEvent() {
  // Tower floors show the experience bar as story levels do, but no conditions.
  needDoLvBar = true;
  AwardList = FirstOrRepeated();
  InitExp();
  CheckAwardsHave(false);
  DataAnalysisHelper::TowerPass(Pve().levelId);
}

void BattleResultItem::InitPveGold() { SetPveRewards(true); }
void BattleResultItem::InitPveFragment() { SetPveRewards(true); }
void BattleResultItem::InitPveCollege() { SetPveRewards(false); }
void BattleResultItem::InitAct() { SetPveRewards(false); }

// Lists no awards. The flag makes AppendScore count up the damage dealt to the boss.
void BattleResultItem::InitGuildBattle() {
  fightAgain = false;
  needGuildBattle = true;
}

void BattleResultItem::InitChallengeInfo(uint32_t uiLevelId) {
  const auto row = LevelRow(uiLevelId);
  // The texts are emptied first because DoResultAnim slides in only rows that have one. If the
  // first and third challenge exist, rows 0 and 2 move and row 1 stays out.
  for (const auto& name : m_ListTextChaDesc) name->SetText("");
  needUiCondition = row && std::ranges::any_of(row->challenges, [](uint32_t id) { return id != 0; });
  if (!needUiCondition) return;
  for (size_t k = 0; k < std::min(row->challenges.size(), m_ListTextChaDesc.size()); ++k) {
    const auto challenge = ChallengeStaticDataSingleton::Instance()->GetStaticData(row->challenges[k]);
    if (!challenge) continue;
    m_ListTextChaDesc[k]->SetText(challenge->m_strName);
    mCapList[k]->SetActive(HeroUnlockHelper::IsLevelCompleteChallenge(int32_t(uiLevelId), int32_t(k)));
  }
}

// Writes the new level and experience into the role at once; the animation only replays the
// change. With 80 of 100 held and 50 gained, the bar starts at 0.8. The sum of 130 buys one level
// and leaves 30, and if the next level needs 120 the bar ends at 0.25 with the text 30/120.
void BattleResultItem::InitExp() {
  Protocol::DBRoleInfo& role = *Player().RoleInfo;
  SetText(level, std::to_string(role.level));
  needRunLvBar = !IsTopLevel(role.level);
  startExpValue = needRunLvBar ? float(role.experience) / float(ExpToLeave(role.level)) : 1;
  if (slider) slider->SetValue(startExpValue);
  // At the top level the role stays untouched, and the animation shows the sign for the maximum
  // instead of a moving bar.
  if (!needRunLvBar) return SetText(txtExp, "Max");

  addExp = float(mExpAll);
  SetText(exp, "+" + std::to_string(mExpAll));
  // Added in 64 bits, so that a large gain can't wrap around.
  uint64_t held = uint64_t(role.experience) + mExpAll;
  while (!IsTopLevel(role.level) && held >= ExpToLeave(role.level)) {
    held -= ExpToLeave(role.level);
    role.level = role.level + 1;
    isLvlup = true;
  }
  const uint32_t needed = ExpToLeave(role.level);
  // When the loop stops at the top level, more may be left than the level needs. The surplus is
  // cut off, down to 0 if the level needs nothing, and the bar then counts as full.
  role.experience = uint32_t(std::min<uint64_t>(held, needed));
  endExpValue = needed == 0 ? 1 : float(role.experience) / float(needed);
  SetText(txtExp, std::to_string(role.experience) + "/" + std::to_string(needed));
  // Waits for the final level, so that several levels gained at once lead to one update.
  if (isLvlup) Player().UpdataMaxStamina();
}

// The special kinds of level return early with their own pages. Training is the one that shows no
// entry cost.
void BattleResultItem::StoryLost() {
  const FoughtLevel fought(*mNtf);
  if (fought.IsActivityStage()) return MidAutumnLost();
  if (fought.IsTraining()) return ManMachineLost();
  if (fought.Is(BattleType::MultipleTeam)) return MultipTeamLost();
  if (fought.Is(BattleType::JiPan))
    OfferFightAgain();
  else
    CheckNeedAdvice();
  ShowEntryCost();
}

void BattleResultItem::MidAutumnLost() {
  OfferFightAgain();
  ShowEntryCost();
}

void BattleResultItem::MultipTeamLost() {
  OfferFightAgain();
  ShowEntryCost();
}

void BattleResultItem::ManMachineLost() {
  OfferFightAgain();
  SetShown(m_NoConditionLost, true);
  SetShown(m_NormalLost, false);
}

void BattleResultItem::CheckNeedAdvice() {
  const auto row = FoughtLevel(*mNtf).awarded;
  for (const std::string& hint : row ? row->hintList : List<std::string>()) {
    if (hint == "null" || listItemForAdviceAni.size() == objAdviceList.size()) continue;
    Text& line = *objAdviceList[listItemForAdviceAni.size()];
    line.SetText(LanguageText(hint));
    listItemForAdviceAni.push_back(line.object());
  }
  // Advice brings the button with it in AppendAdvice, so the button is offered separately only
  // when there is none.
  if (listItemForAdviceAni.empty()) OfferFightAgain();
}

void BattleResultItem::InfiniteLost() {
  if (FoughtLevel(*mNtf).Is(BattleType::ShenYuan)) return InitShenYuan();
  OfferWhileHeld(EntryCurrency::InfiniteTicket());
}

void BattleResultItem::TowerLost() { OfferWhileHeld(EntryCurrency::Stamina()); }

// The button needs the level's table row.
void BattleResultItem::OfferFightAgain() { fightAgain = bool(FoughtLevel(*mNtf).current); }

// With nothing held the button still slides in but can't be pressed.
void BattleResultItem::OfferWhileHeld(const EntryCurrency& currency) {
  ShowHeld(currency);
  if (objFightAgain) SetUsable(objFightAgain->Get<Button>(), currency.held() > 0);
  OfferFightAgain();
}

void BattleResultItem::ShowEntryCost() {
  const auto row = FoughtLevel(*mNtf).awarded;
  if (!row) return;
  ShowAmount(costLose, "x" + std::to_string(row->m_uiStamina));
  ShowHeld(EntryCurrency::Of(*row));
}

void BattleResultItem::ShowHeld(const EntryCurrency& currency) {
  // Kept so that UpdateStamina can renew the amount later without knowing the level.
  m_shownCurrency = currency;
  const auto item = ItemRow(currency.item);
  for (const auto& icon : objIconList) SetPicture(icon, item ? ItemIcon(item->m_strIcon) : nullptr);
  UpdateStamina();
}

void BattleResultItem::UpdateStamina() {
  // `held` is null until ShowHeld has chosen a currency, and an update before that does nothing.
  if (m_shownCurrency.held) ShowAmount(currentStamina, std::to_string(m_shownCurrency.held()));
}

void BattleResultItem::UpdateActivityStamina() { UpdateStamina(); }

void BattleResultItem::OnHero() { WayBack::ToPanel(LobbyOpenPanel::PACKAGE_PANEL); }
void BattleResultItem::OnSkill() { WayBack::ToPanel(LobbyOpenPanel::SCROLL_PANEL); }
void BattleResultItem::OnPet() { WayBack::ToPanel(LobbyOpenPanel::SUMMONER_PANEL); }
