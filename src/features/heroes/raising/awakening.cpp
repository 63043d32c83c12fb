/*
 * Runs the awakening tab: it shows the step that the player's hero has reached and sends the
 * requests that start or end a step. Show picks the hero, InitUI fills what stays the same for
 * him, and UpdateWakeUpPanel redraws what depends on the step, through InitFirstStep for the task
 * or ShowItems for the costs. The step comes from the hero's record, while the id of the running
 * hero and his battle counter come from the player's statistics. The buttons change no state here.
 */
#include "features/heroes/raising/awakening.h"

#include "account/account_data.h"
#include "dispatch/requests/hero_requests.h"
#include "features/shared/cost_row.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/hero_growth.h"
#include "tables/hero_skins.h"
#include "tables/heroes.h"
#include "tables/levels.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/message_box_mgr.h"

namespace {

// The id of the hero whose awakening is running, or 0 if there is none.
uint32_t AwakeningHero() { return uint32_t(Player().GetDBStaticValue(Protocol::HeroAwakenTaskID)); }

// Dereferences the awakening row, so the hero must have one; Show turns away those who don't.
RowRef<SkillStaticData> AwakenedSkill(uint32_t heroId) { return SkillRow(HeroAwakening(heroId)->SkillId); }

// "Normal 1-8 " for a level of the story.
std::string LevelPlace(const LevelStaticData& level) {
  // Other battle types get an empty place. The trailing space is part of the result, so the
  // level's title can follow directly.
  if (level.m_eBattleType != LevelStaticData::eBattleType::Normal) return "";
  return Format("{0}{1}-{2} ", LanguageText(level.m_uiDifficulty == 1 ? "ClientLang_75" : "ClientLang_76"),
                level.m_uiChapter, level.m_uiSequence);
}

void ShowTaskLine(Text* line, Object* tick, bool is_done, std::string_view words) {
  SetShown(tick, is_done);
  SetText(line, Format("<color={0}>{1}</color>", is_done ? "#B3FE30FF" : "#E7ECF8FF", words));
}

}  // namespace

void CanvasHeroWakeup::OnSkillClick() { ShowSkillTips(AwakenedSkill(HeroWakeUpMgr::Instance()->heroId), 0, 0); }
void CanvasHeroWakeup::OnStartWakeUpClick() { HeroWakeUpMgr::Instance()->TryWakeUp(); }
void CanvasHeroWakeup::OnGetMisComClick() { HeroWakeUpMgr::Instance()->TryFinishMis(); }

void HeroWakeUpMgr::Awake() { SetInstance(this, false); }
void HeroWakeUpMgr::DestroyCanvas() { rootCanvas.Close(); }

// The methods below use the awakening row without testing it, so a hero who has none must not get
// past this line.
void HeroWakeUpMgr::Show(HeroRecord dbh) {
  if (!HeroAwakening(dbh->heroId) || !rootCanvas.Open(object())) return;
  heroId = dbh->heroId;
  InitUI();
  UpdateWakeUpPanel();
}

void HeroWakeUpMgr::InitUI() {
  SetText(rootCanvas->txt_get, LanguageText("ClientLang_139") + HeroName(heroId) + LanguageText("ClientLang_140"));
  // The awakening row names a skin by id, but the drawing is chosen by index, hence the lookup.
  if (auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(HeroAwakening(heroId)->m_skinId))
    ShowSmallDrawing(rootCanvas->img_smallDrawing, heroId, skin->m_uiSkinIndex);
  if (auto skill = AwakenedSkill(heroId)) ShowSkillIcon(rootCanvas->img_skill, *skill);
  // ShowWakeUpCom turns this on and puts its effect under tranEffect. Both are cleared so that one
  // hero's celebration isn't seen on another's tab.
  SetShown(rootCanvas->objWakeSuc, false);
  rootCanvas->tranEffect->DestroyChildren();
}

void HeroWakeUpMgr::UpdateWakeUpPanel() {
  using enum eAwakeStep;
  if (!rootCanvas) return;
  CanvasHeroWakeup& screen = *rootCanvas.get();
  // awakenInfo holds the step's number. The hero must be owned, as his record is read without a
  // test.
  const auto step = eAwakeStep(uint32_t(OwnedHero(heroId)->awakenInfo));
  const bool at_task = step == eAwakeNotStart || step == eAwakeTask;
  SetShown(screen.misTask, at_task);
  SetShown(screen.misItem, step == eAwakeItem);
  SetShown(screen.misCom, step == eAwakeFinish);
  // The start button also appears at the item step if another hero's awakening is running, or none
  // is.
  SetShown(screen.objBtnWakeUpStart, step != eAwakeFinish && heroId != AwakeningHero());
  // Hidden before InitFirstStep, which may show it again; the other way round it would stay
  // hidden.
  SetShown(screen.objBtnWakeUpCom, false);
  ShowFirst(screen.wakeItemList, 0);
  if (at_task) InitFirstStep(step == eAwakeTask);
  // ShowItems isn't called during the task, so the cells hidden above stay hidden. After the
  // finish it still lists the costs, without counts.
  const bool has_items = !at_task && ShowItems(step == eAwakeItem);
  SetShown(screen.objBtnWakeUPItem, step == eAwakeItem && has_items);
}

// setGou is true once the task has started; before that the ticks stay off, even if the friendship
// already suffices.
void HeroWakeUpMgr::InitFirstStep(bool setGou) {
  CanvasHeroWakeup& screen = *rootCanvas.get();
  const HeroSuperStaticData& row = *HeroAwakening(heroId);
  const std::string name = HeroName(heroId);
  const bool runs = heroId == AwakeningHero();
  // One counter serves whichever hero is running, so his battles must not count for another. If
  // the counter is 5 and belongs to someone else, has_fought is still false.
  const int32_t counter = Player().GetDBStaticValue(Protocol::HeroAwakenTaskCounter);
  const Intimacy now = IntimacyOf(heroId), needed(row.Friendship);
  // Points decide, although the line shows levels.
  const bool is_close = now.points >= needed.points, has_fought = runs && counter >= int32_t(row.LevelNum);

  ShowTaskLine(screen.txt_misFriendship, screen.img_gou, setGou && is_close,
               Format("{0}{1}[{2}/{3}]{4}", name, LanguageText("ClientLang_141"), now.Level(), needed.Level(),
                      LanguageText("StaticScriptText529")));
  auto level = LevelRow(row.Level);
  const std::string place = level ? LevelPlace(*level) : "", title = level ? level->m_strName : "";
  ShowTaskLine(screen.txt_misLevel, screen.img_gou1, setGou && has_fought,
               runs ? LanguageText("ClientLang_138", name, place, title, counter, row.LevelNum)
                    : LanguageText("ClientLang_137", name, place, title, row.LevelNum));
  SetText(screen.txtDiamonds, Format("x{0}", row.Dimonds));
  SetShown(screen.objBtnWakeUpCom, is_close && has_fought);
}

bool HeroWakeUpMgr::ShowItems(bool with_counts) {
  const HeroSuperStaticData& row = *HeroAwakening(heroId);
  List<ItemData> costs;
  // Item and ItemNum run in parallel and a 0 id marks an empty place. Ids 7, 0, 9 with numbers 5,
  // 0, 2 give two costs: five of 7 and two of 9.
  for (size_t i = 0; i < row.Item.size(); ++i)
    if (row.Item[i] != 0) costs.push_back({row.Item[i], row.ItemNum[i]});
  const bool has_items = ShowCosts(rootCanvas->wakeItemList, costs);
  // ShowCosts fills the cells first, so the counts are blanked after it.
  if (!with_counts)
    for (auto& cell : rootCanvas->wakeItemList) cell->ChangeCount("");
  return has_items;
}

void HeroWakeUpMgr::TryWakeUp() {
  if (const float least = ConfigValue("HeroStartWakeUpLevel"); least > float(OwnedHero(heroId)->rankLv))
    return HintMgr::Instance()->ShowDebug(FixedText("HeroAwakenNeedLevelShow", least));
  // The id is copied because the message box may call this later, when the tab could be showing
  // another hero.
  auto start = [hero = heroId] { HeroRequests::StartHeroAwakenTaskReq(hero); };
  const uint32_t running = AwakeningHero();
  // With nothing running the task starts at once. If another hero is running the player must
  // confirm first, and if it is this same hero nothing is sent.
  if (running == 0) return start();
  if (running != heroId && HeroRow(running))
    MessageBoxMgr::Instance()->ShowError(
        FixedText("提示"), LanguageText("HeroSuperSure", HeroName(running), HeroName(heroId)), start, nullptr);
}

void HeroWakeUpMgr::TryFinishMis() { HeroRequests::HeroAwakenEndReq(heroId); }

// The awakened hero may not be the one on the tab. The effect plays only if he is, but the request
// for his drawing is sent either way.
void HeroWakeUpMgr::ShowWakeUpCom(uint32_t awakenedId) {
  if (rootCanvas && heroId == awakenedId) {
    LoadingCanvasMgr::Instance()->LoadPrefeb("VFX/Prefabs/UI/", "JueXin_001", rootCanvas->tranEffect);
    SetShown(rootCanvas->objWakeSuc, true);
  }
  HeroRequests::ChangeDrawingReq(awakenedId, AwakenedSkinIndex(), OwnedHero(awakenedId)->drawingIndex, true);
}

MEMBERS(CanvasHeroWakeup, SkillTipsScreen, txt_get, img_smallDrawing, img_skill, objBtnWakeUpStart, misTask,
        txt_misFriendship, txt_misLevel, txtDiamonds, img_gou, img_gou1, objBtnWakeUpCom, misItem, wakeItemList,
        objBtnWakeUPItem, misCom, objWakeSuc, tranEffect, OnSkillClick, OnStartWakeUpClick, OnGetMisComClick)
MEMBERS(HeroWakeUpMgr, Component, rootCanvas, heroId, Show, UpdateWakeUpPanel, TryWakeUp, TryFinishMis, ShowWakeUpCom,
        DestroyCanvas, InitUI, InitFirstStep)
