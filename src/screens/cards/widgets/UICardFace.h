#pragma once

#include "model/cards/ItemTypes.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A part that only a few cards show, such as a badge. It isn't created until it's shown, so that a screen with a
// hundred cards opens quickly.
class LazyCardPart {
public:
    const Platform::ViewTemplate* look = nullptr;  // if null, the part is never shown

    void Show(Platform::SceneObject& card, bool shown);
    Platform::SceneObject* Made() const { return made.Get(); }
    bool IsShown() const { return made && made->IsActive(); }

private:
    Platform::Ref<Platform::SceneObject> made;
};

// The parts that all cards have: a frame in the colour of the rarity, a picture, a name at the bottom, and a number in
// the corner.
class UICardFace final : public Platform::UiBehaviour {
public:
    using Sprite = std::shared_ptr<const Platform::Sprite>;

    void SetRarity(Metagame::ItemRarity rarity);
    void SetPicture(const Sprite& sprite);
    void SetName(const std::string& name) { title->SetText(name); }
    // Shows a number in the corner, or hides it if the text is empty.
    void SetNumber(const std::string& text);
    // Makes the card translucent if it can't be used yet.
    void SetFaded(bool faded) { body->alpha = faded ? 0.5f : 1.0f; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("body", self.body);
        visit("frameHolder", self.frameHolder);
        visit("image", self.image);
        visit("title", self.title);
        visit("number", self.number);
        visit("numberHolder", self.numberHolder);
        visit("numberKey", self.numberKey);
        visit("common", self.common);
        visit("rare", self.rare);
        visit("epic", self.epic);
        visit("unique", self.unique);
    }

private:
    Platform::Ref<Platform::CanvasGroup> body;
    Platform::Ref<Platform::SceneObject> frameHolder, numberHolder;
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> title, number;
    std::string numberKey;  // the key of a text that contains the number; if empty, only the number is shown
    const Platform::ViewTemplate *common = nullptr, *rare = nullptr, *epic = nullptr, *unique = nullptr;
    const Platform::ViewTemplate* shownFrame = nullptr;
};

}  // namespace Marrowvale
