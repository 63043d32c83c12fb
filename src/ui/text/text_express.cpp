/*
 * Turns the picture tags of a text into pooled images that lie over the gaps the tags leave.
 * LateUpdate compares the text, the box and the letter size with those of the last placement and,
 * on a change, runs UpdateQuadImage and then PlaceImages. The first gives each tag an image and an
 * entry in m_ImagesVertexIndex; the second reads both lists by the same index, so the order
 * matters.
 */
#include "ui/text/text_express.h"

#include "engine/rich_text.h"
#include "engine/style.h"
#include "engine/text.h"
#include "engine/text_mesh.h"
#include "ui/icons/icon_lookups.h"

namespace {

constexpr std::string_view kBegin = "<quad name=";

struct IconTag {
  size_t start = 0, end = 0;  // bytes within the text
  std::string_view name, size, x, y;
};

// A number behind `before`, perhaps with a percent sign; takes both off the rest.
bool Take(std::string_view& rest, std::string_view before, std::string_view& number, bool may_be_negative = false) {
  if (!rest.starts_with(before)) return false;
  rest.remove_prefix(before.size());
  // The sign counts as one character: for "-2 />" sign is 1, end is 2, digits is "2" and number
  // becomes "-2". Digits such as "", "3." or "1.2.3" are refused below.
  size_t sign = may_be_negative && rest.starts_with('-');
  size_t end = std::min(rest.find_first_not_of("0123456789.", sign), rest.size());
  std::string_view digits = rest.substr(sign, end - sign);
  if (digits.empty() || digits.back() == '.' || std::ranges::count(digits, '.') > 1) return false;
  if (rest.substr(end).starts_with('%')) ++end;
  number = rest.substr(0, end);
  rest.remove_prefix(end);
  return true;
}

// The first tag from `from` on. A name ends where the rest of a tag follows.
std::optional<IconTag> FindTag(std::string_view text, size_t from) {
  IconTag tag{.start = text.find(kBegin, from)};
  if (tag.start == text.npos) return {};
  size_t name = tag.start + kBegin.size();
  // A name may itself contain " size=", so a candidate whose remainder doesn't parse only moves
  // the search on. Starting at name + 1 rules out an empty name.
  for (size_t end = text.find(" size=", name + 1); end != text.npos; end = text.find(" size=", end + 1)) {
    // The width must be there for the tag to count, but its value is dropped.
    std::string_view rest = text.substr(end), width;
    if (!Take(rest, " size=", tag.size) || !Take(rest, " width=", width) || !Take(rest, " x=", tag.x, true) ||
        !Take(rest, " y=", tag.y, true) || !rest.starts_with(" />"))
      continue;
    tag.name = text.substr(name, end - name);
    // The rest still begins with " />", whose 3 bytes belong to the tag.
    tag.end = text.size() - rest.size() + 3;
    return tag;
  }
  return {};
}

}  // namespace

Ref<Sprite> TextExpress::IconOf(std::string_view name) const { return ItemIcon(name); }

Image& TextExpress::PooledImage(size_t number) {
  // Images can be destroyed along with their objects; dropping those entries first means the index
  // below leads to a living one.
  std::erase_if(m_ImagesPool, [](const Live<Image>& image) { return !image; });
  // Images that already lie below this object are taken over before new ones are made.
  if (m_ImagesPool.empty())
    for (Image* image : object()->AllBelow<Image>()) m_ImagesPool.push_back(image);
  while (m_ImagesPool.size() <= number) {
    Object* icon = Object::Make("icon", object());
    icon->SetLayer(object()->layer());
    icon->SetRect({});
    m_ImagesPool.push_back(icon->Add<Image>());
  }
  return *m_ImagesPool[number];
}

void TextExpress::UpdateQuadImage() {
  m_ImagesVertexIndex.clear();
  // Without rich text the loop doesn't run, so all pooled images end up disabled below.
  for (auto tag = FindTag(m_text, 0); tag && m_rich; tag = FindTag(m_text, tag->end)) {
    auto size = ReadNumber<float>(tag->size);
    if (!size) break;
    Image& image = PooledImage(m_ImagesVertexIndex.size());
    // A tag behind "ab" stores 4 * 2 = 8, which PlaceImages divides by 4 to cut the text at unit 2
    // again.
    m_ImagesVertexIndex.push_back(int32_t(4 * CountUnits(std::string_view(m_text).substr(0, tag->start))));
    image.SetSprite(IconOf(tag->name));
    image.SetAlpha(image.sprite() ? 1 : 0);  // hides the image when the picture is missing
    image.object()->SetSize(Vector2{1, 1} * std::min(*size, kLargestTagSize) * Style::TextFactor());
    Offx = ReadNumber<float>(tag->x).value_or(0);
    Offy = ReadNumber<float>(tag->y).value_or(0);
    image.SetEnabled(true);
  }
  for (size_t i = m_ImagesVertexIndex.size(); i < m_ImagesPool.size(); ++i)
    if (m_ImagesPool[i]) m_ImagesPool[i]->SetEnabled(false);
}

void TextExpress::PlaceImages() {
  Vector2 room = object()->Size();
  auto block = Fonts::Arrange(Runs(), m_wraps ? room.x : 0);
  for (size_t i = 0; i < m_ImagesVertexIndex.size(); ++i) {
    // The tag leaves a gap in the text.
    size_t gap = WithoutTags(CutUnits(m_text, 0, size_t(m_ImagesVertexIndex[i]) / 4)).size();
    // The gap is a byte offset into the text without its tags, because that is what was arranged.
    Vector2 caret = block->CaretAt(gap);
    auto line = std::ranges::find(block->lines, caret.y, &TextLine::top);
    Vector2 corner = LineCorner(*this, room, *block, *line), size = m_ImagesPool[i]->object()->Size();
    // The anchor is the box's top left corner and y grows upwards, hence the negated corner. Half
    // the width is added because the position is the image's centre: corner 10, caret 20 and size
    // 30 give x = 45.
    m_ImagesPool[i]->object()->SetRect(
        {.anchor_min = {0, 1},
         .anchor_max = {0, 1},
         .position = {corner.x + caret.x + size.x / 2 + Offx, -corner.y - line->height / 2 + Offy},
         .size_delta = size});
  }
}

void TextExpress::LateUpdate() {
  float letters = m_size * Style::TextFactor();
  // The initial size of -1 by -1 fits no real box, so the first call places the images.
  if (m_placedText == m_text && m_placedSize == object()->Size() && m_placedLetters == letters) return;
  m_placedText = m_text;
  m_placedSize = object()->Size();
  m_placedLetters = letters;
  UpdateQuadImage();
  PlaceImages();
}

MEMBERS(TextExpress, Text, m_ImagesPool, m_ImagesVertexIndex, Offx, Offy, UpdateQuadImage)
