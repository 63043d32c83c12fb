/*
 * Fills the feed from the posts in the player's records and runs the two popups above it, one for
 * publishing an own post and one for picking a reply. Clicks reach the singleton manager, which
 * sends a request and leaves the page alone; OnPostRes and OnCommentRes then change the open page
 * in place. SelectComment relies on the curChapterData that ShowCommentPopup has set, so the popup
 * has to be opened first.
 */
#include "features/phone/moments/phone_moments_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/phone_requests.h"
#include "engine/scroll_view.h"
#include "features/phone/moments/phone_moment_item.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_script.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

void PhoneMomentsPostItem::OnClick() { PhoneRequests::UnlockPhoneChapterReq(curChapterData->m_uId); }

void PhoneMomentsCanvas::OnPostClick() { PhoneMomentsMgr::Instance()->ShowPostPopup(); }
void PhoneMomentsCanvas::OnSelectCommentClick(uint32_t index) { PhoneMomentsMgr::Instance()->SelectComment(index); }

void PhoneMomentsMgr::Awake() { SetInstance(this, false); }

void PhoneMomentsMgr::Show(bool show) {
  if (!show) return SetShown(rootCanvas.get(), false);
  if (!rootCanvas.Open(object())) return;
  SetShown(rootCanvas.get(), true);
  SetShown(rootCanvas->postPopup, false);
  SetShown(rootCanvas->commentPopup, false);
  // Own posts stay marked until they are published.
  const PhoneMgr::Chapters own = PhoneMgr::Instance()->PostsToPublish();
  PhoneMarks& marks = PhoneMgr::Instance()->marks;
  // Runs over a copy of the ids, because SetRead changes the marks during the loop.
  for (uint32_t id : List<uint32_t>(marks.NewIn(ePhoneState::Moments)))
    if (const Chapter post = PhoneTables().GetChapterData(id); std::ranges::find(own, post) == own.end())
      marks.SetRead(ePhoneState::Moments, *post);
  SetShown(rootCanvas->postRedTip, !own.empty());

  const auto& record = Player().RoleInfo->dialogInfo;
  // Without a record the list is empty, and the page shows just its empty tip.
  const auto posts = record ? record->friendCircles : List<Ref<Protocol::DialogChapterInfo>>();
  SetShown(rootCanvas->emptyTip, posts.empty());
  FillRows<PhoneMomentItem>(*rootCanvas->momentItemObj, posts.size(), [&](PhoneMomentItem& item, size_t i) {
    // Init returns false for a chapter without a table row and leaves the row's old content, so
    // the row is hidden.
    if (!item.Init(posts[i]->id, true)) SetShown(&item, false);
  });
}

void PhoneMomentsMgr::ShowAnew() {
  // A page that was never opened or is hidden stays that way.
  if (rootCanvas && rootCanvas->object()->IsActiveSelf()) Show(true);
}

void PhoneMomentsMgr::ShowPostPopup() {
  const PhoneMgr::Chapters posts = PhoneMgr::Instance()->PostsToPublish();
  if (posts.empty()) return ShowHint("PhoneNoFriendshipMailSend");
  FillRows<PhoneMomentsPostItem>(*rootCanvas->postItem, posts.size(), [&](PhoneMomentsPostItem& item, size_t i) {
    item.curChapterData = posts[i];
    SetText(item.contentText, posts[i]->m_strTitle);
  });
  SetShown(rootCanvas->postPopup, true);
}

void PhoneMomentsMgr::OnPostRes(uint32_t chapterId) {
  const Chapter post = PhoneTables().GetChapterData(chapterId);
  if (!rootCanvas || !post) return;
  SetShown(rootCanvas->postPopup, false);
  if (post->m_uHeroId != 0) return;  // a hero's post shows with the next opening
  PhoneMgr::Instance()->marks.SetRead(ePhoneState::Moments, *post);
  SetShown(rootCanvas->postRedTip, !PhoneMgr::Instance()->PostsToPublish().empty());
  // The new post must already be in the record: with three posts recorded, this takes the row at
  // index 2. The next line moves it right behind the template, ahead of the other rows.
  Object* row = RowObject(*rootCanvas->momentItemObj, Player().RoleInfo->dialogInfo->friendCircles.size() - 1);
  row->SetSiblingIndex(rootCanvas->momentItemObj->SiblingIndex() + 1);
  row->Get<PhoneMomentItem>()->Init(chapterId, false);
  row->SetActive(true);
  SetShown(rootCanvas->emptyTip, false);
  rootCanvas->feed->SetVerticalPosition(1);
}

void PhoneMomentsMgr::ShowCommentPopup(Chapter chapter) {
  // Only the chapter's first choice is offered, so the list needs at least one entry. If the
  // choice has no table row, the popup stays closed and curChapterData keeps its value.
  const auto choice = PhoneTables().GetChoiceData(chapter->m_ListChoiceIdList.front());
  if (!choice) return;
  curChapterData = chapter;
  ShowReplies(rootCanvas->commentOptionTextList, *choice);
  SetShown(rootCanvas->commentPopup, true);
}

// The popup stays open until OnCommentRes closes it.
void PhoneMomentsMgr::SelectComment(uint32_t index) {
  PhoneRequests::SelectPhoneChoiceReq(curChapterData->m_uId, curChapterData->m_ListChoiceIdList.front(), index);
}

void PhoneMomentsMgr::OnCommentRes(uint32_t chapterId) {
  if (!rootCanvas) return;
  SetShown(rootCanvas->commentPopup, false);
  // A chapter that is not among the shown posts just has its popup closed.
  for (PhoneMomentItem* item : ShownPosts())
    if (item->curChapterData->m_uId == chapterId) return item->AddOwnComment();
}

// curChapterData outlives the comment popup, so this still works after the reply. It is null until
// a first popup has been opened.
void PhoneMomentsMgr::UpdateHeroIntimacy() {
  if (!rootCanvas || !curChapterData) return;
  for (PhoneMomentItem* item : ShownPosts())
    if (item->curChapterData->m_uHeroId == curChapterData->m_uHeroId) item->UpdateHeroIntimacy();
}

// The rows are siblings of the template, hence the search from its parent.
std::vector<PhoneMomentItem*> PhoneMomentsMgr::ShownPosts() const {
  return rootCanvas->momentItemObj->parent()->AllBelow<PhoneMomentItem>(false);
}

MEMBERS(PhoneMomentsPostItem, Component, contentText, curChapterData, OnClick)
MEMBERS(PhoneMomentsCanvas, Component, momentItemObj, emptyTip, feed, postItem, postRedTip, postPopup, commentPopup,
        commentOptionTextList, OnPostClick, OnSelectCommentClick)
MEMBERS(PhoneMomentsMgr, Component, rootCanvas, Show, ShowPostPopup, OnPostRes, SelectComment, OnCommentRes,
        UpdateHeroIntimacy, ShowCommentPopup)
