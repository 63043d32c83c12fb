/*
 * Fetches a page and shows its text. Load starts the request and puts up a loading text; Update
 * polls until the answer is complete or large enough, and ShowAnswer then fills in the title and
 * the text.
 */
#include "ui/web/web_view.h"

#include "engine/input.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/web/page_text.h"
#include "ui/web_page.h"

namespace {

constexpr float kTimeOut = 10;
// Of a longer page the beginning is shown.
constexpr size_t kMostBytes = 1 << 20, kMostCharacters = 20000, kLongestLine = 100;

// Counts characters rather than bytes, so that no character is cut in two. The ellipsis comes on
// top of `most`.
std::string Shortened(std::string_view text, size_t most) {
  return CountCharacters(text) > most ? CutCharacters(text, 0, most) + "…" : std::string(text);
}

}  // namespace

void WebView::Load(std::string url) {
  m_url = std::move(url);
  const bool is_page = IsWebAddress(m_url);
  // Replaces a request still under way, so a late answer to the former address is never shown.
  m_request = is_page ? HttpGet(m_url, {.time_out = kTimeOut}) : nullptr;
  SetText(addressText, Shortened(m_url, kLongestLine));
  SetText(pageText, LanguageText(is_page ? "WebPageLoading" : "WebPageFailed"));
  SetUsable(browserButton, is_page);
}

void WebView::Show() { SetShown(view, true); }
void WebView::Hide() { SetShown(view, false); }

void WebView::OpenInBrowser() {
  if (!OpenWebPage(m_url)) ShowHint("WebPageNoBrowser");
}

void WebView::Update() {
  if (Input::IsPressed(Key::Escape) && (!OnShouldClose || OnShouldClose())) Hide();
  // The exchange empties m_request first, so an answer is shown once, while the temporary keeps it
  // alive until ShowAnswer returns.
  if (m_request && (m_request->IsDone() || m_request->received > kMostBytes))
    ShowAnswer(*std::exchange(m_request, nullptr));
}

void WebView::ShowAnswer(const HttpRequest& answer) {
  if (answer.failure != HttpFailure::None) {
    DebugOutput::Log("a web page failed: " + answer.error);
    return SetText(pageText, LanguageText("WebPageFailed"));
  }
  // A zero byte means that this is no text, such as a picture.
  const bool is_text = answer.body.find('\0') == std::string::npos;
  const PageText page = is_text ? ReadPage(answer.body) : PageText();
  // A page without a title leaves the former one standing.
  if (!page.title.empty()) SetText(titleText, Shortened(page.title, kLongestLine));
  SetText(pageText, page.body.empty() ? LanguageText("WebPageNoText") : Shortened(page.body, kMostCharacters));
}

MEMBERS(WebView, Component, view, titleText, addressText, pageText, browserButton, Load, Show, Hide, OpenInBrowser)
