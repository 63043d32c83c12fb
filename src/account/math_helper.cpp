/*
 * Turns seconds into text or a price, asks TimeMgr for server time, and compares heroes by their
 * table rows.
 */
#include "account/math_helper.h"

#include <compare>

#include "engine/format.h"
#include "foundation/time_mgr.h"
#include "net/protocol/common.h"
#include "tables/game_config.h"
#include "tables/heroes.h"

namespace {

// Gives the -1, 0 or 1 that the comparers return as a plain number.
int32_t AsNumber(std::strong_ordering order) { return order < 0 ? -1 : order > 0 ? 1 : 0; }

}  // namespace

std::string MathHelper::GetFormatTime(int32_t seconds) {
  // 3725 seconds become "01:02:05".
  return Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

int64_t MathHelper::SpeedNeedDimond(int32_t seconds) {
  if (seconds < 1) return 0;
  auto price = GameConfigStaticDataSingleton::Instance()->GetStaticData("GardenSpeedUpPerMin");
  // A started minute counts in full, so 61 seconds cost two. The configured price loses its
  // fraction before it is multiplied.
  return int64_t(price->m_fValue) * (seconds / 60 + (seconds % 60 != 0));
}

uint32_t MathHelper::GetNowTime() { return uint32_t(TimeMgr::Instance()->GetCurrentServerTime()); }
DateTime MathHelper::GetDateTime(uint64_t server_time) { return TimeMgr::Instance()->ConvertToDateTime(server_time); }
bool MathHelper::JudgeSameDay(uint32_t server_time) { return TimeMgr::Instance()->IsToday(server_time); }

int32_t MathHelper::Sorts(const Ref<Protocol::DBHeroInfo>& a, const Ref<Protocol::DBHeroInfo>& b) {
  const HeroStaticData &first = *HeroRow(a->heroId), &second = *HeroRow(b->heroId);
  // A field that sorts descending takes its value from the other hero, hence the crossed names.
  // Both heroes must have a table row, since it is dereferenced untested.
  return AsNumber(std::tie(second.m_uiRarity, first.m_eColor, second.m_uiID) <=>
                  std::tie(first.m_uiRarity, second.m_eColor, first.m_uiID));
}

int32_t MathHelper::Sorts(uint32_t a, uint32_t b) {
  const HeroStaticData &first = *HeroRow(a), &second = *HeroRow(b);
  return AsNumber(std::tie(second.m_uiRarity, second.m_eColor) <=> std::tie(first.m_uiRarity, first.m_eColor));
}

// Sorts is overloaded, so its entry spells out the signature of the one listed.
MEMBERS(MathHelper, void, GetFormatTime, SpeedNeedDimond, GetNowTime, GetDateTime, JudgeSameDay,
        (Sorts, int32_t(const Ref<Protocol::DBHeroInfo>&, const Ref<Protocol::DBHeroInfo>&)))
