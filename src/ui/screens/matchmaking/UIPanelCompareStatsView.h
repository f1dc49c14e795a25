#pragma once

#include "metagame/model/attributes/UIItemAttributeData.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/text/Text.h"
#include "ui/framework/views/RegularView.h"

namespace Marrowvale {

// Sets the strengths of two players side by side; the weaker one fades. What the lists do not have is hidden.
class UIPanelCompareStatsView final : public UI::RegularView {
public:
    std::vector<Platform::Ref<Platform::Text>> theirs, mine, names;
    std::vector<Platform::Ref<Platform::Picture>> images;

    void SetupAttributes(const Metagame::AttributeList& player, const Metagame::AttributeList& opponent);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("theirs", self.theirs);
        visit("mine", self.mine);
        visit("names", self.names);
        visit("images", self.images);
    }
};

}  // namespace Marrowvale
