// The tabs of the team editor, each with a working copy of its team. A team is sent when the player leaves its tab or
// the screen, and when another screen covers this one, since a battle may follow there. The account's teams change only
// through answers.
#pragma once

#include "engine/graphic.h"
#include "engine/toggle.h"
#include "net/protocol/deck.h"

inline constexpr size_t kTeamSize = 4;

struct TeamDataLocal {
  // Four entries, the first or the second filled, and no hero twice.
  bool CheckVaild() const;

  bool bChanged = false;               // since it was last sent
  Ref<Protocol::DBTeamInfo> teamInfo;  // null for a tab without a team
};

class PackageTeamList : public Component {
 public:
  void SyncFromServerInfo();  // makes the working copies and shows the first
  TeamDataLocal& CurrentLocalTeamData();
  void SetItemSelected(int32_t index);  // a changed team is uploaded first, and the tab changes with the answer

  // Edits of the current team; slots count from 0.
  void SetHero(int32_t slot, uint32_t heroId);
  void ClearHero(int32_t slot);
  void SetTeamName(std::string name);
  void SetScrollSetInfo(uint32_t deckId);

  void TryUploadCurTeamInfo();      // an invalid team gives way to the avatar hero alone
  void TryUploadCurEditTeamInfo();  // an invalid team isn't sent
  void UploadOnLeave();             // whichever of the two the editor's mode asks for
  void FollowAccount();             // whose teams change elsewhere too; what isn't sent yet stays
  void OnAnswerLost();              // the teams may not have arrived, so they go out once more
  void Update() override;
  void OnDisable() override;

  void SetIndex(int32_t index);
  static void UploadTeamInfo(TeamDataLocal& team, int32_t position);
  static void MultipeTeam(TeamDataLocal& team);

  List<Live<Toggle>> tgList;
  List<Live<Text>> tgListSelectedText, tgListUnselectedText;
  List<TeamDataLocal> localTeamItemList;
  int32_t curTeamIndex = 0;
  int32_t asyncTargetIndex = -1;  // the tab that waits for an upload's answer
  uint32_t defaultHeroUID = 0;    // the avatar hero, if owned

 private:
  static Ref<Protocol::DBTeamInfo> EditModeTeam();
  void NameTab(size_t index, std::string_view name);
};
