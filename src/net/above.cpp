/*
 * Creates the shared callback table on first use, so hand-in order is free.
 */
#include "net/above.h"

#include "engine/log.h"
#include "net/protocol/packet.h"

NetAbove& AboveNet() {
  static NetAbove above = {
      .close_lobby_panels = [] { PENDING("the level-up panel and ChatMgr"); },
  };
  return above;
}
