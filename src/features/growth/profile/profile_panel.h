// A player's card, and the corner of the lobby that opens the player's own. CommonPanel loads the card.
#pragma once

#include "foundation/singleton_smart.h"

class Button;
class HeadIcon;
class RankInfo;
class Slider;
class Text;
class TextField;

// The card's dialog for a gift code.
class CanvasCDKey : public Component {
 public:
  void Show(bool show);

  Live<TextField> inputCode;
};

// The instance is the card that woke last.
class UI_ProfilePanel : public SingletonSmart<UI_ProfilePanel> {
 public:
  void Init(bool bShowChangenameBtn);
  void InitOtherInfo(uint64_t roleId, std::string name, uint32_t iconId, uint32_t iconFrame, uint32_t lv,
                     uint32_t rankScore, std::string guildName);
  void Show(bool bShow);
  void RefreshName();
  void Refresh();  // another player's card stays as it is

  void OnChangeIconClick();
  void OnChangeIconFrameClick();
  void OnChangeNameClick();
  void OnCancelClick();
  void OnCDKeyClick();
  void SendCDKeyCode();
  void Awake() override;

  Live<Object> m_Content, m_ObjSliderFill, objMaxLv, m_Bottom, m_IconMask, objCdKeyBtn;
  Live<HeadIcon> m_HeadIcon;
  Live<Text> m_TextName, m_TextUID, m_TextLv, m_TextGuildName, m_TextExp;
  Live<Slider> m_SliderExp;
  Live<RankInfo> rankInfo;
  Live<Button> m_ChangeNameButton;
  Live<CanvasCDKey> canvasCdKey;

 private:
  void ShowPlayer(uint64_t roleId, std::string_view name, uint32_t iconId, uint32_t iconFrame, uint32_t lv,
                  uint32_t rankScore, std::string_view guildName);
  void ShowExperience();

  bool m_isOwn = false;
};

class UI_Profile : public SingletonSmart<UI_Profile> {
 public:
  void OnProfileClick();
  void OnExpClick();
  void ShowExp();  // hides the bubble
  void BindExp();
  void OnProfileChangeIconRes();
  void Awake() override;
  void OnEnable() override;
  void Start() override;

  Live<HeadIcon> headIcon;
  Live<Object> expObj;
  Live<Text> expText;

 private:
  void ShowHead();
};
