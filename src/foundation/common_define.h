// Fixed limits and names that no other class owns.
#pragma once

#include <string>

struct CommonDefine {
  // Characters of a password that the account login accepts.
  static constexpr int s_iPlayerPasswordMinCount = 4;
  static constexpr int s_iPlayerPasswordMaxCount = 15;
  static constexpr int m_iWebRequestTimeOut = 3;  // seconds, for the remote switches

  static std::string getPlatform();
  // Where the packaged files lie, in the form that the platform's web requests take.
  static std::string getStreamingAssetsPath();
};
