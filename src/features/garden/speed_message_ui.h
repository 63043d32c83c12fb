// Offers the three tickets that shorten a work.
//
//   chooser.show([](uint32_t ticket) { GardenRequests::SendSmithSpeedReq(ticket); });
#pragma once

#include <functional>

#include "engine/component.h"
#include "engine/list.h"

class Text;
class UI_ItemLobbyShowNew;

// One of the tickets.
class SpeedTicket : public Component {
 public:
  void Show(int32_t row);  // of the table of tickets
  void ShowHeld();
  void OnUseClick();

  uint32_t item = 0;
  bool isUsed = false;  // since the dialog was opened; each can be used once
  Live<UI_ItemLobbyShowNew> cell;
  Live<Text> ItemName, have;
};

class SpeedMessageUI : public Component {
 public:
  using Use = std::function<void(uint32_t ticket)>;

  // The dialog stays open until the answer closes it.
  void show(Use use);
  void ShowHeld();
  void UseTicket(uint32_t ticket);
  void Hide();

  List<Live<SpeedTicket>> items;

 private:
  Use m_use;
};
