// The information bars over the fighters: name, colours, hit points, buffs, floating texts and speech.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/hero_types.h"
#include "foundation/singleton_smart.h"

class BattleTextContainer;
class Canvas;
class CanvasGroup;
class EnergyBar;
class Image;
class NewBuffContainerPanel;
class Text;
struct BuffShowBase;

// On every fighter's model: names the point over its head where the bar hangs.
class HeroCommonInfo : public Component {
 public:
  void SetCanvas3D(Object* goRoot);
  void ChangeLayer(Object* trans, const std::string& targetLayer);

  Live<Object> m_MountPoint;
};

// One bar. It follows the model, and stays upright and of one size however that is turned, scaled or looked at.
class HeroCommonInfoPanel : public Component {
 public:
  void Init(const Ref<Hero>& hero);  // attaches it
  void Init();                       // fills it anew from its fighter
  void Show(bool bShow);             // never shows the bar of a dead fighter
  void SetName(const std::string& strName);
  void SetHp(uint32_t uiValue, uint32_t uiMaxValue);
  void InitBuff();
  void ShowTaunt(bool bShow);
  void ShowMainColor();
  void ShowSecondColor();
  void Show(BattleTextType type, int32_t iValue);
  void Show(const BuffShowBase& baseBuff);
  void ShowNote(const std::string& words);
  void ShowDamageHint(bool bShow, const Ref<Hero>& curHero, const Ref<Hero>& targetHero);
  void ShowTalk(const std::string& strContent);
  void HideTalk();
  void PlayMagicEffect(const std::string& effectID);

  void Awake() override;
  void LateUpdate() override;
  int Order() const override;

  Ref<Hero> m_Hero;
  Live<Canvas> m_Canvas;
  Live<CanvasGroup> m_CanvasGroup;
  Live<BattleTextContainer> m_BattleTextContainer;
  Live<Object> m_TauntSelected, m_TalkContainer;
  Live<Text> m_TextTalk;
  eColor m_eColor = eColor::Red;
  Live<Object> m_ColorContainer;
  Live<Image> m_ImageRed, m_ImageGreen, m_ImageBlue, m_ImageWhite, m_ImageBlack, m_SecondPic;
  Live<Object> m_SecondBG;
  Live<EnergyBar> m_HpBar;
  Live<Text> m_Hp;
  Live<NewBuffContainerPanel> m_BuffContainerPanel;
  Live<Image> m_ImageDefeat, m_ImageNpc;
  Live<Text> m_HeroName;
  Live<Object> m_DamageHintContainer;
  Live<Text> m_DamageText, m_CriticalText;
  Live<Object> m_MagicBuffRoot;
  Live<Object> m_ActingMark;  // it is this fighter's phase
  Live<Object> m_TargetMark;  // the card in the player's hand can hit this fighter
  Vector3 m_vInitScale{1, 1, 1};

 private:
  List<Live<Image>> ColorMarks() const;
  void FollowModel();
  void ShowAim();
  void SwapInDamageHint(bool bShow);
};

// Owns the bars; a side's list is indexed by position.
class HeroCommonInfoStatic : public SingletonSmart<HeroCommonInfoStatic> {
 public:
  void InitAll();
  void Init(const Ref<Hero>& hero);
  void ShowAll(bool bShow);
  void ShowAllFriend(bool bShow);
  void ShowAllEnemy(bool bShow);
  void Show(const Ref<Hero>& hero, bool bShow);
  // Takes the bars off the models, so that they outlive them.
  void ResetFriend();
  void ResetEnemey();
  void Awake() override;

  List<Live<HeroCommonInfoPanel>> m_ListFriendPanel, m_ListEnemyPanel;

 private:
  List<Live<HeroCommonInfoPanel>>& BarsOf(const Hero& hero);
  void TakeBack(const List<Live<HeroCommonInfoPanel>>& bars);
  static void ShowBars(const List<Live<HeroCommonInfoPanel>>& bars, bool bShow);
  Object* KeepOriginal(const HeroCommonInfoPanel& bar);

  Live<Object> m_friendOriginal, m_enemyOriginal;
};
