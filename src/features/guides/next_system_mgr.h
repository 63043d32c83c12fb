// Tells which feature opens next for the player, and when. The lobby's button for it shows the same feature.
#pragma once

#include "tables/table.h"
#include "ui/owned_screen.h"

class Button;
class EventTrigger;
class Image;
class Text;
struct NextSystemStaticData;

class NextSystemCanvas : public Component {
 public:
  Live<Text> nameText, descText;
  Live<Image> iconImage;
  Live<EventTrigger> closeTrigger;  // all around the box
  Live<Button> clostBtn, confirmBtn;
};

class NextSystemMgr : public Component {
 public:
  static std::string ConditionOf(const NextSystemStaticData& feature);  // when it opens

  void ShowPanel();
  void DestoryCanvas();

  OwnedScreen<NextSystemCanvas> rootCanvas{"NextSystem"};
};
