/*
 * Loads the tables in a routine that waits for the end of the frame after each step, so that the
 * progress can be drawn in between. Init starts the routine, and Reload does the same with
 * IsReload set. That flag decides the end: a first start goes on to the login, a reload only shows
 * a hint. A table that fails ends the routine with an error prompt, from which the loading can be
 * started again.
 */
#include "boot/start_up.h"

#include "boot/audio/audio_manager.h"
#include "boot/launcher_host.h"
#include "boot/load_resource_mgr.h"
#include "engine/assets.h"
#include "engine/routine_value.h"
#include "engine/scene.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/prompts.h"
#include "tables/load_sequence.h"
#include "tables/text_source.h"

namespace {

double SecondsSinceStart() { return World::Current().clock.unscaled_time; }

void ShowProgress(float progress, const char* text) {
  LoadResourceMgr::Instance()->SetProgress(progress, LanguageText(text), true);
}

}  // namespace

void StartUp::Awake() { SetInstance(this, false); }

void StartUp::OnDestroy() { LauncherHost::Current().EndAnalytics(); }

void StartUp::StartLoad() {
  World::Current().Get<Scenes>().Load("01-Login");
  m_bStartLoadFinish = true;
}

void StartUp::Init() {
  if (IsReload) Prompts::Current().ShowWaiting(0);
  DebugOutput::Log(Format("StartUp Start {0}", SecondsSinceStart()));
  ShowProgress(0, "ClientLang_34");
  Destroy(singletonObjectRoot);
  singletonObjectRoot = Object::Make("SingletonMgr", object());
  // A load that is still under way is stopped first, or two routines would count in the same
  // fProgress and iCount.
  m_load.Stop();
  m_load = StartRoutine(LoadConfig());
}

void StartUp::Reload() {
  IsReload = true;
  Init();
}

Routine StartUp::LoadConfig() {
  auto start = std::chrono::steady_clock::now();
  DebugOutput::Log(Format("---------------StartUp LoadConfig Work Start---------------- {0}", SecondsSinceStart()));
  co_await EndOfFrame();

  // The flag outlasts the routine, so a reload doesn't set up the sound again.
  if (!m_bSoundLoaded) {
    AudioManager::Instance()->Init();
    LauncherHost::Current().SetSoundVolumes();
    m_bSoundLoaded = true;
  }
  fProgress = 0;
  iCount = 0;
  ShowProgress(0, "ClientLang_34");
  co_await EndOfFrame();

  // The ManyTablesLoad object lives through the whole loop, its waits included, and ends before
  // the work that follows.
  for (ManyTablesLoad load; const auto& step : TableSteps()) {
    LoadStep(step);
    // Steps are compared by address, which finds the last one even if two have the same content.
    // The progress then jumps to 0.8, however many steps there were.
    if (&step == &TableSteps().back()) {
      DebugOutput::Log(Format(" fProgress : {0} iCount ： {1}", fProgress, iCount));
      fProgress = 0.8f;
      ShowProgress(fProgress, "ClientLang_36");
      auto time = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
      DebugOutput::Log(Format("LoadConfig finished! use {0} ms", time.count()));
      DebugOutput::Log(Format("---------------StartUp LoadConfig Work End---------------- {0}", SecondsSinceStart()));
      Content().UnloadUnused();  // the texts that the tables were read from
    }
    co_await EndOfFrame();
  }

  LoadResourceMgr::Instance()->animatorSetFall();
  ShowProgress(1, "ScriptText059");
  co_await EndOfFrame();

  // Reads and clears the flag in one go, so a later Init isn't taken for a reload.
  if (std::exchange(IsReload, false)) {
    Prompts::Current().ShowHint(LanguageText("ClientLang_37"));
    Prompts::Current().HideWaiting();
  } else {
    LauncherHost::Current().SetAntiAliasing();
    GotoNext();
  }
}

void StartUp::LoadStep(std::span<const std::string_view> tables) {
  // Added once for each step, not for each table: after 10 steps the bar stands at 0.2, while
  // iCount has counted every table.
  fProgress += 0.02f;
  try {
    for (std::string_view table : tables) {
      ShowConfigPercent(fProgress, ++iCount);
      LoadTable(table);
    }
  } catch (const std::exception& error) {
    // Init has shown the waiting sign for a reload, and LoadConfig won't get to hide it after an
    // error. Throwing on keeps the remaining steps and the login from running with half the
    // tables.
    if (std::exchange(IsReload, false)) Prompts::Current().HideWaiting();
    ShowError(error.what());
    throw;
  }
}

void StartUp::ShowConfigPercent(float progress, int32_t index) {
  LoadResourceMgr::Instance()->SetProgress(progress, LanguageText("ClientLang_34") + std::to_string(index), false);
}

void StartUp::ShowError(const std::string& error) {
  const std::string& table = LoadResourceMgr::Instance()->m_LastJson;
  DebugOutput::LogError(table + " " + error);
  Prompts::Current().ShowError(FixedText("提示"), LanguageText("ClientLang_35", table),
                               [] { LoadResourceMgr::Instance()->StartLoadGame(); });
}

void StartUp::GotoNext() {
  LoadResourceMgr::Instance()->hasInitData = true;
  LoadResourceMgr::Instance()->OpenLogin();
}

MEMBERS(StartUp, Component, m_bStartLoadFinish, m_bSoundLoaded, IsReload, singletonObjectRoot, StartLoad, Init, Reload,
        ShowConfigPercent, ShowError, GotoNext, Awake, OnDestroy, LoadConfig)
