#pragma once

#include "metagame/model/cards/attributes/UIItemAttributeData.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/templates/FieldReader.h"
#include "platform/stage/ui/text/Text.h"

namespace Marrowvale {

// One thing that a string does, and how much.
class UIMatchingAttribute final : public Platform::Behaviour {
public:
    void SetUp(const Metagame::UIItemAttributeData& attribute);

    FIELDS(image, nameLabel, valueLabel)

private:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, valueLabel;
};

}  // namespace Marrowvale
