#pragma once

#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// The view that is shared by all popups with a single offer, such as a gift, a purchase or a promotion. Most elements
// are optional, because not every popup needs them.
class UIOfferView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Button> close, go;
    Platform::Ref<Platform::Text> message, amount, price, oldPrice, discount, time;
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<UIFxActionPlayer> card;  // a card's picture that flies to the player's team
    Platform::Ref<Platform::SceneObject> attributesContent;
    const Platform::ViewTemplate* attributeItem = nullptr;  // template for a UIMatchingAttribute

    Platform::Event<> Updated;  // called every frame
    void OnFrame() override { Updated(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("transitionEnter", self.transitionEnter);
        visit("close", self.close);
        visit("go", self.go);
        const auto mayHave = [&](const char* name, auto& field) { visit(name, field, Platform::MayBeMissing); };
        mayHave("message", self.message);
        mayHave("amount", self.amount);
        mayHave("price", self.price);
        mayHave("oldPrice", self.oldPrice);
        mayHave("discount", self.discount);
        mayHave("time", self.time);
        mayHave("picture", self.picture);
        mayHave("card", self.card);
        mayHave("attributesContent", self.attributesContent);
        mayHave("attributeItem", self.attributeItem);
    }
};

}  // namespace Marrowvale
