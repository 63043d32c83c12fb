// Opens the popups with which any screen lets the player look at a hero, a card or a team. `show` false closes one.
#pragma once

#include "tables/rows.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct ArenaHeroSet;
struct DBScrollInfo;
}  // namespace Protocol

class BuyGiftPanel;
class CanvasArenaPackage;
class CanvasLookHero;
class CanvasLookScroll;
class CanvasLookTeam;
class CanvasTeamInfo;
struct RechargeGiftbagInfoStaticData;
struct ShopStaticData;

class HeroPanel : public SingletonSmart<HeroPanel> {
 public:
  // These two keep what they show while they are open.
  void LoadLookHeroCanvas(uint32_t Id, uint32_t rankLv, uint32_t starLv, uint32_t skinId);
  void LoadLookScrollCanvas(uint32_t Id, bool show);
  // `scrollIdList` has one id for each copy.
  void LoadLookTeamCanvas(uint64_t roleId, List<uint32_t> heroIdList, List<uint32_t> scrollIdList, bool show);
  void LoadArenaPackageCanvas(Ref<Protocol::ArenaHeroSet> set, bool show);
  void LoadSkipLevelCanvas(uint32_t Id, bool show);  // the sweep for that hero's fragments
  void LoadTeamHeroCanvas(std::string name, uint32_t lv, uint32_t score, uint32_t rank, uint32_t headIconId,
                          uint32_t headFrameId, List<uint32_t> heroIdList,
                          List<Ref<Protocol::DBScrollInfo>> scrollInfoList);
  void LoadHeroDetailCanvas(bool show);  // hosts HeroDetailMgr where the scene has none
  void LoadSelectHeroCanvas(bool show);
  // What the shop sells as a set of items, one or many at a time; and a gift bag, or the free one of the day.
  void LoadBuyShopGiftPanel(RowRef<ShopStaticData> ssd, bool isSingle);
  void LoadBuyRechargeGiftPanel(RowRef<RechargeGiftbagInfoStaticData> rgs, bool isDaily);

  void DestroyLookHeroCanvas();
  void DestroyLookScrollCanvas();
  void DestroyLookTeamCanvas();
  void DestroyArenaPackageCanvas();
  void DestroySkipLevelCanvas();
  void DestroyTeamHeroCanvas();
  void DestroyHeroDetailCanvas();
  void DestroySelectHeroCanvas();
  void DestroyBuyGiftPanel();
  void Awake() override;

  OwnedScreen<CanvasLookHero> mLookHeroCanvas{"LookHero"};
  OwnedScreen<CanvasLookScroll> mLookScrollCanvas{"LookScroll"};
  OwnedScreen<CanvasLookTeam> mLookTeamCanvas{"LookTeam", [this] { RedrawTeam(); }};
  OwnedScreen<CanvasArenaPackage> mArenaPackageCanvas{"ArenaPackage"};
  OwnedScreen<Canvas> mSkipLevelCanvas{"SkipLevel"};
  OwnedScreen<CanvasTeamInfo> mTeamHeroCanvas{"TeamInfo"};
  OwnedScreen<Canvas> mHeroDetailCanvas{"HeroDetail"};
  OwnedScreen<Canvas> mSelectHeroCanvas{"SelectHero"};
  OwnedScreen<BuyGiftPanel> mGiftConfirmPanel{"BuyGiftPanel"};

 private:
  void RedrawTeam();
};

// An owned hero opens in the hero details, any other in the card that tells how to summon him.
void OpenHero(uint32_t heroId);
