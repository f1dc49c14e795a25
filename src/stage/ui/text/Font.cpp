#include "stage/ui/text/Font.h"
#include "platform/data/Fields.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H
#include <hb.h>

#include "core/logging/Logger.h"
#include "platform/data/AssetsFolder.h"
#include "stage/StageAssets.h"

namespace Platform {

Font::Font(FT_LibraryRec_* library, hb_blob_t* bytes) : content(bytes, hb_blob_destroy) {
    unsigned size = 0;
    const auto* data = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(bytes, &size));
    if (FT_New_Memory_Face(library, data, static_cast<FT_Long>(size), 0, &face) != 0) {
        throw DataError("the file isn't a font");
    }
    hb_face_t* shapedFace = hb_face_create(bytes, 0);
    shaper = hb_font_create(shapedFace);
    unitsPerEm = static_cast<float>(hb_face_get_upem(shapedFace));
    hb_face_destroy(shapedFace);

    lineHeight = static_cast<float>(face->ascender - face->descender) / unitsPerEm;
    const auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
    capitalHeight = table && table->sCapHeight > 0 ? static_cast<float>(table->sCapHeight) / unitsPerEm : 0.7f;
    colored = FT_HAS_COLOR(face) && face->num_fixed_sizes > 0;
    if (colored) FT_Select_Size(face, 0);
}

Font::~Font() {
    hb_font_destroy(shaper);
    FT_Done_Face(face);
}

uint32_t Font::GlyphOf(char32_t character) const { return FT_Get_Char_Index(face, character); }

uint32_t Font::GlyphNamed(const std::string& name) const { return FT_Get_Name_Index(face, name.c_str()); }

namespace {

// Returns a HarfBuzz blob that owns the bytes.
hb_blob_t* ToBlob(std::string bytes) {
    auto* kept = new std::string(std::move(bytes));
    return hb_blob_create(kept->data(), static_cast<unsigned>(kept->size()), HB_MEMORY_MODE_READONLY, kept,
                          [](void* done) { delete static_cast<std::string*>(done); });
}

struct FontList {
    std::vector<std::string> regular, bold;
    std::string title, icons;

    FIELDS(regular, bold, title, icons)
};

}  // namespace

Fonts::Fonts(const StageAssets& assets) : assets(assets) {
    const auto list = assets.ReadData<FontList>("Fonts.json");
    files[0] = list.regular;
    files[1] = files[2] = list.bold;
    files[2].insert(files[2].begin(), list.title);
    icons = list.icons;
    FT_Init_FreeType(&library);
}

Fonts::~Fonts() {
    loaded.clear();
    FT_Done_FreeType(library);
}

const Font* Fonts::Load(const std::string& file) {
    const auto [entry, added] = loaded.try_emplace(file);
    if (!added) return entry->second.get();
    // The fonts for other scripts come with the operating system. If a font isn't installed there, use the copy that
    // comes with a packaged game. If there is no copy either, skip the font.
    const bool isOfSystem = file.starts_with('/');
    std::filesystem::path path = file;
    if (isOfSystem && !std::filesystem::exists(path)) path = AssetsFolder() / "fonts" / path.filename();
    if (isOfSystem && !std::filesystem::exists(path)) return nullptr;
    try {
        // Map the fonts of the system into memory, because they are large. This loads only the parts that are used.
        hb_blob_t* content = isOfSystem ? hb_blob_create_from_file(path.c_str()) : ToBlob(assets.Read(file));
        entry->second = std::make_unique<Font>(library, content);
    } catch (const DataError& error) {
        Logger::LogError(error, "Font {File} is missing", file);
    }
    return entry->second.get();
}

const Font& Fonts::Get(FontWeight weight) {
    for (const std::string& file : files[static_cast<size_t>(weight)]) {
        if (const Font* font = Load(file)) return *font;
    }
    throw DataError("none of the fonts in Fonts.json can be loaded for this weight");
}

const Font& Fonts::Icons() {
    const Font* font = Load(icons);
    if (!font) throw DataError("the icon font is missing");
    return *font;
}

uint32_t Fonts::IconNamed(const std::string& name) {
    const uint32_t glyph = Icons().GlyphNamed(name);
    if (glyph != 0) return glyph;
    if (missingIcons.insert(name).second) Logger::LogError("There is no icon {Name}", name);
    return Icons().GlyphNamed("alert");
}

const Font& Fonts::For(char32_t character, FontWeight weight) {
    if (character == '\n') return Get(weight);  // no font contains line breaks
    for (const std::string& file : files[static_cast<size_t>(weight)]) {
        const Font* font = Load(file);
        if (font && font->GlyphOf(character) != 0) return *font;
    }
    return Get(weight);
}

}  // namespace Platform
