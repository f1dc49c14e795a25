/*
 * Opens font files for FreeType and HarfBuzz, and picks the font that can show a character. Each
 * Font keeps its file's bytes, two handles that read from them and an index of glyph names. Fonts
 * tries each file once through Load, on which Get, For and Icons build, and owns the FreeType
 * library that the faces need.
 */
#include "platform/stage/ui/text/Font.h"
#include "platform/data/Fields.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H
#include <hb.h>

#include "core/logging/Logger.h"
#include "platform/stage/StageAssets.h"

namespace Platform {

Font::Font(FT_LibraryRec_* library, std::string content) : bytes(std::move(content)) {
    const auto* data = reinterpret_cast<const FT_Byte*>(bytes.data());
    if (FT_New_Memory_Face(library, data, static_cast<FT_Long>(bytes.size()), 0, &face) != 0) {
        throw DataError("the file is no font");
    }
    // Neither library copies the content: the face and this blob read from bytes, which must stay
    // unchanged while they live.
    hb_blob_t* blob =
        hb_blob_create(bytes.data(), static_cast<unsigned>(bytes.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* shapedFace = hb_face_create(blob, 0);
    shaper = hb_font_create(shapedFace);
    unitsPerEm = static_cast<float>(hb_face_get_upem(shapedFace));
    // The shaper holds its own reference to the face, and the face holds one to the blob.
    hb_face_destroy(shapedFace);
    hb_blob_destroy(blob);

    // The descender is negative below the baseline: 800 and -200 at 1000 units per em give 1.0.
    lineHeight = static_cast<float>(face->ascender - face->descender) / unitsPerEm;
    const auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
    capitalHeight = table && table->sCapHeight > 0 ? static_cast<float>(table->sCapHeight) / unitsPerEm : 0.7f;
    colored = FT_HAS_COLOR(face) && face->num_fixed_sizes > 0;
    // A font of fixed bitmaps cannot be scaled freely, so one of its sizes must be chosen before
    // glyphs load.
    if (colored) FT_Select_Size(face, 0);

    if (FT_HAS_GLYPH_NAMES(face)) {
        for (FT_UInt glyph = 0; glyph < static_cast<FT_UInt>(face->num_glyphs); ++glyph) {
            char name[100] = "";
            FT_Get_Glyph_Name(face, glyph, name, sizeof name);
            names.emplace(name, glyph);
        }
    }
}

Font::~Font() {
    hb_font_destroy(shaper);
    FT_Done_Face(face);
}

uint32_t Font::GlyphOf(char32_t character) const { return FT_Get_Char_Index(face, character); }

uint32_t Font::GlyphNamed(std::string_view name) const {
    const auto found = names.find(name);
    return found == names.end() ? 0 : found->second;
}

namespace {

struct FontList {
    std::vector<std::string> regular, bold;
    std::string title, icons;

    FIELDS(regular, bold, title, icons)
};

}  // namespace

Fonts::Fonts(const StageAssets& assets) : assets(assets) {
    const auto list = assets.ReadData<FontList>("Fonts.json");
    files[0] = list.regular;
    // The third list tries the title font first and then the bold ones.
    files[1] = files[2] = list.bold;
    files[2].insert(files[2].begin(), list.title);
    icons = list.icons;
    FT_Init_FreeType(&library);
}

Fonts::~Fonts() {
    // The faces must go first, as FT_Done_FreeType would free them and leave ~Font with dangling
    // ones.
    loaded.clear();
    FT_Done_FreeType(library);
}

const Font* Fonts::Load(const std::string& file) {
    // The entry stays null if loading fails, so a missing font is tried and logged once.
    const auto [entry, added] = loaded.try_emplace(file);
    if (!added) return entry->second.get();
    // Those of the system are there for other scripts, and may be missing.
    const bool isOfSystem = file.starts_with('/');
    if (isOfSystem && !std::filesystem::exists(file)) return nullptr;
    try {
        entry->second = std::make_unique<Font>(library, isOfSystem ? ReadFile(file) : assets.Read(file));
    } catch (const DataError& error) {
        Logger::LogError(error, "Font {File} is missing", file);
    }
    return entry->second.get();
}

const Font& Fonts::Get(FontWeight weight) {
    for (const std::string& file : files[static_cast<size_t>(weight)]) {
        if (const Font* font = Load(file)) return *font;
    }
    throw DataError("there is no font to write with");
}

const Font& Fonts::Icons() {
    const Font* font = Load(icons);
    if (!font) throw DataError("there are no icons");
    return *font;
}

uint32_t Fonts::IconNamed(const std::string& name) {
    const uint32_t glyph = Icons().GlyphNamed(name);
    if (glyph != 0) return glyph;
    if (missingIcons.insert(name).second) Logger::LogError("There is no icon {Name}", name);
    return Icons().GlyphNamed("alert");
}

const Font& Fonts::For(char32_t character, FontWeight weight) {
    for (const std::string& file : files[static_cast<size_t>(weight)]) {
        const Font* font = Load(file);
        if (font && font->GlyphOf(character) != 0) return *font;
    }
    // No font has the character, so the first one that loads has to stand in.
    return Get(weight);
}

}  // namespace Platform
