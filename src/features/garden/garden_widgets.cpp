/*
 * Moves a drifting picture and fills an amount chooser, a message box and a notice of a received
 * item, each independent of the others.
 */
#include "features/garden/garden_widgets.h"

#include "account/account_data.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/world.h"
#include "features/shared/count_chooser.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_receive_mgr.h"

namespace {

constexpr float kDrift = 30;  // units a second
constexpr uint32_t kLeastAmount = 50;

}  // namespace

void ClodeMoveUI::Update() {
  // With a centred anchor and pivot, this is the place where the picture is just out of sight: a
  // parent 1000 wide and a picture 200 wide give 600.
  const float bound = (object()->parent()->Size().x + object()->Size().x) / 2;
  Vector2 place = object()->AnchoredPosition();
  place.x += kDrift * World::Current().clock.delta;
  if (place.x > bound) place.x = -bound;
  object()->SetAnchoredPosition(place);
}

void SliderMoveUI::InitWork(uint32_t item) {
  const uint32_t held = Player().GetItemCount(item);
  // The upper bound never falls below the lower: 80 held gives 50 to 80, while 20 held gives 50 to
  // 50.
  chooser->SetRange(kLeastAmount, std::max(held, kLeastAmount), held);
  OnValueChanged();
}

void SliderMoveUI::OnValueChanged() {
  floatParam = int32_t(chooser->count());
  SetText(Number, ToText(floatParam));
}

void MessageUI::PreOpen(Action left, Action right, std::string_view left_text, std::string_view right_text,
                        std::string_view content) {
  // Must come before showing the buttons, since the short form hides them.
  PreOpen(content);
  SetShown(bt, true);
  for (auto& [button, action] : {std::pair{Esc, left}, {Yes, right}}) {
    // Drops the actions of an earlier message, which would otherwise run as well.
    button->m_click.RemoveAll();
    button->m_click.Add(this, action);
  }
  SetText(leftstr, left_text);
  SetText(rightstr, right_text);
}

void MessageUI::PreOpen(std::string_view content) {
  SetShown(bt, false);
  SetText(str, content);
  object()->SetActive(true);
}

void MessageUI::Close() { object()->SetActive(false); }

void GetItemUI::Show(uint32_t item, uint32_t count) {
  auto row = ItemRow(item);
  // An item without a row leaves the old picture and text in place and is not announced.
  if (!row) return;
  SetPicture(itemIcon, ItemIcon(row->m_strIcon));
  SetText(itemInfo, Format("{0}×{1}", row->m_strName, count));
  UI_ItemReceiveMgr::Instance()->SetReceiveItem(item, count, false);
}

MEMBERS(ClodeMoveUI, Component, Update)
MEMBERS(SliderMoveUI, Component, chooser, Number, floatParam, InitWork, OnValueChanged)
MEMBERS(MessageUI, Component, str, leftstr, rightstr, bt, Esc, Yes, Close,
        (PreOpen, void(MessageUI::Action, MessageUI::Action, std::string_view, std::string_view, std::string_view)))
MEMBERS(GetItemUI, Component, itemIcon, itemInfo, Show)
