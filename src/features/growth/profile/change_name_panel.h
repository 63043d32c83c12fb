// The dialog that renames the player for one name card. The server judges the name.
#pragma once

#include "engine/component.h"

class Button;
class Image;
class Text;
class TextField;

class UI_ChangeNamePanel : public Component {
 public:
  void OnInputChanged();
  void OnConfirmClick();
  void DestroyCanvas();
  void Refresh();
  void Start() override;

  Live<TextField> m_InputField;
  Live<Button> m_ConfirmButton;
  Live<Image> m_ReqItem1, m_ReqItem2;  // beside the price, and beside what is owned
  Live<Text> m_ReqItemResidue;
};
