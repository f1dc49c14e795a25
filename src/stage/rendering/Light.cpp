#include "stage/rendering/Light.h"

#include "stage/Stage.h"

namespace Platform {

void Light::Apply() {
    values.Set("_LightDirection", Vector4(-Object().transform.Forward()));
    values.Set("_LightColor", color);
    values.Set("_SkyLight", sky);
    values.Set("_GroundLight", ground);
    values.Set("_PlanarShadowColor", shadow);
    values.Set("_PlanarShadowHeight", groundHeight);
}

void Light::OnEnabled() {
    Apply();
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Add(*this);
}

void Light::OnDisabled() {
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Remove(*this);
}

}  // namespace Platform
