/*
 * Subscribes in Awake to statistic changes and account renewals, both of which lead to
 * UpdateStatisticsInfo, and hides the content in Start.
 */
#include "account/statistics_info_static.h"

#include "account/changes.h"

void StatisticsInfoStatic::Awake() {
  SetInstance(this, false);
  AccountChanged().statistic.Add(this, [this](uint32_t) { UpdateStatisticsInfo(); });
  AccountChanged().renewed.Add(this, [this] { UpdateStatisticsInfo(); });
}

void StatisticsInfoStatic::Start() { m_Content->SetActive(false); }
void StatisticsInfoStatic::UpdateStatisticsInfo() {}

MEMBERS(StatisticsInfoStatic, Component, m_Content, m_Text, UpdateStatisticsInfo)
