/*
 * Draws the mail box: a list of abridged rows and a panel in which one mail is read. MailBoxMgr
 * hands the open tab's mails to Fill, which writes the rows and then refreshes the panel, so that
 * both show the same state of the account. The panel's mailId ties the two together: it names the
 * mail being read, lights its row and is empty when none was chosen. The panel keeps only this id
 * and looks the mail up anew each time, as the mail can be gone by then.
 */
#include "features/mail/mail_box_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/mail_requests.h"
#include "engine/button.h"
#include "engine/fonts.h"
#include "engine/rich_text.h"
#include "engine/scroll_view.h"
#include "engine/style.h"
#include "engine/text.h"
#include "engine/toggle.h"
#include "features/mail/mail_box_mgr.h"
#include "features/mail/mails.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/game_config.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/profile_item_show.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr size_t kMostMailRows = 100;
constexpr size_t kLongestAbridgement = 200;  // characters; no row is wide enough for more
constexpr int kDeleteMailBox = 207;

}  // namespace

void MailBoxData::UpdateData(const Protocol::DBMailInfo& mailInfo, bool is_open) {
  mailId = mailInfo.mailId;
  const bool has_attachment = Mails::CheckMailHaveAttach(mailInfo, false), is_read = Player().GetMaillIsRead(mailId);
  // Exactly one of the four images is shown. A mail with an attachment goes by whether that was
  // taken, whatever its read state; only one without goes by being read.
  SetShown(msgOnImage, !has_attachment && is_read);
  SetShown(msgOffImage, !has_attachment && !is_read);
  SetShown(itemOnImage, has_attachment && mailInfo.isGetAttachment);
  SetShown(itemOffImage, has_attachment && !mailInfo.isGetAttachment);
  SetShown(lightObj, is_open);
  SetText(titleText, Mails::Title(mailInfo));
  SetText(timeText, TimeMgr::Instance()->ConvertMailTime(mailInfo.createTime));
  SetText(leftTimeText, TimeMgr::Instance()->ConvertLeftTime(Mails::GetMailEndTime(mailInfo.createTime)));
  // The text before abridging is kept, so that LateUpdate can cut it again for another width. Line
  // breaks become spaces because ConvertDesc measures a single line.
  m_content = Replace(CutCharacters(WithoutLiteralMarks(WithoutTags(Mails::Content(mailInfo))), 0, kLongestAbridgement),
                      "\n", " ");
  SetText(descText, ConvertDesc(m_content));
}

// The width is known only after the layout, and changes with the window.
void MailBoxData::LateUpdate() {
  const float width = descRect->Size().x;
  // The stored width starts at 0, so the first real width triggers a new cut; after that the text
  // is arranged again only when the width changes.
  if (std::exchange(m_abridgedFor, width) != width) SetText(descText, ConvertDesc(m_content));
}

// Keeps suffixLen free for the dots: with a width of 400 and a suffix of 40, a text up to 360 wide
// is returned whole and a longer one is cut at 360. Before the layout the width can be 0, which
// leaves just the dots until LateUpdate runs with the real one.
std::string MailBoxData::ConvertDesc(const std::string& str) const {
  const float room = descRect->Size().x - float(suffixLen), size = descText->size() * Style::TextFactor();
  const Ref<TextBlock> line = Fonts::Arrange(str, size);
  if (line->size.x <= room) return str;
  size_t fits = 0;
  // `fits` moves on only after a character has passed the test, so it is the byte offset behind
  // the last whole character inside the room. With carets at 40, 80 and 120 and room for 100, the
  // third character breaks the loop and two are kept.
  for (std::string_view rest = str; !rest.empty(); fits = str.size() - rest.size()) {
    TakeCharacter(rest);
    if (line->CaretAt(str.size() - rest.size()).x > room) break;
  }
  return str.substr(0, fits) + "...";
}

// Goes through the manager, which also marks the mail as read and redraws the rows.
void MailBoxData::OnClick() { MailBoxMgr::Instance()->ShowReceivePanel(mailId); }

void MailRecievePanel::ShowReceivePanel(uint64_t id) {
  mailId = id;
  const auto mail = Mails::Find(id);
  // Must be set before Refresh, which chooses the button by it.
  m_wasInTime = mail && Mails::CheckInMailTime(mail->createTime);
  Refresh();
  // Done here and not in Refresh, which also runs whenever the list is redrawn and would take the
  // reader's place away.
  msgScrollRect->SetVerticalPosition(1);
}

void MailRecievePanel::Refresh() {
  const auto mail = mailId ? Mails::Find(*mailId) : nullptr;
  SetShown(this, bool(mail));
  if (!mail) return;
  SetText(titleText, Mails::Title(*mail));
  SetText(contentText, "    " + Mails::Content(*mail));
  SetText(timeText, TimeMgr::Instance()->ConvertMailTime(mail->createTime));
  const List<ReceiveItemData> rewards = Mails::Rewards(*mail);
  SetShown(itemContaninerRect, !rewards.empty());
  ShowEach(awardItemShowList, rewards, [&](auto& cell, const ReceiveItemData& reward, size_t) {
    cell.Init(reward.m_uId, reward.m_uCount, "", reward.m_bIsProfile, reward.m_bIsScroll, mail->isGetAttachment);
  });
  // Receiving is offered only for an untaken attachment of a mail that was in time when opened; in
  // all other cases the mail can just be deleted.
  SetGetState(!m_wasInTime || !Mails::CheckMailHaveAttach(*mail, true));
}

// Also makes the shown button usable again after a click has disabled it, so a Refresh ends the
// wait for an answer.
void MailRecievePanel::SetGetState(bool isGet) {
  SetShown(receiveBtn, !isGet);
  SetUsable(receiveBtn, !isGet);
  SetShown(deleteBtn, isGet);
  SetUsable(deleteBtn, isGet);
}

void MailRecievePanel::OnReceiveClick() {
  const auto mail = Mails::Find(*mailId);
  if (!mail || mail->isGetAttachment) return;  // taken with all others, or gone
  // Once the request is sent the button stays disabled until the next Refresh, which prevents a
  // second request. If sending failed, it can be clicked again at once.
  if (Mails::CheckInMailTime(mail->createTime))
    return SetUsable(receiveBtn, !MailBoxMgr::Instance()->TakeAttachment(*mail));
  // The keep time has passed while the mail was open. It counts as taken, and the server isn't told.
  Player().SetMailIsGet(*mailId);
  MailBoxMgr::Instance()->UpdateMailList();
  ShowHint("MailMaxKeepLangOverTime");
}

void MailRecievePanel::OnDeleteClick() {
  if (ConfigValue("DeleteMailConfirm") != 1) return DelMailReq();
  // The box can outlive the panel, so the callback holds a Live handle and tests it before use.
  MessageBoxMgr::Instance()->Show(kDeleteMailBox, [panel = Live<MailRecievePanel>(this)] {
    if (panel) panel->DelMailReq();
  });
}

void MailRecievePanel::DelMailReq() {
  MailRequests::DeleteMailReq(*mailId);
  SetUsable(deleteBtn, false);
}

void MailBoxCanvas::Start() { gameCommonUnit->UpdateData(); }

void MailBoxCanvas::Fill(Protocol::MailType tab, const List<Ref<Protocol::DBMailInfo>>& mails) {
  // Mail types count from 1 and the toggles from 0, so type 1 is tabs[0].
  tabs[size_t(tab) - 1]->SetOn(true);
  // Counted over the whole list, including mails that get no row because of the limit below.
  const auto takeable = std::ranges::count_if(mails, [](const auto& mail) { return Mails::CanBeTaken(*mail); });
  SetText(mailAttachCountText, Format("{0}/100", takeable));
  FillRows<MailBoxData>(*mailBoxDataBase, std::min(mails.size(), kMostMailRows), [&](MailBoxData& row, size_t i) {
    row.UpdateData(*mails[i], mails[i]->mailId == recievePanel->mailId);
  });
  SetShown(noMailTip, mails.empty());
  SetShown(toggle1RedPoint, Player().systemItemMailCount > 0);
  SetShown(toggle2RedPoint, Player().seasonItemMailCount > 0);
  // Comes last so that the open mail follows the change too: its buttons are set anew, or the
  // panel is hidden if the mail is gone.
  recievePanel->Refresh();
}

void MailBoxCanvas::OnToggleClick(int index) {
  MailBoxMgr& box = *MailBoxMgr::Instance();
  if (index == box.curMailType) return;
  // Cleared before the switch, because Fill reads it: the panel hides and no row of the new tab is
  // lit.
  recievePanel->mailId.reset();
  box.SwitchMail(Protocol::MailType(index));
}

void MailBoxCanvas::OnReceiveAllClick() { MailBoxMgr::Instance()->OnReceiveAllClick(); }
void MailBoxCanvas::OnDeleteAllClick() { MailBoxMgr::Instance()->OnDeleteMutiClick(); }
void MailBoxCanvas::OnExitClick() { MailBoxMgr::Instance()->Show(false); }

MEMBERS(MailBoxData, Component, titleText, descText, timeText, leftTimeText, msgOnImage, msgOffImage, itemOnImage,
        itemOffImage, descRect, lightObj, suffixLen, mailId, ConvertDesc, OnClick, UpdateData)
MEMBERS(MailRecievePanel, Component, titleText, contentText, timeText, msgScrollRect, itemContaninerRect, receiveBtn,
        deleteBtn, awardItemShowList, ShowReceivePanel, Refresh, SetGetState, OnReceiveClick, OnDeleteClick, DelMailReq)
MEMBERS(MailBoxCanvas, Component, gameCommonUnit, mailAttachCountText, mailBoxDataBase, noMailTip, toggle1RedPoint,
        toggle2RedPoint, tabs, recievePanel, OnToggleClick, OnReceiveAllClick, OnDeleteAllClick, OnExitClick)
