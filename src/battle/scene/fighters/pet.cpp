/*
 * Gives a pet the fighter's interface with little behind it: its protocol record, a state manager
 * and a model that fades in and out.
 */
#include "battle/scene/fighters/pet.h"

#include "battle/logic/battle_define.h"
#include "battle/scene/fighters/state_mgr.h"
#include "battle/scene/models/hero_model.h"
#include "net/protocol/match.h"

void Pet::InitPetAttr(Ref<Protocol::FairyInfo> info) { m_PetAttr = std::move(info); }

void Pet::InitStateMgr(bool bFriend) {
  // The null hero makes StateMgr::owner() return this pet.
  if (MakeStateMgr(nullptr, this, HeroModel::kPetIndex, bFriend)) m_StateMgr->InitPet();
}

void Pet::OnBorn(uint32_t, bool) {}

void Pet::FadeIn() {
  if (m_HeroModel) m_HeroModel->SetTransparent(false, BattleDefine::sHeroModelAlphaTime);
}

void Pet::FadeOut() {
  if (m_HeroModel) m_HeroModel->SetTransparent(true, BattleDefine::sHeroModelAlphaTime);
}

std::string Pet::GetName() const { return ""; }

MEMBERS(Pet, Fighter, m_PetAttr, InitPetAttr, InitStateMgr, OnBorn, FadeIn, FadeOut, GetName)
