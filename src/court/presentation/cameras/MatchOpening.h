#pragma once

#include <optional>

#include "scene/effects/CameraEffect.h"

namespace Gameplay {

// Opens a match with a view of the opponent, then cross-fades to the usual view of the court. The first touch ends the
// opening. The camera doesn't travel between the two views, because a sweep around the court flickers and makes some
// people dizzy.
//
// The camera is moved to the opponent only while it renders. At all other times it has the usual view, so that touches
// are interpreted correctly.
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

    float fade = 0.0f, left = 0.0f;  // seconds; `left` is the remaining time, including the fade
    Platform::Vector3 opponent;
    Picture last;  // the latest picture of the opponent
    // The camera's usual pose. Stored only while the camera renders the opponent, so that the pose can be restored
    // afterwards.
    std::optional<Pose> restore;
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
