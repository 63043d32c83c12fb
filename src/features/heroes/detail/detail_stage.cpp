// The drawing, the model and the video of the hero details.
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/feature_video.h"
#include "features/heroes/hero_presenter.h"
#include "features/heroes/skins/skin_panel.h"
#include "features/shop/draws/lottery_panel.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/hero_drawings.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

void UI_DetailPanel::ShowStage(const Protocol::DBHeroInfo& hero, const HeroStaticData& row) {
  ShowHeroDrawing(rootCanvas->drawingImage, nullptr, heroId, hero.currentSkin, hero.drawingIndex, DrawingType::Profile);
  currentModelSkinIndex = hero.currentSkin;
  rootCanvas->avatarObject->Show(heroId, currentModelSkinIndex == AwakenedSkinIndex() ? 0 : currentModelSkinIndex);
  SetShown(rootCanvas->m_VideoBtn, row.m_strVideoName != "0");
}

void UI_DetailPanel::ShowModel(bool flag) {
  SetShown(rootCanvas->avatarRenderObject, flag);
  SetShown(rootCanvas->drawingObject, !flag);
}

void UI_DetailPanel::UpdateModel(uint32_t skinIndex) {
  if (!rootCanvas) return;
  UI_SkinPanel::Instance()->LoadImage(heroId, skinIndex, currentDbh()->drawingIndex);
  if (std::exchange(currentModelSkinIndex, skinIndex) != skinIndex && skinIndex != AwakenedSkinIndex())
    rootCanvas->avatarObject->Show(heroId, skinIndex);
}

void UI_DetailPanel::PlayVideo() {
  if (!FindFeatureVideo(heroId)) return HintMgr::Instance()->ShowDebug(LanguageText("errortips10014"));
  LotteryPanel::Instance()->Show(currentDbh());
  SetShown(tempDisabledPanel, false);
}
