/*
 * Hands the gray material to the images and texts below its object, or a null one to the kind that
 * goes back, and keeps the last request in two flags.
 */
#include "foundation/rendering/auto_gray_tool.h"

#include "engine/graphic.h"
#include "engine/material.h"
#include "foundation/game_context.h"

void AutoGrayTool::AutoGray(bool images, bool texts) {
  imgGray = images;
  txtGray = texts;
  Ref<Material> gray = images || texts ? GameContext::Current().GrayMaterial() : nullptr;
  for (auto* image : object()->AllBelow<Image>()) image->SetMaterial(images ? gray : nullptr);
  for (auto* text : object()->AllBelow<Text>()) text->SetMaterial(texts ? gray : nullptr);
}

MEMBERS(AutoGrayTool, Component, imgGray, txtGray, AutoGray)
