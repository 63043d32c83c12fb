/*
 * Finds a tier row by grade number or by score and paints its pictures and the score into the
 * badge; when neither lookup finds a row, the badge keeps what it showed before.
 */
#include "features/pvp/rank_info.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "foundation/folders.h"
#include "tables/ranked_battles.h"
#include "ui/fill.h"

void RankInfo::UpdateData(uint32_t uiScore, uint32_t uiGrade, bool showGradeIcon, bool) {
  const auto& tiers = *RankStaticDataSingleton::Instance();
  RowRef<RankStaticData> tier = tiers.GetStaticDataByRank(uiGrade);
  if (uiGrade == 0 || !tier) tier = tiers.GetStaticDataByScore(uiScore);
  if (!tier) return;
  curGrade = tier->m_uiGrade;
  auto picture_in = [&](const ProjectFolder& folder) {
    return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(folder + tier->m_strResourceId + ".png");
  };
  if (showGradeIcon) SetPicture(m_GradeImage, picture_in(ProjectFolderDefine::m_strRankIconBigPng));
  SetShown(m_GradeImage, showGradeIcon);
  SetPicture(m_ImageName, picture_in(ProjectFolderDefine::m_strRankWordPrPng));
  // Ranks count from 1, so rank 1 takes slot 0. A rank of 0 wraps to a huge index, which the size
  // check below turns away.
  const size_t place = size_t(tier->m_uiRank) - 1;
  ShowOne(m_ListTextScore, place);
  if (place < m_ListTextScore.size()) SetText(m_ListTextScore[place], std::to_string(uiScore));
}

MEMBERS(RankInfo, Component, m_GradeImage, m_ImageName, m_ListTextScore, curGrade, UpdateData)
