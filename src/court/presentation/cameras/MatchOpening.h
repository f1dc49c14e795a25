#pragma once

#include <optional>

#include "scene/effects/CameraEffect.h"

namespace Gameplay {

// Opens a match with a view of the opponent, then cross-fades to the usual view of the court. The camera doesn't travel
// between the two, because a sweep around the court flickers and makes some people dizzy. The camera is moved only
// while it renders, so touches are interpreted with the usual view. The first touch ends the opening.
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

    float fade = 0.0f, left = 0.0f;  // seconds; `left` includes the fade
    Platform::Vector3 opponent;
    Picture last;  // of the opponent
    // The usual view, which is restored after rendering.
    std::optional<Pose> restore;
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
