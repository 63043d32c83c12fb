/*
 * Builds the garden's tweens, and small components start them on their own objects. No tween is
 * kept or returned, so a caller cannot stop one through this code. The hook matters: endless loops
 * start from Awake or Start, which run once, while the short effects that belong to appearing
 * start from OnEnable and play again at each showing.
 */
#include "features/garden/garden_animations.h"

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/tween.h"
#include "foundation/debug_output.h"

namespace {

// One step of the wobble: when it begins, counted from the start of the sequence, which axis it
// scales, to what size and for how long.
struct Stretch {
  float begins;
  Tween (*axis)(Object* object, float to, float seconds);
  float to, seconds;
};

// The last steps begin before the one before them on their axis has ended, and take it over.
constexpr Stretch kStretches[] = {
    {0, Tween::ScaleX, 1.25f, 0.3f},     {0, Tween::ScaleY, 0.75f, 0.3f},      {0.3f, Tween::ScaleX, 0.75f, 0.1f},
    {0.3f, Tween::ScaleY, 1.25f, 0.1f},  {0.4f, Tween::ScaleX, 1.15f, 0.15f},  {0.4f, Tween::ScaleY, 0.85f, 0.15f},
    {0.5f, Tween::ScaleY, 1.05f, 0.15f}, {0.55f, Tween::ScaleX, 0.95f, 0.15f}, {0.65f, Tween::ScaleY, 0.95f, 0.25f},
    {0.7f, Tween::ScaleX, 1.05f, 0.25f}, {0.75f, Tween::ScaleY, 1, 0.25f},     {0.95f, Tween::ScaleX, 1, 0.25f}};

}  // namespace

void MillAnimHelper::PlayHopeAnim(Object* object) {
  Sequence wobble(object);
  // Insert places each step at its own time instead of after the one before, so both axes run side
  // by side. The height step at 0.5 starts while the one from 0.4 still has until 0.55. The last
  // step ends at 0.95 + 0.25 = 1.2 seconds.
  for (const Stretch& step : kStretches) wobble.Insert(step.begins, step.axis(object, step.to, step.seconds));
}

// One round takes 0.6 + 0.2 + 0.3 + 0.3 + 0.5 + 0.5 = 2.4 seconds. It ends at scale 1, so the next
// round starts without a jump.
void MillAnimHelper::PlayHopeAnimRelex(Object* object) {
  Sequence swelling(object);
  for (auto [to, seconds] :
       {std::pair{1.25f, 0.6f}, {0.75f, 0.2f}, {1.15f, 0.3f}, {0.95f, 0.3f}, {1.05f, 0.5f}, {1.0f, 0.5f}})
    swelling.Append(Tween::Scale(object, Vector3{to, to, 1}, seconds));
  swelling.Loops().Delay(5);
}

// From turns the tween round: it starts at 2 and comes back to the present scale within a second.
void MillAnimHelper::PlayScaleAnim(Object* object) { Tween::Scale(object, 2, 1).From(); }
void MillAnimHelper::PlayBtnScale(Object* object) { Tween::PunchScale(object, {0.1f, 0.1f, 0}, 0.8f, 3, 1).Loops(); }
void MillAnimHelper::PlayBtnScale2(Object* object) { Tween::PunchScale(object, {0.1f, 0, 0}, 0.8f, 3, 1).Loops(); }

void MillAnimHelper::PlayAwaidShowAnim(Object* object) {
  object->SetActive(true);
  DebugOutput::Log(std::string("True"));
  CanvasGroup* group = object->GetOrAdd<CanvasGroup>();
  // The rise takes 2 seconds; the fade begins after 1 and also takes 2, so it ends a second after
  // the object has stopped. The height of 200 is a world position, not a distance.
  Sequence(object)
      .Append(Tween::MoveY(object, 200, 2, Tween::Space::World))
      .Insert(1, Tween::Fade(group, 0, 2))
      .OnEnd([object, group, place = object->Position(), alpha = group->m_alpha] {
        // Position and alpha were read while the sequence was being built, before anything moved.
        // Putting them back lets the next call start from the same place and fully visible as
        // before.
        object->SetPosition(place);
        group->m_alpha = alpha;
        object->SetActive(false);
      });
}

// The child paths must exist in the template, because what they find is used without a test.
void MillAnimHelper::LevelShowAnim(Object* object) {
  Object *label = object->FindChild("LevelUp/LevelText"), *level = object->FindChild("LevelUp/levelT/Lv");
  auto background = object->FindChild("LevelUp/bg")->GetOrAdd<CanvasGroup>();
  Image *left = object->FindChild("LevelUp/top/top")->Get<Image>(),
        *right = object->FindChild("LevelUp/top/top1")->Get<Image>();
  // Each part is put into its starting state by hand, since its own tween may begin much later.
  // Otherwise the background, for example, would be visible until its fade began.
  label->SetLocalScale({1.6f, 1.6f, 1});
  level->SetLocalScale({0.6f, 0.6f, 1});
  background->m_alpha = 0;
  left->SetFill(0);
  right->SetFill(0);

  constexpr float kSixth = 1 / 6.0f, kFifteenth = 1 / 15.0f;
  // Join runs the right bar together with the left one; every Append waits for what came before.
  // Both halves take 1/6 + 1/10 + 1/15 = 1/3 of a second, so the whole takes 2/3.
  Sequence(object)
      .Append(Tween::Fill(left, 1, kSixth))
      .Join(Tween::Fill(right, 1, kSixth))
      .Append(Tween::Scale(label, Vector3{0.6f, 0.6f, 1}, 0.1f))
      .Append(Tween::Scale(label, 1, kFifteenth))
      .Append(Tween::Fade(background, 1, kSixth))
      .Append(Tween::Scale(level, Vector3{1.6f, 1.6f, 1}, 0.1f))
      .Append(Tween::Scale(level, 1, kFifteenth));
}

void MillAnimHelper::Meiyu_Flour_Enlarge(Object* object) { Tween::Scale(object, 1.5f, 1.5f).Loops(-1, true); }

void MillAnimHelper::Meiyu_flour(Object* object) {
  // Relative makes 20 a distance from where the object stands.
  Tween::MoveY(object, 20, 1.5f).Relative().Ease(Ease::Linear).Loops(-1, true);
}

// Swings between 10 and -30 degrees in 3 seconds a round, starting and ending at 10 so that the
// loop has no jump. The angle y is read first and passed on because each rotation sets all three
// angles.
void MillAnimHelper::Meiyu_Rest(Object* object) {
  const float y = object->LocalAngles().y;
  object->SetLocalAngles({0, y, 10});
  Sequence(object)
      .Append(Tween::Rotate(object, {0, y, -30}, 1.5f).Ease(Ease::Linear))
      .Append(Tween::Rotate(object, {0, y, 10}, 1.5f).Ease(Ease::Linear))
      .Loops();
}

void MillAnimHelper::Meiyu_Sweats(Object* object) {
  // With From the drop starts 100 nearer the middle and flies out to its own place: at x 150 it
  // starts at 50, at -150 it starts at -50. Growth and flight both last 0.8 seconds, which keeps
  // their loops in step.
  const float inwards = object->LocalPosition().x > 0 ? -100 : 100;
  Tween::Scale(object, 0, 0.8f).From().Loops();
  Tween::MoveX(object, object->AnchoredPosition().x + inwards, 0.8f, Tween::Space::Anchored).From().Loops();
}

void MeiyuAnim_Flour::Start() { MillAnimHelper::Meiyu_Flour_Enlarge(object()); }
void MeiyuAnim_Hand::Start() { MillAnimHelper::Meiyu_flour(object()); }
void MeiyuAnim_Rest::Start() { MillAnimHelper::Meiyu_Rest(object()); }
void MeiyuAnim_Sweat::Start() { MillAnimHelper::Meiyu_Sweats(object()); }
void FinishBtnAnimer::Awake() { MillAnimHelper::PlayBtnScale(object()); }
void FinishWorkAnimer::Awake() { MillAnimHelper::PlayBtnScale2(object()); }
void FinishHighLightAnimer::OnEnable() { MillAnimHelper::PlayScaleAnim(object()); }
void HeroAnimControl::Awake() { MillAnimHelper::PlayHopeAnimRelex(object()); }
// Plays at each showing, while the endless swelling from Awake is started once and so does not
// pile up.
void HeroAnimControl::OnEnable() { MillAnimHelper::PlayHopeAnim(object()); }

MEMBERS(MillAnimHelper, void, PlayHopeAnim, PlayHopeAnimRelex, PlayScaleAnim, PlayBtnScale, PlayBtnScale2,
        PlayAwaidShowAnim, LevelShowAnim, Meiyu_Flour_Enlarge, Meiyu_flour, Meiyu_Rest, Meiyu_Sweats)
MEMBERS(MeiyuAnim_Flour, Component, Start)
MEMBERS(MeiyuAnim_Hand, Component, Start)
MEMBERS(MeiyuAnim_Rest, Component, Start)
MEMBERS(MeiyuAnim_Sweat, Component, Start)
MEMBERS(FinishBtnAnimer, Component, Awake)
MEMBERS(FinishWorkAnimer, Component, Awake)
MEMBERS(FinishHighLightAnimer, Component, OnEnable)
MEMBERS(HeroAnimControl, Component, Awake, OnEnable)
