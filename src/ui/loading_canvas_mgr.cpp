#include "ui/loading_canvas_mgr.h"

#include "boot/above.h"
#include "boot/load_resource_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/template.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "foundation/device_info.h"
#include "foundation/folders.h"
#include "net/above.h"
#include "ui/above.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/feature.h"

namespace {

constexpr int kOrderStep = 10;
constexpr int kScreenOpened = 99;  // an event for the steps of a tutorial

// These lie where their templates say, whatever is open.
bool KeepsItsOrder(std::string_view name) {
  static const std::string_view names[] = {"Config",       "BillBoard",       "PVPMatch",           "PVPRank",
                                           "PVPTimeLimit", "IdentityAccount", "SelectPurchaseType", "MessageBoxUnit",
                                           "Hint",         "Loading",         "WaitingRes"};
  return std::ranges::find(names, name) != std::end(names);
}

// "Market" of the object "CanvasMarket(Clone)"; nothing for other objects.
std::string_view ScreenName(std::string_view object_name) {
  constexpr std::string_view before = "Canvas", after = "(Clone)";
  if (!object_name.starts_with(before) || !object_name.ends_with(after)) return {};
  return object_name.substr(before.size(), object_name.size() - before.size() - after.size());
}

const bool loading_canvas_mgr_handed_in = HandIn(FeaturesAbove().is_update_finished, [] {
  return !LoadResourceMgr::IsNull() && LoadResourceMgr::Instance()->isUpdateFinish;
});

const bool handed_in_screens = HandIn(FloorsAbove().has_screens, [] { return !LoadingCanvasMgr::IsNull(); });

const bool handed_in_reset = HandIn(AboveNet().close_screens, [] {
  if (!DialogMgr::IsNull()) DialogMgr::Instance()->Abandon();  // while its screen is still there
  if (!LoadingCanvasMgr::IsNull()) LoadingCanvasMgr::Instance()->DestroyAllPanel();
  Feature("TutorialMgr").Call("CloseAllTutorial");
  Feature("BattleResultMgr").Call("DestroyCanvas");
});

const bool handed_in_scene = HandIn(AboveBoot().close_screens, [] {
  if (!LoadingCanvasMgr::IsNull()) LoadingCanvasMgr::Instance()->DestoryAllCanvas();
});

}  // namespace

AboveUi& FeaturesAbove() {
  static AboveUi above;
  return above;
}

void ParticleList::AddParticle(ParticleSystem* particle) { particleList.push_back(particle); }

void ParticleList::ShowParticles(bool show) {
  for (auto& particle : particleList)
    if (particle) particle->object()->SetActive(show);
}

void LoadingCanvasMgr::Awake() { SetInstance(this, false); }

Object* LoadingCanvasMgr::LoadingCanvas(const std::string& name, Object* parent) {
  Ref<Template> screen = LoadTemplate(ProjectFolderDefine::M_strCanvasPre + "Canvas" + name + ".prefab");
  if (!screen) return nullptr;
  Object* go = screen->Make(parent);
  m_strCanvasName = name;  // only now: a screen may open another one as it wakes
  OnLoadFinish(go);
  return go;
}

void LoadingCanvasMgr::OnLoadFinish(Object* go) {
  Canvas* canvas = go->FirstBelow<Canvas>();
  if (canvas) canvas->m_camera = renderCamera;
  for (CanvasScaler* scaler : go->AllBelow<CanvasScaler>()) {
    scaler->m_referenceResolution = {standard_width, standard_height};
    scaler->Fit();
  }
  if (canvas && !KeepsItsOrder(m_strCanvasName)) SetAllCanvas(go, canvasOrder += kOrderStep);

  const AboveUi& above = FeaturesAbove();
  if (Ask(above.has_lobby)) {
    if (!canvasParticleList.empty()) {
      if (canvasParticleList.back()) canvasParticleList.back()->ShowParticles(false);
    } else {
      Ask(above.show_lobby_particles, false);
    }
    canvasParticleList.push_back(go->GetOrAdd<ParticleList>());

    if (rootObjectList.empty()) Ask(above.stop_lobby_voice);
    if (go->tag() == "FullScreen") {
      std::erase_if(rootObjectList, [](auto& screen) { return !screen; });
      for (auto& screen : rootObjectList) screen->SetActive(false);
      rootObjectList.push_back(go);
      if (fullscreenOrder++ == 0) Ask(above.show_lobby, false, true);
    }
    LoadCanvasList.push_back(go);
  }
  if (InForcedTutorial()) Feature("TutorialMgr").Call("StepEvent", kScreenOpened);
  if (canvas)
    DebugOutput::Log("LoadingCanvasMgr.OnLoadFinish() CanvasName=" + canvas->name() +
                     " Order=" + std::to_string(canvas->SortingOrder()));
}

void LoadingCanvasMgr::SetAllCanvas(Object* go, int order) {
  List<Live<Canvas>> canvases;
  GetChildCanvas(canvases, go);
  for (auto& canvas : canvases) canvas->SetSortingOrder(order);
}

void LoadingCanvasMgr::GetChildCanvas(List<Live<Canvas>>& canvases, Object* node) {
  for (Canvas* canvas : node->AllBelow<Canvas>()) canvases.push_back(canvas);
}

void LoadingCanvasMgr::DestroyCanvas(Object* go, bool check) {
  if (!go) return;
  std::erase_if(LoadCanvasList, [go](auto& screen) { return screen.get() == go; });
  if (go->FirstBelow<Canvas>()) {
    m_strCanvasName = go->name();
    // Whichever screen closes: the order counts how many are open.
    if (!KeepsItsOrder(ScreenName(go->name())) && canvasOrder > 0) canvasOrder -= kOrderStep;
  }
  const AboveUi& above = FeaturesAbove();
  if (Ask(above.has_lobby)) {
    if (!InForcedTutorial()) Ask(above.player_is_in_lobby);
    if (go->tag() == "FullScreen") {
      if (fullscreenOrder > 0) --fullscreenOrder;
      std::erase_if(rootObjectList, [go](auto& screen) { return screen.get() == go; });
      if (fullscreenOrder == 0)
        Ask(above.show_lobby, true, check);
      else
        ShowLast();
    }
    if (!canvasParticleList.empty()) {
      canvasParticleList.pop_back();
      if (canvasParticleList.empty())
        Ask(above.show_lobby_particles, true);
      else if (canvasParticleList.back())
        canvasParticleList.back()->ShowParticles(true);
    }
  }
  Destroy(go);
  ReleaseOnSmallDevice();
}

void LoadingCanvasMgr::DestroyAllPanel() {
  List<Live<Object>> screens = LoadCanvasList;
  for (auto screen = screens.rbegin(); screen != screens.rend(); ++screen)
    if (*screen) DestroyCanvas(*screen, true);
  DestoryAllCanvas();
}

void LoadingCanvasMgr::DestoryAllCanvas() {
  Feature("UI_TeamSelectMgr").Call("DestoryCanvas");
  Feature("FriendMgr").Call("DestroyCanvas");
  for (auto& close : FeaturesAbove().closes_on_reset) close();
  ResetOrder();
  rootObjectList.clear();
  canvasParticleList.clear();
  LoadCanvasList.clear();
  ReleaseOnSmallDevice();
}

Object* LoadingCanvasMgr::LoadPrefeb(const std::string& folder, const std::string& name, Object* parent) {
  Ref<Template> made = LoadTemplate(folder + name + ".prefab");
  return made ? made->Make(parent) : nullptr;
}

int LoadingCanvasMgr::GetCurCanvasOrder() { return canvasOrder += kOrderStep; }
void LoadingCanvasMgr::SubtractCanvasOrder() { canvasOrder -= kOrderStep; }
int LoadingCanvasMgr::GetCanvasOrder() const { return canvasOrder; }
int LoadingCanvasMgr::GetCanvasOrderInChild() const { return canvasOrder + 1; }
void LoadingCanvasMgr::ResetOrder() { canvasOrder = fullscreenOrder = 0; }

void LoadingCanvasMgr::ResetCanvasOrder() {
  const AboveUi& above = FeaturesAbove();
  for (const char* manager : {"TaskMgr", "StrengthenMgr", "SevenDayTaskMgr"})
    if (Feature(manager).Part("rootCanvas")) return;
  ResetOrder();
  if (!Ask(above.has_lobby) || Feature::Holds(Feature("MessageHandler").Get("m_bWaitingBattleStart"))) return;
  Ask(above.player_is_in_lobby);
  Ask(above.show_lobby, true, true);
  Ask(above.show_lobby_particles, true);
  canvasParticleList.clear();
  rootObjectList.clear();
}

void LoadingCanvasMgr::ShowLast() {
  if (!rootObjectList.empty() && rootObjectList.back()) rootObjectList.back()->SetActive(true);
}

void LoadingCanvasMgr::ShowLastCanvas() {
  if (rootObjectList.size() < 2) return;
  if (auto& below = rootObjectList[rootObjectList.size() - 2]) below->SetActive(true);
}

void LoadingCanvasMgr::SetToRootObjList(Object* obj, bool isAdd) {
  if (isAdd) {
    if (!rootObjectList.empty() && rootObjectList.back()) rootObjectList.back()->SetActive(false);
    ++fullscreenOrder;
    rootObjectList.push_back(obj);
    return;
  }
  --fullscreenOrder;
  // The screen was closed just before, so its entry may read as nothing already.
  std::erase_if(rootObjectList, [obj](auto& screen) { return !screen || screen.get() == obj; });
  if (fullscreenOrder == 0)
    Ask(FeaturesAbove().show_lobby, true, true);
  else
    ShowLast();
}

void LoadingCanvasMgr::CheckUpdateLobby() {
  if (fullscreenOrder == 0)
    Ask(FeaturesAbove().show_lobby, true, true);
  else
    ShowLast();
}

void LoadingCanvasMgr::ReleaseOnSmallDevice() {
  if (DeviceInfoGetter::IsNull() || !DeviceInfoGetter::Instance()->isLessThan1024MB) return;
  DebugOutput::Log("LoadingCanvasMgr releases what no screen shows any more");
  Content().UnloadUnused();
}

MEMBERS(ParticleList, Component, particleList, AddParticle, ShowParticles)
MEMBERS(LoadingCanvasMgr, Component, LoadingCanvas, OnLoadFinish, SetAllCanvas, DestroyCanvas, DestroyAllPanel,
        DestoryAllCanvas, LoadPrefeb, GetCurCanvasOrder, SubtractCanvasOrder, GetCanvasOrder, GetCanvasOrderInChild,
        ResetOrder, ResetCanvasOrder, ShowLastCanvas, SetToRootObjList, CheckUpdateLobby, renderCamera, rootObjectList,
        canvasParticleList, LoadCanvasList, canvasOrder, fullscreenOrder, m_strCanvasName)
