/*
 * Plays effects, model animations and particles for inspection, from lists of asset paths read
 * from content. EffectPlayer shows a page of effects and moves index past what it has shown.
 * AnimatorPlayer shows one model, and its buttons load animations by a path derived from the
 * model's. ShowAllParticle shows the children of each effect in turn. Automatic play is a routine
 * in all three; the first two look at isPause between their waits.
 */
#include "devtools/viewers.h"

#include <chrono>

#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/stand_ins.h"
#include "engine/animator.h"
#include "engine/assets.h"
#include "engine/button.h"
#include "engine/camera.h"
#include "engine/drop_down.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "engine/timeline.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_controller.h"

namespace {

constexpr float kFastest = 10;

// A missing file is logged and counts as an empty list. Trimming comes before the test for
// emptiness, so blank entries, like one after a final separator, are dropped.
List<std::string> ReadList(std::string_view path, std::string_view separator) {
  List<std::string> entries;
  auto asset = Content().Load<TextAsset>(path);
  if (!asset) {
    DebugOutput::LogError("there is no " + std::string(path));
    return entries;
  }
  for (const std::string& entry : Split(asset->text, separator))
    if (std::string trimmed = Trim(entry); !trimmed.empty()) entries.push_back(trimmed);
  return entries;
}

// Lists name files as the editor does: "Assets/Resources/VFX/Fire.xml" is the asset "VFX/Fire".
std::string AssetPath(const std::string& path) {
  constexpr std::string_view folder = "Resources/";
  size_t start = path.find(folder);
  start = start == path.npos ? 0 : start + folder.size();
  return path.substr(start, path.find('.', start) - start);
}

std::string FileName(const std::string& path) {
  std::string name = path.substr(path.rfind('/') + 1);
  return name.substr(0, name.find('.'));
}

// "Human/Female/Witch/Green/Default" of "Heros/Jobs/Human/Female/Witch/Green/Default/Prefabs/JobNew".
std::string ModelName(const std::string& path) {
  constexpr std::string_view folder = "/Jobs/";
  const size_t start = path.find(folder);
  return start == path.npos ? path
                            : path.substr(start + folder.size(), path.rfind("/Prefabs/") - start - folder.size());
}

Object* MakeFrom(const std::string& path, Object* place) {
  Ref<Template> original = LoadTemplateOrStandIn(AssetPath(path));
  return original ? original->Make(place) : nullptr;
}

}  // namespace

void EffectPlayer::Start() {
  m_Texts.clear();
  for (auto* label : texts->AllBelow<Text>()) m_Texts.emplace_back(label);
  // Stops at the shorter of labels and places. Each label goes 100 units along the screen's y axis
  // from its place.
  for (size_t i = 0; i < m_Texts.size() && i < root->ChildCount(); ++i) {
    Vector2 place = ToScreen(root->Child(i)->Position(), Camera::Main());
    m_Texts[i]->object()->SetPosition(Screen::ToWorld(place + Vector2{0, 100}));
  }
  m_AssetPaths = ReadList("Config/EffectConfig", "\n");
  text->SetText(Format("0/{0}", m_AssetPaths.size()));
}

int32_t EffectPlayer::PageSize() const {
  int32_t wanted = ReadNumber<int32_t>(iFd->text()).value_or(0);
  // Unreadable and out-of-range input both mean MAX_NUMBER.
  return wanted >= 1 && wanted <= MAX_NUMBER ? wanted : MAX_NUMBER;
}

void EffectPlayer::Work(EState state) {
  switch (state) {
    case EState::None:
      return;
    case EState::Play:
      return ShowPage();
    case EState::Repeat:
      // index already points past the page shown. With pages of 10 and index at 30, this goes back
      // to 20 and shows the same page again.
      index = std::max(index - PageSize(), 0);
      return ShowPage();
    case EState::Play_Forword:
      // Two pages back: from 30 to 10, which shows the page before the present one.
      index = std::max(index - 2 * PageSize(), 0);
      return ShowPage();
    case EState::AutoPlay:
      isPause = false;
      // Pause only sets a flag, so the old routine may still be waiting; with isPause cleared it
      // would go on beside the new one.
      m_auto.Stop();
      m_auto = StartRoutine(PlayAll());
      return;
    case EState::Pause:
      isPause = true;
      return;
  }
}

void EffectPlayer::ShowPage() {
  for (const Live<Object>& shown : m_Cache) Destroy(shown.get());
  m_Cache.clear();
  int32_t count = std::min(PageSize(), int32_t(root->ChildCount()));
  // index advances with the slot even when an effect can't be made, so such an entry leaves its
  // place empty and doesn't hold up the list.
  for (int32_t slot = 0; slot < count && size_t(index) < m_AssetPaths.size(); ++slot, ++index) {
    const std::string& path = m_AssetPaths[size_t(index)];
    if (size_t(slot) < m_Texts.size()) m_Texts[size_t(slot)]->SetText(FileName(path));
    Object* effect = MakeFrom(path, root->Child(size_t(slot)));
    if (!effect) continue;
    effect->SetLocalScale({1, 1, 1});
    m_Cache.emplace_back(effect);
  }
  text->SetText(Format("{0}/{1}", index, m_AssetPaths.size()));
}

Routine EffectPlayer::PlayAll() {
  while (!isPause) {
    ShowPage();
    co_await Seconds{Auto_Intervine};
  }
}

void AnimatorPlayer::Start() {
  // OnDestroy puts this back, since SpeedUp changes the speed beyond this scene.
  if (auto time = TimeController::Instance()) m_speedBefore = time->m_fTimeScaleMultiple;
  m_AllPath = ReadList("Config/AnimatorConfig", "\n");
  List<std::string> names;
  // Names keep the order of m_AllPath, because Select takes the number of a model as an index into
  // it.
  for (const std::string& path : m_AllPath) names.push_back(ModelName(path));
  ui_DropDown->SetOptions(std::move(names));
  ui_Prefab->object()->SetActive(false);
  for (const std::string& path : ReadList("Config/AnimationTemplateConfig", "\n")) {
    Object* made = Copy(*ui_Prefab->object(), ui_Grid);
    made->SetName(FileName(path));
    made->SetActive(true);
    if (auto label = made->FirstBelow<Text>()) label->SetText(made->name());
    auto button = made->Get<Button>();
    // The size before the button is added is the button's own index, so this has to precede
    // emplace_back.
    button->m_click.Add(this, [this, number = int(m_Button.size())] { PlayAnimation(number); });
    m_Button.emplace_back(button);
  }
  if (!m_AllPath.empty()) ShowModel(0);
}

void AnimatorPlayer::Next() { ui_DropDown->SetValue(std::min(m_CurIndex + 1, int32_t(m_AllPath.size()) - 1)); }
void AnimatorPlayer::Last() { ui_DropDown->SetValue(std::max(m_CurIndex - 1, 0)); }
void AnimatorPlayer::Select(int model) { ShowModel(model); }

void AnimatorPlayer::ShowModel(int32_t index) {
  // The old model goes before the new one is known to load. After a failure both m_CurModel and
  // m_CurAnimator are null, and PlayAnimation stops at its test.
  Destroy(m_CurModel.get());
  m_CurIndex = index;
  m_CurModel = MakeFrom(m_AllPath[size_t(index)], ui_Point);
  m_CurAnimator = m_CurModel ? m_CurModel->FirstBelow<Animator>() : nullptr;
  if (!m_CurModel) return;
  if (auto model = m_CurModel->Get<HeroModel>(); model && model->m_strAssetPath.empty())
    DressStandIn(*model, AssetPath(m_AllPath[size_t(index)]));
  m_CurModel->SetLocalPosition({});
  Destroy(m_CurModel->FirstBelow<Timeline>());
}

void AnimatorPlayer::PlayAnimation(int number) {
  const std::string& name = m_Button[size_t(number)]->name();
  // Heros/Elf/Prefabs/JobNew and the button Run give Heros/Elf/Animation/Run.
  std::string path = Replace(AssetPath(m_AllPath[size_t(m_CurIndex)]), "Prefabs/JobNew", "Animation/") + name;
  auto start = std::chrono::steady_clock::now();
  Ref<AnimatorController> animation = LoadController(path);
  std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
  ui_TimeLoad->SetText(FixedText("耗时{0:F3}s", took.count()));
  if (!animation || !m_CurAnimator) return;
  m_CurAnimator->SetController(animation);
  ui_Name->SetText(name);
}

void AnimatorPlayer::SpeedUp() {
  // Unreadable input means 1; 25 becomes 10 and -2 becomes 0.
  const float speed = ReadNumber<float>(ui_Ifd->text()).value_or(1);
  if (auto time = TimeController::Instance()) time->SetMultiple(std::clamp(speed, 0.0f, kFastest));
}

// The other scenes go on at their own speed.
void AnimatorPlayer::OnDestroy() {
  if (auto time = TimeController::Instance()) time->SetMultiple(m_speedBefore);
}

void AnimatorPlayer::Auto() {
  isPause = !isPause;
  m_auto.Stop();
  // Started after a switch to pause too, and then it ends at its first check. After a resume it
  // begins again with the first animation of the current model.
  m_auto = StartRoutine(PlayAll());
}

Routine AnimatorPlayer::PlayAll() {
  for (int32_t model = m_CurIndex; size_t(model) < m_AllPath.size(); ++model) {
    for (size_t number = 0; number < m_Button.size(); ++number) {
      if (isPause) co_return;
      DebugOutput::Log(number);
      PlayAnimation(int(number));
      co_await Seconds{intervine};
    }
    // PlayAnimation uses m_CurIndex, not model, so the drop-down's change has to bring in the next
    // model before the loop goes on. On the last model, Next sets the same value again.
    Next();
  }
}

void ShowAllParticle::Test() {
  // Two runs at once would write to the same label by turns.
  StopRoutines();
  fileNameList = ReadList("tempParticle", ";");
  StartRoutine(PlayAll());
}

Routine ShowAllParticle::PlayAll() {
  for (std::string path : fileNameList) {
    DebugOutput::Log(path);
    Live<Object> effect = MakeFrom(path, m_place);
    if (!effect) continue;
    // All children are hidden first, so that the loop shows one at a time: three children take 15
    // seconds.
    for (Object* child : effect->children()) child->SetActive(false);
    for (size_t i = 0; i < effect->ChildCount(); ++i) {
      Live<Object> child = effect->Child(i);
      child->SetActive(true);
      Name(effect->name() + "___" + child->name());
      co_await Seconds{5};
      child->SetActive(false);
    }
    effect->SetActive(false);
  }
}

void ShowAllParticle::Name(std::string name) {
  fileName = std::move(name);
  m_label->SetText("CurrentParticle: " + fileName);
}

MEMBERS(EffectPlayer, Component, root, texts, m_Texts, index, iFd, text, m_AssetPaths, Auto_Intervine, isPause, Work)
MEMBERS(AnimatorPlayer, Component, m_AllPath, ui_DropDown, ui_Grid, ui_Prefab, ui_Point, ui_Ifd, ui_Name, ui_TimeLoad,
        m_CurAnimator, m_CurModel, m_CurIndex, m_Button, intervine, isPause, Next, Last, Select, PlayAnimation, SpeedUp,
        Auto)
MEMBERS(ShowAllParticle, Component, fileNameList, fileName, m_label, m_place, Test)
