#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"

// Shows one of the bonuses that a player gets from their racket string.
class UIGameplayStringGain final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> label;

    void SetupAttribute(const Metagame::UIItemAttributeData& attribute);

    FIELDS(image, label)
};

// Shows a player's racket string with its bonuses, below the scoreboard.
class UIGameplayStringView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> name;
    Platform::Ref<Platform::SceneObject> attributes;
    Platform::Ref<UIFxActionPlayer> enter;
    const Platform::ViewTemplate* gain = nullptr;

    void Setup(std::shared_ptr<const Platform::Sprite> sprite, const std::string& stringName);
    void SetupAttributes(const Metagame::AttributeList& list);

    FIELDS(icon, name, attributes, enter, gain)
};
