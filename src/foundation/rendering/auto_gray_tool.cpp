#include "foundation/rendering/auto_gray_tool.h"

#include "engine/graphic.h"
#include "engine/material.h"
#include "foundation/above.h"

void AutoGrayTool::AutoGray(bool images, bool texts) {
  imgGray = images;
  txtGray = texts;
  Ref<Material> gray = images || texts ? FloorsAbove().gray_material() : nullptr;
  for (auto* image : object()->AllBelow<Image>()) image->SetMaterial(images ? gray : nullptr);
  for (auto* text : object()->AllBelow<Text>()) text->SetMaterial(texts ? gray : nullptr);
}

MEMBERS(AutoGrayTool, Component, imgGray, txtGray, AutoGray)
