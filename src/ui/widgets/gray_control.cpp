/*
 * Swaps the materials of a widget's images for the gray one, or back to saved ones or none.
 * SetGray gathers the images anew on each call, so what it reaches depends on which children are
 * active at that moment.
 */
#include "ui/widgets/gray_control.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/graphic.h"
#include "engine/material.h"

namespace {

// Looks for the word anywhere in the name. An image that is left out doesn't shield its children,
// which Collect still visits.
bool KeepsItsLook(const std::string& name) {
  return std::ranges::any_of(std::array{"maskLoop", "LockIcon", "NoGray"},
                             [&](const char* word) { return name.find(word) != name.npos; });
}

Ref<Material> OwnMaterial(const Image* image, const List<Ref<GrayRecoverData>>& saved) {
  for (const Ref<GrayRecoverData>& entry : saved)
    if (entry->imageWithMaterial.get() == image) return entry->objcectMaterial;
  return nullptr;
}

}  // namespace

// Set the children's active flags before the call: an inactive branch is passed over and keeps the
// materials it has.
void GrayControl::SetGray(bool flag, const std::optional<List<Ref<GrayRecoverData>>>& grayRecList) {
  isGray = flag;
  imageList.clear();
  Collect(*object());
  for (Image* image : imageList)
    if (flag)
      image->SetMaterial(GrayMaterial());
    else
      image->SetMaterial(grayRecList ? OwnMaterial(image, *grayRecList) : nullptr);
}

// Goes by each child's own flag: a row is often filled before it is shown.
void GrayControl::Collect(const Object& part) {
  if (auto image = part.Get<Image>(); image && !KeepsItsLook(part.name())) imageList.push_back(image);
  for (const Object* child : part.children())
    if (child->IsActiveSelf()) Collect(*child);
}

MEMBERS(GrayRecoverData, void, imageWithMaterial, objcectMaterial)
MEMBERS(GrayControl, Component, imageList, isGray, SetGray)
