/*
 * Keeps the open screens in order by means of three lists and two counters. OnLoadFinish gives a
 * new screen its sorting order, hides what it covers and enters it in the lists. DestroyCanvas
 * takes it out again and shows what lay beneath, and Raise moves it to the end of the lists.
 * Without a lobby, opening a screen sets its sorting order but adds nothing to the lists. A screen
 * destroyed by other means leaves a null entry, so ForgetClosed has to run before entries are used
 * unchecked.
 */
#include "ui/loading_canvas_mgr.h"

#include "boot/load_resource_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/event.h"
#include "engine/renderer.h"
#include "engine/template.h"
#include "foundation/debug_output.h"
#include "foundation/device_info.h"
#include "foundation/folders.h"
#include "ui/lobby_view.h"
#include "ui/ui_features.h"

namespace {

constexpr int kOrderStep = 10;

// Not a member, since managers may wake before LoadingCanvasMgr does.
Event<>& ScreensReset() {
  static Event<> reset;
  return reset;
}

// Screens that keep the sorting order of their template.
bool KeepsItsOrder(std::string_view name) {
  static const std::string_view names[] = {"Config",       "BillBoard",       "PVPMatch",           "PVPRank",
                                           "PVPTimeLimit", "IdentityAccount", "SelectPurchaseType", "MessageBoxUnit",
                                           "Hint",         "Loading",         "WaitingRes"};
  return std::ranges::find(names, name) != std::end(names);
}

// Short messages over a screen; that screen's effects stay visible.
bool FloatsOver(std::string_view name) { return name == "Hint" || name == "WaitingRes" || name == "MessageBoxUnit"; }

// Removes the entries of screens that have destroyed themselves, as message boxes do.
void ForgetClosed(auto& screens) {
  std::erase_if(screens, [](auto& screen) { return !screen; });
}

// The screen's name, "Market" for the object "CanvasMarket(Clone)"; empty for other objects.
std::string_view ScreenName(std::string_view object_name) {
  constexpr std::string_view before = "Canvas", after = "(Clone)";
  if (!object_name.starts_with(before) || !object_name.ends_with(after)) return {};
  return object_name.substr(before.size(), object_name.size() - before.size() - after.size());
}

// Shifts by a difference instead of setting one order, so nested canvases and effects keep their
// distances from each other.
void MoveUp(Object& screen, int by) {
  for (Canvas* canvas : screen.AllBelow<Canvas>()) canvas->SetSortingOrder(canvas->SortingOrder() + by);
  for (Renderer* effect : screen.AllBelow<Renderer>()) effect->m_sortingOrder += by;
}

}  // namespace

bool AreResourcesUpToDate() { return !LoadResourceMgr::IsNull() && LoadResourceMgr::Instance()->isUpdateFinish; }

void CloseOnReset(const Component* manager, std::function<void()> close) {
  ScreensReset().Add(manager, std::move(close));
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
  m_strCanvasName = name;  // set after the screen's Awake, which may open another screen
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
  if (canvas && !KeepsItsOrder(m_strCanvasName)) {
    // After a reset canvasOrder can be lower than a screen that stayed open: with 0 and a screen
    // at 30, the new one gets max(10, 40) = 40.
    canvasOrder = std::max(canvasOrder + kOrderStep, OrderAboveOpenScreens());
    SetAllCanvas(go, canvasOrder);
  }

  LobbyView& lobby = LobbyView::Current();
  if (lobby.Exists()) {
    if (!FloatsOver(m_strCanvasName)) {
      ForgetClosed(canvasParticleList);
      // Hides the effects of the screen that was newest until now, or of the lobby, so it has to
      // precede the push.
      ShowTopParticles(false);
      // A screen without effects gets an entry too, as DestroyCanvas removes one for it when it
      // closes.
      canvasParticleList.push_back(go->GetOrAdd<ParticleList>());
    }

    if (rootObjectList.empty()) lobby.StopVoice();
    if (go->tag() == "FullScreen") {
      ForgetClosed(rootObjectList);
      for (auto& screen : rootObjectList) screen->SetActive(false);
      rootObjectList.push_back(go);
      // Only the first full screen hides the lobby; later ones just raise the count.
      if (fullscreenOrder++ == 0) lobby.Show(false, true);
    }
    ForgetClosed(LoadCanvasList);
    LoadCanvasList.push_back(go);
  }
  UiFeatures::Current().OnScreenOpened();
  if (canvas)
    DebugOutput::Log("LoadingCanvasMgr.OnLoadFinish() CanvasName=" + canvas->name() +
                     " Order=" + std::to_string(canvas->SortingOrder()));
}

// The count starts again with the lobby, over which a small screen may still be open.
int LoadingCanvasMgr::OrderAboveOpenScreens() const {
  // The result is the next multiple of 10 above the highest order: 30 and 35 both lead to 40.
  // Screens that keep their template's order don't count, or a high one would lift all later
  // screens.
  int order = 0;
  for (const auto& screen : LoadCanvasList)
    if (Canvas* canvas = screen ? screen->FirstBelow<Canvas>() : nullptr;
        canvas && !KeepsItsOrder(ScreenName(screen->name())))
      order = std::max(order, (canvas->SortingOrder() / kOrderStep + 1) * kOrderStep);
  return order;
}

int LoadingCanvasMgr::OrderAboveAll() const {
  // Messages are left out, so one message doesn't lift the next: with canvasOrder 20 and a screen
  // at 500, each gets 501.
  int order = canvasOrder;
  for (const auto& screen : LoadCanvasList)
    if (Canvas* canvas = screen && !FloatsOver(ScreenName(screen->name())) ? screen->FirstBelow<Canvas>() : nullptr)
      order = std::max(order, canvas->SortingOrder());
  return order + 1;
}

void LoadingCanvasMgr::ShowTopParticles(bool show) {
  if (canvasParticleList.empty())
    LobbyView::Current().ShowParticles(show);
  else
    canvasParticleList.back()->ShowParticles(show);
}

void LoadingCanvasMgr::SetAllCanvas(Object* go, int order) {
  List<Live<Canvas>> canvases;
  GetChildCanvas(canvases, go);
  for (auto& canvas : canvases) canvas->SetSortingOrder(order);
}

void LoadingCanvasMgr::GetChildCanvas(List<Live<Canvas>>& canvases, Object* node) {
  for (Canvas* canvas : node->AllBelow<Canvas>()) canvases.push_back(canvas);
}

bool LoadingCanvasMgr::IsFull(const Object& screen) const {
  return std::ranges::count(rootObjectList, &screen, &Live<Object>::get) > 0;
}

void LoadingCanvasMgr::Raise(Object& screen) {
  ForgetClosed(LoadCanvasList);
  const auto place = std::ranges::find(LoadCanvasList, &screen, &Live<Object>::get);
  if (place == LoadCanvasList.end()) return;
  // Looks for the nearest earlier screen that contains this one. If that is hidden, it is raised
  // first, or the page within it would stay invisible. The nested call may reorder the list, so
  // place isn't used afterwards.
  for (auto around = place; around != LoadCanvasList.begin();)
    if (Object& outer = **--around; screen.IsBelow(&outer)) {
      if (!outer.IsActive()) Raise(outer);
      break;
    }
  // Comes before MoveToFront, while the popups still follow the screen in the list; after the move
  // they would no longer be found.
  if (IsFull(screen)) ClosePopupsOn(screen);
  MoveToFront(screen);
}

void LoadingCanvasMgr::MoveToFront(Object& screen) {
  const auto place = std::ranges::find(LoadCanvasList, &screen, &Live<Object>::get);
  // Screens within this one and those with an order of their own don't count as covering it. If
  // nothing else was opened later, its order stays as it is.
  const bool is_covered = std::any_of(place, LoadCanvasList.end(), [&screen](auto& later) {
    return !later->IsBelow(&screen) && !KeepsItsOrder(ScreenName(later->name()));
  });
  if (!is_covered) return;
  if (Canvas* canvas = screen.FirstBelow<Canvas>(); canvas && !KeepsItsOrder(ScreenName(screen.name()))) {
    // With screens at 10, 20 and 30, raising the first gives 40 and a shift of 30, which takes a
    // canvas nested in it from 12 to 42.
    canvasOrder = OrderAboveOpenScreens();
    MoveUp(screen, canvasOrder - canvas->SortingOrder());
  }
  // With the pages that are screens of their own within it, or those count as popups on what stood before them.
  std::stable_partition(place, LoadCanvasList.end(), [&screen](auto& open) { return !open->IsBelow(&screen); });

  ForgetClosed(canvasParticleList);
  ShowTopParticles(false);
  const auto effects = std::ranges::find(canvasParticleList, screen.GetOrAdd<ParticleList>(), &Live<ParticleList>::get);
  if (effects != canvasParticleList.end()) std::rotate(effects, effects + 1, canvasParticleList.end());
  ShowTopParticles(true);

  if (!IsFull(screen)) return;
  // The count in fullscreenOrder stays, since the screen only changes its place.
  std::erase_if(rootObjectList, [&screen](auto& open) { return open.get() == &screen; });
  for (auto& other : rootObjectList)
    if (other) other->SetActive(false);
  rootObjectList.push_back(&screen);
  screen.SetActive(true);
}

// Closes the popups that were opened over this screen, up to the next full screen. Independent canvases stay, and so do
// the pages of full screens, also of one that changed its page while this screen covered it.
void LoadingCanvasMgr::ClosePopupsOn(Object& screen) {
  const auto is_page = [this](const Object& opened) {
    return std::ranges::any_of(rootObjectList, [&opened](auto& full) { return full && opened.IsBelow(full.get()); });
  };
  // Collected first, because DestroyCanvas erases from the list that is walked here. With full
  // screen A, popup P, A's page Q, full screen B and popup R in this order, closing A closes P: Q
  // is a page, and B ends the walk.
  List<Live<Object>> popups;
  auto later = std::ranges::find(LoadCanvasList, &screen, &Live<Object>::get);
  if (later != LoadCanvasList.end()) ++later;
  for (; later != LoadCanvasList.end() && !(*later && IsFull(**later)); ++later)
    if (*later && !is_page(**later) && !KeepsItsOrder(ScreenName((*later)->name()))) popups.push_back(*later);
  // Newest first. Closing one popup may have destroyed another, hence the second test.
  for (auto popup = popups.rbegin(); popup != popups.rend(); ++popup)
    if (*popup) DestroyCanvas(*popup, true);
}

void LoadingCanvasMgr::DestroyCanvas(Object* go, bool check) {
  if (!go) return;
  // Needs the screen's entry in LoadCanvasList as the starting point of its search, so it comes
  // before the erasing. The popups it closes aren't full screens, so the calls nest no deeper.
  if (IsFull(*go)) ClosePopupsOn(*go);
  std::erase_if(LoadCanvasList, [go](auto& screen) { return screen.get() == go; });
  if (go->FirstBelow<Canvas>()) {
    m_strCanvasName = go->name();
    // The order is only the number of open screens, so it doesn't matter which one closes.
    if (!KeepsItsOrder(ScreenName(go->name())) && canvasOrder > 0) canvasOrder -= kOrderStep;
  }
  LobbyView& lobby = LobbyView::Current();
  if (lobby.Exists()) {
    if (!UiFeatures::Current().IsTutorialForced()) lobby.PlayerIsBack();
    if (go->tag() == "FullScreen") {
      if (fullscreenOrder > 0) --fullscreenOrder;
      // Erased before ShowLast, which would otherwise show the closing screen.
      std::erase_if(rootObjectList, [go](auto& screen) { return screen.get() == go; });
      if (fullscreenOrder == 0)
        lobby.Show(true, check);
      else
        ShowLast();
    }
    if (!FloatsOver(ScreenName(go->name()))) {
      ForgetClosed(canvasParticleList);
      if (!canvasParticleList.empty()) canvasParticleList.pop_back();  // only the list's length matters
      ShowTopParticles(true);
    }
  }
  Destroy(go);
  ReleaseOnSmallDevice();
}

void LoadingCanvasMgr::DestroyAllPanel() {
  // Works on a copy, since DestroyCanvas erases from LoadCanvasList.
  List<Live<Object>> screens = LoadCanvasList;
  for (auto screen = screens.rbegin(); screen != screens.rend(); ++screen)
    if (*screen) DestroyCanvas(*screen, true);
  DestoryAllCanvas();
}

void LoadingCanvasMgr::DestoryAllCanvas() {
  // Runs while the lists are still filled, so that a closer that calls DestroyCanvas finds its
  // screen's entry. The reset afterwards clears what is left in the counts. A screen that no
  // closer handles isn't destroyed here, only forgotten.
  ScreensReset()();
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

// Takes the next step, for example from 20 to 30, without entering a screen in the lists;
// SubtractCanvasOrder is the counterpart.
int LoadingCanvasMgr::GetCurCanvasOrder() { return canvasOrder += kOrderStep; }
void LoadingCanvasMgr::SubtractCanvasOrder() { canvasOrder -= kOrderStep; }
int LoadingCanvasMgr::GetCanvasOrder() const { return canvasOrder; }
// Falls between the current screen and the next, which is 10 higher.
int LoadingCanvasMgr::GetCanvasOrderInChild() const { return canvasOrder + 1; }
void LoadingCanvasMgr::ResetOrder() { canvasOrder = fullscreenOrder = 0; }

void LoadingCanvasMgr::ResetCanvasOrder() {
  LobbyView& lobby = LobbyView::Current();
  if (UiFeatures::Current().HoldsScreenOrder()) return;
  // LoadCanvasList isn't cleared, so the next screen still opens above those that remain.
  ResetOrder();
  if (!lobby.Exists() || UiFeatures::Current().IsBattleStarting()) return;
  lobby.PlayerIsBack();
  lobby.Show(true, true);
  lobby.ShowParticles(true);
  canvasParticleList.clear();
  rootObjectList.clear();
}

void LoadingCanvasMgr::ShowLast() {
  if (!rootObjectList.empty() && rootObjectList.back()) rootObjectList.back()->SetActive(true);
}

void LoadingCanvasMgr::ShowLastCanvas() {
  // Meant for a moment when the top full screen is still listed: this shows the one beneath it,
  // whereas ShowLast shows the last entry.
  if (rootObjectList.size() < 2) return;
  if (auto& below = rootObjectList[rootObjectList.size() - 2]) below->SetActive(true);
}

void LoadingCanvasMgr::SetToRootObjList(Object* obj, bool isAdd) {
  // Calls have to come in pairs, since removal lowers the count even if obj has no entry. Adding
  // hides the last full screen but leaves the lobby as it is.
  if (isAdd) {
    if (!rootObjectList.empty() && rootObjectList.back()) rootObjectList.back()->SetActive(false);
    ++fullscreenOrder;
    rootObjectList.push_back(obj);
    return;
  }
  --fullscreenOrder;
  // The screen has just been closed, so its entry may be null already.
  std::erase_if(rootObjectList, [obj](auto& screen) { return !screen || screen.get() == obj; });
  if (fullscreenOrder == 0)
    LobbyView::Current().Show(true, true);
  else
    ShowLast();
}

void LoadingCanvasMgr::CheckUpdateLobby() {
  if (fullscreenOrder == 0)
    LobbyView::Current().Show(true, true);
  else
    ShowLast();
}

void LoadingCanvasMgr::ReleaseOnSmallDevice() {
  // Without device information nothing is released.
  if (DeviceInfoGetter::IsNull() || !DeviceInfoGetter::Instance()->isLessThan1024MB) return;
  DebugOutput::Log("LoadingCanvasMgr releases what no screen shows any more");
  Content().UnloadUnused();
}

MEMBERS(ParticleList, Component, particleList, AddParticle, ShowParticles)
MEMBERS(LoadingCanvasMgr, Component, LoadingCanvas, OnLoadFinish, SetAllCanvas, DestroyCanvas, DestroyAllPanel,
        DestoryAllCanvas, LoadPrefeb, GetCurCanvasOrder, SubtractCanvasOrder, GetCanvasOrder, GetCanvasOrderInChild,
        ResetOrder, ResetCanvasOrder, ShowLastCanvas, SetToRootObjList, CheckUpdateLobby, renderCamera, rootObjectList,
        canvasParticleList, LoadCanvasList, canvasOrder, fullscreenOrder, m_strCanvasName)
