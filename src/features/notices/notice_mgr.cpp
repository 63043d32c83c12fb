/*
 * Shows queued notices one after another as text that scrolls through a strip. NoticeMgr::Update
 * takes a notice from NoticeReceiver when currentNotice is null, writes its text and starts
 * NoticeAnimation. The animation moves the text each frame, and its EndMove clears currentNotice,
 * which lets the next one in. Outside battle, a notice with arguments is also offered to the chat.
 */
#include "features/notices/notice_mgr.h"

#include "engine/format.h"
#include "engine/rich_text.h"
#include "engine/text.h"
#include "engine/world.h"
#include "features/chat/world_chat_data.h"
#include "features/notices/notice_receiver.h"
#include "features/situation.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "tables/heroes.h"
#include "tables/notices.h"

namespace {

// Rows whose second argument is the id of a hero; the text of the last one has a part in a gradient.
constexpr uint32_t kHeroRows[] = {2, 3, 6}, kGradientRow = 6;

// Gives an empty name when the argument is missing, isn't a number or belongs to no hero; the
// notice is still shown.
std::string HeroName(const Protocol::NoticeNotify& notice) {
  auto id = notice.args.size() > 1 ? ReadNumber<uint32_t>(notice.args[1]) : std::nullopt;
  auto hero = id ? HeroRow(*id) : nullptr;
  return hero ? hero->m_strDisplayName : "";
}

// "A <Gradient color1=#1 color2=#2>B</Gradient>" as TextExpend reads it. What follows the closing tag isn't shown.
std::string WithGradient(const std::string& text) {
  constexpr std::string_view kOpen = "<Gradient color1=#", kSecond = " color2=#", kClose = "</Gradient>";
  constexpr size_t kNone = std::string::npos;
  // Finds the last match that ends at or before `before`. A missing piece is passed on as kNone
  // through the searches that follow, so testing `open` at the end covers all four.
  auto last = [&](std::string_view what, size_t before) {
    return before == kNone || before < what.size() ? kNone : text.rfind(what, before - what.size());
  };
  // Searches from the back: closing tag, end of the opening tag, second colour, start. The example
  // above gives 33, 31, 21 and 2, and becomes "A B<quad width=0 color1=#1 color2=#2 index=2
  // length=1>", where index is the length of "A " and length that of "B".
  size_t close = last(kClose, text.size()), end = last(">", close);
  size_t second = last(kSecond, end), open = last(kOpen, second);
  if (open == kNone) return text;
  auto between = [&](size_t from, size_t to) { return text.substr(from, to - from); };
  std::string before = text.substr(0, open), painted = between(end + 1, close);
  return before + painted +
         Format("<quad width=0 color1=#{0} color2=#{1} index={2} length={3}>", between(open + kOpen.size(), second),
                between(second + kSecond.size(), end), CountUnits(before), CountUnits(painted));
}

std::string TextOf(const Protocol::NoticeNotify& notice) {
  std::string first = notice.args.empty() ? "" : notice.args[0];
  auto row = NoticeStaticDataSingleton::Instance()->GetStaticData(notice.noticeId);
  // Without a text in the table the first argument is the whole notice; administrators' messages
  // carry their content there.
  if (!row || row->m_sNoticeContent.empty()) return first;
  std::string pattern = LanguageText(row->m_sNoticeContent);
  // Ordinary rows get their arguments in the order sent. For the hero rows the second one is an id
  // and has to be replaced by the name.
  if (std::ranges::find(kHeroRows, row->m_uiID) == std::end(kHeroRows)) {
    std::vector<std::string> words;
    for (const std::string& argument : notice.args) words.push_back(Literal(argument));
    return FormatAll(pattern, std::vector<FormatArgument>(words.begin(), words.end()));
  }
  std::string text = Format(pattern, Literal(first), HeroName(notice));
  return row->m_uiID == kGradientRow ? WithGradient(text) : text;
}

}  // namespace

void NoticeMgr::Awake() { SetInstance(this, false); }
void NoticeMgr::ClearCurrentNotice() { currentNotice = nullptr; }

void NoticeMgr::Update() {
  // While a notice is scrolling, the others stay in the receiver's queues.
  if (currentNotice || NoticeReceiver::IsNull()) return;
  bool in_battle = InBattle();
  currentNotice = NoticeReceiver::Instance()->TakeNext(in_battle);
  if (!currentNotice) return;
  std::string text = TextOf(*currentNotice);
  noticeText->SetText(text);
  m_NoticeAnimation->DoMove();
  if (in_battle || currentNotice->args.empty()) return;
  const std::string& name = currentNotice->args[0];
  // The text holds the name in its literal form, so that form is searched for. The chat gets what
  // follows it: "Anna won a prize" with the name "Anna" leaves " won a prize".
  const std::string shown_name = Literal(name);
  size_t place = text.find(shown_name);
  ToSystemChat(name, place == std::string::npos ? "" : text.substr(place + shown_name.size()),
               currentNotice->noticeType);
}

void NoticeMgr::ToSystemChat(std::string_view fromName, std::string_view notice, Protocol::NoticeType type) {
  // Notices of other types only scroll by and leave no trace in the chat.
  if (type != Protocol::CautionNotice && type != Protocol::SystemNotice) return;
  bool is_caution = type == Protocol::CautionNotice;
  auto message = New<Protocol::ChatNotify>();
  // The chat shows `sys` as its content alone and `caution` behind the sender's name: the types go crosswise.
  message->chatType = is_caution ? Protocol::sys : Protocol::caution;
  message->chatTime = uint32_t(TimeMgr::Instance()->GetCurrentServerTime());
  message->fromName = std::string(fromName);
  // A caution has its whole message in the first argument, which arrives here as `fromName`; the
  // `notice` parameter is used only for system notices.
  message->chatContent = std::string(is_caution ? fromName : notice);
  if (is_caution)
    WorldChatData::Instance()->ReceiveNoticeMsg(*message);
  else
    WorldChatData::Instance()->ReceiveSystemMsg(*message);
}

void NoticeAnimation::Awake() {
  SetInstance(this, false);
  ShowText(false);
}

void NoticeAnimation::DoMove() {
  // The last run left the text beyond the left edge, so each one starts by putting it back.
  m_go_NoticeText->SetPosition(m_tf_TextOrginalPos->Position());
  ShowText(true);
  m_b_StartMove = true;
}

void NoticeAnimation::ShowText(bool IsShow) {
  m_go_BlackFrame->SetActive(IsShow);
  m_go_NoticeText->SetActive(IsShow);
}

void NoticeAnimation::EndMove() {
  m_b_StartMove = false;
  ShowText(false);
  // Frees the strip; without this NoticeMgr would never take another notice.
  NoticeMgr::Instance()->ClearCurrentNotice();
}

bool NoticeAnimation::m_b_MoveState() const { return m_b_StartMove; }

void NoticeAnimation::Update() {
  if (!m_b_StartMove) return;
  // Tested before moving: the run is over once the text's right end has reached the frame's left
  // edge, so longer texts take longer.
  if (m_tf_TextRightAnchor->Position().x <= m_tf_FrameLeftAnchor->Position().x) return EndMove();
  Vector2 place = m_go_NoticeText->AnchoredPosition();
  // Scaled by the frame's time, so the pace doesn't depend on the frame rate: at speed 50, a frame
  // of 0.02 seconds moves the text by 1.
  m_go_NoticeText->SetAnchoredPosition({place.x - World::Current().clock.delta * m_f_MoveSpeed, place.y});
}

MEMBERS(NoticeMgr, Component, noticeText, m_NoticeAnimation, currentNotice, ClearCurrentNotice, ToSystemChat)
MEMBERS(NoticeAnimation, Component, m_go_BlackFrame, m_go_NoticeText, m_tf_TextOrginalPos, m_tf_TextRightAnchor,
        m_tf_FrameLeftAnchor, m_f_MoveSpeed, m_b_StartMove, DoMove, ShowText, EndMove, m_b_MoveState)
