// The base of the presenters whose messages come as a group: an opening, one message for each action, and a closing.
// The first action's message plays all actions; other messages and nested groups may play before the closing.
#pragma once

#include "battle/logic/presenters/presenter.h"
#include "foundation/skill_types.h"

namespace Protocol {
struct AttributeChange;
}

struct Action;

class GroupPresenter : public Presenter {
 public:
  void ProcessStart();
  void ProcessAction();
  void ProcessEnd();
  void Finish() override;
  virtual void Finish(eFinishType finishType);

  void ClearAction();
  void AddAction(uint32_t uiCurBattleActionIndex);  // from the battle logic's pending actions
  void CompleteAddAction();
  Ref<Action> GetAction(uint32_t uiActionIndex) const;  // null past the end

  CachedChange* GetCurAttrChange() override;

  List<Ref<Action>> m_ListAction;
  uint32_t m_uiCurActionIndex = 0xFFFFFFFF;  // all bits set until the first action starts

 protected:
  // The three parts of a group; each ends with Finish.
  virtual void StartGroup() = 0;
  virtual void StartActions() = 0;
  virtual void EndGroup();
  virtual void OnEachAction();

  // How the fighters that an action hits react.
  struct Hit {
    bool fake = false;  // plays the animations without applying changes
    int32_t animator_index = 1;
    std::string effect;
    bool shows_critical = false;
    uint32_t spared = 0xFFFFFFFF;  // the index of a hero who shows no reaction
  };
  struct Outcome {
    bool hit = false;
    uint32_t power = 0;  // the largest damage that a surviving fighter took
    List<Ref<Hero>> killed;
  };
  Outcome ApplyAction(Action& action, const Hit& hit);
  void ApplyOutstanding();
  void CompleteActions();  // applies the changes that no hit has applied, and ends the show of the actions
  Routine AttrChange();    // shows every change by itself, one after the other, and ends the action
  void Settle() override;

  // The living front fighters that a skill or card with a group as its target aims at.
  static List<Ref<Hero>> GroupTargets(eActionTargetType type, bool bFriend, const Action& action);
  // The index of the action's target, else that of its last change.
  static uint32_t TargetIndex(const Action& action, uint32_t otherwise);

 private:
  static void React(Hero& hero, const Protocol::AttributeChange& change, const Hit& hit, Outcome& outcome);

  CachedChange* m_CurAttrChange = nullptr;
  bool m_bOpened = false;  // an opening has been read
};
