/*
 * Takes the place of the platform's sign-in for as long as the object lives. Requests change the
 * tokens or the practice account at once, but their answers are queued by Later and handed out by
 * Run in an input phase.
 */
#include "practice/identity_service.h"

#include "engine/log.h"
#include "practice/server.h"

PracticeIdentity::PracticeIdentity() { ReplacePlatformService(this); }
PracticeIdentity::~PracticeIdentity() { ReplacePlatformService(nullptr); }

void PracticeIdentity::CheckDependencies(Answer answer) { Later(answer, {}); }
void PracticeIdentity::RequestPushPermission(Answer answer) { Later(answer, {}); }

void PracticeIdentity::SignInAt(Provider provider, const std::string&, Answer answer) {
  if (at_provider == Outcome::Done) m_tokens[provider] = "practice-token";
  // After a failed attempt this still carries the token of an earlier sign-in, if there is one.
  Later(answer, {.kind = at_provider, .token = TokenOf(provider)});
}

std::string PracticeIdentity::TokenOf(Provider provider) const {
  const std::string* token = Find(m_tokens, provider);
  return token ? *token : "";
}
void PracticeIdentity::SignOutOf(Provider provider) { m_tokens.erase(provider); }

void PracticeIdentity::SignInWithCredential(Provider provider, const std::string& token, const std::string&,
                                            Answer answer) {
  // TokenOf gives an empty text for a provider that isn't signed in, so an empty token must not
  // count as a match.
  const bool is_known = !token.empty() && token == TokenOf(provider);
  Later(answer, {.kind = is_known ? at_service : Outcome::Failed, .user_id = "practice-user"});
}

bool PracticeIdentity::HasUser() const { return true; }

void PracticeIdentity::DeleteUser(Answer answer) {
  if (at_service == Outcome::Done) World::Current().Get<PracticeServer>().Do("account.role = nil");
  Later(answer, {.kind = at_service});
}

void PracticeIdentity::Later(Answer answer, Outcome outcome) {
  m_answers.push_back([answer = std::move(answer), outcome = std::move(outcome)] { answer(outcome); });
}

void PracticeIdentity::Run(Phase phase) {
  if (phase != Phase::Input) return;
  // The queue is emptied before the calls, so an answer that makes a new request gets its reply in
  // a later run.
  for (const auto& answer : std::exchange(m_answers, {})) Guard("an answer of the practice sign-in", answer);
}
