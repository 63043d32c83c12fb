// Shows a web page within a screen. There is no browser in the program, so it is the page's text that is shown, with
// its address and a button that hands it to the device's browser.
#pragma once

#include "engine/control.h"
#include "engine/graphic.h"
#include "engine/http.h"

class WebView : public Component {
 public:
  void Load(std::string url);  // only http and https
  void Show();
  void Hide();
  void OpenInBrowser();
  void Update() override;

  // Called for the back key; when it is null, the view hides itself.
  std::function<bool()> OnShouldClose;

  Live<Object> view;  // the object that Show and Hide switch
  Live<Text> titleText, addressText, pageText;
  Live<Control> browserButton;

 private:
  void ShowAnswer(const HttpRequest& answer);

  std::string m_url;
  Ref<HttpRequest> m_request;
};
