/*
 * Turns the text of a template's attribute into the asset that a behaviour's field points to. The
 * simpler overloads hand the text to StageAssets as a name or path. The material overloads parse a
 * row of words instead, and ReadShaderValue works out the type of each value. The overload for a
 * single material runs the list's parser and keeps the first result, so both accept the same text.
 */
#include "stage/objects/AssetFields.h"

#include "stage/StageAssets.h"
#include "stage/animation/TimelineAsset.h"
#include "stage/ui/templates/Values.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

namespace {

// The first character decides: a digit, minus or point means numbers, so a texture's path can't
// begin with one. Otherwise, text with a point in it is a path, and the rest is a colour. "0.5"
// gives a float, "1,2" gives Vector4{1, 2, 0, 0}.
ShaderValue ReadShaderValue(StageAssets& assets, const std::string& text) {
    const auto parts = Values::Parts(text);
    const char first = text.empty() ? ' ' : text[0];
    // The cast is needed because isdigit is undefined for negative values, which a signed char has
    // above 127.
    if (std::isdigit(static_cast<unsigned char>(first)) || first == '-' || first == '.') {
        if (parts.size() > 4) throw Values::InvalidValue{"up to four numbers"};
        float numbers[4] = {};
        for (size_t i = 0; i < parts.size(); ++i) Values::Read(parts[i], numbers[i]);
        if (parts.size() == 1) return numbers[0];
        return Vector4{numbers[0], numbers[1], numbers[2], numbers[3]};
    }
    if (text.find('.') != std::string::npos) return assets.LoadTexture(text);
    return Vector4(Values::As<Color>(text));
}

}  // namespace

void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const AnimationClips>& field) {
    field = assets.LoadClips(text);
}
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const AnimatorController>& field) {
    field = assets.LoadAnimator(text);
}
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const ParticleSettings>& field) {
    field = assets.LoadParticles(text);
}
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const TimelineAsset>& field) {
    // Each call reads the file again and makes a new object, so fields with the same name don't
    // share a timeline.
    field = std::make_shared<TimelineAsset>(assets.ReadData<TimelineAsset>(text + ".json"));
}
void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<const Texture>& field) {
    field = assets.LoadTexture(text);
}

void LoadField(StageAssets& assets, const std::string& text, std::vector<std::shared_ptr<Material>>& field) {
    field.clear();
    // The material being filled. While it is null, the next word is taken as a shader's name.
    std::shared_ptr<Material> material;
    for (const ViewWord& word : ReadViewWords(text, {})) {
        if (word.text == "+") {
            material = nullptr;
            continue;
        }
        if (!material) {
            material = field.emplace_back(assets.CreateMaterial(word.text));
            // Make the material white, because shaders multiply by its colour, which would otherwise be black.
            material->SetColor(Color::White);
            continue;
        }
        const ViewAttribute given = ReadViewAttribute(word, {});
        if (word.text.find('=') == std::string::npos) {
            material->SetKeyword(given.name, true);
        } else if (given.name == "queue") {
            // The queue is a member of the material, so it doesn't go into the shader's values.
            Values::Read(given.value, material->queue);
        } else {
            material->values.Set(std::string_view(given.name), ReadShaderValue(assets, given.value));
        }
    }
    // Reached with empty text or nothing but "+". The other overload relies on this check when it
    // calls front().
    if (field.empty()) throw Values::InvalidValue{"the name of a shader, followed by NAME=VALUE"};
}

void LoadField(StageAssets& assets, const std::string& text, std::shared_ptr<Material>& field) {
    std::vector<std::shared_ptr<Material>> materials;
    LoadField(assets, text, materials);
    field = materials.front();
}

}  // namespace Platform
