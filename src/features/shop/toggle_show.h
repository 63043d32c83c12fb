// A tab that a table row describes, in the shop and the summon shop. Templates write it as <shopTab>.
#pragma once

#include <functional>
#include <optional>

#include "engine/date_time.h"
#include "engine/graphic.h"

class TimeMgr;
class Toggle;

class ShopToggleShow : public Component {
 public:
  using Wording = std::string (TimeMgr::*)(DateTime end) const;

  // The click runs when the player chooses the tab. Dot, mark and time are hidden.
  void Init(std::string_view text, std::function<void()> click);
  void ShowTimeLeft(DateTime end, Wording wording);
  void OnClick();
  void Update() override;

  Live<Text> labelText, limitTimeText;
  Live<Toggle> toggle;
  Live<Object> redTipObj, tagTipObj;

 private:
  std::function<void()> m_click;
  std::optional<DateTime> m_end;
  Wording m_wording{};
};
