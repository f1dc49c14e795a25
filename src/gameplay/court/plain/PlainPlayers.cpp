/*
 * Shows each player as an animated figure with a racket, which chases the position of his entity
 * and gets its animator parameters from the state of the match. The order within a frame matters:
 * Prepare still sees the swingLeft of the frame before, Swing then renews it, and Run uses the
 * results of both to decide where the figure looks. Swing and Run count with the seconds that
 * OnFrame stores first.
 */
#include <cmath>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/court/plain/PlainCourt.h"
#include "gameplay/flight/FixedStep.h"
#include "platform/stage/Stage.h"
#include "platform/stage/animation/Animator.h"

namespace Gameplay {

using Platform::AnimatorId;
using Platform::Vector3;

namespace {

constexpr float Size = 1.12f;

class PlainPlayer final : public Platform::Behaviour {
public:
    PlainPlayer(const GameEntity& player, const GameEntity& ball) : player(player), ball(ball) {}

    // Starts at the entity's place, so that the figure need not come from the origin in its first
    // frame.
    void OnCreated() override { Object().transform.localPosition = player.eCSPosition().Position; }
    void OnFrame() override {
        seconds = GetEngine().time.deltaTime;
        Prepare();
        Swing();
        Run();
    }

private:
    void Set(const char* parameter, float value) {
        Object().Get<Platform::Animator>()->SetFloat(AnimatorId(parameter), value);
    }

    void Prepare() {
        constexpr float Preparation = 0.8f;
        isPreparing = false;
        if (player.hasECSStrokeContact()) {
            const auto& contact = player.eCSStrokeContact();
            const float left =
                static_cast<float>(contact.StrokeTick - player.eCSClock().Tick) * FixedStep::Seconds();
            // Preparation begins less than 0.8 seconds before the stroke, but not while a swing is
            // still shown. With 0.2 seconds left Time is 1 - 0.2 / 0.8 = 0.75; after the stroke's
            // tick left is negative and Time stays at 1.
            isPreparing = left < Preparation && swingLeft <= 0.0f;
            // StrokeType is tested as bits, and whatever lacks the Backhand bit counts as a
            // forehand. Without a contact the last value stays, so the swing keeps the side that
            // was prepared.
            isForehand = (contact.StrokeType & StrokeType::Backhand) == StrokeType::None;
            if (isPreparing) Set("Time", Platform::Mathf::Clamp01(1.0f - left / Preparation));
        }
        const bool isServe = player.hasECSServer();
        Set("InGame", 1);
        Set("Serve", isServe && player.hasECSServing());
        Set("Prepare", isPreparing);
        Set("ForehandGroundStroke", !isServe && isForehand);
        Set("BackhandGroundStroke", !isServe && !isForehand);
    }

    // From the moment in which the ball leaves his racket.
    void Swing() {
        constexpr float Duration = 0.55f;
        const bool isMine =
            ball.hasECSOwner() && ball.eCSOwner().Id == player.eCSPlayer().Id && ball.isECSInGame();
        // A swing starts only in the frame in which the ball becomes his, which wasMine tells.
        // After that it runs down by the frame's time; values below zero simply mean that there is
        // no swing.
        swingLeft = isMine && !wasMine ? Duration : swingLeft - seconds;
        wasMine = isMine;
        Set("Swing", swingLeft > 0.0f);
        Set("Strong", 1);
    }

    void Run() {
        constexpr float Follow = 14.0f, Turn = 12.0f, Jump = 3.0f, Still = 0.05f;
        Platform::Transform& transform = Object().transform;
        const Vector3 way = player.eCSPosition().Position - transform.localPosition;
        // The exponential makes the chase equally fast at any frame rate: at 60 frames a second it
        // covers about 0.21 of the gap each frame. A gap of more than 3 is closed at once, without
        // sliding.
        const float share = way.Magnitude() > Jump ? 1.0f : 1.0f - std::exp(-Follow * seconds);
        transform.localPosition += way * share;
        const bool isRunning = way.Magnitude() > Still;
        Set("Moving", isRunning);
        // In a steady chase the gap times Follow is about the speed, so a speed of 6 gives the
        // full value; a gap of 0.3 gives 0.3 * 14 / 6 = 0.7.
        Set("RunSpeed", Platform::Mathf::Clamp01(way.Magnitude() * Follow / 6.0f));

        const Vector3 toNet{0.0f, 0.0f, -Platform::Mathf::Sign(transform.localPosition.z)};
        const bool looksAhead = !isRunning || isPreparing || swingLeft > 0.0f;
        // Leaves out the height of the way, so that the figure turns without tilting.
        const auto aim = Platform::Quaternion::LookRotation(looksAhead ? toNet : Vector3{way.x, 0.0f, way.z});
        transform.localRotation =
            Platform::Quaternion::Slerp(transform.localRotation, aim, 1.0f - std::exp(-Turn * seconds));
    }

    const GameEntity& player;
    const GameEntity& ball;
    float seconds = 0.0f;
    float swingLeft = 0.0f;
    bool wasMine = false, isPreparing = false, isForehand = true;
};

void AddPlayer(MatchPresentation& match, const MatchPresentation::Player& player, const char* model) {
    Platform::SceneObject& place = match.belongings.CreateObject("PlainPlayer");
    auto& assets = Platform::Stage::Of(place.GetEngine())->assets;
    place.transform.localScale = Vector3::One * Size;
    Platform::SceneObject& figure = assets.LoadModel(model)->Instantiate(place);
    // Each model used here needs a child of this name, since the racket hangs on it.
    assets.LoadModel("Racket")->Instantiate(*figure.Find("R_Prop_JNT"));
    place.Add<Platform::Animator>(assets.LoadAnimator("Player"));
    place.Add<PlainPlayer>(player.entity, match.ball);
}

}  // namespace

void AddPlainPlayers(MatchPresentation& match) {
    AddPlayer(match, match.local, "Alma");
    if (match.opponent) AddPlayer(match, *match.opponent, "Bruno");
}

}  // namespace Gameplay
