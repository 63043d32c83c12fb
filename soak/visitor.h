// Plays the whole program by chance against the practice servers, without a display, and collects its faults.
// soak/README.md describes what it does and what counts as a fault.
#pragma once

#include "engine/world.h"
#include "soak/choices.h"
#include "soak/display_watch.h"
#include "soak/inspector.h"
#include "soak/log_watch.h"
#include "soak/press_watch.h"
#include "soak/screen_watch.h"
#include "soak/state_watch.h"

struct VisitOptions {
  uint32_t seed = 1;
  std::string account = "player";
  List<std::string> scripts;  // run on the server after the first login
  List<std::string> from;     // the only lobby controls to use, by a part of their label or operation
  List<std::string> focus;    // screens to prefer, by a part of their name
  List<std::string> ignored;  // parts of faults that are known
  bool refusing = false;
  bool slow = false;
  bool prints_log = false;
  std::string pictures;  // a folder for a picture of each new screen and each fault
};

class Visitor {
 public:
  // Starts the program and signs in.
  explicit Visitor(VisitOptions options);
  ~Visitor();

  // So many choices, and then back to the lobby. Ends early at a fault that it can't get past.
  void Wander(int presses);

  bool GoesOn() const;  // it is neither stuck nor tired of faults
  // Notes what is wrong on the screen now, and in the log since the last look.
  void Inspect();
  void Excuse();                 // warnings and errors of the next seconds come from a line that is being cut
  void Note(std::string fault);  // with its picture

  const List<Choice>& choices() const { return m_choices; }  // of this moment
  void Press(const Choice& choice);                          // once, and nothing else
  bool SignInAnew();                                         // and back to the lobby; false when he is stuck

  Report& report() { return m_report; }
  PracticeServer& server() { return m_server; }
  // What was covered, and the screens that were never seen.
  std::string Summary() const;

 private:
  void Step();
  void SkipDay();
  void HaveWhim();
  void Fight();
  void Do(const Choice& choice);
  void CrossWithAnother(const Choice& choice);
  void SignIn();
  void SignOut();
  void Settle();
  void AwaitQuiet();
  void AwaitChoices();
  void CheckState();
  void Misbehave();  // lets the server, if the options say so
  bool HasServerMisbehaved();
  void StartOver(std::string fault);
  void GiveUp(std::string fault);
  void PictureFaults();
  void SavePictureAs(const std::string& name) const;
  void OnRequest(const std::string& name);

  VisitOptions m_options;
  std::mt19937 m_chance;
  Report m_report;
  LogWatch m_log;
  World m_world;
  PracticeServer& m_server;
  StateWatch m_state;
  Inspector m_inspector;
  ScreenWatch& m_screens;
  Explorer m_explorer{m_chance};
  PressWatch m_press_watch{m_report};
  DisplayWatch m_display_watch{*this};

  List<Choice> m_choices;  // of this moment
  bool m_is_home = false, m_is_stuck = false, m_has_logged_in = false;
  bool m_is_impatient = false;  // goes on as soon as something can be pressed
  int m_restarts = 0;
  bool m_has_sent = false;                // since the last comparison
  int m_last_home = 0, m_last_night = 0;  // steps
  std::set<std::string> m_requests;
  std::map<std::string, std::string> m_mischief;  // the server's counts
  double m_excused_until = -1;                    // unscaled time
  size_t m_faults_pictured = 0;
};
