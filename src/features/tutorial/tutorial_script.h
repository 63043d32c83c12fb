// The script of a tutorial step: leads the player from tip to tip, each of which is a row that tells where it points,
// what a click there does and what the next tip waits for. The rows stand in steps/; a step that does more derives from
// TutorialFuncBase.
//
//   const TutorialTips kGuild{"TutorialGuild", {
//       {.at = [] { return LobbyButton("Guild"); }, .click = [] { UI_LobbyEvent::Instance()->OnGuildClick(); },
//        .then = Then::Screen},
//       {.at = ..., .form = Form::Static, .reports = Reports::OnClick, .then = Then::Finish},
//   }};
#pragma once

#include <functional>

#include "engine/component.h"
#include "engine/list.h"
#include "engine/math.h"

class DragMask;
struct Box;
class TutorialFuncBase;
class TutorialSpot;

struct TutorialTip {
  // A normal tip covers the screen but for what it points at; an upright one doesn't turn towards the middle. Under a
  // static one the screen stays usable.
  enum class Form { Normal, Upright, Static };
  enum class Then {
    Next,    // the next tip shows at once
    Screen,  // when a screen has opened
    Answer,  // when the feature has sent an event that is none of a screen, such as an answer's arrival
    Finish,  // the step is over
    Wait,    // the script itself goes on
  };
  enum class Reports { Never, OnClick, OnAnswer };  // when the server is told that the step is done

  // What the tip points at. Until that is there the tip waits, so this may follow null references and look for a
  // missing row.
  std::function<Object*()> at;
  std::function<void()> click;
  Then then = Then::Next;
  Form form = Form::Normal;
  Reports reports = Reports::Never;
  bool is_told = true;            // the server is told when the tip shows
  std::function<void()> leave{};  // after the step's end, so that the lobby finds the next one due
  // The player drags it from there to what the tip points at, and the feature's event goes on to the next tip.
  std::function<Object*()> drag_from{};
  std::function<bool()> unless{};  // the tip is passed over while this holds
  int32_t login_step = 0;          // of the analytics, reached by the click

  bool OnlyExplains() const;  // nothing has to be pressed, so that a press anywhere goes on
};

// The rows of one step, found by name.
class TutorialTips {
 public:
  TutorialTips(const char* name, std::vector<TutorialTip> tips);
  static const std::vector<TutorialTip>* Find(std::string_view name);
};

class TutorialFuncBase : public Component {
 public:
  virtual void OnStart();
  virtual void OnEvent(int index);
  virtual void CloseAll();
  virtual void OnStepClick();         // runs the tip's click in the next frame
  virtual void OnSpecialStepClick();  // only goes on to the next tip

  void ShowTip();  // in its row's form
  void ShowTip(bool isNormal, bool isWordPos, bool isAutoRotate);
  void CloseTip();
  void InvokeShowTip(float fTime);
  // The hand runs from one point to the other, in the script's own space, and both are marked.
  void ShowHandTip(Vector2 startPos, Vector2 targetPos, bool isWordPos);
  void InitHandTipFix(Vector2 pos);
  void CloseHandTip();
  virtual void GiveUp();    // the step can't go on
  bool HasToldAll() const;  // its last words show, and leave the screen usable

  void Update() override;
  void LateUpdate() override;

  std::string steps;  // the name of its rows
  Live<Object> maskObj;
  Live<DragMask> dragMask;
  Live<Object> tipOriginal;
  List<Live<Object>> tipTranList;  // the anchors by tip; the first child of each lies on what the tip points at
  int curIndex = 0;
  bool isWaitingLoading = false;
  bool isWaitingBattle = false;  // the step has sent the player into a battle

 protected:
  // Whether what it waits for may still come. Else the step is set aside after a while.
  virtual bool IsUnderWay() const;

 private:
  const TutorialTip& Tip(int index) const;
  Object* Anchor() const;  // of the current tip
  void RunClick();
  std::vector<Box> PlacesToSpare(const TutorialSpot& spot) const;
  void ShowFoundTip();
  bool PointAt();      // moves the anchor to its target; false while that isn't there
  void ShowDragWay();  // again when one of the two places has moved

  bool m_isWaitingAnswer = false;
  bool m_isShown = false, m_isSought = false;  // the current tip; and whether its target is still looked for
  bool m_holds = false;                        // the player holds something
  bool m_isNormal = true, m_isAutoRotate = true;
  std::pair<Vector2, Vector2> m_dragWay;
  float m_idle = 0;  // seconds without a tip and with nothing under way
};
