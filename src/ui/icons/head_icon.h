// How a player is shown everywhere: a picture in a frame, both chosen from the table of profile icons. Templates write
// it as <headIcon name="..." size="96"/>.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"

struct ProfileIconStaticData;

inline constexpr uint32_t kProfileIconType = 1;  // every other row is a frame
inline constexpr uint32_t kDefaultHeadFrame = 101;

Ref<Sprite> ProfilePicture(const ProfileIconStaticData& row);

class HeadIcon : public Component {
 public:
  // The default icon and frame stand in for ids without a row. A gray one is locked.
  void UpdateData(uint32_t iconId, uint32_t iconFrameId, bool bNeedGray);
  void UpdateHeroData(uint32_t iconId, uint32_t iconFrameId);  // the icon is a hero's

  Live<Image> mIcon, mIconFrame;
  Live<Object> m_LockObj;
};

class HeadIconMgr : public SingletonSmart<HeadIconMgr> {
 public:
  // `size` is a scale. Null when the template can't be loaded.
  HeadIcon* LoadHeadIcon(uint32_t IconId, uint32_t FrameIconId, float size, Object* parent, bool needInit);
  void Awake() override;
};

// One frame in the list to choose from, filled by that list.
class HeadFrame : public Component {
 public:
  Live<Text> m_NameText;
  Live<Image> m_FrameImage, m_LockImage;
};
