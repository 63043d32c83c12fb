/*
 * Plays an object's exit timeline and reports its length, or 0 where there is none, and keeps
 * other objects turned towards the main camera.
 */
#include "battle/screen/displays/field_helpers.h"

#include "engine/camera.h"
#include "engine/timeline.h"

void EntityStateMgr::Play_Exit() {
  if (m_Exit) m_Exit->Play();
}

float EntityStateMgr::GetDuration_Exit() const { return m_Exit ? m_Exit->Length() : 0; }

MEMBERS(EntityStateMgr, Component, m_Exit, Play_Exit, GetDuration_Exit)

void LookAtMainCamera::Update() {
  if (Camera* camera = Camera::Main())
    object()->SetRotation(Quaternion::Towards(camera->object()->Position() - object()->Position()));
}

MEMBERS(LookAtMainCamera, Component)
