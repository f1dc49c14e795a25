#include "scene/arenas/ColorCorrector.h"

#include "platform/scene/Scene.h"
#include "scene/effects/ColorCorrection.h"
#include "scene/quality/QualityUtil.h"
#include "stage/Stage.h"
#include "stage/physics/Cloth.h"

using namespace Platform;

namespace Arenas {

void ColorCorrector::OnEnabled() {
    UpdateColorCorrectionUniforms();
    qualityChanged = Utils::QualityUtil::QualityChanged(GetEngine()).Add([this] { QualityChanged(); });
    QualityChanged();
}

void ColorCorrector::SetArenaSharedAssetsFactory(std::shared_ptr<ArenaSharedAssetsManager> value) {
    arenaSharedAssetsFactory = std::move(value);
    QualityChanged();
}

void ColorCorrector::UpdateColorCorrectionUniforms() {
    const ColorCorrection correction{brightness, contrast, saturation, exposure, hue};
    Rendering& rendering = Stage::Of(GetEngine())->rendering;
    rendering.Globals().Set("_ColorCorrectMatrix", correction.Matrix());
    rendering.SetGlobalKeyword("DEBUG_LIGHTING", debugLighting);
    rendering.SetGlobalKeyword("DEBUG_VERTEX_BAKED_OCCLUSION", debugVertexBakedAO);
    rendering.Globals().Set("_DebugMode", static_cast<int>(debugMode));
    SetupAdjustedLightDirection(false);
}

void ColorCorrector::SetupAdjustedLightDirection(bool flipped) {
    if (!directionalLight) return;
    const Quaternion light = directionalLight->Object().transform.Rotation();
    const Quaternion tilt = Quaternion::Euler({rotationUpDown, rotationLeftRight, 0.0f});
    const Vector3 towards = light * (tilt * -Vector3::Forward);
    Stage::Of(GetEngine())
        ->rendering.Globals()
        .Set("_AdjustedLighDir", Vector4{towards.x, towards.y, flipped ? -towards.z : towards.z, 0.0f});
}

void ColorCorrector::QualityChanged() {
    const int level = Utils::QualityUtil::Level(GetEngine());
    if (level == 2) {
        SetQualityHigh();
    } else if (level == 1) {
        SetQualityMedium();
    } else {
        SetQualityLow();
    }
}

void ColorCorrector::SetQuality(bool high, bool medium, bool lively) {
    Rendering& rendering = Stage::Of(GetEngine())->rendering;
    rendering.SetGlobalKeyword("QUALITY_HIGH", high);
    rendering.SetGlobalKeyword("QUALITY_MEDIUM", medium);
    SetClothEnabled(lively);
    SetVideoPlayerClips(lively);
}

void ColorCorrector::SetClothEnabled(bool value) {
    const SceneObject* net = GetEngine().scenes.FindWithTag("NetVisual");
    if (auto* cloth = net ? net->Get<Cloth>() : nullptr) cloth->SetEnabled(value);
}

void ColorCorrector::SetVideoPlayerClips(bool value) {
    const SceneObject* face = Object().Find("ScreenFace");
    if (auto* screen = face ? face->Get<Renderer>() : nullptr) screen->SetEnabled(value);
}

}  // namespace Arenas
