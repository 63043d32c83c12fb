// The capsule machine: each turn costs coins and draws one of a fixed set of capsules, and whoever empties it gets one
// prize more. The server draws, and keeps what was drawn as flags: one for each capsule, and the next for that prize.
#pragma once

#include "engine/tween.h"
#include "tables/egg_draw.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct GashaponExRes;
struct HeroSkinUnlockNotify;
}  // namespace Protocol

class AutoGrayTool;
class Button;
class Image;
class Mask;
class Text;
class UI_ItemLobbyShowNew;
struct SkinData;

class EggContentItem : public Component {
 public:
  void Show(const EggGachaData& egg, bool is_drawn);

  Live<UI_ItemLobbyShowNew> m_Item;
  Live<Text> m_TextName;
  Live<Object> m_ImgSpecial;
  Live<AutoGrayTool> m_AGTool;
};

// A prize: a costume with its picture, or an item.
class EggPrize : public Component {
 public:
  void Show(uint32_t itemId, std::string count);
  void OnSkinClick();

  Live<Object> skinObj;
  Live<Image> skinIcon;
  Live<Text> skinNameText;
  Live<UI_ItemLobbyShowNew> item;
  uint32_t skinId = 0;  // 0 for an item
};

class EggActivityPanel : public Component {
 public:
  EggActivityPanel();
  ~EggActivityPanel() override;

  uint32_t GetRemainGachaCount() const;
  uint32_t GetCurGachaCount() const;  // the turns made
  bool IsItemGachad(uint32_t i) const;
  bool IsGotTotalAward() const;

  void Init();
  void Refresh();
  void SetCurrency();
  void SetTotalAwardInfo();
  void SetSpecialInfo();
  void SetBottomInfo();
  void ShowNum(uint32_t n);
  void ShowItemBox();

  void Work_OnClick();  // a turn, or an offer of coins
  void GetAward_OnClick();
  void EggContent_OnClick();
  void Rule_OnClick();
  void Back_OnClick();  // while a capsule rolls out, it ends that first

  void OnProcess(Ref<Protocol::GashaponExRes> msg);  // once it has been credited
  void Redraw();
  void AnimComplete();

  // The animation of a turn (egg_animation.cpp).
  void DoEggAnim(Object* egg, Object* objEffect, std::string strGachaSound, int32_t coins, bool showSkip);
  void Skip_OnClick();
  void ResetAnimUI();
  void Update() override;

  RowRef<EggRotatoData> m_EggRotatoData;
  Live<Text> m_TextEggCoin, m_TextPercent, m_TextCurGachaItemCount, m_TextBoxRemainEgg;
  Live<EggPrize> m_TotalAward;
  Live<Object> m_ImgRedPoint, m_ImgGot, m_PercentObj;
  Live<Button> m_BtnGet, m_BtnWork;
  Live<Image> m_ImgPercent;
  List<Live<EggPrize>> m_SpecialPrizes;
  List<Live<Image>> m_ImgNums;  // hundreds, tens and units
  Live<Object> m_ItemBoxContainer;
  List<Live<EggContentItem>> m_ListItemBoxUnit;
  Live<AutoGrayTool> m_WorkContainer;
  Live<Object> m_CostContainer;

  Live<Object> m_Machine, m_Door, m_EggJumpToTop, m_BgDark, m_BtnClickSkipAnim;
  Live<Mask> m_MaskDoor;  // hides what is behind the door's frame
  List<Live<Image>> m_ListTransCoin;
  List<Live<Object>> m_EggsInside;      // in the machine's dome, one for each that is left
  List<Live<Object>> eggs, EventGacha;  // by the kind of capsule
  bool m_bDoingAnim = false;            // a turn or the last prize is under way; a costume is held until its end
  Tween mainSeq;
  Ref<Protocol::HeroSkinUnlockNotify> heroSkinUnlockNtf;  // the one held
  Ref<Protocol::GashaponExRes> msgCached;
  Live<Object> resetEgg;  // the one that moved last

 private:
  uint32_t PriceOfTurn(uint32_t made) const;  // of the next one, after so many
  void ShowPrize();
};

class EggRotatoMgr : public SingletonSmart<EggRotatoMgr> {
 public:
  void Show();
  void DestroyCanvas();
  bool HoldSkin(Ref<Protocol::HeroSkinUnlockNotify> notice);  // false when nothing hides the costume from view
  void Awake() override;

  OwnedScreen<EggActivityPanel> rootCanvas{"EggratActivity", [this] { rootCanvas->Redraw(); }};
};
