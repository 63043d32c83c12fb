/*
 * Fills hero icons from the static tables and from what the player owns. The Init variants and
 * InitNpc look up their rows first and leave the drawing as it was if one is missing. They then
 * run the shared steps, beginning with ShowBasics, because it hides the marks that later steps may
 * show again. Parts go through null-tolerant setters, so one class serves templates with different
 * sets of parts.
 */
#include "ui/icons/hero_icon_show.h"

#include "account/account_data.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/material.h"
#include "engine/particles.h"
#include "engine/scene.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/world.h"
#include "foundation/folders.h"
#include "net/protocol/match.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/jobs.h"
#include "tables/npcs.h"
#include "tables/skills.h"
#include "tables/titles.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"
#include "ui/loading_canvas_mgr.h"

namespace {

constexpr int kScreenLayer = 5;

// 0 for a hero that can't be awakened.
uint32_t AwakenedSkin(uint32_t heroId) {
  // superIndex belongs to the table and not to a row, so it is read only after ExistAwakenConfig
  // has confirmed this hero.
  const auto& table = *HeroSuperStaticDataSingleton::Instance();
  return table.ExistAwakenConfig(heroId) ? table.superIndex : 0;
}

bool CanBeRaised(uint32_t heroId) {
  return Player().IsHeroCanRankLevelUp(heroId) || Player().IsHeroCanSkillLevelUp(heroId) ||
         Player().IsHeroCanStarLevelUp(heroId);
}

// Goes through the whole subtree, since setting the layer here is done object by object.
void PutOnScreenLayer(Object& part) {
  part.SetLayer(kScreenLayer);
  for (Object* child : part.children()) PutOnScreenLayer(*child);
}

}  // namespace

void UI_HeroIconShow::Init(uint32_t uiHeroId, uint32_t uiHeroJobId, const Ref<Protocol::DBHeroInfo>& dbh,
                           HeroIconLook look) {
  using enum HeroIconLook;
  // The ids are kept even if a row is missing and nothing is drawn.
  m_uiHeroID = uiHeroId;
  m_uiHeroJobID = uiHeroJobId;
  auto hero = HeroRow(uiHeroId);
  auto job = JobRow(uiHeroJobId);
  if (!hero || !job) return;
  // `look` is a set of bits, so several flags can hold at once.
  auto shows = [look](HeroIconLook flag) { return (uint32_t(look) & uint32_t(flag)) != 0; };

  ShowBasics(hero->m_strDisplayName, hero->m_eColor, hero->m_uiRarity, *job);
  uint32_t skin = shows(Skin) && dbh ? dbh->currentSkin : 0;
  // A worn skin wins over the awakened look. With Skin and Balance both set, a currentSkin of 3
  // shows skin 3, while 0 falls back to AwakenedSkin.
  ShowPortrait(uiHeroId, skin == 0 && shows(Balance) ? AwakenedSkin(uiHeroId) : skin);
  ShowRank(shows(UpgradeLevel), dbh ? std::to_string(dbh->rankLv) : "");
  SetShown(m_Using, shows(Using));
  SetShown(m_Working, shows(Working));
  // Fragments are counted only for a hero that comes without a DBHeroInfo; ShowBasics has hidden
  // their container for all others.
  if (!dbh && shows(Fragment)) ShowFragments(*hero);
  // m_RedPoint is tested first, so a template without the mark skips the three checks of
  // CanBeRaised.
  SetShown(m_RedPoint, m_RedPoint && dbh && shows(RedPoint) && CanBeRaised(uiHeroId));
  auto rarity = RarityStaticDataSingleton::Instance()->GetRarityInfo(hero->m_uiRarity);
  // Without a DBHeroInfo the stars are those the rarity starts with, or none if the rarity has no
  // row.
  ShowStars(shows(Star), dbh ? dbh->starLevel : rarity ? rarity->m_uiBasicLevel : 0);
  // Parts that were grey for the previous hero and are hidden for this one must not come back grey.
  for (auto& image : images)
    if (image) image->SetMaterial(nullptr);
  // Comes last because SetGray collects only the parts that are switched on by now. It also
  // rebuilds `images`, so the loop above must clear the old list first.
  SetGray(!dbh && shows(Grey));
}

void UI_HeroIconShow::Init(uint32_t uiHeroId, const Ref<Protocol::DBHeroInfo>& dbh, HeroIconLook look) {
  auto hero = HeroRow(uiHeroId);
  // For an unknown hero the job index 0 does no harm: the call stores the ids and returns, as it
  // finds no hero row either.
  Init(uiHeroId, hero ? hero->m_uiJobIndex : 0, dbh, look);
}

// For a hero given by plain numbers. It shows the default skin, and touches neither the stored ids
// nor the grey state.
void UI_HeroIconShow::Init(uint32_t uiHeroId, uint32_t uiStarLevel, uint32_t uiGradeLevel) {
  auto hero = HeroRow(uiHeroId);
  auto job = hero ? JobRow(hero->m_uiJobIndex) : nullptr;
  if (!job) return;
  ShowBasics(hero->m_strDisplayName, hero->m_eColor, hero->m_uiRarity, *job);
  ShowPortrait(uiHeroId, 0);
  ShowRank(true, std::to_string(uiGradeLevel));
  ShowStars(true, uiStarLevel);
}

void UI_HeroIconShow::InitNpc(uint32_t uiNpcHeroId, uint32_t uiNpcHeroJobId) {
  m_uiHeroID = uiNpcHeroId;
  m_uiHeroJobID = uiNpcHeroJobId;
  auto npc = NpcRow(uiNpcHeroId);
  auto job = JobRow(uiNpcHeroJobId);
  if (!npc || !job) return;
  auto hero = HeroRow(npc->m_uiPieceId);
  // The rarity is that of the hero whose id is the NPC's m_uiPieceId. Without such a hero it is 0,
  // and ShowBasics then shows no rarity part.
  ShowBasics(npc->m_strNoteName, npc->m_eColor, hero ? hero->m_uiRarity : 0, *job);
  Ref<Sprite> portrait = NpcIconMgr::GetSprite_Small_Default(uiNpcHeroId);
  SetShown(m_ImageHeroIcon, bool(portrait));
  SetPicture(m_ImageHeroIcon, portrait);
  ShowRank(false, "");
  ShowStars(false, 0);
}

void UI_HeroIconShow::InitBalanceHead(uint32_t uiHeroId, uint32_t uiHeroJobId, bool setBan) {
  // The ban marks are set before the rows are checked, so they are right even when the portrait
  // can't be shown.
  SetShown(objBan, setBan);
  SetShown(txtBan, setBan);
  m_uiHeroID = uiHeroId;
  m_uiHeroJobID = uiHeroJobId;
  if (!HeroRow(uiHeroId) || !JobRow(uiHeroJobId)) return;
  // The balance mode lends a hero in its awakened look, so only an owned one can wear another skin.
  auto owned = Player().GetHeroInfoByUID(uiHeroId);
  ShowPortrait(uiHeroId, owned && owned->currentSkin != 0 ? owned->currentSkin : AwakenedSkin(uiHeroId));
}

void UI_HeroIconShow::MultipleTeamInit(int32_t chaterId, int32_t levelId, int32_t teamId) {
  m_ChaterId = chaterId;
  m_LevelId = levelId;
  m_TeamId = teamId;
}

// Also hides every mark.
void UI_HeroIconShow::ShowBasics(std::string_view name, eColor color, uint32_t rarity, const JobStaticData& job) {
  // Colours and rarities count from 1, the lists from 0: colour 3 shows index 2. A value of 0
  // wraps round to the largest size_t, which is out of range, so ShowOne hides the whole list.
  ShowOne(m_BackList, size_t(color) - 1);
  ShowOne(m_FrontList, size_t(color) - 1);
  ShowOne(m_RareList, size_t(rarity) - 1);
  SetName(name, color);
  if (m_ImageJobIcon) {
    SetShown(m_ImageJobIcon, true);
    SetPicture(m_ImageJobIcon, AtlasResMgr::Instance()->GetIconJob(job.m_strName));
  }
  for (auto& mark : {m_Using, m_Working, m_BattleLock, m_RedPoint, m_FragmentContainer}) SetShown(mark, false);
}

void UI_HeroIconShow::ShowPortrait(uint32_t heroId, uint32_t skin) {
  if (!m_ImageHeroIcon) return;
  Ref<Sprite> portrait = HeroIconMgr::GetSprite_Small_Skin(heroId, skin);
  // Without a portrait the whole object is switched off, which also keeps it out of the parts
  // SetGray collects.
  SetShown(m_ImageHeroIcon, bool(portrait));
  SetPicture(m_ImageHeroIcon, portrait);
}

void UI_HeroIconShow::ShowRank(bool shown, std::string_view rank) {
  SetShown(m_TextUpgradeLevel, shown);
  SetText(m_TextUpgradeLevel, rank);
}

void UI_HeroIconShow::ShowStars(bool shown, uint32_t count) {
  SetShown(m_StarContainer, shown);
  ShowFirst(m_StarList, shown ? count : 0);
}

void UI_HeroIconShow::ShowFragments(const HeroStaticData& hero) {
  auto rarity = RarityStaticDataSingleton::Instance()->GetRarityInfo(hero.m_uiRarity);
  // The container, bar and text are needed together; if one is missing, no progress is shown.
  if (!m_FragmentContainer || !m_ImageProgress || !m_TextProgress || !rarity) return;
  const uint32_t owned = Player().GetHeroFragmentCount(hero.m_uiID), needed = rarity->m_uiPiece;
  const bool enough = owned >= needed;
  SetShown(m_FragmentContainer, true);
  // With 30 of 50 fragments the bar is 0.6 full and the text reads 30/50. The test for `enough`
  // also keeps a needed count of 0 from being divided by, as any owned count reaches it.
  m_ImageProgress->SetFill(enough ? 1 : float(owned) / float(needed));
  SetShown(m_TextProgress, !enough);
  SetText(m_TextProgress, Format("{0}/{1}", owned, needed));
  // The effect is made the first time it is needed and from then on only shown or hidden. If its
  // template can't be loaded, m_CanSummon stays null and SetShown ignores it.
  if (enough && !m_CanSummon) MakeSummonEffect();
  SetShown(m_CanSummon, enough);
}

void UI_HeroIconShow::MakeSummonEffect() {
  Ref<Template> effect = LoadTemplate(ProjectFolderDefine::m_strHeroIconSummonEffect + kTemplateExtension);
  if (!effect) return;
  m_CanSummon = effect->Make(m_FragmentContainer);
  PutOnScreenLayer(*m_CanSummon);
  // The new particle systems are handed to the ParticleList found above this icon; without one
  // they are left as made.
  if (ParticleList* particles = object()->FindAbove<ParticleList>())
    for (ParticleSystem* system : m_CanSummon->AllBelow<ParticleSystem>()) particles->AddParticle(system);
}

void UI_HeroIconShow::ShowTitlePanel(const Protocol::GameHeroInfo& gameHeroInfo) {
  // Hidden first, as InitTitleInfo shows the panel again only when it has a picture for the title.
  // An icon reused for a hero without a title thus loses the old one.
  SetShown(m_TitlePanel, false);
  const auto& title = gameHeroInfo.title_info;
  if (title && title->title_id != 0 && World::Current().Get<Scenes>().current() == "07-BattleMain")
    InitTitleInfo(*title);
}

void UI_HeroIconShow::InitTitleInfo(const Protocol::TitleBattleInfo& titleInfo) {
  auto title = TitleNameSystemStaticDataSingleton::Instance()->GetDetailCfg(titleInfo.title_id);
  Ref<Sprite> picture = title ? LoadPicture(ProjectFolderDefine::m_Title + title->m_TitleName) : nullptr;
  if (!picture) return;
  SetPicture(m_TitleImage, picture);

  // The labels stand in the order of the effect ids: m_LiftText takes 1, m_SpeedText 2, m_CritText
  // 3 and m_InsightText 4. An effect that isn't among the attributes reads +0, and of several with
  // the same id the last counts.
  int32_t effect_id = 0;
  for (auto& label : {m_LiftText, m_SpeedText, m_CritText, m_InsightText}) {
    ++effect_id;
    int32_t bonus = 0;
    for (const auto& attribute : titleInfo.attrs)
      if (attribute->effect_id == effect_id) bonus = attribute->value;
    SetText(label, Format("+{0}", bonus));
  }

  auto skill = SkillRow(title->m_SkillId);
  SetShown(m_Name, bool(skill));
  SetShown(m_Des, bool(skill));
  if (skill) {
    SetText(m_Name, skill->m_strDisplayName);
    SetText(m_Des, skill->GetDes(0));
  }
  SetShown(m_TitlePanel, true);
}

void UI_HeroIconShow::SetName(std::string_view strName, eColor color) {
  // There is one label per colour. All get the name, but only the one at the colour's index is
  // shown.
  for (auto& label : m_NameList) SetText(label, strName);
  ShowOne(m_NameList, size_t(color) - 1);
}

void UI_HeroIconShow::SetGray(bool bGray) {
  images.clear();
  // Uses IsActiveSelf, since an icon is often filled while its screen is still hidden.
  auto collect = [this](auto& self, const Object& part) -> void {
    // The icon's own image is taken whether or not its object is active. A child that is switched
    // off is skipped with everything below it.
    if (Image* image = part.Get<Image>()) images.push_back(image);
    for (Object* child : part.children())
      if (child->IsActiveSelf()) self(self, *child);
  };
  collect(collect, *object());
  Ref<Material> material = bGray ? SpriteMgr::Instance()->GetGrayMaterial() : nullptr;
  for (auto& image : images) image->SetMaterial(material);
  // The portrait is set apart from the list, so it follows the grey state even while its object is
  // off.
  if (m_ImageHeroIcon) m_ImageHeroIcon->SetMaterial(material);
}

void UI_HeroIconShow::SetUsing(bool flag) {
  const float tint = flag ? 0.5f : 1;
  // The tint lasts beyond a change of portrait, since SetPicture resets the colour only at alpha
  // 0; SetUsing(false) brings back full brightness.
  if (m_ImageHeroIcon) m_ImageHeroIcon->SetColor({tint, tint, tint, 1});
  SetShown(m_Using, flag);
}

void UI_HeroIconShow::SetWorking(bool flag) { SetShown(m_Working, flag); }
void UI_HeroIconShow::SetBattleLock(bool flag) { SetShown(m_BattleLock, flag); }
void UI_HeroIconShow::SetMultipleTeamUsed(bool isUsed) { SetShown(m_UsedImage, isUsed); }

// An unknown hero leaves the previous picture and name in place.
void UI_HeroDefaultIconShow::Init(uint32_t uiHeroId) {
  auto hero = HeroRow(uiHeroId);
  if (!hero) return;
  SetPicture(m_ImageIcon, HeroIconMgr::GetSprite_Small_Default(uiHeroId));
  SetText(m_TextName, hero->m_strDisplayName);
}

void UI_ResIconShow::Init(uint32_t uiCount) {
  SetShown(m_TextCount, m_bShowCount);
  // The count is written even while its label is hidden, so it is current once the label is shown.
  SetText(m_TextCount, std::to_string(uiCount));
}

MEMBERS(UI_HeroIconShow, Component, m_uiHeroID, m_uiHeroJobID, m_BackList, m_FrontList, m_NameList, m_RareList,
        m_ImageHeroIcon, m_ImageJobIcon, m_TextUpgradeLevel, m_Using, m_Working, m_BattleLock, m_RedPoint, m_UsedImage,
        m_StarContainer, m_StarList, m_FragmentContainer, m_CanSummon, m_ImageProgress, m_TextProgress, objBan, txtBan,
        m_ChaterId, m_LevelId, m_TeamId, m_TitlePanel, m_TitleImage, m_LiftText, m_SpeedText, m_CritText, m_InsightText,
        m_Name, m_Des, (Init, void(uint32_t, uint32_t, const Ref<Protocol::DBHeroInfo>&, HeroIconLook)), InitNpc,
        InitBalanceHead, MultipleTeamInit, SetGray, SetUsing, SetWorking, SetBattleLock, SetMultipleTeamUsed,
        ShowTitlePanel, InitTitleInfo, SetName)
MEMBERS(UI_HeroDefaultIconShow, Component, m_ImageIcon, m_TextName, Init)
MEMBERS(UI_ResIconShow, Component, m_bShowCount, m_TextCount, Init)
