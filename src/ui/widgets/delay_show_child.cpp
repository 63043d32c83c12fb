#include "ui/widgets/delay_show_child.h"

void DelayShowChild::OnEnable() {
  SetChildrenShown(false);
  CancelInvoke();
  Invoke(&DelayShowChild::ShowChildren, m_fDelay);
}

void DelayShowChild::ShowChildren() { SetChildrenShown(true); }

void DelayShowChild::SetChildrenShown(bool shown) {
  // A copy, since a child that wakes may add or remove others.
  List<Live<Object>> children(object()->children().begin(), object()->children().end());
  for (const Live<Object>& child : children)
    if (child) child->SetActive(shown);
}

MEMBERS(DelayShowChild, Component, m_fDelay, OnEnable)
