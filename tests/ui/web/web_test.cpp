/*
 * Checks how a page's markup becomes plain text, and then the web view around it in the running
 * game. The first test only calls ReadPage; the others enter the lobby, open a page through
 * UniWebMgr and wait in Read until the loading text has given way to the page or to the message of
 * failure.
 */
#include "boot/load_resource_mgr.h"
#include "engine/template.h"
#include "foundation/language_text.h"
#include "playing.h"
#include "ui/web/page_text.h"
#include "ui/web/uni_web_mgr.h"
#include "ui/web/web_view.h"

namespace {

TEST(PageText, IsWhatAReaderWouldSee) {
  // Unknown or empty entities stay as written, as does a "<" that opens no tag. 65 is decimal and
  // 4f60 hexadecimal; D800, half of a surrogate pair, and a number beyond Unicode's last, 10FFFF,
  // each become U+FFFD.
  const std::pair<const char*, const char*> cases[] = {
      {"<H1>One</H1>\n <p>two\n  <b>th</b>ree<br/>four</p>", "One\n\ntwo three\nfour"},
      {"<ul><li>a</li> <li>b</li></ul>c", "• a\n• b\n\nc"},
      {"a<SCRIPT>if (1 <b) x = '<p>'</script>b<!-- <p>c> -->d<style>p {}</style>", "abd"},
      {"<a title=\"a > b\" href='x'>link</a>", "link"},
      {"1 < 2 &amp;&amp; &lt;b&gt; &#65;&#x4f60; R&D &what; &#;", "1 < 2 && <b> A你 R&D &what; &#;"},
      {"&#xD800;&#99999999;", "\uFFFD\uFFFD"},
      {"cut <a href=\"x", "cut"},
      {"cut <script>never ends", "cut"},
      {"cut <", "cut <"},
      {"</", ""},
  };
  for (auto [html, text] : cases) EXPECT_EQ(ReadPage(html).body, text) << html;
  EXPECT_EQ(ReadPage("<title> Q &amp; A </title>text").title, "Q & A");
}

struct WebPages : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  Object* MakeButton() {
    Object* button =
        Template::Parse(R"(<screen order="5"><button class="OpenUniWeb">Help</button></screen>)", "Web.xml")
            ->Make(nullptr)
            ->Child(0);
    Frame();
    return button;
  }
  // What stands there once the page has come or failed.
  std::string Read() {
    auto text = [this] { return Visible<WebView>()->pageText->text(); };
    // A failure ends the wait as well as a page does, so the caller must compare the text to know
    // which came.
    Reach([&] { return text() != LanguageText("WebPageLoading"); }, 600);
    return text();
  }
};

TEST_F(WebPages, TheButtonShowsTheHelpUntilItIsClosed) {
  Click(*MakeButton());
  UniWebMgr& web = *UniWebMgr::Instance();
  ASSERT_TRUE(web.rootCanvas);
  // The button has already opened the view; this call gives the open view another page.
  web.ShowUniWeb(files.address() + "News/Welcome.txt", "UniWeb", nullptr);
  EXPECT_TRUE(Read().starts_with("The lobby\n\nEverything starts here."));
  EXPECT_EQ(Visible<WebView>()->titleText->text(), "Help");
  TakePictures("web");

  Press(Key::Escape);
  EXPECT_TRUE(Visible<WebView>()->view->IsActive());
  // Escape only asks whether to leave. Cancelling the question keeps the page, so the close button
  // is still there to be clicked.
  Visible<MessageBoxUnit>()->OnCancelClick();
  Click(*web.rootCanvas->m_CloseButton);
  EXPECT_FALSE(web.rootCanvas);
  EXPECT_EQ(Complaints(), "");

  LoadResourceMgr::Instance()->m_bShowUniWeb = false;
  EXPECT_FALSE(MakeButton()->IsActive());
}

TEST_F(WebPages, WhatIsNoPageIsSaidToHaveFailed) {
  UniWebMgr& web = *UniWebMgr::Instance();
  for (const std::string& address : {files.address() + "missing", std::string("file:///etc/hostname")}) {
    web.ShowUniWeb(address, "ActivityUniweb", nullptr);
    EXPECT_EQ(Read(), LanguageText("WebPageFailed"));
    // Only a web address can be handed on to a browser; the button is of no use for a file on this
    // machine.
    EXPECT_EQ(Visible<WebView>()->browserButton->IsUsable(), address.starts_with("http"));
    TakePictures("web_failed");
    web.rootCanvas->ClosePopup();
  }
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
