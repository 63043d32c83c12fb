// What the hero screens look up by a hero's id. Whatever has no row, or isn't owned, is null.
#pragma once

#include "tables/heroes.h"

namespace Protocol {
struct DBHeroInfo;
struct HeroSkillInfo;
}  // namespace Protocol

class Image;
class SoftClip;
enum class DrawingType;
struct FriendshipStaticData;
struct HeroSuperStaticData;
struct JobStaticData;
struct SkillStaticData;

using HeroRecord = Ref<Protocol::DBHeroInfo>;

inline constexpr uint32_t kHeroSkills = 6;  // their indices count from 1

enum class eAwakeStep { eAwakeNotStart, eAwakeTask, eAwakeItem, eAwakeFinish };

HeroRecord OwnedHero(uint32_t heroId);
std::string HeroName(uint32_t heroId);
RowRef<JobStaticData> HeroJob(uint32_t heroId);
std::string HeroJobName(uint32_t heroId);
std::string HeroRoleName(uint32_t heroId);  // tank, support and so on

RowRef<SkillStaticData> HeroSkill(uint32_t heroId, uint32_t skillIndex);
void ShowSkillIcon(Image* image, const SkillStaticData& skill);
// In the record, `skillLevel` is the tier (name and description), `proficientLv` the proficiency that the player
// raises.
Ref<Protocol::HeroSkillInfo> LearnedSkill(uint32_t heroId, uint32_t skillIndex);

RowRef<HeroSuperStaticData> HeroAwakening(uint32_t heroId);
bool IsHeroAwakened(uint32_t heroId);
uint32_t AwakenedSkinIndex();

// Where a number of friendship points stands among the levels of intimacy.
struct Intimacy {
  explicit Intimacy(uint32_t friendship);

  uint32_t Level() const;
  float Progress() const;          // towards the next level; 1 at the last
  std::string PointsText() const;  // "120/300"; the points alone at the last level

  uint32_t points;
  RowRef<FriendshipStaticData> reached;  // null below the first level
  RowRef<FriendshipStaticData> next;     // null at the last
};
Intimacy IntimacyOf(uint32_t heroId);  // no points for a hero who isn't owned

// Without such a drawing the image is emptied. The clip may be null.
void ShowHeroDrawing(Image* image, SoftClip* clip, uint32_t heroId, uint32_t skinIndex, uint32_t drawingIndex,
                     DrawingType place);
// Without such a drawing the image stays as it is.
void ShowSmallDrawing(Image* image, uint32_t heroId, uint32_t skinIndex, uint32_t drawingIndex = 0);
// The hero as a small doll, in the size that its drawing asks for. Without a picture the image is emptied.
void ShowHeroDoll(Image* image, uint32_t heroId);
