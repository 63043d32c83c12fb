// An asset together with those that it depends on, for callers that count who uses it.
#pragma once

#include <string>

#include "engine/list.h"
#include "engine/ref.h"

class Bundle;

struct BundleInfo {
  std::string bundleName;
  int32_t version = 0;
};

enum class LoadResourceType { ASSET, PREFAB, LEVELASSET, LEVEL };

class ResourceUnit : public Record {
 public:
  ResourceUnit(std::string path, Ref<Record> asset, LoadResourceType type);

  const Ref<Record>& Asset() const { return m_Asset; }
  LoadResourceType ResourceType() const { return m_ResourceType; }
  const List<Ref<ResourceUnit>>& NextLevelAssets() const { return m_NextLevelAssets; }
  void SetNextLevelAssets(const List<Ref<ResourceUnit>>& assets);  // adds to those that are there
  const Ref<Bundle>& Assetbundle() const { return m_AssetBundle; }
  int32_t AssetBundleSize() const { return m_AssetBundleSize; }
  int32_t ReferenceCount() const { return m_ReferenceCount; }

  // Both also count for the dependencies. At 0 the asset is released; its bundle stays open.
  void AddReferenceCount();
  void ReduceReferenceCount();
  bool isCanDestory() const;
  void Dispose();
  void DumpNextLevel() const;

  std::string m_strPath;
  Ref<Record> m_Asset;
  LoadResourceType m_ResourceType;
  List<Ref<ResourceUnit>> m_NextLevelAssets;
  Ref<Bundle> m_AssetBundle;
  int32_t m_AssetBundleSize = 0;
  int32_t m_ReferenceCount = 0;
};
