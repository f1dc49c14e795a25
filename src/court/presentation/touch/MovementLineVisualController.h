#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/LineRenderer.h"

namespace Gameplay {

// A line on the court that shows a player's current or next movement.
class MovementLineVisualController final : public Platform::Behaviour {
public:
    Platform::Vector3 Target() const { return points[0]; }
    Platform::Vector3 Source() const { return points[1]; }
    void SetSourceAndTarget(Platform::Vector3 source, Platform::Vector3 target) {
        points = {target, source};
        line->positions.assign(points.begin(), points.end());
        Object().transform.SetPosition(target);
        TurnOn();
    }

    void TurnOn() {
        Object().SetActive(true);
        line->SetEnabled(true);
    }
    void TurnOff() { Object().SetActive(false); }

    FIELDS(line)

private:
    Platform::Ref<Platform::LineRenderer> line;
    std::array<Platform::Vector3, 2> points;
};

}  // namespace Gameplay
