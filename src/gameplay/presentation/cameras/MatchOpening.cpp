/*
 * Flies the camera from behind the opponent to its place in the match. The flight is only lent to
 * the picture: before culling the camera's own pose is noted and replaced, after rendering it is
 * put back, so whoever moves the camera between frames works on the real pose. OnFrame counts the
 * time down, and the pose is worked out anew for each picture, so the flight still ends rightly if
 * its goal moves.
 */
#include "gameplay/presentation/cameras/MatchOpening.h"

#include "platform/loop/Engine.h"
#include "platform/stage/Stage.h"

namespace Gameplay {

using namespace Platform;

void MatchOpening::OnCreated() {
    auto& camera = *Object().Get<Camera>();
    subscriptions.push_back(camera.onPreCull.Add([this, &camera] {
        if (!IsRunning()) return;
        const Pose end = PoseOf(camera);
        const float time = 1.0f - left / seconds;
        // Starts and ends gently: after a quarter of the time the share is 0.0625 * 2.5, about
        // 0.16, and after half of it 0.5.
        Put(camera, OnTheWay(end, time * time * (3.0f - 2.0f * time)));
        restore = end;
    }));
    subscriptions.push_back(camera.onPostRender.Add([this, &camera] {
        // The exchange empties the note, so a pose is put back once and a picture without a flight
        // is left alone.
        if (restore) Put(camera, *std::exchange(restore, std::nullopt));
    }));
}

void MatchOpening::OnFrame() {
    if (!IsRunning()) return;
    left -= GetEngine().time.deltaTime;
    // A touch anywhere ends the flight at once.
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

MatchOpening::Pose MatchOpening::OnTheWay(const Pose& end, float share) {
    // Seen by a player on the near half. The other one has all of it turned round. Matches begin with a serve from the
    // right, so on the left nobody stands in the way.
    constexpr Vector3 BehindOpponent{0.5f, 4.8f, 17.8f}, BesideNet{-6.0f, 5.0f, 2.0f},
        BesidePlayer{-9.0f, 7.0f, -21.0f};
    constexpr Vector3 Player{3.0f, 1.0f, -12.0f};
    constexpr float ToCourt = 30.0f, TurnsAt = 0.7f, FirstFieldOfView = 40.0f, FirstNearClip = 0.5f;
    // Over an opponent who serves hovers a sign that would fill the picture.
    constexpr float PastOpponent = 0.15f, PastHisSign = 6.0f;
    // The side is read from where the camera ends, and turning swaps the signs of x and z but
    // leaves the height.
    const float side = end.place.z < 0.0f ? 1.0f : -1.0f;
    const auto turned = [&](Vector3 place) { return Vector3{place.x * side, place.y, place.z * side}; };

    const Vector3 ways[] = {turned(BehindOpponent), turned(BesideNet), turned(BesidePlayer), end.place};
    const float rest = 1.0f - share;
    // A cubic Bézier curve: it begins at the first place and ends at the last, while the two
    // between only pull it their way.
    const Vector3 place = ways[0] * (rest * rest * rest) + ways[1] * (3.0f * rest * rest * share) +
                          ways[2] * (3.0f * rest * share * share) + ways[3] * (share * share * share);
    // The gaze rests on the player until 0.7 of the way, is half turned to the court at 0.85 and
    // wholly at 1.
    const float away = Mathf::Clamp01((share - TurnsAt) / (1.0f - TurnsAt));
    const Vector3 seen = Lerp(turned(Player), end.place + end.view * Vector3::Forward * ToCourt, away);
    return {place, Quaternion::LookRotation(seen - place), Mathf::Lerp(FirstFieldOfView, end.fieldOfView, share),
            share < PastOpponent ? PastHisSign
            : share < 1.0f       ? FirstNearClip
                                 : end.nearClip};
}

}  // namespace Gameplay
