// Small additions to the platform's controls and layout.
#pragma once

#include "engine/drop_down.h"
#include "engine/toggle.h"

// Opens its list on the sorting layer "UI", for screens that stand there.
class DropDownExpand : public DropDown {
 public:
  Object* CreateDropdownList(Object* original) override;
};

// Shows the details at "border/active/doc" while the toggle of its object is on, from its first change on.
class ToggleExpand : public Component {
 public:
  void ValueChange(bool on);
  void Awake() override;

  Live<Object> item;
  Live<Toggle> t;
};

// Lets its object follow its content, also again after code or motion has given it a size.
class ContentFitExp : public Component {
 public:
  void Refresh();  // takes effect with the next layout
  void OnEnable() override;

  bool m_horizontalFit = false, m_verticalFit = true;
};
