#pragma once

#include "metagame/model/cards/attributes/UIItemAttributeData.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/templates/FieldReader.h"
#include "platform/stage/ui/text/Text.h"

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

// Whether a string does anything with it.
bool IsOfUse(const Metagame::UIItemAttributeData& attribute);

}  // namespace Marrowvale
