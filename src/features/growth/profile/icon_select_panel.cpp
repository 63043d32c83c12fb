/*
 * Lets the player look through head icons or frames, preview one and ask to wear it. OnTabClick
 * picks the grid and resets the choices to what is worn, then Refresh sorts the rows, fills the
 * grid and draws the preview, in that order. A clicked cell goes to its panel, which changes only
 * the choice and the preview. What is worn is read from the role data each time, so a sent request
 * shows no effect until that data changes.
 */
#include "features/growth/profile/icon_select_panel.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/profile_requests.h"
#include "engine/button.h"
#include "engine/material.h"
#include "engine/toggle.h"
#include "features/growth/profile/common_panel.h"
#include "foundation/language_text.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/head_icon.h"

namespace {

// Serves both as the type in the table rows and as the id of the tab.
constexpr uint32_t kProfileFrameType = 2;

uint32_t WornId(bool frame) { return frame ? Player().RoleInfo->iconFrame : Player().RoleInfo->iconId; }

}  // namespace

void IconChoice::Show(const ProfileIconStaticData& row, bool is_locked) {
  id = row.m_uiID;
  object()->SetName(std::to_string(id));
  // The component on the cell tells the two kinds apart: a cell with a HeadFrame is a frame, and
  // the others use head and title.
  if (auto frame = Get<HeadFrame>()) {
    SetText(frame->m_NameText, row.m_strName);
    SetPicture(frame->m_FrameImage, ProfilePicture(row));
    // Null takes the gray off again when the cell is shown for an unlocked row.
    frame->m_FrameImage->SetMaterial(is_locked ? GrayMaterial() : nullptr);
    SetShown(frame->m_LockImage, is_locked);
  } else {
    // The icon is drawn inside the frame that the player wears now.
    head->UpdateData(id, WornId(true), is_locked);
    SetText(title, row.m_strName);
  }
}

void IconChoice::OnClick() {
  auto panel = object()->FindAbove<UI_IconSelectPanel>();
  Get<HeadFrame>() ? panel->OnFrameClick(id) : panel->OnIconClick(id);
}

void UI_IconSelectPanel::Init() { OnTabClick(kProfileIconType); }
void UI_IconSelectPanel::InitFrame() { OnTabClick(kProfileFrameType); }

void UI_IconSelectPanel::OnTabClick(int Id) {
  // Set before Refresh, which reads it to choose the grid, the rows and the label. Ids other than
  // 2 show the icons.
  m_showsFrames = Id == kProfileFrameType;
  SetShown(m_ScrollRectIconObj, !m_showsFrames);
  SetShown(m_ScrollRectFrameObj, m_showsFrames);
  // Both choices go back to what is worn, so one that wasn't applied is lost on a change of tab.
  mCurrentIconId = WornId(false);
  mCurrentFrameId = WornId(true);
  Refresh();
}

void UI_IconSelectPanel::Refresh() {
  SortList();
  BindList();
  BindItem();
}

void UI_IconSelectPanel::SortList() {
  ProfileIconList = ListOf(ProfileIconStaticDataSingleton::Instance()->m_mapStaticData);
  std::ranges::stable_sort(ProfileIconList, {}, [](const auto& row) {
    // False sorts before true, so the negation puts unlocked rows first: an unlocked row with
    // order 8 comes before a locked one with order 1. Rows with equal keys keep the order they
    // had.
    return std::pair(!Player().GetIconUnlock(row->m_uiID), row->m_uiOrder);
  });
}

void UI_IconSelectPanel::BindList() {
  List<RowRef<ProfileIconStaticData>> rows;
  // The sorted list holds both types, so the rows of the current grid are picked out here and keep
  // their sorted order.
  for (const auto& row : ProfileIconList)
    if (row->m_uiType == (m_showsFrames ? kProfileFrameType : kProfileIconType)) rows.push_back(row);
  FillRows<IconChoice>(*(m_showsFrames ? m_IconFrameItem : m_IconItem), rows.size(), [&](IconChoice& cell, size_t i) {
    cell.Show(*rows[i], !Player().GetIconUnlock(rows[i]->m_uiID));
    // Switches on the toggle of the current choice, so that the grid agrees with the preview after
    // a refill.
    if (cell.id == (m_showsFrames ? mCurrentFrameId : mCurrentIconId)) cell.Get<Toggle>()->SetOn(true);
  });
}

void UI_IconSelectPanel::BindItem() {
  const uint32_t id = m_showsFrames ? mCurrentFrameId : mCurrentIconId;
  // A worn item counts as worn only while it is unlocked. The button can be pressed just in the
  // case between: unlocked and not yet worn.
  const bool is_unlocked = Player().GetIconUnlock(id), is_worn = is_unlocked && id == WornId(m_showsFrames);
  const char* label = "ScriptText065";
  if (is_worn)
    label = m_showsFrames ? "ScriptText064" : "ScriptText066";
  else if (is_unlocked && !m_showsFrames)
    label = "ScriptText067";
  SetText(m_SelectBtnText, LanguageText(label));
  SetUsable(m_SelectBtn, is_unlocked && !is_worn);

  // The preview always gets both ids, and the icon inside it is hidden while frames are shown.
  m_SelectItem->UpdateData(mCurrentIconId, mCurrentFrameId, !is_unlocked);
  SetShown(m_SelectItem->mIcon, !m_showsFrames);
  auto row = ProfileIconRow(id);
  SetText(m_NameText, row ? row->m_strName : "");
  // The table writes "0" for an entry without a source, and the label stays empty for it.
  SetText(m_SourceText, row && row->m_strComeFromShow != "0" ? row->m_strComeFromShow : "");
}

void UI_IconSelectPanel::OnIconClick(uint32_t id) {
  mCurrentIconId = id;
  // The grid is left as it is, since only the preview, the texts and the button depend on the
  // press.
  BindItem();
}

void UI_IconSelectPanel::OnFrameClick(uint32_t id) {
  mCurrentFrameId = id;
  BindItem();
}

void UI_IconSelectPanel::OnWearClick() { m_showsFrames ? OnChangeFrameClick() : OnChangeClick(); }

void UI_IconSelectPanel::OnChangeClick() {
  // Nothing is sent for an icon that is already worn or still locked.
  if (mCurrentIconId != WornId(false) && Player().GetIconUnlock(mCurrentIconId))
    ProfileRequests::SendProfileChangeIconReq(mCurrentIconId);
}

void UI_IconSelectPanel::OnChangeFrameClick() {
  if (mCurrentFrameId != WornId(true)) ProfileRequests::SendProfileChangeIconReq(mCurrentFrameId);
}

void UI_IconSelectPanel::OnCancelClick() { CommonPanel::Instance()->LoadHeadIconCanvas(false); }
void UI_IconSelectPanel::OnCancelFrameClick() { CommonPanel::Instance()->LoadHeadFrameCanvas(false); }

MEMBERS(IconChoice, Component, OnClick, head, title, id)
MEMBERS(UI_IconSelectPanel, Component, Init, InitFrame, OnTabClick, SortList, OnIconClick, OnFrameClick, OnWearClick,
        OnChangeClick, OnChangeFrameClick, OnCancelClick, OnCancelFrameClick, m_IconItem, m_IconFrameItem,
        m_ScrollRectIconObj, m_ScrollRectFrameObj, m_SelectItem, m_SelectBtn, m_SelectBtnText, m_NameText, m_SourceText,
        mCurrentIconId, mCurrentFrameId, BindList, BindItem)
