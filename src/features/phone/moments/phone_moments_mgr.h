// The phone's feed: heroes and the player post there. The player may comment on a hero's post once, and chooses own
// posts from those that the progress has opened.
#pragma once

#include "engine/graphic.h"
#include "tables/phone_dialogues.h"
#include "ui/owned_screen.h"

class PhoneMomentItem;
class ScrollView;

// An own post to choose.
class PhoneMomentsPostItem : public Component {
 public:
  void OnClick();

  Live<Text> contentText;
  RowRef<PhoneChapterStaticData> curChapterData;
};

class PhoneMomentsCanvas : public Component {
 public:
  void OnPostClick();
  void OnSelectCommentClick(uint32_t index);

  Live<Object> momentItemObj, emptyTip;
  Live<ScrollView> feed;
  Live<Object> postItem, postRedTip, postPopup;
  Live<Object> commentPopup;
  List<Live<Text>> commentOptionTextList;  // each in its button
};

class PhoneMomentsMgr : public SingletonSmart<PhoneMomentsMgr> {
 public:
  using Chapter = RowRef<PhoneChapterStaticData>;

  void Show(bool show);
  void ShowAnew();  // the open page, from the records and without its popups
  void ShowPostPopup();
  void OnPostRes(uint32_t chapterId);
  void ShowCommentPopup(Chapter chapter);
  void SelectComment(uint32_t index);
  void OnCommentRes(uint32_t chapterId);
  void UpdateHeroIntimacy();  // of the hero whose post is being commented

  void Awake() override;

  OwnedScreen<PhoneMomentsCanvas> rootCanvas{"PhoneMoments"};

 private:
  std::vector<PhoneMomentItem*> ShownPosts() const;

  Chapter curChapterData;
};
