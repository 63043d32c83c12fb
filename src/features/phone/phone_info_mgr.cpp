/*
 * Shows the page about the hero or the group behind a chat, and the list of all chats with them.
 * Show stores the chapter that the other methods read, so it has to come first; a hero id of 0 in
 * it means a group. Of the hero, group and history panels one is visible at a time. A new nickname
 * goes to the server as a request, and ModHeroNameRes redraws the names once it is answered.
 */
#include "features/phone/phone_info_mgr.h"

#include "dispatch/requests/phone_requests.h"
#include "engine/text_field.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_msg_mgr.h"
#include "features/phone/phone_script.h"
#include "foundation/language_text.h"
#include "tables/hero_talk.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

using Chapter = RowRef<PhoneChapterStaticData>;

constexpr Color kLockedTitle{0.66f, 0.66f, 0.66f}, kOpenTitle{0.384f, 0.388f, 0.404f};

// All chats with the chapter's hero or group, as far as the tables know them.
PhoneMgr::Chapters HistoryOf(Chapter chapter) {
  if (chapter->m_uHeroId == 0) return PhoneTables().GetGroupChapterList(chapter->m_uGroupId);
  // A copy, as the bond chapters are appended to it; they come after the hero's other chats.
  PhoneMgr::Chapters chats = PhoneTables().GetHeroChapterList(chapter->m_uHeroId);
  const auto& bonds = PhoneTables().GetHeroFetterChapterList(chapter->m_uHeroId);
  chats.insert(chats.end(), bonds.begin(), bonds.end());
  return chats;
}

std::string ChatCount(Chapter chapter) {
  PhoneMgr& phone = *PhoneMgr::Instance();
  const uint32_t hero = chapter->m_uHeroId;
  // Counts the same two kinds of chapter that HistoryOf lists. With 3 of 6 chats and 1 of 2 bond
  // chapters unlocked, the text is "4/8". A hero or group without a count yet gets one of 0.
  const uint32_t unlocked = hero ? phone.m_mapHeroChapterUnlockCount[hero] + phone.m_mapHeroFetterUnlockCount[hero]
                                 : phone.m_mapGroupChapterUnlockCount[chapter->m_uGroupId];
  return Format("{0}/{1}", unlocked, HistoryOf(chapter).size());
}

}  // namespace

void PhoneChatHistoryItem::Init(Chapter data) {
  curData = data;
  isLock = !IsPhoneChapterUnlocked(data->m_uId);
  const bool is_story = data->m_uType == ePhoneChapterType::Stroy;
  SetShown(storyBtn, is_story);
  SetShown(FettersBtn, !is_story);
  // A locked chat keeps its button in view, but it can't be pressed.
  SetUsable(is_story ? storyBtn : FettersBtn, !isLock);
  SetText(nameText, data->m_strTitle);
  nameText->SetColor(isLock ? kLockedTitle : kOpenTitle);
}

void PhoneChatHistoryItem::OnClick() {
  // The message list is told of the chapter before the chat opens with it.
  PhoneMsgMgr::Instance()->SetItemChapterData(curData);
  PhoneChatMgr::Instance()->Show(true, curData);
}

void PhoneInfoCanvas::OnBackClick() { PhoneInfoMgr::Instance()->BackToChat(); }
void PhoneInfoCanvas::OnChatHistoryClick() { PhoneInfoMgr::Instance()->ShowChatHistory(true); }
void PhoneInfoCanvas::OnHistoryBackClick() { PhoneInfoMgr::Instance()->ShowChatHistory(false); }
void PhoneInfoCanvas::OnModNameClick() { PhoneInfoMgr::Instance()->EditHeroName(true); }
void PhoneInfoCanvas::OnModNameConfirmClick() { PhoneInfoMgr::Instance()->ModHeroNameReq(); }
void PhoneInfoCanvas::OnResetNameClick() { PhoneInfoMgr::Instance()->ResetHeroNameReq(); }

void PhoneInfoMgr::Awake() { SetInstance(this, false); }

// Hiding leaves curChapterData in place. When showing, the chapter is stored before the panels are
// filled from it, and the canvas appears last, with its new content.
void PhoneInfoMgr::Show(bool show, bool isHero, Chapter pcs) {
  if (!show) return SetShown(rootCanvas.get(), false);
  if (!rootCanvas.Open(object())) return;
  curChapterData = pcs;
  SetShown(rootCanvas->chatHistoryPanel, false);
  SetShown(rootCanvas->heroInfoPanel, isHero);
  SetShown(rootCanvas->groupInfoPanel, !isHero);
  isHero ? ShowHero() : ShowGroup();
  SetShown(rootCanvas.get(), true);
}

void PhoneInfoMgr::BackToChat() {
  Show(false);
  PhoneChatMgr::Instance()->Show(true);
  // The nickname may have been changed on this page, so the chat's title is set again.
  PhoneChatMgr::Instance()->ShowTitleName();
}

void PhoneInfoMgr::ShowHero() {
  const uint32_t hero = curChapterData->m_uHeroId;
  // Fills in the names and also leaves an edit that was still open when the page was last hidden.
  EditHeroName(false);
  ShowSmallDrawing(rootCanvas->heroDrawingImage, hero, 0);
  const Intimacy intimacy = IntimacyOf(hero);
  SetText(rootCanvas->intimacyPointText, std::to_string(intimacy.Level()));
  rootCanvas->intimacySlider->SetFill(intimacy.Progress());
  const auto profile = PhoneProfileStaticDataSingleton::Instance()->GetStaticData(hero);
  // Without a profile, a single empty text stands in, so that the index below still has an entry
  // to point at.
  const List<std::string> signs = profile ? profile->m_ListSignLove : List<std::string>{""};
  // Levels 0 and 1 both take the first sign, and levels beyond the list take the last. With five
  // signs, level 3 gives index 2 and level 9 gives index 4.
  const size_t sign = std::min<size_t>(std::max(intimacy.Level(), 1u), signs.size()) - 1;
  SetText(rootCanvas->signText, LanguageText(signs[sign]));
  SetText(rootCanvas->heroChatCountText, ChatCount(curChapterData));
}

void PhoneInfoMgr::ShowGroup() {
  // Heads, names and icons are separate lists that share one index, so they must be in the same
  // order and each long enough for the group's heroes.
  ShowEach(rootCanvas->headInfoObjList, curChapterData->m_ListNeedHero, [this](Object&, uint32_t hero, size_t i) {
    SetText(rootCanvas->nameTextList[i], PhoneName(hero));
    SetPicture(rootCanvas->headIconList[i], PhonePicture(hero));
  });
  // A group without a table row gets empty texts instead of those of the group shown before.
  const auto group = PhoneTables().GetGroupTalkData(curChapterData->m_uGroupId);
  SetText(rootCanvas->groupNameText, group ? group->m_strName : "");
  SetText(rootCanvas->descText, group ? group->m_strDesc : "");
  SetText(rootCanvas->groupChatCountText, ChatCount(curChapterData));
}

// Closing the history brings back the panel that fits the chapter, hero or group.
void PhoneInfoMgr::ShowChatHistory(bool show) {
  const bool is_hero = curChapterData->m_uHeroId != 0;
  SetShown(rootCanvas->heroInfoPanel, !show && is_hero);
  SetShown(rootCanvas->groupInfoPanel, !show && !is_hero);
  SetShown(rootCanvas->chatHistoryPanel, show);
  if (!show) return;
  // The rows are filled at each opening, so chats unlocked in the meantime lose their lock.
  const PhoneMgr::Chapters chapters = HistoryOf(curChapterData);
  SetText(rootCanvas->chatCountText, ChatCount(curChapterData));
  FillRows<PhoneChatHistoryItem>(*rootCanvas->chatHistoryItem, chapters.size(),
                                 [&](PhoneChatHistoryItem& row, size_t i) { row.Init(chapters[i]); });
}

void PhoneInfoMgr::EditHeroName(bool isEdited) {
  const uint32_t hero = curChapterData->m_uHeroId;
  const std::string nickname = GetHeroNickName(hero);
  // Resetting stores the hero's real name as the nickname, so a nickname equal to it counts as
  // none: the real name is not shown a second time, and there is nothing to reset.
  const bool has_other_name = !nickname.empty() && nickname != HeroName(hero);
  SetText(rootCanvas->nickNameText, PhoneName(hero));
  SetText(rootCanvas->realNameText, HeroName(hero));
  SetShown(rootCanvas->realNameObj, has_other_name);
  SetShown(rootCanvas->nickNameText, !isEdited);
  SetShown(rootCanvas->modNameInput, isEdited);
  SetShown(rootCanvas->modNameBtn, !isEdited);
  SetShown(rootCanvas->resetNameBtn, !isEdited && has_other_name);
}

// An empty name is dropped without a message, a forbidden word brings a hint. In both cases, and
// while the request is under way, the input stays open; ModHeroNameRes closes it.
void PhoneInfoMgr::ModHeroNameReq() {
  const std::string& name = rootCanvas->modNameInputField->text();
  if (name.empty()) return;
  if (DirtyWordStaticDataSingleton::Instance()->CheckDirtyWord(name)) return ShowHint("tipscreaterole05");
  PhoneRequests::ChangePhoneHeroNickNameReq(curChapterData->m_uHeroId, name);
}

void PhoneInfoMgr::ResetHeroNameReq() {
  const uint32_t hero = curChapterData->m_uHeroId;
  // A reset is an ordinary change of name, with the real name as the new one.
  PhoneRequests::ChangePhoneHeroNickNameReq(hero, HeroName(hero));
}

void PhoneInfoMgr::ModHeroNameRes() {
  // The answer can arrive after the canvas has been closed, when there is nothing to redraw.
  if (rootCanvas && curChapterData) EditHeroName(false);
}

MEMBERS(PhoneChatHistoryItem, Component, nameText, storyBtn, FettersBtn, curData, isLock, OnClick, Init)
MEMBERS(PhoneInfoCanvas, Component, heroInfoPanel, nickNameText, realNameText, signText, intimacyPointText,
        heroChatCountText, realNameObj, modNameInput, modNameBtn, resetNameBtn, modNameInputField, heroDrawingImage,
        intimacySlider, groupInfoPanel, groupNameText, descText, groupChatCountText, nameTextList, headIconList,
        headInfoObjList, chatHistoryPanel, chatHistoryItem, chatCountText, OnBackClick, OnChatHistoryClick,
        OnHistoryBackClick, OnModNameClick, OnModNameConfirmClick, OnResetNameClick)
MEMBERS(PhoneInfoMgr, Component, rootCanvas, curChapterData, Show, BackToChat, ShowChatHistory, EditHeroName,
        ModHeroNameReq, ResetHeroNameReq, ModHeroNameRes)
