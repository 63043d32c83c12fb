// The drawing, the model and the video of the hero details.
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/feature_video.h"
#include "features/heroes/hero_presenter.h"
#include "features/heroes/skins/skin_panel.h"
#include "features/shop/draws/lottery_panel.h"
#include "net/protocol/common.h"
#include "tables/hero_drawings.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

// The drawing follows the skin in the player's record, while the model may show a preview.
void UI_DetailPanel::ShowStage(const Protocol::DBHeroInfo& hero, const HeroStaticData& row) {
  ShowHeroDrawing(rootCanvas->drawingImage, nullptr, heroId, hero.currentSkin, hero.drawingIndex, DrawingType::Profile);
  const UI_SkinPanel& skins = *UI_SkinPanel::Instance();
  // While the skin tab is open for this same hero, a refresh keeps the skin being previewed there
  // instead of jumping back to the one he wears.
  const bool has_preview = skins.rootCanvas && skins.heroId == heroId;
  PutOnStage(has_preview ? skins.curSkinIndex : uint32_t(hero.currentSkin));
  // A video name of "0" in the table stands for none.
  SetShown(rootCanvas->m_VideoBtn, row.m_strVideoName != "0");
}

// Shows a model only for another hero or skin: the same one again would restart its animation.
void UI_DetailPanel::PutOnStage(uint32_t skinIndex) {
  // Both exchanges run on each call, so the hero and skin are remembered even when no model is
  // loaded.
  const bool is_new_hero = std::exchange(rootCanvas->modelHero, heroId) != heroId;
  const bool is_new_skin = std::exchange(currentModelSkinIndex, skinIndex) != skinIndex;
  const bool is_awakened = skinIndex == AwakenedSkinIndex();
  // The awakened look loads nothing for a hero already on stage; for a new hero it falls back to
  // skin 0. Going from skin 2 to the awakened look leaves the model of skin 2.
  if (is_new_hero || (is_new_skin && !is_awakened)) rootCanvas->avatarObject->Show(heroId, is_awakened ? 0 : skinIndex);
}

void UI_DetailPanel::ShowModel(bool flag) {
  SetShown(rootCanvas->avatarRenderObject, flag);
  SetShown(rootCanvas->drawingObject, !flag);
}

void UI_DetailPanel::UpdateModel(uint32_t skinIndex) {
  if (!rootCanvas) return;
  UI_SkinPanel::Instance()->LoadImage(heroId, skinIndex, currentDbh()->drawingIndex);
  PutOnStage(skinIndex);
}

void UI_DetailPanel::PlayVideo() {
  // The file is looked for first, so without a video the player gets a hint and the open tab stays
  // visible.
  if (!FindFeatureVideo(heroId)) return ShowHint("errortips10014");
  LotteryPanel::Instance()->Show(currentDbh());
  SetShown(tempDisabledPanel, false);
}
