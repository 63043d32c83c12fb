// The two players' panels: name, picture, pet, mana, cards and heroes left.
#pragma once

#include "foundation/singleton_smart.h"

class Image;
class Text;

class ProfilePanel : public Component {
 public:
  void Init(bool bFriend);
  void InitIcon(uint32_t uiIconFrameId, uint32_t uiIconId, bool bSelf);
  void InitPetIcon(uint32_t uiPetId);
  void OnPetClick();
  void SetName(const std::string& strName);
  void SetMana(uint32_t uiCurMana);
  void SetScrollCount(uint32_t uiScrollCount, uint32_t uiScrollBoxCount);  // in the hand, in the pool
  void SetHerosCount(uint32_t uiHerosCount);                               // also on the level's score board

  bool m_bFriend = false;
  Live<Text> m_ProfileName, m_ManaCount, m_ScrollCount, m_HerosCount;
  Live<Image> m_ImageIconFrame, m_ImageIcon, m_PetIcon;
};

class ProfileStatic : public SingletonSmart<ProfileStatic> {
 public:
  ProfilePanel& Panel(bool bFriend) const;
  void InitIcon();
  void ShowEnemyReplacing(bool bShow);
  void Awake() override;
  void Update() override;

  Live<ProfilePanel> m_FriendProfilePanel, m_EnemyProfilePanel;
  Live<Object> m_EnemyThinking, m_EnemyReplacing;
};
