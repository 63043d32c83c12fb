// A panel for the player's statistics. It hears of each change and stays hidden; a script can give it something to
// show.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"

class StatisticsInfoStatic : public SingletonSmart<StatisticsInfoStatic> {
 public:
  void UpdateStatisticsInfo();
  void Awake() override;
  void Start() override;

  Live<Object> m_Content;
  Live<Text> m_Text;
};
