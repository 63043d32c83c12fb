/*
 * Answers questions about a hero by following his id through the tables and the player's own
 * records. The functions build on one another: names and roles go through HeroJob, while skills,
 * awakening and intimacy of an owned hero go through OwnedHero. A missing link therefore ends as
 * null, an empty text, false or 0, and callers need no checks in between. The functions at the end
 * put pictures on an Image, and differ in what they do when there is none.
 */
#include "features/heroes/hero_lookups.h"

#include <algorithm>

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/hero_drawings.h"
#include "tables/hero_growth.h"
#include "tables/hero_talk.h"
#include "tables/heroes.h"
#include "tables/jobs.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/text/text_init.h"

HeroRecord OwnedHero(uint32_t heroId) { return Player().GetHeroInfoByUID(heroId); }

std::string HeroName(uint32_t heroId) {
  auto hero = HeroRow(heroId);
  return hero ? hero->m_strDisplayName : "";
}

RowRef<JobStaticData> HeroJob(uint32_t heroId) {
  auto hero = HeroRow(heroId);
  return hero ? JobRow(hero->m_uiJobIndex) : nullptr;
}

std::string HeroJobName(uint32_t heroId) {
  auto job = HeroJob(heroId);
  return job ? job->m_strDisplayName : "";
}

std::string HeroRoleName(uint32_t heroId) {
  auto job = HeroJob(heroId);
  // The text's key is built from the number of the role: role 2 looks up "jobrole.2".
  return job ? LanguageText(Format("jobrole.{0}", int(job->m_eRole))) : "";
}

RowRef<SkillStaticData> HeroSkill(uint32_t heroId, uint32_t skillIndex) {
  auto hero = HeroRow(heroId);
  return hero ? SkillRow(hero->GetSkillIdByIndex(skillIndex)) : nullptr;
}

void ShowSkillIcon(Image* image, const SkillStaticData& skill) {
  SetPicture(image, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strSkillPng +
                                                                   skill.m_strIcon + ".png"));
}

Ref<Protocol::HeroSkillInfo> LearnedSkill(uint32_t heroId, uint32_t skillIndex) {
  auto hero = OwnedHero(heroId);
  // Null both when the hero isn't owned and when the player's data has no such skill for him.
  return hero ? Player().GetHeroSkillInfoByIndex(*hero, skillIndex) : nullptr;
}

RowRef<HeroSuperStaticData> HeroAwakening(uint32_t heroId) {
  return HeroSuperStaticDataSingleton::Instance()->GetStaticData(heroId);
}

bool IsHeroAwakened(uint32_t heroId) {
  auto hero = OwnedHero(heroId);
  // The record holds the step as a number; just the last one, 3, counts as awakened. A task or
  // item step still in progress gives false.
  return hero && eAwakeStep(uint32_t(hero->awakenInfo)) == eAwakeStep::eAwakeFinish;
}

uint32_t AwakenedSkinIndex() { return HeroSuperStaticDataSingleton::Instance()->superIndex; }

Intimacy::Intimacy(uint32_t friendship) : points(friendship) {
  const auto& levels = *FriendshipStaticDataSingleton::Instance();
  // Must come before the next line, because Level reads `reached`. Below the first level it is
  // null, Level gives 0, and `next` becomes the level with id 1. This relies on level ids that
  // follow one another without gaps.
  reached = levels.GetStaticDataByFriendshipValue(points);
  next = levels.GetStaticData(Level() + 1);
}

uint32_t Intimacy::Level() const { return reached ? reached->m_uiID : 0; }

float Intimacy::Progress() const {
  const uint32_t from = reached ? reached->m_uiExpSet : 0;
  // Besides the last level, this catches a next level that asks for no more points than the
  // reached one, where the division below would be by zero or by a wrapped number.
  if (!next || next->m_uiExpSet <= from) return 1;
  // With levels at 100 and 300 points, 150 points give 50 / 200 = 0.25. Below the first level the
  // count starts from 0.
  return std::min(float(points - from) / float(next->m_uiExpSet - from), 1.0f);
}

std::string Intimacy::PointsText() const {
  return next ? Format("{0}/{1}", points, next->m_uiExpSet) : std::to_string(points);
}

Intimacy IntimacyOf(uint32_t heroId) {
  auto hero = OwnedHero(heroId);
  return Intimacy(hero ? uint32_t(hero->friendship) : 0);
}

void ShowHeroDrawing(Image* image, SoftClip* clip, uint32_t heroId, uint32_t skinIndex, uint32_t drawingIndex,
                     DrawingType place) {
  const auto& drawings = *HeroDrawingStaticDataSingleton::Instance();
  if (auto drawing = drawings.GetDrawingSingleDataByHeroInfo(heroId, skinIndex, drawingIndex, place)) {
    SpriteMgr::UpdateDrawingTransform(image, clip, *drawing);
    // Reads the sprite that the image holds after UpdateDrawingTransform has run, so the two calls
    // can't change places.
    return SetPicture(image, image->sprite());
  }
  SetPicture(image, nullptr);
  // Puts back a plain size and position, so that the layout of an earlier drawing doesn't linger.
  image->object()->SetSize({1024, 1024});
  image->object()->SetLocalPosition({});
}

void ShowSmallDrawing(Image* image, uint32_t heroId, uint32_t skinIndex, uint32_t drawingIndex) {
  auto set = HeroDrawingStaticDataSingleton::Instance()->GetStaticData(heroId, skinIndex);
  // Drawings count from 0 here; an index past the end is treated like a missing set.
  if (!set || drawingIndex >= set->m_lDrawingDataList.size()) return;
  const std::string& file = set->m_lDrawingDataList[drawingIndex].m_sFileName;
  SetPicture(image,
             SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strSmallDrawing + file + ".png"));
}

void ShowHeroDoll(Image* image, uint32_t heroId) {
  auto hero = HeroRow(heroId);
  if (!hero) return SetPicture(image, nullptr);
  auto drawing = HeroDrawingStaticDataSingleton::Instance()->GetStaticData(heroId, 0);
  // The size is written as text, and half of it is used: "800,1200" gives 400 by 600. If there is
  // no drawing for skin 0 or the text can't be read, the image keeps its size and still gets its
  // picture.
  if (auto size = drawing ? TextInitByColorInfo::ResolveToVector2(drawing->m_fTransformQ, ',') : std::nullopt)
    image->object()->SetSize(*size * 0.5f);
  SetPicture(image, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strGardenHero +
                                                                   hero->m_strName + ".png"));
}
