/*
 * Runs the form for the guild's recruiting call and the list of players to invite. The end time in
 * the guild's record decides which state is shown: an open call has a countdown and a locked text,
 * a closed one an editable text and the button to publish. Opening the form sets the text and asks
 * for recommendations; Update then follows the clock.
 */
#include "features/guild/info/guild_recruit_panel.h"

#include "dispatch/requests/guild_requests.h"
#include "engine/text_field.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_player_info_item.h"
#include "features/guild/guild_rules.h"
#include "foundation/time_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

constexpr size_t kFewestRecruitBytes = 4, kMostRecruitBytes = 100;

uint64_t RecruitSecondsLeft() {
  const uint64_t now = TimeMgr::Instance()->GetCurrentServerTime();
  // The later of the two times is taken before subtracting, since the numbers are unsigned: with
  // an end of 100 and a clock at 130 the result is 0 and not a huge number.
  return OwnGuild().guildInfo ? std::max(OwnGuild().guildInfo->recruitEndTime, now) - now : 0;
}

}  // namespace

void GuildRecruitPanel::ShowRecruitPanel() {
  SetShown(this, true);
  const bool is_open = RecruitSecondsLeft() > 0;
  // The text is set only on opening. UpdateRecruitState leaves it alone, so it doesn't overwrite
  // what is being typed.
  recruitDecInputField->SetText(is_open ? OwnGuild().guildInfo->introduce : GuildRules::DefaultNotice());
  UpdateRecruitState(is_open);
  OnChangeRecruitListClick();
}

void GuildRecruitPanel::UpdateRecruitState(bool isOpen) {
  SetShown(recruitCancleBtn, isOpen);
  SetShown(recruitTimeObj, isOpen);
  SetShown(recruitPublishBtn, !isOpen);
  recruitDecInputField->SetInteractable(!isOpen);
  SetText(recruitTimeText, TimeMgr::Instance()->ConvertDDHH(RecruitSecondsLeft()));
}

void GuildRecruitPanel::Update() {
  // Runs only while the countdown is visible. When the time is up, this call hides it and brings
  // back the publish button, and the updates stop by themselves.
  if (recruitTimeObj->IsActiveSelf()) UpdateRecruitState(RecruitSecondsLeft() > 0);
}

// Withdrawing a call sends its text too, so it passes the same checks as publishing.
void GuildRecruitPanel::PublishRecruit(bool isPublish) {
  const std::string& text = recruitDecInputField->text();
  if (!GuildRules::CheckWords(text)) return;
  // The limits are in bytes, unlike those of GuildRules: forty characters of three bytes each make
  // 120 and are refused.
  if (text.size() < kFewestRecruitBytes || text.size() > kMostRecruitBytes) return ShowHint("StaticScriptText347");
  GuildRequests::GuildRecruitReq(isPublish, text);
}

void GuildRecruitPanel::UpdateRecommendRoleList(const List<uint64_t>& ids, const List<uint32_t>& scores) {
  FillRows<GuildPlayerInfoItem>(*recruitPlayerItem, ids.size(), [&](GuildPlayerInfoItem& row, size_t i) {
    // The two lists are matched by position, and a player without a score in the second shows 0.
    row.InitRecruitRole(ids[i], i < scores.size() ? scores[i] : 0);
  });
}

// Searches the rows themselves, as the panel keeps no list of ids. If no row has this player,
// nothing changes.
void GuildRecruitPanel::UpdateSingleRecommendRole(uint64_t id) {
  for (GuildPlayerInfoItem* row : object()->AllBelow<GuildPlayerInfoItem>())
    if (row->roleId() == id) row->UpdateInviteSate(true);
}

void GuildRecruitPanel::OnPublishRecruitClick() { PublishRecruit(true); }
void GuildRecruitPanel::OnCancleRecruiClisk() { PublishRecruit(false); }
void GuildRecruitPanel::OnChangeRecruitListClick() { GuildRequests::GuildRecommendRoleReq(); }
void GuildRecruitPanel::OnCloseRecruitPanelClick() { SetShown(this, false); }

MEMBERS(GuildRecruitPanel, Component, recruitDecInputField, recruitPublishBtn, recruitCancleBtn, recruitTimeObj,
        recruitPlayerItem, recruitTimeText, ShowRecruitPanel, UpdateRecruitState, UpdateSingleRecommendRole,
        OnPublishRecruitClick, OnCancleRecruiClisk, OnChangeRecruitListClick, OnCloseRecruitPanelClick,
        UpdateRecommendRoleList, PublishRecruit)
