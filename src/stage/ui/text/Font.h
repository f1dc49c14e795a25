#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_blob_t;
struct hb_font_t;

namespace Platform {

class StageAssets;

// One font file. All lengths are fractions of the font size.
class Font {
public:
    // Takes ownership of the file's content. Throws a DataError if it isn't a font.
    Font(FT_LibraryRec_* library, hb_blob_t* content);
    Font(const Font&) = delete;
    ~Font();

    float LineHeight() const { return lineHeight; }
    float CapitalHeight() const { return capitalHeight; }
    float UnitsPerEm() const { return unitsPerEm; }

    // Returns 0 if the font doesn't contain this character.
    uint32_t GlyphOf(char32_t character) const;
    // Returns the glyph with this name, or 0 if there is none. Only some fonts name their glyphs, such as the icon
    // font.
    uint32_t GlyphNamed(const std::string& name) const;

    // Whether the glyphs are coloured bitmaps; see EmojiAtlas.
    bool IsColored() const { return colored; }

    FT_FaceRec_* Face() const { return face; }
    hb_font_t* Shaper() const { return shaper; }

private:
    std::unique_ptr<hb_blob_t, void (*)(hb_blob_t*)> content;
    FT_FaceRec_* face = nullptr;
    hb_font_t* shaper = nullptr;
    float unitsPerEm = 1.0f, lineHeight = 1.0f, capitalHeight = 1.0f;
    bool colored = false;
};

enum class FontWeight { Regular, Bold, Title };

// The fonts that Fonts.json lists. Each is loaded on first use.
class Fonts {
public:
    explicit Fonts(const StageAssets& assets);
    ~Fonts();

    // Returns the first available font of this weight. Throws a DataError if there is none.
    const Font& Get(FontWeight weight);
    const Font& Icons();
    // Returns a warning sign if there is no icon with this name, and logs that once.
    uint32_t IconNamed(const std::string& name);
    // Returns the first font of this weight that contains the character, or the weight's main font if none does.
    const Font& For(char32_t character, FontWeight weight);

private:
    const Font* Load(const std::string& file);

    const StageAssets& assets;
    std::vector<std::string> files[3];  // indexed by FontWeight
    std::string icons;
    std::set<std::string> missingIcons;
    std::map<std::string, std::unique_ptr<Font>> loaded;  // null if the file is missing or invalid
    FT_LibraryRec_* library = nullptr;
};

}  // namespace Platform
