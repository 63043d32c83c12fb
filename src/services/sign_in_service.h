// The external service for third-party sign-in and push messages. This base class is the implementation for a device
// without one: it logs that, and every call fails. Callbacks run at once or in a later frame, always on the game
// thread.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/event.h"

class SignInService {
 public:
  enum class Provider { Google, Facebook };
  // One of the errors that a failure contains.
  struct Cause {
    std::string text;
    std::string code_name;  // empty unless the error is one of the identity service's own
  };
  struct Outcome {
    enum Kind { Done, Cancelled, Failed } kind = Done;
    std::string error;             // the failure as a whole
    std::string token, auth_code;  // of a provider; never logged
    std::string user_id;           // of the service; never logged
    std::vector<Cause> causes;
  };
  using Answer = std::function<void(const Outcome&)>;
  struct PushMessage {
    std::string title, body, channel, sender, link;
    std::map<std::string, std::string> data;
  };

  virtual ~SignInService() = default;
  virtual void CheckDependencies(Answer answer);  // done: it is available

  // Opens the provider's own dialogue. `wish` is the client id for Google, the permissions for Facebook.
  virtual void SignInAt(Provider provider, const std::string& wish, Answer answer);
  virtual std::string TokenOf(Provider provider) const;  // empty where nobody is signed in
  virtual void SignOutOf(Provider provider);

  virtual void SignInWithCredential(Provider provider, const std::string& token, const std::string& auth_code,
                                    Answer answer);
  virtual bool HasUser() const;
  virtual void DeleteUser(Answer answer);

  virtual void RequestPushPermission(Answer answer);
  Event<std::string> m_push_token;
  Event<const PushMessage*> m_push_message;
};

SignInService& PlatformService();
void ReplacePlatformService(SignInService* service);  // pass nullptr to restore the default service
