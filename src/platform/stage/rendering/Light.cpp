#include "platform/stage/rendering/Light.h"

#include "platform/stage/Stage.h"

namespace Platform {

void Light::Apply() {
    Stage* stage = Stage::Of(GetEngine());
    if (!stage) return;
    ShaderValues& globals = stage->rendering.Globals();
    globals.Set("_LightDirection", Vector4(-Object().transform.Forward()));
    globals.Set("_LightColor", color);
    globals.Set("_SkyLight", sky);
    globals.Set("_GroundLight", ground);
    globals.Set("_PlanarShadowColor", shadow);
}

}  // namespace Platform
