/*
 * Runs brief overlays on the battle: a start effect, a fading line of text, a radial blur that
 * eases off, and a row of turn markers. The start effect hides itself after a fixed delay and then
 * reports its end to the handler of the battle's start. The blur works from frame to frame:
 * ShowAt() sets its centre and distance, Update() brings the distance towards 0, and a delayed
 * Hide() ends it.
 */
#include "battle/screen/displays/battle_effects.h"

#include "battle/logic/presenters/battle_start.h"
#include "battle/screen/battle_view.h"
#include "engine/canvas.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/rendering/screen_effects.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/motion/sequences.h"

namespace {

constexpr float kStartEffectSeconds = 1.5f;
constexpr float kBlurStrength = 3, kFarthestBlur = -10;
constexpr size_t kSigmaMarkers = 9;

}  // namespace

void BattleEffectStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_BattleStartEffect, false);
}

void BattleEffectStatic::BattleStart() {
  SetShown(m_BattleStartEffect, true);
  Invoke(&BattleEffectStatic::CompleteBattleStart, kStartEffectSeconds);
}

void BattleEffectStatic::CompleteBattleStart() {
  SetShown(m_BattleStartEffect, false);
  MsgProcess_BattleInitNtf::Instance()->CompleteBattleEffect();
}

MEMBERS(BattleEffectStatic, Component, m_BattleStartEffect, BattleStart, CompleteBattleStart)

void BattleHintStatic::Awake() {
  SetInstance(this, false);
  m_ContentCG->m_alpha = 0;
  m_AlphaSeq->SetEnabled(false);
}

void BattleHintStatic::Show(const std::string& strDes) {
  m_ContentCG->m_alpha = 0;
  // Switched off first, so that enabling it is a real change even while an earlier hint is still
  // running. An empty text leaves the sequence off and the alpha at 0.
  m_AlphaSeq->SetEnabled(false);
  m_AlphaSeq->SetEnabled(!strDes.empty());
  SetText(m_Text, strDes);
}

MEMBERS(BattleHintStatic, Component, m_ContentCG, m_AlphaSeq, m_Text, Show)

void RadialBlurMaskHelper::Awake() { SetInstance(this, false); }

void RadialBlurMaskHelper::ShowFriendUp(float fDist) { ShowAt({0.3f, 0.5f}, fDist); }
void RadialBlurMaskHelper::ShowFriendDown(float fDist) { ShowAt({0.175f, 0.6f}, fDist); }
// The midpoint of Up and Down: (0.3 + 0.175) / 2 = 0.2375 and (0.5 + 0.6) / 2 = 0.55.
void RadialBlurMaskHelper::ShowFriendGroup(float fDist) { ShowAt({0.2375f, 0.55f}, fDist); }
void RadialBlurMaskHelper::ShowEnemyUp(float fDist) { ShowAt({0.7f, 0.5f}, fDist); }
void RadialBlurMaskHelper::ShowEnemyDown(float fDist) { ShowAt({0.875f, 0.6f}, fDist); }
void RadialBlurMaskHelper::ShowEnemyGroup(float fDist) { ShowAt({0.7875f, 0.55f}, fDist); }

void RadialBlurMaskHelper::ShowAt(Vector2 center, float fDist) {
  SetDist(fDist);
  RadialBlur::Instance()->SetParameter(center.x, center.y, kBlurStrength, m_fDist);
  RadialBlur::Instance()->ShowMask(true);
  AutoHide();
}

void RadialBlurMaskHelper::SetDist(float fDist) {
  m_fDist = fDist;
  // The speed that brings the distance to 0 within the duration: -3 over 0.15 seconds gives -20
  // per second. A duration of 0 gives speed 0 instead of a division by zero.
  m_fDistSpeed = m_fDuration > 0 ? fDist / m_fDuration : 0;
}

void RadialBlurMaskHelper::AutoHide() {
  // A Hide() still pending from an earlier blur would cut this one short.
  CancelInvoke();
  Invoke(&RadialBlurMaskHelper::Hide, m_fDuration);
  m_bStart = true;
}

void RadialBlurMaskHelper::Hide() {
  RadialBlur::Instance()->ShowMask(false);
  m_bStart = false;
}

void RadialBlurMaskHelper::Update() {
  if (!m_bStart) return;
  // The speed has the sign of the distance, so subtracting it takes a negative distance up towards
  // 0, where the clamp stops it. From -3 at speed -20, a frame of 0.05 seconds gives -3 + 1 = -2.
  m_fDist = std::clamp(m_fDist - m_fDistSpeed * World::Current().clock.delta, kFarthestBlur, 0.0f);
  RadialBlur::Instance()->SetParameterDist(m_fDist);
}

MEMBERS(RadialBlurMaskHelper, Component, m_fDuration, m_fDist, m_fDistSpeed, m_bStart, ShowFriendUp, ShowFriendDown,
        ShowFriendGroup, ShowEnemyUp, ShowEnemyDown, ShowEnemyGroup, SetDist, AutoHide, Hide)

void SigmaInfoStatic::Awake() { SetInstance(this, false); }

void SigmaInfoStatic::Start() {
  if (m_ListNumObj.size() != kSigmaMarkers) return DebugOutput::LogError("SigmaInfoStatic 9 != m_ListNumObj.Count");
  Show(false, 0);
  SetShown(m_CurHeroIcon, false);
}

void SigmaInfoStatic::Show(bool bFriendCurHero, uint32_t uiTurn) {
  SetShown(m_SigmaPanel, bFriendCurHero && uiTurn == 0);
  bFriendCurHero ? ShowTurn(uiTurn) : HideAllNumObj();
}

void SigmaInfoStatic::ShowTurn(uint32_t uiTurn) {
  // Turns past the ninth stay on the last marker: turn 12 gives min(12, 9) - 1 = 8. Turn 0 has no
  // marker and would wrap round in the subtraction.
  if (uiTurn > 0) ShowOne(m_ListNumObj, std::min<size_t>(uiTurn, kSigmaMarkers) - 1);
}

void SigmaInfoStatic::HideAllNumObj() { ShowFirst(m_ListNumObj, 0); }

void SigmaInfoStatic::ShowHeroIcon() {
  Ref<Hero> hero = view::OwnCurHero();
  SetShown(m_CurHeroIcon, bool(hero));
  if (hero && m_CurHeroIcon) view::ShowPortrait(*m_CurHeroIcon, *hero);
}

MEMBERS(SigmaInfoStatic, Component, m_SigmaPanel, m_ListNumObj, m_CurHeroIcon, Show, ShowTurn, HideAllNumObj,
        ShowHeroIcon)
