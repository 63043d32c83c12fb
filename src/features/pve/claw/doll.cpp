/*
 * Dolls are copied onto the belt one after another, each with a hero drawn at random, and entered
 * in DollMgr's list, which the claw later searches. In each frame a doll decides by the turn of
 * its placard whether the placard or the hero is seen. The sign takes no part in the game and
 * swings by a looping tween.
 */
#include "features/pve/claw/doll.h"

#include <numbers>

#include "boot/audio/audio_helper.h"
#include "engine/routine_value.h"
#include "engine/template.h"
#include "engine/tween.h"
#include "engine/world.h"
#include "features/heroes/hero_lookups.h"
#include "features/pve/claw/doll_mgr.h"
#include "tables/heroes.h"
#include "ui/fill.h"

namespace {

constexpr int kDollsOfAGame = 5;
constexpr float kSecondsBetweenDolls = 1.5f;
constexpr float kSwingSeconds = 5;
const Vector3 kDownwards{0, -1, 0};

}  // namespace

void Doll::DrawHero() {
  heroID = DollMgr::SetRandomAward();
  ShowItemImage();
  object()->SetSiblingIndex(0);
}

void Doll::ShowItemImage() {
  auto hero = HeroRow(heroID);
  if (!hero) return;
  ShowHeroDoll(show_img, heroID);
  ShowOne(m_Quality, size_t(hero->m_uiRarity) - 1);
}

// The animator stops first, or it would go on moving the doll and its placard. At 180 degrees the
// placard's forward axis is (0, 0, -1), so the next Update finds its back and shows the hero.
void Doll::HangOn(Object& claw) {
  Get<Animator>()->SetEnabled(false);
  object()->SetParent(&claw);
  object()->SetLocalPosition({});
  object()->SetLocalRotation({});
  liPai_img->object()->SetLocalAngles({0, 180, 0});
  show_img->SetEnabled(true);
}

void Doll::TransEstate() { Get<Animator>()->SetTrigger("IsStart"); }
void Doll::Transblack() { AudioHelper::Instance()->TransBlack(); }
void Doll::MoveLayer() { object()->SetAsLastSibling(); }

void Doll::Update() {
  const bool shows_back = (liPai_img->object()->LocalRotation() * Vector3{0, 0, 1}).z < 0;
  // isAct still holds the side of the last frame here, so the doll comes to the front once per
  // turn and not in each frame.
  if (shows_back && !isAct) MoveLayer();
  isAct = shows_back;
  liPai_img->SetEnabled(!isAct);
  SetShown(show_img, isAct);
}

void DollCreater::CreateDolls(bool turn) { StartRoutine(CreateDoll(turn)); }
void DollCreater::StopCreate() { StopRoutines(); }

// StopCreate has to end an earlier run first, or both would add to the same list. The dolls come
// at 0, 1.5, 3, 4.5 and 6 seconds.
Routine DollCreater::CreateDoll(bool turn) {
  DollMgr::Instance()->RemoveAllObj();
  for (int i = 0; i < kDollsOfAGame; ++i) {
    const Live<Doll> doll = Copy(*_Profeb, object())->Get<Doll>();
    doll->object()->SetActive(true);
    if (turn) doll->TransEstate();
    DollMgr::Instance()->_dolls.push_back(doll);
    doll->DrawHero();
    co_await Seconds{kSecondsBetweenDolls};
    doll->show_img->SetEnabled(true);
  }
}

void MoveSimulation::Start() {
  object()->SetLocalAngles({0, 0, -ang});  // where each pass ends, so that the next begins without a jump
  Sequence(this)
      .Append(Tween::RotateZ(object(), ang, kSwingSeconds).Ease(Ease::Linear))
      .Append(Tween::RotateZ(object(), -ang, kSwingSeconds).Ease(Ease::Linear))
      .Loops();
  m_rotateAxis = Cross(object()->Position() - m_anchor->Position(), kDownwards);
}

void MoveSimulation::DoPhysics() {
  const Vector3 pivot = m_anchor->Position(), arm = object()->Position() - pivot;
  const float length = Length(arm), seconds = World::Current().clock.delta;
  if (length == 0) return;
  // The horizontal part of the arm over its length is the sine of the angle from the vertical: an
  // arm of (3, -4, 0) has length 5 and gives 0.6. The sign tells the side, measured against the
  // axis that Start stored, so the pull leads back to the lowest point.
  const float side = std::copysign(std::hypot(arm.x, arm.z), Dot(Cross(arm, kDownwards), m_rotateAxis));
  w += seconds * g * (side / length) / length * 4;
  const float degrees = seconds * w * 4 * 180 / std::numbers::pi_v<float>;
  const Quaternion turn = Quaternion::FromAngles(Normalized(m_rotateAxis) * degrees);
  object()->SetPosition(pivot + turn * arm);
  object()->SetRotation(turn * object()->Rotation());
}

MEMBERS(Doll, Component, heroID, liPai_img, show_img, m_Quality, isAct, DrawHero, ShowItemImage, TransEstate,
        Transblack, MoveLayer, Update)
MEMBERS(DollCreater, Component, _Profeb, CreateDolls, StopCreate, CreateDoll)
MEMBERS(MoveSimulation, Component, m_anchor, g, ang, m_rotateAxis, w, DoPhysics, Start)
