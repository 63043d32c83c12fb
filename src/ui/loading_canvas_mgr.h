// Opens and closes every screen. A manager opens its screen with LoadingCanvas, keeps the result and closes it with
// DestroyCanvas; most use an OwnedScreen (owned_screen.h) for that. Each new screen gets a sorting order 10 above the
// last. While the lobby exists, a full screen hides the lobby and earlier full screens, and the popups that were opened
// over it close with it.
#pragma once

#include "engine/particles.h"
#include "foundation/singleton_smart.h"

class Camera;
class Canvas;

// The effects of one screen, hidden while another covers it.
class ParticleList : public Component {
 public:
  void AddParticle(ParticleSystem* particle);
  void ShowParticles(bool show);

  List<Live<ParticleSystem>> particleList;
};

class LoadingCanvasMgr : public SingletonSmart<LoadingCanvasMgr> {
 public:
  // Opens the screen "Canvas" + name as a child of parent; null when there is no such template.
  Object* LoadingCanvas(const std::string& name, Object* parent);
  void OnLoadFinish(Object* go);
  void SetAllCanvas(Object* go, int order);
  void GetChildCanvas(List<Live<Canvas>>& canvases, Object* node);
  // Brings an open screen in front of all others. Popups that stand on it close.
  void Raise(Object& screen);
  void DestroyCanvas(Object* go, bool check);
  void DestroyAllPanel();
  void DestoryAllCanvas();
  // Instantiates a template that isn't a screen, from folder + name + ".prefab".
  Object* LoadPrefeb(const std::string& folder, const std::string& name, Object* parent);

  int GetCurCanvasOrder();  // raises the order first
  void SubtractCanvasOrder();
  int GetCanvasOrder() const;
  int GetCanvasOrderInChild() const;
  // The sorting order for a short message over the frontmost screen, also over one that keeps its template's order.
  int OrderAboveAll() const;
  void ResetOrder();
  void ResetCanvasOrder();

  void ShowLastCanvas();
  void SetToRootObjList(Object* obj, bool isAdd);
  void CheckUpdateLobby();

  void Awake() override;

  Live<Camera> renderCamera;
  List<Live<Object>> rootObjectList;  // full screens, oldest first
  List<Live<ParticleList>> canvasParticleList;
  List<Live<Object>> LoadCanvasList;
  int canvasOrder = 0;
  int fullscreenOrder = 0;  // how many full screens are open
  float standard_width = 1920, standard_height = 1080;
  std::string m_strCanvasName;

 private:
  int OrderAboveOpenScreens() const;
  bool IsFull(const Object& screen) const;
  void MoveToFront(Object& screen);
  void ClosePopupsOn(Object& screen);
  void ShowTopParticles(bool show);  // of the newest screen, else of the lobby
  void ShowLast();
  void ReleaseOnSmallDevice();
};

// For a manager that outlives the scenes, called in its Awake: `close` runs whenever all screens are closed (a change
// of scene, a lost connection), also if the manager's screen isn't open.
void CloseOnReset(const Component* manager, std::function<void()> close);

// Whether the launcher has finished updating the downloaded files.
bool AreResourcesUpToDate();
