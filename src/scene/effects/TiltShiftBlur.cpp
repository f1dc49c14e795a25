/*
 * Blurs a reduced copy of the picture, then combines it with the sharp source in a last pass. The
 * band's values are set in the material first, because the debug view needs them too and returns
 * before any blurring. Blur() runs its passes on the reduced copy alone.
 */
#include "scene/effects/TiltShiftBlur.h"

#include <cmath>

using namespace Platform;

namespace {

enum Pass { Debug, BlurAlong, Combine };

}  // namespace

void TiltShiftBlur::OnRenderImage(const Picture& source, const RenderTexture* destination) {
    ShaderValues& values = Material().values;
    const float direction = angle * Mathf::Deg2Rad;
    values.Set("_Direction", Vector4{std::cos(direction), std::sin(direction), 0, 0});
    values.Set("_Offset", offset);
    // The defaults give 0.1, 0.9 and 1.25. The third value is the reciprocal of the range; a range
    // of 0 gets a huge factor instead of a division by 0.
    values.Set("_Ranges", Vector4{start, start + range, range > 0.0f ? 1.0f / range : 1e6f, 0});
    Material().SetKeyword("_SMOOTHSTEP_ON", smoothstep);
    if (debug) {
        Draw(source, destination, Debug);
        return;
    }
    const int divisor = static_cast<int>(resolution);
    const Picture small = Temporary(source->Width() / divisor, source->Height() / divisor);
    Copy(source, small.get());
    const Picture blurred = Blur(small);
    values.Set("_SourceTex", source);
    Draw(blurred, destination, Combine);
    values.Remove("_SourceTex");
}

TiltShiftBlur::Picture TiltShiftBlur::Blur(Picture picture) {
    const int width = picture->Width(), height = picture->Height();
    // None skips the loop, so the picture is only softened by its lower resolution. Double adds a
    // second round with twice the reach.
    for (int pass = 1; pass <= static_cast<int>(passes); ++pass) {
        const float reach = intensity * static_cast<float>(pass);
        // Blurs horizontally, then vertically. Dividing by the size turns pixels of the reduced
        // picture into fractions of it.
        for (const Vector4 offsets : {Vector4{reach / static_cast<float>(width), 0, 0, 0},
                                      Vector4{0, reach / static_cast<float>(height), 0, 0}}) {
            Material().values.Set("_BlurOffsets", offsets);
            picture = Draw(picture, width, height, BlurAlong);
        }
    }
    return picture;
}
