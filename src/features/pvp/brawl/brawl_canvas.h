// The brawl's screen: its rules, the heroes who will fight, the hours in which it can be played, and the reward of the
// day's first win.
#pragma once

#include "engine/button.h"
#include "engine/drop_down.h"
#include "engine/graphic.h"
#include "engine/text_field.h"
#include "features/pvp/brawl/brawl_editor_canvas.h"
#include "tables/timed_battles.h"
#include "ui/items/reward_row.h"

class BrawlCanvas : public Component {
 public:
  // By the place of its button in listSelectBtn.
  enum class eSelectBtnType {
    CheckGroup,
    ChoiceGroup,
    EditorScroll,
    EditorTeam,
    CheckScroll,
    CheckTeam,
    ChoiceScroll,
    ChoiceTeam
  };
  // The statistic of the first win.
  static constexpr int32_t kNoWin = 0, kClaimable = 1, kClaimed = 2;

  void InitMainPanel();  // draws the present brawl; between periods the last one stays
  void SetHeadIcon(const List<uint32_t>& listHeroId);
  void ShowFirstWin(int32_t state);

  void OpenEditor(eEditorState state);
  void EnterBattle();
  void OnFirstWinClick();
  void OnGetFirstAwardReq();
  void OnBackClick();
  // For tests of the rules, in a part that players never see.
  void TestFilterBySelectType();
  void TestFliterByBrawelData();
  void Update() override;

  void ResetBtnEnter();

  Live<Text> textDetailTime, textModelDesc;
  Live<Button> btnFirstAward, btnGetFirstAward, btnEnterBattle;
  Live<Object> ObjFirstAwardRedTip, ObjFirstAwardLight, ObjFirstAwardGetTip, objFirstAwardPanel;
  RewardCells listAwardItemShow;
  List<Live<Object>> nameImageList;  // by the brawl's id, from 1
  List<Live<Image>> listHeadIcon;
  Ref<Sprite> spriteInitHeadIcon;  // of an empty place
  List<Live<Object>> listSelectBtn;
  Live<DropDown> dropDownTeamTest, dropDownScrollTest;
  Live<TextField> inputFieldTest;

 private:
  void ShowRuleButtons(BrawlStaticData::eTeamType team, BrawlStaticData::eScrollType scroll);
};
