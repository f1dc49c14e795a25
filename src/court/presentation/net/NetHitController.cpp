#include "court/presentation/net/NetHitController.h"

#include <cmath>
#include <random>

#include "platform/loop/Engine.h"
#include "stage/rendering/CommonProperties.h"

namespace Gameplay {

namespace {

constexpr float AnimTime = 0.4f;
constexpr float AnimMoveDistance = 4.0f;

}  // namespace

// Arranges the streaks like rays that point upwards and to both sides, but not down.
void NetHitController::OnStart() {
    auto& random = GetEngine().random;
    std::uniform_real_distribution<float> anything(0.0f, 1.0f);
    const float step =
        itemSprite.size() > 1 ? std::numbers::pi_v<float> / static_cast<float>(itemSprite.size() - 1) : 0.0f;
    for (size_t i = 0; i < itemSprite.size(); ++i) {
        const float angle = static_cast<float>(i) * step;
        const float aside = angle + (2.0f * anything(random) - 1.0f) * 0.05f;
        itemDir.push_back({std::cos(aside), std::sin(aside), 0.0f});
        Platform::Transform& item = itemSprite[i]->Object().transform;
        item.localRotation = Platform::Quaternion::Euler({0.0f, 0.0f, angle * Platform::Mathf::Rad2Deg + 90.0f});
        item.localScale = {0.4f + 0.15f * anything(random), 0.7f, 1.0f};
    }
    if (!hitSet) Object().SetActive(false);
}

void NetHitController::SetHit(Vector3 position) {
    if (hitSet) return;
    hitSet = true;
    time = 0.0f;
    Object().transform.localPosition = position;
    Object().SetActive(true);
}

void NetHitController::OnFrame() {
    if (!hitSet) return;
    time += GetEngine().time.deltaTime;
    const float share = time / AnimTime;
    for (size_t i = 0; i < itemSprite.size(); ++i) {
        itemSprite[i]->Object().transform.localPosition = itemDir[i] * (share * AnimMoveDistance);
        itemSprite[i]->values.Set(Platform::Properties::Color, Platform::Color::White.WithAlpha(1.0f - share));
    }
    if (time <= AnimTime) return;
    hitSet = false;
    Object().SetActive(false);
}

}  // namespace Gameplay
