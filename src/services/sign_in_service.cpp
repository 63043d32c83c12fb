/*
 * Stands in for sign-in on a device without it: each request that takes a callback is answered
 * with a failure before it returns, so a caller must be ready for the answer inside its own call.
 * PlatformService hands out the installed replacement, or else one shared default.
 */
#include "services/sign_in_service.h"

namespace {

SignInService* replacement = nullptr;

void Refuse(const SignInService::Answer& answer) { answer({SignInService::Outcome::Failed, "not available"}); }

}  // namespace

void SignInService::CheckDependencies(Answer answer) { Refuse(answer); }
void SignInService::SignInAt(Provider, const std::string&, Answer answer) { Refuse(answer); }
std::string SignInService::TokenOf(Provider) const { return {}; }
void SignInService::SignOutOf(Provider) {}
void SignInService::SignInWithCredential(Provider, const std::string&, const std::string&, Answer answer) {
  Refuse(answer);
}
bool SignInService::HasUser() const { return false; }
void SignInService::DeleteUser(Answer answer) { Refuse(answer); }
void SignInService::RequestPushPermission(Answer answer) { Refuse(answer); }

SignInService& PlatformService() {
  static SignInService none;
  return replacement ? *replacement : none;
}
// Only the pointer is kept, so the caller still owns the service and must restore the default
// before destroying it.
void ReplacePlatformService(SignInService* service) { replacement = service; }
