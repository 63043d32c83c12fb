// Where officers publish or withdraw the guild's call for members, and invite players whom the server recommends.
#pragma once

#include "engine/component.h"

class Text;
class TextField;

class GuildRecruitPanel : public Component {
 public:
  void ShowRecruitPanel();
  void UpdateRecruitState(bool isOpen);
  void UpdateRecommendRoleList(const List<uint64_t>& ids, const List<uint32_t>& scores);
  void UpdateSingleRecommendRole(uint64_t id);  // marks the player as invited

  void OnPublishRecruitClick();
  void OnCancleRecruiClisk();
  void OnChangeRecruitListClick();
  void OnCloseRecruitPanelClick();
  void Update() override;

  void PublishRecruit(bool isPublish);

  Live<TextField> recruitDecInputField;
  Live<Object> recruitPublishBtn, recruitCancleBtn, recruitTimeObj, recruitPlayerItem;
  Live<Text> recruitTimeText;
};
