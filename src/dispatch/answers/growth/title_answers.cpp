// Hero titles. Wearing and saving change the titles only through the notification.
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/growth/title/title_config_mgr.h"
#include "foundation/debug_output.h"
#include "net/protocol/item.h"
#include "net/protocol/role.h"

namespace TitleAnswers {

// One notification serves creation, change and removal, told apart by its operation type. The list
// is handed to the manager as it came.
void UpdateTitleNtf(const Protocol::UpdateTitleInfoNtf& notice) {
  DebugOutput::Log("UpdateTitleNtf");
  TitleConfigMgr& titles = *TitleConfigMgr::Instance();
  if (notice.opType == Protocol::Create) {
    titles.CreateTitle(notice.title_info);
    // Only the first created title is presented, even if several came; an empty list opens no
    // result.
    if (!notice.title_info.empty()) titles.ShowResultCanvas(uint32_t(notice.title_info[0]->title_id));
  } else if (notice.opType == Protocol::Update) {
    titles.UpdateTitle(notice.title_info);
  } else if (notice.opType == Protocol::Delete) {
    titles.DeleteTitle(notice.title_info);
  }
  // Runs after every kind of operation, so the display follows the list in each case.
  titles.RefreshInfo();
}

// A granted answer does nothing beyond the log line.
void WearTitleNtf(const Protocol::WearTitleRes& answer) {
  DebugOutput::Log("WearTitleNtf");
  if (Refusal refusal{answer}) refusal.Hint("wear_title_res.error_no.{0}");
}

void PuritfNtf(const Protocol::PuritfTitleRes& answer) {
  DebugOutput::Log("PuritfNtf");
  if (Refusal refusal{answer}) return refusal.Hint("puritf_title_res.error_no.{0}");
  // The costs are booked before the new attributes are shown. A refusal has returned above, so it
  // costs nothing.
  Gains()
      .PayDiamond(answer.sub_diamond)
      .PayGold(answer.sub_gold)
      .PayDust(answer.sub_dust)
      .Add(answer.sub_items)
      .Apply();
  // Stored as the next attributes, not as the present ones; saving them is a request of its own.
  TitleConfigMgr::Instance()->UpdateNextAttr(answer.attrs);
}

// Only a refusal has an effect here, as with wearing.
void SavePuritfNtf(const Protocol::SavePuritfRes& answer) {
  DebugOutput::Log("SavePuritfNtf");
  if (Refusal refusal{answer}) refusal.Hint("save_puritf_res.error_no.{0}");
}

// The notification ends the waiting indicator just as the three answers do.
const RouteTable<"TitleAnswers"> kRoutes = {
    ROUTE(PID_UPDATE_TITLE_NTF, Lobby, EndsWait, UpdateTitleNtf),
    ROUTE(PID_WEAR_TITLE_RES, Lobby, EndsWait, WearTitleNtf),
    ROUTE(PID_PURITF_TITLE_RES, Lobby, EndsWait, PuritfNtf),
    ROUTE(PID_SAVE_PURITF_RES, Lobby, EndsWait, SavePuritfNtf),
};

}  // namespace TitleAnswers
