/*
 * Loads the tables for mana gains, enemy talk and danger warnings. Talk and warnings go through
 * ReadTable, which fills rows by their ROW lists. Mana is read cell by cell, because each row
 * feeds two maps under the same turn, and both mana getters share one look-up.
 */
#include "tables/battle_tuning.h"

#include "tables/columns.h"

TABLE(ManaAddStaticDataSingleton, GetManaCount, GetManaCountInfinite)

ROW(BattleNpcTalk) {
  COLUMN(id, "ID");
  COLUMN(talkContent, "LangID", Lang);
  COLUMN(delay, "Delay");
}
TABLE(BattleNpcTalkStaticDataSingleton, GetTalkByID)

ROW(DangerCautionStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiNpcId, "NPCID", To("NpcStaticData"));
  COLUMN(m_ListNote, "Note#", Numbered(1, 4) | NoZeros | NoEmpties | Lang);
}
TABLE(DangerCautionStaticDataSingleton)

namespace {

// The limit is compared with the key: with ten rows for turns 0 to 9, turn 15 looks up key 9.
uint32_t GainOf(const std::unordered_map<uint32_t, uint32_t>& gains, uint32_t turn) {
  if (gains.empty()) return 0;
  const uint32_t* gain = Find(gains, std::min(turn, uint32_t(gains.size()) - 1));
  return gain ? *gain : 0;
}

}  // namespace

void ManaAddStaticDataSingleton::Load() {
  ReadCells("ManaAddInfo", [this](const Cells& cells) {
    uint32_t turn = cells["Turn"].Unsigned();
    // Throws on a repeated turn before anything is overwritten. One claim covers both maps, since
    // they get the same keys.
    ClaimKey(m_mapStaticData, turn, cells);
    m_mapStaticData[turn] = cells["AddMana"].Unsigned();
    m_mapStaticDataInfinite[turn] = cells["AddManaInfinite"].Unsigned();
    return true;
  });
}

uint32_t ManaAddStaticDataSingleton::GetManaCount(uint32_t turn) const { return GainOf(m_mapStaticData, turn); }

uint32_t ManaAddStaticDataSingleton::GetManaCountInfinite(uint32_t turn) const {
  return GainOf(m_mapStaticDataInfinite, turn);
}

void BattleNpcTalkStaticDataSingleton::Load() { ReadTable("NPCTalkInfo", m_mapStaticData); }

RowRef<BattleNpcTalk> BattleNpcTalkStaticDataSingleton::GetTalkByID(uint32_t id) const {
  return m_mapStaticData.Find(id);
}

void DangerCautionStaticDataSingleton::Load() { ReadTable("DangerCautionInfo", m_mapStaticData); }
