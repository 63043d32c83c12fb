/*
 * Plays the feedback for a change in a hero's intimacy points. Show writes the gain, starts the
 * bar if asked and, when the level differs, schedules the level card for the moment the bar should
 * be done. SetIntimacySlider fills the bar within one level and calls itself from the end of the
 * tween for the next one, so m_fill holds the step that is running.
 */
#include "features/phone/phone_intimacy_tip.h"

#include "boot/audio/audio_manager.h"
#include "features/heroes/hero_lookups.h"
#include "foundation/debug_output.h"
#include "ui/fill.h"

namespace {

constexpr float kFillSeconds = 1.5f;

const FriendshipStaticDataSingleton& Levels() { return *FriendshipStaticDataSingleton::Instance(); }

// Lets its animation begin anew.
void ShowAgain(Object* card) {
  SetShown(card, false);
  SetShown(card, true);
}

}  // namespace

void PhoneIntimacyTip::Show(uint32_t heroId, uint32_t before, uint32_t after, bool withBar) {
  SetText(intitmacyExpText, Format("+{0}", int64_t(after) - before));
  ShowAgain(intimacyExpUpTip);
  const Intimacy from(before), to(after);
  if (withBar) {
    // One fill for each level touched: going from level 3 to 5 gives 3 fills of 0.5 s, so the
    // whole run still takes kFillSeconds. The lower bound of 0 leaves one fill when the level
    // doesn't rise.
    const float levels = std::max(float(to.Level()) - float(from.Level()), 0.0f) + 1;
    SetIntimacySlider(from.reached, before, after, to.Level(), kFillSeconds / levels);
  }
  if (from.Level() != to.Level()) {
    // A card still waiting from an earlier gain would otherwise come up too soon, with the new
    // texts.
    CancelInvoke(&PhoneIntimacyTip::ShowIntimacyLvUp);
    SetShown(intimacyLvUpTip, false);
    SetText(intimacyLastLvText, Format("Lv.{0}", from.Level()));
    SetText(intimacyNextLvText, Format("Lv.{0}", to.Level()));
    SetText(intimacyHeroNameText, HeroName(heroId));
    ShowSmallDrawing(intimacyHeroDrawingImage, heroId, 0);
    Invoke(&PhoneIntimacyTip::ShowIntimacyLvUp, kFillSeconds);
  }
  AudioManager::Instance()->PlaySound("Audio/UI/UI_Hint");
}

void PhoneIntimacyTip::SetIntimacySlider(Level lastFsd, uint32_t lastVaue, uint32_t maxValue, uint32_t maxId,
                                         float fTime) {
  const uint32_t level = lastFsd ? lastFsd->m_uiID : 0, base = lastFsd ? lastFsd->m_uiExpSet : 0;
  const Level next = Levels().GetStaticData(level + 1);
  const float span = next && next->m_uiExpSet > base ? float(next->m_uiExpSet - base) : 0;
  const auto share = [&](uint32_t value) {
    // Points outside the level are clamped: in a level from 100 to 200, a gain from 150 to 250
    // fills from 0.5 to 1, and the next level then starts at 0. Without a next level the bar is
    // full.
    return span > 0 ? std::clamp((float(value) - float(base)) / span, 0.0f, 1.0f) : 1;
  };
  m_fill.Stop();
  SetShown(intimacySliderTip, true);
  SetText(intimacySliderLvText, std::to_string(level));
  intimacySliderAdd->SetFill(share(maxValue));
  intimacySliderNormal->SetFill(share(lastVaue));
  m_fill =
      Tween::Fill(intimacySliderNormal.get(), share(maxValue), fTime).Ease(Ease::Linear).Owner(this).OnEnd([=, this] {
        if (!next || level >= maxId)
          SetShown(intimacySliderTip, false);
        else
          SetIntimacySlider(next, lastVaue, maxValue, maxId, fTime);
      });
}

void PhoneIntimacyTip::ShowIntimacyLvUp() { ShowAgain(intimacyLvUpTip); }

void PhoneIntimacyTip::ShowSample() {
  constexpr uint32_t kLevel = 20, kFrom = 32010, kTo = 32050;
  DebugOutput::Log("kiil count:" + std::to_string(int(m_fill.IsRunning())));
  if (const Level level = Levels().GetStaticData(kLevel)) SetIntimacySlider(level, kFrom, kTo, kLevel, kFillSeconds);
}

MEMBERS(PhoneIntimacyTip, Component, intitmacyExpText, intimacyLastLvText, intimacyNextLvText, intimacyHeroNameText,
        intimacySliderLvText, intimacyHeroDrawingImage, intimacySliderNormal, intimacySliderAdd, intimacySliderTip,
        intimacyExpUpTip, intimacyLvUpTip, ShowIntimacyLvUp, SetIntimacySlider)
