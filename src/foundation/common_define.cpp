#include "foundation/common_define.h"

#include "engine/files.h"
#include "engine/members.h"

std::string CommonDefine::getPlatform() { return "Android"; }
std::string CommonDefine::getStreamingAssetsPath() { return "jar:file://" + ContentFolder() + "!/assets/"; }

MEMBERS(CommonDefine, void, getPlatform, getStreamingAssetsPath)
