/*
 * Shows the tags of one set that suit the player's level, the date and the hour, each as an image
 * under this element. Start fetches the set's rows once, and until then dataList is empty and
 * Apply does nothing. Apply packs the rows that pass CheckShow into images from index 0, so an
 * image may serve another row the next time. It runs at Start and at each enable, not by a timer.
 */
#include "features/growth/profile/tag_set_unit.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "engine/tween.h"
#include "foundation/folders.h"
#include "foundation/time_mgr.h"
#include "tables/opening_hours.h"
#include "ui/fill.h"
#include "ui/icons/screen_fit.h"

namespace {

constexpr float kHalfScreen = 960;
constexpr int32_t kAnyHour = -1;

}  // namespace

void UI_TagSetUnit::Start() {
  if (TagSetStaticDataSingleton::IsNull()) return;
  dataList = TagSetStaticDataSingleton::Instance()->GetDataList(eType);
  Apply();
}

void UI_TagSetUnit::OnEnable() { Apply(); }

void UI_TagSetUnit::Apply() {
  if (TimeMgr::IsNull() || dataList.empty()) return;
  size_t shown = 0;
  for (const auto& row : dataList)
    if (CheckShow(*row, Player().RoleInfo->level, TimeMgr::Instance()->GetCurDateTime())) InitTagImage(*row, shown++);
  ShowFirst(imgList, shown);
}

bool UI_TagSetUnit::CheckShow(const TagSetStaticData& data, uint32_t lv, DateTime curDt) {
  // Both level limits are inclusive, but the end date below is not: a tag is gone from that moment
  // on.
  if (lv < data.m_listLvLimit[0] || lv > data.m_listLvLimit[1]) return false;
  const TimeMgr& time = *TimeMgr::Instance();
  if (curDt < time.ConvertStringTime(data.m_strStartDate) || curDt >= time.ConvertStringTime(data.m_strEndDate))
    return false;
  const List<int32_t>& hours = data.m_listHourLimit;
  return hours[0] == kAnyHour || hours[2] == kAnyHour || IsHourIn(hours, curDt.hour());
}

void UI_TagSetUnit::InitTagImage(const TagSetStaticData& data, size_t iIndex) {
  Image* image = GetImg(iIndex);
  Object* tag = image->object();
  tag->SetActive(true);
  // Apply comes here again at each enable. An image that already has this picture keeps its place
  // and goes on moving instead of starting anew.
  if (m_pictures[iIndex] == data.m_strRes) return;
  m_pictures[iIndex] = data.m_strRes;
  SetPicture(image,
             SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strTagTip + data.m_strRes + ".png"));
  image->SetNaturalSize();

  // The motion of the row shown before would otherwise go on moving the image from its new place.
  Tween::StopAll(tag);
  RectPlace place = tag->rect();
  place.position = GetAnchorPos(data.m_v2StartPos, data.m_fAnchorX);
  place.anchor_min.x = place.anchor_max.x = data.m_fAnchorX;
  tag->SetRect(place);
  tag->SetLocalScale({data.m_fScale, data.m_fScale, data.m_fScale});
  SetAdapter(tag, data.m_fAnchorX);
  if (data.m_fDuration > 0) Tween::MoveY(tag, data.m_v2EndPos.y, data.m_fDuration).Loops(-1, true);
}

Image* UI_TagSetUnit::GetImg(size_t iIndex) {
  // Both lists grow together, so an index means the same image in each. A new image has an empty
  // name.
  while (imgList.size() <= iIndex) {
    Object* tag = Object::Make("ImgTag", object());
    tag->SetRect({});
    imgList.push_back(tag->Add<Image>());
    imgList.back()->m_takesPointer = false;
    m_pictures.emplace_back();
  }
  return imgList[iIndex];
}

Vector2 UI_TagSetUnit::GetAnchorPos(Vector2 v2Pos, float fAnchorX) {
  // With the anchor at the left edge, x = -900 becomes 60; at the right edge, 900 becomes -60.
  // Other anchors leave x unchanged.
  return v2Pos + Vector2{fAnchorX == 0 ? kHalfScreen : fAnchorX == 1 ? -kHalfScreen : 0, 0};
}

void UI_TagSetUnit::SetAdapter(Object* go, float fAnchorX) {
  // The image may have got an adapter from an earlier row at an edge, so a centred tag has to drop
  // it.
  if (fAnchorX == 0.5f)
    Destroy(go->Get<UI_ElementAdapter>().get());
  else
    go->GetOrAdd<UI_ElementAdapter>();
}

MEMBERS(UI_TagSetUnit, Component, Apply, GetImg, GetAnchorPos, SetAdapter, Start, OnEnable, eType, imgList, CheckShow,
        InitTagImage)
