#include "foundation/common_define.h"

#include "engine/files.h"

std::string CommonDefine::getPlatform() { return "Android"; }
std::string CommonDefine::getStreamingAssetsPath() { return "jar:file://" + ContentFolder() + "!/assets/"; }
