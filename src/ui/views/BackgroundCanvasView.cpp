#include "ui/views/BackgroundCanvasView.h"

#include "platform/loop/Engine.h"

namespace Metagame {

void BackgroundCanvasView::Present(std::function<void()> completion) {
    imageBackground->SetAlpha(1.0f);
    GetEngine().tweens.Wait(0.0f, std::move(completion)).SetObject(*this);
}

void BackgroundCanvasView::Dismiss() { GetEngine().tweens.Complete(*this); }

}  // namespace Metagame
