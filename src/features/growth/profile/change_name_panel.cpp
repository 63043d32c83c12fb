/*
 * Shows how many name cards the player owns and sends the typed name to the server. Start sets the
 * pictures and calls Refresh, which writes the count and then checks the confirm button through
 * OnInputChanged.
 */
#include "features/growth/profile/change_name_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/login_requests.h"
#include "engine/button.h"
#include "engine/text_field.h"
#include "features/growth/profile/common_panel.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

namespace {

uint32_t NameCard() { return uint32_t(ConfigValue("ChangeNameItemID")); }

}  // namespace

void UI_ChangeNamePanel::Start() {
  auto item = ItemRow(NameCard());
  // Both pictures show the same card, and without an item row both get null.
  for (const auto& picture : {m_ReqItem1, m_ReqItem2}) SetPicture(picture, item ? ItemIcon(item->m_strIcon) : nullptr);
  Refresh();
}

void UI_ChangeNamePanel::Refresh() {
  SetText(m_ReqItemResidue, std::to_string(Player().GetItemCount(NameCard())));
  // The button depends on the count as well as on the text, so a new count needs this check too.
  OnInputChanged();
}

void UI_ChangeNamePanel::OnInputChanged() {
  SetUsable(m_ConfirmButton, !m_InputField->text().empty() && Player().GetItemCount(NameCard()) > 0);
}

void UI_ChangeNamePanel::OnConfirmClick() { LoginRequests::ChangeNameReq(m_InputField->text()); }
void UI_ChangeNamePanel::DestroyCanvas() { CommonPanel::Instance()->LoadChangeNameCanvas(false); }

MEMBERS(UI_ChangeNamePanel, Component, OnInputChanged, OnConfirmClick, DestroyCanvas, Start, m_InputField,
        m_ConfirmButton, m_ReqItem1, m_ReqItem2, m_ReqItemResidue)
