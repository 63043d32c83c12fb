// Web pages within the game, one at a time: the lobby's help page and those of the activities.
#pragma once

#include "engine/button.h"
#include "foundation/singleton_smart.h"

class WebView;

// Of a page that a table names by its whole address, or by a path in the remote storage.
std::string WebAddressOf(const std::string& page);

class UniWebCanvas : public Component {
 public:
  void Init(std::string webUrl);
  void ClosePopup();

  Live<Button> m_CloseButton;  // a page within another screen has none

 private:
  Live<WebView> m_webView;
};

class UniWebMgr : public SingletonSmart<UniWebMgr> {
 public:
  // The screen "UniWeb" or "ActivityUniweb", below the manager unless a parent is given. An open page stays.
  void ShowUniWeb(std::string webUrl, std::string canvasName, Object* parent);
  void DestroyCanvas();
  void Awake() override;

  Live<UniWebCanvas> rootCanvas;
};

// Makes its button open the page that the configuration names as "WebAdress": a whole address, or a path in the remote
// storage. It hides the button while the remote switch forbids web pages.
class OpenUniWeb : public Component {
 public:
  void OnButtonClick();
  void Start() override;
};
