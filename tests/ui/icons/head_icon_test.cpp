/*
 * Loads one head icon and updates it twice, first with unknown ids and locked, then with known ids
 * and unlocked. Using the same icon shows that the second update clears the lock and the gray
 * materials.
 */
#include "ui/icons/head_icon.h"

#include "engine/material.h"
#include "engine/sprite.h"
#include "playing.h"
#include "tables/names.h"

namespace {

using HeadIcons = Playing;

// The row is dereferenced unchecked, so the id must be in the table.
Ref<Sprite> Picture(uint32_t id) { return ProfilePicture(*ProfileIconRow(id)); }

TEST_F(HeadIcons, ShowDefaultsForUnknownIdsAndLoseTheirGray) {
  ASSERT_TRUE(EnterLobby());
  HeadIcon& head = *HeadIconMgr::Instance()->LoadHeadIcon(2, 102, 0.8f, MakeCanvas(), false);
  EXPECT_FALSE(head.mIcon->sprite());
  EXPECT_FLOAT_EQ(head.object()->LocalScale().x, 0.8f);

  head.UpdateData(0, 0, true);
  EXPECT_EQ(head.mIcon->sprite(), Picture(1));
  EXPECT_EQ(head.mIconFrame->sprite(), Picture(101));
  EXPECT_TRUE(head.m_LockObj->IsActive() && head.mIcon->material() && head.mIconFrame->material());

  head.UpdateData(2, 102, false);
  EXPECT_EQ(head.mIcon->sprite(), Picture(2));
  EXPECT_EQ(head.mIconFrame->sprite(), Picture(102));
  EXPECT_FALSE(head.m_LockObj->IsActive() || head.mIcon->material() || head.mIconFrame->material());
}

}  // namespace
