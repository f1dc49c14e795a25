#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

// Shows the attributes of two players side by side, with their totals. The weaker value of each pair is faded. A tap on
// an attribute opens an explanation. Attributes are hidden unless both players have them.
class UIPanelCompareStatsView final : public UI::RegularView {
public:
    std::vector<Platform::Ref<Platform::Text>> theirs, mine, names;
    Platform::Ref<Platform::Text> theirTotal, myTotal;
    std::vector<Platform::Ref<Platform::Picture>> images;
    std::vector<Platform::Ref<Platform::Button>> buttons;  // one for each attribute, containing its texts and icon

    void SetupAttributes(const Metagame::AttributeList& player, const Metagame::AttributeList& opponent);

    void OnCreated() override;

    FIELDS(theirs, mine, names, theirTotal, myTotal, images, buttons)

private:
    void ShowTooltip(size_t index);

    Metagame::AttributeList shown;
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
