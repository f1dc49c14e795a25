#include <gmock/gmock.h>

#include <array>
#include <set>

#include "court/hud/hints/ServeHints.h"
#include "court/match/practice/Onboarding.h"
#include "court/match/practice/PracticeParts.h"
#include "court/presentation/characters/Characters.h"
#include "court/presentation/targets/TargetHitVisualController.h"
#include "court/presentation/touch/SwipeController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "platform/random/SeededRandom.h"
#include "stage/Stage.h"
#include "stage/ui/text/Text.h"
#include "tests/court/match/HastyReader.h"
#include "tests/court/match/LocalMatchTest.h"

namespace Gameplay {
namespace {

using Platform::InputEvent;
using Platform::Vector2;
using Platform::Vector3;

struct Flick {
    Vector2 from, to;
};

struct Tally {
    int strokes = 0, landed = 0;
};

// A simulated beginner who plays with one finger. They learn to swipe from "the coach's hand", an animated hand with
// which the tutorial shows each swipe.
class Newcomer : public Platform::Behaviour {
protected:
    explicit Newcomer(MatchPresentation& match)
        : player(match.local.entity),
          ball(match.ball),
          view(*match.belongings.services.view),
          hands(match.contexts.game().GetGroup(GameMatcher::ECSSwipeToServeVisual)) {}

    // Follows the coach's hand on the screen. When the hand disappears, the player has learned the swipe that it
    // showed.
    void Watch() {
        for (const GameEntity* entity : hands) {
            const Platform::SceneObject& hand = entity->eCSSwipeToServeVisual().Visual->Object();
            if (!hand.IsActive()) {
                if (std::exchange(isShown, false)) Learn();
                continue;
            }
            const Platform::Transform& held = hand.Find("hand")->transform;
            const Vector2 tip = view.WorldToScreenPoint(held.Position());
            if (!std::exchange(isShown, true)) {
                seen = {tip, tip};
                begin = tip;
                aside = tip - Vector2(view.WorldToScreenPoint(player.eCSPosition().Position));
                wrists = {};
                secondsSeen = 0.0f;
            }
            TimeFlick(hand.Find("finger")->transform);
            if (tip.y < seen.from.y) seen.from = tip;
            if (tip.y > seen.to.y) seen.to = tip;
            const Vector3 wrist = held.ToWorld({0.1f, -0.92f, 0.0f});
            wrists.lowest = std::min(wrists.lowest, wrist.y);
            wrists.farthest = std::max(wrists.farthest, std::abs(wrist.z));
        }
    }

    void Begin(const Flick& wanted, float itsSeconds) {
        flick = wanted;
        seconds = itsSeconds;
        progress = 0.0f;
        Push(InputEvent::Kind::PointerDown, flick.from);
    }
    void MoveFinger() {
        if (!IsSwiping()) return;
        progress = std::min(progress + GetEngine().time.deltaTime / seconds, 1.0f);
        Push(InputEvent::Kind::PointerMove, LerpUnclamped(flick.from, flick.to, progress));
        if (progress < 1.0f) return;
        Push(InputEvent::Kind::PointerUp, flick.to);
        progress = -1.0f;
    }
    bool IsSwiping() const { return progress >= 0.0f; }

    // Returns true if the player has struck the ball since the last call.
    bool HasStruck() {
        const bool isHis = ball.isECSInGame() && ball.hasECSFlightState() && !ball.hasECSServing() &&
                           ball.hasECSOwner() && ball.eCSOwner().Id == player.eCSPlayer().Id;
        return !std::exchange(wasHis, isHis) && isHis;
    }

    const GameEntity &player, &ball;
    const IScreenProjection& view;
    std::optional<Flick> learned;
    float learnedSeconds = 0.0f;  // duration of the learned swipe
    Vector2 aside;                // from the player's feet to the coach's fingertip when the hand appeared
    bool isCoachSwiping = false;

private:
    // Measures the duration of one swipe of the coach's hand, from its first movement until the finger is lifted.
    void TimeFlick(const Platform::Transform& finger) {
        constexpr float Rounding = 0.001f;  // in metres
        const float place = finger.localPosition.z;
        isCoachSwiping = place - std::exchange(placeOfFinger, place) > Rounding;
        if (isCoachSwiping && std::exchange(hasLifted, false)) secondsOfFlick = 0.0f;
        hasLifted |= secondsOfFlick > 0.0f && finger.localScale.x >= 1.0f;
        if (isCoachSwiping || (secondsOfFlick > 0.0f && !hasLifted)) secondsOfFlick += GetEngine().time.deltaTime;
        secondsSeen = std::max(secondsSeen, secondsOfFlick);
    }
    // The lowest and the farthest position that the coach's wrist has reached.
    struct Wrists {
        float lowest = 100.0f, farthest = 0.0f;  // metres above the ground, metres from the net
    };

    // Stores the swipe that the coach's hand has shown. Also checks that no part of the hand was hidden by the ground
    // or the grandstand.
    void Learn() {
        constexpr float Wall = 18.4f;
        EXPECT_GT(wrists.lowest, 0.0f);
        EXPECT_LT(wrists.farthest, Wall);
        EXPECT_LT(begin.y - seen.from.y, seen.to.y - begin.y) << "the hand must appear near the start of its swipe";
        learned = seen;
        learnedSeconds = secondsSeen;
    }
    void Push(InputEvent::Kind kind, Vector2 position) const {
        Platform::Stage::Of(GetEngine())->input.Push({.kind = kind, .pointer = 0, .position = position});
    }

    const Ecs::Group<GameEntity>& hands;
    Flick seen, flick;
    Vector2 begin;
    Wrists wrists;
    float placeOfFinger = 0.0f, secondsOfFlick = 0.0f, secondsSeen = 0.0f;
    bool isShown = false, hasLifted = false, wasHis = false;
    float seconds = 0.0f, progress = -1.0f;
};

// A newcomer who returns the balls of the ball machine. They copy the swipe of the coach's hand, unless a subclass
// overrides Next(). Some of their swipes are quick and some are slow.
class Learner : public Newcomer {
public:
    Learner(MatchPresentation& match, Tally& tally, float seconds = 0.12f)
        : Newcomer(match), tally(tally), seconds(seconds) {}

    void OnFrame() override {
        Watch();
        MoveFinger();
        Return();
        if (!HasStruck()) return;
        const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
        const Vector3 bounce = flight.BouncePosition(1);
        ++tally.strokes;
        if (flight.ClearsNet() && std::abs(bounce.x) < 4.115f && bounce.z > 0.0f && bounce.z < 11.885f) ++tally.landed;
    }

protected:
    // Returns the swipe that the coach's hand has shown, if any. If the player's character has moved since then,
    // returns a swipe of the same length towards the middle of the opposite half.
    virtual std::optional<Flick> Next() {
        if (!learned) return {};
        constexpr float Feet = 30.0f;
        EXPECT_LT(aside.Magnitude(), Feet) << "the hand must start on the player, because swipes count from there";
        const float place = view.WorldToScreenPoint(player.eCSPosition().Position).x;
        if (learnedFrom != learned->from) placeOfLearning = place;
        learnedFrom = learned->from;
        if (std::abs(place - placeOfLearning) < 50.0f) return learned;
        const Vector2 from{place, learned->from.y};
        const Vector2 way = (view.WorldToScreenPoint({0, 0, 8}) - from).Normalized();
        return Flick{from, from + way * (learned->to - learned->from).Magnitude()};
    }
    virtual float SecondsAfter(float seconds) const { return seconds > 0.3f ? 0.12f : seconds + 0.06f; }

private:
    void Return() {
        if (!player.hasECSReceiver() || !player.hasECSStrokeContact()) {
            hasSwiped = false;
            return;
        }
        const int32_t ticksLeft = player.eCSStrokeContact().StrokeTick - player.eCSClock().Tick;
        if (hasSwiped || static_cast<float>(ticksLeft) * FixedStep::Seconds() > seconds + 0.1f) return;
        const std::optional<Flick> next = Next();
        if (!next) return;
        hasSwiped = true;
        Begin(*next, seconds);
        seconds = SecondsAfter(seconds);
    }

    Tally& tally;
    Vector2 learnedFrom;
    float placeOfLearning = 0.0f, seconds;
    bool hasSwiped = false;
};

// A learner who also copies the speed of the coach's hand. Checks that the hand swipes at a good moment.
class Imitator final : public Learner {
public:
    Imitator(MatchPresentation& match, Tally& tally)
        : Learner(match, tally),
          hints(match.contexts.game().GetGroup(GameMatcher::ECSGameplayShortLivedMessageRequest)) {}

    void OnFrame() override {
        Learner::OnFrame();
        if (isCoachSwiping && player.hasECSStrokeContact()) {
            EXPECT_GE(ball.eCSBall().ParametricTime, ball.eCSFlightState().Trajectory().TimeTillNthBounce(1))
                << "the hand must wait for the bounce, because swipes before it lose matches";
        }
        EXPECT_LT(learnedSeconds, 0.22f) << "slower swipes lose matches, too";
        for (const GameEntity* hint : hints)
            EXPECT_NE(hint->eCSGameplayShortLivedMessageRequest().Message, "gameplay_hint_swipe_time_faster");
    }

private:
    float SecondsAfter(float) const override { return learnedSeconds; }

    const Ecs::Group<GameEntity>& hints;
};

// A learner whose swipes are all as quick as they should be. Collects the words that appear where their balls land.
class QuickLearner final : public Learner {
public:
    QuickLearner(MatchPresentation& match, Tally& tally, std::set<std::string>& words)
        : Learner(match, tally, Quick),
          words(words),
          visual(*match.contexts.game().GetGroup(GameMatcher::ECSTargetHitVisual).SingleEntity()) {}

    void OnFrame() override {
        Learner::OnFrame();
        const Platform::SceneObject& word = *visual.eCSTargetHitVisual().Visual->Object().Find("shotSpeed");
        if (word.IsActiveInHierarchy()) words.insert(word.Get<Platform::Text>()->GetText());
    }

private:
    static constexpr float Quick = 0.14f;

    float SecondsAfter(float) const override { return Quick; }

    std::set<std::string>& words;
    const GameEntity& visual;
};

// A newcomer who taps near the net, and so walks there. Checks that the coach's hand still swipes in time.
class NetPlayer final : public Newcomer {
public:
    NetPlayer(MatchPresentation& match, int& swipingFrames) : Newcomer(match), swipingFrames(swipingFrames) {}

    void OnFrame() override {
        Watch();
        MoveFinger();
        const bool isAtNet = player.eCSPosition().Position.z > -4.0f;
        const Vector2 net = view.WorldToScreenPoint({0, 0, -3});
        if (!isAtNet && !IsSwiping()) Begin({net, net}, 0.05f);
        if (!isAtNet || !isCoachSwiping || !player.hasECSStrokeContact()) return;
        ++swipingFrames;
        EXPECT_LT(player.eCSClock().Tick, player.eCSStrokeContact().StrokeTick) << "the ball has already passed";
    }

private:
    int& swipingFrames;
};

// A newcomer with a touchpad who only moves the pointer, without holding the button. Collects the hints that appear.
class Slider final : public Platform::Behaviour {
public:
    Slider(MatchPresentation& match, std::set<std::string>& seen)
        : seen(seen), hints(match.contexts.game().GetGroup(GameMatcher::ECSGameplayShortLivedMessageRequest)) {}

    void OnFrame() override {
        for (const GameEntity* hint : hints) seen.insert(hint->eCSGameplayShortLivedMessageRequest().Message);
    }

private:
    std::set<std::string>& seen;
    const Ecs::Group<GameEntity>& hints;
};

// Skips the tutorial's dialogs, but remembers the direction of the swipe that each lesson's dialogs show.
class Pages final : public HastyReader {
public:
    void ShowDialog(std::vector<Page> pages) override {
        std::function<float()> shown;
        for (const Page& page : pages) {
            if (page.swipe) shown = page.swipe;
        }
        if (shown) swipes.push_back(shown);
        HastyReader::ShowDialog(std::move(pages));
    }

    std::vector<std::function<float()>> swipes;  // directions in degrees: 0 is straight ahead, 90 is right
};

// A learner who only knows the tutorial's dialogs. Their swipes start anywhere, are about a quarter of the screen long,
// and roughly follow the direction that a dialog has shown.
class Reader final : public Learner {
public:
    Reader(MatchPresentation& match, const Pages& pages, Platform::SeededRandom& random, std::array<Tally, 2>& lessons)
        : Learner(match, current),
          screen(match.belongings.services.touchScreen->Size()),
          pages(pages),
          random(random),
          lessons(lessons) {}

    void OnFrame() override {
        Learner::OnFrame();
        if (pages.swipes.empty()) return;
        Tally& lesson = lessons[std::min(pages.swipes.size(), lessons.size()) - 1];
        lesson.strokes += std::exchange(current.strokes, 0);
        lesson.landed += std::exchange(current.landed, 0);
    }

private:
    std::optional<Flick> Next() override {
        const auto between = [this](float from, float to) {
            return from + (to - from) * static_cast<float>(random.NextDouble());
        };
        const float angle = (pages.swipes.back()() + between(-8.0f, 8.0f)) * Platform::Mathf::Deg2Rad;
        const float length = between(0.18f, 0.33f) * screen.y;
        const Vector2 from{between(0.3f, 0.7f) * screen.x, between(0.1f, 0.3f) * screen.y};
        return Flick{from, from + Vector2{std::sin(angle), std::cos(angle)} * length};
    }

    const Vector2 screen;
    const Pages& pages;
    Platform::SeededRandom& random;
    std::array<Tally, 2>& lessons;
    Tally current;
};

// A newcomer who serves as soon as the coach's hand has shown how to do it.
class FirstServer final : public Newcomer {
public:
    FirstServer(MatchPresentation& match, Tally& tally) : Newcomer(match), tally(tally) {}

    void OnFrame() override {
        Watch();
        MoveFinger();
        if (learned && !IsSwiping()) Begin(*std::exchange(learned, {}), learnedSeconds);
        if (!HasStruck() || !ball.isECSService()) return;
        ++tally.strokes;
        if (ball.isECSValidTrajectory()) ++tally.landed;
    }

private:
    Tally& tally;
};

struct Monitor {
    int width, height;  // size of the window in pixels
    float dpi;
};

class NewcomerTest : public LocalMatchTest, public testing::WithParamInterface<Monitor> {
protected:
    NewcomerTest() {
        const auto [width, height, dpi] = GetParam();
        Platform::Stage::Of(engine)->screen.Set(width, height, dpi);
    }

    // Lets the newcomer repeat the tutorial's two lessons until isDone returns true, but at most ten times.
    template <class IsDone>
    void Learn(HastyReader& screens, const PresentationPart& join, IsDone isDone) {
        Analytics::NullAppAnalytics analytics;
        const PracticeServices services{analytics, texts, screens};
        const auto finishStep = [](const std::string&, int32_t, const auto&) {};
        for (int lesson = 0; lesson < 10 && !isDone(); ++lesson) {
            bool hasEnded = false;
            const OnboardingMatch next{2, [&] { hasEnded = true; }};
            const PresentationParts parts{AddPracticeCamera, AddCharacters,
                                          Onboarding(services, OnboardingStart::Strokes, finishStep, next), join};
            Server::GameMatch world = MatchManager(match).CreatePracticeMatch(
                {}, Metagame::CreateProfile(caches->PlayerCache, caches->PlayerInventoryCache), parts);
            world.Start();
            for (int frame = 0; frame < 60 * 120 && !hasEnded && !isDone(); ++frame) Pass(1.0 / 60.0);
        }
    }
};

TEST_P(NewcomerTest, CopyingTheCoachsHandLandsNearlyAllBalls) {
    HastyReader screens;
    Tally tally;
    const auto join = [&](MatchPresentation& presentation) {
        presentation.belongings.CreateObject("Newcomer").Add<Learner>(presentation, tally);
    };
    Learn(screens, join, [&tally] { return tally.strokes >= 10; });
    EXPECT_EQ(tally.strokes, 10);
    EXPECT_GE(tally.landed, 8);
}

TEST_P(NewcomerTest, CopyingTheCoachsTimingWorks) {
    HastyReader screens;
    Tally tally;
    const auto join = [&](MatchPresentation& presentation) {
        presentation.belongings.CreateObject("Newcomer").Add<Imitator>(presentation, tally);
    };
    Learn(screens, join, [&tally] { return tally.strokes >= 10; });
    EXPECT_GE(tally.landed, 8);
}

TEST_P(NewcomerTest, CoachsHandAlsoSwipesInTimeAtTheNet) {
    HastyReader screens;
    int swipingFrames = 0;
    const auto join = [&](MatchPresentation& presentation) {
        presentation.belongings.CreateObject("Newcomer").Add<NetPlayer>(presentation, swipingFrames);
    };
    Learn(screens, join, [&swipingFrames] { return swipingFrames > 5; });
    EXPECT_GT(swipingFrames, 5);
}

TEST_P(NewcomerTest, QuickSwipesAreCalledStrong) {
    HastyReader screens;
    Tally tally;
    std::set<std::string> words;
    const auto join = [&](MatchPresentation& presentation) {
        presentation.belongings.CreateObject("Newcomer").Add<QuickLearner>(presentation, tally, words);
    };
    Learn(screens, join, [&words] { return !words.empty(); });
    EXPECT_THAT(words, testing::ElementsAre("tutorial_progress_strong_shot_label_single"));
}

TEST_P(NewcomerTest, PlayersWhoOnlyMoveThePointerAreToldToHoldTheButton) {
    HastyReader screens;
    std::set<std::string> hints;
    const auto join = [&](MatchPresentation& presentation) {
        presentation.belongings.CreateObject("Newcomer").Add<Slider>(presentation, hints);
    };
    Learn(screens, join, [&hints] { return !hints.empty(); });
    EXPECT_THAT(hints, testing::ElementsAre("swipe_to_hit_the_ball"));
}

TEST_P(NewcomerTest, FollowingTheDialogLandsMostBalls) {
    // Use frames of different lengths, so that some lessons run their first step before their first frame is drawn.
    if (!frames.uneven) frames.uneven.emplace(1);
    std::array<Tally, 2> lessons;
    Pages pages;
    Platform::SeededRandom random{3};
    const auto join = [&](MatchPresentation& presentation) {
        pages.swipes.clear();
        presentation.belongings.CreateObject("Newcomer").Add<Reader>(presentation, pages, random, lessons);
    };
    Learn(pages, join, [&lessons] { return lessons[0].strokes >= 20 && lessons[1].strokes >= 20; });
    for (const Tally& lesson : lessons) {
        EXPECT_GE(lesson.strokes, 20);
        EXPECT_GE(lesson.landed * 4, lesson.strokes * 3) << lesson.landed << " of " << lesson.strokes;
    }
}

TEST_P(NewcomerTest, CopyingTheCoachsHandLandsMostServes) {
    Tally tally;
    const auto join = [&](MatchPresentation& presentation) {
        presentation.belongings.CreateObject("Newcomer").Add<FirstServer>(presentation, tally);
    };
    for (uint32_t seed = 1; seed <= 6 && tally.strokes < 12; ++seed) {
        engine.random.seed(seed);
        const auto lesson = manager.CreateOnboardFullLocalMatch(Team::A);
        lesson->Play({AddCameras, ServeHints(*caches), join}, {});
        for (int frame = 0; frame < 60 * 60 && tally.strokes < 4 * static_cast<int>(seed); ++frame) Pass(1.0 / 60.0);
    }
    EXPECT_GE(tally.strokes, 12);
    EXPECT_GE(tally.landed * 4, tally.strokes * 3) << tally.landed << " of " << tally.strokes;
}

INSTANTIATE_TEST_SUITE_P(Screens, NewcomerTest,
                         testing::Values(Monitor{540, 1170, 96}, Monitor{820, 1180, 264}, Monitor{1280, 800, 157},
                                         Monitor{1920, 1080, 40}),
                         [](const auto& monitor) {
                             return std::to_string(monitor.param.width) + "x" + std::to_string(monitor.param.height);
                         });

}  // namespace
}  // namespace Gameplay
