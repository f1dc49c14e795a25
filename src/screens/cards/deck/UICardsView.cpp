#include "screens/cards/deck/UICardsView.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Marrowvale {

// Makes the large cards a little smaller on short portrait screens, so that two rows fit above the tabs.
void UICardsView::FitFewCards() {
    // A screen counts as short if its height is less than LeastHeight times its width.
    constexpr float LeastHeight = 2.1f, SizeInLowerOnes = 0.75f;
    const Platform::Screen& screen = Platform::Stage::Of(GetEngine())->screen;
    const auto width = static_cast<float>(screen.Width()), height = static_cast<float>(screen.Height());
    const bool isLow = height > width && height < LeastHeight * width;
    const float size = isLow ? SizeInLowerOnes : 1.0f;
    fewCards->transform.localScale = {size, size, 1.0f};
}

Platform::SceneObject& UICardsView::ResetGrid(size_t count) {
    constexpr size_t Few = 4;
    const bool areLarge = count <= Few;
    FitFewCards();
    for (const auto& grid : {cards, fewCards}) {
        while (!grid->Children().empty()) grid->Children().back()->DestroyNow();
    }
    cards->SetActive(!areLarge);
    fewCards->SetActive(areLarge);
    return AreLarge() ? *fewCards : *cards;
}

void UICardsView::ShowCompletion(size_t owned, size_t total) {
    completion->SetText(std::to_string(owned) + "/" + std::to_string(total));
    progress->SetValue(total ? static_cast<float>(owned) / static_cast<float>(total) : 0.0f);
}

void UICardsView::PlayCardsPopUpAnimation() {
    constexpr float Seconds = 0.2f, Apart = 0.04f;
    const size_t columns = AreLarge() ? 2 : 3;
    const float size = AreLarge() ? 1.4f : 1.0f;
    const auto& all = (AreLarge() ? fewCards : cards)->Children();
    for (size_t i = 0; i < all.size(); ++i) {
        Platform::SceneObject& grown = *all[i];
        const auto row = static_cast<float>(i / columns), column = static_cast<float>(i % columns);
        grown.transform.localScale = Platform::Vector3::Zero;
        GetEngine()
            .tweens
            .FromTo(0.0f, size, Seconds, [&grown](float scale) { grown.transform.localScale = {scale, scale, 1.0f}; })
            .SetObject(grown)
            .SetEase(Platform::Ease::OutBack)
            .SetDelay(Apart * std::sqrt(row * row + column * column));
    }
}

}  // namespace Marrowvale
