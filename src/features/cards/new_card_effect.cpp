/*
 * Opens the award screen for one card, fills it from the card's row and the awarded count, and
 * closes it again through the manager that owns it.
 */
#include "features/cards/new_card_effect.h"

#include "boot/audio/audio_helper.h"
#include "engine/format.h"
#include "features/cards/card_lists.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"

void GetNewCardEffectCanvas::Awake() { AudioHelper::Instance()->HeroLevelUp(); }
void GetNewCardEffectCanvas::DestoryCanvas() { GetNewCardEffectMgr::Instance()->DestroyCanvas(); }

void GetNewCardEffectMgr::Awake() { SetInstance(this, false); }

void GetNewCardEffectMgr::Show(Ref<Protocol::DBScrollInfo> ScrollInfo) {
  auto card = ScrollInfo ? CardRow(ScrollInfo->scrollId) : nullptr;
  // Missing info or an id without a row returns before the screen opens, so an empty award screen
  // never shows.
  if (!card || !rootCanvas.Open(object())) return;
  for (auto& face : rootCanvas->m_ScrollShow) face->InitPlain(card->m_uiID);
  SetText(rootCanvas->m_CardName, card->m_strDisplayName);
  // A single copy hides the count; three copies show "x3".
  SetShown(rootCanvas->m_textCardCount, ScrollInfo->scrollNum != 1);
  SetText(rootCanvas->m_textCardCount, Format("x{0}", ScrollInfo->scrollNum));
}

void GetNewCardEffectMgr::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(GetNewCardEffectCanvas, Component, m_ScrollShow, m_CardName, m_textCardCount, DestoryCanvas)
MEMBERS(GetNewCardEffectMgr, Component, rootCanvas, Show, DestroyCanvas)
