#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// One thing that a string does, and how well.
class UIMatchingAttribute final : public Platform::Behaviour {
public:
    void SetUp(const Metagame::UIItemAttributeData& attribute);
    // A tap on it explains it, if it is a button.
    void SetupTooltip(Platform::SceneObject& layer);

    FIELDS(image, nameLabel, valueLabel)

private:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, valueLabel;
    std::vector<Metagame::UIItemAttributeData> shown;
    Platform::Subscription clicks;
};

// A row for each that is worth telling, explained in the layer if there is one. The template is a UIMatchingAttribute.
std::vector<Platform::SceneObject*> AddAttributes(const Platform::ViewTemplate& row, Platform::SceneObject& panel,
                                                  const Metagame::AttributeList& attributes,
                                                  Platform::SceneObject* tooltipLayer = nullptr);

}  // namespace Marrowvale
