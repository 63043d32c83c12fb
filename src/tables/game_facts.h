// What table look-ups and requests need to know about the running game. Before the login, the player's facts are zero
// or false.
#pragma once

#include <string>

#include "engine/date_time.h"
#include "engine/list.h"
#include "engine/ref.h"
#include "foundation/installable.h"
#include "tables/rows.h"

namespace Protocol {
struct ActorTalentInfo;
}

struct MonthMultiSheetCfg;
struct OperationActivityCfg;
struct RechargeStaticData;

class GameFacts : public Installable<GameFacts> {
 public:
  // The player.
  virtual DateTime PlayerCreated() { return {}; }  // in server time
  virtual uint32_t Level() { return 0; }
  virtual bool HasCleared(uint32_t /*level*/) { return false; }
  virtual bool HasClearedActivity(uint32_t /*level*/) { return false; }
  virtual bool HasAwakened(uint32_t /*hero*/) { return false; }
  virtual uint32_t ItemCount(uint32_t /*item*/) { return 0; }         // gold, diamonds and dust don't count
  virtual uint32_t ItemOrMoneyCount(uint32_t /*item*/) { return 0; }  // items 30, 31 and 32 are gold, diamonds and dust
  virtual uint32_t Statistic(uint32_t /*type*/) { return 0; }
  virtual bool CanAnswerToday() { return false; }                               // the daily quiz
  virtual bool HasTakenEventReward(uint32_t /*achievement*/) { return false; }  // by its index, from 1

  // The features.
  virtual bool IsSheetComplete(const MonthMultiSheetCfg&) { return false; }
  virtual bool IsActivityClosed(const OperationActivityCfg&) { return false; }
  virtual RowRef<RechargeStaticData> ChosenRecharge() { return {}; }  // what is being paid for
  virtual int32_t UniqueIdOfTitle(uint32_t /*title*/) { return 0; }   // 0 for one that isn't owned
  // The talents of the pet on the own or the other side; empty outside a battle.
  virtual List<Ref<Protocol::ActorTalentInfo>> PetTalents(bool /*friendly*/) { return {}; }

  // The launcher.
  virtual std::string Announcements() { return "[]"; }  // the text of the remote announcement file
  virtual std::string StorageUrl() { return {}; }       // the root of the remote storage
};
