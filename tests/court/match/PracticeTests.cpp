#include "court/match/practice/Onboarding.h"
#include "court/match/practice/PracticeParts.h"
#include "court/modes/practice/trial/PlayerHighscoreManager.h"
#include "court/presentation/cameras/Cameras.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/text/Text.h"
#include "tests/court/match/HastyReader.h"
#include "tests/court/match/LocalMatchTest.h"

namespace Gameplay {
namespace {

class TrainingReports final : public Analytics::NullAppAnalytics {
public:
    void TutorialStepCompleted(const std::string& step) override { steps.push_back(step); }
    void TrainingCampEnter() override { steps.push_back("enter"); }
    void TrainingCampHitBall(const Analytics::PracticeHit& hit) override { hits.push_back(hit); }
    void TrainingCampEnd(const Analytics::PracticeCounts& counts) override { end = counts; }
    void TutorialPointsRoundChanged(int32_t, const Analytics::DrillCounts& counts) override {
        rounds.push_back(counts);
    }

    std::vector<std::string> steps;
    std::vector<Analytics::PracticeHit> hits;
    std::optional<Analytics::PracticeCounts> end;
    std::vector<Analytics::DrillCounts> rounds;
};

class PracticeTest : public LocalMatchTest {
protected:
    using LocalMatchTest::LocalMatchTest;

    // Plays a practice match with simulated swipes until hasEnded returns true. Returns false if this takes more than
    // ten minutes of simulated time.
    template <class Condition>
    bool Practise(const PresentationPart& practice, Condition hasEnded) {
        const PresentationParts parts{AddPracticeCamera, practice,
                                      [](MatchPresentation& presentation) { AddScriptedFinger(presentation, 5); }};
        world = MatchManager(match).CreatePracticeMatch(
            {}, Metagame::CreateProfile(caches->PlayerCache, caches->PlayerInventoryCache), parts);
        world.Start();
        for (int frame = 0; frame < 60 * 600 && !hasEnded(); ++frame) Pass(1.0 / 60.0);
        return hasEnded();
    }

    TrainingReports analytics;
    HastyReader screens;
    const PracticeServices services{analytics, texts, screens};
    Server::GameMatch world;
};

TEST_F(PracticeTest, TimeTrialLastsAMinuteAndStoresHighscores) {
    ASSERT_TRUE(Practise(TimeTrial(services, [] {}), [this] { return analytics.end.has_value(); }));
    EXPECT_EQ(analytics.end->elapsedTime, 60);
    EXPECT_GT(analytics.end->totalPoints, 0);
    EXPECT_GT(analytics.end->ballsWithPoints, 5);
    // The game must report each stroke to the analytics once, with the place where the ball has landed.
    const int32_t landed = analytics.end->ballsWithPoints + analytics.end->ballsWithoutPoints;
    EXPECT_NEAR(static_cast<double>(analytics.hits.size()), landed, 2);
    for (const auto& hit : analytics.hits) EXPECT_GT(hit.ballLandingPosition.z, -12.0f);

    int32_t best = 0;
    Metagame::PlayerHighscoreManager highscores(Marrowvale::Preferences::Of(engine));
    for (const int32_t count : highscores.GetHighCounts()) best += count;
    EXPECT_EQ(best, analytics.end->ballsWithPoints);

    // When the time is over, the ball machine must not shoot another ball.
    const auto passFiveSeconds = [&] {
        for (int frame = 0; frame < 60 * 5; ++frame) Pass(1.0 / 60.0);
        return world.Contexts().game().GetGroup(GameMatcher::ECSBall).SingleEntity()->eCSFlightState().InitialPosition;
    };
    const Platform::Vector3 last = passFiveSeconds();
    EXPECT_EQ(passFiveSeconds(), last);
}

TEST_F(PracticeTest, LessonsLeadToTheFirstMatch) {
    bool hasBegun = false;
    std::vector<int32_t> reported;
    const auto finishStep = [&](const std::string&, int32_t step, const auto&) { reported.push_back(step); };
    const OnboardingMatch next{2, [&] { hasBegun = true; }};
    ASSERT_TRUE(Practise(Onboarding(services, OnboardingStart::Strokes, finishStep, next), [&] { return hasBegun; }));
    EXPECT_THAT(reported, testing::ElementsAre(0, 1));
    EXPECT_THAT(analytics.steps, testing::IsSupersetOf({"2_3", "2_6", "2_8", "3", "3_1", "3_2", "3_8", "4_1", "4_3"}));
    ASSERT_EQ(analytics.rounds.size(), 3u);
    for (const Analytics::DrillCounts& round : analytics.rounds) {
        EXPECT_EQ(round.totalStrokes,
                  round.ballsHit + round.inCourtMisses + round.sideCourtMisses + round.outCourtMisses);
    }
    // After the lessons, no targets may remain on the court.
    EXPECT_TRUE(world.Contexts().game().GetGroup(GameMatcher::ECSGroundTargetVisual).Empty());
}

TEST_F(PracticeTest, FullMatchIsAnnouncedWithoutAGoal) {
    bool hasBegun = false;
    const OnboardingMatch next{.pointsToWin = 5, .begin = [&] { hasBegun = true; }, .isFull = true};
    ASSERT_TRUE(Practise(Onboarding(services, OnboardingStart::ShortMatch, {}, next), [&] { return hasBegun; }));
    EXPECT_TRUE(analytics.steps.empty());
}

class ShortWords final : public Marrowvale::Localization {
    std::string GetLocalizedString(const std::string&, const std::vector<std::string>&) const override {
        return "Perfect";
    }
};

class PracticeWindowTest : public PracticeTest, public testing::WithParamInterface<Platform::Vector2> {
protected:
    PracticeWindowTest() : PracticeTest(GetParam()) {}
};

TEST_P(PracticeWindowTest, NetDoesNotCoverTheTextsOfATimeTrial) {
    constexpr float TapeFrom = 0.85f, TapeTo = 0.95f;  // height of the net's tape in metres
    constexpr float Letters = 0.7f;                    // height of the letters, as a fraction of the line height
    const ShortWords words;
    const PracticeServices inWords{analytics, words, screens};
    const double end = engine.time.time + 5.0;
    ASSERT_TRUE(Practise(TimeTrial(inWords, [] {}), [&] { return engine.time.time > end; }));
    const auto heightOf = [&](float y, float z) { return match.view->WorldToScreenPoint({0.0f, y, z}).y; };
    int seen = 0;
    for (const GameEntity* target : world.Contexts().game().GetGroup(GameMatcher::ECSGroundTargetVisual)) {
        const auto& visual = dynamic_cast<const Platform::Behaviour&>(*target->eCSGroundTargetVisual().Visual);
        const Platform::SceneObject* canvas = visual.Object().Find("canvasPoints");
        if (!canvas) continue;
        ++seen;
        const float half = canvas->Find("textPoints")->Get<Platform::Text>()->PreferredHeight() *
                           canvas->transform.localScale.y * Letters * 0.5f;
        const float z = canvas->transform.Position().z;
        const bool isBehindCords = heightOf(0.0f, z + half) < heightOf(TapeFrom, 0.0f);
        EXPECT_TRUE(isBehindCords || heightOf(0.0f, z - half) > heightOf(TapeTo, 0.0f)) << z << " +- " << half;
        EXPECT_TRUE(!isBehindCords || canvas->Get<Platform::Canvas>()->sortingOrder > 0) << "the net covers the text";
    }
    EXPECT_EQ(seen, 4);
}

INSTANTIATE_TEST_SUITE_P(Screens, PracticeWindowTest,
                         testing::Values(Platform::Vector2{540, 1170}, Platform::Vector2{820, 1180},
                                         Platform::Vector2{1280, 800}));

}  // namespace
}  // namespace Gameplay
