/*
 * A collection of small pieces that don't depend on each other. Several do their one task when the
 * object awakes or starts, such as keeping the screen on or the object alive across scenes.
 * SelfRotate and AdjustHeroPos work in every frame, and the rest waits to be called.
 */
#include "foundation/scene_tools.h"

#include <SDL.h>

#include "engine/assets.h"
#include "engine/camera.h"
#include "engine/files.h"
#include "engine/scene.h"

Object* GameObjectFind::FindHideChildGameObject(Object* parent, std::string_view name) {
  // A null parent comes back as null, and the parent's own name is tried before those below it.
  return !parent || parent->name() == name ? parent : parent->FindBelow(name);
}

void GUIDMgr::Awake() { SetInstance(this, false); }
// Gives out the number before counting on, so the first is 10000 and the next 10001.
uint32_t GUIDMgr::GenerateGUID() { return _guidGenerator++; }

void NeverSleep::Start() { SDL_DisableScreenSaver(); }
void DontDestroy::Awake() { object()->KeepAcrossScenes(); }
void ClearCache::Awake() { Content().UnloadUnused(); }

void ReloadLevel::Execute() {
  auto& scenes = World::Current().Get<Scenes>();
  scenes.Load(std::string(scenes.current()));
}

void SelfRotate::Update() {
  // Scaled by the frame time, so the speed doesn't hang on the frame rate: 90 degrees a second
  // make 1.8 degrees in 0.02 seconds.
  Vector3 angles = Vector3(xRotate, yRotate, zRotate) * World::Current().clock.delta;
  // Multiplied on the right, the step turns about the object's own axes, not those of its parent.
  object()->SetLocalRotation(object()->LocalRotation() * Quaternion::FromAngles(angles));
}

void AdjustHeroPos::Update() {
  int active = 0;
  for (Object* child : object()->children()) {
    if (!child->IsActiveSelf()) continue;
    Vector3 place = child->Position();
    // Places count from 1, and inactive children take none: three active ones at a width of 3
    // stand at 3, 6 and 9.
    place.x = float(++active) * m_fUnitWidth;
    child->SetPosition(place);
  }
  Camera* camera = Camera::Main();
  if (active == 0 || !camera) return;
  Vector3 place = camera->object()->Position();
  // The middle of the places 1 to n is (n + 1) / 2: three children give 6, two give 4.5. The
  // division is in float, which keeps the half.
  place.x = float(active + 1) / 2 * m_fUnitWidth;
  camera->object()->SetPosition(place);
}

void GameTools::SavePhoto(const std::vector<uint8_t>& bytes) {
  const char *pictures = std::getenv("XDG_PICTURES_DIR"), *home = std::getenv("HOME");
  // Without the variable for pictures it falls back on the home folder, and without that on the
  // working directory.
  std::string folder = pictures ? pictures : std::string(home ? home : ".") + "/Pictures";
  WriteFile(folder + "/Screenshots/image.jpg", {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

void PhoneHelper::HandleInternetAccess() {}
bool PhoneHelper::IsAccessOK_Photo() { return true; }

MEMBERS(GameObjectFind, Component, FindHideChildGameObject)
MEMBERS(GUIDMgr, Component, _guidGenerator, GenerateGUID)
MEMBERS(NeverSleep, Component)
MEMBERS(DontDestroy, Component)
MEMBERS(ClearCache, Component)
MEMBERS(ReloadLevel, Component, Execute)
MEMBERS(SelfRotate, Component, xRotate, yRotate, zRotate)
MEMBERS(GameObjectTracer, Component)
MEMBERS(AdjustHeroPos, Component, m_fUnitWidth)
MEMBERS(GameTools, void, SavePhoto)
MEMBERS(PhoneHelper, void, HandleInternetAccess, IsAccessOK_Photo)
