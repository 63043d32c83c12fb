// Small components for templates: they show an item's picture, grey out a button, embed another template, hold
// references by name, or follow a toggle.
#pragma once

#include "engine/button.h"
#include "engine/drop_down.h"
#include "engine/graphic.h"
#include "engine/toggle.h"

class LoadItemIcon : public Component {
 public:
  void LoadIcon(int32_t id);  // 0: the item that the template names
  void Start() override;

  int32_t ItemId = 0;
  Live<Text> ItemNameText;
  Live<Image> Icon;
};

// What the result screen of a draw shows of a head icon, its frame or a background.
class UI_HeadIconAward : public Component {
 public:
  Live<Object> m_HeadIconObj, m_HeadFrameObj, m_BackgroundObj, m_DesObj;
  Live<Image> m_HeadIconImage, m_HeadFrameImage, m_BackgroundImage;
  Live<Text> m_DesText;
};

// Replaces itself with a copy of another template.
class AutoLoadPrefab : public Component {
 public:
  void Awake() override;
  void Start() override;

  std::string m_strPrefab;  // without ".prefab"
};

class ButtonGray : public Component {
 public:
  void SetEnable(bool enable);
};

class ParamList : public Component {
 public:
  Object* GetOjbFromList(std::string_view name) const;  // the first of that name
  template <class T>
  T* GetComponentFromList(std::string_view name) const {
    Object* found = GetOjbFromList(name);
    return found ? found->Get<T>() : nullptr;
  }
  // One entry for each object of that name; null for an object without such a component.
  template <class T>
  List<Live<T>> GetComponentsFromList(std::string_view name) const {
    List<Live<T>> found;
    for (const Live<Object>& object : objParams)
      if (object && object->name() == name) found.push_back(object->Get<T>());
    return found;
  }

  int32_t intParam = 0;
  float floatParam = 0;
  std::string stringParam;
  List<Live<Object>> objParams;
  Live<Object> gameObjectParam;
};

// Follows a toggle: the one that the template names, else that on the same object.
class ToggleSwitcher : public Component {
 public:
  virtual void OnSwitch() = 0;
  void Awake() override;

  Live<Toggle> toggle;
};

// Leaves what the template shows until the toggle changes.
class ToggleSwitcherChangeObj : public ToggleSwitcher {
 public:
  void OnSwitch() override;

  Live<Object> enabledObj, disabledObj;
};

class ToggleSwitcherChangePic : public ToggleSwitcher {
 public:
  void OnSwitch() override;
  void Awake() override;

  Live<Image> enabledImage, disabledImage;
};

class ToggleSwitcherDisable : public ToggleSwitcher {
 public:
  void OnSwitch() override;
  void Awake() override;

  Live<Image> targetImage;
};

// For developers: W plays the first story dialogue.
class TestDialog : public Component {
 public:
  void Update() override;

  Live<DropDown> dropDown;
};
