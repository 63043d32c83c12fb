// Panels that show a fighter or a pet: its skills on request, its drawing as it uses one, its lucky moments.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"
#include "tables/rows.h"

class Image;
class NewBuffContainerPanel;
class SkillCardBattle;
class Text;
class UI_HeroIconShow;
struct HeroDrawingStaticData;
enum class DrawingType;

// Lays out the first of the drawings for that kind of place. False where there is none.
bool ShowDrawing(Image& image, RowRef<HeroDrawingStaticData> drawings, DrawingType type, bool mirrored);

class ShowHeroSkillStatic : public SingletonSmart<ShowHeroSkillStatic> {
 public:
  void Show(const Ref<Hero>& hero);
  void Show(bool bShow);
  void Hide();
  void RefreshPassSkill();
  void Awake() override;

  Live<Object> m_Container;
  Live<UI_HeroIconShow> m_HeroIcon;
  Live<Object> m_NpcIconContainer;     // for monsters
  List<Live<Object>> m_ListNpcIconBg;  // by colour, from Red
  Live<Image> m_NpcIcon;
  Live<Text> m_NpcName;
  List<Live<SkillCardBattle>> m_List;
  Live<SkillCardBattle> m_PassSkill;
  Live<NewBuffContainerPanel> m_BuffDetailInfo;
  Ref<Hero> m_Hero;
};

class ShowPetSkillStatic : public SingletonSmart<ShowPetSkillStatic> {
 public:
  void Show(bool bFriend);
  void Hide();
  void Awake() override;

  Live<Object> m_Container;
  Live<Image> m_PetIcon;
  List<Live<SkillCardBattle>> m_List;
};

// The cut-in of a hero who uses a skill.
class ShowHeroDrawingStatic : public SingletonSmart<ShowHeroDrawingStatic> {
 public:
  bool Show(const Ref<Hero>& hero);  // false for a fighter without a drawing
  void Awake() override;

  Live<Object> m_Friend, m_Enemy;
  Live<Image> m_FriendIcon, m_EnemyIcon;
};

// A banner that tells of a critical strike, an insight or an endurance.
class SkillUIEffect : public Component {
 public:
  enum class eSkillUIEffectType { CriticalHappen, InsightHappen, EnduranceHappen };

  void Init(uint32_t uiHeroIndex, eSkillUIEffectType type);
  void Hide();
  void HideAll();
  void Awake() override;

  Live<Object> m_Content;
  List<Live<Object>> m_ListPlate;    // by colour, from Red
  List<Live<Image>> m_ListIcon;      // one on each plate
  List<Live<Object>> m_ListCaption;  // by type
};

// For scripts: the battle itself shows no such banner.
class SkillUIEffectStatic : public SingletonSmart<SkillUIEffectStatic> {
 public:
  void Show(const Ref<Hero>& hero, SkillUIEffect::eSkillUIEffectType type);
  void Awake() override;

  Live<SkillUIEffect> m_Friend, m_Enemy;
};
