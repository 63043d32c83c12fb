/*
 * Routes named events and messages to the endless mode's panels and keeps the run's buffs.
 * CreatePanel builds a panel and files it by type; OnEventCall and OnMessageCall find it there and
 * run the handler it registered under the name. Handlers take no arguments, so a message waits in
 * CurMsg for them. SaveMemoryBuff stores an offer, and AddBuff moves one buff of it to those held
 * and has the BuffShow panel redraw.
 */
#include "battle/endless/infinite_battle_logic.h"

#include "battle/endless/infinite_buff_panels.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/template.h"
#include "net/protocol/battle.h"
#include "net/protocol/packet.h"
#include "tables/buffs.h"

// A second handler under the same name replaces the first. It must not be empty, since calling an
// empty std::function throws.
void InfiniteBattlePanelBase::RegisterEvent(const std::string& name, InfiniteEventDelegate handler) {
  PanelEvents[name] = std::move(handler);
}

void InfiniteBattlePanelBase::DeleteEvent(const std::string& name) { PanelEvents.erase(name); }

void InfiniteBattlePanelBase::TriggerEvent(const std::string& name) {
  if (auto event = PanelEvents.find(name); event != PanelEvents.end()) event->second();
}

void InfiniteBattlePanelBase::OnMessageCall(Ref<Protocol::Packet> msg, const std::string& name) {
  // Stored before the event fires, because the handler reads its data from here.
  CurMsg = std::move(msg);
  TriggerEvent(name);
}

void InfiniteBattlePanelBase::DestoryPanel() { Destroy(object()); }

void InfiniteBattleLogicStatic::Awake() { SetInstance(this, false); }

void InfiniteBattleLogicStatic::CreatePanel(InfinitePanelType type) {
  // In the order of InfinitePanelType, which starts at 1: BuffShow is 3 and takes names[2]. A new
  // type needs its name at the matching place.
  static const List<std::string> names = {"BuffSelect", "CountDown", "BuffShow", "BoutCount"};
  if (!InfiniteBattlePanelDic[type]) LoadingCanvas(names[size_t(type) - 1], type);
  OnEventCall(InfinitePanelType::BuffShow, "Hide");
}

Object* InfiniteBattleLogicStatic::LoadingCanvas(const std::string& name, InfinitePanelType type) {
  Object* panel = LoadTemplate("_Prefabs/UI/InfiniteBattleCanvas/Canvas" + name + ".prefab")->Make(object());
  // Overwrites the entry without destroying an earlier panel, which is why CreatePanel looks
  // first.
  InfiniteBattlePanelDic[type] = panel->Get<InfiniteBattlePanelBase>();
  return panel;
}

void InfiniteBattleLogicStatic::DestoryPanel(InfinitePanelType type) {
  // The entry is cleared before the panel is destroyed, so later calls for this type find nothing
  // and a second call has no effect.
  if (const auto panel = std::exchange(InfiniteBattlePanelDic[type], nullptr)) panel->DestoryPanel();
}

void InfiniteBattleLogicStatic::DestoryAllPanels() {
  // DestoryPanel empties entries but doesn't erase them, so the loop's iterator stays valid.
  for (const auto& [type, panel] : InfiniteBattlePanelDic) DestoryPanel(type);
}

void InfiniteBattleLogicStatic::OnEventCall(InfinitePanelType type, const std::string& name) {
  if (const auto panel = InfiniteBattlePanelDic[type]) panel->TriggerEvent(name);
}

void InfiniteBattleLogicStatic::OnMessageCall(InfinitePanelType type, Ref<Protocol::BattleMessage> msg,
                                              const std::string& name) {
  // Wrapped in a packet, so that panels find both kinds of message in the same CurMsg.
  const auto packet = New<Protocol::Packet>();
  packet->packet_id = Protocol::PID_BATTLE_MESSAGE;
  packet->battle_message = std::move(msg);
  OnMessageCall(type, packet, name);
}

void InfiniteBattleLogicStatic::OnMessageCall(InfinitePanelType type, Ref<Protocol::Packet> msg,
                                              const std::string& name) {
  if (const auto panel = InfiniteBattlePanelDic[type]) panel->OnMessageCall(std::move(msg), name);
}

void InfiniteBattleStaticData::Awake() { SetInstance(this, false); }
void InfiniteBattleStaticData::SaveMemoryBuff(List<uint32_t> ids) { MemoryBuffList = std::move(ids); }
void InfiniteBattleStaticData::AddMemoryBuff(uint32_t index) { AddBuff(index); }
const List<uint32_t>& InfiniteBattleStaticData::GetBuffIDList() const { return CurBuffIDList; }

void InfiniteBattleStaticData::AddBuff(uint32_t index) {
  // An index outside the offer changes nothing. That includes a repeated call, as the first one
  // empties the offer.
  if (index >= MemoryBuffList.size()) return;
  // The id is copied out before the old list, a temporary here, is gone at the end of the line.
  const uint32_t chosen = std::exchange(MemoryBuffList, {})[index];
  auto group_of = [](uint32_t id) {
    const auto row = BuffStaticDataSingleton::Instance()->GetBuffDataById(id);
    return row ? row->m_uiGroupID : 0;
  };
  const uint32_t group = group_of(chosen);
  // A buff replaces the held one of its group in the same place: with groups 1 and 2 held, a new
  // buff of group 1 takes the first place. Group 0, also given to ids without a row, never
  // matches, so those buffs are appended.
  const auto held = group == 0 ? CurBuffIDList.end() : std::ranges::find(CurBuffIDList, group, group_of);
  if (held == CurBuffIDList.end())
    CurBuffIDList.push_back(chosen);
  else
    *held = chosen;
  if (auto panels = InfiniteBattleLogicStatic::Instance()) panels->OnEventCall(InfinitePanelType::BuffShow, "Init");
}

MEMBERS(InfiniteBattlePanelBase, Component, CurMsg, DeleteEvent, TriggerEvent, OnMessageCall, DestoryPanel,
        RegisterEvent)
MEMBERS(InfiniteBattleLogicStatic, Component, CreatePanel, LoadingCanvas, DestoryPanel, DestoryAllPanels, OnEventCall,
        (OnMessageCall, void(InfinitePanelType, Ref<Protocol::BattleMessage>, const std::string&)))
MEMBERS(InfiniteBattleStaticData, Component, CurBuffIDList, MemoryBuffList, infinite_BuffShowMgr, SaveMemoryBuff,
        AddMemoryBuff, AddBuff, GetBuffIDList)
