#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A deck's power, and the strengths that it adds up.
class UIDeckStatsView final : public Platform::UiBehaviour {
public:
    void SetAttributesPower(int32_t power) { powerLabel->SetText(std::to_string(power)); }
    // Explanations of a strength lie in the layer.
    void SetupAttributes(const Metagame::AttributeList& attributes, Platform::SceneObject& tooltipLayer);

    FIELDS(powerLabel, attributesHolder, attribute)

private:
    Platform::Ref<Platform::Text> powerLabel;
    Platform::Ref<Platform::SceneObject> attributesHolder;
    const Platform::ViewTemplate* attribute = nullptr;
};

}  // namespace Marrowvale
