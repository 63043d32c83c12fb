// What a battle sends. The player's actions and the chat leave only while a battle runs; the others in any state.
#pragma once

#include <cstdint>

struct BattleRequests {
  static void SendBattleLoadingFinishReq();
  static void SendBattlePreparedReq();
  static void SendBattleChatReq(uint32_t uiChatIndex);
  // These give false where nothing was sent.
  static bool SendBattleUseSkillReq(uint32_t uiSlot, uint32_t uiTargetIndex);
  static bool SendUseScrollReq(uint32_t uUniqueID, uint32_t uiTargetIndex, uint32_t uiOption);
  static bool SendBattleSurrenderReq();
  static void SendBattleWaitReq(uint32_t uiHeroIndex);
  static void SendBattlePhaseEndReq(uint32_t uiHeroIndex);
  static void SendBattleReplaceReq(uint32_t uiDownHeroIndex, uint32_t uiUpHeroIndex);
  static void SendAutoBattleReq();

  static void SendInfiniteBuffSelectReq(uint32_t Index);
  static void SendUseReviveCoinReq(uint32_t CoinType);  // 1 with a coin, 2 with diamonds, 3 give up
};
