/*
 * Draws the pictures of a dialogue: a base picture that can shake, fade and change its light, a
 * slot that joins a role's drawing with a face, and a background that moves and fills the window.
 * The dialogue screen passes ids, which are looked up in the tables here; an id without a row is
 * logged. Running tweens are ended before a picture is changed, because they would go on writing
 * to the same colour, place or scale.
 */
#include "ui/dialogue/dialog_picture.h"

#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/log.h"
#include "engine/material.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "tables/hero_drawings.h"
#include "ui/fill.h"

namespace {

using Folder = ProjectFolderDefine;

constexpr Color kWhite{1, 1, 1, 1}, kGrey{0.5f, 0.5f, 0.5f, 1}, kBlack{0, 0, 0, 1};

}  // namespace

Ref<Sprite> DialogPicture::Load(const std::string& path) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path);
}

void DialogPicture::Shake(Object* target, const std::string& id, Tween& tween) {
  // Brings a running shake to its end, so that the next one doesn't start from a displaced
  // position. An empty id does only this.
  tween.Finish();
  if (id.empty()) return;
  auto shake = DialogEffectStaticDataSingleton::Instance()->GetShakeStaticData(id);
  if (!shake) return WriteLog(LogLevel::Error, "DialogCanvas Shake null == data : " + id);
  // A time of 0 or less starts nothing. The vibrato loses its fraction: 10.7 becomes 10.
  if (shake->m_fTime > 0)
    tween = Tween::Shake(target, shake->m_fTime, shake->m_vStrength, int(shake->m_fVibrato), shake->m_fRandomness);
}

void DialogPicture::StartShake(const std::string& id) { Shake(object(), id, m_TweenerShake); }

void DialogPicture::Light(bool lit) {
  // Otherwise a fade still under way would overwrite the colour set here.
  m_TweenerColor.Stop();
  SetColor(lit ? kWhite : kGrey);
}

// A new picture that is to be lit goes from grey to white over m_fImgFadeTime; the others are grey
// at once.
void DialogPicture::Enter(bool lights_up) { lights_up ? Fade(kGrey, kWhite, m_fImgFadeTime) : Light(false); }

void DialogPicture::Fade(Color from, Color to, float seconds) {
  m_TweenerColor.Stop();
  SetColor(from);
  m_TweenerColor = Tween::Color(this, to, seconds);
}

void DialogPicture::InitImgByShaderType(const std::string& material) {
  // Drops the previous role's material first, so none is left if the new one is empty or can't be
  // loaded.
  SetMaterial(nullptr);
  if (material.empty()) return;
  if (Ref<Material> shared = LoadAsset<Material>("Materials/" + material + ".mat"))
    SetMaterial(New<Material>(*shared));
  else
    WriteLog(LogLevel::Error, "DialogCanvas InitImgByShaderType null == matPrefab : " + material);
}

void DialogRoleSlot::Init() {
  SetShown(this, false);
  SetShown(m_ImgRole, true);
  SetShown(m_ImgRoleFace, false);
}

void DialogRoleSlot::ShowRole(const std::string& role_id, const std::string& shake_id, Speaker speaker) {
  // Each way out before the slot is shown again leaves it hidden, so a role that isn't in the line
  // disappears.
  SetShown(this, false);
  auto role = DialogEffectStaticDataSingleton::Instance()->GetRoleStaticData(role_id);
  if (!role) return;
  auto drawing = HeroDrawingStaticDataSingleton::Instance()->GetDrawingSingleDataByDrawingSetID(
      role->m_uiDrawingId, role->m_uiDrawingIndex, DrawingType::Dialog);
  if (!drawing) {
    Complain(Format("DialogCanvas ShowRole{0} null == dsd.", m_eSide == Speaker::RoleLeft ? "Left" : "Right"));
    return Complain(Format("DrawingId : {0} DrawingIndex : {1}", role->m_uiDrawingId, role->m_uiDrawingIndex));
  }
  SetShown(this, true);
  m_ImgRole->m_TweenerShake.Finish();  // a shake that ends later would move the new drawing to the old one's place

  std::string path = Folder::m_strDrawing + drawing->m_sFileName + ".png";
  bool is_new = std::exchange(m_ImgRole->m_strRes, path) != path, speaks = speaker == m_eSide;
  if (is_new) SpriteMgr::UpdateDrawingTransform(m_ImgRole, nullptr, *drawing);
  // A new drawing also lights up while the player speaks, whereas one that was there before is lit
  // only when it speaks itself. A role on the left that comes in on a player's line thus fades to
  // white, and turns grey if the player's next line keeps it.
  for (DialogPicture* part : {m_ImgRole.get(), m_ImgRoleFace.get()})
    is_new ? part->Enter(speaks || speaker == Speaker::Player) : part->Light(speaks);
  ShowFace(*role);
  m_ImgRole->InitImgByShaderType(role->m_strMat);
  m_ImgRole->StartShake(shake_id);
  // The last sibling is drawn on top, so the speaker covers the other role where the two overlap.
  if (speaks) object()->SetAsLastSibling();
}

// The set and the index must exist, as the offset is read without a test. ShowRole comes here only
// after it has found a drawing by the same two values.
void DialogRoleSlot::ShowFace(const DialogRoleStaticData& role) {
  Ref<Sprite> face;
  if (!role.m_strFace.empty()) face = DialogPicture::Load(Folder::m_strDialog + role.m_strFace + ".png");
  SetShown(m_ImgRoleFace, face != nullptr);
  if (!face) return;
  auto drawings = HeroDrawingStaticDataSingleton::Instance()->GetStaticDataByDrawingSetID(role.m_uiDrawingId);
  m_ImgRoleFace->SetSprite(face);
  m_ImgRoleFace->SetNaturalSize();
  m_ImgRoleFace->object()->SetAnchoredPosition(drawings->m_lDrawingDataList[role.m_uiDrawingIndex].m_vOffset);
}

void DialogRoleSlot::Complain(const std::string& text) const {
  m_eSide == Speaker::RoleLeft ? DebugOutput::LogError(text) : WriteLog(LogLevel::Error, text);
}

bool DialogRoleSlot::IsShown() const { return object()->IsActiveSelf(); }

// By its anchors, so that it follows the window.
void DialogRoleSlot::StandAt(float share) {
  RectPlace place = object()->rect();
  // Equal anchors give a point and not a span: 0.25 is a quarter of the parent's width from its
  // left edge.
  place.anchor_min.x = place.anchor_max.x = share;
  object()->SetRect(place);
}

void DialogScene::Clear() {
  SetShown(this, false);
  // Without this, asking for the same background again would return early in ShowBGImg and leave
  // it hidden.
  m_strCurBGName.clear();
}

void DialogScene::ShowBGEffect(const std::string& id) {
  auto row = DialogEffectStaticDataSingleton::Instance()->GetBGStaticData(id);
  if (!row) return WriteLog(LogLevel::Error, "DialogCanvas ShowBGEffect null == data : " + id);
  // Comes before the motion, which works out its path from the size that the new picture gets
  // here.
  ShowBGImg(row->m_strRes);
  m_TweenerImgSceneScale.Finish();
  m_TweenerImgScenePos.Finish();
  // Undoes what the last motion left behind. The tweens above must have ended, or they would move
  // the picture away again.
  object()->SetLocalScale({1, 1, 1});
  object()->SetLocalPosition({});
  InitImgByShaderType(row->m_strMat);
  StartMotion(*row);

  // The effect of the previous background is a child of this object and goes even if the new one
  // has none.
  object()->DestroyChildren();
  if (row->m_strEffect.empty()) return;
  std::string path = Folder::m_strDialogPrefab + row->m_strEffect + kTemplateExtension;
  if (Ref<Template> effect = LoadTemplate(path))
    effect->Make(object())->SetLocalPosition({});
  else
    WriteLog(LogLevel::Error, "DialogCanvas ShowBGEffect null == goPrefab : " + path);
}

void DialogScene::ShowBGImg(const std::string& name) {
  if (name.empty()) return Clear();
  if (name == m_strCurBGName) return;
  std::string path = Folder::m_strDialog + name + ".jpg";
  Ref<Sprite> picture = Load(path);
  // The old picture and its name stay, so the same name is tried again next time.
  if (!picture) return WriteLog(LogLevel::Error, "DialogCanvas ShowBGImg null == sp : " + path);
  SetSprite(picture);
  SetShown(this, true);
  m_strCurBGName = name;
  Cover();
}

void DialogScene::StartMotion(const DialogBGStaticData& row) {
  using Motion = DialogBGStaticData::eType;
  Object* picture = object();
  switch (row.m_eType) {
    case Motion::Scale:
      picture->SetLocalScale({row.m_fParam1, row.m_fParam1, row.m_fParam1});
      m_TweenerImgSceneScale = Tween::Scale(picture, row.m_fParam2, row.m_fTime);
      break;
    case Motion::MoveRight:
    case Motion::MoveLeft: {
      // Half of what sticks out of the parent. A picture 1500 wide in a parent of 1000 gives 250:
      // MoveRight goes from -250 to 250 and MoveLeft from 250 to -250, so a centred picture
      // reaches its own edge at both ends but never shows a gap.
      float end = (picture->Size().x - picture->parent()->Size().x) / (row.m_eType == Motion::MoveRight ? 2 : -2);
      picture->SetLocalPosition({-end, 0, 0});
      m_TweenerImgScenePos = Tween::MoveX(picture, end, row.m_fTime);
      break;
    }
    case Motion::FadeIn:
      return Fade(kBlack, kWhite, row.m_fTime);
    case Motion::FadeOut:
      return Fade(kWhite, kBlack, row.m_fTime);
    case Motion::None:
      break;
  }
}

void DialogScene::Cover() {
  if (!m_sprite) return;
  Vector2 least = object()->parent()->Size() * m_overhang, own = m_sprite->size();
  // The larger factor covers both directions without distorting the picture: to fill 1200 by 600,
  // a sprite of 400 by 300 has the factors 3 and 2 and becomes 1200 by 900. The smaller one would
  // leave a gap.
  object()->SetLengths(own * std::max(least.x / own.x, least.y / own.y));
}

// Repeated so that the picture still covers its parent after the window changes its size. It sets
// only the lengths and so doesn't disturb a running scale or move.
void DialogScene::LateUpdate() { Cover(); }

MEMBERS(DialogPicture, Image, m_fImgFadeTime, m_strRes, Light, Enter, Fade, InitImgByShaderType, StartShake)
MEMBERS(DialogRoleSlot, Component, m_eSide, m_ImgRole, m_ImgRoleFace, Init, ShowRole, IsShown, StandAt)
MEMBERS(DialogScene, DialogPicture, m_overhang, m_strCurBGName, Clear, ShowBGEffect)
