#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// Leads to a section of the shop's page, and tells of what is free or cheaper there.
class UIShopViewButton final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> title, discountText;
    Platform::Ref<Platform::SceneObject> giftAlter, discountLabel;

    // A word such as "-50%" covers the gift. Neither is seen while the section is on show.
    void SetMarks(bool hasGift, const std::string& discount);
    void SetSelected(bool selected);

    FIELDS(title, discountText, giftAlter, discountLabel)

private:
    void ShowMarks();

    bool isSelected = false, hasGift = false;
};

}  // namespace Marrowvale
