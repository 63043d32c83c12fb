/*
 * Shows a place as a medal or as digits.
 */
#include "features/pvp/shared/rank_place.h"

#include "boot/resources/sprite_mgr.h"
#include "ui/fill.h"

void RankPlace::Show(uint32_t place) {
  // Place 1 is index 0; place 0 wraps round to an index beyond the list.
  ShowOne(firstThreeObjs, size_t(place) - 1);
  SetShown(rankNumContainer, place > firstThreeObjs.size());
  SpriteMgr::Instance()->ConvertRankNumToImage(int32_t(place), rankNumImageList);
}

MEMBERS(RankPlace, Component, firstThreeObjs, rankNumContainer, rankNumImageList)
