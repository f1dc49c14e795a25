#include "court/hud/messages/StrokeIndicatorViews.h"

#include "platform/loop/Engine.h"
#include "ui/views/Framework.h"

using Marrowvale::UI::Framework;

void UIStrokeTypeIndicatorView::Shout(const std::string& keyPrefix, int count) {
    const int number = 1 + Platform::UniformRandom(GetEngine().random).Index(count);
    strokeTypeIndicatorVfx->ShowMessageAnimated(
        Framework::Of(GetEngine()).localize(keyPrefix + std::to_string(number)));
}

void UIStringSkillIndicatorView::Play(const char* textKey, const Player& animation) {
    const Framework& framework = Framework::Of(GetEngine());
    strokeTypeLabel->Object().SetActive(true);
    strokeTypeLabel->SetText(framework.ToUpperLocalized(framework.localize(textKey)));
    animation->Play(0.0, [this] { exitAnimation->Play(0.0, [this] { strokeTypeLabel->Object().SetActive(false); }); });
}
