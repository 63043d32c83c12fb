/*
 * Draws the tiles of the garden's screen and the popup that follows an upgrade. Start writes the
 * name and calls Preshow, which first sets the locks and hides the changing parts, then lets
 * SpecialMillTimeUI fill the line of text, ShowUpgrade the bar and HandleDownHeroLogic the heads.
 * The subclasses replace only the two virtual steps. Running work and upgrades start a TimeMove
 * whose callback switches the tile to its finished look without waiting for an answer.
 */
#include "features/garden/mill_work_ui.h"

#include "account/account_data.h"
#include "account/math_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/garden_requests.h"
#include "features/garden/check_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/time_move.h"
#include "features/gates/unlock_set_helper.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "net/protocol/garden.h"
#include "tables/garden.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

// The array has seven entries and the id is used unchecked, so only ids 0 to 6 may be passed.
std::string GardenStartText(Protocol::MillId building) {
  static constexpr const char* texts[] = {"ScriptText253a", "ScriptText253b", "ScriptText253c", "ScriptText253d",
                                          "ScriptText253e", "ScriptText253f", "ScriptText253g"};
  return LanguageText(texts[size_t(building)]);
}

Ref<Sprite> MillResesLoad::GetMillIcon(const std::string& name) {
  const std::string path = "UI/GardenIcon/MillSmallBg/" + name + ".png";
  auto picture = SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path);
  if (!picture) DebugOutput::LogError("Missing Big Png : " + path);
  return picture;
}

// Heads.

void MillSlot::Show(bool is_open, const Protocol::MillHole* hole) {
  const bool has_hero = is_open && hole && hole->heroId != 0;
  const WorkState state = has_hero ? StateOfWork(true, hole->endTime) : WorkState::Open;
  SetShown(Lock, !is_open);
  SetShown(HeadImage, has_hero);
  SetShown(EndTime, state == WorkState::Working);
  SetShown(OutLight, state == WorkState::Complete);
  if (has_hero) SetPicture(heroHead, HeroIconMgr::GetSprite_Small_Default(hole->heroId));
  if (state == WorkState::Working)
    EndTime->object()->GetOrAdd<TimeMove>()->StartTimer(SecondsUntil(hole->endTime), {}, [this] { FinishWork(); });
}

void MillSlot::FinishWork() {
  SetShown(EndTime, false);
  SetShown(OutLight, true);
}

// Tiles.

void MillWorkUI::Start() {
  SetText(nameText, LanguageText(_MillName[size_t(millid)]));
  Preshow();
}

void MillWorkUI::Preshow() {
  const bool is_locked = Player().RoleInfo->level < GardenMgr::CheckMillLevel(millid);
  // Only these ids are treated as having holes and a level; the smithy, training and the identify
  // room lie outside the range.
  const bool has_holes = millid >= Protocol::MillId_Point && millid <= Protocol::MillId_Bakery;
  SetShown(Lock, is_locked);
  SetShown(Mask, is_locked);
  SetShown(levelbg, !is_locked && has_holes && GardenRow(millid).CanLVup == 1);
  // The bar and the line of text are hidden before the early returns; the steps below show them
  // again when there is something to tell.
  SetShown(Progress, false);
  SetShown(MakeInfo, false);
  for (const auto& slot : ButmHero) SetShown(slot, !is_locked && has_holes);
  if (is_locked) return;
  // Runs before the test for holes, because the smithy and the identify room have a line of text
  // but no holes.
  SpecialMillTimeUI();
  if (!has_holes) return;
  const auto mill = MillOf(millid);
  SetText(level, Format("<size=50>lv.</size>{0}", mill->millLv));
  ShowUpgrade(*mill);
  HandleDownHeroLogic(*mill);
}

void MillWorkUI::ShowUpgrade(const Protocol::MillItem& mill) {
  SetShown(Progress, mill.isUp);
  if (!mill.isUp) return;
  FinishLevel(StateOfWork(true, mill.upEndTime) == WorkState::Complete);
  // FinishLevel has just hidden this text if the upgrade is done, and then no timer is needed.
  if (!progressTime->object()->IsActiveSelf()) return;
  // The table gives minutes for the step up from the present level: at level 3, entry 2 with 30
  // gives 1800 seconds, the full length of the bar.
  const float full_time = float(EntryAt(GardenRow(millid).LVup, mill.millLv - 1).second) * 60;
  progressTime->object()->GetOrAdd<TimeMove>()->StartTimer(
      SecondsUntil(mill.upEndTime), TimeMove::Progress(progressFill, full_time), [this] { FinishLevel(true); });
}

void MillWorkUI::FinishLevel(bool is_finished) {
  SetShown(Tanhao, is_finished);
  SetShown(progressTime, !is_finished);
  if (is_finished) progressFill->SetFill(1);
}

void MillWorkUI::OnClick_item() {
  // ShowCanvas tests the level too, but after closure; testing here first gives the level tip even
  // for a closed building.
  if (HasLevelWithTip(GardenMgr::CheckMillLevel(millid))) GardenMgr::Instance()->ShowCanvas(millid);
}

void MillWorkUI::LevelFinishClick() {
  if (Tanhao->IsActiveSelf()) GardenRequests::SendUpgradeReq(millid, true);
}

// The player's level opens a hole here, bought or not.
void MillWorkUI::HandleDownHeroLogic(const Protocol::MillItem& mill) {
  for (size_t i = 0; i < ButmHero.size(); ++i) {
    // The first hole needs no level, so the list starts with the second: i = 2 reads entry 1. A
    // missing entry reads as 0 and leaves the hole open.
    const bool is_open = i == 0 || Player().RoleInfo->level >= EntryAt(GardenRow(millid).m_SlotLevel, i - 1);
    ButmHero[i]->Init(millid, uint32_t(i) + 1);
    ButmHero[i]->Show(is_open, EntryAt(mill.holes, i).get());
  }
}

void MillWorkUI::SpecialMillTimeUI() {}

void MillWorkUI::LoginHandle(uint64_t end_time, std::string_view done, std::string_view working) {
  SetShown(MakeInfo, end_time != 0);
  if (end_time == 0) return;
  SetShown(bound, false);
  // The finished text is looked up now and captured by value, since the view in done may not
  // outlive this call.
  maketext->object()->GetOrAdd<TimeMove>()->StartTimer(SecondsUntil(end_time), TimeMove::Pattern(LanguageText(working)),
                                                       [this, text = LanguageText(done)] {
                                                         SetText(maketext, text);
                                                         SetShown(bound, true);
                                                       });
}

void MillWorkOfSmith::SpecialMillTimeUI() {
  const auto& job = Player().equipItem;
  LoginHandle(job && job->equipId != 0 ? job->endTime : 0, "GardenWorkCompleteOutside", "GardenWorkShowOutside");
}

void MillWorkOfBaker::SpecialMillTimeUI() {
  LoginHandle(HoleOf(*MillOf(millid), 0)->endTime, "GardenWorkCompleteOutside2", "GardenWorkShowOutside2");
}

// Tells of the first thing in the queue, but passes over those that end in this very second.
void MillWorkOfCheck::SpecialMillTimeUI() {
  const auto queue = CheckMgr::Queue();
  // With the time at 1000, ends of 1000 and 1300 pick 1300; if every end is 1000, it stays 1000.
  // An empty queue gives 0, which hides the line.
  uint64_t end_time = queue->identifyItems.empty() ? 0 : MathHelper::GetNowTime();
  auto other =
      std::ranges::find_if(queue->identifyItems, [&](const auto& entry) { return entry->endTime != end_time; });
  if (other != queue->identifyItems.end()) end_time = (*other)->endTime;
  LoginHandle(end_time, "GardenWorkCompleteOutside", "GardenWorkShowOutside");
}

// The heads close up, each for the hole in which it works.
void MillWorkOfMine::HandleDownHeroLogic(const Protocol::MillItem& mill) {
  // A copy, so that dropping the idle holes leaves the player's state as it is.
  auto holes = mill.holes;
  std::erase_if(holes, [](const auto& hole) { return hole->heroId == 0; });
  for (size_t i = 0; i < ButmHero.size(); ++i) {
    const auto hole = EntryAt(holes, i);
    // Keeps the hole's own number: with work in holes 2 and 5, the first two heads get 2 and 5,
    // and the rest get 0.
    ButmHero[i]->Init(millid, hole ? hole->index : 0);
    ButmHero[i]->Show(i < mill.holeCnt, hole.get());
  }
}

// The popup.

void BuildLevelUI::Preshow(Protocol::MillId building, uint32_t level) {
  SetText(BuildText, LanguageText(MillWorkUI::_MillName[size_t(building)]));
  SetText(LevelText, LanguageText("ScriptText254", level));
  SetText(TotalTime, LanguageText("ScriptText255", WorkTime(GardenRow(building), level)));
  SetPicture(Build, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(
                        ProjectFolderDefine::m_strGardenIcon + MillWorkUI::_MillIconName[size_t(building)] + ".png"));
}

// Destroyed, not hidden, because OnUpgradeRes loads a new popup each time.
void BuildLevelUI::Back() { Destroy(object()); }

MEMBERS(MillResesLoad, void, GetMillIcon)
MEMBERS(MillSlot, WorkUnit, HeadImage, OutLight, Lock, heroHead, EndTime)
MEMBERS(MillWorkUI, Component, millid, picture, nameText, level, levelbg, Lock, Mask, Progress, progressFill, Tanhao,
        progressTime, ButmHero, MakeInfo, maketext, bound, Preshow, OnClick_item, LevelFinishClick, Start,
        HandleDownHeroLogic, SpecialMillTimeUI, LoginHandle, FinishLevel)
MEMBERS(MillWorkOfSmith, MillWorkUI)
MEMBERS(MillWorkOfBaker, MillWorkUI)
MEMBERS(MillWorkOfDust_Hope, MillWorkOfBaker)
MEMBERS(MillWorkOfCheck, MillWorkUI)
MEMBERS(MillWorkOfMine, MillWorkUI)
MEMBERS(BuildLevelUI, Component, Build, BuildText, LevelText, TotalTime, Back, Preshow)
