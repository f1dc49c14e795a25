#include "stage/ui/drawing/ColorNames.h"

#include "platform/data/ParseNumber.h"

namespace Platform {

namespace {

std::optional<Color> FromDigits(std::string_view digits) {
    const auto value = ParseNumber<uint32_t>(digits, 16);
    if (!value) return std::nullopt;
    const auto part = [&](int shift) { return static_cast<uint8_t>(*value >> shift); };
    switch (digits.size()) {
        case 3: {
            const auto twice = [&](int shift) { return static_cast<uint8_t>((*value >> shift & 15u) * 17u); };
            return Color32(twice(8), twice(4), twice(0));
        }
        case 6: return Color32(part(16), part(8), part(0));
        case 8: return Color32(part(24), part(16), part(8), part(0));
        default: return std::nullopt;
    }
}

}  // namespace

std::optional<Color> ColorNames::Find(std::string_view text) {
    if (const size_t slash = text.find('/'); slash != std::string_view::npos) {
        const auto percent = ParseNumber<uint32_t>(text.substr(slash + 1));
        const std::optional<Color> color = Find(text.substr(0, slash));
        if (!percent || *percent > 100 || !color) return std::nullopt;
        return color->WithAlpha(color->a * static_cast<float>(*percent) / 100.0f);
    }
    if (text.starts_with('#')) return FromDigits(text.substr(1));
    const auto found = names.find(text);
    if (found == names.end()) return std::nullopt;
    return found->second;
}

}  // namespace Platform
