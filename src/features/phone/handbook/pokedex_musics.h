// The game's songs, of which one at a time is played.
#pragma once

#include "features/phone/handbook/handbook_page.h"

class Button;
class Image;
class Slider;
class Text;
struct HandBookMusicInfoStaticData;

class PokedexMusicItem : public Component {
 public:
  void Init(std::string_view title, std::string_view song, std::string_view lyric, std::string address,
            const std::string& background);
  void OnClickPlayBtn();
  void OnClickPauseBtn();
  void OnClickStopBtn();
  // Of the bar, which seeks.
  void OnDragStartSlider();
  void OnDragTimeEndSlider();
  void OnClickSlider();

  void ShowPlayingUI(bool show);
  void SetProgress(float playingTime, float totalTime);  // in seconds
  static std::string ConvertTime(float time);            // "03:07"
  void ResetUI();

  Live<Text> txtTitle, txtSong, txtLyric, txtTimeAll, txtTimePlay;
  Live<Image> imgBg;
  Live<Object> objPlay, objPause, objShowSilder;
  Live<Button> btnStop;
  Live<Slider> timeSlider;
  std::string strSongAddress;
};

class CanvasPokedexMusics : public HandbookScreen {
 public:
  void Fill();

  Live<Object> objMusicItem;
  Live<Text> txtCount;
  uint32_t count = 0;
};

class PokedexMusicEvent : public Component {
 public:
  void OnClickBack();
};

class PokedexMusicMgr : public HandbookPanelOf<PokedexMusicMgr, CanvasPokedexMusics, HandbookPage> {
 public:
  static constexpr const char* kScreen = "PokedexMusics";

  void PlayMusic(PokedexMusicItem* item);  // from its start, or from where it was paused
  void PauseMusic(PokedexMusicItem* item);
  void StopMusic(PokedexMusicItem* item);
  void HoldBar();                                         // it doesn't follow the song until the next jump is done
  void JumpTimePlay(PokedexMusicItem* item, float time);  // a fraction of its length
  void EventOnPlayCompleted();
  void Exit() override;
  void Update() override;
  void OnDestroy() override;

  Live<PokedexMusicItem> curItem;  // playing or paused
  bool isPlaying = false;
  bool isDraging = false;

 protected:
  Routine Build() override;

 private:
  void Play(float position);
  Routine Seek(float position);

  std::string m_song;  // of the current item, or empty
  RoutineHandle m_seek;
};
