#include "ui/views/BackgroundCanvasView.h"

#include "platform/loop/Engine.h"

namespace Metagame {

void BackgroundCanvasView::Present(std::function<void()> completion) {
    isPresenting = true;
    imageBackground->SetAlpha(1.0f);
    GetEngine().tweens.Wait(0.0f, std::move(completion)).SetObject(*this);
}

void BackgroundCanvasView::Dismiss() { GetEngine().tweens.Complete(*this); }

void BackgroundCanvasView::Fade(float from, float to) {
    constexpr float Seconds = 0.25f;
    GetEngine()
        .tweens.FromTo(from, to, Seconds, [this](float alpha) { imageBackground->SetAlpha(alpha); })
        .SetObject(*imageBackground);
}

void BackgroundCanvasView::ForceDismiss() { Fade(imageBackground->GetColor().a, 0.0f); }

void BackgroundCanvasView::SetupImage(std::shared_ptr<const Platform::Sprite> picture, bool fades) {
    imageBackground->SetSprite(std::move(picture));
    if (fades) Fade(0.0f, 1.0f);
}

}  // namespace Metagame
