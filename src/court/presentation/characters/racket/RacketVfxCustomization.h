#pragma once

#include <string>
#include <vector>

#include "court/presentation/ghosts/GhostEffectVisualController.h"
#include "ecs/components/SoundRequests.h"
#include "platform/data/JsonRecord.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/LineRenderer.h"
#include "stage/ui/templates/FieldReader.h"

template <>
struct Platform::Json::EnumNames<Audio::StringSfxType> {
    static constexpr std::pair<const char*, Audio::StringSfxType> Names[] = {{"Common", Audio::StringSfxType::Common},
                                                                             {"Fart", Audio::StringSfxType::Fart}};
};

namespace Gameplay {

// The visual and sound effects of a racket string: a trail behind the swinging racket, a sound, and particles when the
// player hits the ball hard.
class RacketVfxCustomization final : public Platform::Behaviour {
public:
    // Makes the character who holds the racket leave fading copies behind. Null if the racket string has no such
    // effect.
    Platform::Ref<GhostEffectVisualController> GhostEffectVisual;

    // Returns the look of the fading copies, or null if the racket string has no such effect.
    GhostEffectDataAsset* GhostEffectData() const { return ghostEffectData.Get(); }
    const std::string& PlayerStrongHitName() const { return playerStrongHitName; }
    const std::string& OpponentStrongHitName() const { return opponentStrongHitName; }
    Audio::StringSfxType StringSfxType() const { return stringSfxType; }

    // Shows or hides the trail behind the swinging racket. A hidden trail is empty when it is shown again.
    void ToggleStringTrail(bool enabled);
    void RunGhostEffect(float timeToReachBall);
    // Shows or hides all renderers of the racket string, except the trail.
    void SetVisible(bool visible);
    void SetHitVFX(std::string playerName, std::string opponentName);
    void SetDecalMaterial(std::shared_ptr<Platform::Material> material);
    void SetShadowMaterial(std::shared_ptr<Platform::Material> material);
    void SetTrailGradient(const Platform::Gradient& gradient) { trailRenderer->color = gradient; }

    void OnCreated() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        using Platform::MayBeMissing;
        visit("trailRenderer", self.trailRenderer, MayBeMissing);
        visit("ghostEffectData", self.ghostEffectData, MayBeMissing);
        visit("decalRenderer", self.decalRenderer, MayBeMissing);
        visit("shadowRenderer", self.shadowRenderer, MayBeMissing);
        visit("legacyRenderers", self.legacyRenderers, MayBeMissing);
        visit("playerStrongHitName", self.playerStrongHitName);
        visit("opponentStrongHitName", self.opponentStrongHitName);
        visit("stringSfxType", self.stringSfxType);
    }

private:
    Platform::Ref<Platform::TrailRenderer> trailRenderer;
    Platform::Ref<GhostEffectDataAsset> ghostEffectData;
    Platform::Ref<Platform::Renderer> decalRenderer, shadowRenderer;
    std::vector<Platform::Ref<Platform::Renderer>> legacyRenderers, allRenderers;
    std::string playerStrongHitName, opponentStrongHitName;
    Audio::StringSfxType stringSfxType = Audio::StringSfxType::Common;
};

}  // namespace Gameplay
