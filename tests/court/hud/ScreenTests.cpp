#include "core/device/MatchPreferences.h"
#include "court/hud/emoji/UIGameplayEmojiPanelViewController.h"
#include "court/hud/messages/ECSStrokeSpeedSystem.h"
#include "court/hud/messages/StrokeSpeedView.h"
#include "court/presentation/controls/StageTouchScreen.h"
#include "court/presentation/surroundings/LagIconView.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "stage/ui/Ui.h"
#include "tests/court/hud/ScreenFixture.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "ui/views/Framework.h"

using namespace Platform;

#ifdef __SANITIZE_ADDRESS__  // used to count memory allocations
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*));
#endif

namespace Gameplay {

namespace {

long allocations = 0;

// The screen announces one point at a time. If another point is scored during the announcement, it appears only on the
// scoreboard.
TEST_F(ScreenFixture, ShowsOnePointAtATime) {
    screen.SetupHomeScore("1", "0");
    Pass(0.1f);
    EXPECT_TRUE(Overlay().Object().IsActive());
    EXPECT_EQ(Overlay().textPlayerScore->GetText(), "0") << "the old score stays until the animation replaces it";
    Pass(0.9f);
    EXPECT_EQ(Overlay().textPlayerScore->GetText(), "1");
    screen.SetupOpponentScore("1", "1");
    Pass(1.0f);
    EXPECT_FALSE(Overlay().Object().IsActive());
    Pass(2.0f);
    EXPECT_EQ(Overlay().textOpponentScore->GetText(), "0") << "a point during the announcement is never announced";
    screen.SetupOpponentScore("1", "2");
    Pass(1.0f);
    EXPECT_EQ(Overlay().textOpponentScore->GetText(), "2");
}

TEST_F(ScreenFixture, AnnouncesMatchPointAfterTheNewScore) {
    const float& seen = Scores().bannerText->GetRect().GetGroup()->alpha;
    screen.SetupHomeScore("6", "5");
    Pass(1.3f);
    screen.ShowMatchPointMessage(true);
    Pass(0.1f);
    EXPECT_EQ(seen, 0.0f);
    Pass(0.6f);
    EXPECT_GT(seen, 0.9f);
    Pass(3.0f);
    screen.SetupHomeScore("7", "5");
    Pass(2.0f);
    EXPECT_EQ(seen, 0.0f) << "match point is announced only once";
}

// The opponent's point is announced only briefly, so that the message about the match point can follow before the next
// rally.
TEST_F(ScreenFixture, AnnouncesMatchPointAfterTheOpponentsPoint) {
    const float& seen = Scores().bannerText->GetRect().GetGroup()->alpha;
    screen.SetupOpponentScore("5", "6");
    Pass(1.5f);
    EXPECT_FALSE(Overlay().Object().IsActive());
    screen.ShowMatchPointMessage(false);
    Pass(0.3f);
    EXPECT_GT(seen, 0.9f);
    Pass(3.0f);
    screen.HideEverything();
    Pass(0.3f);
    EXPECT_EQ(seen, 0.0f) << "no match point message after the end of the match";
}

TEST_F(ScreenFixture, AutoPlayCanBeTurnedOnAndOff) {
    EXPECT_FALSE(hosting.ChangeHostingViewCallback) << "auto-play needs a match that can be forfeited";
    screen.SetupForfeitButton([] {});
    hosting.ChangeHostingViewCallback(true);
    EXPECT_TRUE(hosting.AutoInputEnabled);
    EXPECT_TRUE(Scores().hostingPanel->IsActive());
    screen.HideScores();
    EXPECT_FALSE(hosting.AutoInputEnabled);
    EXPECT_FALSE(Scores().hostingPanel->IsActive());
    EXPECT_FALSE(hosting.ChangeHostingViewCallback);
}

TEST_F(ScreenFixture, DestroyedScreenGetsNoMoreCallbacks) {
    screen.SetupForfeitButton([] {});
    screen.Destroy();
    Pass(0.05f);
    EXPECT_FALSE(hosting.ChangeHostingViewCallback);
}

TEST_F(ScreenFixture, StrokeSpeedIsShownAwayFromThePlayer) {
    auto& framework = Marrowvale::UI::Framework::Of(engine);
    framework.Views().types.Add<StrokeSpeedView>();
    auto& view = framework.CreateView<StrokeSpeedView>("StrokeSpeedView");
    view.Object().SetParent(screen.GetView().Object());
    const float &seen = view.showing->Object().Get<RectTransform>()->GetGroup()->alpha,
                &called = view.word->text->GetRect().GetGroup()->alpha;
    Pass(0.1f);
    EXPECT_EQ(seen, 0.0f);
    const struct {
        float power;
        bool onLeft;
        const char* word;
        StrokeVerdict verdict = StrokeVerdict::Good;
    } strokes[] = {{0.4f, false, nullptr},
                   {0.6f, true, "stroke_hard"},
                   {1.0f, true, "stroke_hardest"},
                   {1.0f, true, nullptr, StrokeVerdict::Missed},
                   {1.0f, true, "stroke_rushed", StrokeVerdict::Rushed},
                   {0.4f, true, "stroke_rushed", StrokeVerdict::Rushed},
                   {0.6f, false, "stroke_hard"}};
    for (const auto& [power, onLeft, word, verdict] : strokes) {
        SCOPED_TRACE(testing::Message() << "power " << power << (onLeft ? " on the left" : " on the right"));
        view.Show(186.7f, power, onLeft, verdict);
        Pass(0.5f);
        EXPECT_EQ(view.speed->GetText(), "187 km/h");
        EXPECT_EQ(seen, 1.0f);
        EXPECT_NEAR(view.power->Size().y / (view.gauge->Size().y - 16.0f), power, 0.01f);
        EXPECT_EQ(called > 0.9f, word != nullptr);
        const bool isUppermost = screen.TView().Object().Children().back().get() == &view.Object();
        EXPECT_EQ(isUppermost, word != nullptr) << "the view is in front only while it shows a word";
        if (word) {
            EXPECT_EQ(view.word->text->GetText(), word);
        }
        for (const auto& part : {view.gauge, view.chip}) {
            const float x = part->Object().transform.Position().x;
            EXPECT_EQ(x < view.Object().transform.Position().x, onLeft) << part->Object().name;
        }
        Pass(2.0f);
        EXPECT_EQ(seen, 0.0f);
    }
}

TEST_F(ScreenFixture, OnlyGoodStrokesArePraised) {
    auto& framework = Marrowvale::UI::Framework::Of(engine);
    framework.Views().types.Add<StrokeSpeedView>();
    auto& view = framework.CreateView<StrokeSpeedView>("StrokeSpeedView");
    view.Object().SetParent(screen.GetView().Object());
    const auto assets = GameplayParametersManager().CreateMatchAssets();
    Metagame::AttributesUtil owned;
    owned.Physics.MaxShotSpeed = 30.0f;
    owned.Physics.ForehandAttributes.Power = 1.0f;
    Metagame::GameplayAttributes attributes(owned, {});

    Contexts contexts;
    GameEntity &striker = *contexts.game().CreateEntity(), &ball = *contexts.game().CreateEntity();
    striker.AddECSGameplayAttributes(&attributes);
    striker.AddECSStroking({.OwnerId = 1, .InitialVelocity = {0, 0, 30}});
    striker.setECSCameraAnchor(true);
    striker.setECSPolarErrorMultiplierWithSwipeSpeed(true);
    const ECSFlightStateComponent flight = Drive({0, 1, -10}, {0, 0, 8}, 1.0f);
    ball.AddECSBall({.Id = 2});
    ball.AddECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution, flight.Constants,
                           flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds, flight.StrokeType,
                           flight.BallParameters, flight.CollisionParameters);
    ball.AddECSStrokeCollision({.PlayerId = 1, .BallId = 2});
    ECSStrokeSpeedSystem system(assets->Config.Parameters, contexts.game(), view);
    const SwipeTimeGameplayParametersAsset& swipes = assets->Config.SwipeTimeParameters;
    const struct {
        float seconds;
        bool landsIn;
        const char* word;
    } strokes[] = {{0.15f, false, ""}, {0.15f, true, "stroke_hardest"}, {0.08f, true, "stroke_rushed"}};
    for (const auto& [seconds, landsIn, word] : strokes) {
        striker.eCSStroking().SwipeNormalizedSpeed = swipes.GetSpeedNormalizedWithTimeSwiping(seconds);
        ball.setECSValidTrajectory(landsIn);
        view.word->text->SetText("");
        system.Execute();
        EXPECT_EQ(view.word->text->GetText(), word);
    }
}

struct StaminaCase {
    float max, multiplier, rally, current;
    float fill, buff;
};
TEST_F(ScreenFixture, StaminaBarShowsRemainingStamina) {
    const StaminaCase cases[] = {
        {100, 1, 100, 100, 1, 0},       {100, 1, 100, 30, 0.3f, 0},     {100, 1, 60, 45, 0.45f, 0},
        {120, 1.2f, 120, 120, 1, 0.2f}, {120, 1.2f, 120, 110, 1, 0.1f}, {120, 1.2f, 120, 95, 0.95f, 0},
    };
    UIGameplayStaminaBarView& bar = *Scores().player->stamina;
    for (const StaminaCase& one : cases) {
        const auto view = screen.GetStaminaView();
        view->SetupHome(one.max, one.multiplier, one.rally);
        view->SetHomeStamina(one.current);
        EXPECT_NEAR(bar.Fill(), one.fill, 1e-4f) << one.current << " of " << one.max;
        EXPECT_NEAR(bar.BuffFill(), one.buff, 1e-4f) << one.current << " of " << one.max;
    }
}

TEST_F(ScreenFixture, TiredPlayerSweatsContinuously) {
    UIGameplayStaminaBarView& bar = *Scores().player->stamina;
    const auto tell = [&](bool isHandicapped) {
        for (int frame = 0; frame < 4; ++frame) {
            const auto view = screen.GetStaminaView();
            view->SetupHome(100, 1, 100);
            view->SetHomeStamina(10);
            if (isHandicapped) view->SetHomeHandicap();
            Pass(0.05f);
            EXPECT_EQ(bar.lowStaminaParticles->IsPlaying(), isHandicapped);
        }
    };
    tell(true);
    bar.lowStaminaParticles->Clear();
    tell(false);
}

TEST_F(ScreenFixture, LagIconIsNextToTheName) {
    LagIconView& icon = factory.CreateLagIconView(true);
    const Transform& place = icon.Object().transform;
    EXPECT_EQ(icon.Object().Parent(), Scores().player->wifi.Get());
    for (int showing = 0; showing < 2; ++showing) {
        icon.Object().SetActive(true);
        Pass(0.05f);
        EXPECT_LT(place.localScale.x, 0.5f) << "the icon grows from zero each time it appears";
        Pass(0.4f);
        EXPECT_EQ(icon.filledImage->FillAmount(), 1.0f);
        Pass(0.7f);
        EXPECT_NEAR(icon.filledImage->FillAmount(), 0.5f, 0.1f);
        EXPECT_EQ(place.localScale.x, 1.0f);
        icon.Object().SetActive(false);
    }
}

struct FixedPlace final : IUIBubblePositionCalculator {
    explicit FixedPlace(float x, float y = 200.0f) : place(x, y) {}
    Vector2 CalculateBubblePosition() const override { return place; }
    float CalculateBubbleScale() const override { return 1.0f; }
    void SetReferenceResolution(Vector2) override {}

    const Vector2 place;
};

// The ids of emojis and messages come from the opponent's client, so the screen must ignore unknown ids.
TEST_F(ScreenFixture, EmojiAndMessagesOfPlayersAreShown) {
    const UIEmojiAssetsFactory emojis(engine);
    UIEmojiBubble& emoji = factory.CreateEmojiBubble();
    UISpeechBubble& speech = factory.CreateSpeechBubble();
    auto handler = std::make_unique<UIExpressionHandler>(emojis, emoji, speech);
    handler->SetPositionCalculator(std::make_unique<FixedPlace>(100.0f));
    screen.SetExpressionHandler(2, std::move(handler));
    const auto seen = [&] { return std::pair(emoji.Object().IsActive(), speech.Object().IsActive()); };

    screen.ShowEmoji(2, "laughing_emoji", 0, 0);
    EXPECT_EQ(seen(), std::pair(true, false));
    screen.ShowSpeech(2, "bubble_unheard_of", 0, 0);
    EXPECT_EQ(seen(), std::pair(true, false)) << "an unknown message is ignored";
    screen.ShowSpeech(2, "bubble_gl", 0, 0);
    EXPECT_EQ(seen(), std::pair(false, true));
    EXPECT_EQ(speech.message->GetText(), "speech_good_luck");
    screen.ShowEmoji(7, "laughing_emoji", 0, 0);
    Marrowvale::MatchPreferences(Marrowvale::Preferences::Of(engine)).ToggleGameplayChat();
    screen.ShowEmoji(2, "laughing_emoji", 0, 0);
    EXPECT_EQ(seen(), std::pair(false, true)) << "messages of unknown players and with disabled chat are ignored";
}

// Players may start a swipe anywhere on the court, so emojis and messages must let touches through.
TEST_F(ScreenFixture, MessagesDoNotCatchTouches) {
    const UIEmojiAssetsFactory emojis(engine);
    auto handler =
        std::make_unique<UIExpressionHandler>(emojis, factory.CreateEmojiBubble(), factory.CreateSpeechBubble());
    handler->SetPositionCalculator(std::make_unique<FixedPlace>(100.0f));
    screen.SetExpressionHandler(2, std::move(handler));
    const auto expectNothingToTouch = [this](const char* told) {
        Pass(0.8f);
        std::vector<UiHit> hits;
        const Vector2 size(stage.screen.Width(), stage.screen.Height());
        for (float x = 0.02f; x < 1.0f; x += 0.04f) {
            for (float y = 0.02f; y < 0.8f; y += 0.04f) Ui::Of(engine).RayCast({x * size.x, y * size.y}, hits);
        }
        EXPECT_TRUE(hits.empty()) << told;
    };
    screen.ShowEmoji(2, "laughing_emoji", 0, 0);
    expectNothingToTouch("an emoji");
    screen.ShowSpeech(2, "bubble_gl", 0, 0);
    expectNothingToTouch("a message");
    screen.SetupHomeScore("1", "0");
    expectNothingToTouch("a point");
}

// While the emoji panel is open, a swipe must still strike the ball, but a tap next to the panel must only close the
// panel.
TEST_F(ScreenFixture, SwipesReachTheCourtThroughTheEmojiPanel) {
    auto& panel = factory.CreateGameplayEmojiPanelViewController();
    panel.Setup([](const std::string&) {}, [] {}, false);
    screen.SetEmojiPanelViewController(panel);
    const StageTouchScreen glass(engine);
    auto& gestures = engine.scenes.Create("Gestures").Add<GestureRecognizerController>(glass, engine.time);
    const auto tapped =
        gestures.Tapped.Add([](Vector2) { ADD_FAILURE() << "a tap that closes the panel must not move the player"; });
    const Vector2 size = glass.Size(), from{size.x * 0.5f, size.y * 0.4f};
    const auto isSwipe = [&](float way, float seconds) {
        panel.TView().chatButton->onClick();
        Pass(0.3f);
        screen.TView().onScoreChange(true);
        Pass(0.3f);
        EXPECT_TRUE(panel.TView().panel->IsActive()) << "a new score must not close the emoji panel";
        stage.input.Push({.kind = InputEvent::Kind::PointerDown, .pointer = 0, .position = from});
        constexpr float Frame = 1.0f / 60.0f;
        Vector2 finger = from;
        for (float time = Frame; time < seconds; time += Frame) {
            clock->Advance(Frame);
            engine.RunFrame();
            finger.y = from.y + way * size.y * time / seconds;
            stage.input.Push({.kind = InputEvent::Kind::PointerMove, .pointer = 0, .position = finger});
        }
        stage.input.Push({.kind = InputEvent::Kind::PointerUp, .pointer = 0, .position = finger});
        Pass(0.3f);
        EXPECT_FALSE(panel.TView().panel->IsActive());
        return !gestures.InputThrottle.Consume().empty();
    };
    EXPECT_FALSE(isSwipe(0.0f, 0.1f));
    for (const float seconds : {0.05f, 0.1f, 0.3f}) EXPECT_TRUE(isSwipe(0.3f, seconds)) << seconds;
}

TEST_F(ScreenFixture, SpeechBubblesStayOnTheScreen) {
    const UIEmojiAssetsFactory emojis(engine);
    UISpeechBubble& speech = factory.CreateSpeechBubble();
    UIEmojiBubble& emoji = factory.CreateEmojiBubble();
    UIExpressionHandler handler(emojis, emoji, speech);
    const Platform::RectTransform& canvas = screen.TView().GetRect();
    handler.SetParent(screen.TView().Object());
    for (const float share : {0.1f, 0.7f, 0.85f}) {
        const float x = share * canvas.Size().x;
        handler.SetPositionCalculator(std::make_unique<FixedPlace>(x));
        handler.SetupSpeechBubble("bubble_gl");
        const auto ends = speech.background->WorldCorners(), arrow = speech.arrowUp->WorldCorners();
        const float scale = (canvas.WorldCorners()[3].x - canvas.WorldCorners()[0].x) / canvas.Size().x;
        EXPECT_LE(ends[3].x, canvas.WorldCorners()[3].x + 0.01f) << share;
        EXPECT_NEAR((arrow[3].x - canvas.WorldCorners()[0].x) / scale, x + 80.0f, 60.0f)
            << "the arrow points at the player";

        handler.SetupEmojiBubble("laughing_emoji");
        Pass(0.5f);
        EXPECT_LE(emoji.bg->GetRect().WorldCorners()[3].x, canvas.WorldCorners()[3].x + 0.01f) << share;
    }
}

TEST_F(ScreenFixture, SpeechBubblesDoNotCoverTheScores) {
    const UIEmojiAssetsFactory emojis(engine);
    UISpeechBubble& speech = factory.CreateSpeechBubble();
    UIExpressionHandler handler(emojis, factory.CreateEmojiBubble(), speech);
    const Platform::RectTransform& canvas = screen.TView().GetRect();
    handler.SetParent(screen.TView().Object());
    handler.SetPositionCalculator(std::make_unique<FixedPlace>(100.0f, 0.9f * canvas.Size().y));
    handler.SetupSpeechBubble("bubble_gl");
    const auto& stamina = *Scores().player->stamina->Object().Get<Platform::RectTransform>();
    EXPECT_LT(speech.background->WorldCorners()[1].y, stamina.WorldCorners()[0].y);
}

// The game sets all values on the screen in every frame. If no value has changed, this must neither allocate memory nor
// rebuild the screen's mesh.
TEST_F(ScreenFixture, UnchangedScreenIsNotRebuilt) {
    const auto tell = [&] {
        const auto view = screen.GetStaminaView();
        view->SetupHome(120, 1.2f, 120);
        view->SetHomeStamina(110);
        view->SetupAway(100, 1, 100);
        view->SetAwayStamina(80);
        screen.SetupScore("3", "2");
        screen.HideHuds();
        clock->Advance(1.0f / 60.0f);
        engine.RunFrame();
    };
    for (int frame = 0; frame < 120; ++frame) tell();

    const auto picture = [&] {
        DrawList list;
        screen.TView().Canvas().Draw(list, screen.UICamera());
        return list.Sort({}).at(0)->mesh->Version();
    };
    const uint32_t before = picture();
    // Don't draw, because the fake graphics allocate memory to record everything that is drawn.
    stage.isDrawing = false;
#ifdef __SANITIZE_ADDRESS__
    static const int installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});
    ASSERT_TRUE(installed);
    allocations = 0;
#endif
    for (int frame = 0; frame < 60; ++frame) tell();
    EXPECT_EQ(allocations, 0);
    EXPECT_EQ(picture(), before);
}

}  // namespace

}  // namespace Gameplay
