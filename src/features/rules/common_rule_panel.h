// What a screen's rule button opens: a tab for each of the module's rows in the table of rules. The first tab tells the
// rules; further ones list the rewards of ranks or of wins in the arena.
//
//   UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::Guild);
#pragma once

#include "engine/layout.h"
#include "engine/toggle.h"
#include "tables/rule_notes.h"
#include "ui/owned_screen.h"

class CommonRuleCanvas : public Component {
 public:
  void OnToggleClick(int32_t index);
  void ClosePanel();

  Live<Text> titleText, itemLtText;
  List<Live<Text>> menuTextList;  // two for each tab
  List<Live<Text>> wordTextList, itemTopTextList;
  List<Live<Toggle>> toggleList;
  Live<Object> wordTabObj, itemTabObj, itemBarObj, itemBarContent;
  Live<LineLayout> wordVerticalLayout;
  int32_t curToggleIndex = -1;
};

class UI_CommonRulePanel : public SingletonSmart<UI_CommonRulePanel> {
 public:
  void Show(eRuleNoteModule ruleModule);  // the screen stays hidden for a module without rules
  void OnToggleClick(int32_t index);
  void DestoryCanvas();
  void Awake() override;

  void SetWordTab(const RuleNoteStaticData& row);
  Routine SetWordTabLyaout();
  Routine SetItemTab(RowRef<RuleNoteStaticData> row, bool isRank);

  OwnedScreen<CommonRuleCanvas> rootCanvas{"CommonRule"};
  eRuleNoteModule curRuelModule{};
  List<RowRef<RuleNoteStaticData>> ruleNoteDataList;
  List<uint32_t> awardDataIdList;  // the best first
  bool isItemTabInit = false;
};
