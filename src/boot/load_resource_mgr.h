// The launcher: brings the program from its first scene to the login screen.
#pragma once

#include "boot/resources/bundle_config_mgr.h"
#include "boot/resources/resource_unit.h"
#include "foundation/singleton_smart.h"

class LoadResourceMgr : public SingletonSmart<LoadResourceMgr> {
 public:
  // The text of a configuration table. The bundle's name plays no part.
  Ref<Record> LoadDataFromBundle(const std::string& bundleName, const std::string& fileName, ResourceFileType type);
  // What ships with the program under that very name.
  Ref<ResourceUnit> LoadImmediate(const std::string& filePathName, LoadResourceType type);

  void StartLoadGame();
  void ShowProgressCanvas(bool show);
  void SetProgress(float percent, const std::string& tips, bool showTips);
  void animatorSetFall();

  void Awake() override;

  bool hasInitData = false;  // the tables are loaded
  std::string m_LastJson;    // the table read last, named in the box that tells of a mistake in it
};
