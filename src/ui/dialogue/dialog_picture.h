// The pictures on a dialogue's stage.
#pragma once

#include "engine/graphic.h"
#include "engine/tween.h"
#include "tables/dialogue_effects.h"
#include "tables/dialogues.h"

// A picture that dims, lights up and shakes. A new motion ends the one of its kind before it.
class DialogPicture : public Image {
 public:
  static Ref<Sprite> Load(const std::string& path);
  // Plays a row of the shake table on any object; `tween` holds that object's previous shake and receives the new one.
  static void Shake(Object* target, const std::string& id, Tween& tween);

  void Light(bool lit);        // white, or grey as for one who listens
  void Enter(bool lights_up);  // grey, from where it may fade to white
  void Fade(Color from, Color to, float seconds);
  void InitImgByShaderType(const std::string& material);  // empty: the plain one
  void StartShake(const std::string& id);                 // empty: only ends the last one

  float m_fImgFadeTime = 0.2f;
  std::string m_strRes;  // what was last loaded into it
  Tween m_TweenerColor, m_TweenerShake;
};

// The place of a hero's drawing, left or right.
class DialogRoleSlot : public Component {
 public:
  using Speaker = DialogStaticData::eCurDialogRole;

  void Init();
  void ShowRole(const std::string& role_id, const std::string& shake_id, Speaker speaker);
  bool IsShown() const;
  void StandAt(float share);  // of the stage's width

  Speaker m_eSide = Speaker::RoleLeft;
  Live<DialogPicture> m_ImgRole, m_ImgRoleFace;

 private:
  void ShowFace(const DialogRoleStaticData& role);
  void Complain(const std::string& text) const;
};

// The picture behind it all. It covers its parent, with room to drift and to shake.
class DialogScene : public DialogPicture {
 public:
  void Clear();
  void ShowBGEffect(const std::string& id);  // a row of the backgrounds: picture, motion and effect

  void LateUpdate() override;

  Vector2 m_overhang{1.12f, 1.05f};  // its least size, as a factor of the parent's
  std::string m_strCurBGName;
  Tween m_TweenerImgSceneScale, m_TweenerImgScenePos;

 private:
  void ShowBGImg(const std::string& name);
  void Cover();
  void StartMotion(const DialogBGStaticData& row);
};
