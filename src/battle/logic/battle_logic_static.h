// The client's model of the running battle, and the player of the server's messages: it queues them and starts one
// presenter at a time. "Friend" is the player's own side, whichever team the server calls it. A query about a fighter
// who isn't there gives null, false, 0 or BattleDefine::cInvalidIndex.
#pragma once

#include <deque>

#include "battle/logic/battle_define.h"
#include "battle/logic/battle_side.h"
#include "battle/logic/battle_types.h"
#include "battle/screen/screen_types.h"
#include "foundation/hero_types.h"

namespace Protocol {
struct ActionSequenceNotify;
struct ActorTalentInfo;
struct AttributeChange;
struct BattleChatNotify;
struct BattleInfoExNotify;
struct BattleMessage;
struct CardPoolNumberNtf;
struct GetCardNotify;
struct HeroWaitNotify;
struct NewInfiniteLevelNotify;
struct SelectSubsituteNotify;
struct SkillCdClearNotify;
struct UpCardInfoNotify;
struct UseCardRes;
}  // namespace Protocol

class Camera;
class Canvas;
class CanvasGroup;
class Presenter;
class GroupPresenter;
struct Action;
struct CachedChange;
struct CommonAttrChangeParam;
struct HeroScroll;
struct ScrollCostTerms;
enum class eHeroStateType;

// The opening or closing of a group; false for any other message. All passive skills count as TriggerSkillNtf here.
struct GroupMark {
  eMsgProcessState kind = eMsgProcessState::None;
  bool closes = false;
  explicit operator bool() const { return kind != eMsgProcessState::None; }
};
GroupMark GroupMarkOf(const Protocol::BattleMessage& msg);

class BattleLogicStatic : public SingletonSmart<BattleLogicStatic> {
 public:
  BattleLogicStatic();
  ~BattleLogicStatic() override;

  // The beginning of a battle.
  void InitBattleNtf(Ref<Protocol::BattleInfoExNotify> ntf);
  void OnLoadingFinish();  // loads the level
  void Init();             // all players have loaded: starts the opening show
  void InitBattleUI();
  bool InitInfiniteLevel(const Protocol::NewInfiniteLevelNotify& ntf);

  // The queue and the running show.
  void UpdateListMsg();
  Ref<Protocol::BattleMessage> GetCurMsg() const;  // the head; a presenter reads it in its first step only
  bool IsMsgEmpty() const;
  bool HasScrollMsg() const;  // a draw or discard waits
  bool IsShowEnd() const;
  List<Ref<Hero>> BusyFighters() const;  // of the front row: no show starts before they have come to rest
  // For the log and for tests: the presenter with the step that it awaits, the busy fighters, the messages that wait.
  std::string WhatItWaitsFor() const;
  void MsgShowStart();
  void MsgShowEnd();
  bool IsScrollShowEnd() const;  // no card is being drawn or discarded
  void ScrollMsgShowStart();
  void ScrollMsgShowEnd();
  Presenter* GetPresenter(eMsgProcessState state) const;  // null for None

  // What arrives. HandleCacheMsg only queues; the others do more than that.
  void HandleCacheMsg(Ref<Protocol::BattleMessage> msg);
  void CacheGroupNtf(Ref<Protocol::BattleMessage> msg);  // the opening or closing of any kind of group
  void CacheActionStartNtf(Ref<Protocol::BattleMessage> msg);
  void CacheAttrChangeNtf(Ref<Protocol::BattleMessage> msg);
  void CacheRecoverHpNtf(Ref<Protocol::BattleMessage> msg);
  void CacheBattleEndNtf(Ref<Protocol::BattleMessage> msg);
  void CacheUseSkillRes(Ref<Protocol::BattleMessage> msg);
  void CacheUseScrollRes(Ref<Protocol::BattleMessage> msg);
  void CacheWaitRes(Ref<Protocol::BattleMessage> msg);

  uint32_t TakeHealNumber();  // the arrival number of the heal at the head of the queue

  // Messages that need no show.
  void OnReplaceByServer(const Protocol::SelectSubsituteNotify& ntf);
  void OnBattleChatNtf(const Protocol::BattleChatNotify& ntf);
  void OnClearSkillCDNtf(const Protocol::SkillCdClearNotify& ntf);
  void OnActionListNtf(const Protocol::ActionSequenceNotify& ntf);
  void OnWaitNtf(const Protocol::HeroWaitNotify& ntf);

  // The sides.
  BattleSide& Side(bool bFriend);
  const BattleSide& Side(bool bFriend) const;
  bool IsFriendTeam(uint32_t team) const;  // a TeamType
  Protocol::TeamType GetEnemyTeamType() const;
  bool IsPvEMatch() const;
  void AddHero(Ref<Hero> hero);
  void AddHeroModel(Ref<Hero> hero);
  void AddPetHeroModel(Ref<Pet> pet);
  void ReplaceHero(int32_t iDownHeroPos, Ref<Hero> downHero, int32_t iUpHeroPos, Ref<Hero> upHero);
  void HeroDead(const Hero& hero);
  static int32_t GetHerosCount(const List<Ref<Protocol::GameHeroInfo>>& heros);  // crystals don't count
  static void InitLayerMask(Object* go, std::string_view str);

  // The fighter whose phase runs.
  void SetCurHero(uint32_t uiHeroIndex);
  Ref<Hero> GetCurHero() const;
  uint32_t GetCurHeroIndex() const;
  bool IsCurHeroControllable() const;  // the player's, and no NPC
  uint32_t GetCurHeroJob() const;
  eColor GetCurHeroColor() const;
  eColor GetSecondHeroColor() const;
  uint32_t GetCurHeroStarLevel() const;
  int32_t GetCurHeroCritical() const;
  int32_t GetCurHeroInsight() const;
  int32_t GetCurHeroExtraPower() const;
  uint32_t GetCurHeroExtraAttack() const;
  int32_t GetCurHeroExtraCost() const;
  uint32_t GetCurHeroSkillCount() const;

  // Any fighter.
  Ref<Hero> GetHeroByIndex(uint32_t heroIndex) const;
  Ref<Hero> GetHeroByPos(bool bFriend, uint32_t uiHeroPosition) const;
  uint32_t GetHeroIndexByPos(bool bFriend, uint32_t uiHeroPosition) const;
  uint32_t GetHeroJobByPos(bool bFriend, uint32_t uiHeroPosition) const;
  uint32_t GetHeroPosByIndex(uint32_t uiHeroIndex) const;
  std::string GetHeroNameByIndex(uint32_t uiHeroIndex) const;
  Ref<Hero> GetFirstFriendHero() const;
  bool IsHeroValidByPos(bool bFriend, uint32_t uiHeroPosition) const;  // false for a dead fighter as well
  bool IsHeroValidByIndex(uint32_t uiHeroIndex) const;
  bool IsHeroFriend(uint32_t heroIndex) const;
  bool IsHeroEnemy(uint32_t uiHeroIndex) const;  // also true for an unknown index
  bool IsNpc(uint32_t uiHeroIndex) const;
  bool IsDead(uint32_t uiHeroIndex) const;
  bool IsExState(uint32_t uiHeroIndex) const;
  bool IsLast(uint32_t uiHeroIndex) const;  // his side has one fighter in front and no reserve
  bool IsAnyFrontHeroInState(eHeroStateType state) const;

  // Taunts, colours and jobs on the field. An excepted hero id is a table id, not an index.
  void SetTauntHero(uint32_t uiHeroIndex);
  Ref<Hero> GetTauntHero() const;
  uint32_t GetTauntHeroIndex() const;  // 0 for none
  bool IsHeroTaunt(uint32_t uiHeroIndex) const;
  bool IsAnyEnemyTaunt() const;  // invisible ones don't count
  bool IsEnemyAllTaunt() const;
  bool IsAnyFriendFrontHeroTauntExcept(uint32_t uiExceptHeroId) const;
  bool IsAnyFriendFrontHeroIsJobExcept(eHeroJob job, uint32_t uiExceptHeroId) const;
  bool IsAnyFriendFrontHeroIsColorExcept(const Hero& ownHero) const;
  bool IsFriendFrontHerosSameGender(eGender gender) const;
  static List<eColor> GetColors(const Hero& ownHero);

  // Pets; chances are percent.
  List<Ref<Protocol::ActorTalentInfo>> GetPetTalents(bool bFriend) const;
  uint32_t GetPetTalentType(uint32_t uiSkillId) const;
  uint32_t GetPetSkillRate(bool bFriend, uint32_t uiPetId, uint32_t uiPetLevel, uint32_t uiSkillId) const;
  uint32_t GetTalentSkillRate(bool bFriend, uint32_t uiPetId, uint32_t uiPetLevel, uint32_t uiSkillId) const;

  // What the field shows.
  void OnHeroSelectHint(uint32_t uiHeroIndex, bool bSelectHint);
  void OnHeroSelect(uint32_t uiHeroIndex, bool bSelected);
  void EnableAllHeroDetailPick(bool bFriendEnable, bool bEnemyEnable);
  void HideVFX();
  void HideEnemyHeros();
  void ShowBattleUI(bool bShow);
  void HideFrontHerosExcept(const Hero* exceptHero);
  void ShowFrontHeros();

  // Applies a change to its fighter, unless that has been done.
  void ApplyChange(CachedChange& cached);
  static void ShowDeath(Hero& hero, bool bCritical);  // unless it is being shown, or has been
  // The change that the running presenter is showing by itself, without a skill's animation.
  CommonAttrChangeParam CommonAttrChange_GetParam() const;
  bool CommonAttrChange_IsDead() const;
  void CommonAttrChange_Complete();
  void AddCommonAttrChange(Ref<Protocol::AttributeChange> change);

  // The own hand. An order is a place in the hand, an index the server's number of a card, an id its table row.
  void AddScroll(Ref<HeroScroll> scroll);
  void RemoveScroll(uint32_t uiScrollIndex);
  uint32_t GetScrollCount() const;
  uint32_t GetScrollId(uint32_t uiOrder) const;
  uint32_t GetScrollIndex(uint32_t uiOrder) const;
  uint32_t GetScrollManaCost(uint32_t uiOrder) const;
  uint32_t GetScrollManaCostByIndex(uint32_t uiScrollIndex) const;
  uint32_t GetScrollIdByIndex(uint32_t uiScrollIndex) const;        // cInvalidIndex when it isn't in the hand
  uint32_t GetRemoveScrollCardIndex(uint32_t uiScrollIndex) const;  // the card's order; cInvalidIndex likewise
  bool CheckHaveScroll(int32_t id) const;
  void HandleScrollManaCost(uint32_t uiIndex, uint32_t uiManaCost);
  void HandleUpdateScrollInfoNtf(const Protocol::UpCardInfoNotify& ntf);
  void HandleUseScrollRes(const Protocol::UseCardRes& res);
  void HandleGetScroll(const Protocol::GetCardNotify& ntf);  // either side's draw, without a show
  void HandleUpdateCardNum(const Protocol::CardPoolNumberNtf& ntf);
  void ShowOwnScrollCount();
  void PrintAllScroll() const;

  // What the player may do.
  eOperationErrorType CheckUseSkillCondition_Skill(uint32_t uiSkillId) const;
  eOperationErrorType CheckOperation_Scroll(uint32_t uiScrollIndex, uint32_t uiScrollId) const;
  eOperationErrorType CheckUseCondition_Scroll(uint32_t uiScrollIndex, uint32_t uiScrollId) const;
  eOperationErrorType CheckUseSkillCondition_Wait() const;
  eOperationErrorType CheckUseSkillCondition_Replace() const;
  bool AnyScrollAvailable() const;
  bool AnySkillAvailable() const;
  ScrollCostTerms GetScrollCostTerms(eColor color) const;  // what the acting fighter pays for a card of that colour
  void ShowOperation(bool bScroll, bool bSkill, ScrollClickState clickState = ScrollClickState::None);

  // What the player does.
  void UseSkill(uint32_t uiTargetHeroIndex);  // with the skill card that is pressed
  void UseSkill(bool bFriend, uint32_t uiTargetPosition);
  void SendBattleUseSkillReq(uint32_t uiSkillIndex, uint32_t uiTargetHeroIndex);
  void UseScroll(uint32_t uiIndex, uint32_t uiTargetHeroIndex, uint32_t uiOption);
  void UseAction_Wait();
  void UseAction_Replace();  // opens the popup
  void Replace(uint32_t uiFriendPosition);
  void Surrender(bool bRestart);

  static Routine DelayFunction(std::function<void()> action, float delay);

  void Awake() override;
  void Start() override;
  void Update() override;
  void LateUpdate() override;
  void OnDestroy() override;

  // Filled by the scene's template.
  Live<Canvas> m_BattleCanvasDown, m_BattleCanvasUp, m_BattleCanvasResult;
  Live<Object> m_FriendActionVFX, m_EnemyActionVFX;
  List<Live<Object>> m_FriendSelectedVFX, m_EnemySelectedVFX;  // by position

  Live<Camera> m_UICamera;
  Live<CanvasGroup> m_BattleCanvasDownCG, m_BattleCanvasUpCG;

  Ref<Protocol::BattleInfoExNotify> m_BattleInfoNtf;
  Protocol::TeamType m_TeamType{};
  BattleSide m_Friend{true}, m_Enemy{false};
  std::map<uint32_t, Ref<Hero>> m_AllHeros;  // by hero index, the dead too
  Ref<Hero> m_CurHero, m_TauntHero;
  List<Ref<HeroScroll>> m_Scrolls;

  std::deque<Ref<Protocol::BattleMessage>> m_ListMsg;
  eMsgProcessState m_eMsgProcessState = eMsgProcessState::None;  // the kind of the show that runs or ran last
  bool m_bMsgShowEnd = true, m_bScrollMsgShowEnd = true;
  float m_fMsgHandleTime = 0, m_fMsgHandleMaxTime = 10;  // the watchdog, in seconds
  bool m_bBattleStart = false;                           // false while fighters enter: nothing is played then
  int32_t m_iPreparedCount = 0;
  List<eMsgProcessState> m_ListMsgProcessState;  // the groups being shown, innermost last
  List<Ref<Action>> m_ListAction;                // queued actions that no presenter has taken yet
  List<Ref<Protocol::AttributeChange>> m_ListCommonAttrChange;
  uint32_t m_uiForcedShowCount = 0;  // shows that the watchdog had to end; the log tells what each waited for

  bool m_bSelfPhaseEnd = true;
  uint32_t m_uiPhaseUseScrollCount = 0;
  uint32_t m_uiUsingScrollIndex = BattleDefine::cInvalidIndex;
  uint32_t m_uiReplaceHeroIndex = BattleDefine::cInvalidIndex;
  uint32_t m_uiLastActionHeroId = BattleDefine::cInvalidIndex;  // a hero index: whom the result screen features
  bool m_bUseSkillAlready = false, m_bUseScrollAlready = false, m_bUseSurrenderAlready = false;  // sent, not answered
  bool m_bRestart = false;
  bool inInvoke = false;  // a replay is pausing before a phase

 private:
  // A group whose opening is queued and whose closing isn't yet.
  struct OpenGroup {
    eMsgProcessState kind;
    Ref<Action> action;  // the group's last action, to which arriving changes are added
  };

  void AddPresenters();
  bool CanStartMsg() const;
  void StartMsg(const Protocol::BattleMessage& msg);
  void OnGroupNtf(const Protocol::BattleMessage& msg);
  void OnActionStartNtf();
  void SortAction(eMsgProcessState kind, GroupPresenter& presenter);
  void RunWatchdog();
  eOperationErrorType CheckCurHeroIsOwn() const;

  List<Live<Presenter>> m_presenters;  // by eMsgProcessState
  List<OpenGroup> m_ListCacheMsgProcessState;
  uint32_t m_uiChangeCount = 0;
  std::deque<uint32_t> m_healNumbers;
};
