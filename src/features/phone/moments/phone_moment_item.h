// A post in the phone's feed, with the comments below it.
#pragma once

#include "engine/graphic.h"
#include "tables/phone_dialogues.h"

class PhoneMomentItem : public Component {
 public:
  // False for a chapter without a row: the row stays as it was.
  bool Init(uint32_t chapterId, bool setHeroComment);
  void UpdateHeroIntimacy();
  void AddOwnComment();  // the reply that has just been recorded
  void OnCommentClick();

  RowRef<PhoneChapterStaticData> curChapterData;
  Live<Text> nameText, contentText, intimacyPointText;
  Live<Image> headIconImage, contentImage, itimacyProgressImage;
  Live<Object> spaceObj, intimacyObj, commentBtnObj, commentContent;
  List<Live<Text>> commentTextList;  // the template has one
  size_t commentTextIndex = 0;       // how many are in use

 private:
  // Speakers by their ready names; an empty addressee for a line that answers nobody.
  void AddComment(const std::string& speaker, const std::string& addressee, const std::string& content);
  void ShowThread(bool setHeroComment);
  bool ShowChoice(const PhoneChoiceStaticData& choice);
  void ShowSequence(const PhoneSequenceStaticData& sequence, bool isAddressed);
};
