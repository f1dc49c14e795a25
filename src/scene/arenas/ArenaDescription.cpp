#include "scene/arenas/ArenaDescription.h"

#include "platform/scene/SceneObject.h"
#include "stage/ui/drawing/ColorNames.h"

using namespace Platform;

namespace Utils {

namespace {

Color ReadColor(const std::string& text) {
    const auto color = ColorNames::Find(text);
    if (!color) throw DataError("\"" + text + "\" is not a colour");
    return *color;
}

}  // namespace

void ArenaLight::ApplyTo(Light& light) const {
    const auto lit = [this](const std::string& text) { return (ReadColor(text) * strength).WithAlpha(1.0f); };
    light.color = lit(sun);
    light.sky = lit(sky);
    light.ground = lit(ground);
    if (shadow) light.shadow = ReadColor(*shadow);
    light.Object().transform.localRotation = Quaternion::LookRotation(direction);
    light.Apply();
}

void ArenaDescription::OnLoaded() const {
    if (!lights.contains("match")) throw DataError("lights: the entry \"match\" is missing");
    for (const auto& [name, light] : lights) {
        for (const std::string& color : {light.sun, light.sky, light.ground, light.shadow.value_or("#000")}) {
            ReadColor(color);
        }
    }
}

}  // namespace Utils
