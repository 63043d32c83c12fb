// The jigsaw: three missions uncover one of nine pieces, and the whole picture earns a card.
#pragma once

#include "engine/tween.h"
#include "features/activities/activity_panel.h"
#include "tables/table.h"

namespace Protocol {
struct JigsawInfo;
}

class Image;
class Text;
class UI_ItemLobbyShowNew;
class UI_ScrollRightPopup;
struct PuzzleEventInfoStaticData;

enum class PieceState { Lock, CanUnlock, Unlocked };

class JigsawItem : public Component {
 public:
  void InitItem(PieceState state, int32_t num);
  void DoScaleAnim();
  void StopAnim();
  void OnClickGetPiece();

  Live<Text> txtNo;
  Live<Object> txt;  // marks the next piece
  Live<Object> objLocked, objCanUnlocked, objFrame;
  PieceState pieceState{};
  Tween mainSeq;
};

class JigsawMission : public Component {
 public:
  void InitItem(uint32_t taskId, int32_t index);
  void OnClickItem();

  Live<Text> txtMission, txtProgress;
  Live<UI_ItemLobbyShowNew> item;
  Live<Object> objGotAward, objHint;
  uint32_t taskId = 0;
  bool missionCom = false, gotAwards = false;
};

class ScrollJigsawCanvas : public Component {
 public:
  void LoadUI();  // the screen stays hidden until there is a state to show
  void InitLimitTime();
  void InitHotUpdate(RowRef<PuzzleEventInfoStaticData> data);
  void InitMission();
  void InitPiece();
  bool CheckIfHavePuzzle();
  void OnClickScrollCard();  // also claims the card of a finished picture
  void ShowCard();

  List<Live<JigsawItem>> listJigsawItem;
  List<Live<JigsawMission>> listJigsawMission;
  Live<Text> txtLimitTime;
  Live<Image> img_bg, img_jigsaw;
  Live<Object> cardHint;
  Live<UI_ScrollRightPopup> curScrollPop;
  int32_t misFinshCount = 0;
};

class ScrollJigsawPanel : public ActivityPanel<ScrollJigsawPanel> {
 public:
  ScrollJigsawPanel();
  ~ScrollJigsawPanel() override;
  void Show(Ref<Protocol::JigsawInfo> info);  // null while the server hasn't told it yet
  void DestroyCanvas();
  void SendJigswaTaskAwardReq(uint32_t taskId);
  void SendJiaswaAwardReq();                            // the open missions, the piece and, with the last one, the card
  void Redraw(Ref<Protocol::JigsawInfo> info);          // of an open screen
  void JiaswaAwardRes(Ref<Protocol::JigsawInfo> info);  // a piece or the card

  OwnedScreen<ScrollJigsawCanvas> rootCanvas{"ScrollJigsaw", [this] { rootCanvas->LoadUI(); }};
  Ref<Protocol::JigsawInfo> jigsawInfo;
};
