/*
 * Announces the feature that comes next: ShowPanel gets its row, opens the screen, connects the
 * closing controls if the screen is new, and refills the texts on each call, while ConditionOf
 * builds the condition text without needing a screen.
 */
#include "features/guides/next_system_mgr.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/event_trigger.h"
#include "engine/text.h"
#include "foundation/language_text.h"
#include "tables/feature_gates.h"
#include "tables/levels.h"
#include "ui/fill.h"

std::string NextSystemMgr::ConditionOf(const NextSystemStaticData& feature) {
  // A zero m_uLevel or a level without a row drops the middle part: a limit of 12 alone gives
  // NextSystemNote01 with 12, then NextSystemNote03.
  const auto level = feature.m_uLevel ? LevelRow(feature.m_uLevel) : nullptr;
  return LanguageText("NextSystemNote01", feature.m_uLvLimit) +
         (level ? LanguageText("NextSystemNote02", level->m_strName, "") : "") + LanguageText("NextSystemNote03");
}

void NextSystemMgr::ShowPanel() {
  const auto feature = NextSystemStaticDataSingleton::Instance()->GetStaticData();
  if (!feature) return;
  // This has to be asked before Open fills rootCanvas. Asked afterwards, it would be false even
  // for a new screen, which would then get no closing handlers.
  const bool is_new = !rootCanvas;
  if (!rootCanvas.Open(object())) return;
  if (is_new) {
    rootCanvas->closeTrigger->m_click.Add(this, [this](const PointerEvent&) { DestoryCanvas(); });
    for (Button* button : {rootCanvas->clostBtn.get(), rootCanvas->confirmBtn.get()})
      button->m_click.Add(this, [this] { DestoryCanvas(); });
  }
  SetText(rootCanvas->nameText, LanguageText(feature->m_strName));
  SetPicture(rootCanvas->iconImage, AtlasResMgr::Instance()->GetStrengthenIcon(feature->m_strIcon));
  SetText(rootCanvas->descText, ConditionOf(*feature));
  object()->SetActive(true);
}

void NextSystemMgr::DestoryCanvas() { rootCanvas.Close(); }

MEMBERS(NextSystemCanvas, Component, nameText, descText, iconImage, closeTrigger, clostBtn, confirmBtn)
MEMBERS(NextSystemMgr, Component, ShowPanel, DestoryCanvas, rootCanvas)
