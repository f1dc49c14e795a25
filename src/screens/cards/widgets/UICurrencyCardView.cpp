#include "screens/cards/widgets/UICurrencyCardView.h"

#include "core/util/NumberText.h"

namespace Marrowvale {

void UICurrencyCardView::SetupTournamentBagCurrency(int64_t quantity, bool isSoftCurrency) {
    image->SetSprite(isSoftCurrency ? coins : gems);
    quantityLabel->SetText(Utils::FormatNumber(static_cast<double>(quantity), {.isGrouped = true}));
    clicks = {};
    Object().Get<Platform::Button>()->SetEnabled(false);
}

void UICurrencyCardView::SetupClickCallback(std::function<void()> callback) {
    auto& button = *Object().Get<Platform::Button>();
    button.SetEnabled(true);
    clicks = button.onClick.Add(std::move(callback));
}

}  // namespace Marrowvale
