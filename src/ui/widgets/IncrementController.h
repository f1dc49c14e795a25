#pragma once

#include <vector>

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/templates/FieldReader.h"
#include "ui/animation/UIFxEffects.h"

namespace Metagame {

// Makes texts and pictures pulse until StopPlaying() is called. They grow and shrink, and texts also get brighter and
// darker.
class IncrementController final : public Platform::UiBehaviour {
public:
    std::vector<Platform::Ref<Platform::Graphic>> texts, sprites;
    Platform::Easing easeCurve{Platform::Ease::Linear};  // curve for growing; reversed for shrinking
    float cycleDuration = 0.5f;                          // seconds to grow; shrinking takes as long
    float scaleFactor = 1.2f;
    float brightnessFactor = 0.2f;

    void StartPlaying();
    void StopPlaying();

    void OnLateFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("texts", self.texts, Platform::MayBeMissing);
        visit("sprites", self.sprites, Platform::MayBeMissing);
        auto ease = Platform::Ease::Linear;
        visit("ease", ease);
        self.easeCurve = ease;
        visit("seconds", self.cycleDuration);
        visit("scale", self.scaleFactor);
        visit("brightness", self.brightnessFactor);
    }

private:
    struct Properties {
        Platform::Ref<Platform::Graphic> graphic;
        bool brightens = false;
        Platform::Vector3 scale;
        Platform::Color color;
    };
    void Add(const std::vector<Platform::Ref<Platform::Graphic>>& graphics, bool brighten);
    Platform::Color AdjustBrightness(Platform::Color color) const;

    std::vector<Properties> initialState;
    bool playing = false, forward = true;
    float timeElapsed = 0.0f;
};

}  // namespace Metagame
