// Shows a widget in gray while it is locked or can't be had, and gives it its colours back.
#pragma once

#include <optional>

#include "engine/component.h"

class Image;
class Material;

// The material that an image had of its own before it was made gray.
struct GrayRecoverData : Record {
  Live<Image> imageWithMaterial;
  Ref<Material> objcectMaterial;
};

class GrayControl : public Component {
 public:
  // Reaches the images of the object and of what is switched on below it, but none with "maskLoop", "LockIcon" or
  // "NoGray" in its name. Back in colour, an image that isn't in the list has no material.
  void SetGray(bool flag, const std::optional<List<Ref<GrayRecoverData>>>& grayRecList = {});

  List<Live<Image>> imageList;  // what the last call reached
  bool isGray = false;

 private:
  void Collect(const Object& part);
};
