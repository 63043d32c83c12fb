/*
 * Turns each row of the drawing sheet into a set of drawings, and each drawing into one placement
 * per kind of place. Numbered columns are unfolded by ReadDrawing while the row is read, and an
 * index by hero and skin is completed after the last row. Lookups start from either the set's ID
 * or the hero and skin, then share PlaceIn for the last step. The results point into the loaded
 * rows, so the tables must stay unchanged while they are in use.
 */
#include "tables/hero_drawings.h"

#include "tables/columns.h"

ROW(HeroDrawingStaticData) {
  COLUMN(m_uiId, "ID");
  COLUMN(m_uiHeroID, "HeroID", To("HeroStaticData"));
  COLUMN(m_uiSkinID, "Skin");
  COLUMN(m_Designer, "Designer", Strict);
  COLUMN(m_Artist, "Artist", Strict);
  MEMBER(m_fTransformQ);
  MEMBER(m_lDrawingDataList);
}
ROW(DrawingData) {
  MEMBER(m_uiId);
  MEMBER(m_sFileName);
  MEMBER(m_vOffset);
}
ROW(DrawingSingleData) {
  MEMBER(m_uHeroID);
  MEMBER(m_sFileName);
  MEMBER(m_fWidth);
  MEMBER(m_fHeight);
  MEMBER(m_fScale);
  MEMBER(m_fRotationZ);
  MEMBER(m_bFlip);
  MEMBER(m_fOffsetX);
  MEMBER(m_fOffsetY);
  MEMBER(m_fSoftClipX);
}
TABLE(HeroDrawingStaticDataSingleton, m_mapStaticDataSetID, GetStaticDataByDrawingSetID, GetDrawingSingleDataByHeroInfo,
      GetDrawingSingleDataByDrawingSetID)

namespace {

// The # stands for the drawing's number. None and Count have no column here, so no drawing holds a
// placement for them and asking for one throws. A new DrawingType needs an entry here before it
// can be looked up.
constexpr std::pair<DrawingType, const char*> kPlaces[] = {
    {DrawingType::Profile, "TransformProfile#"},     {DrawingType::HomePage, "TransformHomePage#"},
    {DrawingType::FullImage, "TransformFullImage#"}, {DrawingType::Result, "TransformResult#"},
    {DrawingType::Dialog, "TransformDialog#"},       {DrawingType::Caution, "TransformCaution#"},
    {DrawingType::CutIn, "TransformCutIn#"},         {DrawingType::Gacha, "TransformGacha#"},
    {DrawingType::GachaBig, "TransformGachaBig#"},
};

// The underscore keeps pairs apart: hero 1 with skin 23 gives "1_23" and hero 12 with skin 3 gives
// "12_3", where bare digits would give "123" for both.
std::string KeyOf(uint32_t hero, uint32_t skin) { return std::to_string(hero) + "_" + std::to_string(skin); }

// Takes the number as the columns count it, from 1. The set's ID and hero must be filled in
// already, as they are copied into the drawing and its placements.
DrawingData ReadDrawing(const HeroDrawingStaticData& set, const Cells& cells, int number) {
  DrawingData drawing{.m_uiId = set.m_uiId, .m_sFileName = cells[NumberedName("Image#", number)].Text()};
  std::vector<float> face = cells[NumberedName("FacePos#", number)].Floats(Keep::Exactly, 2);
  drawing.m_vOffset = {face[0], face[1]};
  for (auto& [type, column] : kPlaces) {
    // The order of the eight numbers is the format: width, height, scale, rotation, flip, offset
    // x, offset y, soft clip. The indexing below relies on all eight being there. Only exactly 1
    // flips the picture.
    std::vector<float> place = cells[NumberedName(column, number)].Floats(Keep::Exactly, 8);
    drawing.singleDrawingDataDict[type] = {.m_uHeroID = set.m_uiHeroID,
                                           .m_sFileName = drawing.m_sFileName,
                                           .m_fWidth = place[0],
                                           .m_fHeight = place[1],
                                           .m_fScale = place[2],
                                           .m_fRotationZ = place[3],
                                           .m_bFlip = place[4] == 1,
                                           .m_fOffsetX = place[5],
                                           .m_fOffsetY = place[6],
                                           .m_fSoftClipX = place[7]};
  }
  return drawing;
}

RowRef<DrawingSingleData> PlaceIn(RowRef<HeroDrawingStaticData> set, uint32_t drawing, DrawingType type) {
  // With two drawings, 0 and 1 pass and 2 gives null. The null check on the set lets both public
  // lookups hand over their result untested.
  if (!set || drawing >= set->m_lDrawingDataList.size()) return nullptr;
  return &At(set->m_lDrawingDataList[drawing].singleDrawingDataDict, type);
}

}  // namespace

void HeroDrawingStaticDataSingleton::Load() {
  ReadTable("DrawingInfo", m_mapStaticDataSetID, [this](HeroDrawingStaticData& row, const Cells& cells) {
    // Cuts the brackets off both ends of the raw cell, so "[120,80]" becomes "120,80". If nothing
    // but brackets is there, min stops the cut at the end, and npos + 1 wraps to 0, which leaves
    // an empty string.
    std::string_view size = cells["TransformQ"].json();
    size.remove_prefix(std::min(size.find_first_not_of("[]"), size.size()));
    row.m_fTransformQ = size.substr(0, size.find_last_not_of("[]") + 1);
    // Drawing 1 of the sheet becomes index 0 of the list, and a Count of 0 leaves the list empty.
    for (int number = 1; number <= cells["Count"].Signed(); ++number)
      row.m_lDrawingDataList.push_back(ReadDrawing(row, cells, number));
    ClaimKey(m_mapStaticData, KeyOf(row.m_uiHeroID, row.m_uiSkinID), cells);
  });
  // Addresses are taken only after all rows are read. The key has to be built just as in the
  // ClaimKey call above.
  for (const HeroDrawingStaticData& row : m_mapStaticDataSetID)
    m_mapStaticData[KeyOf(row.m_uiHeroID, row.m_uiSkinID)] = &row;
}

RowRef<HeroDrawingStaticData> HeroDrawingStaticDataSingleton::GetStaticData(uint32_t heroID, uint32_t skinID) const {
  return RowOf(m_mapStaticData, KeyOf(heroID, skinID));
}

RowRef<HeroDrawingStaticData> HeroDrawingStaticDataSingleton::GetStaticDataByDrawingSetID(uint32_t drawingSetID) const {
  return m_mapStaticDataSetID.Find(drawingSetID);
}

RowRef<DrawingSingleData> HeroDrawingStaticDataSingleton::GetDrawingSingleDataByHeroInfo(uint32_t heroID,
                                                                                         uint32_t skinID,
                                                                                         uint32_t drawindex,
                                                                                         DrawingType dt) const {
  return PlaceIn(GetStaticData(heroID, skinID), drawindex, dt);
}

RowRef<DrawingSingleData> HeroDrawingStaticDataSingleton::GetDrawingSingleDataByDrawingSetID(uint32_t drawingSetID,
                                                                                             uint32_t drawindex,
                                                                                             DrawingType dt) const {
  return PlaceIn(GetStaticDataByDrawingSetID(drawingSetID), drawindex, dt);
}
