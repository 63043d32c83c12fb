/*
 * Fills the cell of a scroll card from its table row, limits the size of card texts, and shows
 * notes on a card's states and condition. Init leads through the card: ShowRow draws what belongs
 * to the card itself and runs only when the id changes, while cost, text colours, full background
 * and effect are set at each call. The cost methods read uiManaCost, bFriend, uiStarLevel and
 * heroColor, so Init stores these first. ScrollCardTips shares no state with the card and looks up
 * the row by itself.
 */
#include "ui/items/scroll_card_base.h"

#include "account/account_data.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/outline.h"
#include "engine/particles.h"
#include "engine/sprite.h"
#include "engine/style.h"
#include "engine/template.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "foundation/rendering/auto_gray_tool.h"
#include "foundation/rendering/particle_fit.h"
#include "tables/jobs.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/loading_canvas_mgr.h"
#include "ui/ui_features.h"

namespace {

constexpr uint32_t kMaskedRarity = 3;

// The table writes "0" for none.
bool IsNamed(const std::string& name) { return !name.empty() && name != "0"; }

Ref<Sprite> CardBackground(eColor color, const std::string& suffix) {
  // The order must follow the values of eColor. Value 1 gives "card_red.png", or
  // "card_red_thumbnail.png" with the thumbnail suffix; a value outside the list falls back to
  // "colorless".
  constexpr const char* kWords[] = {"colorless", "red", "green", "blue", "white", "dark"};
  const char* word = kWords[size_t(color) < std::size(kWords) ? size_t(color) : 0];
  return LoadPicture(ProjectFolderDefine::m_strScrollCardIcon + Format("card_{0}{1}.png", word, suffix));
}

}  // namespace

void ScrollCardBase::Init(uint32_t uiScrollId, bool in_bFriend, uint32_t in_uiStarLevel, List<eColor> in_heroColor,
                          uint32_t uiScrollManaCost, bool bShowEffect, bool bLoadThumnail) {
  auto row = CardRow(uiScrollId);
  // An unknown id changes nothing, so the cell keeps the card it had.
  if (!row) return;
  // m_uiScrollId still holds the former card here and is set at the end. `bLoadThumnail` therefore
  // has an effect only when the id changes.
  if (uiScrollId != m_uiScrollId) ShowRow(*row, bLoadThumnail);
  bFriend = in_bFriend;
  uiStarLevel = in_uiStarLevel;
  heroColor = std::move(in_heroColor);
  uiManaCost = uiScrollManaCost == kOwnCost ? row->m_uiMPCost : uiScrollManaCost;
  // Must come before ShowCost, which compares the corrected cost with the one in the table.
  SetManaCost(*row);
  ShowCost(*row);
  ShowTextColors(row->m_eColor);
  // Comes after ShowRow and ShowCost's neighbours because it hides the name, artwork and gem that
  // ShowRow has just switched on, and replaces the background picture.
  if (IsNamed(row->m_strFullBg)) ShowFullBackground(*row);
  ShowEffect(*row, bShowEffect);
  m_uiScrollId = uiScrollId;
}

void ScrollCardBase::InitPlain(uint32_t uiScrollId) {
  // The card counts as a friend's with star level 0 and no hero colours, so its own cost still
  // passes through ScrollCost.
  Init(uiScrollId, true, 0, {}, kOwnCost, false, false);
  ShowMask(uiScrollId);
}

void ScrollCardBase::ShowRow(const ScrollStaticData& row, bool thumbnail) {
  // Comes first, so that the images of the new artwork exist when AutoGray runs.
  ShowArtwork(row);
  if (AutoGrayTool* gray = Get<AutoGrayTool>()) {
    bool missing = !Player().IsExistScroll(row.m_uiID);
    // A cell that is used again gets its colours back.
    if (missing || gray->imgGray) gray->AutoGray(missing, missing);
  }
  // Switched on again because ShowFullBackground may have hidden the texts for the card shown
  // before.
  SetShown(m_ScrollName, true);
  SetText(m_ScrollName, row.m_strDisplayName);
  SetShown(m_TypeName, true);
  SetText(m_TypeName, row.m_strTypeName);
  SetPicture(m_BgColor, thumbnail ? GetThumbnailSpriteByColor(row.m_eColor)
                                  : GetSpriteByColorAndGolden(row.m_eColor, row.m_bIsGolden));
  ShowGem(row.m_uiRarity);
  InitDes(row.m_strDes);
}

void ScrollCardBase::ShowGem(uint32_t rarity) {
  // The rarity is the index, and the null at the front stands for 0: rarity 2 picks m_GemRarity2,
  // and ShowGem(0) shows no gem.
  ShowOne<Object>({nullptr, m_GemRarity1, m_GemRarity2, m_GemRarity3, m_GemRarity4}, rarity);
}

void ScrollCardBase::ShowArtwork(const ScrollStaticData& row) {
  // The entries refer to images of the former artwork, which is destroyed below.
  grayRecoverDataList.clear();
  // A single picture is preferred. Only without one, or without an m_Artwork to hold it, is the
  // artwork's template made in the container.
  Ref<Sprite> picture = m_Artwork ? LoadPicture("UI/ScrollArt/" + row.m_strName + ".png") : nullptr;
  SetShown(m_Artwork, bool(picture));
  SetPicture(m_Artwork, picture);
  if (!m_ContentContainer) return;
  m_ContentContainer->SetActive(true);
  m_ContentContainer->DestroyChildren();
  if (picture) return;
  Ref<Template> artwork = LoadTemplate(ProjectFolderDefine::m_strScrollPrefab + row.m_strName + kTemplateExtension);
  if (!artwork) return;
  for (Image* image : artwork->Make(m_ContentContainer)->AllBelow<Image>()) {
    // Images without a material have nothing to keep. The others are noted with the material they
    // have now, before ShowRow runs AutoGray.
    if (!image->material()) continue;
    auto kept = New<GrayRecoverData>();
    kept->imageWithMaterial = image;
    kept->objcectMaterial = image->material();
    grayRecoverDataList.push_back(kept);
  }
}

void ScrollCardBase::SetManaCost(const ScrollStaticData& scrollData) {
  // The result replaces its own input, so a second call without Init would start from the cost
  // already corrected. The cost of a card that isn't a friend's stays as given.
  if (bFriend) uiManaCost = ScrollCost(uiManaCost, scrollData.m_eColor, m_CostTerms, uiStarLevel, heroColor);
}

void ScrollCardBase::ShowCost(const ScrollStaticData& row) {
  // bGreen means that the cost differs, not that it is lower. For a card of cost 5, a cost of 3
  // appears in m_GreenColor and one of 7 in m_RedColor, both in m_ManaCostGreen; 5 itself appears
  // in m_ManaCost.
  bGreen = uiManaCost != row.m_uiMPCost;
  if (m_ManaCostGreen) m_ManaCostGreen->SetColor(uiManaCost > row.m_uiMPCost ? m_RedColor : m_GreenColor);
  SetShown(m_ManaCost, !bGreen);
  SetShown(m_ManaCostGreen, bGreen);
  SetText(bGreen ? m_ManaCostGreen : m_ManaCost, std::to_string(uiManaCost));
}

void ScrollCardBase::ShowTextColors(eColor color) {
  // White cards get black texts without outlines, all others white texts with them. The outline of
  // the name is off in both cases.
  bool is_light = color == eColor::White;
  for (auto& text : {m_ScrollName, m_TypeName, m_Description})
    if (text) text->SetColor(Style::ReadColor(is_light ? "black" : "white"));
  for (auto& outline : {m_DescriptionOutline, m_TypeNameOutline})
    if (outline) outline->SetEnabled(!is_light);
  if (m_ScrollNameOutline) m_ScrollNameOutline->SetEnabled(false);
}

void ScrollCardBase::ShowFullBackground(const ScrollStaticData& row) {
  SetShown(m_ContentContainer, false);
  SetShown(m_Artwork, false);
  ShowGem(0);
  for (auto& text : {m_ScrollName, m_TypeName, m_Description}) SetShown(text, false);
  SetPicture(m_BgColor, LoadPicture(ProjectFolderDefine::m_strScrollFullBg + row.m_strFullBg + ".png"));
}

void ScrollCardBase::ShowEffect(const ScrollStaticData& row, bool shown) {
  // The former effect is removed before the tests below, so that it doesn't stay on a card that
  // has none.
  if (objEfferc) {
    DebugOutput::Log("Destroy objEfferc " + objEfferc->name());
    Destroy(objEfferc);
  }
  if (!IsNamed(row.texiao)) return;
  Ref<Template> effect = LoadTemplate(ProjectFolderDefine::m_strBackgroundFx + row.texiao + kTemplateExtension);
  if (!effect) return;
  objEfferc = effect->Make(object());
  objEfferc->GetOrAdd<EffectAdapter>();
  if (ParticleList* particles = object()->FindAbove<ParticleList>())
    for (ParticleSystem* system : objEfferc->AllBelow<ParticleSystem>()) particles->AddParticle(system);
  // With `shown` false the effect is still made and only switched off, so objEfferc can be
  // activated later without loading.
  objEfferc->SetActive(shown);
}

void ScrollCardBase::InitDes(std::string strDes) {
  SetShown(m_Description, true);
  SetText(m_Description, strDes);
}

void ScrollCardBase::ShowMask(uint32_t uiScrollId) {
  auto row = CardRow(uiScrollId);
  // An unknown id hides the mask.
  SetShown(m_R3Mask, row && row->m_uiRarity == kMaskedRarity);
}

uint32_t ScrollCardBase::GetScrollId() const { return m_uiScrollId; }

Ref<Sprite> ScrollCardBase::GetSpriteByColorAndGolden(eColor col, const std::string& isGolden) {
  // Despite its name, `isGolden` is the suffix of the file name; empty or "0" gives the plain
  // background.
  return CardBackground(col, IsNamed(isGolden) ? isGolden : "");
}

Ref<Sprite> ScrollCardBase::GetThumbnailSpriteByColor(eColor col) { return CardBackground(col, "_thumbnail"); }

void ScrollCardBase::OnScrollClick() { UiFeatures::Current().ShowScrollDetails(m_uiScrollId); }

void ScrollCardBase::OnLookScrollClick() { UiFeatures::Current().LookAtScroll(m_uiScrollId); }

MEMBERS(ScrollCardBase, Component, m_ContentContainer, m_Artwork, m_uiScrollId, m_ManaCost, m_ManaCostGreen, m_BgColor,
        m_GemRarity1, m_GemRarity2, m_GemRarity3, m_GemRarity4, m_ScrollName, m_Description, m_TypeName,
        m_ScrollNameOutline, m_DescriptionOutline, m_TypeNameOutline, m_R3Mask, objEfferc, m_GreenColor, m_RedColor,
        uiManaCost, uiStarLevel, bFriend, bGreen, heroColor, Init, InitDes, ShowMask, GetScrollId, OnScrollClick,
        OnLookScrollClick, SetManaCost, GetSpriteByColorAndGolden, GetThumbnailSpriteByColor)

void CardText::OnEnable() {
  constexpr float kMostGrowth = 1.1f;
  // Keeps the text factor from enlarging card texts more than 1.1 times. For a factor of 1.375
  // this is 0.8, so size 20 becomes 16, and 16 times 1.375 is 22. Factors up to 1.1 give 1 and
  // change nothing.
  float shrunk = std::min(1.0f, kMostGrowth / Style::TextFactor());
  auto text = Get<Text>();
  // Dividing by the share applied last time undoes it, so enabling the text repeatedly doesn't
  // shrink it further: 16 * 0.8 / 0.8 stays 16. For this m_fShrunk has to start at 1.
  text->SetSize(text->size() * shrunk / std::exchange(m_fShrunk, shrunk));
}

MEMBERS(CardText, Component, m_fShrunk)

void ScrollCardTips::Awake() { Hide(); }

void ScrollCardTips::Show(uint32_t uiScrollId, bool, uint32_t, uint32_t) {
  auto row = CardRow(uiScrollId);
  bool is_real = row && row->m_eDamageType == eDamageType::Real;
  // Notes open only for a card with states or real damage; a condition alone doesn't open them.
  if (!row || (row->m_ListStateType.empty() && !is_real)) return Hide();
  if (m_ContentContainerCG) m_ContentContainerCG->m_alpha = 1;
  ShowState(row->m_ListStateType);
  ShowCondition(row->m_eScrollCondition, row->m_iConditionParam1);
  ShowGameInfo(is_real ? eGameInfo::RealDamage : eGameInfo::None);
}

void ScrollCardTips::Hide() {
  // Only the alpha changes and the object stays active; Show sets it back to 1.
  if (m_ContentContainerCG) m_ContentContainerCG->m_alpha = 0;
}

void ScrollCardTips::ShowState(const List<eStateType>& list) {
  // All boxes go off first, since the loop only fills those it needs. A box has the index of its
  // state in the list, so None followed by a state leaves box 0 hidden and fills box 1.
  ShowFirst(m_ListStateContainer, 0);
  for (size_t i = 0; i < list.size(); ++i) {
    if (list[i] == eStateType::None) continue;
    StateIds ids = IdsOf(list[i]);
    ShowStateBox(i, LanguageText(ids.title), LanguageText(ids.text));
  }
}

void ScrollCardTips::ShowCondition(eScrollCondition condition, int32_t iConditionParam) {
  // Hidden first, so it stays hidden for conditions other than the two below. The parameter is a
  // job for SameJob and a number put into the texts for ComboX.
  SetShown(m_ConditionContainer, false);
  if (condition == eScrollCondition::SameJob)
    ShowConditionBox(
        LanguageText("SameJobTitle"),
        LanguageText("SameJob", JobStaticDataSingleton::Instance()->GetJobName(eHeroJob(iConditionParam))));
  else if (condition == eScrollCondition::ComboX)
    ShowConditionBox(LanguageText("ComboXTitle", iConditionParam), LanguageText("ComboX", iConditionParam));
}

MEMBERS(ScrollCardTips, CardNotes, m_ContentContainerCG, Show, Hide, ShowState, ShowCondition, Awake)
