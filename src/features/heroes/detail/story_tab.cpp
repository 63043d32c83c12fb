/*
 * Shows one hero's story tabs, with his profile and voices among them. Show fills the fixed parts,
 * which are names, drawing and profile, then selects the first tab and calls Refill. Refill also
 * serves as the screen's refill callback: it rebuilds the voices from the player's present record
 * and redraws the tab held in m_tab. ShowTab works out the locks from intimacy, shows one content
 * area and leaves the text to ShowChapter.
 */
#include "features/heroes/detail/story_tab.h"

#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "engine/toggle.h"
#include "features/heroes/hero_audio_base.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/hero_stories.h"
#include "tables/hero_talk.h"
#include "tables/heroes.h"
#include "ui/fill.h"

namespace {

// The language ids count from 1, so tab 0 reads "storytable1".
std::string StoryTabName(size_t index) { return LanguageText(Format("storytable{0}", index + 1)); }

}  // namespace

void StoryToggle::SetToggleName(std::string name) { SetText(nameText, name); }

void HeroDetailCanvas::OnToggleClick(int32_t index) { HeroDetailMgr::Instance()->OnToggleClick(index); }

// Stops a voice that is still playing when the screen closes or is hidden; it would otherwise play
// on.
void HeroDetailCanvas::OnDisable() {
  if (auto audio = AudioManager::Instance()) audio->StopAll();
}

void HeroDetailMgr::Awake() { SetInstance(this, false); }
void HeroDetailMgr::DestroyCanvas() { rootCanvas.Close(); }

void HeroDetailMgr::Show(HeroRecord dbh) {
  heroId = dbh->heroId;
  auto row = HeroRow(heroId);
  if (!row || !rootCanvas.Open(object())) return;
  HeroDetailCanvas& screen = *rootCanvas.get();
  SetText(screen.heroNameText, row->m_strDisplayName);
  SetText(screen.heroTitleText, row->m_strTitlename);
  SetPicture(screen.bigDrawing, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strDrawing +
                                                                               row->m_strName + ".png"));
  // The height is fixed at 1080, and the width comes from the hero's row.
  screen.bigDrawing->object()->SetSize({float(row->m_iDrawingWidth), 1080});
  for (size_t i = 0; i < screen.toggles.size(); ++i) screen.toggles[i]->SetToggleName(StoryTabName(i));
  HeroRecordPanelInit();
  OnToggleClick(kFirstChapter);
  Refill();
}

// Keeps the tab that is open. The voices get friendship and star level from the record, so they
// are rebuilt when either may have changed. Without a record the screen stays as it was.
void HeroDetailMgr::Refill() {
  const HeroRecord hero = OwnedHero(heroId);
  if (!hero) return;
  ShowHeroVoices(*rootCanvas->heroAudioBase, heroId, hero->friendship, hero->starLevel);
  ShowTab();
}

void HeroDetailMgr::HeroRecordPanelInit() {
  using Record = HeroRecordStaticData;
  auto record = StoryStaticDataSingleton::Instance()->GetRecordStaticData(heroId);
  // Takes a label and a pointer to the record's field, whose value is a language id. A hero
  // without a record gets empty labels, which also clears those of the hero before.
  auto show = [&](Text* label, std::string Record::*id) { SetText(label, record ? LanguageText((*record).*id) : ""); };
  show(rootCanvas->m_heroHeight, &Record::m_uiHeight);
  show(rootCanvas->m_heroWeight, &Record::m_uiWeight);
  show(rootCanvas->m_heroAge, &Record::m_uiAge);
  show(rootCanvas->m_heroGender, &Record::m_uiSex);
  show(rootCanvas->m_heroLike, &Record::m_uiLike);
  show(rootCanvas->m_heroSick, &Record::m_uiHate);
}

void HeroDetailMgr::OnToggleClick(int32_t index) {
  // A negative index becomes huge in the cast, so this one test rejects both ends.
  if (!rootCanvas || size_t(index) >= rootCanvas->toggles.size()) return;
  m_tab = size_t(index);
  rootCanvas->toggles[m_tab]->toggle->SetOn(true);
  // Leaving for another tab stops the voices, and the tab sound starts after that because StopAll
  // would cut it off. The voices tab does neither.
  if (m_tab != kVoices) {
    AudioManager::Instance()->StopAll();
    AudioHelper::Instance()->Tab();
  }
  ShowTab();
}

void HeroDetailMgr::ShowTab() {
  HeroDetailCanvas& screen = *rootCanvas.get();
  const size_t tab = m_tab;
  auto level = IntimacyOf(heroId).reached;
  // The level reached gives the index of the last open tab: with 3, tabs 0 to 3 are open and tab 4
  // onwards carries the lock. Without a level only the first chapter is free of it.
  const size_t last_open = level ? level->m_uiUnlockSpLevel : 0;
  for (size_t i = 0; i < screen.toggles.size(); ++i) SetShown(screen.toggles[i]->lockObj, i > last_open);

  // The voices open in spite of their lock mark.
  const bool is_later = tab >= kProfile, is_locked = is_later && tab > last_open;
  // The conditions exclude one another, so exactly one of these five objects shows. A locked
  // profile or chapter gives way to lockedObject.
  SetShown(screen.specialContentObj, tab == kFirstChapter);
  SetShown(screen.audioContentObj, tab == kVoices);
  SetShown(screen.recordContentObj, tab == kProfile && !is_locked);
  SetShown(screen.normalContentObj, tab > kProfile && !is_locked);
  SetShown(screen.lockedObject, is_locked);
  SetText(screen.contentTitleText,
          Format("{0}. {1}", StoryTabName(tab),
                 is_later ? LanguageText(is_locked ? "StaticScriptText046" : "ScriptText291") : HeroName(heroId)));
  if (tab != kVoices) ShowChapter(tab, is_locked);
}

void HeroDetailMgr::ShowChapter(size_t index, bool is_locked) {
  if (is_locked) {
    // Looks up the friendship level that unlocks this very tab, so that the text can name the
    // level needed.
    auto level = FriendshipStaticDataSingleton::Instance()->GetStaticDataByUnlockSpLevel(uint32_t(index));
    return SetText(rootCanvas->lockedText, level ? LanguageText("FriendshipSpLevel1", level->m_uiID) : "");
  }
  auto story = StoryStaticDataSingleton::Instance()->GetStaticData(heroId);
  // The voices tab takes an index but no entry, so later tabs shift down by one: tab 0 reads entry
  // 0, tab 2 entry 1, tab 3 entry 2. An entry past the end of the list gives an empty text.
  const size_t entry = index == kFirstChapter ? 0 : index - 1;  // the voices have no text
  SetText(rootCanvas->chapterOneSpecialTitle, story ? LanguageText(story->m_sDesnote) : "");
  SetText(index == kFirstChapter ? rootCanvas->chapterOneDesc : rootCanvas->chapterOtherDesc,
          story && entry < story->contentList.size() ? LanguageText(story->contentList[entry]) : "");
}

MEMBERS(StoryToggle, Component, toggle, lockObj, nameText, SetToggleName)
MEMBERS(HeroDetailCanvas, Component, bigDrawing, heroNameText, heroTitleText, contentTitleText, toggles,
        specialContentObj, chapterOneSpecialTitle, chapterOneDesc, normalContentObj, chapterOtherDesc, audioContentObj,
        heroAudioBase, recordContentObj, m_heroHeight, m_heroWeight, m_heroAge, m_heroGender, m_heroLike, m_heroSick,
        lockedObject, lockedText, OnToggleClick)
MEMBERS(HeroDetailMgr, Component, rootCanvas, heroId, Show, DestroyCanvas, OnToggleClick, HeroRecordPanelInit)
