/*
 * Binds widgets to states or items, writes their counts and passes taps on. UpdateData binds the
 * template's states on its first run, signs the bar in with GameCommonMgr and fills all counts. A
 * widget asks FindCurrencyState for its count, cap and actions, and falls back on its item and
 * clickEvnet where the state has none. The state at an index of currencyStateList belongs to the
 * widget at that index of currencyItemList, so both lists must keep the same order even when the
 * widgets move on screen.
 */
#include "lobby/currency/game_common_unit.h"

#include "account/account_data.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/format.h"
#include "engine/particles.h"
#include "engine/template.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/mail/mail_box_mgr.h"
#include "features/settings/config_mgr.h"
#include "features/shop/shop_mgr.h"
#include "features/situation.h"
#include "foundation/debug_output.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/item_label.h"
#include "tables/items.h"
#include "ui/fill.h"

namespace {

using State = CommmonCurrencyState;

constexpr uint32_t kShenWuItem = 93;

// A sort key: Diamond, Gold and a third state have the keys 2, 1 and 0, and so end up as the third
// state, Gold, Diamond.
int PlaceInBar(State state) { return state == State::Diamond ? 2 : state == State::Gold ? 1 : 0; }

// Gold and diamonds stand at the end of every bar, whatever the order in which its screen names them.
void Arrange(List<Live<GameCommonCurrencyItem>> widgets) {
  if (widgets.empty()) return;
  size_t place = widgets[0]->object()->SiblingIndex();
  for (const auto& widget : widgets) place = std::min(place, widget->object()->SiblingIndex());
  // This sorts the function's own copy; currencyItemList keeps the order that pairs it with
  // currencyStateList. Being stable, the sort leaves states with equal keys as they were.
  std::ranges::stable_sort(widgets, {}, [](const auto& widget) { return PlaceInBar(widget->curState); });
  for (const auto& widget : widgets) widget->object()->SetSiblingIndex(place++);
}

}  // namespace

void GameCommonCurrencyItem::Init(State state) {
  curState = state;
  const CurrencyStateInfo* info = FindCurrencyState(state);
  if (info) itemId = info->item();
  SetShown(addBtnObj, info && info->shows_add);
  ShowItemLabel(itemId, iconImage, nameText);
  ShowEffect(ShenWuEffect, kShenWuItem, "VFX/Prefabs/UI/ShenWU.prefab");
  ShowEffect(ZuanShiEffect, kDiamondItem, "VFX/Prefabs/UI/ZuanShi.prefab");
  TakeTapsIfUseful();
}

void GameCommonCurrencyItem::Init(uint32_t id, std::function<void(int32_t)> click) {
  if (BindItem(id)) clickEvnet = std::move(click);
  TakeTapsIfUseful();
  UpdateCount();
}

void GameCommonCurrencyItem::Init(uint32_t id, std::function<void()> add) {
  if (BindItem(id)) SetAddEvent(std::move(add));
  TakeTapsIfUseful();
  UpdateCount();
}

bool GameCommonCurrencyItem::BindItem(uint32_t id) {
  if (id == itemId) return false;
  if (itemId == 0) object()->SetActive(true);  // the bar hides a widget that has no item
  itemId = id;
  // The former state must go, or its count and tap would win over those of the item.
  curState = State::None;
  ShowItemLabel(itemId, iconImage, nameText);
  return true;
}

void GameCommonCurrencyItem::ShowEffect(Live<Object>& effect, uint32_t of_item, const char* path) {
  if (itemId == of_item && !effect) {
    Ref<Template> original = LoadTemplate(path);
    if (!original) return;
    effect = original->Make(object()->FindChild("Image"));
    if (const Canvas* canvas = object()->FindAbove<Canvas>())
      for (ParticleRenderer* renderer : effect->AllBelow<ParticleRenderer>()) {
        renderer->m_sortingLayer = canvas->m_sortingLayer;
        // Adding to the canvas's order keeps the effect's parts in order among themselves: parts
        // at 0 and 2 under a canvas at 10 come to 10 and 12. This runs once per effect, as a
        // second pass would add the 10 again.
        renderer->m_sortingOrder += canvas->SortingOrder();
      }
  }
  SetShown(effect, itemId == of_item);
}

// A widget without an action has its button disabled, so that the keyboard skips it.
void GameCommonCurrencyItem::TakeTapsIfUseful() {
  const CurrencyStateInfo* info = FindCurrencyState(curState);
  if (auto button = Get<Button>()) button->SetEnabled((info && info->tap) || clickEvnet);
}

void GameCommonCurrencyItem::UpdateCount() {
  const CurrencyStateInfo* info = FindCurrencyState(curState);
  // A count function of the state goes before the account's item count; a cap adds its part, as in
  // 30/120.
  int64_t count = info && info->count ? info->count() : AccountData::Instance()->GetItemCount(itemId);
  UpdateCount(info && info->cap ? Format("{0}/{1}", count, info->cap()) : std::to_string(count));
}

void GameCommonCurrencyItem::UpdateCount(std::string_view text) { SetText(countText, text); }

void GameCommonCurrencyItem::SetAddEvent(std::function<void()> action) {
  if (action) addBtnObj->Get<Button>()->m_click.Add(std::move(action));
}

void GameCommonCurrencyItem::OnAddClick() {
  if (const CurrencyStateInfo* info = FindCurrencyState(curState); info && info->add) info->add();
}

void GameCommonCurrencyItem::OnClick() {
  // The state's tap goes first, and clickEvnet has its turn only without one. Its argument is the
  // place among the siblings, which Arrange may have changed, so it isn't an index into
  // currencyItemList.
  if (const CurrencyStateInfo* info = FindCurrencyState(curState); info && info->tap)
    info->tap();
  else if (auto click = clickEvnet)  // a copy, since the call may replace clickEvnet
    click(int32_t(object()->SiblingIndex()));
}

uint32_t GameCommonCurrencyItem::ItemId() const { return itemId; }

void GameCommonUnit::UpdateData() {
  Init();
  GameCommonMgr::Instance()->CheckInMgrList(this);
  UpdateCurrencyData(true, State::None);
  UpdateMailTip();
}

void GameCommonUnit::Init() {
  if (std::exchange(hasInit, true)) return;
  // A screen may have chosen other states before its first UpdateData.
  if (currencyStateList.empty()) {
    // With Gold, None and Diamond in the template the list becomes Gold, Diamond. They go to the
    // first two widgets, and a third without an item is hidden below.
    List<State> states{currencyState1, currencyState2, currencyState3};
    std::erase(states, State::None);
    Bind(states);
  }
  for (const auto& widget : currencyItemList)
    if (widget->curState == State::None && widget->itemId == 0) SetShown(widget, false);
}

void GameCommonUnit::Bind(const List<State>& states) {
  currencyStateList = states;
  if (states.size() > currencyItemList.size()) {
    DebugOutput::LogError(Format("the bar {0} has no room for {1} amounts", name(), states.size()));
    // Four states on a bar of three widgets lose the last one. The loop below runs over the
    // shortened list, so it stays within both.
    currencyStateList.resize(currencyItemList.size());
  }
  for (size_t i = 0; i < currencyStateList.size(); ++i) currencyItemList[i]->Init(states[i]);
  Arrange(currencyItemList);
}

void GameCommonUnit::UpdateCurrencyData(bool isAllUpdate, State state) {
  if (isAllUpdate) {
    for (const auto& widget : currencyItemList) widget->UpdateCount();
  } else if (auto shown = std::ranges::find(currencyStateList, state); shown != currencyStateList.end()) {
    currencyItemList[size_t(shown - currencyStateList.begin())]->UpdateCount();
  }
  // Listeners run even when the changed state isn't on this bar.
  extraInfoUpdateEvent();
}

void GameCommonUnit::UpdateMailTip() {
  if (!m_MailTipIcon) return;
  const AccountData& player = *AccountData::Instance();
  m_MailTipIcon->SetActive(!InForcedTutorial() && player.systemItemMailCount + player.seasonItemMailCount > 0);
}

void GameCommonUnit::FliterCurrencyDisplay(const List<State>& states) {
  // An empty list goes on to ShowFirst even when nothing is bound yet; otherwise it would pass for
  // unchanged and the widgets would stay as they are.
  if (!states.empty() && std::ranges::is_permutation(states, currencyStateList)) return;
  Bind(states);
  for (size_t i = 0; i < currencyStateList.size(); ++i) currencyItemList[i]->UpdateCount();
  ShowFirst(currencyItemList, currencyStateList.size());
}

void GameCommonUnit::SetIndexVisible(int32_t index, bool visible) {
  SetShown(currencyItemList[size_t(index)], visible);
}

void GameCommonUnit::AddListener(const Entity* owner, ExtraCommonInfoUpdateHandler handler) {
  // An owner that is known already is turned away here, so a screen can call this at each opening
  // without its handler running twice per refresh.
  if (std::ranges::find(m_listening, owner, &Live<const Entity>::get) != m_listening.end()) return;
  m_listening.push_back(owner);
  extraInfoUpdateEvent.Add(owner, std::move(handler));
}

void GameCommonUnit::OnConfigClick() { ConfigMgr::Instance()->ShowPanel(); }
void GameCommonUnit::OnBagClick() { BagMgr::Instance()->Show(); }
void GameCommonUnit::OnMailClick() { MailBoxMgr::Instance()->Show(true); }
void GameCommonUnit::ShowShop() {
  if (auto shop = ShopMgr::Instance()) shop->Show(true);
}

MEMBERS(GameCommonCurrencyItem, Component, iconImage, countText, nameText, addBtnObj, curState, clickEvnet, itemId,
        ShenWuEffect, ZuanShiEffect, (Init, void(CommmonCurrencyState)), (UpdateCount, void()), SetAddEvent, OnAddClick,
        OnClick, ItemId)
MEMBERS(GameCommonUnit, Component, m_MailTipIcon, currencyState1, currencyState2, currencyState3, currencyItemList,
        extraInfoUpdateEvent, hasInit, currencyStateList, UpdateData, Init, UpdateCurrencyData, UpdateMailTip,
        FliterCurrencyDisplay, SetIndexVisible, AddListener, OnConfigClick, OnMailClick, OnBagClick, ShowShop)
