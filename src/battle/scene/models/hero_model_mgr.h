// Makes and owns the models of heroes, monsters and pets, for battles and for the lobby's screens.
#pragma once

#include <deque>

#include "foundation/singleton_smart.h"

class HeroModel;

struct HeroModelCreateData {
  uint32_t jobId = 0;
  std::string jobName, jobColor, jobSex;
  std::string jobRace;  // for a monster or pet, its variant
  std::string jobSkin = "Default";
  bool isMonster = false;
  bool isLobby = false;
  bool searchMat = true;  // collects the renderers
  bool combineModel = false;
  bool isDark = false;
  float fBodyScale = 1, fHeadScale = 1;
};

// The requests for what the tables describe; empty where a row is missing.
std::optional<HeroModelCreateData> HeroModelRequest(uint32_t heroId, uint32_t jobId, uint32_t skinIndex);
std::optional<HeroModelCreateData> NpcModelRequest(uint32_t npcId, uint32_t jobId, uint32_t skinIndex);
std::optional<HeroModelCreateData> PetModelRequest(uint32_t petId);

using OnCreateHeroModelAsyncFinished = std::function<void(const HeroModelCreateData&, HeroModel*)>;

struct HeroModelTask {
  HeroModelCreateData hcd;
  OnCreateHeroModelAsyncFinished finishedEvent;
};

class HeroModelMgr : public SingletonSmart<HeroModelMgr> {
 public:
  // A new model, inactive and parked under the manager; null when not even a stand-in can be loaded.
  Live<HeroModel> CreateHeroModel(const HeroModelCreateData& hcd);
  void CreateHeroModelAsync(const HeroModelCreateData& hcd, OnCreateHeroModelAsyncFinished finishedEvent);
  bool IsOnModelAsyncLoading() const;
  Live<HeroModel> GetHeroModel(uint32_t guid) const;
  bool HideHeroModel(uint32_t guid);
  void HideAllHeroModel();
  void ForceRemoveHeroModel(uint32_t guid);
  void RemoveAllHeroModelOnScene();
  void DoLobbyBindEffect(uint32_t uiSkinIndex, uint32_t uiHeroId, Object* heromodel);

  static std::string GetFilePath(const HeroModelCreateData& hcd);  // without extension
  static std::string GetJobNewPath(const HeroModelCreateData& hcd);
  static Object* GetChildByName(Object* root, const std::string& name);

  void Awake() override;
  void Update() override;  // one queued model a frame

  std::map<uint32_t, Live<HeroModel>> _heroModelDict;
  std::deque<HeroModelTask> heroModelTaskList;
  bool onModelTaskCoroutine = false;  // a queued creation is running

 private:
  Live<HeroModel> Instantiate(const HeroModelCreateData& hcd);
  void CreateHeroModelInternal(HeroModel& model, const HeroModelCreateData& hcd);
  void Park(HeroModel& model);
};
