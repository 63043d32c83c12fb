/*
 * Hangs a bar on each fighter's model and keeps it readable on the screen. HeroCommonInfoStatic
 * picks the bar by side and position, copies a new one where the slot is empty, and passes the
 * fighter to the panel, which attaches itself to the model's mount point and to the fighter. The
 * panel's Init without arguments reads name, colour, hit points and buffs. LateUpdate then places
 * the bar and its marks each frame, until ResetFriend or ResetEnemey takes the bars off the models
 * again.
 */
#include "battle/screen/bars/hero_common_info.h"

#include "battle/logic/battle_define.h"
#include "battle/screen/bars/battle_text.h"
#include "battle/screen/bars/buff_bar.h"
#include "battle/screen/bars/damage_hint.h"
#include "battle/screen/bars/energy_bar.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_card.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/menus/level_panels.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/screen.h"
#include "engine/template.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "tables/heroes.h"
#include "tables/npcs.h"
#include "tables/skills.h"

namespace {

constexpr float kTopRow = 136;  // the height of the screen's top row, which bars don't cover
constexpr float kWidestFloatingText = 400;
constexpr int kAfterCameras = 1000;

}  // namespace

void HeroCommonInfo::SetCanvas3D(Object* goRoot) {
  goRoot->SetParent(m_MountPoint);
  ChangeLayer(m_MountPoint, "Characters");
}

void HeroCommonInfo::ChangeLayer(Object* trans, const std::string& targetLayer) {
  BattleLogicStatic::InitLayerMask(trans, targetLayer);
}

MEMBERS(HeroCommonInfo, Component, m_MountPoint, SetCanvas3D, ChangeLayer)

void HeroCommonInfoPanel::Awake() {
  SetShown(m_DamageHintContainer, false);
  HideTalk();
  // FollowModel overwrites the scale and needs the original one as its factor.
  m_vInitScale = object()->LocalScale();
}

void HeroCommonInfoPanel::Init(const Ref<Hero>& hero) {
  if (!hero) return;
  // Detaches the bar from the fighter who had it, so that he no longer writes into it.
  if (m_Hero && m_Hero != hero && m_Hero->m_CommonInfoPanel.get() == this) m_Hero->SetCommonInfoPanel(nullptr);
  m_Hero = hero;
  HeroCommonInfo* mount = nullptr;
  if (Object* model = hero->GetEntity()) mount = model->Get<HeroCommonInfo>();
  if (!mount) return;
  object()->SetActive(true);
  mount->SetCanvas3D(object());
  hero->SetCommonInfoPanel(this);
  Show(true);
  HideTalk();
  // Drops a pending HideTalk, which would otherwise cut short the next words spoken in this bar.
  CancelInvoke();
  // Places the bar at once, so it isn't seen in a wrong place until the next LateUpdate.
  FollowModel();
}

void HeroCommonInfoPanel::Init() {
  if (!m_Hero) return;
  if (m_BattleTextContainer) m_BattleTextContainer->Init(m_Hero->IsFriend());
  uint32_t id = m_Hero->m_HeroAttr->heroId;
  // A generic lambda, because the two tables have rows of different types. It must run before
  // SetHp, which shows the main colour from m_eColor.
  auto take = [this](auto row) {
    SetName(row ? row->m_strDisplayName : "");
    m_eColor = row ? row->m_eColor : eColor::Red;
  };
  m_Hero->IsNpc() ? take(NpcRow(*m_Hero)) : take(HeroRow(id));
  SetHp(m_Hero->GetHp(), m_Hero->GetMaxHp());
  InitBuff();
  ShowTaunt(false);
  SetShown(m_ImageDefeat,
           m_Hero->IsEnemy() && m_Hero->IsNpc() && id == WinRequestDefeatStatic::Instance()->m_uiDefeatNpcId);
  SetShown(m_ImageNpc, m_Hero->IsFriend() && m_Hero->IsNpc());
}

// The placement depends on where the camera stands, so it has to run after the cameras have moved
// in the same frame.
int HeroCommonInfoPanel::Order() const { return kAfterCameras; }

void HeroCommonInfoPanel::LateUpdate() {
  if (!m_Hero) return;
  FollowModel();
  ShowAim();
}

// The canvas has no camera, so the bar is drawn where its world position lies in the plain view of the interface.
void HeroCommonInfoPanel::FollowModel() {
  Camera* camera = Camera::Main();
  Object& mount = *object()->parent();
  Vector3 around = mount.WorldScale();
  // The scale is a divisor below, so 0 has to be excluded.
  if (!camera || around.x == 0 || around.y == 0) return;
  float unit = ScrollOperationStatic::Instance()->object()->WorldScale().x;  // of the interface, in pixels
  Vector2 point = camera->ToScreen(mount.Position()).xy();
  // A fighter whose point lies outside the screen hasn't entered yet: his bar is hidden, not moved to the edge.
  m_Canvas->SetEnabled(point.x >= 0 && point.x <= float(Screen::Width()));
  float half = object()->Size().x * unit / 2;
  // Keeps the whole width on the screen: 1000 pixels with half = 60 allow 60 to 940. The inner max
  // keeps the upper bound from falling below the lower one, which std::clamp doesn't permit.
  point.x = std::clamp(point.x, half, std::max(half, float(Screen::Width()) - half));
  // With unit 1, a screen height of 1000 and a bar 64 high the point goes no higher than 800,
  // clear of the top row.
  point.y = std::min(point.y, float(Screen::Height()) - (kTopRow + object()->Size().y) * unit);
  // Remembered in pixels, because point turns into a world position on the next line.
  const float seen = point.x;
  point = Screen::ToWorld({std::round(point.x), std::round(point.y)});
  object()->SetPosition({point.x, point.y, mount.Position().z});
  // The bar is a child of the mount, so the mount's turn and scale are cancelled here. A mount
  // scaled by 2 halves the local scale, and a mirrored one, with -1, makes it negative, so texts
  // aren't mirrored.
  object()->SetLocalRotation(mount.Rotation().Inverse());
  object()->SetLocalScale({m_vInitScale.x * unit / around.x, m_vInitScale.y * unit / around.y, 1});

  // Speech and floating texts are wider than the bar: at the edge of the screen they move inwards.
  auto keep_on_screen = [&](Object& part, float width) {
    // room is how far the middle of the part may be from the middle of the screen. On 1000 pixels
    // a text 400 wide has room 300, so seen = 100 becomes 200, a shift of 100. A part wider than
    // the screen gets room 0 and is centred.
    float room = std::max(0.0f, float(Screen::Width()) - width * unit) / 2, middle = float(Screen::Width()) / 2;
    float x = std::clamp(seen, middle - room, middle + room) - seen;
    part.SetAnchoredPosition({x / unit, part.AnchoredPosition().y});
  };
  if (m_TalkContainer) keep_on_screen(*m_TalkContainer, m_TalkContainer->Size().x);
  if (m_BattleTextContainer) keep_on_screen(*m_BattleTextContainer->object(), kWidestFloatingText);
}

void HeroCommonInfoPanel::ShowAim() {
  SkillOperationStatic& skills = *SkillOperationStatic::Instance();
  bool by_skill = skills.CanHit(*m_Hero);
  SetShown(m_ActingMark, m_Hero == view::CurHero());
  SetShown(m_TargetMark, by_skill || ScrollOperationStatic::Instance()->CanHit(*m_Hero));
  if (!m_DamageHintContainer) return;
  // The order of the tests matters: m_CurSkillCard is followed after CanHit has accepted the
  // fighter.
  bool hurts = by_skill && m_Hero->m_bSelected && m_Hero->IsEnemy() &&
               SkillRow(skills.m_CurSkillCard->GetSkillId())->m_eDamageType != eDamageType::None;
  // Acts on changes alone, so the damage is worked out when the hint appears, not in each frame.
  if (hurts == m_DamageHintContainer->IsActiveSelf()) return;
  // Hiding goes straight to SwapInDamageHint, since ShowDamageHint does nothing without a current
  // card.
  hurts ? ShowDamageHint(true, view::CurHero(), m_Hero) : SwapInDamageHint(false);
}

// Asking for the bar of a dead fighter, or of none, leaves it transparent.
void HeroCommonInfoPanel::Show(bool bShow) { m_CanvasGroup->m_alpha = bShow && m_Hero && !m_Hero->IsDead() ? 1 : 0; }

void HeroCommonInfoPanel::SetName(const std::string& strName) { SetText(m_HeroName, strName); }

void HeroCommonInfoPanel::SetHp(uint32_t uiValue, uint32_t uiMaxValue) {
  DebugOutput::Log(Format("SetHp {0}/{1}", uiValue, uiMaxValue));
  uint32_t before = m_HpBar->valueCurrent;
  m_HpBar->SetValue(uiValue, uiMaxValue);
  if (m_HpBar->valueCurrent != before) Show(true);  // a close-up hides all bars but those of the targets
  // Writes the value that the bar kept after capping: 12 of 10 reads 10/10.
  SetText(m_Hp, Format("{0}/{1}", m_HpBar->valueCurrent, uiMaxValue));
  ShowMainColor();
  ShowSecondColor();
}

void HeroCommonInfoPanel::InitBuff() {
  m_BuffContainerPanel->Init(m_Hero);
  ShowMainColor();
  ShowSecondColor();
}

void HeroCommonInfoPanel::ShowTaunt(bool bShow) { SetShown(m_TauntSelected, bShow); }

// The order has to follow eColor, whose number less one is the index.
List<Live<Image>> HeroCommonInfoPanel::ColorMarks() const {
  return {m_ImageRed, m_ImageGreen, m_ImageBlue, m_ImageWhite, m_ImageBlack};
}

void HeroCommonInfoPanel::ShowMainColor() {
  eColor color = m_Hero ? m_Hero->m_ReplaceColor() : eColor::None;
  // A replaced colour wins over the table's. A colour of number 0 wraps round to a huge index and
  // fails the size test, so no mark is chosen.
  size_t mark = size_t(color == eColor::None ? m_eColor : color) - 1;
  List<Live<Image>> marks = ColorMarks();
  SetShown(m_ColorContainer, mark < marks.size());
  ShowOne(marks, mark);
}

void HeroCommonInfoPanel::ShowSecondColor() {
  eColor color = m_Hero ? m_Hero->m_SecondColor() : eColor::None;
  SetShown(m_SecondBG, color != eColor::None);
  List<Live<Image>> marks = ColorMarks();
  if (size_t mark = size_t(color) - 1; mark < marks.size()) SetPicture(m_SecondPic, marks[mark]->sprite());
}

void HeroCommonInfoPanel::Show(BattleTextType type, int32_t iValue) {
  if (m_BattleTextContainer) m_BattleTextContainer->AddBattleTextInfo(type, iValue);
}

void HeroCommonInfoPanel::Show(const BuffShowBase& baseBuff) {
  if (m_BattleTextContainer) m_BattleTextContainer->AddBattleTextInfo(baseBuff);
}

void HeroCommonInfoPanel::ShowNote(const std::string& words) {
  if (m_BattleTextContainer) m_BattleTextContainer->AddNote(words);
}

// The hint and the buff icons are shown in turn, not together.
void HeroCommonInfoPanel::SwapInDamageHint(bool bShow) {
  m_DamageHintContainer->SetActive(bShow);
  m_BuffContainerPanel->Show(!bShow);
}

void HeroCommonInfoPanel::ShowDamageHint(bool bShow, const Ref<Hero>& curHero, const Ref<Hero>& targetHero) {
  const Live<SkillCard>& card = SkillOperationStatic::Instance()->m_CurSkillCard;
  if (!m_DamageHintContainer || !card) return;
  SwapInDamageHint(bShow);
  if (!bShow) return;
  DamageHintStatic& hint = *DamageHintStatic::Instance();
  // Has to come first: the two texts are read from the figures that it stores.
  hint.InitSkillDamageHint(card->GetSkillId(), curHero, targetHero);
  SetText(m_DamageText, hint.GetSkillDamageText());
  SetText(m_CriticalText, hint.GetSkillCriticalText());
}

void HeroCommonInfoPanel::ShowTalk(const std::string& strContent) {
  if (!m_TalkContainer || !m_TextTalk) return;
  m_TalkContainer->SetActive(true);
  m_TextTalk->SetText(strContent);
  Invoke(&HeroCommonInfoPanel::HideTalk, BattleDefine::sNpcTalkTime);
}

void HeroCommonInfoPanel::HideTalk() { SetShown(m_TalkContainer, false); }

void HeroCommonInfoPanel::PlayMagicEffect(const std::string& effectID) {
  // An effect without a template is skipped.
  if (Ref<Template> effect = LoadTemplate(ProjectFolderDefine::m_MagicText_Skill + effectID + kTemplateExtension))
    effect->Make(m_MagicBuffRoot);
}

MEMBERS(HeroCommonInfoPanel, Component, m_Hero, m_Canvas, m_CanvasGroup, m_BattleTextContainer, m_TauntSelected,
        m_TalkContainer, m_TextTalk, m_eColor, m_ColorContainer, m_ImageRed, m_ImageGreen, m_ImageBlue, m_ImageWhite,
        m_ImageBlack, m_SecondPic, m_SecondBG, m_HpBar, m_Hp, m_BuffContainerPanel, m_ImageDefeat, m_ImageNpc,
        m_HeroName, m_DamageHintContainer, m_DamageText, m_CriticalText, m_MagicBuffRoot, m_ActingMark, m_TargetMark,
        (Init, void()), (Show, void(bool)), SetName, SetHp, InitBuff, ShowTaunt, ShowMainColor, ShowSecondColor,
        ShowDamageHint, ShowTalk, HideTalk, PlayMagicEffect)

void HeroCommonInfoStatic::Awake() {
  SetInstance(this, false);
  ShowAll(false);
  // Both lists need at least one bar at this point, which is copied before a fighter uses it.
  m_friendOriginal = KeepOriginal(*m_ListFriendPanel[0]);
  m_enemyOriginal = KeepOriginal(*m_ListEnemyPanel[0]);
}

// A bar in use carries its fighter's texts and scale, so further bars are copied from one that is never used.
Object* HeroCommonInfoStatic::KeepOriginal(const HeroCommonInfoPanel& bar) {
  Object* original = Copy(*bar.object(), object());
  original->SetActive(false);
  return original;
}

List<Live<HeroCommonInfoPanel>>& HeroCommonInfoStatic::BarsOf(const Hero& hero) {
  return hero.IsFriend() ? m_ListFriendPanel : m_ListEnemyPanel;
}

void HeroCommonInfoStatic::InitAll() {
  for (uint32_t position = 0; position < BattleDefine::cMaxTeamFrontHeroCount; ++position)
    for (bool bFriend : {true, false}) Init(view::Logic().GetHeroByPos(bFriend, position));
}

void HeroCommonInfoStatic::Init(const Ref<Hero>& hero) {
  if (!hero) return;
  auto& bars = BarsOf(*hero);
  // A position past the list adds one slot at its end: with three bars, position 3 gives index 3.
  size_t index = std::min<size_t>(hero->GetPosition(), bars.size());
  if (index == bars.size()) bars.emplace_back();
  // The bar may have been destroyed together with the model that it was attached to.
  if (!bars[index]) {
    Object* bar = Copy(hero->IsFriend() ? *m_friendOriginal : *m_enemyOriginal, object());
    bar->SetActive(true);
    bars[index] = bar->Get<HeroCommonInfoPanel>();
  }
  bars[index]->Init(hero);
}

void HeroCommonInfoStatic::ShowAll(bool bShow) {
  ShowAllFriend(bShow);
  ShowAllEnemy(bShow);
}

void HeroCommonInfoStatic::ShowAllFriend(bool bShow) { ShowBars(m_ListFriendPanel, bShow); }

void HeroCommonInfoStatic::ShowAllEnemy(bool bShow) { ShowBars(m_ListEnemyPanel, bShow); }

void HeroCommonInfoStatic::ShowBars(const List<Live<HeroCommonInfoPanel>>& bars, bool bShow) {
  for (auto& bar : bars)
    if (bar) bar->Show(bShow);
}

void HeroCommonInfoStatic::Show(const Ref<Hero>& hero, bool bShow) {
  if (!hero) return;
  auto& bars = BarsOf(*hero);
  if (size_t index = hero->GetPosition(); index < bars.size() && bars[index]) bars[index]->Show(bShow);
}

void HeroCommonInfoStatic::ResetFriend() { TakeBack(m_ListFriendPanel); }

void HeroCommonInfoStatic::ResetEnemey() { TakeBack(m_ListEnemyPanel); }

void HeroCommonInfoStatic::TakeBack(const List<Live<HeroCommonInfoPanel>>& bars) {
  for (auto& bar : bars) {
    if (!bar) continue;
    bar->Show(false);
    // Without a fighter LateUpdate does nothing, so the bar rests until Init gives it a new one.
    bar->m_Hero = nullptr;
    bar->object()->SetActive(false);
    // Moves the bar out of the model, which would take it along when destroyed.
    bar->object()->SetParent(object());
  }
}

MEMBERS(HeroCommonInfoStatic, Component, m_ListFriendPanel, m_ListEnemyPanel, InitAll, Init, ShowAll, ShowAllFriend,
        ShowAllEnemy, Show, ResetFriend, ResetEnemey)
