/*
 * Open spreads a text file over several Text objects before it shows the panel, and ClickConfirm
 * reports the acceptance and hides the panel.
 */
#include "boot/user_agreement.h"

#include "engine/assets.h"
#include "engine/template.h"
#include "engine/text.h"

void UserAgreement::AddConfirm(AgreementConfirmDelegate callback) { delegateConfirm = std::move(callback); }

void UserAgreement::ClickConfirm() {
  if (delegateConfirm) delegateConfirm();
  ShowAgreement(false);
}

void UserAgreement::ShowAgreement(bool show) { AgreementPanel->SetActive(show); }

void UserAgreement::ReadAgreementTxt() {
  const List<std::string> lines = Split(Content().Load<TextAsset>("UserAgreement.txt")->text, "\n");
  List<std::string> parts;
  for (size_t i = 0; i < lines.size(); ++i) {
    if (i % std::max(MaxLine, 1u) == 0) parts.push_back({});
    parts.back() += lines[i] + "\n";
  }
  Object& first = *TextContentList[0]->object();
  while (TextContentList.size() < parts.size()) TextContentList.push_back(Copy(first, first.parent())->Get<Text>());
  // Surplus objects get an empty text, so none keeps an older block.
  for (size_t i = 0; i < TextContentList.size(); ++i) TextContentList[i]->SetText(i < parts.size() ? parts[i] : "");
}

void UserAgreement::Open() {
  ReadAgreementTxt();
  ShowAgreement(true);
}

MEMBERS(UserAgreement, Component, AgreementPanel, TextContentList, MaxLine, delegateConfirm, AddConfirm, ClickConfirm,
        ShowAgreement, ReadAgreementTxt, Open)
