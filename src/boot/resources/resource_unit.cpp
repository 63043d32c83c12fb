/*
 * Counts the uses of an asset together with those of the units it depends on. Each change of the
 * count is passed down through m_NextLevelAssets, and a unit whose count falls to 0 lets go of its
 * asset, bundle and dependencies.
 */
#include "boot/resources/resource_unit.h"

#include "engine/assets.h"
#include "engine/members.h"
#include "foundation/debug_output.h"

ResourceUnit::ResourceUnit(std::string path, Ref<Record> asset, LoadResourceType type)
    : m_strPath(std::move(path)), m_Asset(std::move(asset)), m_ResourceType(type) {}

void ResourceUnit::SetNextLevelAssets(const List<Ref<ResourceUnit>>& assets) {
  // Adds to the list without passing on the count so far. Dependencies should be set before the
  // first AddReferenceCount, or a later reduction takes them below 0.
  m_NextLevelAssets.insert(m_NextLevelAssets.end(), assets.begin(), assets.end());
}

void ResourceUnit::AddReferenceCount() {
  ++m_ReferenceCount;
  for (const auto& asset : m_NextLevelAssets) asset->AddReferenceCount();
}

void ResourceUnit::ReduceReferenceCount() {
  --m_ReferenceCount;
  // Must come before Dispose, which empties this list.
  for (const auto& asset : m_NextLevelAssets) asset->ReduceReferenceCount();
  if (isCanDestory()) Dispose();
}

bool ResourceUnit::isCanDestory() const { return m_ReferenceCount == 0; }

void ResourceUnit::Dispose() {
  DebugOutput::Log("Destory " + m_strPath);
  m_AssetBundle = nullptr;
  m_NextLevelAssets.clear();
  m_Asset = nullptr;
}

void ResourceUnit::DumpNextLevel() const {
  std::string text = m_strPath + " the m_ReferenceCount : " + std::to_string(m_ReferenceCount) + "\n";
  for (const auto& asset : m_NextLevelAssets) {
    // Logs the dependency at once, so the deepest units appear in the log before those that need
    // them.
    asset->DumpNextLevel();
    text += asset->m_strPath + "\n";
  }
  DebugOutput::Log(text);
}

MEMBERS(ResourceUnit, void, m_strPath, m_Asset, m_ResourceType, m_NextLevelAssets, m_AssetBundle, m_AssetBundleSize,
        m_ReferenceCount, AddReferenceCount, ReduceReferenceCount, isCanDestory, Dispose, DumpNextLevel)
