#include "court/presentation/cameras/MatchOpening.h"

#include <cmath>

#include "platform/loop/Engine.h"

namespace Gameplay {

using namespace Platform;

void MatchOpening::Begin(Vector3 opponentPlace, float seconds) {
    opponent = opponentPlace;
    left = seconds + fade;
    SetEnabled(true);
}

void MatchOpening::OnCreated() {
    SetEnabled(false);
    auto& camera = *Object().Get<Camera>();
    Transform& eye = Object().transform;
    const auto put = [&camera, &eye](const Pose& pose) {
        eye.SetPosition(pose.place);
        eye.SetRotation(pose.view);
        camera.nearClip = pose.nearClip;
    };
    subscriptions.push_back(camera.onPreCull.Add([this, &camera, &eye, put] {
        if (!ShowsOpponent()) return;
        restore = {eye.Position(), eye.Rotation(), camera.nearClip};
        put(BeforeOpponent(*restore));
    }));
    subscriptions.push_back(camera.onPostRender.Add([this, put] {
        if (restore) put(*std::exchange(restore, std::nullopt));
    }));
}

void MatchOpening::OnFrame() {
    left -= GetEngine().time.deltaTime;
    if (!Stage::Of(GetEngine())->input.Touches().empty()) left = 0.0f;
    if (left > 0.0f) return;
    last.reset();
    SetEnabled(false);
}

void MatchOpening::OnRenderImage(const Picture& source, const RenderTexture* destination) {
    if (ShowsOpponent()) last = source;
    ShaderValues& values = Material().values;
    values.Set("_LastTex", last);
    values.Set("_Last", Mathf::Clamp01(left / fade));
    Draw(source, destination, 0);
    values.Remove("_LastTex");
}

MatchOpening::Pose MatchOpening::BeforeOpponent(const Pose& usual) const {
    constexpr float Away = 8.5f, NearClip = 0.5f;
    constexpr Vector3 Eye{0.0f, 1.9f, 0.0f}, Aim{0.0f, 1.5f, 0.0f};
    const Vector3 place = opponent + Eye + Vector3::Forward * std::copysign(Away, usual.place.z);
    return {place, Quaternion::LookRotation(opponent + Aim - place), NearClip};
}

}  // namespace Gameplay
