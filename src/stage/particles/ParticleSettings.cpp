/*
 * Turns the colour rows read from JSON into one gradient with colour and alpha keys, and rejects
 * rows that don't have four numbers.
 */
#include "stage/particles/ParticleSettings.h"

namespace Platform {

void ParticleSettings::OnLoaded() {
    std::vector<Gradient::ColorKey> colorKeys;
    std::vector<Gradient::AlphaKey> alphaKeys;
    for (size_t i = 0; i < colors.size(); ++i) {
        const std::vector<float>& c = colors[i];
        if (c.size() != 4) throw DataError("colors: each colour needs four numbers");
        // Spreads the keys evenly: three colours get the times 0, 0.5 and 1. A single colour gets
        // 0, because the division would be by zero.
        const float time = colors.size() > 1 ? static_cast<float>(i) / static_cast<float>(colors.size() - 1) : 0.0f;
        colorKeys.push_back({time, {c[0], c[1], c[2]}});
        alphaKeys.push_back({time, c[3]});
    }
    color = Gradient(std::move(colorKeys), std::move(alphaKeys));
}

}  // namespace Platform
