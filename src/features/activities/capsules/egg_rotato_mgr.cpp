/*
 * Runs the capsule machine's screen, from the button to the prize. Work_OnClick checks the coins,
 * raises m_bDoingAnim and sends the request; OnProcess keeps the reply and starts the animation,
 * whose end calls AnimComplete to lower the flag, show the prize and refresh. While the flag is
 * up, Redraw does nothing and HoldSkin keeps a costume notice back, so the result isn't given away
 * early. Turns made, capsules left, price and final prize all derive from the flags of one
 * statistic. Init has to load the machine's row before any of these are asked for.
 */
#include "features/activities/capsules/egg_rotato_mgr.h"

#include "account/account_data.h"
#include "account/gains.h"
#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/draw_requests.h"
#include "engine/button.h"
#include "engine/draw_order.h"
#include "engine/preferences.h"
#include "engine/sprite.h"
#include "features/activities/activity_rules.h"
#include "features/heroes/look/hero_panel.h"
#include "features/rules/common_rule_panel.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/shop/shop_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "foundation/rendering/auto_gray_tool.h"
#include "net/protocol/hero.h"
#include "net/protocol/shop.h"
#include "net/protocol/statistics.h"
#include "tables/hero_skins.h"
#include "tables/items.h"
#include "tables/shop.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"
#include "ui/items/item_receive_mgr.h"

namespace {

constexpr uint32_t kMachine = 1, kSpecialEgg = 3;
constexpr const char* kDialogueSeenKey = "IsDialog";

// Null for an item that isn't a costume.
RowRef<SkinData> SkinOf(uint32_t item) {
  auto row = ItemRow(item);
  if (!row || row->m_eItemType != eItemType::skin) return nullptr;
  return HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(row->m_uiSkinID);
}

auto Eggs() { return ListOf(EggGachaStaticDataSingleton::Instance()->m_mapStaticData); }

}  // namespace

void EggContentItem::Show(const EggGachaData& egg, bool is_drawn) {
  auto item = ItemRow(egg.m_uiResultID);
  m_Item->Init(egg.m_uiResultID, std::to_string(egg.m_uiResultNum), "");
  // A result without an item row gets an empty name.
  SetText(m_TextName, item ? item->m_strName : "");
  SetShown(m_ImgSpecial, egg.m_uiSpecial == kSpecialEgg);
  m_AGTool->AutoGray(is_drawn, is_drawn);
}

void EggPrize::Show(uint32_t itemId, std::string count) {
  auto skin = SkinOf(itemId);
  // Set to 0 for an item too, so a cell that is filled again doesn't keep the costume it showed
  // before.
  skinId = skin ? skin->m_skinID : 0;
  SetShown(skinObj, bool(skin));
  SetShown(item, !skin);
  if (!skin) return item->Init(itemId, std::move(count), "");
  SetPicture(skinIcon, HeroIconMgr::GetSprite_Small_Skin(skinId));
  SetText(skinNameText, skin->m_strDisplayName);
}

void EggPrize::OnSkinClick() { ShopMgr::Instance()->ShowSkinModelPanel(skinId, true); }

// The constructor and destructor are defined here, where the two message types that the panel
// refers to are complete; the header only declares them.
EggActivityPanel::EggActivityPanel() = default;
EggActivityPanel::~EggActivityPanel() = default;

bool EggActivityPanel::IsItemGachad(uint32_t i) const { return HasStatisticFlag(Protocol::GashaponExInfo, i); }
// Capsules use flags 0 to the maximum less one, and the final prize uses the next: with 20
// capsules, flags 0 to 19 and then 20. HasStatisticFlag reads 32 bits, so a machine can hold at
// most 31 capsules.
bool EggActivityPanel::IsGotTotalAward() const { return IsItemGachad(m_EggRotatoData->m_uiMaxNum); }
// Can't wrap below zero, as GetCurGachaCount looks at no more than the maximum number of flags.
uint32_t EggActivityPanel::GetRemainGachaCount() const { return m_EggRotatoData->m_uiMaxNum - GetCurGachaCount(); }

uint32_t EggActivityPanel::GetCurGachaCount() const {
  uint32_t count = 0;
  for (uint32_t i = 0; i < m_EggRotatoData->m_uiMaxNum; ++i) count += IsItemGachad(i);
  return count;
}

uint32_t EggActivityPanel::PriceOfTurn(uint32_t made) const {
  const auto& prices = m_EggRotatoData->m_ListCoinNum;
  // The number of turns made is the index of the next price: prices[0] is for the first turn. A
  // turn past the end of the list costs 0.
  return made < prices.size() ? prices[made] : 0;
}

void EggActivityPanel::Init() {
  m_EggRotatoData = EggRotatoStaticDataSingleton::Instance()->GetStaticData(kMachine);
  // Stops before anything below reads the row; the screen then stays as the template left it.
  if (!m_EggRotatoData) return DebugOutput::LogError("EggActivityPanel Init null == m_EggRotatoData");
  BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_Egg");
  // The introduction plays once: the mark is kept in the preferences, so reopening the screen
  // doesn't repeat it.
  if (m_EggRotatoData->m_uiDialogID != 0 && Preferences().GetInt(kDialogueSeenKey) == 0) {
    DialogMgr::Instance()->Show(m_EggRotatoData->m_uiDialogID, nullptr, false);
    Preferences().SetInt(kDialogueSeenKey, 1);
  }
  // Filled here and not in Refresh, because it depends on the tables alone and no turn changes it.
  SetSpecialInfo();
  Refresh();
}

void EggActivityPanel::Refresh() {
  SetCurrency();
  SetTotalAwardInfo();
  SetBottomInfo();
}

void EggActivityPanel::Update() { SetCurrency(); }

void EggActivityPanel::SetCurrency() {
  // Update calls this each frame, even when Init found no row, hence the test. It also keeps the
  // coins current during a turn, when Redraw is held back.
  if (m_EggRotatoData) SetText(m_TextEggCoin, std::to_string(Player().GetItemCount(m_EggRotatoData->m_uiCostID)));
}

void EggActivityPanel::SetTotalAwardInfo() {
  const uint32_t made = GetCurGachaCount(), most = m_EggRotatoData->m_uiMaxNum;
  // The final prize is due once every capsule is drawn and its own flag is still off, so the
  // button and the red dot go away with the claim.
  const bool is_claimed = IsGotTotalAward(), is_due = !is_claimed && made >= most;
  m_TotalAward->Show(m_EggRotatoData->m_uiTotalItem, "");
  SetShown(m_ImgGot, is_claimed);
  SetShown(m_BtnGet, is_due);
  SetShown(m_ImgRedPoint, is_due);
  SetShown(m_PercentObj, !is_claimed);
  // The casts keep this from being an integer division: 5 of 20 fills 0.25, not 0.
  m_ImgPercent->SetFill(float(made) / float(most));
  SetText(m_TextPercent,
          made < most ? LanguageText("Event01GachaItemGetCount", most - made) : LanguageText("StaticScriptText586"));
}

// The first costume, then the first two of the other prizes.
void EggActivityPanel::SetSpecialInfo() {
  auto prizes = EggGachaStaticDataSingleton::Instance()->GetBySpecial();
  const auto is_costume = [](auto egg) { return bool(SkinOf(egg->m_uiResultID)); };
  size_t costumes = 0, others = 0;
  // The counters are captured by reference, so they hold across the whole pass. From item,
  // costume, item, costume, item it keeps the first costume and the first two items; the stable
  // partition then moves the costume to the front without swapping the items.
  std::erase_if(prizes, [&](auto egg) { return is_costume(egg) ? ++costumes > 1 : ++others > 2; });
  std::ranges::stable_partition(prizes, is_costume);
  FillCells(m_SpecialPrizes, prizes.size(), [&](EggPrize& cell, size_t i) {
    cell.Show(prizes[i]->m_uiResultID, Format("x{0}", prizes[i]->m_uiResultNum));
  });
}

void EggActivityPanel::SetBottomInfo() {
  const uint32_t made = GetCurGachaCount();
  const bool is_empty = made >= m_EggRotatoData->m_uiMaxNum;
  ShowNum(GetRemainGachaCount());
  ShowFirst(m_EggsInside, GetRemainGachaCount());
  m_WorkContainer->AutoGray(is_empty, is_empty);
  // An empty machine takes no more presses, so Work_OnClick isn't reached from this button once no
  // capsule is left.
  m_BtnWork->SetInteractable(!is_empty);
  SetShown(m_CostContainer, !is_empty);
  SetText(m_TextCurGachaItemCount, std::to_string(PriceOfTurn(made)));
}

void EggActivityPanel::ShowNum(uint32_t n) {
  // Leading zeros are shown: 7 gives 0, 0, 7 and 345 gives 3, 4, 5. The hundreds are capped at 9
  // because each place has a single digit's picture.
  const uint32_t digits[] = {std::min(n / 100, 9u), n % 100 / 10, n % 10};
  for (size_t i = 0; i < m_ImgNums.size() && i < std::size(digits); ++i)
    SetPicture(m_ImgNums[i], SpriteMgr::Instance()->LoadSpriteBundleOrLocal(
                                 ProjectFolderDefine::m_strGacha + Format("pic_event_gashapon_{0}.png", digits[i])));
}

void EggActivityPanel::ShowItemBox() {
  const auto prizes = Eggs();
  FillCells(m_ListItemBoxUnit, prizes.size(),
            [&](EggContentItem& cell, size_t i) { cell.Show(*prizes[i], IsItemGachad(uint32_t(i))); });
  SetText(m_TextBoxRemainEgg,
          LanguageText("Event01GachaItemNowNum", GetRemainGachaCount(), m_EggRotatoData->m_uiMaxNum));
}

void EggActivityPanel::Work_OnClick() {
  // A second press before the turn has ended would otherwise send, and pay for, another turn.
  if (m_bDoingAnim) return;
  AudioManager::Instance()->PlaySound("Audio/UI/UI_EggButton");
  // Too few coins open the shop's offer instead. The flag isn't raised on this path, so the button
  // works again afterwards.
  if (Player().GetItemCount(m_EggRotatoData->m_uiCostID) < PriceOfTurn(GetCurGachaCount())) {
    auto coins = ShopStaticDataSingleton::Instance()->GetStaticData(m_EggRotatoData->m_uiShopID);
    if (!coins) return DebugOutput::LogError("EggActivityPanel Work_OnClick null == CurShopData");
    return HeroPanel::Instance()->LoadBuyShopGiftPanel(coins, false);
  }
  // Raised before sending, so that a costume notice arriving ahead of the reply is already held.
  // Clearing the old notice keeps an earlier turn's costume from being shown with this one.
  m_bDoingAnim = true;
  heroSkinUnlockNtf = nullptr;
  DrawRequests::GashaponExReq();
}

void EggActivityPanel::GetAward_OnClick() {
  // Holds back redraws and a costume notice as a turn does; OnProcess lowers the flag when the
  // reply comes.
  m_bDoingAnim = true;
  DrawRequests::SendGachaAwardReq();
}

void EggActivityPanel::Rule_OnClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::Gosha); }

void EggActivityPanel::EggContent_OnClick() {
  SetShown(m_ItemBoxContainer, true);
  ShowItemBox();
}

void EggActivityPanel::Back_OnClick() {
  // During a turn, Back only finishes the animation; another press is needed to leave the screen.
  if (mainSeq.IsRunning()) return mainSeq.Finish();
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Lobby);
  EggRotatoMgr::Instance()->DestroyCanvas();
}

void EggActivityPanel::OnProcess(Ref<Protocol::GashaponExRes> msg) {
  msgCached = msg;
  // A refused request has no animation to end it, so the flag is lowered here; left up, it would
  // block the next turn.
  if (msg->errorCode != 0) {
    m_bDoingAnim = false;
    return Refresh();
  }
  // Capsules are numbered from 1 to the maximum; a higher index is the final prize, which has no
  // capsule to roll out and is shown at once.
  if (msg->index > m_EggRotatoData->m_uiMaxNum) {
    m_bDoingAnim = false;
    ShowPrize();
    return SetTotalAwardInfo();
  }
  auto egg = EggGachaStaticDataSingleton::Instance()->GetStaticData(msg->index);
  // Kinds count from 1 and the arrays from 0. A kind of 0 or a missing row falls back to the
  // first. The clamp needs at least one entry in eggs, and EventGacha must be as long as eggs,
  // since both take the same index.
  const size_t kind = egg ? std::clamp<size_t>(egg->m_uiSpecial, 1, eggs.size()) : 1;
  DoEggAnim(eggs[kind - 1], EventGacha[kind - 1], Format("UI_EggCloud{0}", kind),
            int32_t(PriceOfTurn(std::max(GetCurGachaCount(), 1u) - 1)), m_EggRotatoData->m_bCanSkip);
}

// A turn tells its prize only when it ends.
void EggActivityPanel::Redraw() {
  if (!m_bDoingAnim) Refresh();
}

void EggActivityPanel::AnimComplete() {
  // The flag goes down before the prize is shown, so from here on redraws pass and a new costume
  // notice is no longer held.
  m_bDoingAnim = false;
  ResetAnimUI();
  ShowPrize();
  Refresh();
}

// Reads the reply that OnProcess stored, so it must not run before one has arrived.
void EggActivityPanel::ShowPrize() {
  const Gains prize =
      Gains().Diamond(msgCached->addDiamond).Gold(msgCached->addGold).Dust(msgCached->addDust).Add(msgCached->addItems);
  GachaResultMgr& results = *GachaResultMgr::Instance();
  // Taking the notice out empties the member, so a costume is presented once. With a costume, the
  // rewards follow in the separate window for received items; without one they go to the results
  // screen, merged.
  if (auto skin = std::exchange(heroSkinUnlockNtf, nullptr)) {
    results.ShowSkinBySkinId(skin->updateHero->heroInfo[0], skin->skinId);
    ShowReceived(prize);
  } else {
    results.Show(prize.MergedRewards());
  }
  AudioHelper::Instance()->LotteryEnd();
}

void EggRotatoMgr::Awake() { SetInstance(this, false); }

void EggRotatoMgr::DestroyCanvas() { rootCanvas.Close(); }

void EggRotatoMgr::Show() {
  // A screen that is already open is only brought forward. Init runs just after a successful
  // opening, so returning to an open screen doesn't restart its music or refill it.
  if (!rootCanvas.Raise() && rootCanvas.Open(object())) rootCanvas->Init();
}

bool EggRotatoMgr::HoldSkin(Ref<Protocol::HeroSkinUnlockNotify> notice) {
  // False leaves the notice with the caller. It is kept only while the screen is open and a turn
  // or the final prize is under way, because ShowPrize then presents it.
  if (!rootCanvas || !rootCanvas->m_bDoingAnim) return false;
  rootCanvas->heroSkinUnlockNtf = std::move(notice);
  return true;
}

MEMBERS(EggContentItem, Component, m_Item, m_TextName, m_ImgSpecial, m_AGTool)
MEMBERS(EggPrize, Component, skinObj, skinIcon, skinNameText, item, skinId, OnSkinClick)
MEMBERS(EggActivityPanel, Component, m_EggRotatoData, m_TextEggCoin, m_TextPercent, m_TextCurGachaItemCount,
        m_TextBoxRemainEgg, m_TotalAward, m_ImgRedPoint, m_ImgGot, m_PercentObj, m_BtnGet, m_BtnWork, m_ImgPercent,
        m_SpecialPrizes, m_ImgNums, m_ItemBoxContainer, m_ListItemBoxUnit, m_WorkContainer, m_CostContainer, m_Machine,
        m_Door, m_EggJumpToTop, m_BgDark, m_BtnClickSkipAnim, m_MaskDoor, m_ListTransCoin, m_EggsInside, eggs,
        EventGacha, m_bDoingAnim, resetEgg, GetRemainGachaCount, GetCurGachaCount, IsItemGachad, IsGotTotalAward, Init,
        Refresh, SetCurrency, SetTotalAwardInfo, SetSpecialInfo, SetBottomInfo, ShowNum, ShowItemBox, Work_OnClick,
        GetAward_OnClick, EggContent_OnClick, Rule_OnClick, Back_OnClick, AnimComplete, Skip_OnClick, ResetAnimUI,
        OnProcess, DoEggAnim)
MEMBERS(EggRotatoMgr, Component, rootCanvas, Show, DestroyCanvas, HoldSkin)
