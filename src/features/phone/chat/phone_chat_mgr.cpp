/*
 * Plays a chapter as a routine over sequenceIdList, a working copy of the chapter's list that
 * grows as replies and thanks are added. InitChatItem walks the list, InitHeroChatItem types out
 * the bubbles, and TakeReply matches recorded replies to choices by their order. At a choice
 * without a reply the routine ends; the request's answer arrives through SelectChoiceRes, which
 * starts it again from the same index. Show resets all of this state before another chapter
 * begins.
 */
#include "features/phone/chat/phone_chat_mgr.h"

#include "boot/audio/audio_manager.h"
#include "dispatch/requests/phone_requests.h"
#include "engine/random.h"
#include "engine/routine_value.h"
#include "engine/scroll_view.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/bond_awards.h"
#include "features/phone/chat/phone_gift_panel.h"
#include "features/phone/phone_info_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_msg_mgr.h"
#include "features/phone/phone_script.h"
#include "foundation/language_text.h"
#include "net/protocol/item.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

constexpr float kPause = 1, kOfferTyping = 2, kLayout = 0.1f;
constexpr char kVoices[] = "Audio/Voice/Phone/Gift/";

bool IsOffer(RowRef<PhoneChoiceStaticData> choice) { return choice->m_iType == kPhoneOffer; }

}  // namespace

void PhoneChatCanvas::OnHeroInfoClick() { PhoneChatMgr::Instance()->ShowInfoPanel(true); }
void PhoneChatCanvas::OnGroupInfoClick() { PhoneChatMgr::Instance()->ShowInfoPanel(false); }
void PhoneChatCanvas::OnInputClick() { PhoneChatMgr::Instance()->ShowInputPopup(); }
void PhoneChatCanvas::OnInputItemClick(uint32_t index) { PhoneChatMgr::Instance()->SelectInputText(index); }
void PhoneChatCanvas::OnGiftClick() { giftPopup->ShowGiftPopup(); }
void PhoneChatCanvas::OnFetterAwardClick() {
  fetterAwardPanel->ShowFetterAwardPanel(PhoneChatMgr::Instance()->curChapterData->m_uHeroId);
}

void PhoneChatMgr::Awake() { SetInstance(this, false); }
// The voice is played by AudioManager and not by this component, so it has to be stopped by hand.
void PhoneChatMgr::OnDestroy() { StopHeroVoice(); }

// Another screen that hid the phone has ended the playback's routine, so the chapter is played again.
void PhoneChatMgr::OnEnable() { ShowAnew(); }

void PhoneChatMgr::ShowAnew() {
  // A chat that was closed or hidden stays so; only one on show is started over.
  if (rootCanvas && curChapterData && rootCanvas->object()->IsActiveSelf()) Show(true, curChapterData);
}

void PhoneChatMgr::Show(bool show, RowRef<PhoneChapterStaticData> pcs, const Ref<Protocol::OperateItem>& oItem) {
  if (!show) {
    StopHeroVoice();
    // Only the screen is hidden. The playback and its counters are kept, which lets a later call
    // without a chapter show the chat again.
    return SetShown(rootCanvas.get(), false);
  }
  if (!rootCanvas.Open(object())) return;
  SetShown(rootCanvas.get(), true);
  if (!pcs) return;
  // The reset must come before the gifts, since it sets the bubble counters to zero. Init comes
  // last and starts the playback, which puts the chapter's lines below the gift bubbles.
  ResetChatPanel();
  curChapterData = pcs;
  sequenceIdList = pcs->m_ListSequenceIdList;
  InitGiftChatItem(oItem);
  Init();
}

void PhoneChatMgr::Close() {
  StopHeroVoice();
  rootCanvas.Close();
}

void PhoneChatMgr::ResetChatPanel() {
  // Stopped before the counters are reset, or the old routine could go on adding bubbles to the
  // new chat.
  m_playback.Stop();
  StopHeroVoice();
  curChoiceData = nullptr;
  sequenceDataIndex = totalHeroCount = totalSelfCount = totalChoiceCount = 0;
  // Cleared here because a routine stopped in the middle of a typing pause never gets to clear the
  // flag itself.
  isWaitHeroInput = m_needsReply = false;
  PhoneInfoMgr::Instance()->Show(false);
  PhoneChatCanvas& screen = *rootCanvas;
  for (Object* part :
       {screen.inputPopup.get(), screen.giftBtnObj.get(), screen.fetterAwardTip.get(), screen.fetterAwardBtn.get()})
    SetShown(part, false);
  ShowReplyWaits(false);
  SetShown(screen.giftPopup, false);
  SetShown(screen.fetterAwardPanel, false);
  ShowFirst(screen.heroChatItemList, 0);
  ShowFirst(screen.selfChatItemList, 0);
}

void PhoneChatMgr::Init() {
  PhoneMgr& phone = *PhoneMgr::Instance();
  const uint32_t hero = curChapterData->m_uHeroId;
  ShowTitleName();
  SetShown(rootCanvas->heroInfoBtn, hero != 0);
  SetShown(rootCanvas->groupInfoBtn, hero == 0);
  // Has to be asked before SetChapterRead, which would make the chapter count as read.
  isFirstRead = phone.marks.CheckIsNewChapter(curChapterData->m_uId);
  phone.marks.SetChapterRead(curChapterData->m_uId);
  // The new mark outlasts the reading while an award can still be claimed; GetFetterAwardRes
  // removes it after the last one.
  if (!CheckHeroFetterAward(hero)) phone.marks.RemoveNewChapterTip(phone.curState, *curChapterData);
  if (isFirstRead && hero != 0) phone.UpdateSingleHeroChapterData(hero);
  if (isFirstRead && hero == 0) phone.UpdateSingleGroupChapterData(curChapterData->m_uGroupId);
  // A chapter read before is rebuilt without pauses, up to its first choice without a reply.
  ResumeChat(!isFirstRead);
  SetShown(rootCanvas->fetterAwardBtn, bool(OwnedHero(hero)));
  SetShown(rootCanvas->fetterAwardTip, CheckHeroFetterAward(hero));
}

void PhoneChatMgr::ShowTitleName() {
  if (!rootCanvas || !curChapterData) return;
  const auto group = PhoneTables().GetGroupTalkData(curChapterData->m_uGroupId);
  // A hero ID of 0 marks a group chat, which takes its title from the group's row, or stays blank
  // if there is none.
  SetText(rootCanvas->titleText, curChapterData->m_uHeroId ? PhoneName(curChapterData->m_uHeroId)
                                 : group                   ? group->m_strName
                                                           : "");
}

void PhoneChatMgr::ShowInfoPanel(bool isHero) {
  PhoneInfoMgr::Instance()->Show(true, isHero, curChapterData);
  Show(false);
}

void PhoneChatMgr::ResumeChat(bool isInit) {
  SetShown(rootCanvas->chatEndLineObj, false);
  // A running playback is left alone. It compares its index with the list's size on every pass, so
  // sequences appended meanwhile are still played.
  if (!m_playback.IsRunning()) m_playback = StartRoutine(InitChatItem(isInit));
}

Routine PhoneChatMgr::InitChatItem(bool isInit) {
  for (;;) {
    // Recorded replies are taken up first, both when a chat is rebuilt and after SelectChoiceRes.
    // An open offer in the middle of the list stops the loop just as a question does.
    if (curChoiceData && TakeReply()) m_needsReply = false;
    if (m_needsReply || sequenceDataIndex >= sequenceIdList.size()) break;
    const PhoneEntry entry(sequenceIdList[sequenceDataIndex]);
    // The first entry of a chapter comes without a pause, and so does everything in a rebuild.
    const bool is_later = !isInit && sequenceDataIndex > 0;
    if (!entry.choice) {
      if (is_later) co_await Seconds{kPause};
      co_await InitHeroChatItem(entry, isInit);
      ++sequenceDataIndex;
      continue;
    }
    curChoiceData = entry.choice;
    if (IsOffer(entry.choice)) {
      if (is_later || IsNewBondChapter()) co_await Seconds{kPause};
      co_await InitHeroChatItem(entry, isInit);
    }
    // Moved past the choice before its reply is taken, because TakeReply inserts at this index. In
    // the list A, choice, B the index becomes 2, and the answer lands between the choice and B.
    ++sequenceDataIndex;
    // An offer at the end may be taken at any time.
    m_needsReply = !IsOffer(entry.choice) || sequenceDataIndex < sequenceIdList.size();
  }
  // The reply button is for questions only; an offer is taken by clicking its bubble.
  // curChoiceData may be null once nothing is awaited, so m_needsReply is tested first.
  ShowReplyWaits(m_needsReply && !IsOffer(curChoiceData));
  if (!m_needsReply) {
    SetShown(rootCanvas->chatEndLineObj, true);
    // Bubbles also move themselves to the end when used, so the line has to be moved below them
    // each time.
    rootCanvas->chatEndLineObj->SetAsLastSibling();
    SetShown(rootCanvas->giftBtnObj, bool(OwnedHero(curChapterData->m_uHeroId)));
  }
  WaitResizeItemContent();
}

Routine PhoneChatMgr::InitHeroChatItem(PhoneEntry entry, bool isInit) {
  const RowRef<PhoneChoiceStaticData> offer = entry.choice;
  const List<uint32_t> lines = entry.sequence ? entry.sequence->m_ListDialogIdList : List<uint32_t>();
  // An offer makes a single pass with no line. A sequence makes one pass for each dialogue ID, and
  // IDs without a row are skipped.
  for (size_t i = 0; i < (offer ? 1 : lines.size()); ++i) {
    const auto line = offer ? nullptr : PhoneTables().GetDialogData(lines[i]);
    if (!line && !offer) continue;
    // Hero 0 stands for the player, whose lines appear at once without typing.
    if (line && line->m_uHeroId == 0) {
      InitSelfChatItem(line->m_strContent);
      continue;
    }
    const bool is_typed = IsNewBondChapter() || (!isInit && (i > 0 || sequenceDataIndex > 0));
    PhoneChatItem& bubble = NextItem(rootCanvas->heroChatItemList, totalHeroCount);
    bubble.InitHero(line ? line->m_uHeroId : curChapterData->m_uHeroId, line, offer);
    lastChatContent = line ? line->m_strContent : FirstText(*offer);
    if (is_typed) {
      WaitResizeItemContent();
      // PhoneGiftPanel refuses to send gifts while this is set, so it must be cleared as soon as
      // the pause ends.
      isWaitHeroInput = true;
      co_await Seconds{line ? line->m_fWaitTime : kOfferTyping};
      isWaitHeroInput = false;
    }
    bubble.InitHeroContent(is_typed);
    WaitResizeItemContent();
    // Comes after the line is revealed, and not in a rebuild, so old chats don't bring up the tip
    // again.
    if (is_typed) PhoneMgr::Instance()->ShowIntimacyExpTip();
  }
}

void PhoneChatMgr::InitSelfChatItem(const std::string& strContent) {
  NextItem(rootCanvas->selfChatItemList, totalSelfCount).InitSelf(strContent);
  lastChatContent = strContent;
  WaitResizeItemContent();
}

PhoneChatItem& PhoneChatMgr::NextItem(List<Live<PhoneChatItem>>& items, size_t& used) {
  PhoneChatItem& item = CellAt(items, used++);
  // Hero and player bubbles come from two lists but share one column. Moving each to the end as it
  // is used puts them in the order of the talk, also when they are reused.
  item.object()->SetAsLastSibling();
  item.object()->SetActive(true);
  return item;
}

// Such a chapter is typed from its first line on.
bool PhoneChatMgr::IsNewBondChapter() const {
  return isFirstRead && curChapterData->m_uType == ePhoneChapterType::Fetter;
}

bool PhoneChatMgr::TakeReply() {
  const List<uint32_t> replies = GetSelectSequenceList(curChapterData->m_uId);
  // Replies are stored in the order of the choices, so totalChoiceCount is the place of the next
  // one. With two recorded, the third choice finds 2 >= 2 and stays open.
  if (totalChoiceCount >= replies.size()) return false;
  // Cleared as soon as a reply exists, even one out of range, so the loop goes on and doesn't take
  // the same choice again.
  const auto choice = std::exchange(curChoiceData, nullptr);
  const uint32_t reply = replies[totalChoiceCount++];
  if (reply >= choice->m_ListTextList.size()) return true;
  // Taking an offer is recorded as a reply too, but the player says nothing for it.
  if (!IsOffer(choice)) InitSelfChatItem(choice->m_ListTextList[reply]);
  const std::string answer = std::to_string(choice->m_ListSequenceIdList[reply]);
  // The answer's sequence stands at the same index as the reply's text. "0" means that none
  // follows, and a sequence already in the list isn't inserted a second time.
  if (answer != "0" && std::ranges::find(sequenceIdList, answer) == sequenceIdList.end())
    sequenceIdList.insert(sequenceIdList.begin() + ptrdiff_t(sequenceDataIndex), answer);
  return true;
}

void PhoneChatMgr::ShowReplyWaits(bool waits) {
  SetShown(rootCanvas->inputRedTip, waits);
  SetUsable(rootCanvas->inputBtn, waits);
}

void PhoneChatMgr::ShowInputPopup() {
  if (!curChoiceData || IsOffer(curChoiceData)) return;
  ShowReplies(rootCanvas->inputTextList, *curChoiceData);
  SetShown(rootCanvas->inputPopup, true);
}

void PhoneChatMgr::SelectInputText(uint32_t index) {
  // Only sends the request. The bubble and the hero's answer follow in SelectChoiceRes, when the
  // reply is on record.
  if (curChoiceData) PhoneRequests::SelectPhoneChoiceReq(curChapterData->m_uId, curChoiceData->m_uId, index);
}

void PhoneChatMgr::TakeOffer(const PhoneChoiceStaticData& offer) {
  const auto& choices = curChapterData->m_ListChoiceIdList;
  const auto place = std::ranges::find(choices, offer.m_uId) - choices.begin();
  // The offer's place among the chapter's choices is compared with the number of replies. If it is
  // the second choice, its place is 1, and two recorded replies mean it was already taken.
  if (size_t(place) < GetSelectSequenceList(curChapterData->m_uId).size()) return ShowHint("cdkeynote01");
  PhoneRequests::SelectPhoneChoiceReq(curChapterData->m_uId, offer.m_uId, 0);
}

void PhoneChatMgr::SelectChoiceRes() {
  if (!rootCanvas || !curChoiceData) return;
  SetShown(rootCanvas->inputPopup, false);
  ShowReplyWaits(false);
  // Played with pauses, as the answer is new to the player even in a chapter read before.
  ResumeChat(false);
}

void PhoneChatMgr::InitGiftChatItem(const Ref<Protocol::OperateItem>& oItem) {
  if (!oItem) return;
  for (const auto& gift : oItem->items) {
    InitSelfChatItem(LanguageText("PhoneSendGift"));
    // InitSelfChatItem has just counted its bubble, so the last one in use is at totalSelfCount -
    // 1. The item is added to that bubble, below no new one.
    rootCanvas->selfChatItemList[totalSelfCount - 1]->ShowItem(gift->itemId, gift->itemNum);
  }
}

void PhoneChatMgr::InitReplyChat() {
  const HeroRecord hero = OwnedHero(curChapterData->m_uHeroId);
  const auto& thanks = PhoneTables().GetReplyChapterDic(curChapterData->m_uHeroId);
  // Thanks are keyed by the friendship they need, and the highest key reached is wanted. With keys
  // 0, 100 and 300 and a friendship of 150, upper_bound gives 300 and the entry before it is 100.
  const auto beyond = thanks.upper_bound(hero ? uint32_t(hero->friendship) : 0);
  // No key has been reached, so no line will be typed that could bring up the tip; it is shown
  // directly.
  if (beyond == thanks.begin()) {
    PhoneMgr::Instance()->ShowIntimacyExpTip();
  } else {
    const auto& chapters = std::prev(beyond)->second;
    // One of the chapters for that key is drawn at random, and its sequences go to the end of the
    // list, behind all that is still to be played.
    for (const std::string& entry : chapters[RandomBelow(uint32_t(chapters.size()))]->m_ListSequenceIdList)
      if (entry != "0") sequenceIdList.push_back(entry);
  }
  ResumeChat(false);
}

void PhoneChatMgr::ShowFetterAwardTip() {
  if (rootCanvas) SetShown(rootCanvas->fetterAwardTip, true);
}

void PhoneChatMgr::GetFetterAwardRes() {
  if (!rootCanvas || !curChapterData) return;
  // Closes the popup and rebuilds the rows before the tip is worked out anew.
  rootCanvas->fetterAwardPanel->EndClaim(true);
  const bool has_more = CheckHeroFetterAward(curChapterData->m_uHeroId);
  SetShown(rootCanvas->fetterAwardTip, has_more);
  if (has_more) return;
  // The chat is marked as read only when no award is left to claim, the same rule that Init
  // follows on opening.
  PhoneMgr::Instance()->marks.SetRead(ePhoneState::Hero, *curChapterData);
  if (auto item = PhoneMsgMgr::Instance()->GetCurSelectedItem()) item->SetNewTip();
}

void PhoneChatMgr::FetterAwardRefused() {
  if (rootCanvas) rootCanvas->fetterAwardPanel->EndClaim(false);
}

void PhoneChatMgr::PlayHeroVoice(const std::string& str) {
  StopHeroVoice();
  // Kept as the full key, because StopHeroVoice needs it to find the sound again.
  curVoiceKey = kVoices + str;
  AudioManager::Instance()->PlaySound(curVoiceKey);
}

void PhoneChatMgr::StopHeroVoice() { AudioManager::StopLast(curVoiceKey); }

void PhoneChatMgr::WaitResizeItemContent() {
  // Each new bubble restarts the delay. A rebuild that adds twenty bubbles in a row thus scrolls
  // once, 0.1 seconds after the last.
  CancelInvoke(&PhoneChatMgr::ScrollToNewest);
  Invoke(&PhoneChatMgr::ScrollToNewest, kLayout);
}

void PhoneChatMgr::ScrollToNewest() {
  // The screen may have been closed during the delay.
  if (rootCanvas) rootCanvas->chatView->SetVerticalPosition(0);
}

MEMBERS(PhoneChatCanvas, Component, titleText, chatView, heroChatItemList, selfChatItemList, chatEndLineObj,
        inputRedTip, inputBtn, inputPopup, inputTextList, fetterAwardBtn, fetterAwardTip, heroInfoBtn, groupInfoBtn,
        giftBtnObj, giftPopup, fetterAwardPanel, OnHeroInfoClick, OnGroupInfoClick, OnInputClick, OnInputItemClick,
        OnGiftClick, OnFetterAwardClick)
MEMBERS(PhoneChatMgr, Component, rootCanvas, isWaitHeroInput, lastChatContent, curChapterData, Show, ShowTitleName,
        ShowInfoPanel, ShowInputPopup, SelectInputText, SelectChoiceRes, InitGiftChatItem, InitReplyChat,
        GetFetterAwardRes, PlayHeroVoice, StopHeroVoice, ResetChatPanel, InitChatItem, InitHeroChatItem,
        InitSelfChatItem, WaitResizeItemContent)
