/*
 * Puts a fighter or a pet on the screen: a panel with skills and buffs, a drawing that cuts in,
 * and a short banner. Heroes, human NPCs and monsters part ways here, since their pictures and
 * rows come from different tables. The skill panel keeps its fighter in m_Hero, so that
 * RefreshPassSkill can fill the passive skill again without a new Show. Banners go through
 * SkillUIEffectStatic, which picks the side's SkillUIEffect; that one hides itself by a timer.
 */
#include "battle/screen/cards/show_fighters.h"

#include "battle/scene/preload/battle_preload_hero_big_img.h"
#include "battle/screen/bars/buff_bar.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_descriptions.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "foundation/folders.h"
#include "tables/hero_drawings.h"
#include "tables/heroes.h"
#include "tables/npcs.h"
#include "tables/pets.h"
#include "ui/icons/hero_icon_show.h"

namespace {

constexpr float kBannerSeconds = 1.5f;

RowRef<HeroDrawingStaticData> DrawingsOf(const Hero& hero) {
  auto& drawings = *HeroDrawingStaticDataSingleton::Instance();
  if (!hero.IsNpc()) return drawings.GetStaticData(hero.m_HeroAttr->heroId, hero.m_HeroAttr->currentSkin);
  auto npc = NpcRow(hero);
  // A monster, or an NPC without a row, gives null, which ShowDrawing answers with false.
  return npc && view::IsHuman(*npc) ? drawings.GetStaticDataByDrawingSetID(npc->m_uiDrawingId) : nullptr;
}

}  // namespace

bool ShowDrawing(Image& image, RowRef<HeroDrawingStaticData> drawings, DrawingType type, bool mirrored) {
  // The false returns all come before the image is touched, so a failed call leaves the old
  // picture in place.
  if (!drawings || drawings->m_lDrawingDataList.empty()) return false;
  const DrawingData& drawing = drawings->m_lDrawingDataList[0];
  const DrawingSingleData* found = Find(drawing.singleDrawingDataDict, type);
  if (!found) return false;
  // A copy, because the signs may be turned below and the table's own entry must keep its values.
  DrawingSingleData place = *found;
  // Only the tilt and the sideways offset change sign: a rotation of 10 and an offset of 30 become
  // -10 and -30, while the rest of the placement stays.
  if (mirrored) {
    place.m_fRotationZ = -place.m_fRotationZ;
    place.m_fOffsetX = -place.m_fOffsetX;
  }
  std::string path = ProjectFolderDefine::m_strDrawing + drawing.m_sFileName + ".png";
  // The preloaded picture is preferred, and the file is loaded only when the pool has none.
  Ref<Sprite> picture = BattlePreloadHeroBigImg::Instance()->GetPoolSprite(path);
  SetPicture(&image, picture ? picture : LoadPicture(path));
  // Needs the new sprite in the image already, as the placement is worked out from it.
  SpriteMgr::UpdateDrawingTransformBySprite(&image, image.sprite(), place);
  return true;
}

void ShowHeroSkillStatic::Awake() {
  SetInstance(this, false);
  Hide();
}

void ShowHeroSkillStatic::Show(bool bShow) { SetShown(m_Container, bShow); }

void ShowHeroSkillStatic::Hide() { Show(false); }

void ShowHeroSkillStatic::Show(const Ref<Hero>& hero) {
  if (!hero) return;
  // Set before RefreshPassSkill runs below, which reads the fighter from here and not from the
  // argument.
  m_Hero = hero;
  Show(true);
  auto npc = NpcRow(*hero);
  // Human NPCs count as heroes here and get the portrait, as does a fighter without an NPC row.
  bool is_monster = npc && !view::IsHuman(*npc);
  SetShown(m_HeroIcon, !is_monster);
  SetShown(m_NpcIconContainer, is_monster);
  if (is_monster) {
    // The list starts with Red, so a colour numbered 1 lights entry 0.
    ShowOne(m_ListNpcIconBg, size_t(npc->m_eColor) - 1);
    SetPicture(m_NpcIcon, view::SmallIcon(*hero));
  } else {
    view::ShowPortrait(*m_HeroIcon, *hero);
    m_HeroIcon->ShowTitlePanel(*hero->m_HeroAttr);
  }
  SetText(m_NpcName, hero->GetName());
  for (auto& line : m_List) line->Init(hero);
  RefreshPassSkill();
  // Protection is asked for separately, so that a fighter with no buff but with protection still
  // gets the panel.
  bool has_buffs = hero->GetBuffCount() > 0 || hero->haveProtect();
  SetShown(m_BuffDetailInfo, has_buffs);
  if (has_buffs) m_BuffDetailInfo->Init(hero);
}

void ShowHeroSkillStatic::RefreshPassSkill() {
  if (m_Hero && m_PassSkill) m_PassSkill->InitPassSkill(m_Hero->m_PassSkillID, m_Hero->m_PassSkillLevel);
}

MEMBERS(ShowHeroSkillStatic, Component, m_Container, m_HeroIcon, m_NpcIconContainer, m_ListNpcIconBg, m_NpcIcon,
        m_NpcName, m_List, m_PassSkill, m_BuffDetailInfo, (Show, void(const Ref<Hero>&)), Hide, RefreshPassSkill)

void ShowPetSkillStatic::Awake() {
  SetInstance(this, false);
  Hide();
}

void ShowPetSkillStatic::Show(bool bFriend) {
  const BattleSide& side = view::Logic().Side(bFriend);
  auto pet = PetRow(side.GetPetId());
  if (!pet) return;
  SetShown(m_Container, true);
  SetPicture(m_PetIcon, LoadPicture(ProjectFolderDefine::m_strPetHeadIcon + pet->m_strPetIcon + ".png"));
  const uint32_t skills[] = {pet->m_uiSkill1, pet->m_uiSkill2, pet->m_uiSkill3, pet->m_uiSkill4};
  // Bound by the shorter side: a panel with two cards shows the first two skills, and cards beyond
  // the fourth are left as they are.
  for (size_t i = 0; i < std::min(std::size(skills), m_List.size()); ++i)
    m_List[i]->InitPet(side.GetPetId(), side.GetPetLevel(), skills[i]);
}

void ShowPetSkillStatic::Hide() { SetShown(m_Container, false); }

MEMBERS(ShowPetSkillStatic, Component, m_Container, m_PetIcon, m_List, Show, Hide)

void ShowHeroDrawingStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_Friend, false);
  SetShown(m_Enemy, false);
}

bool ShowHeroDrawingStatic::Show(const Ref<Hero>& hero) {
  bool own = hero->IsFriend();
  // The drawing is laid out first, so a fighter without one causes neither sound nor animation.
  // The own side is the mirrored one. The hero must not be null.
  if (!ShowDrawing(own ? *m_FriendIcon : *m_EnemyIcon, DrawingsOf(*hero), DrawingType::CutIn, own)) return false;
  AudioManager::Instance()->PlaySound(ProjectFolderDefine::UI_Audio + "UI_Cutin");
  view::Restart(own ? m_Friend : m_Enemy);
  return true;
}

MEMBERS(ShowHeroDrawingStatic, Component, m_Friend, m_Enemy, m_FriendIcon, m_EnemyIcon, Show)

void SkillUIEffect::Awake() { Hide(); }

void SkillUIEffect::Init(uint32_t uiHeroIndex, eSkillUIEffectType type) {
  Ref<Hero> hero = view::Logic().GetHeroByIndex(uiHeroIndex);
  if (!hero) return;
  // Generic, because hero and NPC rows are different types that share these field names. The
  // offset is passed apart, since the NPC's must first be cut down to x and y.
  auto show = [&](const auto& row, Vector2 offset) {
    view::Restart(m_Content);
    size_t plate = size_t(row.m_eColor) - 1;
    ShowOne(m_ListPlate, plate);
    ShowOne(m_ListCaption, size_t(type));
    Invoke(&SkillUIEffect::Hide, kBannerSeconds);
    // A colour numbered 0 wraps round to a huge index and stops here too. By now the caption is up
    // and the timer set, so the banner still ends without an icon.
    if (plate >= m_ListIcon.size()) return;
    SetPicture(m_ListIcon[plate], view::SmallIcon(*hero));
    Object& icon = *m_ListIcon[plate]->object();
    icon.SetLocalPosition({offset.x, offset.y, 0});
    icon.SetLocalScale({row.m_vIconScale.x, row.m_vIconScale.y, 1});
    icon.SetLocalAngles({0, 0, row.m_fIconRotate});
  };
  if (hero->IsNpc()) {
    if (auto npc = NpcRow(*hero)) show(*npc, npc->m_vIconOffset.xy());
  } else if (auto row = HeroRow(hero->m_HeroAttr->heroId)) {
    show(*row, row->m_vIconOffset);
  }
}

void SkillUIEffect::Hide() { SetShown(m_Content, false); }

void SkillUIEffect::HideAll() {
  // Showing the first zero entries hides the whole list. m_Content is left as it is.
  ShowFirst(m_ListPlate, 0);
  ShowFirst(m_ListCaption, 0);
}

MEMBERS(SkillUIEffect, Component, m_Content, m_ListPlate, m_ListIcon, m_ListCaption, Init, Hide, HideAll)

void SkillUIEffectStatic::Awake() { SetInstance(this, false); }

void SkillUIEffectStatic::Show(const Ref<Hero>& hero, SkillUIEffect::eSkillUIEffectType type) {
  // The fighter travels as its index, which Init turns back into a hero. Null is ignored.
  if (hero) (hero->IsFriend() ? m_Friend : m_Enemy)->Init(hero->GetIndex(), type);
}

MEMBERS(SkillUIEffectStatic, Component, m_Friend, m_Enemy, Show)
