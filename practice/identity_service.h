// Stands in for the other services' sign-in while the practice servers are used: each provider knows the practice
// player at once, and nothing leaves this machine. Like the real one it answers in a later frame.
#pragma once

#include "engine/world.h"
#include "services/sign_in_service.h"

class PracticeIdentity : public System, public SignInService {
 public:
  PracticeIdentity();
  ~PracticeIdentity() override;

  void CheckDependencies(Answer answer) override;
  void SignInAt(Provider provider, const std::string& wish, Answer answer) override;
  std::string TokenOf(Provider provider) const override;
  void SignOutOf(Provider provider) override;
  void SignInWithCredential(Provider provider, const std::string& token, const std::string& auth_code,
                            Answer answer) override;
  bool HasUser() const override;
  void DeleteUser(Answer answer) override;
  void RequestPushPermission(Answer answer) override;
  void Run(Phase phase) override;

  // To misbehave: how the provider's dialogue ends, and how the service's own calls do.
  Outcome::Kind at_provider = Outcome::Done, at_service = Outcome::Done;

 private:
  void Later(Answer answer, Outcome outcome);

  std::vector<std::function<void()>> m_answers;
  std::map<Provider, std::string> m_tokens;
};
