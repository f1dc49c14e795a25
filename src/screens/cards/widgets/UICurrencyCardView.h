#pragma once

#include <functional>

#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// Shows coins or gems among the cards of a reward.
class UICurrencyCardView final : public Platform::UiBehaviour {
public:
    void SetupTournamentBagCurrency(int64_t quantity, bool isSoftCurrency);
    void SetupClickCallback(std::function<void()> callback);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("image", self.image);
        visit("quantityLabel", self.quantityLabel);
        visit("coins", self.coins, Platform::MayBeMissing);
        visit("gems", self.gems, Platform::MayBeMissing);
    }

private:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> quantityLabel;
    std::shared_ptr<const Platform::Sprite> coins, gems;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
