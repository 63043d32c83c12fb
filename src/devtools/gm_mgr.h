// A plain box for the operator's commands, older than the console. No screen opens it:
// content/Developer/CommandBox.xml.
#pragma once

#include "foundation/singleton_smart.h"

class TextField;

class GMMgr : public SingletonSmart<GMMgr> {
 public:
  void Show();  // to operators only
  void SendGMOrder();
  void Awake() override;

  Live<Object> m_Canvas;
  Live<TextField> m_Input;
};
