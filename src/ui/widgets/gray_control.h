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
  // Applies to the images on the object and its active descendants, except those with "maskLoop", "LockIcon" or
  // "NoGray" in their name. When colour is restored, an image that isn't in the list gets no material.
  void SetGray(bool flag, const std::optional<List<Ref<GrayRecoverData>>>& grayRecList = {});

  List<Live<Image>> imageList;  // what the last call reached
  bool isGray = false;

 private:
  void Collect(const Object& part);
};
