// How a team is formed: a hero is dragged from the list onto a slot, from one slot to another, or back onto the list. A
// drop arrives before the end of its drag, so it can still read the floating icon.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct DBHeroInfo;
}

class Text;
class UI_HeroIconShow;

// The icon that follows the pointer; the brawl's editor has one too. Templates write it as <heroDragIcon>.
class UI_HeroDragIcon : public Component {
 public:
  void Setup(Ref<Protocol::DBHeroInfo> hero, bool isSwitch, int32_t slotIndex);
  void Clear();
  void Follow(const PointerEvent& event);  // while a drag runs
  void End();                              // clears and hides it
  Ref<Protocol::DBHeroInfo> GetHeroInfo() const;
  bool IsOnAction() const;

  Live<UI_HeroIconShow> heroIconShow;
  Ref<Protocol::DBHeroInfo> dbHeroInfo;
  int32_t slotIndex = -1;
  bool isSwitch = false;  // the drag began on that slot
  bool isAction = false;
};

class PackageHeroIconSlot : public Component {
 public:
  void UpdateHero(const Ref<Protocol::DBHeroInfo>& hero);  // also in the working team; null empties it
  void SwitchHero(int32_t source);
  int32_t GetSlotIndex() const;
  uint32_t GetHeroId() const;
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnDrop(const PointerEvent& event) override;

  uint32_t currentHeroId = 0;
  Live<UI_HeroIconShow> heroIcon;
  Live<Object> dataPanel, emptyObject;
  Live<Text> speedText, lifeText;
  int32_t slotIndex = -1;
};

// An icon of the list.
class UI_HeroIconPackageEvent : public Component {
 public:
  void SetUsing(bool flag);
  void SetBan(bool flag);
  void SetUsedTeam(bool flag);
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

  Live<UI_HeroIconShow> heroIconShow;
  int32_t index = 0;                   // on its page
  Ref<Protocol::DBHeroInfo> heroInfo;  // null for a hero that can't join the team
  bool isUsed = false, isBan = false, isUsedTeam = false, isDisabled = false;
  bool isOnDragIcon = false;
  Live<Object> objBan, objFree, objUsedOtherTeam, objNew;
};

// Stands around the list and takes the drops on it and on its icons.
class PackageDropArea : public Component {
 public:
  void OnDrop(const PointerEvent& event) override;
};
