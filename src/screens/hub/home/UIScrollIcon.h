#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// One of several icons that appear in turn. An additional label on the icon can announce a discount, an offer or an
// Easter offer.
class UIScrollIcon final : public Platform::Behaviour {
public:
    using Icon = std::shared_ptr<const Platform::Sprite>;

    Platform::Ref<Platform::Picture> icon, easterImage;
    Platform::Ref<Platform::SceneObject> discountContent, offerContent;
    Platform::Ref<Platform::Text> discountText;

    void SetUp(Icon sprite) { icon->SetSprite(std::move(sprite)); }
    void SetUpDisCount(Icon sprite, std::string discount) {
        discountContent->SetActive(true);
        discountText->SetText(std::move(discount));
        SetUp(std::move(sprite));
    }
    void SetUpOffer(Icon sprite) {
        offerContent->SetActive(true);
        SetUp(std::move(sprite));
    }
    void SetUpOfferEaster(Icon sprite) {
        easterImage->Object().SetActive(true);
        SetUp(std::move(sprite));
    }

    FIELDS(icon, easterImage, discountContent, offerContent, discountText)
};

}  // namespace Marrowvale
