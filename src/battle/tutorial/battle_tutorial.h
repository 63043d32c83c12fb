// The script of a tutorial battle: walks through the rows of its table (battle_tutorial_scripts.cpp), each a tip that
// shows at one event of the battle and ends at another, or when the player presses what it points at.
#pragma once

#include <functional>

#include "foundation/hero_types.h"
#include "foundation/singleton_smart.h"
#include "tables/tutorials.h"

class ScrollCardBase;
class SkillCardTips;

// What the battle tells the script; flags.
enum BattleTutorialEvent : unsigned {
  kOpening = 1,    // the battle stands; it waits for the script
  kPhase = 2,      // one of the player's heroes begins his phase
  kCardShown = 4,  // a card's effect has been played
  kSkillSent = 8,
  kCardSent = 16,
  kSwitched = 32,  // between skills and cards
  kWaited = 64,    // the player has pressed Wait; then nothing is sent
};

struct BattleTutorialState {
  enum class Entry { Nothing, Show, Mask };     // what happens when the previous state has ended
  enum class Press { None, GoesOn, Switches };  // what the player does by pressing what it points at
  enum class Hand { None, Skill, Card };        // from which hand the player drags something

  const char* name;
  unsigned shows_on = 0, ends_on = 0;
  Entry entry = Entry::Nothing;
  std::function<Object*()> at{};  // what it points at
  Press press = Press::None;
  Hand hand = Hand::None;
  int card = 0;  // its place in that hand
  // The template's exhibit, a card or a skill with all that there is to know, shows as well; or in the place of a tip
  // of the table, with pages to turn.
  bool has_exhibit = false, has_pages = false;
  uint32_t only_hero = 0;  // the hero whose phase shows or ends it; 0: any
  uint32_t story = 0;      // the dialogue before it
};

struct BattleTutorialScript {
  const char* name;
  std::vector<BattleTutorialState> states;  // the last one stays until the battle ends
  unsigned shows_on = 0, ends_on = 0;       // in all states, beside their own
  int opening_tips = 0;                     // this many tips hold the battle's opening
  int login_step = 0;                       // the step that analytics are told at the end
  // The card or the skill that is exhibited.
  uint32_t card = 0, card_stars = 0;
  List<eColor> hero_colors{};
  uint32_t skill = 0, skill_hero = 0;
};

class BattleTutorial : public SingletonSmart<BattleTutorial> {
 public:
  static const BattleTutorialScript& Script(std::string_view name);

  void Enable();
  void Disable();
  bool CheckShow(int state) const;
  void Show();
  void ShowHandTip();
  void Complete();
  void HideAll();
  void OnTipClick();  // on what the tip points at
  void OnImageTipClick();
  void OnSwitchClick();

  // Whether the script takes the event.
  bool Hear(BattleTutorialEvent event, uint32_t heroIndex = 0);
  bool IsFake() const;  // the scripted battle that no level leads to

  void Awake() override;
  void Start() override;
  void Update() override;
  void LateUpdate() override;
  void OnDestroy() override;

  std::string script;  // its name
  int curState = 0;
  bool m_bStart = false;
  RowRef<TutorialBattleSataticData> tipData;
  Live<Object> tipOriginal;
  List<Live<Object>> tipPosList;  // the anchors by state
  Live<Object> commonMaskObj;     // leaves only what the tip points at, or nothing while it waits for the battle
  Live<Object> actionMaskObj;     // covers the buttons beside the hand while a card is to be dragged
  Live<Object> exhibitObj;
  Live<SkillCardTips> skillCardTip;
  Live<ScrollCardBase> tipScrollBase;
  List<Live<Object>> subImgTipList;  // pages
  int imgTipIndex = 0;               // the next one

 private:
  const BattleTutorialState& State() const;
  int LastState() const;
  void ShowAnchor(bool shown);
  void FollowTarget();
  Object* Target() const;
  void ShowTableTip();
  uint32_t AskedSkill() const;  // its slot
  Object* AskedCard() const;
  bool IsAskedPossible() const;
  void MakeWay();

  bool m_isShown = false;   // the tip of the state
  bool m_makesWay = false;  // what it shows is hidden
  float m_idle = 0;         // seconds for which it waits although the player could act
};
