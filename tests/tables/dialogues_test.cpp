/*
 * Checks how dialogue rows become sequences, lines and effects that can be played. Loading the
 * dialogues reads three files, so the tests give all of them and leave those they don't need as
 * empty lists. Each test loads into objects of its own and not into the shared instance, so
 * nothing carries over from one to the next. The effects are apart from this: their backgrounds
 * and roles have a load call each.
 */
#include "tables/dialogues.h"

#include <gtest/gtest.h>

#include "table_texts.h"
#include "tables/dialogue_effects.h"

namespace {

TEST(DialoguesTest, SequencesEndOrOfferAChoice) {
  struct Case {
    const char* data;
    List<std::string> lines;
    bool ends;
    uint32_t choice;
  };
  // The last piece of a sequence says how it goes on: E ends it, and C7 leads to choice 7. What
  // stands before it are the ids of the lines, possibly none. Spaces aren't trimmed, so " 1002"
  // keeps its own.
  for (const Case& c : {Case{"1001,1002,E", {"1001", "1002"}, true, 0},
                        {"1001,1002,C7", {"1001", "1002"}, false, 7},
                        {"E", {}, true, 0},
                        {"C7", {}, false, 7},
                        {"1001, 1002,E", {"1001", " 1002"}, true, 0}}) {
    TableTexts texts{{"DialogInfo.json", "[]"},
                     {"DialogChoice.json", "[]"},
                     {"DialogSequence.json", std::string(R"([{"ID": 1, "Data": ")") + c.data + "\"}]"}};
    DialogStaticDataSingleton dialogues;
    dialogues.Load();
    RowRef<DialogSequenceData> sequence = dialogues.GetStaticData_Seqence(1);
    EXPECT_EQ(sequence->dsdList, c.lines) << c.data;
    EXPECT_EQ(sequence->isEnd, c.ends) << c.data;
    EXPECT_EQ(sequence->choiceID, c.choice) << c.data;
  }
  // A sequence must not stop without saying how it goes on: a comma at the end, a C without a
  // number and data that isn't a string all fail the load.
  for (const char* data : {R"("1001,")", R"("1001,Cx")", "7"}) {
    TableTexts texts{{"DialogInfo.json", "[]"},
                     {"DialogChoice.json", "[]"},
                     {"DialogSequence.json", std::string(R"([{"ID": 1, "Data": )") + data + "}]"}};
    EXPECT_NE(ErrorOf([] { DialogStaticDataSingleton().Load(); }), "") << data;
  }
}

TEST(DialoguesTest, TheFirstMarkedRoleSpeaks) {
  // The ending _Say marks who speaks. Both roles have it here to show that Player is asked before
  // Left.
  TableTexts texts{{"DialogInfo.json", RowsLike("DialogInfo", {{{"ID", "1"},
                                                                {"Player", "\"hero_Say\""},
                                                                {"Left", "\"knight_Say\""},
                                                                {"Effect1", ""},
                                                                {"Effect2", "\"b\""},
                                                                {"Effect4", "\"d\""}},
                                                               {{"ID", "2"}, {"Player", "\"\""}, {"Left", "\"\""}}})},
                   {"DialogChoice.json", "[]"},
                   {"DialogSequence.json", "[]"}};
  DialogStaticDataSingleton dialogues;
  dialogues.Load();
  RowRef<DialogStaticData> line = dialogues.GetStaticData_Dialog("1");
  EXPECT_EQ(line->m_eCurDialogRole, DialogStaticData::eCurDialogRole::Player);
  // The mark is cut only from the role that was chosen; the knight keeps its own.
  EXPECT_EQ(line->m_strRolePlayer + "," + line->m_strRoleLeft, "hero,knight_Say");
  // Effects without a value leave no gap, so the second and fourth column become the first and
  // second entry.
  EXPECT_EQ(line->m_ListEffect, (List<std::string>{"b", "d"}));
  EXPECT_EQ(dialogues.GetStaticData_Dialog("2")->m_eCurDialogRole, DialogStaticData::eCurDialogRole::None);
}

TEST(DialoguesTest, EffectsWithoutAnIdAreLeftOut) {
  // Two rows share the empty id. They have to be dropped before the check for repeated keys, or
  // the file couldn't be loaded. An empty string in a number column counts as 0.
  TableTexts texts{{"DialogBG.json", R"([{"ID": ""}, {"ID": ""},
                     {"ID": "a", "Res": "", "Type": 1, "Param1": "", "Param2": 1.5, "Time": "2", "Effect": "", "Mat": ""}])"},
                   {"DialogRole.json", R"([{"ID": "a", "Name": "", "PlayerIcon": "", "DrawingId": "", "DrawingIndex": 2,
                     "ItemIcon": "", "Mat": ""}])"}};
  DialogEffectStaticDataSingleton effects;
  effects.LoadBG();
  effects.LoadRole();
  EXPECT_EQ(effects.m_mapBGStaticData.size(), 1);
  EXPECT_EQ(effects.GetBGStaticData("a")->m_fParam1, 0);
  EXPECT_EQ(effects.GetBGStaticData("a")->m_fParam2, 1.5f);
  EXPECT_EQ(effects.GetRoleStaticData("a")->m_uiDrawingId, 0);
  EXPECT_EQ(effects.GetRoleStaticData("a")->m_uiDrawingIndex, 2);
}

}  // namespace
