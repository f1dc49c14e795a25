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

// A font that was loaded from a file. All lengths are fractions of the font size.
class Font {
public:
    // `content` is the content of the font's file, which this object then owns. Throws a DataError if it isn't a font.
    Font(FT_LibraryRec_* library, hb_blob_t* content);
    Font(const Font&) = delete;
    ~Font();

    float LineHeight() const { return lineHeight; }
    float CapitalHeight() const { return capitalHeight; }
    float UnitsPerEm() const { return unitsPerEm; }

    // Returns the glyph for a character, or 0 if the font doesn't contain the character.
    uint32_t GlyphOf(char32_t character) const;
    // Returns the glyph with this name, or 0 if there is none. Glyphs have names only in some fonts, such as the icon
    // font.
    uint32_t GlyphNamed(const std::string& name) const;

    // Returns true if the glyphs are coloured bitmaps, as in fonts with emojis; see EmojiAtlas.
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

// The fonts that are listed in Fonts.json. Each font is loaded when it is first used.
class Fonts {
public:
    explicit Fonts(const StageAssets& assets);
    ~Fonts();

    // Returns the main font of this weight, which is the first one that can be loaded. Throws a DataError if there is
    // none.
    const Font& Get(FontWeight weight);
    const Font& Icons();
    // Returns the glyph of the icon with this name. If the icon doesn't exist, logs this once and returns a warning
    // sign.
    uint32_t IconNamed(const std::string& name);
    // Returns the first font of this weight that contains the character. If there is none, returns the main font of
    // this weight.
    const Font& For(char32_t character, FontWeight weight);

private:
    const Font* Load(const std::string& file);

    const StageAssets& assets;
    std::vector<std::string> files[3];  // the index is the FontWeight
    std::string icons;
    std::set<std::string> missingIcons;
    std::map<std::string, std::unique_ptr<Font>> loaded;  // null if the font's file is missing or invalid
    FT_LibraryRec_* library = nullptr;
};

}  // namespace Platform
