// The endless mode's panels over the battle screen: one coordinator opens them by type and fires their named events.
#pragma once

#include <map>

#include "foundation/singleton_smart.h"

namespace Protocol {
struct BattleMessage;
struct Packet;
}  // namespace Protocol

class Infinite_BuffShowMgr;

enum class InfinitePanelType { BuffSelect = 1, CountDown, BuffShow, BoutCount };

using InfiniteEventDelegate = std::function<void()>;

class InfiniteBattlePanelBase : public Component {
 public:
  void RegisterEvent(const std::string& name, InfiniteEventDelegate handler);
  void DeleteEvent(const std::string& name);
  void TriggerEvent(const std::string& name);  // unknown names are ignored
  void OnMessageCall(Ref<Protocol::Packet> msg, const std::string& name);
  void DestoryPanel();

  std::map<std::string, InfiniteEventDelegate> PanelEvents;
  Ref<Protocol::Packet> CurMsg;  // the last one handed to it, or null
};

// A call for a type whose panel isn't open does nothing.
class InfiniteBattleLogicStatic : public SingletonSmart<InfiniteBattleLogicStatic> {
 public:
  void CreatePanel(InfinitePanelType type);  // keeps one that is open; always hides the held buffs' details
  Object* LoadingCanvas(const std::string& name, InfinitePanelType type);
  void DestoryPanel(InfinitePanelType type);
  void DestoryAllPanels();
  void OnEventCall(InfinitePanelType type, const std::string& name);
  void OnMessageCall(InfinitePanelType type, Ref<Protocol::BattleMessage> msg, const std::string& name);
  void OnMessageCall(InfinitePanelType type, Ref<Protocol::Packet> msg, const std::string& name);
  void Awake() override;

  std::map<InfinitePanelType, Live<InfiniteBattlePanelBase>> InfiniteBattlePanelDic;
};

// The run's buffs: those held, at most one of each group, and the latest offer.
class InfiniteBattleStaticData : public SingletonSmart<InfiniteBattleStaticData> {
 public:
  void SaveMemoryBuff(List<uint32_t> ids);
  void AddMemoryBuff(uint32_t index);  // a place in the offer
  void AddBuff(uint32_t index);
  const List<uint32_t>& GetBuffIDList() const;
  void Awake() override;

  List<uint32_t> CurBuffIDList, MemoryBuffList;
  Live<Infinite_BuffShowMgr> infinite_BuffShowMgr;
};
