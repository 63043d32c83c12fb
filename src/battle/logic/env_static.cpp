/*
 * Holds the environment's type and turns it into two things on the screen: the piece of its card,
 * made below this object, and an effect made below m_VFXContainer. CreateEnv only stores the type,
 * so ShowEnv or ShowVFX has to follow before it is seen. Both clear their parent before they make
 * anything, so repeated calls don't pile up pieces.
 */
#include "battle/logic/env_static.h"

#include "battle/screen/cards/show_cards.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/template.h"
#include "foundation/folders.h"
#include "net/protocol/battle_action.h"
#include "tables/scrolls.h"

namespace {

// A type without a row here has no field effect: ShowVFX then leaves the container empty.
constexpr std::pair<Protocol::eEnvironmentType, ProjectFolder> kFieldEffects[] = {
    {Protocol::RabbitHole, ProjectFolderDefine::m_Env_RabbitHole},
    {Protocol::FirePool, ProjectFolderDefine::m_Env_FirePool},
    {Protocol::Arena, ProjectFolderDefine::m_Env_Arena},
    {Protocol::RedFlag, ProjectFolderDefine::m_Env_RedFlag},
    {Protocol::GreenFlag, ProjectFolderDefine::m_Env_GreenFlag},
    {Protocol::BlueFlag, ProjectFolderDefine::m_Env_BlueFlag},
    {Protocol::WhiteFlag, ProjectFolderDefine::m_Env_WhiteFlag},
    {Protocol::DarkFlag, ProjectFolderDefine::m_Env_DarkFlag},
};

// Takes the path without its extension. A template that can't be loaded leaves the parent without
// the piece.
void MakeEnvPiece(const std::string& path, Object* parent) {
  if (Ref<Template> piece = LoadTemplate(path + kTemplateExtension)) piece->Make(parent);
}

}  // namespace

void EnvStatic::Awake() { SetInstance(this, false); }

void EnvStatic::CreateEnv(Protocol::eEnvironmentType eType) { m_CurType = eType; }

void EnvStatic::ShowEnv() {
  object()->DestroyChildren();
  if (const auto card = CardRow(uint32_t(m_CurType)))
    MakeEnvPiece(ProjectFolderDefine::m_strEnvUnitPrefab + card->m_strName, object());
  ShowVFX();
}

void EnvStatic::ShowVFX() {
  HideAll();
  for (const auto& [type, path] : kFieldEffects)
    if (type == m_CurType) MakeEnvPiece(path, m_VFXContainer);
}

void EnvStatic::HideAll() { m_VFXContainer->DestroyChildren(); }

void EnvStatic::ShowScroll() {
  if (m_CurType != Protocol::Blank) ShowEnvStatic::Instance()->Show(uint32_t(m_CurType));
}
void EnvStatic::HideScroll() { ShowEnvStatic::Instance()->Hide(); }

MEMBERS(EnvStatic, Component, m_CurType, m_VFXContainer, CreateEnv, ShowEnv, ShowVFX, HideAll, ShowScroll, HideScroll)
