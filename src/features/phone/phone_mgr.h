// The phone in the game: heroes write, call and post there. Decides which of their chapters unlock, tells the lobby
// what is new, and owns the screen, whose tabs have managers of their own while it is open.
#pragma once

#include "features/phone/phone_marks.h"
#include "features/phone/phone_records.h"
#include "tables/phone_dialogues.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DBHeroInfo;
struct OperateHero;
}  // namespace Protocol

class PhoneCanvas;
class PhonePopupCanvas;

class PhoneMgr : public SingletonSmart<PhoneMgr> {
 public:
  using Chapter = RowRef<PhoneChapterStaticData>;
  using Chapters = PhoneDialogStaticDataSingleton::Chapters;

  void Show(bool show, ePhoneState state = ePhoneState::None);
  void SwitchState(ePhoneState state);

  // For the lobby.
  void CheckNewMsgPopup();  // unlocks what is due and announces it
  void ShowNewMsgPopup();   // one card for all that is new, calls first
  void OnNewMsgClick(bool isChat);
  bool CheckHasPhoneTip() const;

  // Chapters unlock one after another: asks for the next ones whose conditions hold. `loveLv` is in points.
  bool CheckChapterUnlock(ePhoneState state, Chapter pcs, bool isNeedLove, uint32_t loveLv);
  void UpdateHeroChapterData();
  void UpdateGroupChapterData();
  void UpdateMomentsChapterData();
  void UpdateCallChapterData();
  void UpdateSingleHeroChapterData(uint32_t heroId);
  void UpdateSingleGroupChapterData(uint32_t groupId);
  void UpdateSingleMomentsChapterData(uint32_t heroId);
  void UpdateSingleCallChapterData(uint32_t heroId);
  void UpdateSingleChapterData(uint32_t id);  // all that belongs to the chapter's hero or group
  Chapters PostsToPublish() const;            // the player's own

  void UpdateHeroFetterChpaterData(Chapter pcs);  // one more bond chapter, or bond call, is unlocked
  void OnUnlockRefused();

  // The gain of intimacy is told once the hero's record has changed: remember it before, show it after.
  void SetIntimacyDBHero(const Ref<Protocol::OperateHero>& heroes);
  void ShowIntimacyExpTip();

  void Awake() override;
  void Update() override;

  void InitHeroFetterChpaterData(uint32_t heroId);

  OwnedScreen<PhoneCanvas> rootCanvas{"Phone"};
  Live<PhonePopupCanvas> popupCanvas;        // until the phone is opened
  ePhoneState curState = ePhoneState::None;  // the open tab
  bool isPhoneUnlock = false;
  PhoneMarks marks;

  // How many are unlocked, by hero or group; bond chapters are counted apart.
  std::map<uint32_t, uint32_t> m_mapHeroChapterUnlockCount, m_mapGroupChapterUnlockCount, m_mapCallChapterUnlockCount,
      m_mapHeroFetterUnlockCount;

 private:
  bool OpenPopup();
  void ShowNewCall(Chapter call);
  void ShowNewChat(uint32_t heroId);
  // The next chat only once the last one has been read and answered.
  template <class MayUnlock>
  void UnlockInTurn(const Chapters& chats, uint32_t& count, MayUnlock may_unlock);
  void AskForUnlock(uint32_t chapterId);

  Chapter newPcs;  // behind the popup
  Ref<Protocol::DBHeroInfo> lastDbh;
  List<uint32_t> m_asked;  // chapters whose unlock hasn't been answered yet
};
