// The pictures of a magic book and of a page, which templates write as <magicBook> and <magicPage>, and what their four
// qualities are called. A quality outside 1 to 4 has neither a picture nor a name.
#pragma once

#include "engine/graphic.h"

struct MagicBookCfg;
struct MagicPageCfg;

inline const std::string kMagicBookTemplates = "_Prefabs/UI/MagicBook/";

std::string QualityBrief(int32_t quality);  // its name, in its colour
// The picture of that quality in a family of the magic books' folder, such as "icon_page_bg_".
Ref<Sprite> MagicQualityPicture(std::string_view family, int32_t quality);
std::string FullPageName(const MagicPageCfg& page);

// The look of a book: a template of the magic books' folder, named by the book's row.
class MagicBookItemDetail : public Component {
 public:
  void SetCfg(const MagicBookCfg& cfg);

  List<Live<Object>> m_Qualities;        // ornaments: a book has those up to its quality
  List<Live<Object>> m_ChooseQualities;  // covers: it has the one of its quality
};

class MagicBookItem : public Component {
 public:
  void SetCfg(const MagicBookCfg* cfg);  // null shows nothing

  Live<Object> root;
  Live<MagicBookItemDetail> detail;
  Live<Text> m_TextName;
  bool m_IsBig = false;

 private:
  std::string m_look;
};

// Which further parts of a page's picture show.
enum class MagicPageShowRule { none, isShowLv, isShowBg, all };

class MagicPageItem : public Component {
 public:
  void SetCfg(const MagicPageCfg* cfg, int32_t level = 0);  // null shows nothing, as SetNil does
  void SetNil();

  MagicPageShowRule rule{};
  Live<Image> m_Quality, m_Icon;
  Live<Text> m_ShowText, m_Lv;
  Live<Object> m_LvArea, m_BgArea;
};
