#pragma once

#include <optional>

#include "scene/effects/CameraEffect.h"

namespace Gameplay {

// Opens a match: its camera's picture shows the opponent, and then fades into the match as it will be seen. The camera
// does not travel there, as a sweep round the court flickers, and makes some people dizzy. Only the picture: for
// fingers the camera stands where it will be, and the first touch ends the opening.
class MatchOpening final : public CameraEffect {
public:
    MatchOpening() : CameraEffect("Dissolve") {}

    void Begin(Platform::Vector3 opponentPlace, float seconds);

    void OnCreated() override;
    void OnFrame() override;
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    FIELDS_AFTER(CameraEffect, fade)

private:
    struct Pose {
        Platform::Vector3 place;
        Platform::Quaternion view;
        float nearClip = 0.0f;
    };

    bool ShowsOpponent() const { return left > fade; }
    Pose BeforeOpponent(const Pose& usual) const;

    float fade = 0.0f, left = 0.0f;  // seconds; the fade comes last
    Platform::Vector3 opponent;
    Picture last;                 // of him
    std::optional<Pose> restore;  // once the picture is drawn
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
