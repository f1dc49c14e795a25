#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// Shows a deck's power, and the combined attributes of its cards.
class UIDeckStatsView final : public Platform::UiBehaviour {
public:
    void SetAttributesPower(int32_t power) { powerLabel->SetText(std::to_string(power)); }
    // Shows the attributes. A tap on an attribute opens a tooltip, which becomes a child of `tooltipLayer`.
    void SetupAttributes(const Metagame::AttributeList& attributes, Platform::SceneObject& tooltipLayer);

    FIELDS(powerLabel, attributesHolder, attribute)

private:
    Platform::Ref<Platform::Text> powerLabel;
    Platform::Ref<Platform::SceneObject> attributesHolder;
    const Platform::ViewTemplate* attribute = nullptr;
};

}  // namespace Marrowvale
