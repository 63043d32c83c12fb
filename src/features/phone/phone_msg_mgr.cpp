/*
 * Lists the chats and calls of the phone, one list each for the Hero, Group and Call tabs. Awake
 * builds the lists from the counts in PhoneMgr and the recorded unlocks, and Show fills the rows
 * from the list that PhoneMgr's curState selects. A click goes from the row to OnSelected, which
 * opens the call panel, or moves the selection and opens the chat. Rows and chapters share their
 * indices, so a chapter replaced in a row must be replaced in the list as well.
 */
#include "features/phone/phone_msg_mgr.h"

#include <set>

#include "account/account_data.h"
#include "engine/text.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/bond_awards.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/phone_call_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_script.h"
#include "foundation/device_info.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

using Chapter = PhoneMsgMgr::Chapter;
using Chapters = PhoneMsgMgr::Chapters;

constexpr size_t kShownUnits = 10;
constexpr float kNotch = 88;

// The one that was unlocked last comes first, and those that aren't recorded yet come last.
void SortByUnlock(Chapters& chapters) {
  std::unordered_map<uint32_t, int64_t> places;
  if (const auto& phone = Player().RoleInfo->dialogInfo)
    for (const auto& record : phone->chapters) places.try_emplace(record->id, int64_t(places.size()) + 1);
  std::ranges::stable_sort(chapters, std::greater(), [&](Chapter chapter) {
    const int64_t* place = Find(places, chapter->m_uId);
    return place ? *place : 0;
  });
}

}  // namespace

void PhoneMsgItem::Init(Chapter data) {
  const ePhoneState tab = PhoneMgr::Instance()->curState;
  // Set before the calls below, which read the hero, group and marks from it. The row may have
  // shown another chapter before, so each part is either set or hidden anew.
  curChapterData = data;
  SwitchSelectState(false);
  SetShown(heroIconObj, tab != ePhoneState::Group);
  SetShown(groupIconObj, tab == ePhoneState::Group);
  SetShown(intimacyObj, tab != ePhoneState::Group);
  SetShown(audioIconObj, tab == ePhoneState::Call);
  SetNewTip();
  if (tab == ePhoneState::Group) {
    const auto group = PhoneTables().GetGroupTalkData(data->m_uGroupId);
    // A group that isn't in the table gives an empty name and no member icons.
    const List<uint32_t> members = group ? group->m_ListHeroIdList : List<uint32_t>();
    SetText(nameText, group ? group->m_strName : "");
    ShowEach(headIconImageList, members,
             [](Image& icon, uint32_t hero, size_t) { SetPicture(&icon, PhonePicture(hero)); });
  } else {
    SetPicture(headIconImage, PhonePicture(data->m_uHeroId));
    UpdateHeroNickName();
    UpdateHeroIntimacy();
  }
  UpdateSpecialGiftTip();
  // A call has no latest line to preview, so its title stands there.
  tab == ePhoneState::Call ? SetText(msgText, data->m_strTitle) : UpdateMsgContent();
}

void PhoneMsgItem::SetChapter(Chapter data) {
  curChapterData = data;
  UpdateMsgContent();
}

void PhoneMsgItem::UpdateHeroNickName() { SetText(nameText, PhoneName(curChapterData->m_uHeroId)); }

void PhoneMsgItem::UpdateHeroIntimacy() {
  const Intimacy intimacy = IntimacyOf(curChapterData->m_uHeroId);
  SetText(intimacyPointText, std::to_string(intimacy.Level()));
  itimacyProgressImage->SetFill(intimacy.Progress());
}

void PhoneMsgItem::SetNewTip() {
  const PhoneMgr& phone = *PhoneMgr::Instance();
  SetShown(newTipObj, phone.marks.HasNewChapterTip(phone.curState, *curChapterData));
}

void PhoneMsgItem::UpdateSpecialGiftTip() {
  const auto profile = PhoneProfileStaticDataSingleton::Instance()->GetStaticData(curChapterData->m_uHeroId);
  // Shown only in the Hero tab, when the player holds at least one of the items that raise this
  // hero's intimacy. A hero without a profile has no such tip.
  SetShown(specialGiftTip, PhoneMgr::Instance()->curState == ePhoneState::Hero && profile &&
                               std::ranges::any_of(profile->m_ListIntimacyItem,
                                                   [](uint32_t gift) { return Player().GetItemCount(gift) > 0; }));
}

void PhoneMsgItem::UpdateMsgContent() { SetMsgContent(LatestLine(*curChapterData)); }

void PhoneMsgItem::SetMsgContent(const std::string& content) {
  // Ten units are shown as they are; eleven are cut to the first ten and get the dots.
  SetText(msgText, CountUnits(content) > kShownUnits ? CutUnits(content, 0, kShownUnits) + "..." : content);
}

void PhoneMsgItem::SwitchSelectState(bool isSelect) {
  SetShown(selectObj, isSelect);
  // The preview gives way to the selection mark, as the chat itself is open then.
  SetShown(msgText, !isSelect);
}

void PhoneMsgItem::OnClick() { PhoneMsgMgr::Instance()->OnSelected(*this); }

void PhoneMsgCanvas::Awake() {
  if (!DeviceInfoGetter::Instance()->isIphoneX()) return;
  RectPlace place = object()->rect();
  // With the pivot in the middle, moving by half of what the width loses keeps the right edge in
  // place and brings the left edge in by the whole kNotch.
  place.position.x += kNotch / 2;
  place.size_delta.x -= kNotch;
  object()->SetRect(place);
}

void PhoneMsgMgr::Awake() {
  SetInstance(this, false);
  // The three methods append to their lists, so running them twice would double the rows.
  // PhoneMgr's counts must be filled before this.
  ListHeroes();
  ListGroups();
  ListCalls();
}

void PhoneMsgMgr::ListHeroes() {
  // Gathers heroes with ordinary chats and heroes with bond chapters. The set gives a hero who has
  // both a single row.
  std::set<uint32_t> heroes;
  for (const auto& [hero, count] : PhoneMgr::Instance()->m_mapHeroChapterUnlockCount) heroes.insert(hero);
  for (const auto& [hero, chapters] : PhoneTables().m_mapHeroFetterDataList) heroes.insert(hero);
  for (uint32_t hero : heroes) {
    const Chapters& bonds = PhoneTables().GetHeroFetterChapterList(hero);
    // Searches from the end for the newest bond chapter that is unlocked, which goes before the
    // ordinary chats: with the first two of three unlocked, the row gets the second.
    const auto bond = std::find_if(bonds.rbegin(), bonds.rend(),
                                   [](Chapter chapter) { return IsPhoneChapterUnlocked(chapter->m_uId); });
    // Adds a count of 0 for a hero known only by bond chapters. Such a hero gets no row until a
    // bond chapter is unlocked, and the check below keeps count - 1 from wrapping.
    const uint32_t count = PhoneMgr::Instance()->m_mapHeroChapterUnlockCount[hero];
    if (bond != bonds.rend())
      m_heroes.chapters.push_back(*bond);
    else if (count > 0)
      m_heroes.chapters.push_back(PhoneTables().GetHeroChapterList(hero)[count - 1]);
  }
  SortByUnlock(m_heroes.chapters);
}

void PhoneMsgMgr::ListGroups() {
  // A group has one row, for its newest unlocked chapter: a count of 2 takes index 1.
  for (const auto& [group, count] : PhoneMgr::Instance()->m_mapGroupChapterUnlockCount)
    if (count > 0) m_groups.chapters.push_back(PhoneTables().GetGroupChapterList(group)[count - 1]);
  SortByUnlock(m_groups.chapters);
}

void PhoneMsgMgr::ListCalls() {
  for (const auto& [hero, count] : PhoneMgr::Instance()->m_mapCallChapterUnlockCount) {
    const Chapters& calls = PhoneTables().GetCallChapterList(hero);
    // Unlike chats, each unlocked call has a row of its own: a count of 2 out of 11, 12, 13 adds
    // 11 and 12. The count must not exceed the length of the list.
    m_calls.chapters.insert(m_calls.chapters.end(), calls.begin(), calls.begin() + count);
  }
  // Bond calls aren't part of that count, so the records tell which of them are unlocked.
  for (Chapter call : PhoneTables().m_ListCallFetterChapterData)
    if (IsPhoneChapterUnlocked(call->m_uId)) m_calls.chapters.push_back(call);
  SortByUnlock(m_calls.chapters);
}

PhoneMsgMgr::Tab& PhoneMsgMgr::CurTab() {
  const ePhoneState state = PhoneMgr::Instance()->curState;
  // Whatever isn't Hero or Group falls to the calls, so this is meant for the three tabs that have
  // a list.
  return state == ePhoneState::Hero ? m_heroes : state == ePhoneState::Group ? m_groups : m_calls;
}

void PhoneMsgMgr::Show(bool show) {
  if (!show) return SetShown(rootCanvas.get(), false);
  if (!rootCanvas.Open(object())) return;
  SetShown(rootCanvas.get(), true);
  const Tab& tab = CurTab();
  SetShown(rootCanvas->emptyTip, tab.chapters.empty());
  FillCells(rootCanvas->msgItemList, tab.chapters.size(),
            [&](PhoneMsgItem& item, size_t i) { item.Init(tab.chapters[i]); });
  // Filling has cleared the look of every row in use, so the tab's remembered selection is put
  // back and its chat opened again.
  if (!tab.selected) return;
  rootCanvas->msgItemList[*tab.selected]->SwitchSelectState(true);
  PhoneChatMgr::Instance()->Show(true, tab.chapters[*tab.selected]);
  // Drawn once more after the chat has opened, in case that changed the marks.
  rootCanvas->msgItemList[*tab.selected]->SetNewTip();
}

void PhoneMsgMgr::Redraw() {
  for (const auto& item : rootCanvas->msgItemList)
    if (item->curChapterData) item->UpdateSpecialGiftTip();
}

void PhoneMsgMgr::OnSelected(PhoneMsgItem& item) {
  const Chapter chapter = item.curChapterData;
  // A call opens a panel instead of becoming the selected row, so the selection and the chat are
  // left alone.
  if (chapter->m_bIsCall) {
    PhoneCallMgr::Instance()->ShowCallPanel(chapter, false);
    return item.SetNewTip();
  }
  const auto before = GetCurSelectedItem();
  item.SwitchSelectState(true);
  // Selecting the row takes its mark away unless a bond award still waits for the hero.
  SetShown(item.newTipObj, CheckHeroFetterAward(chapter->m_uHeroId));
  // A click on the row that is selected already must not open its chat anew.
  if (before == &item) return;
  if (before) {
    before->SwitchSelectState(false);
    // The row left behind previews the last line of its chat. This has to be read before Show
    // below puts another chat in its place.
    before->SetMsgContent(PhoneChatMgr::Instance()->lastChatContent);
  }
  const auto& items = rootCanvas->msgItemList;
  // Finds the row by its address; its index is also that of the chapter in the tab's list.
  CurTab().selected = size_t(std::ranges::find(items, &item, &Live<PhoneMsgItem>::get) - items.begin());
  PhoneChatMgr::Instance()->Show(true, chapter);
}

Live<PhoneMsgItem> PhoneMsgMgr::GetCurSelectedItem() {
  const auto& selected = CurTab().selected;
  // Null while the screen is closed or nothing is selected, so callers have to check.
  return rootCanvas && selected ? rootCanvas->msgItemList[*selected] : nullptr;
}

void PhoneMsgMgr::UpdateSingleItemNickName(uint32_t heroId) {
  if (!rootCanvas) return;
  // Goes through all rows, since a hero may have several in the Call tab.
  for (const auto& item : rootCanvas->msgItemList)
    if (item->curChapterData && item->curChapterData->m_uHeroId == heroId) item->UpdateHeroNickName();
}

void PhoneMsgMgr::SetItemChapterData(Chapter data) {
  const auto item = GetCurSelectedItem();
  if (!item) return;
  // Show fills the rows from this list, so changing just the row would bring the old chapter back
  // with the next change of tab. The order stays, which keeps the selected index right.
  CurTab().chapters[*CurTab().selected] = data;
  item->SetChapter(data);
  SetShown(item->newTipObj, false);
}

void PhoneMsgMgr::ShowSingleHeroChatOrCall(Chapter pcs) {
  if (!rootCanvas) return;
  Chapters& chapters = CurTab().chapters;
  auto row = std::ranges::find(chapters, pcs);  // of calls, a hero may have several
  // A chapter that isn't listed yet takes over the first row of the same hero, as when a newer
  // chat replaces an older one. Without such a row nothing happens, for the list isn't extended
  // here.
  if (row == chapters.end())
    row = std::ranges::find_if(chapters, [&](Chapter chapter) { return chapter->m_uHeroId == pcs->m_uHeroId; });
  if (row == chapters.end()) return;
  *row = pcs;
  PhoneMsgItem& item = *rootCanvas->msgItemList[size_t(row - chapters.begin())];
  item.Init(pcs);
  // Goes through the same path as a click by the player, after Init has given the row its chapter.
  item.OnClick();
}

MEMBERS(PhoneMsgItem, Component, curChapterData, nameText, msgText, intimacyPointText, itimacyProgressImage,
        headIconImage, selectObj, newTipObj, specialGiftTip, audioIconObj, heroIconObj, groupIconObj, intimacyObj,
        headIconImageList, OnClick, Init, UpdateHeroNickName, UpdateHeroIntimacy, SetNewTip, UpdateSpecialGiftTip,
        UpdateMsgContent, SetMsgContent, SwitchSelectState)
MEMBERS(PhoneMsgCanvas, Component, emptyTip, msgItemList)
MEMBERS(PhoneMsgMgr, Component, rootCanvas, Show, GetCurSelectedItem, UpdateSingleItemNickName, SetItemChapterData,
        ShowSingleHeroChatOrCall, OnSelected)
