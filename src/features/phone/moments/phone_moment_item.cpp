/*
 * Fills one entry of the moments: the post with its author, text and picture, and below it the
 * thread of comments. Init looks the chapter up and keeps it in curChapterData, which the other
 * methods read, so it has to succeed before they are called. The first id of the chapter's script
 * is the post, and the ids after it are comments or a choice for the player. AddComment writes a
 * comment into the next text cell, counted by commentTextIndex, and ShowThread starts that count
 * anew.
 */
#include "features/phone/moments/phone_moment_item.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/rich_text.h"
#include "engine/sprite.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/moments/phone_moments_mgr.h"
#include "features/phone/phone_records.h"
#include "features/phone/phone_script.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

constexpr char kName[] = "<color=#6E7FB6FF>{0}</color>";

std::string Speaker(const PhoneDialogStaticData& line) {
  // A hero's nickname comes before the name in the script, and only the nickname goes through
  // Literal.
  const std::string nickname = GetHeroNickName(line.m_uHeroId);
  return nickname.empty() ? line.m_strDisplayName : Literal(nickname);
}

}  // namespace

bool PhoneMomentItem::Init(uint32_t chapterId, bool setHeroComment) {
  const auto chapter = PhoneTables().GetChapterData(chapterId);
  // An unknown chapter leaves the entry untouched, with the chapter it had before.
  if (!chapter) {
    DebugOutput::LogError("DialogChapterInfo info.id is null : " + std::to_string(chapterId));
    return false;
  }
  curChapterData = chapter;
  SetText(nameText, PhoneName(chapter->m_uHeroId));
  SetPicture(headIconImage, PhonePicture(chapter->m_uHeroId));
  UpdateHeroIntimacy();
  const auto& script = chapter->m_ListSequenceIdList;
  SetText(contentText, script.empty() ? "" : FirstLine(PhoneEntry(script.front())));

  const std::string& picture = chapter->m_strMomentsImage;
  SetShown(contentImage, !picture.empty());
  SetShown(spaceObj, !picture.empty());
  if (!picture.empty()) {
    const std::string path = ProjectFolderDefine::m_strPhoneMomentsImage + picture + ".png";
    const Ref<Sprite> sprite = SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path);
    if (!sprite) DebugOutput::LogError("Missing HeroIcon Big Png : " + path);
    SetPicture(contentImage, sprite);
  }
  // The button is there only while a comment is allowed and no reply has been chosen yet.
  SetShown(commentBtnObj, chapter->m_bCanChoice && GetSelectSequenceList(chapterId).empty());
  ShowThread(setHeroComment);
  return true;
}

void PhoneMomentItem::UpdateHeroIntimacy() {
  const uint32_t hero = curChapterData->m_uHeroId;
  const Intimacy intimacy = IntimacyOf(hero);
  SetText(intimacyPointText, std::to_string(intimacy.Level()));
  itimacyProgressImage->SetFill(intimacy.Progress());
  // The level and the progress are written in any case, but shown only for a hero the player owns.
  SetShown(intimacyObj, bool(OwnedHero(hero)));
}

void PhoneMomentItem::ShowThread(bool setHeroComment) {
  // Shows none of the cells, which hides what is left of the last chapter's thread.
  ShowFirst(commentTextList, commentTextIndex = 0);
  SetShown(commentContent, false);
  // Hero 0 is the player. The thread below an own post waits until the caller passes
  // setHeroComment.
  const bool is_own = curChapterData->m_uHeroId == 0;
  if (is_own && !setHeroComment) return;
  const auto& script = curChapterData->m_ListSequenceIdList;
  // Starts at 1, because Init has already shown the entry at 0 as the post.
  for (size_t i = 1; i < script.size(); ++i) {
    const PhoneEntry entry(script[i]);
    if (entry.choice && !ShowChoice(*entry.choice)) return;
    if (entry.sequence) ShowSequence(*entry.sequence, !is_own);
  }
}

// False while the player hasn't commented: what follows is hidden until then.
bool PhoneMomentItem::ShowChoice(const PhoneChoiceStaticData& choice) {
  const List<uint32_t> replies = GetSelectSequenceList(curChapterData->m_uId);
  if (replies.empty()) return false;
  const uint32_t reply = replies.front();
  // A reply outside the list adds no comment, yet the thread goes on after it.
  if (reply >= choice.m_ListTextList.size()) return true;
  AddComment(PhoneName(0), "", choice.m_ListTextList[reply]);
  const auto& tables = PhoneTables();
  // The reply is an index into both lists: reply 1 takes the second text and the second sequence
  // as its answer. Only the first line of that sequence is shown, addressed to the player.
  const auto answer = tables.GetSequenceData(choice.m_ListSequenceIdList[reply]);
  if (!answer || answer->m_ListDialogIdList.empty()) return true;
  if (const auto line = tables.GetDialogData(answer->m_ListDialogIdList.front()))
    AddComment(Speaker(*line), PhoneName(0), line->m_strContent);
  return true;
}

void PhoneMomentItem::ShowSequence(const PhoneSequenceStaticData& sequence, bool isAddressed) {
  std::string before;
  for (uint32_t id : sequence.m_ListDialogIdList) {
    const auto line = PhoneTables().GetDialogData(id);
    if (!line) continue;
    AddComment(Speaker(*line), before, line->m_strContent);
    // Each line answers the speaker before it: of lines by A, B and C, the first has no addressee,
    // B answers A and C answers B. Below an own post this stays empty, so no line names an
    // addressee.
    if (isAddressed) before = Speaker(*line);
  }
}

void PhoneMomentItem::AddComment(const std::string& speaker, const std::string& addressee, const std::string& content) {
  std::string text = Format(kName, speaker);
  if (!addressee.empty()) text += LanguageText("PhoneResponse") + Format(kName, addressee);
  // The cell is shown only after its text is set, and the frame around the comments appears with
  // the first one.
  Text& line = CellAt(commentTextList, commentTextIndex++);
  line.SetText(text + ":" + content);
  SetShown(&line, true);
  SetShown(commentContent, true);
}

void PhoneMomentItem::AddOwnComment() {
  // Adds the player's comment at the end without building the thread again. The reply has to be
  // stored before this call, or the button goes and no comment appears. The answer to it isn't
  // added here but in ShowChoice, when Init runs next.
  SetShown(commentBtnObj, false);
  const List<uint32_t> replies = GetSelectSequenceList(curChapterData->m_uId);
  const auto choice = PhoneTables().GetChoiceData(curChapterData->m_ListChoiceIdList.front());
  if (choice && !replies.empty() && replies.front() < choice->m_ListTextList.size())
    AddComment(PhoneName(0), "", choice->m_ListTextList[replies.front()]);
}

void PhoneMomentItem::OnCommentClick() { PhoneMomentsMgr::Instance()->ShowCommentPopup(curChapterData); }

MEMBERS(PhoneMomentItem, Component, curChapterData, nameText, contentText, intimacyPointText, headIconImage,
        contentImage, itimacyProgressImage, spaceObj, intimacyObj, commentBtnObj, commentContent, commentTextList,
        OnCommentClick, Init, UpdateHeroIntimacy)
