// The screen of a story dialogue: shows and sounds one line at a time, and offers the answers of a choice.
#pragma once

#include "engine/button.h"
#include "engine/canvas.h"
#include "ui/dialogue/dialog_picture.h"
#include "ui/text/typing_text.h"

class DialogCanvas : public Component {
 public:
  void Init();  // before each sequence; the portrait, the items and the music carry over
  void Show(const DialogStaticData& data, bool bHandBook);
  void InitChoicePanel(const DialogChoicesData& data);
  bool IsComplete() const;
  void ForceComplete();
  void GiveMusicBack();  // restores the previous music, if this screen changed it

  void OnDialogClick();
  void OnChoiceClick(int32_t iIndex);
  void Skip();
  void Hide();
  void ShowImgBlack(bool bShow);

  std::string ConvertDialogContent(std::string text) const;  // inserts the player's name
  void ShowBGMEffect(const std::string& id);
  void ShowSoundEffect(const std::string& id);

  void Awake() override;

  Live<Object> m_goImgContainer;  // all pictures, which a background's shake moves together
  Tween m_TweenerImgContainerShake;
  Live<DialogScene> m_ImgScene;
  Live<Image> m_ImgBlack;
  Live<Object> m_goPlayerContainer;
  Live<DialogPicture> m_ImgPlayer, m_ImgItem;
  Live<DialogRoleSlot> m_goRoleLeftContainer, m_goRoleRightContainer;
  List<Live<Object>> m_ListItemContainer;
  List<std::string> m_ListResItemPrefab;  // for each of them, the role whose object it shows

  Live<Object> m_goBottomContainer, m_goNameContainer;
  Live<CanvasGroup> m_cgBottomContainer;
  Live<Text> m_TextName;
  Live<RollingText> m_TextContent;
  Live<Button> m_ButtonDialog;  // the whole window

  Live<Object> m_goChoiceContainer;
  Live<Object> flash;     // draws the eye to the choice
  Live<Object> nextMark;  // tells that a press goes on
  List<Live<Button>> m_ListButtonChoice;
  List<Live<Text>> m_ListTextChoice;
  List<Live<Text>> m_ListTextChoiceMax;  // filled with the longest answer, so that all choices are equally wide

  std::string m_PlayerNameFormat = "*PlayerName*";
  List<std::string> m_ListSound;  // the paths of all sounds that it has started
  bool bIsFirstBGM = true;

 private:
  void ShowChoice(bool shown);
  void ShowPlayer(const DialogStaticData& line);
  void ShowRoles(const DialogStaticData& line);
  void ShowItem(const DialogStaticData& line);
  void ShowItemPrefab(const DialogStaticData& line);
  void ShowBottomContainer(const DialogStaticData& line);
  void PlaySounds(const DialogStaticData& line);
  bool IsOwnMusicOnTop() const;

  List<std::string> m_musicStack;  // the state of the music stack after this screen's last change
};
