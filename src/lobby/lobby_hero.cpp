// The hero in the lobby, who slides in, floats and speaks.
#include "account/account_data.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/random.h"
#include "engine/sprite.h"
#include "features/situation.h"
#include "lobby/ui_lobby_event.h"
#include "tables/hero_drawings.h"
#include "tables/hero_talk.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/motion/sequences.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// The line for this time of day, the everyday ones, and those that friendship has opened.
List<std::string> LinesOf(const HeroTalkLangStaticData& row) {
  // The line for the time of day has to stay first: UpdateHeroTalk() takes index 0 as the greeting
  // after a login.
  List<std::string> lines{At(row.m_mapTalkTimeLang, HeroTalkTimeStaticDataSingleton::Instance()->GetCurTalkTime())};
  for (const std::string& line : row.m_ListNormalChatLang) lines.push_back(line);
  auto hero = AccountData::Instance()->GetHeroInfoByUID(row.m_uHeroId);
  auto level =
      hero ? FriendshipStaticDataSingleton::Instance()->GetStaticDataByFriendshipValue(hero->friendship) : nullptr;
  // A hero the player doesn't own, or a friendship without a level row, opens one line. Otherwise
  // the row decides, with negative numbers taken as 0, and the loop stops at the lines that exist:
  // 3 opened out of 2 adds 2.
  const size_t opened = level ? size_t(std::max(level->m_iUnlockSpVoice, 0)) : 1;
  for (size_t i = 0; i < std::min(opened, row.m_ListLoveChatLang.size()); ++i)
    lines.push_back(row.m_ListLoveChatLang[i]);
  return lines;
}

}  // namespace

// For a newly chosen drawing: the hero speaks once the slide has ended, because the flag is raised
// before the slide is set up.
void UI_LobbyEvent::UpdateMainDrawing(Ref<Protocol::SundryInfo> si2) {
  AccountData::Instance()->sundryInfo = std::move(si2);
  isPlayHeroTalk = true;
  UpdateMainDrawing();
}

// Places the drawing, then slides it in from the left while it fades in. The end of the slide
// calls StartFloating(), which makes the hero float, take presses and perhaps speak. Until a
// choice is stored nothing changes.
void UI_LobbyEvent::UpdateMainDrawing() {
  const auto& chosen = AccountData::Instance()->sundryInfo;
  if (!chosen) return;
  Object& place = *heroImage->object();
  auto drawing = HeroDrawingStaticDataSingleton::Instance()->GetDrawingSingleDataByDrawingSetID(
      chosen->drawingId, chosen->drawingIndex, DrawingType::HomePage);
  curTalkHeroId = drawing ? drawing->m_uHeroID : 0;
  if (drawing) {
    SpriteMgr::UpdateDrawingTransform(heroImage, nullptr, *drawing);
  } else {
    // Without a drawing the image gets a plain size and position, so the slide still has a place
    // to end, and it is made transparent below.
    heroImage->SetSprite(nullptr);
    place.SetSize({1024, 1024});
    place.SetLocalPosition({});
  }
  heroImage->SetAlpha(heroImage->sprite() ? 1 : 0);
  if (auto hero = HeroRow(curTalkHeroId)) {
    heroNameText->SetText(hero->m_strDisplayName);
    heroNameTextFemale->SetText(hero->m_strDisplayName);
    LoadHeroTalkPreb(uint32_t(hero->m_eGender));
  }
  // The endless float moves the same object, so it must end before the slide begins, or both would
  // pull at its position.
  StopFloating();
  heroImage->m_takesPointer = false;

  const Vector2 home = place.AnchoredPosition();
  // Switching the sequence off and on starts it afresh. With home at (50, 0) the hero comes from
  // (-150, 0) in 0.2 seconds.
  heroImagePosSequence->SetEnabled(false);
  heroImagePosSequence->m_ListPos = {home - Vector2{200, 0}, home};
  heroImagePosSequence->m_ListTime = {0.2f};
  heroImagePosSequence->finishEvent = [this] { StartFloating(); };
  heroImagePosSequence->SetEnabled(true);
  heroImageAlphaSequence->SetEnabled(false);
  heroImageAlphaSequence->m_List = {{0.05f, 0, 1}};
  heroImageAlphaSequence->SetEnabled(true);
}

// Exactly one of the two is chosen; a gender other than Male gets the female one.
void UI_LobbyEvent::LoadHeroTalkPreb(uint32_t sex) {
  SetShown(objMale, eGender(sex) == eGender::Male);
  SetShown(objFemale, eGender(sex) != eGender::Male);
}

void UI_LobbyEvent::StartFloating() {
  // Otherwise the hero would slide in again whenever the lobby is shown again.
  heroImagePosSequence->SetEnabled(false);
  // Up by 22 from where the slide ended and back again, without end.
  tweener = Tween::MoveY(heroImage->object(), 22, 3).Relative().Loops(-1, true).Ease(Ease::InOutSine);
  heroImage->m_takesPointer = true;
  // The wish to speak is used up here, so a later slide stays silent unless the flag is raised
  // again.
  if (std::exchange(isPlayHeroTalk, false)) UpdateHeroTalk();
}

void UI_LobbyEvent::StopFloating() {
  Tween::StopAll(heroImage->object());
  tweener = {};
}

void UI_LobbyEvent::PlayHeroTween() { tweener.Resume(); }

void UI_LobbyEvent::UpdateHeroTalk() {
  if (InForcedTutorial()) return;
  auto row = HeroTalkLangStaticDataSingleton::Instance()->GetStaticData(curTalkHeroId);
  if (!row) return SetShown(heroTalkContainer, false);
  const List<std::string> lines = LinesOf(*row);
  // The greeting after a login is given once. In a tutorial, or for a hero without lines, the
  // function has returned above and the flag waits for a later call.
  const bool greets = std::exchange(UILobbySingleton::Instance()->IsLastSceneLogin, false);
  // The last line is kept for a tap.
  Say(row, lines[greets ? 0 : RandomBelow(uint32_t(lines.size() - 1))]);
}

// A tap brings a line other than the current one; if there is no other, the current one is said
// again.
void UI_LobbyEvent::OnDrawingClick() {
  auto row = HeroTalkLangStaticDataSingleton::Instance()->GetStaticData(curTalkHeroId);
  if (InForcedTutorial() || !row) return;
  List<std::string> others = LinesOf(*row);
  std::erase(others, m_line);
  Say(row, others.empty() ? m_line : others[RandomBelow(uint32_t(others.size()))]);

  // A further tap during the fade starts the two seconds anew. The alpha is reset because a
  // stopped fade leaves the buttons half transparent.
  Tween::StopAll(changeBtnGroup);
  SetShown(changeBtnGroup, true);
  changeBtnGroup->m_alpha = 1;
  Tween::Fade(changeBtnGroup.get(), 0, 1).Delay(2).OnEnd([this] { SetShown(changeBtnGroup, false); });
}

void UI_LobbyEvent::Say(RowRef<HeroTalkLangStaticData> row, const std::string& line) {
  m_line = line;
  talkContentText->SetText(line);
  SetShown(heroTalkContainer, true);
  PlayHeroTalkVoice(row, line);
}

// The line's text is itself the key under which the row keeps the voice's name. The old voice is
// stopped first, while curVoiceStr still names it.
void UI_LobbyEvent::PlayHeroTalkVoice(RowRef<HeroTalkLangStaticData> htls, std::string strContent) {
  StopHeroTalkVoice();
  curVoiceStr = Format("Audio/Voice/Lobby/Voice_Lobby_{0}_{1}", curTalkHeroId, At(htls->m_mapChatKeyData, strContent));
  AudioManager::Instance()->PlaySound(curVoiceStr);
  const Live<Sound> voice = AudioManager::Instance()->Get(curVoiceStr);
  // The bubble outlasts the voice by two seconds, so 3.5 seconds of speech give 5.5; without a
  // voice it stays for 5.
  waitLen = voice ? voice->Time() + 2 : 5;
  // The previous line's timer would otherwise close this one too early.
  CancelInvoke(&UI_LobbyEvent::CloseHeroTalk);
  Invoke(&UI_LobbyEvent::CloseHeroTalk, waitLen);
}

// Also called before the timer is due, hence the cancel. It forgets the voice's name without
// stopping the voice, so StopHeroTalkVoice() has to come first where silence is wanted.
void UI_LobbyEvent::CloseHeroTalk() {
  CancelInvoke(&UI_LobbyEvent::CloseHeroTalk);
  SetShown(heroTalkContainer, false);
  curVoiceStr.clear();
}

void UI_LobbyEvent::StopHeroTalkVoice() { AudioManager::StopLast(curVoiceStr); }
