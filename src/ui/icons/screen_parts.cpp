/*
 * Gives templates small behaviours that are set up by the fields a template fills in. Most of the
 * work happens in Awake or Start, and optional parts that the template leaves empty are skipped.
 * The toggle followers share one base, which finds the toggle and calls OnSwitch on each change;
 * OnSwitch then reads the state from the toggle itself.
 */
#include "ui/icons/screen_parts.h"

#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/input.h"
#include "engine/log.h"
#include "engine/template.h"
#include "tables/items.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/icons/icon_lookups.h"

void LoadItemIcon::LoadIcon(int32_t id) {
  // An id above 0 replaces the stored one; any other reloads what is stored. Start passes 0, so an
  // item set before Start survives it.
  if (id > 0) ItemId = id;
  auto item = ItemRow(uint32_t(ItemId));
  if (!item) return;
  Icon = Get<Image>();
  // Without a picture the image keeps the one it had, while the name below still changes.
  if (Ref<Sprite> icon = ItemIcon(item->m_strIcon); icon && Icon) Icon->SetSprite(icon);
  if (ItemNameText) ItemNameText->SetText(item->m_strName);
}
void LoadItemIcon::Start() { LoadIcon(0); }

// The copy goes under the same parent and takes over this object's place among its siblings, its
// position and its scale. This object must therefore last through Awake; Start removes it, also
// when no template was found.
void AutoLoadPrefab::Awake() {
  auto found = LoadTemplate(m_strPrefab + kTemplateExtension);
  if (!found) return WriteLog(LogLevel::Warning, "no template " + m_strPrefab + ".prefab");
  Object* made = found->Make(object()->parent());
  made->SetSiblingIndex(object()->SiblingIndex());
  made->SetLocalPosition(object()->LocalPosition());
  made->SetLocalScale(object()->LocalScale());
}
void AutoLoadPrefab::Start() { Destroy(object()); }

void ButtonGray::SetEnable(bool enable) {
  if (auto button = Get<Button>()) button->SetInteractable(enable);
  // A null material takes the grey one off again. Button and image are handled separately, so an
  // object with just one of them works too.
  if (auto image = Get<Image>()) image->SetMaterial(enable ? nullptr : GrayMaterial());
}

Object* ParamList::GetOjbFromList(std::string_view name) const {
  for (const Live<Object>& object : objParams)
    if (object && object->name() == name) return object;
  return nullptr;
}

// A toggle named by the template wins over the one on this object.
void ToggleSwitcher::Awake() {
  if (!toggle) toggle = Get<Toggle>();
  if (toggle) toggle->m_change.Add(this, [this](bool) { OnSwitch(); });
}

void ToggleSwitcherChangeObj::OnSwitch() {
  if (enabledObj) enabledObj->SetActive(toggle->IsOn());
  if (disabledObj) disabledObj->SetActive(!toggle->IsOn());
}

void ToggleSwitcherChangePic::OnSwitch() {
  if (enabledImage) enabledImage->SetEnabled(toggle->IsOn());
  if (disabledImage) disabledImage->SetEnabled(!toggle->IsOn());
}
void ToggleSwitcherChangePic::Awake() {
  // The base must run first, because it finds the toggle that OnSwitch reads. The call after it
  // brings the pictures in line with the toggle's initial state, without waiting for a change.
  ToggleSwitcher::Awake();
  OnSwitch();
}

void ToggleSwitcherDisable::OnSwitch() {
  if (targetImage) targetImage->SetEnabled(toggle->IsOn());
}
void ToggleSwitcherDisable::Awake() {
  ToggleSwitcher::Awake();
  OnSwitch();
}

void TestDialog::Update() {
  if (Input::IsPressed(Key::W)) DialogMgr::Instance()->Show(1, nullptr, false);
}

MEMBERS(LoadItemIcon, Component, ItemId, ItemNameText, Icon, LoadIcon)
MEMBERS(UI_HeadIconAward, Component, m_HeadIconObj, m_HeadFrameObj, m_BackgroundObj, m_DesObj, m_HeadIconImage,
        m_HeadFrameImage, m_BackgroundImage, m_DesText)
MEMBERS(AutoLoadPrefab, Component, m_strPrefab)
MEMBERS(ButtonGray, Component, SetEnable)
MEMBERS(ParamList, Component, intParam, floatParam, stringParam, objParams, gameObjectParam, GetOjbFromList)
MEMBERS(ToggleSwitcherChangeObj, Component, toggle, enabledObj, disabledObj, OnSwitch)
MEMBERS(ToggleSwitcherChangePic, Component, toggle, enabledImage, disabledImage, OnSwitch)
MEMBERS(ToggleSwitcherDisable, Component, toggle, targetImage, OnSwitch)
MEMBERS(TestDialog, Component, dropDown)
