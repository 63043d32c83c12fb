// Lets a script drive the object on which it lies: each gets an instance of its own of a class of the scripts.
#pragma once

#include "engine/component.h"

class ScriptReference;

class CustomLuaBehaviour : public Component {
 public:
  const Ref<ScriptReference>& GetLuaTable() const;
  const std::string& GetTableName() const;

  void Awake() override;
  void OnEnable() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnDestroy() override;

  std::string luaScript;          // the class
  List<Live<Object>> injections;  // members of the instance, under their names
  Ref<ScriptReference> scriptEnv;

  // The hooks that the script's class defines; each is called with the instance.
  Ref<ScriptReference> luaStart, luaUpdate, luaOnDestroy, luaOnEnable, luaOnDisable;

 private:
  void Run(const Ref<ScriptReference>& function) const;
};
