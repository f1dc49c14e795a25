#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A button that scrolls to a section of the shop's page. It also shows whether something there is free or cheaper than
// usual.
class UIShopViewButton final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> title, discountText;
    Platform::Ref<Platform::SceneObject> giftAlter, discountLabel;

    // Shows a discount such as "-50%", or the gift if there is no discount. Both are hidden while the section is the
    // current one.
    void SetMarks(bool hasGift, const std::string& discount);
    void SetSelected(bool selected);

    FIELDS(title, discountText, giftAlter, discountLabel)

private:
    void ShowMarks();

    bool isSelected = false, hasGift = false;
};

}  // namespace Marrowvale
