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

// One font file. All lengths are shares of the font size.
class Font {
public:
    // Of the file's content, which becomes the font's own. Throws a DataError.
    Font(FT_LibraryRec_* library, hb_blob_t* content);
    Font(const Font&) = delete;
    ~Font();

    float LineHeight() const { return lineHeight; }
    float CapitalHeight() const { return capitalHeight; }
    float UnitsPerEm() const { return unitsPerEm; }

    // 0 when it has none.
    uint32_t GlyphOf(char32_t character) const;
    // Of fonts that name their glyphs, such as icons.
    uint32_t GlyphNamed(const std::string& name) const;

    // Its glyphs are coloured pictures: see EmojiAtlas.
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

// The fonts that Fonts.json names, each read when it is first needed.
class Fonts {
public:
    explicit Fonts(const StageAssets& assets);
    ~Fonts();

    // The first one of this weight that is there.
    const Font& Get(FontWeight weight);
    const Font& Icons();
    // A warning sign for a name that there is not, which is logged once.
    uint32_t IconNamed(const std::string& name);
    // The first font of this weight that can show the character; the main one when none can.
    const Font& For(char32_t character, FontWeight weight);

private:
    const Font* Load(const std::string& file);

    const StageAssets& assets;
    std::vector<std::string> files[3];  // by weight
    std::string icons;
    std::set<std::string> missingIcons;
    std::map<std::string, std::unique_ptr<Font>> loaded;  // empty: there is no such file
    FT_LibraryRec_* library = nullptr;
};

}  // namespace Platform
