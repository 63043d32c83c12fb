/*
 * Shows the equipment a hero wears and lets the player swap or remove a piece. UI_EquipmentPanel
 * fills the slots, and a click on one opens UI_EquipmentPopUpPanel for that position, where Refill
 * lists the pieces that fit and Choose tracks the selection until OnOKClick sends it. Pieces are
 * found in the player's equipment by unique id, and who wears one is read from the piece itself,
 * not from the hero. Nothing is changed locally; the panels redraw from the player's data.
 */
#include "features/heroes/raising/equipment.h"

#include "account/account_data.h"
#include "dispatch/requests/hero_requests.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/garden_state.h"
#include "features/gates/unlock_set_helper.h"
#include "foundation/language_text.h"
#include "tables/equipment.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/tips_mgr.h"

namespace {

using Piece = Ref<Protocol::EquipInfo>;

// Null for no piece as well as for a piece without a table row, so callers treat both as empty.
RowRef<EquipmentStaticData> PieceRow(const Piece& piece) {
  return piece ? EquipmentStaticDataSingleton::Instance()->GetEquipmentData(piece->equipId) : nullptr;
}

// Null if no piece has the id. Choose relies on this when it passes 0 to show an empty view.
Piece OwnedPiece(uint32_t uniqueId) {
  for (const Piece& piece : Player().equipments)
    if (piece->uniqueId == uniqueId) return piece;
  return nullptr;
}

// Where several pieces claim the same position, the last one counts.
Piece WornPiece(uint32_t heroId, int32_t position) {
  Piece worn;
  for (const Piece& piece : Player().equipments)
    if (auto row = PieceRow(piece); row && piece->equipHeroId == heroId && int32_t(row->m_uiPosition) == position)
      worn = piece;
  return worn;
}

}  // namespace

void EquipmentView::Show(Ref<Protocol::EquipInfo> piece) {
  // The first two line colours are fixed; the third is set on the component.
  const Color colors[] = {{174 / 255.0f, 245 / 255.0f, 51 / 255.0f, 1}, {1, 51 / 255.0f, 104 / 255.0f, 1}, thirdColor};
  auto row = PieceRow(piece);
  SetShown(itemlobby, bool(row));
  SetShown(emptyNote, !row);
  if (row) itemlobby->InitEquipment(piece);
  SetText(equipName, row ? LanguageText(row->m_sName) : "");
  equipName->SetColor(row ? EquipmentStaticDataSingleton::Instance()->GetRarityColor(row->m_uiRarity)
                          : Color{1, 1, 1, 1});
  // Stops at the shorter of the two lists, so extra text lines are left alone. The line's parent
  // is hidden, not just its text: a piece with two attributes shows two lines and hides the third.
  for (size_t i = 0; i < std::min(textList.size(), std::size(colors)); ++i) {
    const bool has_line = row && piece->attrs && i < piece->attrs->attrArray.size();
    SetShown(textList[i]->object()->parent(), has_line);
    SetText(textList[i], has_line ? AttributeText(*piece->attrs->attrArray[i]) : "");
    textList[i]->SetColor(colors[i]);
  }
}

void EquipmentData::Init(Ref<Protocol::EquipInfo> equipInfo) {
  view->Show(equipInfo);
  // Show blanks the name of an empty slot, so the position's name must be written after it.
  if (!equipInfo) SetText(view->equipName, LanguageText(Format("EquipmentPosition{0}", index)));
  SetShown(emptyText, !equipInfo);
  SetShown(addObject, !equipInfo);
  SetShown(replaceButton, bool(equipInfo));
}

void EquipmentData::OnBtnClick() { UI_EquipmentPanel::Instance()->OnReplaceClick(index); }

void UI_EquipmentCanvas::OnForgeClick() {
  GardenMgr& garden = *GardenMgr::Instance();
  auto gate = UnlockSetStaticDataSingleton::Instance()->GetStaticData(int32_t(BtnUnlockType::Garden));
  // The level is checked only if the garden is open, so the player gets the tip for the first
  // obstacle alone.
  if (!UnlockSetHelper::CheckIsOpenWithTip(gate) || !HasLevelWithTip(GardenMgr::CheckMillLevel(kSmithy))) return;
  garden.Show(true);
  garden.OpenBuilding(kSmithy);
}

void UI_EquipmentPanel::Awake() { SetInstance(this, false); }
void UI_EquipmentPanel::DestroyCanvas() { rootCanvas.Close(); }

void UI_EquipmentPanel::Show(HeroRecord dbh) {
  heroId = dbh->heroId;
  rootCanvas.Open(object());
  UpdateEquipmentInfo();
}

void UI_EquipmentPanel::UpdateEquipmentInfo() {
  if (!rootCanvas) return;
  // The slot's own index picks the position, not its place in the list.
  for (auto& slot : rootCanvas->slots) slot->Init(WornPiece(heroId, slot->index));
}

// Positions run from 1 to 4; a click with any other index is ignored.
void UI_EquipmentPanel::OnReplaceClick(int32_t index) {
  if (index >= 1 && index <= 4) UI_EquipmentPopUpPanel::Instance()->Show(heroId, index);
}

void UI_EquipmentPopUpCanvas::OnCloseClick() { UI_EquipmentPopUpPanel::Instance()->Hide(); }
void UI_EquipmentPopUpCanvas::OnOKClick() { UI_EquipmentPopUpPanel::Instance()->OnOKClick(); }
void UI_EquipmentPopUpCanvas::OnEmptyClick() { UI_EquipmentPopUpPanel::Instance()->OnEmptyClick(); }

void UI_EquipmentPopUpPanel::Awake() { SetInstance(this, false); }
void UI_EquipmentPopUpPanel::Hide() { rootCanvas.Close(); }

void UI_EquipmentPopUpPanel::Show(uint32_t hero, int32_t position) {
  // Refill reads the hero's colour from his row without a test, so an unknown hero is turned away
  // here.
  if (!HeroRow(hero) || !rootCanvas.Open(object())) return;
  heroId = hero;
  m_position = position;
  // Cleared before Refill, which would otherwise try to keep a choice made for an earlier hero or
  // position.
  targetEI.reset();
  Refill();
}

// Rebuilds the list from the player's pieces and keeps the current choice if it still makes sense,
// so it can run again while the popup is open.
void UI_EquipmentPopUpPanel::Refill() {
  const Piece worn = WornPiece(heroId, m_position);
  // 0 stands for an empty position, here and in the request.
  currentEI = worn ? uint32_t(worn->uniqueId) : 0;
  equipInfoList.clear();
  // A piece fits if nobody wears it, it belongs to this position and its colour is the hero's.
  for (const Piece& piece : Player().equipments)
    if (auto row = PieceRow(piece); row && piece->equipHeroId == 0 && int32_t(row->m_uiPosition) == m_position &&
                                    eColor(row->m_uiColor) == HeroRow(heroId)->m_eColor)
      equipInfoList.push_back(piece->uniqueId);

  FillCells(rootCanvas->itemList, equipInfoList.size(), [&](UI_ItemLobbyShowNew& cell, size_t i) {
    cell.InitEquipment(OwnedPiece(equipInfoList[i]));
    // The cell's index is its place in equipInfoList, which OnItemToggleClick uses to find the
    // piece again.
    cell.SetIndex(int32_t(i));
  });
  SetShown(rootCanvas->nothingFits, equipInfoList.empty());
  SetShown(rootCanvas->emptyObject, bool(worn));
  rootCanvas->sourceView->Show(worn);
  // Taking off stays chosen only while something is worn, and a piece only while it is still
  // listed. If piece 34 was chosen and has since been put on, it is no longer free, so the choice
  // is dropped.
  const bool is_there = targetEI && (*targetEI == 0 ? bool(worn) : std::ranges::count(equipInfoList, *targetEI) > 0);
  Choose(is_there ? targetEI : std::nullopt);
}

// No value means that nothing is chosen, 0 means taking the worn piece off, and any other number
// is the unique id of the piece to put on.
void UI_EquipmentPopUpPanel::Choose(std::optional<uint32_t> piece) {
  targetEI = piece;
  const bool takes_off = piece == 0u;
  rootCanvas->targetView->Show(piece ? OwnedPiece(*piece) : nullptr);
  for (size_t i = 0; i < equipInfoList.size(); ++i) rootCanvas->itemList[i]->ShowSelected(equipInfoList[i] == piece);
  SetShown(rootCanvas->emptySelectedObject, takes_off);
  SetShown(rootCanvas->removeBtn, takes_off);
  // At most one of the two buttons is shown, and neither while nothing is chosen.
  SetShown(rootCanvas->okBtn, piece && !takes_off);
}

void UI_EquipmentPopUpPanel::OnItemToggleClick(int32_t index) {
  // A negative index becomes a huge size_t, so this one comparison rejects it too.
  if (rootCanvas && size_t(index) < equipInfoList.size()) Choose(equipInfoList[size_t(index)]);
}

void UI_EquipmentPopUpPanel::OnEmptyClick() { Choose(0); }

void UI_EquipmentPopUpPanel::OnOKClick() {
  // Sends the worn piece and its replacement: 12 and 34 for a swap, 12 and 0 to take piece 12 off,
  // 0 and 34 to fill an empty position.
  if (targetEI) HeroRequests::EquipEquipmentReq(heroId, currentEI, *targetEI);
}

MEMBERS(EquipmentView, Component, itemlobby, equipName, textList, emptyNote, thirdColor, Show)
MEMBERS(EquipmentData, Component, index, view, emptyText, addObject, replaceButton, Init, OnBtnClick)
MEMBERS(UI_EquipmentCanvas, Component, slots, OnForgeClick)
MEMBERS(UI_EquipmentPanel, Component, rootCanvas, heroId, Show, UpdateEquipmentInfo, OnReplaceClick, DestroyCanvas)
MEMBERS(UI_EquipmentPopUpCanvas, Component, sourceView, targetView, emptyObject, emptySelectedObject, itemList,
        nothingFits, removeBtn, okBtn, OnCloseClick, OnOKClick, OnEmptyClick)
MEMBERS(UI_EquipmentPopUpPanel, Component, rootCanvas, heroId, currentEI, equipInfoList, Show, OnItemToggleClick,
        OnEmptyClick, OnOKClick, Hide)
