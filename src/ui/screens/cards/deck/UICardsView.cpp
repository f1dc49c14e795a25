/*
 * Draws the collection progress above a list of cards and lets the cards pop up one after the
 * other.
 */
#include "ui/screens/cards/deck/UICardsView.h"

#include <cmath>

#include "platform/loop/Engine.h"

namespace Marrowvale {

void UICardsView::ShowCompletion(size_t owned, size_t total) {
    completion->SetText(std::to_string(owned) + "/" + std::to_string(total));
    // The casts keep 3 of 4 at 0.75 instead of 0, and an empty collection gives 0 without a
    // division.
    progress->SetValue(total ? static_cast<float>(owned) / static_cast<float>(total) : 0.0f);
}

void UICardsView::PlayCardsPopUpAnimation() {
    constexpr float Seconds = 0.2f, Apart = 0.04f;
    constexpr size_t Columns = 3;
    const auto& all = cards->Children();
    for (size_t i = 0; i < all.size(); ++i) {
        Platform::SceneObject& grown = *all[i];
        const auto row = static_cast<float>(i / Columns), column = static_cast<float>(i % Columns);
        // The tween starts only after its delay, so the card must be shrunk now or it would stand
        // there in its old size until then.
        grown.transform.localScale = Platform::Vector3::Zero;
        GetEngine()
            .tweens
            .FromTo(0.0f, 1.0f, Seconds,
                    [&grown](float scale) {
                        grown.transform.localScale = {scale, scale, 1.0f};
                    })
            .SetObject(grown)
            .SetEase(Platform::Ease::OutBack)
            .SetDelay(Apart * std::sqrt(row * row + column * column));
    }
}

}  // namespace Marrowvale
