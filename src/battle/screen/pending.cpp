// Stands in for the operations of the battle screen until they are written.
#include "battle/screen/bars/energy_bar.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/cards/show_cards.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/cards/skill_descriptions.h"
#include "battle/screen/displays/battle_chat.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/displays/field_helpers.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/hand/hand_card.h"
#include "battle/screen/hand/hand_input.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/scroll_card.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_card.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/hand/target_picking.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "engine/box_collider.h"
#include "engine/graphic.h"
#include "engine/log.h"
#include "engine/timeline.h"

// clang-format off
auto EnergyBar::SetValue(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
// The bodies share one shape: PENDING, then a return or throw where the signature needs a result.
// Parameters are unnamed because no body reads them. The const must match the class, while static
// and override may not be repeated outside it, so look in the header for those. A program may hold
// only one definition of a member, so a line has to leave here when another definition of it is
// linked in.
auto HeroCommonInfo::SetCanvas3D(Object*) -> void { PENDING("the battle screen"); }
auto HeroCommonInfo::ChangeLayer(Object*, const std::string&) -> void { PENDING("the battle screen"); }
// Init is overloaded: one form takes the hero, the other takes nothing. They are separate members,
// and replacing one leaves the other in place.
auto HeroCommonInfoPanel::Init(const Ref<Hero>&) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::Init() -> void { PENDING("the battle screen"); }
// Show has three forms in this class, for a bool, a text type with a number, and a buff. A raw
// pointer converts to bool without a cast, so a call with the wrong argument can land in this form
// and still compile.
auto HeroCommonInfoPanel::Show(bool) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::SetName(const std::string&) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::SetHp(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::InitBuff() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::ShowTaunt(bool) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::ShowMainColor() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::ShowSecondColor() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::Show(BattleTextType, int32_t) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::Show(const BuffShowBase&) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::ShowDamageHint(bool, const Ref<Hero>&, const Ref<Hero>&) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::ShowTalk(const std::string&) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::HideTalk() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::PlayMagicEffect(const std::string&) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::Awake() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::LateUpdate() -> void { PENDING("the battle screen"); }
// If control passes PENDING the result is 0 for each panel, so ordering by it tells no two panels
// apart.
auto HeroCommonInfoPanel::Order() const -> int { PENDING("the battle screen"); return {}; }
// Returns a list by value, so an empty one can stand for the result, and a loop over it runs zero
// times.
auto HeroCommonInfoPanel::ColorMarks() const -> List<Live<Image>> { PENDING("the battle screen"); return {}; }
auto HeroCommonInfoPanel::FollowModel() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoPanel::ShowAim() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoStatic::InitAll() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoStatic::Init(const Ref<Hero>&) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoStatic::ShowAll(bool) -> void { PENDING("the battle screen"); }
// The two sides have methods of their own next to ShowAll, with the same bool. The side is in the
// name here, not in an argument.
auto HeroCommonInfoStatic::ShowAllFriend(bool) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoStatic::ShowAllEnemy(bool) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoStatic::Show(const Ref<Hero>&, bool) -> void { PENDING("the battle screen"); }
auto HeroCommonInfoStatic::ResetFriend() -> void { PENDING("the battle screen"); }
// The spelling is that of the class declaration. Changing it only here would leave a definition
// that matches no member and does not compile.
auto HeroCommonInfoStatic::ResetEnemey() -> void { PENDING("the battle screen"); }
auto HeroCommonInfoStatic::Awake() -> void { PENDING("the battle screen"); }
// Hands out a reference to a list that the caller may change. An empty pair of braces cannot be
// bound to such a reference, so the body ends in a throw, and no caller gets a reference to
// something that does not exist.
auto HeroCommonInfoStatic::BarsOf(const Hero&) -> List<Live<HeroCommonInfoPanel>>& { PENDING("the battle screen"); throw Error("not built yet"); }
// The list arrives as a const reference: this method can read the handles in it but cannot remove
// them from the caller's list.
auto HeroCommonInfoStatic::TakeBack(const List<Live<HeroCommonInfoPanel>>&) -> void { PENDING("the battle screen"); }
auto TimedCardPanel::Show(bool) -> void { PENDING("the battle screen"); }
auto TimedCardPanel::Awake() -> void { PENDING("the battle screen"); }
auto ShowEnemyUseScrollStatic::BeginShow() -> void { PENDING("the battle screen"); }
auto ShowEnemyUseScrollStatic::ShowInReplay() -> void { PENDING("the battle screen"); }
auto ShowEnemyUseScrollStatic::Complete() -> void { PENDING("the battle screen"); }
auto ShowEnemyUseScrollStatic::Awake() -> void { PENDING("the battle screen"); }
auto ShowEnemyDiscardScrollStatic::BeginShow() -> void { PENDING("the battle screen"); }
auto ShowEnemyDiscardScrollStatic::Complete() -> void { PENDING("the battle screen"); }
auto ShowEnemyDiscardScrollStatic::Awake() -> void { PENDING("the battle screen"); }
auto CardPanel::Show(uint32_t) -> void { PENDING("the battle screen"); }
auto CardPanel::Hide() -> void { PENDING("the battle screen"); }
auto CardPanel::Awake() -> void { PENDING("the battle screen"); }
auto ShowEnemyTrapStatic::Awake() -> void { PENDING("the battle screen"); }
auto ShowFriendTrapStatic::Awake() -> void { PENDING("the battle screen"); }
auto ShowSelfTrapStatic::Awake() -> void { PENDING("the battle screen"); }
auto ShowEnvStatic::Awake() -> void { PENDING("the battle screen"); }
// A bool, an enum and a number in this order. A scoped enum would not accept a plain number, but
// bool and uint32_t convert into each other silently, so check the order at each call.
auto ShowSkillCardStatic::Show(bool, eShowType, uint32_t) -> void { PENDING("the battle screen"); }
auto ShowSkillCardStatic::Awake() -> void { PENDING("the battle screen"); }
auto FighterPortrait::Init(const Ref<Hero>&) -> void { PENDING("the battle screen"); }
// Takes the fighter, whereas the form below takes a bool. AutoBattleStatic::Switch uses neither:
// it calls Hide, both when auto battle starts and when it stops.
auto ShowHeroSkillStatic::Show(const Ref<Hero>&) -> void { PENDING("the battle screen"); }
auto ShowHeroSkillStatic::Show(bool) -> void { PENDING("the battle screen"); }
auto ShowHeroSkillStatic::Hide() -> void { PENDING("the battle screen"); }
auto ShowHeroSkillStatic::RefreshPassSkill() -> void { PENDING("the battle screen"); }
auto ShowHeroSkillStatic::Awake() -> void { PENDING("the battle screen"); }
auto ShowPetSkillStatic::Show(bool) -> void { PENDING("the battle screen"); }
auto ShowPetSkillStatic::Hide() -> void { PENDING("the battle screen"); }
auto ShowPetSkillStatic::Awake() -> void { PENDING("the battle screen"); }
// Unlike the other Show methods around it this one reports a result, and past PENDING it is false.
auto ShowHeroDrawingStatic::Show(const Ref<Hero>&) -> bool { PENDING("the battle screen"); return {}; }
auto ShowHeroDrawingStatic::Awake() -> void { PENDING("the battle screen"); }
// The enum needs no prefix here because names in the parameter list of a member are looked up in
// its own class too. SkillUIEffectStatic::Show, further down, has to write SkillUIEffect:: before
// it.
auto SkillUIEffect::Init(uint32_t, eSkillUIEffectType) -> void { PENDING("the battle screen"); }
auto SkillUIEffect::Hide() -> void { PENDING("the battle screen"); }
auto SkillUIEffect::HideAll() -> void { PENDING("the battle screen"); }
auto SkillUIEffect::Awake() -> void { PENDING("the battle screen"); }
auto SkillUIEffectStatic::Show(const Ref<Hero>&, SkillUIEffect::eSkillUIEffectType) -> void { PENDING("the battle screen"); }
auto SkillUIEffectStatic::Awake() -> void { PENDING("the battle screen"); }
// The two Describe forms differ only in the second argument, a fighter or a piece of text. A
// string_view does not own its characters, so a body that keeps the text beyond the call has to
// copy it.
auto SkillDescription::Describe(const SkillStaticData&, const Ref<Hero>&) -> void { PENDING("the battle screen"); }
auto SkillDescription::Describe(const SkillStaticData&, std::string_view) -> void { PENDING("the battle screen"); }
auto SkillCardUseInfo::InitHero(const Ref<Hero>&, uint32_t) -> void { PENDING("the battle screen"); }
// Three numbers of the same type follow the bool. The compiler cannot notice two of them swapped,
// so the header's order is the only guide at a call.
auto SkillCardUseInfo::InitPet(bool, uint32_t, uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto SkillCardBattle::Init(const Ref<Hero>&) -> void { PENDING("the battle screen"); }
// Gives 0 past PENDING whichever fighter is passed, so the result does not tell two fighters
// apart.
auto SkillCardBattle::GetSkillId(const Ref<Hero>&) const -> uint32_t { PENDING("the battle screen"); return {}; }
auto SkillCardBattle::InitPassSkill(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto SkillCardBattle::InitPet(uint32_t, uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto StaticSkillCard::Init(const Ref<Hero>&) -> void { PENDING("the battle screen"); }
auto StaticSkillCard::ShowExtraTips() -> void { PENDING("the battle screen"); }
auto StaticSkillCard::HideExtraTips() -> void { PENDING("the battle screen"); }
// Four getters of the same type follow one another: index, id, level and upgrade level. Each gives
// 0 here, and mixing them up compiles, so the name is all that separates an index from an id.
auto StaticSkillCard::GetSkillIndex() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto StaticSkillCard::GetSkillId() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto StaticSkillCard::GetSkillLevel() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto StaticSkillCard::GetSkillUpgradeLevel() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto ChatInfo::AddChat(uint32_t) -> void { PENDING("the battle screen"); }
auto ChatInfo::ShowPresentRoot(bool) -> void { PENDING("the battle screen"); }
auto ChatInfo::UpdatePresent() -> void { PENDING("the battle screen"); }
auto ChatInfo::Show(uint32_t) -> void { PENDING("the battle screen"); }
auto ChatInfo::Clear() -> void { PENDING("the battle screen"); }
auto ChatInfo::Awake() -> void { PENDING("the battle screen"); }
auto ChatInfo::Update() -> void { PENDING("the battle screen"); }
auto FriendChatInfoStatic::ShowSelectContainer(bool) -> void { PENDING("the battle screen"); }
// Takes a signed number, while AddChat and Show of ChatInfo take unsigned ones. A negative value
// handed on without a check would change: -1 becomes 4294967295.
auto FriendChatInfoStatic::Say(int32_t) -> void { PENDING("the battle screen"); }
auto FriendChatInfoStatic::Awake() -> void { PENDING("the battle screen"); }
// Returns the string by value, so the caller owns its copy and no lifetime hangs on the chat
// object.
auto FriendChatInfoStatic::HostNameEn() const -> std::string { PENDING("the battle screen"); return {}; }
auto EnemyChatInfoStatic::Awake() -> void { PENDING("the battle screen"); }
auto EnemyChatInfoStatic::HostNameEn() const -> std::string { PENDING("the battle screen"); return {}; }
auto BattleEffectStatic::BattleStart() -> void { PENDING("the battle screen"); }
auto BattleEffectStatic::CompleteBattleStart() -> void { PENDING("the battle screen"); }
auto BattleEffectStatic::Awake() -> void { PENDING("the battle screen"); }
// AutoBattleStatic::Announce passes the name of a card or skill to this method, and does so only
// during auto battle or in a replay.
auto BattleHintStatic::Show(const std::string&) -> void { PENDING("the battle screen"); }
auto BattleHintStatic::Awake() -> void { PENDING("the battle screen"); }
// Six methods name the place, by side and by up, down or group, and take one float each. ShowAt
// takes the place as a Vector2 instead.
auto RadialBlurMaskHelper::ShowFriendUp(float) -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::ShowFriendDown(float) -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::ShowFriendGroup(float) -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::ShowEnemyUp(float) -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::ShowEnemyDown(float) -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::ShowEnemyGroup(float) -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::SetDist(float) -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::AutoHide() -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::Hide() -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::Awake() -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::Update() -> void { PENDING("the battle screen"); }
auto RadialBlurMaskHelper::ShowAt(Vector2, float) -> void { PENDING("the battle screen"); }
auto SigmaInfoStatic::Show(bool, uint32_t) -> void { PENDING("the battle screen"); }
auto SigmaInfoStatic::ShowTurn(uint32_t) -> void { PENDING("the battle screen"); }
auto SigmaInfoStatic::HideAllNumObj() -> void { PENDING("the battle screen"); }
auto SigmaInfoStatic::ShowHeroIcon() -> void { PENDING("the battle screen"); }
auto SigmaInfoStatic::Awake() -> void { PENDING("the battle screen"); }
auto SigmaInfoStatic::Start() -> void { PENDING("the battle screen"); }
auto EntityStateMgr::Play_Exit() -> void { PENDING("the battle screen"); }
// The result is 0 past PENDING. Code that waits for this length before it goes on would wait no
// time at all.
auto EntityStateMgr::GetDuration_Exit() const -> float { PENDING("the battle screen"); return {}; }
auto LookAtMainCamera::Update() -> void { PENDING("the battle screen"); }
// InitCur and InitNext have identical parameters, an unsigned number and then a signed one, so the
// choice between current and next lies in the name alone.
auto HeroActionOrderUnit::InitCur(uint32_t, int32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::InitNext(uint32_t, int32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::InitIcon(bool, uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::Move() -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::UnitMove() -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::UnitHide() -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::ResetTweener() -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::Replace(uint32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::PlayEntrance(bool) -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::Awake() -> void { PENDING("the battle screen"); }
// The only Init of this class without a suffix; it takes the list of objects before the same two
// numbers as InitCur and InitNext.
auto HeroActionOrderUnit::Init(const List<Live<Object>>&, uint32_t, int32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderUnit::StandOn(const Object&) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::InitFirstTurnPriority(Protocol::TeamType) -> void { PENDING("the battle screen"); }
// False for either team, so asking about both sides gives no side the priority.
auto HeroActionOrderStatic::IsTeamPriority(Protocol::TeamType) const -> bool { PENDING("the battle screen"); return {}; }
// Answers false for a pair in both directions. Used as a sorting rule this makes all fighters
// equal: a before b is false and b before a is false, which is still a consistent order, and a
// stable sort would leave the list as it was. A body that compares must also give false for a
// fighter against itself.
auto HeroActionOrderStatic::ActsBefore(const Hero&, const Hero&) const -> bool { PENDING("the battle screen"); return {}; }
auto HeroActionOrderStatic::OnBattleStart(const List<uint32_t>&) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::OnBattleStartEffect(int32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::OnTurnStart(bool, const List<uint32_t>&) -> void { PENDING("the battle screen"); }
// One bool stands before the list and one after it, so they are told apart by position only.
// InitActionList below has two in front and one behind.
auto HeroActionOrderStatic::OnActionList(bool, const List<uint32_t>&, bool) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::PhaseStartProcess(uint32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::DeadProcess(uint32_t) -> void { PENDING("the battle screen"); }
// Two numbers of the same type: swapping them compiles and would exchange the two fighters' parts.
auto HeroActionOrderStatic::ReplaceProcess(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::AddProcess(uint32_t, bool) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::SpeedChangeProcess(uint32_t) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::OnReconnect() -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::OnHeroSelected(uint32_t, bool) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::InitActionList(bool, bool, const List<uint32_t>&, bool) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::InitCurOrder(bool, bool, const List<uint32_t>&) -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::SortNextOrder() -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::Refresh() -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::RefreshDelayHandle() -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::Awake() -> void { PENDING("the battle screen"); }
auto HeroActionOrderStatic::DropAllBefore(uint32_t) -> void { PENDING("the battle screen"); }
auto ManaUnit::Show() -> void { PENDING("the battle screen"); }
auto ManaUnit::Hide() -> void { PENDING("the battle screen"); }
auto ManaUnit::Keep(bool) -> void { PENDING("the battle screen"); }
auto ManaPanel::SetCur(uint32_t) -> void { PENDING("the battle screen"); }
// Two unsigned amounts, against the single one of ManaInfoStatic::FriendPreConsume, so a call
// between them has to supply the other number itself.
auto ManaPanel::SetPreConsume(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto ManaPanel::Awake() -> void { PENDING("the battle screen"); }
// Gives 0 for both sides past PENDING. The bool that selects the side comes first, as in the
// methods that follow.
auto ManaInfoStatic::Current(bool) const -> uint32_t { PENDING("the battle screen"); return {}; }
// The last number is signed and so can carry a loss as well as a gain. Consume below takes an
// unsigned one: a -3 passed there would arrive as 4294967293.
auto ManaInfoStatic::Change(bool, uint32_t, int32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::Consume(bool, uint32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::Insight(bool, uint32_t) -> void { PENDING("the battle screen"); }
// From here the Friend and Enemy methods have the parameters of Change, Consume and Insight
// without the leading bool, since the name already gives the side.
auto ManaInfoStatic::FriendChange(uint32_t, int32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::EnemyChange(uint32_t, int32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::FriendConsume(uint32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::EnemyConsume(uint32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::FriendInsight(uint32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::EnemyInsight(uint32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::FriendPreConsume(uint32_t) -> void { PENDING("the battle screen"); }
// This name and the next differ in one word. The number of arguments, one here and two there, is
// what makes the compiler catch a mix-up.
auto ManaInfoStatic::UpdateNextTurnMana(uint32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::UpdateNextMana(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::CommonRecoverManaExplosionFriend() -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::CommonRecoverManaExplosionEnemy() -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::Awake() -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::Sync(bool) -> void { PENDING("the battle screen"); }
auto ManaInfoStatic::PlayRecover(bool) -> void { PENDING("the battle screen"); }
auto ProfilePanel::Init(bool) -> void { PENDING("the battle screen"); }
auto ProfilePanel::InitIcon(uint32_t, uint32_t, bool) -> void { PENDING("the battle screen"); }
auto ProfilePanel::InitPetIcon(uint32_t) -> void { PENDING("the battle screen"); }
auto ProfilePanel::SetName(const std::string&) -> void { PENDING("the battle screen"); }
auto ProfilePanel::SetMana(uint32_t) -> void { PENDING("the battle screen"); }
auto ProfilePanel::SetScrollCount(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto ProfilePanel::SetHerosCount(uint32_t) -> void { PENDING("the battle screen"); }
// Returns a reference to a panel, so there must be a panel to refer to; the throw leaves the
// method without giving one. Const covers only the holder: the caller may still change the panel
// it gets.
auto ProfileStatic::Panel(bool) const -> ProfilePanel& { PENDING("the battle screen"); throw Error("not built yet"); }
auto ProfileStatic::InitIcon() -> void { PENDING("the battle screen"); }
auto ProfileStatic::ShowEnemyReplacing(bool) -> void { PENDING("the battle screen"); }
auto ProfileStatic::Awake() -> void { PENDING("the battle screen"); }
auto ProfileStatic::Update() -> void { PENDING("the battle screen"); }
// WinRequestStatic reads m_uiTurn of this class directly for its turn counters. This body does not
// touch the field, so a call here does not change what those counters show.
auto TurnInfoStatic::Init(uint32_t) -> void { PENDING("the battle screen"); }
auto TurnInfoStatic::Show(bool) -> void { PENDING("the battle screen"); }
// Spelled as in the class. Any other place that refers to it by name has to use the same spelling.
auto TurnInfoStatic::Compelte() -> void { PENDING("the battle screen"); }
auto TurnInfoStatic::Awake() -> void { PENDING("the battle screen"); }
auto PhaseLine::Update() -> void { PENDING("the battle screen"); }
auto CountDownInfoStatic::Show(bool) -> void { PENDING("the battle screen"); }
// The time is 64 bits wide, here and in ShowReplace. Storing it in a uint32_t on the way would cut
// off the upper half of a large value.
auto CountDownInfoStatic::ShowPhaseEnd(bool, uint64_t) -> void { PENDING("the battle screen"); }
auto CountDownInfoStatic::ShowReplace(bool, uint64_t) -> void { PENDING("the battle screen"); }
auto CountDownInfoStatic::Awake() -> void { PENDING("the battle screen"); }
auto CountDownInfoStatic::Update() -> void { PENDING("the battle screen"); }
// The order is state, float, 64-bit number. The two numbers convert into each other, so swapping
// them compiles, and a large whole number loses digits in a float.
auto CountDownInfoStatic::Begin(eState, float, uint64_t) -> void { PENDING("the battle screen"); }
auto CountDownInfoStatic::ShowTimeLeft() -> void { PENDING("the battle screen"); }
auto HandCard::SetTransparent(bool) -> void { PENDING("the battle screen"); }
auto HandCard::Awake() -> void { PENDING("the battle screen"); }
auto HandCard::StopMotion() -> void { PENDING("the battle screen"); }
// Two vectors of the same type stand side by side, so only their order tells them apart.
auto HandCard::Place(Vector3, Vector3, float) -> void { PENDING("the battle screen"); }
// Returns a bool as well as acting on the card; past PENDING it is false on each call.
auto HandCard::FollowPointer(float) -> bool { PENDING("the battle screen"); return {}; }
// State can be written without HandInput:: because the return type stands after the member's name,
// where the class is already searched. In front of the name it would need the prefix.
auto HandInput::GetState() const -> State { PENDING("the battle screen"); return {}; }
auto HandInput::Awake() -> void { PENDING("the battle screen"); }
auto HandInput::OnPotentialDrag(const PointerEvent&) -> void { PENDING("the battle screen"); }
// Takes a pointer to a const object: the test can read the object but not alter it. The answer
// past PENDING is false for every point.
auto HandInput::Contains(const Object*, Vector2) -> bool { PENDING("the battle screen"); return {}; }
auto HandInput::IsOverCancelZone(Vector2) -> bool { PENDING("the battle screen"); return {}; }
auto HandInput::HideCancelZone() -> void { PENDING("the battle screen"); }
// Both updates the zone and answers a bool, so a caller that drops the result misses half of what
// the signature offers.
auto HandInput::UpdateCancelZone(bool, Vector2) -> bool { PENDING("the battle screen"); return {}; }
auto HandInput::MarkSides(bool, bool) -> void { PENDING("the battle screen"); }
auto HandInput::MarkOne(bool, uint32_t) -> void { PENDING("the battle screen"); }
auto HandInput::MarkSideOf(uint32_t) -> void { PENDING("the battle screen"); }
auto HandInput::TakePointer(bool) -> void { PENDING("the battle screen"); }
auto HandInput::EndGesture() -> void { PENDING("the battle screen"); }
auto HandInput::PlayUsedEffectAt(const Component*) -> void { PENDING("the battle screen"); }
// False past PENDING, which reads as a refusal: code that asks this first does not go on to act.
auto OperationStatic::MayAct() -> bool { PENDING("the battle screen"); return {}; }
auto OperationStatic::ShowInvalidRT(bool, bool) -> void { PENDING("the battle screen"); }
auto OperationStatic::AdapterIPhoneX() -> void { PENDING("the battle screen"); }
auto OperationStatic::InitHeadIcon() -> void { PENDING("the battle screen"); }
auto OperationStatic::InitTriggerSkill() -> void { PENDING("the battle screen"); }
auto OperationStatic::UpdatePassSkill() -> void { PENDING("the battle screen"); }
auto OperationStatic::UpdateActionContainer() -> void { PENDING("the battle screen"); }
auto OperationStatic::UpdateScrollAndSkillState() -> void { PENDING("the battle screen"); }
auto OperationStatic::OnWaitClick() -> void { PENDING("the battle screen"); }
auto OperationStatic::OnReplaceClick() -> void { PENDING("the battle screen"); }
auto OperationStatic::OnSwitchClick() -> void { PENDING("the battle screen"); }
auto OperationStatic::Awake() -> void { PENDING("the battle screen"); }
auto OperationStatic::Update() -> void { PENDING("the battle screen"); }
auto OperationErrorStatic::Show(eOperationErrorType) -> void { PENDING("the battle screen"); }
auto OperationErrorStatic::ShowContainer() -> void { PENDING("the battle screen"); }
auto OperationErrorStatic::HideContainer() -> void { PENDING("the battle screen"); }
auto OperationErrorStatic::HideAll() -> void { PENDING("the battle screen"); }
auto OperationErrorStatic::Awake() -> void { PENDING("the battle screen"); }
auto LevelAutoHintStatic::ShowSwitchSkill(bool) -> void { PENDING("the battle screen"); }
auto LevelAutoHintStatic::ShowSwitchScroll(bool) -> void { PENDING("the battle screen"); }
auto LevelAutoHintStatic::ShowNoMana(bool) -> void { PENDING("the battle screen"); }
auto LevelAutoHintStatic::Awake() -> void { PENDING("the battle screen"); }
auto ReplaceInfoUnit::Init(uint32_t) -> void { PENDING("the battle screen"); }
// BattleContentStatic shows how such a pair can divide the work: there SetState only stores the
// value, while GotoState also switches the object.
auto ReplaceInfoStatic::GotoState(State) -> void { PENDING("the battle screen"); }
auto ReplaceInfoStatic::Show() -> void { PENDING("the battle screen"); }
auto ReplaceInfoStatic::Hide() -> void { PENDING("the battle screen"); }
auto ReplaceInfoStatic::SetState(State) -> void { PENDING("the battle screen"); }
// Auto battle depends on this value. AutoBattleStatic::Update answers a demand only while it
// equals ShowState::Show, and StartAutoBattle sends no request while it does. The braces give the
// state whose number is 0, whatever popup is on the screen.
auto ReplaceInfoStatic::GetState() const -> State { PENDING("the battle screen"); return {}; }
auto ReplaceInfoStatic::Init() -> void { PENDING("the battle screen"); }
// Auto battle does not come through these button methods. It picks the reserve itself and sends
// the replace request directly.
auto ReplaceInfoStatic::ReplaceFirst() -> void { PENDING("the battle screen"); }
auto ReplaceInfoStatic::ReplaceSecond() -> void { PENDING("the battle screen"); }
auto ReplaceInfoStatic::ReplaceCancel() -> void { PENDING("the battle screen"); }
auto ReplaceInfoStatic::Awake() -> void { PENDING("the battle screen"); }
// ClickState and Type are found without a prefix because the parameters and the trailing return
// type are looked up inside ScrollCard.
auto ScrollCard::Init(ClickState) -> void { PENDING("the battle screen"); }
auto ScrollCard::GotoState(State) -> void { PENDING("the battle screen"); }
auto ScrollCard::GetState() const -> State { PENDING("the battle screen"); return {}; }
auto ScrollCard::SetState(State) -> void { PENDING("the battle screen"); }
auto ScrollCard::GetScrollType() const -> Type { PENDING("the battle screen"); return {}; }
// Id and index are both uint32_t and both 0 here, so the compiler does not notice one used for the
// other.
auto ScrollCard::GetScrollId() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto ScrollCard::GetScrollIndex() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto ScrollCard::ResetPos() -> void { PENDING("the battle screen"); }
auto ScrollCard::SetVisible(bool) -> void { PENDING("the battle screen"); }
auto ScrollCard::ShowExtraTips() -> void { PENDING("the battle screen"); }
auto ScrollCard::HideExtraTips() -> void { PENDING("the battle screen"); }
auto ScrollCard::UpdateLightEffectContainer() -> void { PENDING("the battle screen"); }
auto ScrollCard::CheckLightEffect(uint32_t) -> void { PENDING("the battle screen"); }
auto ScrollCard::Awake() -> void { PENDING("the battle screen"); }
auto ScrollCard::OnEnable() -> void { PENDING("the battle screen"); }
auto ScrollCard::Update() -> void { PENDING("the battle screen"); }
// False past PENDING: a loop that takes only the cards in hand would pass over each card.
auto ScrollCard::IsInHand() const -> bool { PENDING("the battle screen"); return {}; }
auto ScrollCard::EnterAcquire() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterDiscard() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterIdle() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterClickShow() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterClickHide() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterShow() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterBeginDrag() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterUse() -> void { PENDING("the battle screen"); }
auto ScrollCard::EnterUsed() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::GotoState(State) -> void { PENDING("the battle screen"); }
// SetState and GotoState take the same type, so calling the wrong one compiles.
auto ScrollOperationStatic::SetState(State) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::Show() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::Hide() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::InitAll() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::ClickShowAll() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::ClickHideAll() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::HideAll() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::GetScroll(uint32_t, bool) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::DiscardScroll(uint32_t) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::Used() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::UseScroll() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::ShowUsedEffect() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::OnUseScrollOK() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::OnUseScrollError() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::Reset() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::ShowScrollOptionPanel(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
// Takes a plain int, whereas the ids and indices in this class are unsigned. Check for a negative
// value before using it as an index, since the conversion would make it very large.
auto ScrollOperationStatic::OnScrollOptionClick(int) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::OnClick_CloseScrollOptionPanel() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::CloseScrollOptionPanel() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::OnShowSkillClick() -> void { PENDING("the battle screen"); }
// The three Check methods take a bare position, while the pointer handlers below take the whole
// event. The position therefore has to be taken out of the event before a handler can call them.
auto ScrollOperationStatic::CheckPointerDown(Vector2) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::CheckDrag(Vector2) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::CheckPointerUp(Vector2) -> void { PENDING("the battle screen"); }
// The empty braces give the error type whose number is 0, for every position and either bool. What
// that means to a caller depends on which value of the enum has that number.
auto ScrollOperationStatic::CheckTargetValid(bool, Vector2) -> eOperationErrorType { PENDING("the battle screen"); return {}; }
auto ScrollOperationStatic::Awake() -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::OnPointerDown(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::OnDrag(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::OnPointerUp(const PointerEvent&) -> void { PENDING("the battle screen"); }
// Opposite in sense to OperationStatic::MayAct: false here says that input is not blocked, while
// false there says that acting is not allowed.
auto ScrollOperationStatic::IsInputBlocked() -> bool { PENDING("the battle screen"); return {}; }
auto ScrollOperationStatic::InitCards(ScrollClickState) -> void { PENDING("the battle screen"); }
auto ScrollOperationStatic::Refuse(eOperationErrorType) -> void { PENDING("the battle screen"); }
// Const, unlike CheckTargetValid above: this check may not change the operation's own fields,
// while CheckTargetValid is free to.
auto ScrollOperationStatic::CheckSingleTarget(eActionTargetType, bool) const -> eOperationErrorType { PENDING("the battle screen"); return {}; }
auto SkillCard::Init() -> void { PENDING("the battle screen"); }
auto SkillCard::GotoState(State) -> void { PENDING("the battle screen"); }
auto SkillCard::SetState(State) -> void { PENDING("the battle screen"); }
auto SkillCard::GetState() const -> State { PENDING("the battle screen"); return {}; }
auto SkillCard::ResetPos() -> void { PENDING("the battle screen"); }
auto SkillCard::SetVisible(bool) -> void { PENDING("the battle screen"); }
auto SkillCard::GetSkillId() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto SkillCard::GetSkillLevel() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto SkillCard::GetSkillUpgradeLevel() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto SkillCard::GetSkillIndex() const -> uint32_t { PENDING("the battle screen"); return {}; }
// Zero past PENDING, so comparing this cost with the mana at hand would find each skill
// affordable.
auto SkillCard::GetMana() const -> uint32_t { PENDING("the battle screen"); return {}; }
// Const and without arguments, so the answer can come only from the card's own state and from what
// it can reach globally.
auto SkillCard::CheckUseAction() const -> eOperationErrorType { PENDING("the battle screen"); return {}; }
auto SkillCard::ShowExtraTips() -> void { PENDING("the battle screen"); }
auto SkillCard::HideExtraTips() -> void { PENDING("the battle screen"); }
auto SkillCard::UpdateLightEffectContainer() -> void { PENDING("the battle screen"); }
auto SkillCard::CheckLightEffect(uint32_t, uint32_t) -> void { PENDING("the battle screen"); }
auto SkillCard::Awake() -> void { PENDING("the battle screen"); }
auto SkillCard::OnEnable() -> void { PENDING("the battle screen"); }
auto SkillCard::Update() -> void { PENDING("the battle screen"); }
// False past PENDING, so code that asks this first treats the card as empty.
auto SkillCard::HasSkill() const -> bool { PENDING("the battle screen"); return {}; }
auto SkillCard::EnterIdle() -> void { PENDING("the battle screen"); }
auto SkillCard::EnterShow() -> void { PENDING("the battle screen"); }
auto SkillCard::EnterBeginDrag() -> void { PENDING("the battle screen"); }
auto SkillCard::EnterUse() -> void { PENDING("the battle screen"); }
auto SkillCard::EnterUsed() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::GotoState(State) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::SetState(State) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::Show() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::Hide() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::AdjustRT() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::InitAll() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::Reset() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::CheckUseSkill() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::UseSkill(uint32_t) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::Used() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::ShowUsingEffect(bool) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::ShowUsedEffect() -> void { PENDING("the battle screen"); }
// Answers false for every id, which closes any path that needs the condition to hold.
auto SkillOperationStatic::IsConditionOk(uint32_t) const -> bool { PENDING("the battle screen"); return {}; }
auto SkillOperationStatic::CheckPointerDown(Vector2) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::CheckDrag(Vector2) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::CheckPointerUp(Vector2) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::CheckTargetValid(bool, Vector2) -> eOperationErrorType { PENDING("the battle screen"); return {}; }
auto SkillOperationStatic::Awake() -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::OnPointerDown(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::OnDrag(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::OnPointerUp(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto SkillOperationStatic::IsCardInUse() const -> bool { PENDING("the battle screen"); return {}; }
auto SkillOperationStatic::Refuse(eOperationErrorType) -> void { PENDING("the battle screen"); }
// Takes two bools, where the scroll version takes the target type and one bool. The two checks
// share a name but cannot stand in for each other.
auto SkillOperationStatic::CheckSingleTarget(bool, bool) const -> eOperationErrorType { PENDING("the battle screen"); return {}; }
// The braces give the plain number 0 and do not read m_uiTargetIndex, which starts as kNoTarget.
// The header promises kNoTarget for types that pick nobody, so a caller compares with that
// constant and not with 0.
auto HeroDetailInfoStatic::GetTargetIndex(eActionTargetType) const -> uint32_t { PENDING("the battle screen"); return {}; }
auto HeroDetailInfoStatic::SetTargetIndex(uint32_t) -> void { PENDING("the battle screen"); }
auto HeroDetailInfoStatic::AdjustBoxColliderBySkill(uint32_t) -> void { PENDING("the battle screen"); }
auto HeroDetailInfoStatic::AdjustBoxColliderByScroll(uint32_t) -> void { PENDING("the battle screen"); }
auto HeroDetailInfoStatic::AdjustBoxCollider(bool) -> void { PENDING("the battle screen"); }
// Counterpart of the three Adjust methods. By the header these switch the other side's boxes off,
// so each adjustment needs a recovery before that side can be picked again.
auto HeroDetailInfoStatic::RecoverBoxCollider() -> void { PENDING("the battle screen"); }
auto HeroDetailInfoStatic::Awake() -> void { PENDING("the battle screen"); }
// The box comes as a raw pointer, while the class keeps a Live handle to it in m_Box. The two
// fields for the default centre and size are there so that a widened box can be put back.
auto HeroDetailPickInfoUnit::Init(bool, uint32_t, uint32_t, BoxCollider*) -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::Recover() -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::FriendScaleRight() -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::FriendScaleLeft() -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::EnemyScaleLeft() -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::EnemyScaleRight() -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::ScaleBoth() -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::OnPointerEnter(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::OnPointerExit(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto HeroDetailPickInfoUnit::OnPointerClick(const PointerEvent&) -> void { PENDING("the battle screen"); }
// Takes an absolute centre and an additional width, both as floats, so their order matters and the
// compiler does not check it.
auto HeroDetailPickInfoUnit::Widen(float, float) -> void { PENDING("the battle screen"); }
auto HeroTargetPickInfoUnit::Enable(bool) -> void { PENDING("the battle screen"); }
auto HeroTargetPickInfoUnit::Start() -> void { PENDING("the battle screen"); }
auto HeroTargetPickInfoUnit::OnPointerEnter(const PointerEvent&) -> void { PENDING("the battle screen"); }
auto HeroTargetPickInfoUnit::OnPointerExit(const PointerEvent&) -> void { PENDING("the battle screen"); }
// Friend first, then enemy. The sides are independent, so one call can switch one zone on and the
// other off.
auto HeroTargetPickInfoStatic::Enable(bool, bool) -> void { PENDING("the battle screen"); }
// Past PENDING this is 0, a number that also names a front position in this header, so it cannot
// be read as an absence of a target.
auto HeroTargetPickInfoStatic::GetTargetHeroIndex(eActionTargetType) const -> uint32_t { PENDING("the battle screen"); return {}; }
auto HeroTargetPickInfoStatic::Awake() -> void { PENDING("the battle screen"); }
auto HeroTargetPickInfoStatic::Start() -> void { PENDING("the battle screen"); }
auto AutoBattleStatic::Init() -> void { PENDING("the battle screen"); }
auto AutoBattleStatic::Show(bool) -> void { PENDING("the battle screen"); }
// False, which is also the starting value of m_bStart, but it does not follow the field if that
// changes.
auto AutoBattleStatic::IsAutoBattle() const -> bool { PENDING("the battle screen"); return {}; }
auto AutoBattleStatic::StartAutoBattle() -> void { PENDING("the battle screen"); }
auto AutoBattleStatic::StopAutoBattle() -> void { PENDING("the battle screen"); }
auto AutoBattleStatic::Awake() -> void { PENDING("the battle screen"); }
auto AutoBattleStatic::Start() -> void { PENDING("the battle screen"); }
auto AutoBattleStatic::Update() -> void { PENDING("the battle screen"); }
auto BattleSpeedStatic::Init() -> void { PENDING("the battle screen"); }
auto BattleSpeedStatic::Show(bool) -> void { PENDING("the battle screen"); }
auto BattleSpeedStatic::SpeedUp() -> void { PENDING("the battle screen"); }
auto BattleSpeedStatic::SpeedRecover() -> void { PENDING("the battle screen"); }
auto BattleSpeedStatic::Awake() -> void { PENDING("the battle screen"); }
auto BattleSpeedStatic::OnDestroy() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::Init(Protocol::MatchType) -> void { PENDING("the battle screen"); }
// False is the header's answer for a level without challenges. The header names the parameter and
// this line does not; names play no part in matching the two.
auto BattleContentStatic::InitChallengeInfo(uint32_t) -> bool { PENDING("the battle screen"); return {}; }
auto BattleContentStatic::InitPvP() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::InitPvE() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::InitWatch() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::GotoState(State) -> void { PENDING("the battle screen"); }
auto BattleContentStatic::Show() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::Hide() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::SetState(State) -> void { PENDING("the battle screen"); }
// Gives the state numbered 0 and does not read m_CurState, so a preceding SetState has no
// influence on the answer.
auto BattleContentStatic::GetState() const -> State { PENDING("the battle screen"); return {}; }
auto BattleContentStatic::Resume() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::Option() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::SurrenderConfirm() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::Surrender() -> void { PENDING("the battle screen"); }
auto BattleContentStatic::Awake() -> void { PENDING("the battle screen"); }
auto SystemInfoStatic::Show() -> void { PENDING("the battle screen"); }
auto SystemInfoStatic::ShowContent() -> void { PENDING("the battle screen"); }
auto SystemInfoStatic::Awake() -> void { PENDING("the battle screen"); }
// This class derives from Component directly and has no Instance(), unlike the singletons around
// it, so several of them can exist side by side.
auto UIInit_Battle::Start() -> void { PENDING("the battle screen"); }
auto DangerCautionStatic::Init(uint32_t) -> void { PENDING("the battle screen"); }
auto DangerCautionStatic::Show() -> void { PENDING("the battle screen"); }
auto DangerCautionStatic::Complete() -> void { PENDING("the battle screen"); }
auto DangerCautionStatic::Awake() -> void { PENDING("the battle screen"); }
auto WinRequestStatic::Init(uint32_t) -> void { PENDING("the battle screen"); }
auto WinRequestStatic::SetTextWinRequest(const std::string&) -> void { PENDING("the battle screen"); }
auto WinRequestStatic::SetTextInfo(const std::string&) -> void { PENDING("the battle screen"); }
auto WinRequestStatic::InitTurnCount() -> void { PENDING("the battle screen"); }
auto WinRequestStatic::InitRemainTurnCount() -> void { PENDING("the battle screen"); }
auto WinRequestStatic::InitEnemyTrapTrigger() -> void { PENDING("the battle screen"); }
auto WinRequestStatic::AddEnemyTrapTrigger() -> void { PENDING("the battle screen"); }
auto WinRequestStatic::InitInfiniteCount() -> void { PENDING("the battle screen"); }
// This overload takes the level number, the one above takes none. Where the method is named
// without a call, as in a member list, the signature has to be given to pick one.
auto WinRequestStatic::InitInfiniteCount(uint32_t) -> void { PENDING("the battle screen"); }
// The 0 is not read from m_uiInfiniteCount, which starts at 1.
auto WinRequestStatic::GetInfiniteCount() const -> uint32_t { PENDING("the battle screen"); return {}; }
// The header's class holds a level row that may be empty, so callers have to reckon with 0 as the
// answer for no level.
auto WinRequestStatic::GetLevelID() const -> uint32_t { PENDING("the battle screen"); return {}; }
auto WinRequestStatic::Awake() -> void { PENDING("the battle screen"); }
// Private in its class, yet it needs a definition like any other member that is called. Text is
// taken by pointer, so a forward declaration is enough for the signature.
auto WinRequestStatic::SetLine(Text*, const std::string&) -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::Init(uint32_t) -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::AutoCloseWordPanel() -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::CloseWordPanel() -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::ShowImagePanel() -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::UpdateIconShow() -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::CloseImagePanel() -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::AutoCloseRoot() -> void { PENDING("the battle screen"); }
auto WinRequestPanelStatic::Awake() -> void { PENDING("the battle screen"); }
auto WinRequestDefeatStatic::Init(uint32_t) -> void { PENDING("the battle screen"); }
auto WinRequestDefeatStatic::Show() -> void { PENDING("the battle screen"); }
auto WinRequestDefeatStatic::Close() -> void { PENDING("the battle screen"); }
auto WinRequestDefeatStatic::Awake() -> void { PENDING("the battle screen"); }
// These lists name the class, then its base, then the members, if it has any to list. A name given
// here must exist in the class, so renaming a field in the header means changing it here as well.
MEMBERS(HeroCommonInfo, Component, m_MountPoint)
MEMBERS(EntityStateMgr, Component, m_Exit)
MEMBERS(LookAtMainCamera, Component)
MEMBERS(HeroDetailPickInfoUnit, Component, m_Box)
