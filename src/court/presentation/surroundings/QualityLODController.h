#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Shows one of three objects, depending on the graphics quality. Each of the three may be null.
class QualityLODController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> low, mid, high;

    void UpdateQuality();

    void OnEnabled() override;
    void OnDisabled() override { changed = {}; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("low", self.low, Platform::MayBeMissing);
        visit("mid", self.mid, Platform::MayBeMissing);
        visit("high", self.high, Platform::MayBeMissing);
    }

private:
    Platform::Subscription changed;
};

}  // namespace Gameplay
