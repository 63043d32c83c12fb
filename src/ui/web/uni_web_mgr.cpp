/*
 * Opens a web page as a canvas of its own and takes it away again. OpenUniWeb reads the address
 * from the configuration and passes it to UniWebMgr, which loads the canvas and lets UniWebCanvas
 * start the WebView. Closing runs the other way, from the canvas to the manager. The manager's
 * rootCanvas tells whether a page is open.
 */
#include "ui/web/uni_web_mgr.h"

#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "tables/game_config.h"
#include "ui/loading_canvas_mgr.h"
#include "ui/web/web_view.h"

// Any colon marks a whole address, so a storage path can't contain one.
std::string WebAddressOf(const std::string& page) {
  const bool is_whole = page.find(':') != std::string::npos;
  return is_whole ? page : OssPathTool::GetInstance()->ParseOssPath(page);
}

void UniWebCanvas::Init(std::string webUrl) {
  if (m_CloseButton) m_CloseButton->m_click.Add(this, [this] { ClosePopup(); });
  if (!m_webView) m_webView = Get<WebView>();
  m_webView->Load(std::move(webUrl));
  // Refuses the back key. Otherwise the view would hide itself while rootCanvas stayed set, and
  // ShowUniWeb would open no further page.
  m_webView->OnShouldClose = [] { return false; };
  m_webView->Show();
}

void UniWebCanvas::ClosePopup() {
  if (!m_webView) return;
  m_webView->Hide();
  Destroy(m_webView);
  UniWebMgr::Instance()->DestroyCanvas();
}

void UniWebMgr::Awake() { SetInstance(this, false); }

void UniWebMgr::ShowUniWeb(std::string webUrl, std::string canvasName, Object* parent) {
  if (rootCanvas) return;
  Object* screen = LoadingCanvasMgr::Instance()->LoadingCanvas(canvasName, parent ? parent : object());
  // When the canvas can't be loaded, rootCanvas stays null and a later call may try again.
  if (!screen) return;
  rootCanvas = screen->Get<UniWebCanvas>();
  rootCanvas->Init(std::move(webUrl));
}

void UniWebMgr::DestroyCanvas() {
  if (rootCanvas) LoadingCanvasMgr::Instance()->DestroyCanvas(rootCanvas->object(), true);
  rootCanvas = nullptr;
}

void OpenUniWeb::Start() {
  // Without a LoadResourceMgr there is no switch to ask, and the button stays.
  if (!LoadResourceMgr::IsNull() && !LoadResourceMgr::Instance()->m_bShowUniWeb) return object()->SetActive(false);
  Get<Button>()->m_click.Add(this, [this] { OnButtonClick(); });
}

void OpenUniWeb::OnButtonClick() {
  auto row = GameConfigStaticDataSingleton::Instance()->GetStaticData("WebAdress");
  if (row) UniWebMgr::Instance()->ShowUniWeb(WebAddressOf(row->m_strValue), "UniWeb", nullptr);
}

MEMBERS(UniWebCanvas, Component, m_CloseButton, Init, ClosePopup)
MEMBERS(UniWebMgr, Component, rootCanvas, ShowUniWeb, DestroyCanvas)
MEMBERS(OpenUniWeb, Component, OnButtonClick)
