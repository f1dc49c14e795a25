#pragma once

#include <optional>

#include "platform/data/Fields.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// Opens a match: its camera's picture begins over the opponent's shoulder and sweeps past the net, round the player, to
// where the match is seen from. Only the picture: for fingers the camera stands where it will be, and the first touch
// ends the sweep.
class MatchOpening final : public Platform::Behaviour {
public:
    void Begin(Platform::Vector3 playerPlace, Platform::Vector3 opponentPlace);
    bool IsRunning() const { return left > 0.0f; }

    void OnCreated() override;
    void OnFrame() override;

    FIELDS(pause, seconds)

private:
    struct Pose {
        Platform::Vector3 place;
        Platform::Quaternion view;
        float fieldOfView = 0.0f, nearClip = 0.0f;
    };

    static Pose PoseOf(const Platform::Camera& camera);
    static void Put(Platform::Camera& camera, const Pose& pose);
    Pose OnTheWay(const Pose& end, float share) const;

    float pause = 0.0f;  // at its beginning, while the screen before it fades
    float seconds = 0.0f, left = 0.0f;
    Platform::Vector3 player, opponent;
    std::optional<Pose> restore;  // once the picture is drawn
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
