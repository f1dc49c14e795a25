#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// Shows one attribute of a racket string, and its value.
class UIMatchingAttribute final : public Platform::Behaviour {
public:
    void SetUp(const Metagame::UIItemAttributeData& attribute);
    // Opens a tooltip that explains the attribute when the player taps this view. The view must have a Button.
    void SetupTooltip(Platform::SceneObject& layer);

    FIELDS(image, nameLabel, valueLabel)

private:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, valueLabel;
    std::vector<Metagame::UIItemAttributeData> shown;
    Platform::Subscription clicks;
};

// Adds a row to the panel for each relevant attribute. The template `row` must create a UIMatchingAttribute. If
// `tooltipLayer` isn't null, a tap on a row opens a tooltip that explains the attribute.
std::vector<Platform::SceneObject*> AddAttributes(const Platform::ViewTemplate& row, Platform::SceneObject& panel,
                                                  const Metagame::AttributeList& attributes,
                                                  Platform::SceneObject* tooltipLayer = nullptr);

}  // namespace Marrowvale
