// Using an item of the bag. Books, pages and titles arrive in notifications of their own.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/growth/bag/gift_selection.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "net/protocol/item.h"
#include "net/protocol/shop.h"
#include "tables/backgrounds.h"
#include "tables/items.h"
#include "tables/names.h"
#include "ui/items/item_receive_mgr.h"

namespace ItemUseAnswers {
namespace {

// The border belongs to the icons: ShowIcon tests for greater, so 99 is a head icon and 100 is the
// first frame.
constexpr uint32_t kLastHeadIcon = 99;  // higher ids are frames

// Treats a null change like an empty one, so callers may read the first item after a true result.
bool ListsItems(const Ref<Protocol::OperateItem>& change) { return change && !change->items.empty(); }

// The icon, frame or background that the item unlocks.
uint32_t UnlockedBy(uint32_t item) {
  // The unlock fields of the answer serve only as flags; the id itself comes from the table row of
  // the used item. An item without a row gives 0.
  auto row = ItemRow(item);
  return row ? row->m_uiParameter1 : 0;
}

// A gift of cards or fragments brings nothing else.
bool BringsStamina(const Ref<Protocol::TreasureResult>& treasure) {
  // Also false for a null treasure, which lets UseItemRes read the stamina right after this test.
  return treasure && !ListsItems(treasure->addScroll) && !ListsItems(treasure->addFragment);
}

// Expects a treasure that isn't null. One screen is chosen, in a fixed order: cards, then
// fragments, then the general result. A treasure with both cards and fragments shows the first
// card alone.
void ShowTreasure(const Ref<Protocol::TreasureResult>& treasure) {
  GiftSelectionMgr::Instance()->Close();
  if (ListsItems(treasure->addScroll))
    return GachaResultMgr::Instance()->ShowScroll(treasure->addScroll->items[0]->itemId);
  if (ListsItems(treasure->addFragment)) return BagMgr::GetItemRes(treasure->addFragment);
  GachaResultMgr::Instance()->Show(treasure, eLotteryType::None, false);
}

void ShowIcon(uint32_t id) {
  auto row = ProfileIconRow(id);
  // An id without a row is passed over silently.
  if (!row) return;
  const std::string path = ProjectFolderDefine::m_strProfileIcon + row->m_strResourceID + ".png";
  GachaResultMgr& reveal = *GachaResultMgr::Instance();
  id > kLastHeadIcon ? reveal.ShowHeadFrame(path, row->m_strName) : reveal.ShowHeadIcon(path, row->m_strName);
}

void ShowBackground(uint32_t id) {
  if (auto row = BackgroundStaticDataSingleton::Instance()->GetStaticData(id))
    GachaResultMgr::Instance()->ShowBackground(
        ProjectFolderDefine::m_strBackgroundDrawing + row->m_strImageName + ".jpg", LanguageText(row->m_strNameKey));
}

// The tests don't exclude one another, so one answer can open several screens. The bag's manager
// must exist, because the last line uses it without a test.
void ShowUse(const Protocol::UseItemRes& answer) {
  if (answer.updateHero && !answer.updateHero->heroInfo.empty())
    GachaResultMgr::Instance()->ShowSkin(answer.updateHero->heroInfo[0], answer.itemId);
  if (ListsItems(answer.addScroll)) GachaResultMgr::Instance()->ShowScroll(answer.addScroll->items[0]->itemId);
  if (answer.treasureResult) ShowTreasure(answer.treasureResult);
  if (answer.unlockIocn != 0) ShowIcon(UnlockedBy(answer.itemId));
  if (answer.unlockBackground != 0) ShowBackground(UnlockedBy(answer.itemId));
  BagMgr::Instance()->UseItemRes();
}

}  // namespace

void UseItemRes(const Protocol::UseItemRes& answer) {
  if (Refusal refusal{answer})
    return refusal.IfLost(&GiftSelectionMgr::Close).IfLost(&BagMgr::UseItemRes).Hint("ScriptText016");
  // Diamonds and gold are applied apart from the rest, so that ShowReceived gets just these.
  // Cards, heroes and treasures have their own screens in ShowUse.
  ShowReceived(Gains().Diamond(answer.diamond).Gold(answer.addGold).Apply());
  const auto& treasure = answer.treasureResult;
  // All of the account's changes are made before any of these screens opens, and they are made
  // even if the lobby isn't there to show them.
  Gains().Add(answer.opItem).Add(answer.updateHero).Add(answer.addScroll).Add(treasure).Apply();
  if (BringsStamina(treasure)) Gains().Stamina(treasure->addStamina).Apply();
  if (answer.unlockIocn != 0) Gains().Icon(UnlockedBy(answer.itemId)).Apply();
  if (BagMgr::Instance()) ShowUse(answer);  // the lobby is there, and with it the screens that reveal things
}

const RouteTable<"ItemUseAnswers"> kRoutes = {
    ROUTE(PID_USE_ITEM_RES, Lobby, EndsWait, UseItemRes),
};

}  // namespace ItemUseAnswers
