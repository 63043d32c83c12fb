/*
 * Shows a hero's skins in a carousel and keeps the drawing and the lobby button in step with the
 * skin in the middle. Show stores the hero and fills the row. OnDrag then records the centred
 * skin, puts it on the model and raises m_centred; OnSkinCentred copies the index to the panel,
 * which works out the rest from it. The canvas only passes its clicks on to the panel. Refills
 * after an answer keep the carousel's position.
 */
#include "features/heroes/skins/skin_panel.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/toggle.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/skins/hero_skin_icon.h"
#include "foundation/language_text.h"
#include "tables/hero_drawings.h"
#include "tables/hero_skins.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/lists/slide_controller.h"

namespace {

List<uint32_t> SkinIndices(const HeroSkinStaticData& skins) {
  List<uint32_t> indices;
  for (const auto& skin : skins.skinDataList) indices.push_back(skin->m_uiSkinIndex);
  return indices;
}

// Dereferences the instance without a check, so the canvas handlers need a panel whose Awake has
// run.
UI_SkinPanel& SkinTab() { return *UI_SkinPanel::Instance(); }

}  // namespace

void SkinIconListContainer::UpdateData(HeroRecord hero) {
  ShowSkins(*hero, SkinIndices(*HeroSkinStaticDataSingleton::Instance()->GetHeroSkinData(hero->heroId)),
            int32_t(hero->currentSkin));
}

void SkinIconListContainer::ShowSkins(const Protocol::DBHeroInfo& hero, const List<uint32_t>& skins,
                                      std::optional<int32_t> position) {
  constexpr float side_scale = 0.8f, seconds_to_scale = 0.15f;
  List<Live<Object>> pages;
  FillCells(heroSkinList, skins.size(), [&](UI_HeroSkinIcon& icon, size_t i) {
    // The first cell skips the lock test. This also makes the awakened look count as owned, since
    // FillRow passes it as the only entry, where i is 0.
    icon.Init(hero, i == 0 || !HeroUnlockHelper::IsSkinLocked(hero.skinInfo, int32_t(skins[i])), skins[i]);
    // Has to follow Init, which hides the buttons. With a position they stay hidden here and
    // OnDrag shows them for the page in the middle. Without one the carousel isn't set up again,
    // so the cell of centredSkin gets them back here.
    icon.SetBtnShow(!position && skins[i] == centredSkin);
    pages.push_back(icon.object());
  });
  if (position && !pages.empty())
    slideController->Init(pages, *position, side_scale, 1, seconds_to_scale, nullptr, nullptr,
                          [this](Object* page, bool isShow) { OnDrag(page, isShow); });
}

void SkinIconListContainer::OnDrag(Object* page, bool isShow) {
  UI_HeroSkinIcon& icon = *page->Get<UI_HeroSkinIcon>();
  icon.SetBtnShow(isShow);
  if (!isShow) return;
  // Stored before the event is raised, because OnSkinCentred reads it from the row.
  centredSkin = icon.skinIndex;
  UI_DetailPanel::Instance()->UpdateModel(centredSkin);
  m_centred();
}

void UI_SkinCanvas::OnToggleClick(int32_t index) { SkinTab().OnToggleClick(index); }
void UI_SkinCanvas::OnToggleLockedClick() { SkinTab().ToggleLockedClick(); }
void UI_SkinCanvas::OnOpenDetailClick(bool flag) { SkinTab().ShowDrawImage(flag); }
void UI_SkinCanvas::OnSetDesktopClick() { SkinTab().OnSetDesktopClick(); }

void UI_SkinCanvas::OnSkinCentred() {
  SkinTab().curSkinIndex = skinRow->centredSkin;
  SkinTab().UpdateDrawingData();
}

void UI_SkinPanel::Awake() { SetInstance(this, false); }
void UI_SkinPanel::DestroyCanvas() { rootCanvas.Close(); }

void UI_SkinPanel::Show(HeroRecord dbh) {
  if (!rootCanvas.Open(object())) return;
  heroId = dbh->heroId;
  const bool is_awakened = HeroAwakening(heroId) && IsHeroAwakened(heroId);
  // The tab starts on the awakened look only if the hero is awakened and wears it; otherwise it
  // starts on the skins.
  choseWakeUp = is_awakened && dbh->currentSkin == AwakenedSkinIndex();
  auto& toggles = rootCanvas->drawingTogglesList;
  ShowFirst(toggles, is_awakened ? toggles.size() : 0);
  // The flag serves as an index: false picks toggle 0, the skins, and true picks toggle 1, the
  // awakened look. Both toggles must exist even for a hero who isn't awakened, for whom they are
  // merely hidden.
  toggles[choseWakeUp]->SetOn(true);
  toggles[!choseWakeUp]->SetOn(false);
  FillRow(true);
}

void UI_SkinPanel::FillRow(bool isReset) {
  const HeroRecord hero = OwnedHero(heroId);
  List<uint32_t> skins = SkinIndices(HeroSkinStaticDataSingleton::Instance()->GetHeroOpenSkinData(heroId));
  // The awakened look never stands among the other skins. It is taken out here, and has the row to
  // itself when its toggle is chosen.
  std::erase(skins, AwakenedSkinIndex());
  if (choseWakeUp) skins = {AwakenedSkinIndex()};
  // A skin's index serves as its position; one beyond the row centres the first.
  rootCanvas->skinRow->ShowSkins(*hero, skins, isReset ? std::optional(int32_t(hero->currentSkin)) : std::nullopt);
}

void UI_SkinPanel::UpdateSkinData() {
  if (!rootCanvas) return;
  // This refill doesn't set up the carousel, so no OnDrag comes from it, and the drawing and the
  // button need the explicit update below.
  FillRow(false);
  UpdateDrawingData();
}

void UI_SkinPanel::UpdateDrawingData() {
  if (!rootCanvas) return;
  const HeroRecord hero = OwnedHero(heroId);
  // The small drawing shows the skin in the middle, while the text below it names the skin that is
  // worn. The two differ while the player browses.
  ShowSmallDrawing(rootCanvas->smallDrawing, heroId, curSkinIndex, hero->drawingIndex);
  auto worn = HeroSkinStaticDataSingleton::Instance()->GetSkinInfo(heroId, hero->currentSkin);
  const bool is_classic = !worn || worn->m_strSkinName == "Default";
  SetText(rootCanvas->curSkinName,
          Format("{0}: {1}", HeroName(heroId), is_classic ? LanguageText("ClassicSkin") : worn->m_strDisplayName));
  UpdateSetBtn();
}

void UI_SkinPanel::UpdateSetBtn() {
  // Index 0 and the awakened look skip the lock test, as the first cell of the row does.
  const bool is_locked = curSkinIndex != 0 && curSkinIndex != AwakenedSkinIndex() &&
                         HeroUnlockHelper::IsSkinLocked(OwnedHero(heroId)->skinInfo, int32_t(curSkinIndex));
  auto set = is_locked ? nullptr : HeroDrawingStaticDataSingleton::Instance()->GetStaticData(heroId, curSkinIndex);
  const auto& lobby = Player().sundryInfo;
  const bool is_in_lobby = set && lobby && lobby->drawingId == set->m_uiId;
  // A locked skin, or one without a drawing row, has no set, and then both objects are hidden.
  // Otherwise exactly one shows, depending on whether the lobby has this drawing now.
  SetShown(rootCanvas->objSetDrawing, set && !is_in_lobby);
  SetShown(rootCanvas->objSetted, is_in_lobby);
}

void UI_SkinPanel::LoadImage(uint32_t heroID, uint32_t skinIndex, uint32_t drawingIndex) {
  if (!rootCanvas) return;
  ShowHeroDrawing(rootCanvas->drawingImage, nullptr, heroID, skinIndex, drawingIndex, DrawingType::FullImage);
  auto set = HeroDrawingStaticDataSingleton::Instance()->GetStaticData(heroID, skinIndex);
  // Without a row both texts are emptied, so that the names from an earlier drawing don't remain.
  SetText(rootCanvas->DesignerName, set ? LanguageText("StaticScriptText474") + set->m_Designer : "");
  SetText(rootCanvas->ArtistName, set ? LanguageText("StaticScriptText475") + set->m_Artist : "");
}

void UI_SkinPanel::OnToggleClick(int32_t index) {
  choseWakeUp = index != 0;
  // The row gets other contents, so the old position means nothing and the carousel is set up
  // anew.
  FillRow(true);
}

void UI_SkinPanel::ToggleLockedClick() { ShowHint("FriendshipSpLevel3"); }

void UI_SkinPanel::ShowDrawImage(bool flag) {
  SetShown(rootCanvas->drawingObj, flag);
  SetShown(rootCanvas->SkinIconObj, !flag);
}

void UI_SkinPanel::ShowBigDrawWakeUp(bool flag) {
  // The image is loaded before the view changes: the awakened look's when the drawing opens, the
  // centred skin's when it closes.
  LoadImage(heroId, flag ? AwakenedSkinIndex() : curSkinIndex, OwnedHero(heroId)->drawingIndex);
  ShowDrawImage(flag);
}

void UI_SkinPanel::OnSetDesktopClick() {
  HeroRequests::ChangeSkinReq(heroId, curSkinIndex);
  HeroRequests::ChangeDrawingReq(heroId, curSkinIndex, OwnedHero(heroId)->drawingIndex, true);
}

MEMBERS(SkinIconListContainer, Component, heroSkinList, slideController, centredSkin, m_centred, UpdateData, OnDrag)
MEMBERS(UI_SkinCanvas, Component, SkinIconObj, skinRow, drawingTogglesList, smallDrawing, curSkinName, objSetDrawing,
        objSetted, drawingObj, drawingImage, DesignerName, ArtistName, OnToggleClick, OnToggleLockedClick,
        OnOpenDetailClick, OnSetDesktopClick, OnSkinCentred)
MEMBERS(UI_SkinPanel, Component, rootCanvas, heroId, curSkinIndex, choseWakeUp, Show, DestroyCanvas, UpdateSkinData,
        UpdateDrawingData, LoadImage, OnToggleClick, ToggleLockedClick, ShowDrawImage, ShowBigDrawWakeUp,
        OnSetDesktopClick, UpdateSetBtn)
