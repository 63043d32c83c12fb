/*
 * Runs the screen on which a new hero enters, and its buttons. HeroShowBase fills the panel and
 * plays an entrance chosen by rarity: blocks and stripes slide in, the rarity mark shrinks into
 * place, then the stars pop up. HeroShowCanvas handles confirm, skip, score and snapshot; apart
 * from skip, these do nothing while the opening video is shown. Closing goes through
 * HeroShowPanel, which owns the screen.
 */
#include "features/shop/draws/hero_show_canvas.h"

#include <cmath>
#include <filesystem>

#include "boot/resources/sprite_mgr.h"
#include "engine/draw.h"
#include "engine/files.h"
#include "engine/routine_value.h"
#include "engine/text.h"
#include "engine/tween.h"
#include "engine/video_player.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/shop/draws/hero_show_panel.h"
#include "foundation/debug_output.h"
#include "net/protocol/common.h"
#include "tables/hero_drawings.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/message_box_mgr.h"

namespace {

// These values are indices into m_sliding, so their order must match the order of that list.
enum SlidingPart { kLeftBlock, kRightBlock, kStripe0, kStripe1, kStripe2, kStripe3 };

struct RevealEntrance {
  struct Step {
    List<SlidingPart> parts;
    // The slide lasts `seconds`, and the next step begins after `wait`. A wait shorter than the
    // slide lets the steps overlap, as with 0.5 and 0.4 for the left block of "S".
    float seconds, wait;
  };
  const char* mark;
  Color color;
  float mark_scale;
  List<Step> steps;
};

const RevealEntrance& EntranceOf(uint32_t rarity) {
  static const RevealEntrance::Step both_blocks{{kLeftBlock, kRightBlock}, 0.5f, 0.5f};
  static const RevealEntrance entrances[] = {
      {"C", {0.36f, 0.42f, 0.49f, 0.9f}, 0.9f, {both_blocks}},
      {"B", {0.25f, 0.50f, 0.37f, 0.9f}, 0.8f, {both_blocks}},
      {"A", {0.24f, 0.43f, 0.65f, 0.9f}, 0.9f, {both_blocks}},
      {"S",
       {0.48f, 0.33f, 0.66f, 0.9f},
       0.9f,
       {{{kLeftBlock}, 0.5f, 0.4f},
        {{kStripe0}, 0.2f, 0.1f},
        {{kStripe1, kStripe2}, 0.2f, 0.1f},
        {{kStripe3}, 0.2f, 1}}},
      {"EX",
       {0.69f, 0.48f, 0.17f, 0.9f},
       0.9f,
       {{{kLeftBlock}, 0.5f, 0.3f}, {{kStripe1}, 0.2f, 0.1f}, {{kStripe2}, 0.2f, 0.3f}}},
  };
  // Rarities count from 1. The clamp keeps others inside the table: 0 gives "C", and 7 gives "EX".
  return entrances[std::clamp<size_t>(rarity, 1, std::size(entrances)) - 1];
}

// Blends the four pixels around a point, with u and v from 0 to 1. In a picture 101 wide, u =
// 0.255 gives x = 25.5, so columns 25 and 26 count half each. At the right and bottom edges the
// neighbour is the edge pixel itself, which keeps the reads inside.
uint32_t BilinearSample(const Picture& picture, float u, float v) {
  const float x = u * float(picture.width - 1), y = v * float(picture.height - 1);
  const int left = int(x), top = int(y);
  const int right = std::min(left + 1, picture.width - 1), bottom = std::min(top + 1, picture.height - 1);
  // The result is opaque whatever the source holds; the loop fills in just the three colour bytes.
  uint32_t pixel = 0xff000000;
  for (int shift : {0, 8, 16}) {
    auto along = [&](int row) {
      return std::lerp(float(picture.At(left, row) >> shift & 255), float(picture.At(right, row) >> shift & 255),
                       x - float(left));
    };
    pixel |= uint32_t(std::lround(std::lerp(along(top), along(bottom), y - float(top)))) << shift;
  }
  return pixel;
}

Picture ProduceScaleTexture(const Picture& source, int width, int height) {
  Picture small{width, height, {}};
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      small.pixels.push_back(BilinearSample(source, float(x) / float(width), float(y) / float(height)));
  return small;
}

}  // namespace

void HeroShowBase::Show(const HeroStaticData& hero, uint32_t stars) {
  object()->SetActive(true);
  auto drawing =
      HeroDrawingStaticDataSingleton::Instance()->GetDrawingSingleDataByHeroInfo(hero.m_uiID, 0, 0, DrawingType::Gacha);
  SetShown(HeroDrawing, bool(drawing));
  if (drawing) SpriteMgr::UpdateDrawingTransform(HeroDrawing, nullptr, *drawing);
  SetText(m_tHeroName, hero.m_strDisplayName);
  SetText(m_tCVName, CutCharacters(hero.m_sCV, 2));  // the table's names begin with a mark
  // This comes before the animation, since DoCalcStar() enlarges just the stars that are active.
  ShowFirst(m_goHeroStarList, stars);
  // An entrance that is still running would go on moving the same parts, so it is stopped first.
  StopRoutines();
  StartRoutine(DoAnimation(hero.m_uiRarity));
}

// The waits add up to the moment when the mark appears: 0.4 + 0.1 + 0.1 + 1 = 1.6 seconds for "S",
// 0.7 for "EX" and 0.5 for the others. The stars follow one second later.
Routine HeroShowBase::DoAnimation(uint32_t rarity) {
  constexpr float off_screen = 2400;
  const RevealEntrance& entrance = EntranceOf(rarity);
  // Switching the effect off and on again makes it start afresh when the panel is reused.
  SetShown(m_goEffect, false);
  SetShown(m_goEffect, true);
  SetShown(m_goRarityIcon, false);
  for (auto& star : m_goHeroStarList) star->SetLocalScale({0, 0, 1});
  for (size_t part = 0; part < m_sliding.size(); ++part) {
    // The left block waits on the left and the rest on the right. Parts that the entrance doesn't
    // name stay out there, such as the right block for "S" and "EX".
    m_sliding[part]->object()->SetAnchoredPosition({part == kLeftBlock ? -off_screen : off_screen, 0});
    if (part <= kRightBlock) m_sliding[part]->SetColor(entrance.color);
  }
  for (const RevealEntrance::Step& step : entrance.steps) {
    for (SlidingPart part : step.parts)
      Tween::MoveX(m_sliding[part]->object(), 0, step.seconds, Tween::Space::Anchored).Ease(Ease::Linear);
    co_await Seconds{step.wait};
  }
  SetText(m_goRarityIcon, entrance.mark);
  SetShown(m_goRarityIcon, true);
  m_goRarityIcon->object()->SetLocalScale({3, 3, 1});
  Tween::Scale(m_goRarityIcon->object(), {entrance.mark_scale, entrance.mark_scale, 1}, 0.2f).Ease(Ease::Linear);
  co_await Seconds{1};
  DoCalcStar();
}

// The stars grow one after another at 0.1 seconds each, so five take half a second.
void HeroShowBase::DoCalcStar() {
  Sequence stars(this);
  for (auto& star : m_goHeroStarList)
    if (star->IsActiveSelf()) stars.Append(Tween::Scale(star, 1, 0.1f).Ease(Ease::OutElastic));
}

// The player's object doubles as the flag: HeroShowPanel shows it in PlayInit() and hides it in
// Init().
bool HeroShowCanvas::IsVideoShown() const { return m_MediaPlayerCtrl->object()->IsActiveSelf(); }

void HeroShowCanvas::OnOKClick() {
  if (IsVideoShown()) return;
  HeroShowPanel::Instance()->DestroyCanvas();
  if (auto details = UI_DetailPanel::Instance()) SetShown(details->tempDisabledPanel, true);
}

void HeroShowCanvas::OnSkipClick() {
  // Leaves word for the draw's result manager, which may not exist when the hero was revealed from
  // elsewhere.
  if (auto results = GachaResultMgr::Instance()) results->skipHeroShow = true;
  // The video must be hidden first, or OnOKClick() would return without closing anything.
  SetShown(m_MediaPlayerCtrl, false);
  OnOKClick();
}

void HeroShowCanvas::OnScoreClick() {
  constexpr int score_box = 15;
  // This platform has no store whose page the confirmation could open.
  if (!IsVideoShown()) MessageBoxMgr::Instance()->Show(score_box);
}

void HeroShowCanvas::OnSnapShotClick() {
  if (!IsVideoShown() && !screenLocked) StartRoutine(SnapShotAsync());
}

Routine HeroShowCanvas::SnapShotAsync() {
  screenLocked = true;
  // The picture is taken once the frame has been drawn completely.
  co_await EndOfFrame{};
  const Picture screen = TakePicture();
  co_await NextFrame{};
  // The lock ends before the files are written. Nothing below waits, so the rest runs in one go.
  screenLocked = false;
  const std::string whole = DataFolder() + "/Screenshot.png", small = DataFolder() + "/ScaleText.png";
  std::filesystem::create_directories(DataFolder());
  SavePicture(screen, whole);
  // The size is read from the file on disk, so this has to follow the saving. The division drops
  // the remainder: 2047 bytes count as 1kb.
  DebugOutput::Log(Format("Screenshot saved: {0} {1}kb----------", whole, std::filesystem::file_size(whole) / 1024));
  SavePicture(ProduceScaleTexture(screen, 112, 54), small);
  DebugOutput::Log(Format("length:{0}kb", std::filesystem::file_size(small) / 1024));
}

void HeroGachaShow::UpdateData(Ref<Protocol::DBHeroInfo> hero) {
  heroIcon->Init(hero->heroId, hero, HeroIconLook::Plain);
}

MEMBERS(HeroShowBase, Component, HeroDrawing, m_tHeroName, m_tCVName, m_goHeroStarList, m_goEffect, m_goRarityIcon,
        m_sliding, Show, DoAnimation, DoCalcStar)
MEMBERS(HeroShowCanvas, Component, heroShow, m_tf_BGEffect, m_tf_TopEffect, rarityBG, closeClickMask, skipBtnObj,
        scoreBtnObj, shareBtnObj, m_MediaPlayerCtrl, deltaTime, screenLocked, OnOKClick, OnSkipClick, OnScoreClick,
        OnSnapShotClick, SnapShotAsync)
MEMBERS(HeroGachaShow, Component, countText, levelUpObject, heroIcon, UpdateData)
