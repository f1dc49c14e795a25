#include "stage/ui/drawing/ColorNames.h"

#include <charconv>

namespace Platform {

namespace {

std::optional<Color> FromDigits(std::string_view digits) {
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
    const auto part = [&](int shift) { return static_cast<uint8_t>(value >> shift); };
    switch (digits.size()) {
        case 3: {
            const auto twice = [&](int shift) { return static_cast<uint8_t>((value >> shift & 15u) * 17u); };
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
        int percent = 0;
        const char* last = text.data() + text.size();
        const auto [end, error] = std::from_chars(text.data() + slash + 1, last, percent);
        const std::optional<Color> color = Find(text.substr(0, slash));
        if (error != std::errc() || end != last || percent < 0 || percent > 100 || !color) return std::nullopt;
        return color->WithAlpha(color->a * static_cast<float>(percent) / 100.0f);
    }
    if (text.starts_with('#')) return FromDigits(text.substr(1));
    const auto found = names.find(text);
    if (found == names.end()) return std::nullopt;
    return found->second;
}

}  // namespace Platform
