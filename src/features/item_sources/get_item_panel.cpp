/*
 * Opens the screen with the sources of one item and fills it from the item's row. ShowPanel stores
 * the item and the number needed, opens the canvas, builds the sources and ends with
 * UpdateCurrentPanel, which can also run alone to renew the held number and the levels. The
 * screen's parts are reused from item to item: they are all hidden first, then the needed ones are
 * shown again.
 */
#include "features/item_sources/get_item_panel.h"

#include "account/account_data.h"
#include "engine/template.h"
#include "features/gates/unlock_set_helper.h"
#include "features/item_sources/get_item_canvas.h"
#include "foundation/debug_output.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Holding 3 of 5 gives "3/5" with the 3 in red, and 5 of 5 gives a plain "5/5". With no need, only
// the held number is shown.
std::string HeldText(uint32_t held, uint32_t need) {
  if (need == 0) return std::to_string(held);
  return Format(held < need ? "<color=#FE0503FF>{0}</color>/{1}" : "{0}/{1}", held, need);
}

// Moving each part to the end as its turn comes puts the parts in the order of the item's sources,
// whatever order the last item left.
void ShowLast(Component& part) {
  part.object()->SetActive(true);
  part.object()->SetAsLastSibling();
}

// InitDropDown expects a folded list: with the open flag still set, the click that unfolds a
// MainRepeat list would close it instead.
void ShowLevels(ScrollDropDown& list, const List<uint32_t>& levels, ComeOrigin source) {
  ShowLast(list);
  if (list.open) list.ButtonClick();  // as the last item left it
  list.InitDropDown(levels, source);
}

}  // namespace

void GetItemPanel::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { Hide(); });
}

void GetItemPanel::ShowPanel(uint32_t itemID, uint32_t itemNeed) {
  if (!ItemRow(itemID))
    return DebugOutput::LogError("There are no sources of the unknown item " + std::to_string(itemID));
  // Stored before the screen opens, because its callback, UpdateCurrentPanel, reads both.
  curItemID = itemID;
  curItemNeed = itemNeed;
  if (!rootCanvas.Open(object())) return;
  const ItemStaticData& item = *ItemRow(curItemID);
  SetText(rootCanvas->itemName, item.m_strName);
  rootCanvas->itemTop->Init(curItemID, "", "");
  ShowSources(item);
  UpdateCurrentPanel();
}

void GetItemPanel::UpdateCurrentPanel() {
  SetText(rootCanvas->itemOwned, HeldText(AccountData::Instance()->GetItemIncludeMoneyCount(curItemID), curItemNeed));
  for (auto& levels : {rootCanvas->itemDrop, rootCanvas->HardDropDown}) levels->Refresh();
}

void GetItemPanel::ShowSources(const ItemStaticData& item) {
  GetItemCanvas& screen = *rootCanvas.get();
  for (Object* part : screen.container->children()) part->SetActive(false);
  // A 0 is an unused place in the list. An empty list also counts as having no source.
  SetShown(screen.noSourceObj, std::ranges::all_of(item.m_ComeFrom, [](int32_t source) { return source == 0; }));
  size_t entries = 0;
  for (int32_t number : item.m_ComeFrom) {
    ComeOrigin source{number};
    // Both kinds share one fold-out list and the same levels. They differ in the header, and
    // MainRepeat starts unfolded.
    if (source == ComeOrigin::MainFirst || source == ComeOrigin::MainRepeat) {
      ShowLevels(*screen.itemDrop, item.m_LevelIDList, source);
    } else if (source == ComeOrigin::MainHard) {
      ShowLevels(*screen.HardDropDown, item.m_HardLevelIDList, source);
    } else if (number != 0) {
      // A copy is made only when all existing entries are in use: three features after an item
      // with two need one more.
      if (entries == screen.itemCompList.size())
        screen.itemCompList.push_back(Copy(*screen.itemCompBase->object(), screen.container)->Get<GetItemComp>());
      GetItemComp& entry = *screen.itemCompList[entries++];
      ShowLast(entry);
      entry.InitNotCombat(source);
    }
  }
}

void GetItemPanel::RefreshLayout() {
  if (rootCanvas) rootCanvas->container->Get<LayoutGroup>()->LayOut();
}

void GetItemPanel::Hide() { rootCanvas.Close(); }

bool GetItemPanel::CheckOpen(BtnUnlockType eType) {
  return UnlockSetHelper::CheckIsOpenWithTip(UnlockSetStaticDataSingleton::Instance()->GetStaticData(int32_t(eType)));
}

MEMBERS(GetItemPanel, Component, rootCanvas, curItemID, curItemNeed, ShowPanel, UpdateCurrentPanel, RefreshLayout, Hide,
        Handle, HandleMainTask, GotoMap, CheckOpen, OnLiaoLiClick)
