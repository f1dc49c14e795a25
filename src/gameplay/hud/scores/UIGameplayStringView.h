/*
 * Holds the parts that show a racket's string: an icon, a name, an object for the attributes and,
 * for a single attribute, a picture with a label. The fields start out unset and the setters take
 * only what is to be shown, so the parts themselves have to come in from outside, by way of
 * Describe, before a setter can use them.
 */
#pragma once

#include "metagame/model/cards/attributes/UIItemAttributeData.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/templates/ViewTemplate.h"
#include "platform/stage/ui/text/Text.h"
#include "ui/framework/animation/UIFxActionPlayer.h"

// One thing that a string does for its player.
class UIGameplayStringGain final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> label;

    void SetupAttribute(const Metagame::UIItemAttributeData& attribute);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("image", self.image);
        visit("label", self.label);
    }
};

// The string that a player has in his racket, below the scoreboard.
class UIGameplayStringView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> name;
    Platform::Ref<Platform::SceneObject> attributes;
    Platform::Ref<UIFxActionPlayer> enter;
    // A plain pointer that is null until it is filled in. Nothing here deletes the template, so
    // whoever owns it must outlive this view.
    const Platform::ViewTemplate* gain = nullptr;

    void Setup(std::shared_ptr<const Platform::Sprite> sprite, const std::string& stringName);
    void SetupAttributes(const Metagame::AttributeList& list);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("icon", self.icon);
        visit("name", self.name);
        visit("attributes", self.attributes);
        visit("enter", self.enter);
        visit("gain", self.gain);
    }
};
