// Reveals a hero that the player has just obtained. It needs nothing of the lobby, and works on any object.
#pragma once

#include "engine/routine.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DBHeroInfo;
}

class HeroShowCanvas;

class HeroShowPanel : public SingletonSmart<HeroShowPanel> {
 public:
  // Reads the record's heroId and starLevel. Ignored from a video opening until its screen is closed.
  void Show(Ref<Protocol::DBHeroInfo> dbh, bool offerSkip = false, bool askScore = false, bool withVideo = false);
  void Init();
  void PlayVideo();
  void DestroyCanvas();  // in the opening tutorial it starts that one's battle, and the screen stays until then
  void StopAudio();
  bool IsOpen() const;
  void Awake() override;

  Routine PlayInit();
  Routine ShowTutorialAsync();

  OwnedScreen<HeroShowCanvas> rootCanvas{"HeroInfo"};
  Ref<Protocol::DBHeroInfo> localDBH;
  std::string voice_key;  // the path of the voice that was played last
  bool showScorePopup = false;

 private:
  std::optional<RoutineHandle> DeltaIEnumerator;  // of the video opening
};
