#pragma once

#include "gameplay/simulation/aim/PowerDumpSystems.h"
#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// Shows how much power a swipe loses, and why.
class PowerDumpLabel final : public PowerDumpDebugVisual {
public:
    Platform::Ref<Platform::Text> text;

    void Show(const std::string& value) override;

    void OnCreated() override;

    FIELDS(text)
};

}  // namespace Gameplay
