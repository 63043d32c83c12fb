// Assets by path, or what stands in for them. The game ships no model of its own for any fighter: all are the puppets
// of content/StandIns/, each wearing the sheet of parts that lies in its asset folder (content/BATTLE.md).
#pragma once

#include <string>

#include "engine/ref.h"

class AnimatorController;
class HeroModel;
class Template;

inline constexpr char kControllerExtension[] = ".controller";

// Paths have no extension. A missing model, level or battle effect is served by the path's first folders; anything else
// that is missing gives null.
Ref<Template> LoadTemplateOrStandIn(const std::string& path);
Ref<AnimatorController> LoadController(const std::string& path);
// A stand-in knows no folder of its own. It gets that of the model whose place it takes, and the sheet of parts that
// lies there or, for another skin of a hero, in the default one's folder.
void DressStandIn(HeroModel& model, const std::string& path);
