/*
 * Puts one dialogue line at a time on the screen: background, portrait, the two roles, items, text
 * and sounds. DialogMgr calls Init before each sequence, then Show for each line, and
 * InitChoicePanel when a sequence ends in a choice; taps and answers go back to DialogMgr. Each
 * picture remembers the path it shows, so that only a change of picture fades in, while a repeated
 * one just changes its light. The music is tracked by a copy of the music stack, which tells
 * whether this screen still has the last word on it.
 */
#include "ui/dialogue/dialog_canvas.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/focus.h"
#include "engine/log.h"
#include "engine/rich_text.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"
#include "ui/ui_features.h"

namespace {

using Folder = ProjectFolderDefine;
using Speaker = DialogStaticData::eCurDialogRole;

RowRef<DialogRoleStaticData> Role(const std::string& id) {
  return DialogEffectStaticDataSingleton::Instance()->GetRoleStaticData(id);
}

// Gives the id of the role that speaks, not its name. A line whose speaker is none of the three
// gives an empty id.
std::string SpeakerOf(const DialogStaticData& line) {
  switch (line.m_eCurDialogRole) {
    case Speaker::Player:
      return line.m_strRolePlayer;
    case Speaker::RoleLeft:
      return line.m_strRoleLeft;
    case Speaker::RoleRight:
      return line.m_strRoleRight;
    default:
      return "";
  }
}

}  // namespace

void DialogCanvas::Awake() {
  SetShown(m_goPlayerContainer, false);
  SetShown(m_ImgItem, false);
  SetShown(m_goNameContainer, false);
}

void DialogCanvas::Init() {
  m_ImgScene->Clear();
  m_goRoleLeftContainer->Init();
  m_goRoleRightContainer->Init();
  ShowChoice(false);
  SetShown(m_goBottomContainer, false);
  // The last line of the sequence before may have set this to 0 through m_bHideUI.
  m_cgBottomContainer->m_alpha = 1;
  ForceComplete();  // otherwise the next tap would only complete the hidden line
  // Only new entries get "0"; existing ones keep their role, since their objects are still in the
  // containers. A line that asks for "0" in an untouched container thus changes nothing.
  m_ListResItemPrefab.resize(m_ListItemContainer.size(), "0");
  Focus::Select(m_ButtonDialog->object());
  UiFeatures::Current().ShowBattleUI(false);
}

void DialogCanvas::Show(const DialogStaticData& data, bool bHandBook) {
  DialogPicture::Shake(m_goImgContainer, data.m_strBGShake, m_TweenerImgContainerShake);
  // A line without a background keeps the current one.
  if (const std::string& background = bHandBook ? data.m_strHandBookBG : data.m_strBG; !background.empty())
    m_ImgScene->ShowBGEffect(background);
  ShowPlayer(data);
  ShowRoles(data);
  ShowItem(data);
  ShowItemPrefab(data);
  ShowBottomContainer(data);
  PlaySounds(data);
}

void DialogCanvas::ShowPlayer(const DialogStaticData& line) {
  // Hidden first, so that a line without a known player role leaves no portrait behind.
  SetShown(m_goPlayerContainer, false);
  auto role = Role(line.m_strRolePlayer);
  if (!role) return;
  std::string path = Folder::m_strDialog + role->m_strPlayerIcon + ".png";
  bool speaks = line.m_eCurDialogRole == Speaker::Player;
  // Stores the new path and compares the old one in a single step. A portrait that was hidden for
  // some lines and returns with the same path is therefore not loaded or faded again.
  if (std::exchange(m_ImgPlayer->m_strRes, path) != path) {
    m_ImgPlayer->SetSprite(role->m_strPlayerIcon.empty() ? nullptr : DialogPicture::Load(path));
    m_ImgPlayer->Enter(speaks);
  } else {
    m_ImgPlayer->Light(speaks);
  }
  // Goes by the sprite and not by the role: an empty icon name or a picture that can't be loaded
  // keeps the container hidden.
  SetShown(m_goPlayerContainer, m_ImgPlayer->sprite() != nullptr);
  m_ImgPlayer->InitImgByShaderType(role->m_strMat);
  m_ImgPlayer->StartShake(line.m_strRolePlayerShake);
}

void DialogCanvas::ShowRoles(const DialogStaticData& line) {
  DialogRoleSlot &left = *m_goRoleLeftContainer, &right = *m_goRoleRightContainer;
  left.ShowRole(line.m_strRoleLeft, line.m_strRoleLeftShake, line.m_eCurDialogRole);
  right.ShowRole(line.m_strRoleRight, line.m_strRoleRightShake, line.m_eCurDialogRole);
  // Both slots must have run ShowRole by now, as it decides whether they are shown. Two roles
  // stand at 0.25 and 0.75 of the width, a single one at 0.5 whichever side it belongs to.
  float aside = left.IsShown() && right.IsShown() ? 0.25f : 0;
  left.StandAt(0.5f - aside);
  right.StandAt(0.5f + aside);
}

void DialogCanvas::ShowItem(const DialogStaticData& line) {
  auto role = Role(line.m_strRoleItem);
  SetShown(m_ImgItem, bool(role));
  if (!role) return;
  std::string path = Folder::m_strDialog + role->m_strItemIcon + ".png";
  if (std::exchange(m_ImgItem->m_strRes, path) != path) {
    m_ImgItem->SetSprite(DialogPicture::Load(path));
    // Needs the new sprite in place, since the size comes from it.
    m_ImgItem->SetNaturalSize();
    m_ImgItem->Enter(true);
    m_ImgItem->InitImgByShaderType(role->m_strMat);
  } else {
    m_ImgItem->Light(true);
  }
  m_ImgItem->StartShake(line.m_strRoleItemShake);
}

void DialogCanvas::ShowItemPrefab(const DialogStaticData& line) {
  // Containers beyond the end of the line's list keep what they show.
  for (size_t i = 0; i < std::min(m_ListItemContainer.size(), line.m_ListRoleItemPrefab.size()); ++i) {
    const std::string& id = line.m_ListRoleItemPrefab[i];
    // The same role again keeps its object, so whatever that object is doing isn't restarted by
    // each line.
    if (id == m_ListResItemPrefab[i]) continue;
    m_ListItemContainer[i]->DestroyChildren();
    // An id without a role just leaves the container empty, which is how a line takes an item
    // away.
    if (auto role = Role(id)) {
      Ref<Template> item = LoadTemplate(Folder::m_strDialogItemPrefab + role->m_strItemIcon + kTemplateExtension);
      if (!item) return DebugOutput::LogError("DialogCanvas ShowItemPrefab null == goPrefab");
      item->Make(m_ListItemContainer[i]);
    }
    m_ListResItemPrefab[i] = id;
  }
}

void DialogCanvas::ShowBottomContainer(const DialogStaticData& line) {
  bool is_anyone_there = !line.m_strRolePlayer.empty() || !line.m_strRoleLeft.empty() || !line.m_strRoleRight.empty();
  SetShown(m_goBottomContainer, is_anyone_there);
  // The text isn't touched here. Continue moves on only from a complete line, so the old text is
  // full and a single tap leads past this line.
  if (!is_anyone_there) return;
  // Only invisible, not switched off: the text below is still set and typed, so a tap still
  // completes it before the next one goes on.
  m_cgBottomContainer->m_alpha = line.m_bHideUI ? 0 : 1;
  std::string speaker = SpeakerOf(line);
  auto role = Role(speaker);
  if (!role) return WriteLog(LogLevel::Error, "DialogCanvas ShowBottomContainer null == roleInfo : " + speaker);
  std::string name = ConvertDialogContent(role->m_strName);
  SetText(m_TextName, name);
  SetShown(m_goNameContainer, !name.empty());
  m_TextContent->SetText(ConvertDialogContent(line.m_strContent), line.m_iFontSize, line.m_fSpeed);
}

// With the name Ann, "Hello *PlayerName*" becomes "Hello Ann". Before the account's role is known,
// the text comes back with the placeholder in it.
std::string DialogCanvas::ConvertDialogContent(std::string text) const {
  if (AccountData::IsNull() || !AccountData::Instance()->RoleInfo) return text;
  return Replace(std::move(text), m_PlayerNameFormat, Literal(AccountData::Instance()->RoleInfo->name));
}

void DialogCanvas::PlaySounds(const DialogStaticData& line) {
  // Voices and noises of earlier lines end here, before this line starts its own. The music isn't
  // in m_ListSound and plays on.
  for (const std::string& path : m_ListSound) AudioManager::Instance()->Stop(path);
  if (!line.m_strBGM.empty()) ShowBGMEffect(line.m_strBGM);
  if (!line.m_strVoice.empty()) ShowSoundEffect(line.m_strVoice);
  if (!line.m_strEnv.empty()) ShowSoundEffect(line.m_strEnv);
  for (const std::string& effect : line.m_ListEffect)
    if (effect.starts_with("sound_")) ShowSoundEffect(effect);
}

void DialogCanvas::ShowSoundEffect(const std::string& id) {
  auto sound = DialogEffectStaticDataSingleton::Instance()->GetSoundStaticData(id);
  if (!sound) return WriteLog(LogLevel::Error, "DialogCanvas ShowSoundEffect null == data : " + id);
  // Noted down so that the next line can stop it.
  m_ListSound.push_back(Folder::m_strDialogAudio + sound->m_strRes);
  AudioManager::Instance()->PlaySound(m_ListSound.back());
}

void DialogCanvas::ShowBGMEffect(const std::string& id) {
  auto music = DialogEffectStaticDataSingleton::Instance()->GetBGMStaticData(id);
  if (!music) return WriteLog(LogLevel::Error, "DialogCanvas ShowBGMEffect null == data : " + id);
  // The flag is true for the first track, or when the stack has changed since this screen's last
  // one, and false while its own music is still on top. The copy of the stack and bIsFirstBGM are
  // updated only afterwards, because the flag is worked out from their old values.
  BGMManager::Instance()->PlayNewEventBGM(Folder::BGM + music->m_strRes, !IsOwnMusicOnTop());
  m_musicStack = BGMManager::Instance()->m_listBGMName;
  bIsFirstBGM = false;
}

// Skipped when another screen has replaced the music stack in the meantime.
bool DialogCanvas::IsOwnMusicOnTop() const {
  // Before the first track m_musicStack is empty and would equal an empty stack, hence the extra
  // flag.
  return !bIsFirstBGM && BGMManager::Instance()->m_listBGMName == m_musicStack;
}

void DialogCanvas::GiveMusicBack() {
  if (IsOwnMusicOnTop()) BGMManager::Instance()->PlayLastBGM();
}

void DialogCanvas::ShowChoice(bool shown) {
  SetShown(m_goChoiceContainer, shown);
  SetShown(nextMark, !shown);
  SetShown(flash, false);
}

// Expects an answer, even if empty, for each text of the panel; an empty one hides its button.
// With "Yes", "Maybe later" and "", the third button is hidden and "Maybe later" sets the width.
// Of equally long answers the first is taken.
void DialogCanvas::InitChoicePanel(const DialogChoicesData& data) {
  ShowChoice(true);
  std::string longest;
  for (size_t i = 0; i < m_ListTextChoice.size(); ++i) {
    const std::string& answer = data.m_ListContent[i];
    SetText(m_ListTextChoice[i], answer);
    SetShown(m_ListButtonChoice[i], !answer.empty());
    if (CountCharacters(answer) > CountCharacters(longest)) longest = answer;
  }
  for (auto& text : m_ListTextChoiceMax) SetText(text, longest);
}

bool DialogCanvas::IsComplete() const { return m_TextContent->IsFull(); }
void DialogCanvas::ForceComplete() { m_TextContent->ShowFull(); }

void DialogCanvas::OnDialogClick() {
  AudioHelper::Instance()->DialogClick();
  if (!m_goChoiceContainer->IsActiveSelf()) return DialogMgr::Instance()->Continue();
  // While a choice is open, a tap doesn't go on. Switching the flash off and on lets it start anew
  // if it is already showing.
  for (bool shown : {false, true}) SetShown(flash, shown);
}

void DialogCanvas::OnChoiceClick(int32_t iIndex) {
  // Has to come first: a chosen sequence without lines opens its own choice inside the next call,
  // and hiding afterwards would close that one.
  ShowChoice(false);
  DialogMgr::Instance()->Choice(iIndex);
}

// Ends the whole dialogue with its remaining lines and choices, not just the current line, and so
// leads to the end callback.
void DialogCanvas::Skip() { Hide(); }
void DialogCanvas::Hide() { DialogMgr::Instance()->DestroyCanvas(); }
void DialogCanvas::ShowImgBlack(bool bShow) { SetShown(m_ImgBlack, bShow); }

MEMBERS(DialogCanvas, Component, m_goImgContainer, m_ImgScene, m_ImgBlack, m_goPlayerContainer, m_ImgPlayer, m_ImgItem,
        m_goRoleLeftContainer, m_goRoleRightContainer, m_ListItemContainer, m_ListResItemPrefab, m_goBottomContainer,
        m_goNameContainer, m_cgBottomContainer, m_TextName, m_TextContent, m_ButtonDialog, m_goChoiceContainer, flash,
        nextMark, m_ListButtonChoice, m_ListTextChoice, m_ListTextChoiceMax, m_PlayerNameFormat, m_ListSound,
        bIsFirstBGM, Init, Show, InitChoicePanel, IsComplete, ForceComplete, GiveMusicBack, OnDialogClick,
        OnChoiceClick, Skip, Hide, ShowImgBlack, ConvertDialogContent, ShowBGMEffect, ShowSoundEffect)
