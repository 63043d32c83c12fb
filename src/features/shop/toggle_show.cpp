/*
 * Runs a shop tab: Init resets it for a new row, and ShowTimeLeft starts a time that Update keeps
 * writing.
 */
#include "features/shop/toggle_show.h"

#include "engine/toggle.h"
#include "foundation/time_mgr.h"
#include "ui/fill.h"

void ShopToggleShow::Init(std::string_view text, std::function<void()> click) {
  SetText(labelText, text);
  m_click = std::move(click);
  // Without this a tab used again would go on writing the time of its former row.
  m_end.reset();
  SetShown(limitTimeText, false);
  SetShown(redTipObj, false);
  SetShown(tagTipObj, false);
}

void ShopToggleShow::ShowTimeLeft(DateTime end, Wording wording) {
  m_end = end;
  m_wording = wording;
  SetShown(limitTimeText, true);
  Update();
}

void ShopToggleShow::OnClick() { m_click(); }

void ShopToggleShow::Update() {
  if (m_end) SetText(limitTimeText, ((*TimeMgr::Instance()).*m_wording)(*m_end));
}

MEMBERS(ShopToggleShow, Component, labelText, limitTimeText, toggle, redTipObj, tagTipObj, OnClick)
