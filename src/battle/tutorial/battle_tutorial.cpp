#include "battle/tutorial/battle_tutorial.h"

#include "battle/logic/presenters/battle_start.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_card_tips.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/hand/target_picking.h"
#include "battle/tutorial/tutorial_battle_mgr.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "engine/world.h"
#include "features/tutorial/tutorial_mgr.h"
#include "services/data_analysis_helper.h"
#include "tables/scrolls.h"
#include "tables/skills.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/scroll_card_base.h"
#include "ui/message_box_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

using Entry = BattleTutorialState::Entry;
using Hand = BattleTutorialState::Hand;
using Press = BattleTutorialState::Press;

TutorialMgr& Tutorials() { return *TutorialMgr::Instance(); }

// In the window's world units.
Vector2 PlaceOf(const Hero& hero) {
  return Screen::ToWorld(ToScreen(hero.m_HeroModel->hitPoint->Position(), Camera::Main()));
}

// The living ones in front. When the line is cut, their models go with the scene, before the lesson does.
auto FightersOnShow(bool own) {
  auto fighters = view::Logic().Side(own).LivingFrontHeros();
  std::erase_if(fighters, [](const auto& hero) { return !hero->m_HeroModel; });
  return fighters;
}

// Where a skill or card of that kind is dropped: on the first fighter whom it may be meant for, else on the field.
Vector2 PlaceFor(eActionTargetType type) {
  for (bool own : {false, true})
    for (const auto& hero : FightersOnShow(own))
      if (AimsAtOne(type) && Reaches(type, *hero)) return PlaceOf(*hero);
  return {};
}

// The fighters, the hand and the words of the battle's screen.
std::vector<Box> PlacesToSpare() {
  constexpr Vector2 half_fighter{90, 110};
  const Object& layer = *Tutorials().rootCanvas->object();
  std::vector<Box> places;
  for (const auto& canvas : {view::Logic().m_BattleCanvasDown, view::Logic().m_BattleCanvasUp})
    for (const Box& text : TextsBelow(*canvas->object(), layer)) places.push_back(text);
  const auto& skills = SkillOperationStatic::Instance()->m_ListSkillCardDownInteractObj;
  const auto& cards = ScrollOperationStatic::Instance()->m_ListScrollCardDownInteractObj;
  for (const auto& hand : {skills, cards})
    for (const auto& card : hand)
      if (card->IsActive()) places.push_back(VisibleBoxIn(layer, *card));
  for (bool own : {false, true})
    for (const auto& hero : FightersOnShow(own)) {
      const Vector2 middle = layer.ToLocal(PlaceOf(*hero)).xy();
      places.push_back({middle - half_fighter, middle + half_fighter});
    }
  return places;
}

// Whether a popup lies over the battle, such as a fighter's skills or a question. Each takes the pointer everywhere.
bool IsBattleCovered() {
  const Live<Object>& over = World::Current().Get<PointerTracker>().event().over;
  return over && (over->IsBelow(TutorialBattleMgr::Instance()->popupsObj) ||
                  over->IsBelow(MessageBoxMgr::Instance()->object()));
}

// The bubble or the box that shows.
Object* Words() {
  const auto& layer = Tutorials().rootCanvas;
  if (!layer) return nullptr;
  for (const auto& bubble : {layer->battleSTipShow, layer->battleNTipShow})
    for (const auto& text : {bubble->topContentText, bubble->buttomContentText})
      if (text && text->object()->IsActive()) return text->object()->parent();
  return nullptr;
}

}  // namespace

void BattleTutorial::Awake() { SetInstance(this, false); }

void BattleTutorial::Start() {
  const BattleTutorialScript& rows = Script(script);
  tipData = TutorialBattleStaticDataSingleton::Instance()->GetStaticData(UILobbySingleton::Instance()->CurLevelID);
  for (size_t state = 0; state < rows.states.size(); ++state)
    tipPosList.push_back(Copy(*tipOriginal, tipOriginal->parent()));
  if (tipScrollBase)
    tipScrollBase->Init(rows.card, true, rows.card_stars, rows.hero_colors, ScrollCardBase::kOwnCost, false, false);
  if (skillCardTip)
    skillCardTip->Show(HeroIconMgr::GetSprite_Small_Default(rows.skill_hero), rows.skill, 1, 1, 0, 0, 0, true, 0, 0);
  // After a reconnect the tips would speak of another hand than the one on the screen, so they are skipped.
  if (ReconnectMgr::IsRunning()) curState = LastState();
}

void BattleTutorial::Enable() { m_bStart = true; }

void BattleTutorial::Disable() {
  m_bStart = false;
  Destroy(object());
}

const BattleTutorialState& BattleTutorial::State() const { return Script(script).states.at(size_t(curState)); }
int BattleTutorial::LastState() const { return int(Script(script).states.size()) - 1; }
bool BattleTutorial::IsFake() const { return script == "BattleTutorial_FakeBattle"; }
bool BattleTutorial::CheckShow(int state) const { return (m_bStart || IsFake()) && state == curState; }

bool BattleTutorial::Hear(BattleTutorialEvent event, uint32_t heroIndex) {
  const BattleTutorialScript& rows = Script(script);
  const BattleTutorialState& state = State();
  if (!CheckShow(curState) || (state.only_hero != 0 && event == kPhase && state.only_hero != heroIndex)) return false;
  if ((rows.ends_on | state.ends_on) & event) Complete();
  if (!((rows.shows_on | state.shows_on) & event)) return false;
  if (state.story == 0) return Show(), true;
  DialogMgr::Instance()->Show(
      state.story,
      [self = Live<BattleTutorial>(this)] {
        if (self) self->Show();
      },
      false);
  return true;
}

void BattleTutorial::Show() {
  const BattleTutorialState& state = State();
  const bool is_reminder = m_isShown;
  CancelInvoke(&BattleTutorial::ShowHandTip);
  ShowAnchor(true);
  if (is_reminder) tipPosList[size_t(curState)]->Get<TutorialSpot>()->Flash();
  SetShown(commonMaskObj, state.press != Press::None);
  SetShown(exhibitObj, state.has_exhibit || state.has_pages);
  if (state.has_pages) return ShowFirst(subImgTipList, size_t(imgTipIndex = 1));
  ShowTableTip();
  // The voice takes its time, however fast the battle runs.
  if (state.hand != Hand::None)
    Invoke(&BattleTutorial::ShowHandTip, Tutorials().GetCurVoiceLength() * World::Current().clock.time_scale);
}

// Finds the state's tip in the table, which has no entries for states with pages.
void BattleTutorial::ShowTableTip() {
  const auto& states = Script(script).states;
  const auto before = std::span(states).first(size_t(curState));
  size_t tip = before.size() - size_t(std::ranges::count(before, true, &BattleTutorialState::has_pages));
  const bool has_mana = ManaInfoStatic::Instance()->m_uiFriendCur > 0;
  if (script == "BattleTutorial_ThirdBattle" && curState == LastState() && !has_mana) ++tip;
  if (!tipData || tip >= tipData->m_ListDialogKey.size()) return;
  TutorialBattleMgr::Instance()->ShowBattleTip(int(tip), tipData->m_ListDialogKey[tip],
                                               tipPosList[size_t(curState)]->Position().xy(),
                                               [self = Live<BattleTutorial>(this)] {
                                                 if (self) self->Complete();
                                               });
}

// What the tip points at: by default the card to drag, the exhibit, or the box with the tip itself.
Object* BattleTutorial::Target() const {
  const BattleTutorialState& state = State();
  if (state.at) return state.at();
  if (state.hand != Hand::None) return AskedCard();
  if (state.has_exhibit || state.has_pages) return exhibitObj.get();
  return Words();
}

void BattleTutorial::ShowAnchor(bool shown) {
  Object& anchor = *tipPosList[size_t(curState)];
  m_isShown = shown;
  m_idle = 0;
  if (shown) FollowTarget();
  anchor.Child(0)->Get<Image>()->m_takesPointer = State().press != Press::None;
  SetShown(&anchor, shown);
}

void BattleTutorial::FollowTarget() {
  TutorialSpot& spot = *tipPosList[size_t(curState)]->Get<TutorialSpot>();
  const bool is_there = spot.Follow([this] { return Target(); });
  SetShown(spot.object()->Child(0), !IsBattleCovered() && (is_there || State().press != Press::None));
  Object* words = Words();
  if (!words) return;
  Tutorials().MoveTip(spot, PlacesToSpare);
  // Without a mask below the words, a press on them would open a fighter's skills.
  words->Get<Image>()->m_takesPointer = State().press == Press::None && State().hand == Hand::None;
}

// The asked skill, or the first that can be used where the hero hasn't learnt that one.
uint32_t BattleTutorial::AskedSkill() const {
  const Ref<Hero> hero = view::CurHero();
  const auto is_usable = [&hero](uint32_t slot) {
    const uint32_t skill = hero ? hero->GetSkillId(SkillCardType(slot)) : 0;
    return skill != 0 && view::Logic().CheckUseSkillCondition_Skill(skill) == eOperationErrorType::NoError;
  };
  for (uint32_t slot : {uint32_t(State().card), 0u, 1u, 2u, 3u})
    if (is_usable(slot)) return slot;
  return uint32_t(State().card);
}

Object* BattleTutorial::AskedCard() const {
  if (State().hand == Hand::Skill)
    return SkillOperationStatic::Instance()->m_ListSkillCardDownInteractObj[AskedSkill()];
  return ScrollOperationStatic::Instance()->m_ListScrollCardDownInteractObj[size_t(State().card)];
}

void BattleTutorial::ShowHandTip() {
  Vector2 to;
  if (State().hand == Hand::Card) {
    if (const auto card = CardRow(view::Logic().GetScrollId(uint32_t(State().card))))
      to = PlaceFor(card->m_eActionTargetType);
  } else if (const Ref<Hero> hero = view::CurHero()) {
    if (const auto skill = SkillRow(hero->GetSkillId(SkillCardType(AskedSkill()))))
      to = PlaceFor(skill->m_eActionTargetType);
  }
  Tutorials().CloseBattleTip();
  Tutorials().ShowHandTip(AskedCard()->Position().xy(), Tutorials().rootCanvas->object()->ToLocal(to).xy(), true);
}

void BattleTutorial::Complete() {
  HideAll();
  if (curState == LastState()) return;
  const BattleTutorialScript& rows = Script(script);
  if (++curState == rows.opening_tips) MsgProcess_BattleInitNtf::Instance()->noviceWait = false;
  if (curState == LastState()) {
    TutorialBattleMgr::Instance()->DataAnalysisBattleClear();
    if (rows.login_step != 0) DataAnalysisHelper::LoginStepEvent(rows.login_step);
  }
  if (State().entry == Entry::Show) Show();
  if (State().entry == Entry::Mask) SetShown(commonMaskObj, true);
}

void BattleTutorial::HideAll() {
  CancelInvoke(&BattleTutorial::ShowHandTip);
  Tutorials().CloseBattleTip();
  Tutorials().CloseHandTip();
  ShowAnchor(false);
  SetShown(exhibitObj, false);
  SetShown(commonMaskObj, false);
}

void BattleTutorial::OnTipClick() {
  if (State().press == Press::Switches)
    OnSwitchClick();
  else if (State().has_pages)
    OnImageTipClick();
  else
    Complete();
}

void BattleTutorial::OnImageTipClick() {
  if (size_t(imgTipIndex) >= subImgTipList.size()) return Complete();
  ShowOne(subImgTipList, size_t(imgTipIndex++));
}

void BattleTutorial::OnSwitchClick() { OperationStatic::Instance()->OnSwitchClick(); }

// False while the other hand is open: then the player needs the switch button.
bool BattleTutorial::IsAskedPossible() const {
  const bool is_card = State().hand == Hand::Card;
  if ((ScrollOperationStatic::Instance()->GetState() == ShowState::Show) != is_card) return false;
  return is_card ? view::Logic().AnyScrollAvailable() : view::Logic().AnySkillAvailable();
}

// A press outside all controls continues the tutorial or, where the player has to act, shows the tip again.
void BattleTutorial::Update() {
  if (!m_isShown) return;
  const bool is_left = tipPosList[size_t(curState)]->Get<TutorialSpot>()->IsLeft();
  if (IsBattleCovered() || (!IsPressIdle() && !is_left)) return;
  if (State().press != Press::Switches && State().hand == Hand::None) return OnTipClick();
  Show();
}

// The words and the hand make way for a popup, and for the reason why something can't be done.
void BattleTutorial::MakeWay() {
  const bool makes_way =
      m_isShown && (IsBattleCovered() || OperationErrorStatic::Instance()->m_Container->IsActiveSelf());
  // Hides them anew in each frame, since the hand comes later than the words.
  if (makes_way || m_makesWay) Tutorials().Show(!makes_way);
  m_makesWay = makes_way;
}

void BattleTutorial::OnDestroy() {
  if (TutorialMgr::IsNull()) return;
  Tutorials().CloseBattleTip();
  Tutorials().CloseHandTip();
  if (m_makesWay) Tutorials().Show(true);
}

void BattleTutorial::LateUpdate() {
  constexpr float patience = 2;
  MakeWay();
  const bool may_act = OperationStatic::MayAct();
  const bool asks = m_isShown && State().hand != Hand::None && curState != LastState();
  SetShown(actionMaskObj, asks && may_act && IsAskedPossible() && !IsBattleCovered());
  if (m_isShown) return FollowTarget();
  // Shows the tip when the event that it waits for hasn't come although the player may act.
  const bool is_waiting = commonMaskObj && commonMaskObj->IsActiveSelf();
  const bool has_acted = view::Logic().m_bUseSkillAlready || view::Logic().m_bUseScrollAlready;
  m_idle = is_waiting && may_act && !has_acted ? m_idle + World::Current().clock.delta : 0;
  if (m_idle > patience) Show();
}

MEMBERS(BattleTutorial, Component, Enable, Disable, CheckShow, Show, ShowHandTip, Complete, HideAll, OnTipClick,
        OnImageTipClick, OnSwitchClick, script, curState, m_bStart, tipData, tipOriginal, tipPosList, commonMaskObj,
        actionMaskObj, exhibitObj, skillCardTip, tipScrollBase, subImgTipList, imgTipIndex)
