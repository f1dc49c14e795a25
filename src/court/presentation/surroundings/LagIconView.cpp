/*
 * Builds the icon's two animations once, and then restarts or pauses them as the icon is enabled
 * or disabled.
 */
#include "court/presentation/surroundings/LagIconView.h"

#include "platform/loop/Engine.h"

using namespace Platform;

namespace Gameplay {

void LagIconView::OnCreated() {
    Tweens& tweens = GetEngine().tweens;
    showSequence = tweens.Sequence();
    showSequence.Append(tweens.To([this] { return Object().transform.localScale; }, Vector3::One, 0.6f,
                                  [this](const Vector3& scale) { Object().transform.localScale = scale; }));
    // Each start shrinks the icon to 0 first, so that it has something to grow from.
    showSequence.OnPlay([this] { SetScale(0.0f); }).SetObject(*this);

    reconnectSequence = tweens.Sequence();
    reconnectSequence.AppendCallback([this] { fillRatio = 1.0f; }).AppendInterval(0.5f);
    for (int blink = 0; blink < 4; ++blink) {
        // The first blink goes from 1 to 0.5 to 0, and the other three rise from 0 to 0.5 and fall
        // back. One loop takes 0.5 + 4 * 2 * 0.6 = 5.3 seconds.
        for (const float ratio : {0.5f, 0.0f}) {
            reconnectSequence.Append(
                tweens.To([this] { return fillRatio; }, ratio, 0.6f, [this](float value) { fillRatio = value; }));
        }
    }
    reconnectSequence.SetLoops(-1).OnUpdate([this] { SetFill(fillRatio); }).SetObject(*this);
    showSequence.Pause();
    reconnectSequence.Pause();
}

void LagIconView::OnEnabled() {
    showSequence.Restart();
    reconnectSequence.Restart();
}

void LagIconView::OnDisabled() {
    showSequence.Pause();
    reconnectSequence.Pause();
}

void LagIconView::OnDestroyed() {
    // The callbacks capture this, so the sequences must not outlive the object.
    showSequence.Kill();
    reconnectSequence.Kill();
}

}  // namespace Gameplay
