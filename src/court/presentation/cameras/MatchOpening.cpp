#include "court/presentation/cameras/MatchOpening.h"

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Gameplay {

using namespace Platform;

namespace {

// Quick in its middle, so that both players are seen for a while.
float Eased(float time) { return time * time * time * (10.0f + time * (6.0f * time - 15.0f)); }

}  // namespace

void MatchOpening::Begin(Vector3 playerPlace, Vector3 opponentPlace) {
    player = playerPlace;
    opponent = opponentPlace;
    left = pause + seconds;
}

void MatchOpening::OnCreated() {
    auto& camera = *Object().Get<Camera>();
    subscriptions.push_back(camera.onPreCull.Add([this, &camera] {
        if (!IsRunning()) return;
        const Pose end = PoseOf(camera);
        Put(camera, OnTheWay(end, Eased(Mathf::Clamp01(1.0f - left / seconds))));
        restore = end;
    }));
    subscriptions.push_back(camera.onPostRender.Add([this, &camera] {
        if (restore) Put(camera, *std::exchange(restore, std::nullopt));
    }));
}

void MatchOpening::OnFrame() {
    if (!IsRunning()) return;
    left -= GetEngine().time.deltaTime;
    if (!Stage::Of(GetEngine())->input.Touches().empty()) left = 0.0f;
}

MatchOpening::Pose MatchOpening::PoseOf(const Camera& camera) {
    const Transform& eye = camera.Object().transform;
    return {eye.Position(), eye.Rotation(), camera.fieldOfView, camera.nearClip};
}

void MatchOpening::Put(Camera& camera, const Pose& pose) {
    camera.Object().transform.SetPosition(pose.place);
    camera.Object().transform.SetRotation(pose.view);
    camera.fieldOfView = pose.fieldOfView;
    camera.nearClip = pose.nearClip;
}

MatchOpening::Pose MatchOpening::OnTheWay(const Pose& end, float share) const {
    // As a player on the near half sees it; for the other one all of it is turned round. Matches begin with a serve
    // from the right, so on the left nobody but the opponent stands in the way.
    constexpr Vector3 BehindOpponent{-0.4f, 2.9f, 5.4f}, BesideNet{-7.0f, 5.0f, 2.0f},
        BesidePlayer{-9.0f, 7.0f, -21.0f};
    constexpr Vector3 Head{0.0f, 1.9f, 0.0f}, Chest{0.0f, 1.0f, 0.0f};
    constexpr float ToCourt = 30.0f, LeavesOpponentAt = 0.1f, SeesPlayerAt = 0.5f, TurnsAt = 0.7f;
    constexpr float FirstFieldOfView = 50.0f, FirstNearClip = 0.5f;
    const float side = end.place.z < 0.0f ? 1.0f : -1.0f;
    const auto turned = [&](Vector3 place) { return Vector3{place.x * side, place.y, place.z * side}; };
    const auto between = [share](float from, float to) { return Mathf::Clamp01((share - from) / (to - from)); };

    const Vector3 ways[] = {opponent + turned(BehindOpponent), turned(BesideNet), turned(BesidePlayer), end.place};
    const float rest = 1.0f - share;
    const Vector3 place = ways[0] * (rest * rest * rest) + ways[1] * (3.0f * rest * rest * share) +
                          ways[2] * (3.0f * rest * share * share) + ways[3] * (share * share * share);
    const Vector3 met = Lerp(opponent + Head, player + Chest, between(LeavesOpponentAt, SeesPlayerAt));
    const Vector3 seen = Lerp(met, end.place + end.view * Vector3::Forward * ToCourt, between(TurnsAt, 1.0f));
    return {place, Quaternion::LookRotation(seen - place), Mathf::Lerp(FirstFieldOfView, end.fieldOfView, share),
            share < 1.0f ? FirstNearClip : end.nearClip};
}

}  // namespace Gameplay
