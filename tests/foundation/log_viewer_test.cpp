/*
 * Runs the log panel in a world, opens and closes it with F12 and reads its text.
 */
#include "foundation/developer/log_viewer.h"

#include <gtest/gtest.h>

#include "driver.h"
#include "engine/log.h"
#include "engine/template.h"

TEST(LogViewer, ShowsTheNewestLinesWhileTheLogIsOn) {
  StartLogFile();
  // Keeps the 500 lines from the usual handler, which is put back at the end.
  LogHandler before = ReplaceLogHandler(nullptr);
  World world;
  Template::Load("Developer/Log")->Make();
  Live<LogViewer> viewer = LogViewer::Instance();
  // The key does nothing until Show has switched the viewer on.
  Press(Key::F12);
  EXPECT_FALSE(viewer->panel->IsActive());

  viewer->Show(true);
  for (int i = 0; i < 500; ++i) WriteLog(LogLevel::Log, "line " + std::to_string(i));
  Press(Key::F12);
  Frame();
  EXPECT_TRUE(viewer->lines->text().ends_with("log: line 499\n"));
  // The 500 lines come to 6890 characters with their level, so the oldest must have been dropped
  // to stay within 6000.
  EXPECT_LT(viewer->lines->text().size(), 6001u);
  Press(Key::F12);
  EXPECT_FALSE(viewer->panel->IsActive());
  ReplaceLogHandler(before);
}
