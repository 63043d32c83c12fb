/*
 * Splits styled text into unbreakable atoms, measures them in ems, puts them on lines and paints
 * the resulting pieces with SDL_ttf. Arrange answers from a cache or has Arranger fill a new
 * block, which gets its atoms from Cut and their widths from WidthOf. CaretAt and OffsetAt read
 * such a finished block and measure parts of pieces with the same WidthOf, so carets agree with
 * the layout. Measuring and painting use separate open fonts, because painting changes their size.
 * The fonts, mapped files and caches are function statics without a lock, so calls mustn't overlap
 * between threads.
 */
#include "engine/fonts.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/emoji.h"
#include "engine/text.h"

namespace {

// Widths are measured once at this size and scale with the text.
constexpr int kMeasureSize = 256;
// Per font and weight: so many sizes can alternate before one has to be set anew.
constexpr size_t kFontsOpen = 5;
// At size 32 a line is 41.6 high and its baseline lies 32.64 below its top.
constexpr float kLineHeight = 1.3f, kBaseline = 1.02f;  // of the em
constexpr size_t kLongestPiece = 200;                   // bytes; the letters of a wider one would be painted smaller

struct FontFile {
  const char* regular;
  const char* bold;
  int index;  // of the face within the file
};
// In order of preference: each character is taken from the first font that has it.
constexpr FontFile kFonts[] = {{"NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc", 2},
                               {"DejaVuSans.ttf", "DejaVuSans-Bold.ttf", 0},
                               {"NotoColorEmoji.ttf", "NotoColorEmoji.ttf", 0}};
// An index into kFonts, so it has to follow when the order there changes.
constexpr int kEmojiFont = 2;

constexpr std::string_view kAsEmoji = "\uFE0F";  // behind a character that is a letter as well

// The folders are walked once, at the first call, so a font installed later isn't noticed while
// the program runs. emplace keeps the first path for a name: the system folders win over the one
// in the home directory.
std::string FindFontFile(std::string_view name) {
  static const std::map<std::string, std::string, std::less<>> files = [] {
    namespace fs = std::filesystem;
    std::map<std::string, std::string, std::less<>> files;
    const char* home = std::getenv("HOME");
    for (std::string folder : {"/usr/share/fonts", "/usr/local/share/fonts", home ? "/.local/share/fonts" : ""}) {
      if (folder.starts_with("/.")) folder = home + folder;
      // With an error code, a folder that is missing or has an empty name gives the end iterator
      // instead of an exception.
      std::error_code none;
      for (auto place = fs::recursive_directory_iterator(folder, fs::directory_options::skip_permission_denied, none);
           place != fs::recursive_directory_iterator(); place.increment(none))
        files.emplace(place->path().filename(), place->path());
    }
    return files;
  }();
  auto file = files.find(name);
  return file == files.end() ? "" : file->second;
}

// Font files are memory-mapped: they are large, and only small parts are read.
std::string_view MapFile(const std::string& path) {
  // Views stay valid until the program ends, because nothing is unmapped; open fonts go on reading
  // from them. A failure leaves an empty view in the map, so it isn't tried again.
  static std::map<std::string, std::string_view> mapped;
  auto [place, fresh] = mapped.try_emplace(path);
  int file = fresh ? open(path.c_str(), O_RDONLY | O_CLOEXEC) : -1;
  // Reached both when the path is known already and when the file doesn't open.
  if (file < 0) return place->second;
  struct stat facts;
  void* content =
      fstat(file, &facts) == 0 ? mmap(nullptr, size_t(facts.st_size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
  // The mapping outlasts the descriptor.
  close(file);
  if (content != MAP_FAILED) place->second = {static_cast<const char*>(content), size_t(facts.st_size)};
  return place->second;
}

// Null when the font isn't installed.
TTF_Font* OpenFont(const FontFile& file, bool bold) {
  static const int failure = TTF_Init();
  if (failure) throw Error("the font library doesn't start");
  std::string path = FindFontFile(bold ? file.bold : file.regular);
  // Without a bold file the regular one serves, and the text is measured and painted with that.
  if (path.empty()) path = FindFontFile(file.regular);
  std::string_view content = MapFile(path);
  if (content.empty()) return nullptr;
  SDL_RWops* reader = SDL_RWFromConstMem(content.data(), int(content.size()));
  // The 1 hands the reader to the font, which frees it on closing; the mapped bytes aren't copied
  // and have to outlive the font.
  return TTF_OpenFontIndexRW(reader, 1, kMeasureSize, file.index);
}

// An empty optional means not tried yet, a null inside it means not installed, so a missing font
// is searched for once.
TTF_Font* MeasuringFont(int font, bool bold) {
  static std::optional<TTF_Font*> open[std::size(kFonts)][2];
  auto& place = open[font][bold];
  if (!place) {
    place = OpenFont(kFonts[font], bold);
    // Hinting would fit the letters to the pixels of this one size, and the widths would no longer
    // scale to others.
    if (*place) TTF_SetFontHinting(*place, TTF_HINTING_NONE);
  }
  return *place;
}

// A font keeps the letters that it has painted until its size changes, so a few are open side by side.
TTF_Font* PaintingFont(int font, bool bold, float pixels) {
  struct Open {
    TTF_Font* font;
    unsigned dots;
  };
  // Sorted by last use, so the font at the end is the one to give up.
  static List<Open> open[std::size(kFonts)][2];  // the one used last stands first
  List<Open>& fonts = open[font][bold];
  // A size of one point at so many dots to the inch allows for fractions of pixels.
  unsigned dots = unsigned(std::max(std::lround(pixels * 72), 72l));
  // The size in pixels is dots / 72: 20.5 pixels become 1476 dots. The lower limit of 72 dots is
  // one pixel.
  auto place = std::ranges::find(fonts, dots, &Open::dots);
  if (place == fonts.end()) {
    if (fonts.size() < kFontsOpen) {
      TTF_Font* fresh = OpenFont(kFonts[font], bold);
      if (!fresh) return nullptr;
      TTF_SetFontHinting(fresh, TTF_HINTING_LIGHT_SUBPIXEL);
      fonts.push_back({fresh, 0});
    }
    // Either the font just opened or, when all places are taken, the one unused for longest, whose
    // painted letters are lost with the new size. It also renews the iterator, which push_back may
    // have invalidated.
    place = fonts.end() - 1;
    place->dots = dots;
    TTF_SetFontSizeDPI(place->font, 1, dots, dots);
  }
  // Moves the font to the front and keeps the order of the rest: A B C becomes C A B when C is
  // used.
  std::rotate(fonts.begin(), place, place + 1);
  return fonts[0].font;
}

// Characters without a picture take the room of a blank.
std::string Printable(std::string_view text) {
  // Replaces byte for byte, so offsets into the result still match the run's text. The bytes of
  // longer UTF-8 characters are all above 127 and stay as they are.
  std::string printable(text);
  for (char& c : printable)
    if (uint8_t(c) < ' ' || c == 127) c = ' ';
  return printable;
}

// Asks the regular face whatever the weight, so bold text takes its characters from the same
// fonts.
bool Has(int font, char32_t character) {
  TTF_Font* open = MeasuringFont(font, false);
  return open && TTF_GlyphIsProvided32(open, character);
}

// ASCII takes the first font without a lookup. Other characters are remembered, including those
// that no font has: their entry keeps the 0 it was made with.
int FontOf(char32_t character) {
  if (character < 0x80) return 0;
  static std::unordered_map<char32_t, int> known;
  auto [place, fresh] = known.try_emplace(character, 0);
  if (!fresh) return place->second;
  // Some emoji are letters of the other fonts as well, which would look odd beside the rest.
  if (character >= 0x1F300 && Has(kEmojiFont, character)) return place->second = kEmojiFont;
  for (int font = 0; font < int(std::size(kFonts)); ++font)
    if (Has(font, character)) return place->second = font;
  return 0;
}

// Being transparent, it lets WidthOf search by string_view without building a string for each
// lookup.
struct TextHash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// In ems.
float WidthOf(std::string_view text, int font, bool bold) {
  if (text.empty()) return 0;
  static std::unordered_map<std::string, float, TextHash, std::equal_to<>> known[std::size(kFonts)][2];
  auto& widths = known[font][bold];
  if (auto place = widths.find(text); place != widths.end()) return place->second;
  // Bounds the memory: the whole table goes at once and fills again as texts are measured.
  if (widths.size() > 50'000) widths.clear();
  TTF_Font* open = MeasuringFont(font, bold);
  // FontOf gives font 0 to ASCII without asking whether it is installed, so its absence can first
  // show here.
  if (!open) throw Error("no font found: the packages fonts-noto-cjk and fonts-dejavu-core are missing");
  int width = 0, height = 0;
  TTF_SizeUTF8(open, Printable(text).c_str(), &width, &height);
  // Emoji come out at their fixed size, not at kMeasureSize, so they have a divisor of their own.
  // For the others, 128 pixels are 0.5 em, which is 16 at size 32.
  return widths.emplace(text, float(width) / (font == kEmojiFont ? Fonts::kEmojiSize : kMeasureSize)).first->second;
}

// Also true of the line feed and other control characters, as Printable turns them into blanks.
bool IsBlank(char32_t c) { return c <= ' ' || c == 0x3000; }
// Wider than ideographs: kana, full-width punctuation and emoji count too, since a line may break
// beside them. Hangul syllables lie outside these ranges, so Korean words break at blanks.
bool IsIdeograph(char32_t c) {
  return (c >= 0x2E80 && c <= 0x9FFF) || (c >= 0xF900 && c <= 0xFAFF) || (c >= 0xFF00 && c <= 0xFF60) ||
         (c >= 0x1F300 && c <= 0x1FAFF) || (c >= 0x20000 && c <= 0x3FFFF);
}
bool MayNotBegin(char32_t c) {
  return BelongsToEmoji(c) ||
         std::u32string_view(U"，。、！？；：）】》」』〉〕”’…—·％,.!?;:)]}%").find(c) != std::u32string_view::npos;
}
bool MayNotEnd(char32_t c) {
  return c == kJoiner || std::u32string_view(U"（【《「『〈〔“‘([{").find(c) != std::u32string_view::npos;
}

// The order of the tests matters. Blanks stay with the line before them, and behind a blank a
// break is allowed whatever follows. In 你好，world a line may break after 你 and after the comma, but
// not before the comma, nor inside the word.
bool MayBreak(char32_t before, char32_t after) {
  if (IsBlank(after)) return false;
  if (IsBlank(before)) return true;
  if (MayNotBegin(after) || MayNotEnd(before)) return false;
  return IsIdeograph(before) || IsIdeograph(after);
}

// What a line can't break within: a word or a part of one, blanks, or a single ideograph.
struct Atom {
  std::string_view text;
  // `start` counts bytes through the text of all runs, while `text` points into the run's own
  // string, which must outlive the atom.
  size_t run, start;
  int font;
  float width;
  bool blank, ends_line, may_break_before;
};

// An atom has one run, one font and one kind, blank or not. Where only the run, the font or the
// length forces a cut, may_break_before stays false, and Arranger keeps both sides together.
List<Atom> Cut(const List<TextRun>& runs) {
  List<Atom> atoms;
  // Carried over from run to run, so a word whose halves differ in look isn't broken between them.
  char32_t before = 0;
  size_t start = 0;
  for (size_t run = 0; run < runs.size(); ++run) {
    std::string_view text = runs[run].text, rest = text;
    bool fresh = true;  // the next character begins an atom
    while (!rest.empty()) {
      const char* place = rest.data();
      char32_t character = TakeCharacter(rest);
      size_t length = size_t(rest.data() - place), offset = start + size_t(place - text.data());
      bool ends_line = character == '\n', may_break = before && before != '\n' && MayBreak(before, character);
      // Keeps emoji built from several characters in one font, so that they can be painted as one
      // picture.
      bool is_joined = !fresh && atoms.back().font == kEmojiFont && (BelongsToEmoji(character) || before == kJoiner);
      bool is_emoji = is_joined || (rest.starts_with(kAsEmoji) && Has(kEmojiFont, character));
      int font = is_emoji ? kEmojiFont : FontOf(character);
      if (fresh || ends_line || may_break || before == '\n' || atoms.back().font != font ||
          atoms.back().blank != IsBlank(character) || atoms.back().text.size() >= kLongestPiece)
        atoms.push_back({{place, 0}, run, offset, font, 0, IsBlank(character), ends_line, may_break});
      Atom& atom = atoms.back();
      atom.text = {atom.text.data(), atom.text.size() + length};
      before = character;
      fresh = false;
    }
    start += text.size();
  }
  // Atoms are measured whole, so spacing between their letters is included. Line feeds keep the
  // width 0.
  for (Atom& atom : atoms)
    if (!atom.ends_line) atom.width = WidthOf(atom.text, atom.font, runs[atom.run].bold) * runs[atom.run].size;
  return atoms;
}

// Puts atoms on lines.
class Arranger {
 public:
  // No width means no wrapping. The extra half unit keeps rounding from wrapping a text that was
  // given exactly its own width.
  Arranger(TextBlock& block, float width) : m_block(block), m_width(width > 0 ? width + 0.5f : 1e9f) {}

  void Run() {
    List<Atom> atoms = Cut(m_block.runs);
    // There is a line even for an empty text; CaretAt and OffsetAt rely on it.
    m_block.lines.emplace_back();
    for (size_t i = 0; i < atoms.size();) {
      if (atoms[i].ends_line) {
        EndLine(atoms[i].run);
        // The next line starts behind the line feed, which is one byte. A text that ends with one
        // thus gets an empty last line.
        m_block.lines.emplace_back().start = atoms[i++].start + 1;
        continue;
      }
      // What must stay together.
      size_t end = i + 1;
      float width = atoms[i].width;
      for (; end < atoms.size() && !atoms[end].ends_line && !atoms[end].blank && !atoms[end].may_break_before; ++end)
        width += atoms[end].width;
      // The group moves as a whole: atoms of 40 and 20 at x = 50 make 110 and wrap at a width of
      // 100. Blanks don't wrap but hang over the edge. At the start of a line wrapping would gain
      // nothing and leave an empty line.
      if (!atoms[i].blank && m_x > 0 && m_x + width > m_width) Wrap(atoms[i]);
      for (; i < end; ++i)
        if (atoms[i].blank || m_x + atoms[i].width <= m_width)
          Add(atoms[i]);
        else
          AddByCharacters(atoms[i]);
    }
    // An empty last line takes its height from the last run, so an empty text of size 32 is 41.6
    // high.
    EndLine(m_block.runs.empty() ? 0 : m_block.runs.size() - 1);
    m_block.size.y = m_top;
  }

 private:
  void Add(const Atom& atom) {
    TextLine& line = m_block.lines.back();
    // On a line, the atoms of one run and font lie next to each other in the text, so a piece's
    // start plus a position in it gives the offset.
    if (line.pieces.empty() || line.pieces.back().run != atom.run || line.pieces.back().font != atom.font ||
        line.pieces.back().text.size() + atom.text.size() > kLongestPiece)
      line.pieces.push_back({.run = atom.run, .start = atom.start, .font = atom.font, .x = m_x});
    TextPiece& piece = line.pieces.back();
    piece.text += Printable(atom.text);
    piece.width += atom.width;
    m_x += atom.width;
    // Blanks move m_x, but the line's width and end stay at the last visible atom until another
    // follows.
    if (!atom.blank) {
      line.width = m_x;
      line.end = atom.start + atom.text.size();
    }
  }

  // A word that is wider than a whole line.
  void AddByCharacters(const Atom& atom) {
    std::string_view rest = atom.text;
    const TextRun& run = m_block.runs[atom.run];
    while (!rest.empty()) {
      Atom character = atom;
      // Must come before TakeCharacter, which shortens `rest`.
      character.start += size_t(rest.data() - atom.text.data());
      const char* place = rest.data();
      TakeCharacter(rest);
      character.text = {place, size_t(rest.data() - place)};
      character.width = WidthOf(character.text, atom.font, run.bold) * run.size;
      // A line takes at least one character, even if that is wider than the line.
      if (m_x > 0 && m_x + character.width > m_width) Wrap(character);
      Add(character);
    }
  }

  void Wrap(const Atom& next) {
    EndLine(next.run);
    m_block.lines.emplace_back().start = next.start;
  }

  void EndLine(size_t run) {
    TextLine& line = m_block.lines.back();
    // A line without visible atoms still has the end 0, which would lie before its start.
    line.end = std::max(line.start, line.end);
    float size = line.pieces.empty() && run < m_block.runs.size() ? m_block.runs[run].size : 0;
    // The largest run sets the height, and all pieces share one baseline.
    for (const TextPiece& piece : line.pieces) size = std::max(size, m_block.runs[piece.run].size);
    line.top = m_top;
    line.height = size * kLineHeight;
    line.baseline = m_top + size * kBaseline;
    m_top += line.height;
    m_block.size.x = std::max(m_block.size.x, line.width);
    m_x = 0;
  }

  TextBlock& m_block;
  float m_width, m_x = 0, m_top = 0;
};

// Different runs may share a hash: Arrange compares width and runs in full before it uses an
// answer.
size_t HashOf(std::span<const TextRun> runs, float width) {
  size_t hash = std::hash<float>()(width);
  for (const TextRun& run : runs) {
    hash = hash * 31 + std::hash<std::string>()(run.text);
    hash = hash * 31 + std::hash<float>()(run.size) + run.bold;
    if (run.color) hash = hash * 31 + std::hash<float>()(run.color->r * 3 + run.color->g * 5 + run.color->b * 7);
  }
  return hash;
}

}  // namespace

Ref<TextBlock> Fonts::Arrange(std::span<const TextRun> runs, float width) {
  struct Answer {
    float width;
    Ref<TextBlock> block;
  };
  // A cache of two generations: when the young one is full, it becomes the old one, whose entries are dropped.
  static std::unordered_map<size_t, Answer> young, old;
  size_t hash = HashOf(runs, width);
  auto fits = [&](const Answer& answer) {
    return answer.width == width && std::ranges::equal(answer.block->runs, runs);
  };
  if (Answer* answer = Find(young, hash); answer && fits(*answer)) return answer->block;
  // Comes before the search in `old`, so that the entries just moved are found there.
  if (young.size() > 4000) old = std::exchange(young, {});
  // Copying the answer into `young` saves it from the next change of generations.
  if (Answer* answer = Find(old, hash); answer && fits(*answer)) return (young[hash] = *answer).block;
  auto block = New<TextBlock>();
  // Precedes the arranging, as the atoms point into the block's own runs. The block is shared
  // through the cache, so a change to it would show wherever the same text is used.
  block->runs.assign(runs.begin(), runs.end());
  Arranger(*block, width).Run();
  young[hash] = {width, block};
  return block;
}

Ref<TextBlock> Fonts::Arrange(std::string_view text, float size, bool bold, float width) {
  TextRun run{.text = std::string(text), .size = size, .bold = bold};
  return Arrange(std::span(&run, 1), width);
}

// An offset where a line was wrapped belongs to the later line, at x = 0. One beyond the text
// gives the end of the last line.
Vector2 TextBlock::CaretAt(size_t offset) const {
  size_t number = lines.size() - 1;
  while (number > 0 && lines[number].start > offset) --number;
  const TextLine& line = lines[number];
  float x = 0;
  for (const TextPiece& piece : line.pieces) {
    if (offset < piece.start) break;
    size_t length = std::min(offset - piece.start, piece.text.size());
    const TextRun& run = runs[piece.run];
    // A whole piece uses the stored width; otherwise the part before the caret is measured, such
    // as Hel for offset 3 in Hello.
    x = piece.x + (length == piece.text.size()
                       ? piece.width
                       : WidthOf(std::string_view(piece.text).substr(0, length), piece.font, run.bold) * run.size);
  }
  return {x, line.top};
}

// Points above the first line or below the last count as on that line. Equal distances go to the
// earlier offset.
size_t TextBlock::OffsetAt(Vector2 point) const {
  size_t number = 0;
  while (number + 1 < lines.size() && lines[number + 1].top <= point.y) ++number;
  const TextLine& line = lines[number];
  size_t best = line.start;
  float distance = std::abs(point.x);
  for (const TextPiece& piece : line.pieces)
    for (std::string_view rest = piece.text; !rest.empty();) {
      TakeCharacter(rest);
      size_t offset = piece.start + piece.text.size() - rest.size();
      // CaretAt puts the end of a wrapped line at x = 0 of the next, which is no nearer than the
      // line's start. So a point far to the right of "ab " gives the offset before the blank.
      if (float d = std::abs(CaretAt(offset).x - point.x); d < distance) {
        distance = d;
        best = offset;
      }
    }
  return best;
}

bool Fonts::IsEmoji(const TextPiece& piece) { return piece.font == kEmojiFont; }

SDL_Surface* Fonts::Paint(const TextPiece& piece, const TextRun& run, float pixels, int& baseline) {
  TTF_Font* font = PaintingFont(piece.font, run.bold, pixels);
  if (!font || Trim(piece.text).empty()) return nullptr;
  baseline = TTF_FontAscent(font);
  int style = TTF_GetFontStyle(font);
  // PaintingFont hands out the same font again, so the style is put back below; otherwise later
  // upright text would be slanted. Layout measures italic runs as upright ones.
  if (run.italic) TTF_SetFontStyle(font, style | TTF_STYLE_ITALIC);
  SDL_Surface* letters = TTF_RenderUTF8_Blended(font, piece.text.c_str(), {255, 255, 255, 255});
  if (run.italic) TTF_SetFontStyle(font, style);
  return letters;
}
