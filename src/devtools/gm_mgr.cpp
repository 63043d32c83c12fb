/*
 * Opens a command box for operators only, sends its text through GMCodeMgr, and hides the box
 * after each order.
 */
#include "devtools/gm_mgr.h"

#include "devtools/gm_code_mgr.h"
#include "engine/text_field.h"

void GMMgr::Awake() { SetInstance(this, false); }

void GMMgr::Show() {
  if (GMCodeMgr::IsOperator()) m_Canvas->SetActive(true);
}

void GMMgr::SendGMOrder() {
  GMCodeMgr::SendGMCode(m_Input->text());
  m_Canvas->SetActive(false);
}

MEMBERS(GMMgr, Component, m_Canvas, m_Input, Show, SendGMOrder)
