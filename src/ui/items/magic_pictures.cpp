/*
 * Turns the quality number of a magic book or page into a picture, a name and a colour through one
 * table, and fills the components that show a book or a page. A book's look is a template made
 * below `root` and kept until another look is asked for; its MagicBookItemDetail then sets
 * ornaments and cover. A page only has its pictures and texts set.
 */
#include "ui/items/magic_pictures.h"

#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/magic_books.h"
#include "ui/fill.h"

namespace {

// `picture` is the end of a sprite's name, put after the family; `name` is a key for LanguageText.
struct MagicQuality {
  const char *picture, *name, *color;
};
constexpr MagicQuality kMagicQualities[] = {{"putong", "ClientLang_129", "#d0d0d0"},
                                            {"gaoji", "ClientLang_134", "#7cccff"},
                                            {"xiyou", "ClientLang_135", "#a878ff"},
                                            {"jueshi", "ClientLang_136", "#ffde43"}};

const MagicQuality* FindMagicQuality(int32_t quality) {
  // Qualities count from 1 and the table from 0: quality 4 reads entry 3, while 0 and 5 give null.
  return quality >= 1 && quality <= std::ssize(kMagicQualities) ? &kMagicQualities[quality - 1] : nullptr;
}

Ref<Sprite> MagicPicture(std::string_view name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(ProjectFolderDefine::m_MagicRoot + name);
}

}  // namespace

std::string QualityBrief(int32_t quality) {
  const MagicQuality* found = FindMagicQuality(quality);
  return found ? Format("<color={0}>{1}</color>", found->color, LanguageText(found->name)) : "";
}

Ref<Sprite> MagicQualityPicture(std::string_view family, int32_t quality) {
  const MagicQuality* found = FindMagicQuality(quality);
  return found ? MagicPicture(std::string(family) + found->picture) : nullptr;
}

std::string FullPageName(const MagicPageCfg& page) { return FixedText(page.bookName) + page.m_PageName; }

void MagicBookItemDetail::SetCfg(const MagicBookCfg& cfg) {
  // A negative quality would turn into a huge size_t, so the count is held at 0 or more. Quality 3
  // gives three ornaments and the cover at index 2.
  ShowFirst(m_Qualities, size_t(std::max(cfg.m_Quality, 0)));
  ShowOne(m_ChooseQualities, size_t(cfg.m_Quality - 1));
}

void MagicBookItem::SetCfg(const MagicBookCfg* cfg) {
  SetText(m_TextName, cfg ? cfg->m_BookName : "");
  const std::string look = cfg ? (m_IsBig ? "B" : "") + cfg->prefabName : "";
  // Stores the new look and compares it with the former one in one step. The same look keeps the
  // template already made; a null `cfg` has an empty look, so an earlier book is destroyed and
  // `detail` cleared.
  if (std::exchange(m_look, look) != look) {
    root->DestroyChildren();
    Ref<Template> original = cfg ? LoadTemplate(kMagicBookTemplates + look + kTemplateExtension) : nullptr;
    detail = original ? original->Make(root)->Get<MagicBookItemDetail>().get() : nullptr;
  }
  if (detail) detail->SetCfg(*cfg);
}

void MagicPageItem::SetCfg(const MagicPageCfg* cfg, int32_t level) {
  auto shows = [this](MagicPageShowRule part) { return rule == part || rule == MagicPageShowRule::all; };
  SetShown(m_BgArea, shows(MagicPageShowRule::isShowBg));
  // The level needs a page, but the background above doesn't, so an empty place can still show its
  // background.
  SetShown(m_LvArea, cfg && shows(MagicPageShowRule::isShowLv));
  SetText(m_Lv, std::to_string(level));
  SetText(m_ShowText, cfg ? cfg->m_PageName : "");
  SetPicture(m_Quality, cfg ? MagicQualityPicture("icon_page_bg_", cfg->m_Quality) : nullptr);
  SetPicture(m_Icon, cfg ? MagicPicture(cfg->m_Icon) : nullptr);
}

void MagicPageItem::SetNil() { SetCfg(nullptr); }

MEMBERS(MagicBookItemDetail, Component, m_Qualities, m_ChooseQualities, SetCfg)
MEMBERS(MagicBookItem, Component, root, detail, m_TextName, m_IsBig, SetCfg)
MEMBERS(MagicPageItem, Component, SetNil, rule, m_Quality, m_Icon, m_ShowText, m_Lv, m_LvArea, m_BgArea, SetCfg)
