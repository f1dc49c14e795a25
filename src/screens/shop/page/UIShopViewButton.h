#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A button that scrolls to a section of the shop's page. A mark on the button shows whether something in the section is
// free or discounted.
class UIShopViewButton final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> title, discountText;
    Platform::Ref<Platform::SceneObject> giftBadge, discountLabel;

    // Shows the discount as a mark, such as "-50%". Without a discount, shows the gift mark if hasGift is true. Marks
    // are hidden while the section is the current one.
    void SetMarks(bool hasGift, const std::string& discount);
    void SetSelected(bool selected);

    FIELDS(title, discountText, giftBadge, discountLabel)

private:
    void ShowMarks();

    bool isSelected = false, hasGift = false;
};

}  // namespace Marrowvale
