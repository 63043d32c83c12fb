/*
 * Shows entry buttons for promotions that are open right now and sends a click to a level or a
 * jump target. ActivityEnterMgr filters, sorts and fills the buttons once in Start; afterwards
 * each button watches its own end time and hides itself. An entry that begins later therefore
 * doesn't appear until Start runs again.
 */
#include "features/activities/promotions/activity_enter_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "engine/text.h"
#include "features/activities/activity_rules.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "foundation/folders.h"
#include "foundation/time_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/loading_canvas_mgr.h"

namespace {

constexpr uint32_t kFixedDates = 2;  // m_uiType; else days since the player's beginning

// Empty for an unreadable date.
std::optional<DateTime> DateOf(const ActivityEnterData& entry, const std::string& text) {
  if (entry.m_uiType == kFixedDates) return DateTime::Read(text);
  // A text of "7" means seven days after the player's creation time.
  const std::optional<int> days = ReadNumber<int>(text);
  return days ? std::optional(Player().createTime().AddDays(*days)) : std::nullopt;
}

bool IsOpen(const ActivityEnterData& entry) {
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  const auto start = DateOf(entry, entry.m_strStartTime), end = DateOf(entry, entry.m_strEndTime);
  // Both limits are exclusive, and an entry with an unreadable start or end counts as closed.
  return start && end && now - *start > 0 && *end - now > 0;
}

}  // namespace

void ActivityEnterButton::Init(RowRef<ActivityEnterData> data) {
  m_ActivityEnterData = data;
  // Dereferenced without a test, which relies on Start having removed entries whose dates can't be
  // read.
  m_EndTime = *DateOf(*data, data->m_strEndTime);
  SetPicture(m_BgImage, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strActivityEnter +
                                                                       std::to_string(data->m_Pic) + ".png"));
  SetShown(m_LimitTimeText, data->m_Count == 1);
}

int64_t ActivityEnterButton::RemainTimeSpan() const { return m_EndTime - TimeMgr::Instance()->GetCurDateTime(); }

int32_t ActivityEnterButton::RemainTime() const { return BegunDays(RemainTimeSpan()); }

void ActivityEnterButton::Update() {
  if (RemainTimeSpan() <= 0) return SetShown(this, false);
  SetText(m_LimitTimeText,
          TimeMgr::Instance()->ConvertRichLeftTime(m_EndTime, "ClientLang_38", "ClientLang_39", "ClientLang_40"));
}

void ActivityEnterButton::OnButtonClick() {
  // Level 0 means the entry has no level of its own, so m_Jump decides where the click leads.
  if (m_ActivityEnterData->m_uiLevelID == 0)
    return GetItemPanel::Instance()->Handle(ComeOrigin(m_ActivityEnterData->m_Jump), 0);
  // LoadingCanvas isn't given the level, so it has to be stored here before the scene loads.
  AdvLevelSelectMgr::Instance()->m_CurLevelId = m_ActivityEnterData->m_uiLevelID;
  LoadingCanvasMgr::Instance()->LoadingCanvas("AdvLevelInfoSpecial", nullptr);
}

void ActivityEnterMgr::Awake() { SetInstance(this, false); }

void ActivityEnterMgr::Start() {
  auto entries = ActivityEnterStaticDataSingleton::Instance()->GetActivityEnterDataList();
  // Works on a local copy, so the table's own list keeps its closed entries.
  std::erase_if(entries, [](RowRef<ActivityEnterData> entry) { return !IsOpen(*entry); });
  // Higher m_Order comes first, and equal values keep their table order: 1, 3, 3 becomes 3, 3, 1.
  std::ranges::stable_sort(entries, std::greater(), &ActivityEnterData::m_Order);
  FillRows<ActivityEnterButton>(*m_CellObj, entries.size(),
                                [&](ActivityEnterButton& button, size_t i) { button.Init(entries[i]); });
}

MEMBERS(ActivityEnterButton, Component, m_ActivityEnterData, m_BgImage, m_LimitTimeText, RemainTime, RemainTimeSpan,
        OnButtonClick, Init)
MEMBERS(ActivityEnterMgr, Component, m_CellObj)
