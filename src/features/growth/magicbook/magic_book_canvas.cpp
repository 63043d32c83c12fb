/*
 * Switches one hero's book screen between its panels and fills the hero screen's book summary.
 * Turning on a tab leads to EnterPanel, which records the panel, loads its prefab if needed,
 * leaves the other loaded panels, then enters and refreshes this one. MagicBookMgr holds the books
 * and pages; nothing here changes them, and taking a book off only sends a request.
 */
#include "features/growth/magicbook/magic_book_canvas.h"

#include "dispatch/requests/magic_book_requests.h"
#include "engine/canvas.h"
#include "engine/toggle.h"
#include "engine/tween.h"
#include "features/growth/magicbook/main_panel.h"
#include "features/growth/magicbook/page_panel.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"
#include "ui/items/magic_pictures.h"

void MagicBookBasePanel::Enter() { object()->SetActive(true); }
void MagicBookBasePanel::Leave() { object()->SetActive(false); }
void MagicBookBasePanel::Refresh() {}
void MagicBookBasePanel::Redraw() { Refresh(); }

void MagicBookCell::OnToggleValue(bool on) {
  // A quick switch of tabs can cut a tween short, so the scale goes back to 1 and the alpha is set
  // outright before new tweens start.
  Tween::StopAll(object());
  object()->SetLocalScale({1, 1, 1});
  group->m_alpha = on ? 0.7f : 1;
  if (!on) return;
  object()->FindAbove<MagicBookCanvas>()->EnterPanel(m_EnterPage);
  Tween::Scale(object(), 0.98f, 0.1f).Ease(Ease::Linear).Loops(2, true);
  Tween::Fade(group.get(), 1, 0.5f);
}

void MagicBookCanvas::Refresh(uint32_t heroId) {
  m_HeroID = heroId;
  m_Items->UpdateData();
  RefreshKnowledge();
  EnterPanel(MagicBookPanelEnum::MainPanel);
}

void MagicBookCanvas::RefreshKnowledge() { SetText(m_KnowledgeNum, std::to_string(MagicBookMgr::GetCurKnowledge())); }
MagicBookBasePanel* MagicBookCanvas::GetPanel(MagicBookPanelEnum panel) const { return panels[size_t(panel)]; }

void MagicBookCanvas::RefreshCurPanel() {
  if (auto panel = GetPanel(m_CurrentPanel)) panel->Refresh();
}

void MagicBookCanvas::LoadCanvas(MagicBookPanelEnum panel) {
  static const char* const kNames[] = {"MagicBookMainPanel", "StrengthPagePanel", "ItemAlchemistPanel"};
  // The page panel is part of the main panel's prefab, so that one is loaded for it. This also
  // keeps the index within the three names.
  if (panel == MagicBookPanelEnum::UpdatePagePanel) panel = MagicBookPanelEnum::MainPanel;
  if (GetPanel(panel)) return;
  // One prefab at a time lives under root. The entries of destroyed panels aren't cleared here, so
  // the check above counts on a Live handle testing as null once its object is gone.
  root->DestroyChildren();
  Object* loaded = LoadingCanvasMgr::Instance()->LoadPrefeb(kMagicBookTemplates, kNames[size_t(panel)], root);
  panels[size_t(panel)] = loaded->Get<MagicBookBasePanel>();
  if (auto main = loaded->Get<MagicBookMainPanel>())
    panels[size_t(MagicBookPanelEnum::UpdatePagePanel)] = main->pagePanel.get();
}

void MagicBookCanvas::EnterPanel(MagicBookPanelEnum panel) {
  // m_CurrentPanel must be set before RefreshCurPanel, which draws whatever panel it names.
  m_LastPanel = std::exchange(m_CurrentPanel, panel);
  LoadCanvas(panel);
  for (const auto& other : panels)
    if (other && other.get() != GetPanel(panel)) other->Leave();
  GetPanel(panel)->Enter();
  RefreshCurPanel();
}

void MagicBookCanvas::ChoosePanel(MagicBookPanelEnum panel) {
  // The panel isn't entered here but by the tab's OnToggleValue. For a panel without a tab, such
  // as the page panel, nothing happens.
  for (const auto& cell : bookCells)
    if (cell->m_EnterPage == panel) cell->pageToggle->SetOn(true);
}

void MagicBookCanvas::HandleKnowledge() { ChoosePanel(MagicBookPanelEnum::AlchemistPanel); }

void MagicBookCanvas::HandleCloseBtn() {
  m_CurrentPanel == MagicBookPanelEnum::UpdatePagePanel ? EnterPanel(MagicBookPanelEnum::MainPanel)
                                                        : MagicBookMgr::Instance()->CloseCanvas();
}

void MagicBookBtnPanel::SetCurrentBook(uint32_t heroId) {
  m_hero = heroId;
  const MagicBookMgr& books = *MagicBookMgr::Instance();
  auto worn = books.GetCurBook(heroId);
  SetText(m_ShowCurMagic, worn && worn->cfg() ? worn->cfg()->m_BookName : "");
  SetShown(m_HaveBook, bool(worn));
  // With no book worn, the list holds just the books that nobody wears, so the hint means there is
  // one to put on.
  SetShown(redHint, !worn && !books.GetBookInfoByHeroID(heroId, {}).empty());
}

void MagicBookBtnPanel::HandleUnEquipBtn() {
  // Hero 0 means no hero. The book still counts as worn here until the server's word reaches
  // MagicBookMgr.
  if (auto worn = MagicBookMgr::Instance()->GetCurBook(m_hero)) MagicBookRequests::EquipMagicBook(0, worn->m_GlobalID);
}

void MagicBookBtnPanel::HandleEquipBtn() { ShowDetail(); }
void MagicBookBtnPanel::ShowDetail() { MagicBookMgr::Instance()->Show(m_hero); }

MEMBERS(MagicBookBasePanel, Component, Enter, Leave, Refresh)
MEMBERS(MagicBookCell, Component, OnToggleValue, m_EnterPage, pageToggle, group)
MEMBERS(MagicBookCanvas, Component, m_Items, Refresh, RefreshKnowledge, RefreshCurPanel, EnterPanel, ChoosePanel,
        HandleKnowledge, HandleCloseBtn, bookCells, m_KnowledgeNum, root, m_CurrentPanel, m_LastPanel, m_HeroID,
        curBook, GetPanel, LoadCanvas)
MEMBERS(MagicBookBtnPanel, Component, SetCurrentBook, HandleUnEquipBtn, HandleEquipBtn, ShowDetail, m_ShowCurMagic,
        m_HaveBook, redHint)
