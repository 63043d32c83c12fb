/*
 * Holds the one BootAbove that callers share, made on the first call so that it can be filled
 * while the program starts.
 */
#include "boot/above.h"

#include "engine/log.h"
#include "engine/sprite.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"

BootAbove& AboveBoot() {
  static BootAbove above = {
      .close_developer_panel = [] { PENDING("GMCodeMgr"); },
  };
  return above;
}
