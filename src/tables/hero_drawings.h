// The illustrations of heroes: for each look a set of drawings, and for each drawing how it lies in each kind of place.
#pragma once

#include "engine/math.h"
#include "tables/table.h"

enum class DrawingType { None, Profile, HomePage, FullImage, Result, Dialog, Caution, CutIn, Gacha, GachaBig, Count };

struct DrawingSingleData {
  uint32_t m_uHeroID = 0;
  std::string m_sFileName;
  float m_fWidth = 0;
  float m_fHeight = 0;
  float m_fScale = 0;
  float m_fRotationZ = 0;  // degrees
  bool m_bFlip = false;    // left and right change places
  float m_fOffsetX = 0;
  float m_fOffsetY = 0;
  float m_fSoftClipX = 0;
};

struct DrawingData {
  uint32_t m_uiId = 0;  // of the set
  std::string m_sFileName;
  Vector2 m_vOffset;  // where the face is
  std::map<DrawingType, DrawingSingleData> singleDrawingDataDict;
};

struct HeroDrawingStaticData {
  uint32_t m_uiId = 0;
  uint32_t m_uiHeroID = 0;
  uint32_t m_uiSkinID = 0;  // the skin's index within the hero
  std::string m_Designer;
  std::string m_Artist;
  std::string m_fTransformQ;  // "width,height" of the small picture
  List<DrawingData> m_lDrawingDataList;
};

class HeroDrawingStaticDataSingleton : public Singleton<HeroDrawingStaticDataSingleton> {
 public:
  void Load();
  RowRef<HeroDrawingStaticData> GetStaticData(uint32_t heroID, uint32_t skinID) const;
  RowRef<HeroDrawingStaticData> GetStaticDataByDrawingSetID(uint32_t drawingSetID) const;
  // Drawings count from 0. Null for a missing one; throws for a drawing type that the table doesn't have.
  RowRef<DrawingSingleData> GetDrawingSingleDataByHeroInfo(uint32_t heroID, uint32_t skinID, uint32_t drawindex,
                                                           DrawingType dt) const;
  RowRef<DrawingSingleData> GetDrawingSingleDataByDrawingSetID(uint32_t drawingSetID, uint32_t drawindex,
                                                               DrawingType dt) const;

  Rows<&HeroDrawingStaticData::m_uiId> m_mapStaticDataSetID;
  RowIndex<HeroDrawingStaticData, std::string> m_mapStaticData;  // "1001_31": hero and skin index
};
