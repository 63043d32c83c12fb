// Device models that the interface treats in a way of their own.
#pragma once

#include "tables/table.h"

struct AdaptorPhoneCfg {
  std::string deviceInfo;  // the model as the device reports it
  int32_t id = 0;
  float m_XOffset = 0;
};

// Phones whose screens need wider margins at the sides.
class AdaptorPhoneStaticDataSingleton : public Singleton<AdaptorPhoneStaticDataSingleton> {
 public:
  void Load();
  RowRef<AdaptorPhoneCfg> GetPhoneCfg(std::string_view phone) const;

  Rows<&AdaptorPhoneCfg::deviceInfo> phoneCfg;
};

struct GraphicQualityStaticData {
  uint32_t m_uiID = 0;
  std::string m_strDeviceModel;
};

// No file of its own: whoever has the text hands it in.
class GraphicQualityStaticDataSingleton
    : public Table<GraphicQualityStaticDataSingleton, &GraphicQualityStaticData::m_uiID> {
 public:
  void Load(const std::string& s);
  bool IsInGraphicList(std::string_view deviceModel) const;

  List<std::string> m_lDeviceList;
};
