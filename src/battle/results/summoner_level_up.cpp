/*
 * Fills and plays the screen for a newly reached player level, using the experience notification
 * that BattleResultMgr holds in `peun`. SummonerLevelUp opens the canvas, lets Fill write the
 * numbers, then hands the returned level to a tween sequence; SummonerLevelUpMgr reveals the same
 * lines from a coroutine. Both ask LineCount after Fill, so the notification has to stay in place
 * until the lines are out. Closing runs through SetOpen(false), which hides the lines, the scroll
 * hint and `back` again for the next showing.
 */
#include "battle/results/summoner_level_up.h"

#include "account/account_data.h"
#include "battle/results/battle_result_mgr.h"
#include "battle/results/canvas_battle_result.h"
#include "boot/audio/audio_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/canvas.h"
#include "engine/routine_value.h"
#include "engine/sprite.h"
#include "engine/tween.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/folders.h"
#include "net/protocol/profile.h"
#include "tables/player_levels.h"
#include "ui/fill.h"

namespace {

constexpr uint32_t kPetPointItem = 76;
constexpr int kAboveOtherScreens = 200;

// True for 5, 10, 15 and so on up to 45; false for 47, and for 50 because of the upper bound.
bool UnlocksScrolls(uint32_t level) { return level % 5 == 0 && level <= 45; }

// Returns a copy, and a default-constructed row for a level that the table lacks, so callers need
// no null check.
PlayerExpStaticData PlayerLevelRow(uint32_t level) {
  const auto row = PlayerExpStaticDataSingleton::Instance()->GetStaticData(level);
  return row ? *row : PlayerExpStaticData();
}

// The earlier value is not stored but derived: now 120 with a gain of 30 shows 90 and 120. The
// signed type lets the difference drop below zero before it is clamped, so now 10 with a gain of
// 30 shows 0 and 10.
void ShowRise(Text* before, Text* after, int64_t now, int64_t gain) {
  SetText(before, std::to_string(std::max<int64_t>(now - gain, 0)));
  SetText(after, std::to_string(now));
}

// Level 27 becomes the text "27", and each character picks the picture of its digit.
void ShowLevelDigits(const List<Live<Image>>& images, uint32_t level) {
  ShowEach(images, std::to_string(level), [](Image& image, char number, size_t) {
    const std::string digit(1, number);
    image.object()->SetName(digit);
    SetPicture(&image,
               SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strRankNumPng + digit + ".png"));
  });
}

}  // namespace

// The last line tells of pet points, which few levels bring.
size_t CanvasSummonerLevelUp::LineCount() const {
  // The comparison counts as 1 when the level brings no points, so four lines become three.
  // `textList` must not be empty, since the subtraction is unsigned.
  return textList.size() - (PlayerLevelRow(BattleResultMgr::Instance()->peun->currentLevel).m_uiPetPoint == 0);
}

uint32_t CanvasSummonerLevelUp::Fill() {
  const Protocol::PlayerExpUpdateNotify& notice = *BattleResultMgr::Instance()->peun;
  AudioHelper::Instance()->HeroLevelUp();
  SetOpen(true);
  const PlayerExpStaticData reached = PlayerLevelRow(notice.currentLevel);
  // This amount is taken to include the gain already: stamina 80 with addStamina 20 is shown as a
  // rise from 60 to 80.
  const uint32_t stamina = Player().RoleInfo->stamina;
  SetText(curStaminaLimit, std::to_string(PlayerLevelRow(notice.currentLevel - 1).m_uiStamina));
  SetText(nextStaminaLimit, std::to_string(reached.m_uiStamina));
  ShowRise(curStamina, nextStamina, stamina, notice.addStamina);
  ShowRise(curPetPoint, nextPetPoint, Player().GetItemCount(kPetPointItem), reached.m_uiPetPoint);
  // The animation shows the line; without points it shows nothing in it.
  for (Object* part : nextPetPoint->object()->parent()->children()) part->SetActive(reached.m_uiPetPoint != 0);
  // The amount itself is passed on unchanged; what is new is the limit of the level reached.
  Player().SetStamina(stamina, reached.m_uiStamina);
  SetShown(unlockScrollObj, UnlocksScrolls(notice.currentLevel));
  ShowLevelDigits(lvList, notice.currentLevel);
  return notice.currentLevel;
}

// Opening only shows Root. The rest runs on closing, and the result canvas and the tutorial are
// told only if they exist.
void CanvasSummonerLevelUp::SetOpen(bool open) {
  SetShown(Root, open);
  if (open) return;
  if (auto result = CanvasBattleResult::Instance()) result->CloseLevelUp();
  SetShown(unlockScrollObj, false);
  SetShown(back, false);
  ShowFirst(textList, 0);
  if (auto tutorials = TutorialMgr::Instance()) tutorials->RunStepInLobby();  // the level may have opened a feature
}

void CanvasSummonerLevelUp::Show(bool show) { SetOpen(show); }

void SummonerLevelUp::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { rootCanvas.Close(); });
}

void SummonerLevelUp::Init() {
  LoadingCanvas();
  ShowUpInfo(rootCanvas->Fill());
}

void SummonerLevelUp::LoadingCanvas() {
  // A canvas that could be raised again skips the lines below; otherwise its sorting order would
  // grow by another 200 with every level.
  if (rootCanvas.Raise()) return;
  auto canvas = rootCanvas.Open(object())->Get<Canvas>();
  canvas->SetSortingOrder(canvas->SortingOrder() + kAboveOtherScreens);
}

void SummonerLevelUp::ShowUpInfo(uint32_t lv) {
  AudioHelper::Instance()->LevelUp();
  AnimShow(lv);
}

void SummonerLevelUp::AnimShow(uint32_t lv) {
  // The durations below are counted in steps of a thirtieth of a second, whatever the real frame
  // rate: the opening wait of 8 steps lasts about 0.27 s.
  constexpr float frame = 1.0f / 30;
  CanvasSummonerLevelUp* screen = rootCanvas.get();
  m_animation.Finish();  // a fade that still runs from the previous level would leave its alpha behind
  auto part = [&](const char* path) { return Live<Object>(screen->object()->FindChild(path).get()); };
  Live<Object> lock = part("LevelUp/lock"), title = part("LevelUp/LevelText"), number = part("LevelUp/levelT/Lv");
  lock->SetActive(false);
  title->SetActive(false);
  // The title starts hidden at five times its size and shrinks into place; the number starts at
  // scale zero, which hides it without switching it off.
  title->SetLocalScale({5, 5, 1});
  number->SetLocalScale({0, 0, 1});
  ShowFirst(screen->textList, 0);
  SetShown(screen->back, false);

  Sequence show(screen);
  show.Wait(8 * frame).Call([title] { title->SetActive(true); });
  show.Append(Tween::Scale(title, {0.6f, 0.6f, 1}, 3 * frame));
  show.Append(Tween::Scale(title, {1, 1, 1}, 2 * frame));
  // Joined to the title's second scaling instead of following it. From() makes the alpha run from
  // 0 up to the value the group has now.
  show.Join(Tween::Fade(part("LevelUp/bg")->Get<CanvasGroup>().get(), 0, 5 * frame).From());
  show.Append(Tween::Scale(number, {1.6f, 1.6f, 1}, 3 * frame)).Append(Tween::Scale(number, {1, 1, 1}, 2 * frame));
  for (Live<Object> line : std::span(screen->textList).first(screen->LineCount()))
    show.Append(Tween::Scale(line, 1, 2 * frame)).Call([line] { line->SetActive(true); });
  // Captures by value, because the locals are gone when the callback runs. Keeping the sequence in
  // m_animation is what lets the next call finish it first.
  m_animation = show.Call([=] {
    lock->SetActive(UnlocksScrolls(lv));
    SetShown(screen->back, true);
  });
}

void SummonerLevelUp::Show(bool show) {
  if (rootCanvas) rootCanvas->SetOpen(show);
}

void SummonerLevelUpMgr::Awake() { SetInstance(this, false); }
// Fill runs at once, before the coroutine's first pause, and `rootCanvas` must already be
// assigned.
void SummonerLevelUpMgr::Init() { StartRoutine(ShowUpInfo(rootCanvas->Fill())); }
void SummonerLevelUpMgr::Show(bool show) { rootCanvas->SetOpen(show); }

// With four lines, the last appears after 0.8 s. A level that unlocks scrolls waits another 0.2 s
// for the hint, and `back` follows one second later, at 2.0 s instead of 1.8 s.
Routine SummonerLevelUpMgr::ShowUpInfo(uint32_t lv) {
  constexpr float pause = 0.2f;
  for (size_t i = 0; i < rootCanvas->LineCount(); ++i) {
    co_await Seconds{pause};
    SetShown(rootCanvas->textList[i], true);
  }
  if (UnlocksScrolls(lv)) co_await Seconds{pause};
  SetShown(rootCanvas->unlockScrollObj, UnlocksScrolls(lv));
  co_await Seconds{1};
  SetShown(rootCanvas->back, true);
}

MEMBERS(CanvasSummonerLevelUp, Component, Root, curStaminaLimit, nextStaminaLimit, curStamina, nextStamina, curPetPoint,
        nextPetPoint, unlockScrollObj, lvList, textList, back, Fill, Show)
MEMBERS(SummonerLevelUp, Component, rootCanvas, Init, LoadingCanvas, ShowUpInfo, AnimShow, Show)
MEMBERS(SummonerLevelUpMgr, Component, rootCanvas, Init, Show, ShowUpInfo)
