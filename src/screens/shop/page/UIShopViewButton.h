#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A button that scrolls to a section of the shop's page. Labels on the button show whether something in the section is
// free or discounted.
class UIShopViewButton final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> title, discountText;
    Platform::Ref<Platform::SceneObject> giftBadge, discountLabel;

    // Shows the discount on a label, such as "-50%". Without a discount, shows a gift icon if hasGift is true. Both are
    // hidden while the section is the current one.
    void SetMarks(bool hasGift, const std::string& discount);
    void SetSelected(bool selected);

    FIELDS(title, discountText, giftBadge, discountLabel)

private:
    void ShowMarks();

    bool isSelected = false, hasGift = false;
};

}  // namespace Marrowvale
