// The player's hero titles, the reroll that waits to be saved, and the three title screens. A title goes by the id of
// its row; only requests name its unique id.
#pragma once

#include "tables/table.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct GameHeroInfo;
struct TitleAttrInfo;
struct TitleInfo;
}  // namespace Protocol

class HeroModel;
class Sprite;
class TitleResetCanvas;
class TitleResultCanvas;
class TitleSystemCanvas;
struct TitleDetailCfg;

enum class TitleAttrNum { Hp, Speed, Bao, Dong };  // the last two: critical and insight
inline constexpr size_t kTitleAttributes = 4;

struct TitleAttrValue {
  bool operator==(const TitleAttrValue&) const = default;

  TitleAttrNum attrEnum{};
  int32_t m_CurrentValue = 0, m_LimitValue = 0;
};

int32_t TitleLimit(uint32_t titleId, TitleAttrNum attr);  // 0: the title hasn't that attribute
bool CanWearTitle(const TitleDetailCfg& title, uint32_t heroId);

class TitleConfigMgr : public SingletonSmart<TitleConfigMgr> {
 public:
  using Titles = List<Ref<Protocol::TitleInfo>>;

  void InitPlayerInfo(Titles titleInfo);
  void CreateTitle(const Titles& titles);
  void DeleteTitle(const Titles& titles);
  void UpdateTitle(const Titles& titles);  // the updated ones move to the end

  Ref<Protocol::TitleInfo> GetTitleInfo(uint32_t titleId) const;
  Ref<Protocol::TitleInfo> GetTitleInfoByHero(uint32_t heroId) const;
  int32_t GetTitleId(uint32_t heroID) const;  // -1: the hero wears none
  bool IsEquip(uint32_t id) const;
  bool IsEquipHero(uint32_t id, uint32_t heroID) const;
  int32_t GetUniqueId(uint32_t titleId) const;  // 0: not owned
  int32_t GetAttrByEnum(uint32_t titleId, TitleAttrNum attr) const;
  List<TitleAttrValue> GetCurAttr(uint32_t titleId) const;   // the attributes that aren't 0
  List<TitleAttrValue> GetNextAttr(uint32_t titleId) const;  // the reroll, or else the same
  static bool MeetResetCondition(uint32_t titleId);          // a reroll can be paid
  List<RowRef<TitleDetailCfg>> GetDetailLists() const;       // the owned titles that have a row
  static Ref<Sprite> GetTitleImage(std::string_view imageRes);

  void UpdateNextAttr(const List<Ref<Protocol::TitleAttrInfo>>& attrs);
  void ClearResult();

  // The title screen stands in the hero screen, which clears its tab for it and brings that back afterwards.
  void ShowPanel(Object* parent, uint32_t heroId);
  void HidePanel();
  void RefreshInfo();
  void ShowResetPanel(uint32_t titleId);
  void CloseResetPanel();
  void ShowResultCanvas(uint32_t titleId);
  void CloseResultCanvas();

  // Plays the effect of the fighter's title; it is the same for whatever the fighter has done.
  static void TriggerBattleEvent(HeroModel* heroModel, const Protocol::GameHeroInfo& gameHeroInfo);
  void Awake() override;

  Titles m_OwnTitles;
  std::optional<List<TitleAttrValue>> m_CurrentAttrs;
  OwnedScreen<TitleSystemCanvas> rootCanvas{"TitleConfig", [this] { RefreshInfo(); }};
  OwnedScreen<TitleResetCanvas> resetCanvas{"TitleReset", [this] { RefreshReset(); }};
  OwnedScreen<TitleResultCanvas> resultCanvas{"TitleResult"};

 private:
  void RefreshReset();
};
