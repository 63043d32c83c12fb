// Another player's team and deck in the balance mode, with his place on its leaderboard.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

namespace Protocol {
struct DBScrollInfo;
}

class HeadIcon;
class Text;
class UI_ScrollButton;
class UI_TeamSelectHeroIcon;

class CanvasTeamInfo : public Component {
 public:
  void Init(std::string_view name, uint32_t lv, uint32_t score, uint32_t rank, uint32_t headIconId,
            uint32_t headFrameId, const List<uint32_t>& heroIdList,
            const List<Ref<Protocol::DBScrollInfo>>& scrollInfoList);
  void OnCloseClick();

  Live<Text> nameText, lvText, scoreText;
  Live<HeadIcon> headIcon;
  List<Live<Object>> rankObjList;  // from the first place
  List<Live<UI_TeamSelectHeroIcon>> heroIconList;
  List<Live<UI_ScrollButton>> scrollBtnList;
};
