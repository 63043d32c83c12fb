/*
 * Stands in for the phone's side on a computer, where permission is granted at once.
 */
#include "boot/device_activity.h"

#include "boot/expansion/load_obb_canvas.h"
#include "boot/load_resource_mgr.h"
#include "engine/members.h"
#include "engine/window.h"

void DeviceActivity::RequestPhonePermission(const std::string&) {
  // Goes to the expansion screen while there is one, else to the resource loader. The answer
  // arrives before this call returns.
  if (!LoadOBBCanvas::IsNull())
    LoadOBBCanvas::Instance()->OnRequestPermissionSuccess();
  else
    LoadResourceMgr::Instance()->OnRequestPermissionSuccess();
}

std::string DeviceActivity::GetPhoneNumber() { return ""; }

void DeviceActivity::RestartAndroid() { RestartProgram(); }
void DeviceActivity::RestartAndroidNoRestart() {}

MEMBERS(DeviceActivity, void, RequestPhonePermission, GetPhoneNumber, RestartAndroid, RestartAndroidNoRestart)
