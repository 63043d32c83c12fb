/*
 * Fills a horizontal strip with cards and unfolds one of them at a time. ShowIntro locks the
 * strip, moves the tapped card to the front and then widens it while its text slides in; HideIntro
 * runs the widening backwards and unlocks the strip at the end. The lock is the scroll view's own
 * enabled state, which all cards share.
 */
#include "features/activities/returning/new_system_mgr.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/scroll_view.h"
#include "engine/sprite.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/returning_players.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

constexpr float kFolded = 504, kUnfolded = 1200, kPitch = 524;  // widths of a card, and from one to the next
constexpr float kIntroShown = 252, kIntroHidden = -457;         // where the introduction stands
constexpr float kUnfoldSeconds = 0.3f, kSecondsToMove1200 = 0.4f;

}  // namespace

void NewSystemCell::Init(const RebackNewSystemInfoStaticData& newsystemData, int32_t selfIndex,
                         ScrollView* scrollRect) {
  m_SelfIndex = selfIndex;
  m_ParentScrollRect = scrollRect;
  const std::string name = Format("{0}btn_huiguihuodong_system_{1}.png", std::string(ProjectFolderDefine::m_strReback),
                                  newsystemData.m_uiPicID);
  SetPicture(m_BgImage, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(name));
  SetText(m_IntroTitleText, LanguageText(Format("NewSystemTitle{0}", newsystemData.m_uiID)));
  SetText(m_IntroText, LanguageText(Format("NewSystemText{0}", newsystemData.m_uiID)));
}

void NewSystemCell::ShowIntro() {
  // A disabled scroll view means that some card is unfolded or moving. It is disabled before the
  // first tween starts, so a second tap during the movement is refused too.
  if (!m_ParentScrollRect->IsEnabled()) return;
  m_ParentScrollRect->SetEnabled(false);
  Object* strip = object()->parent();
  // Card 2 needs the strip at -1048. From 0 that takes 1048 / 1200 * 0.4, about 0.35 seconds: the
  // speed is the same for each distance.
  const float place = -float(m_SelfIndex) * kPitch, way = std::abs(strip->AnchoredPosition().x - place);
  Tween::StopAll(strip);
  Tween::MoveX(strip, place, way / kUnfolded * kSecondsToMove1200, Tween::Space::Anchored).OnEnd([this] {
    SetShown(m_IntroObj, true);
    SetShown(m_HideIntroBtn, true);
    Unfold(true);
  });
}

void NewSystemCell::HideIntro() {
  // Hidden at once, so that the folding can't be started twice.
  SetShown(m_HideIntroBtn, false);
  Unfold(false);
}

void NewSystemCell::Unfold(bool unfold) {
  // Only the width is animated; the height is read once and written back with each step.
  const float height = object()->Lengths().y;
  Tween::Number(this, unfold ? kFolded : kUnfolded, unfold ? kUnfolded : kFolded, kUnfoldSeconds,
                [this, height](float width) {
                  object()->SetLengths({width, height});
                });
  Tween::MoveX(m_IntroObj, unfold ? kIntroShown : kIntroHidden, kUnfoldSeconds, Tween::Space::Anchored)
      .OnEnd([this, unfold] {
        // After unfolding, the strip stays locked. Folding hides the text only once it has slid
        // back, and then frees the strip for the next card.
        if (unfold) return;
        SetShown(m_IntroObj, false);
        m_ParentScrollRect->SetEnabled(true);
      });
}

void NewSystemCanvas::FillCards() {
  const auto systems = RebackInfoStaticDataSingleton::Instance()->GetNewSystemInfos();
  FillRows<NewSystemCell>(*m_ContentCell, systems.size(),
                          [&](NewSystemCell& card, size_t i) { card.Init(*systems[i], int32_t(i), m_ScrollRect); });
  m_ScrollRect->SetHorizontalPosition(0);
}

void NewSystemMgr::Awake() { SetInstance(this, false); }
void NewSystemMgr::DestroyCanvas() { rootCanvas.Close(); }

void NewSystemMgr::Show(Object* root) {
  // A strip that is already open keeps its position and its unfolded card.
  if (!rootCanvas) rootCanvas.Open(root)->FillCards();
}

MEMBERS(NewSystemCell, Component, m_BgImage, m_IntroObj, m_IntroTitleText, m_IntroText, m_HideIntroBtn,
        m_ParentScrollRect, m_SelfIndex, ShowIntro, HideIntro, Init)
MEMBERS(NewSystemCanvas, Component, m_ContentCell, m_ScrollRect)
MEMBERS(NewSystemMgr, Component, rootCanvas, Show, DestroyCanvas)
