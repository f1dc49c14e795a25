#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <functional>
#include <string>
#include <thread>

#include "app/client/ShowGame.h"
#include "core/net/HttpWorker.h"
#include "core/tasks/BackgroundWork.h"
#include "court/hud/emoji/UIEmojiBubble.h"
#include "court/hud/emoji/UIGameplayEmojiPanelView.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "stage/Stage.h"
#include "stage/rendering/ImageFile.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/Text.h"
#include "tests/app/DayOfWeek.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/platform/UnevenFrames.h"
#include "ui/popup/UIShortLivedMessageViewController.h"
#include "ui/views/ScreenTree.h"
#include "ui/wireframe/UILoadingViewController.h"

namespace App {

// Runs the whole game and simulates its player, who reads the screens, taps and types. Set the environment variable
// TENNIS_PICTURES=FOLDER,WIDTHxHEIGHT to save pictures during a test. Set TENNIS_FRAMES=SEED to make frame times as
// uneven as on a real device.
class GameWindow {
public:
    // `device` is the folder that contains the player's account and all downloads. Pass the folder of an earlier window
    // to continue on the same device.
    explicit GameWindow(std::shared_ptr<TemporaryFolder> device = std::make_shared<TemporaryFolder>())
        : device(std::move(device)) {
        engine.application.dataPath = *this->device / "data";
        engine.application.temporaryCachePath = *this->device / "cache";
        engine.random.seed(5);
        // Let SIGINT and SIGTERM end the test. Otherwise, SDL only asks the game to quit, and the test continues.
        setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);
        if (const char* wanted = std::getenv("TENNIS_PICTURES")) {
            const std::string text = wanted;
            const size_t comma = text.find(','), cross = text.find('x', comma);
            pictures = text.substr(0, comma);
            stage.width = std::stoi(text.substr(comma + 1));
            stage.height = std::stoi(text.substr(cross + 1));
            stage.audible = false;
            stage.smoothing = Platform::Smoothing::On;
        } else {
            stage.display = Platform::StageSettings::Display::None;
        }
    }

    // Opens the game. Without a date in the options, the clock of its own back-end starts at noon on a Monday, so that
    // no day or week ends during a test.
    void Open(SceneOptions options = {.seed = 5, .knowsHowToPlay = true}) {
        options.isScripted = true;
        if (!options.date) options.date = Marrowvale::DeviceUtcNow() + leadToNoon;
        game = &OpenGame(engine, stage, options);
    }

    std::string See() { return Marrowvale::UI::DescribeScreens(engine); }
    // Runs one frame without calling `meanwhile`, and returns its duration in seconds.
    double PassFrame() {
        const double seconds = frames.Next(secondsOfFrame);
        PassFrameOf(seconds);
        return seconds;
    }
    void PassFrameOf(double seconds) {
        // Draw only some of the frames, to save time. Drawing none would keep popups hidden, because they wait for a
        // picture of the screen behind them.
        PassFrameOf(seconds, engine.time.frameCount % framesForAPicture == 0);
    }
    // Runs one frame, and the servers for the same time. If they fell behind, the game would lose its connection.
    void PassFrame(bool isDrawn) {
        const double seconds = frames.Next(secondsOfFrame);
        PassFrameOf(seconds, isDrawn);
        if (meanwhile) meanwhile(seconds);
    }
    // Waits for background work and downloads. Without this, the game's clock would run ahead of them on a busy
    // machine, and loading would seem to take longer.
    void Settle() {
        using namespace Marrowvale;
        if (BackgroundWork::IsValid(engine)) BackgroundWork::Instance(engine)->Settle();
        if (!areDownloadsHeld && HttpWorker::IsValid(engine)) HttpWorker::Instance(engine)->Settle();
    }
    bool PassUntil(const std::function<bool()>& condition, double seconds) {
        for (const double end = engine.time.time + seconds; engine.time.time < end;) {
            if (condition()) return true;
            const double seconds = PassFrame();
            if (meanwhile) meanwhile(seconds);
            Settle();
            if (isLoading) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // gives other threads a moment
        }
        return condition();
    }
    bool PassUntilSeen(const std::string& text, double seconds) {
        const bool isSeen = PassUntil([&] { return Sees(text); }, seconds);
        if (!isSeen) ADD_FAILURE() << "no " << text << " in\n" << See();
        return isSeen;
    }
    // Waits until the loading screen has closed. Returns false if it is still open after 60 seconds.
    bool PassUntilLoaded() {
        return PassUntil([this] { return !Sees("LoadingView"); }, 60);
    }
    // Returns whether the screens show this text, or contain a view or element with this name. An element's name comes
    // from its template, so it stays the same when the element's text changes.
    bool Sees(const std::string& part) {
        return See().find(part) != std::string::npos || Marrowvale::UI::FindOnScreens(engine, part);
    }
    bool IsInHub() { return Sees("[PLAY]") && !Sees("LoadingView"); }
    bool PassUntilInHub() {
        const bool isThere = PassUntil([this] { return IsInHub(); }, 120);
        if (!isThere) ADD_FAILURE() << "the hub isn't open in\n" << See();
        return isThere;
    }
    // Waits until the match has started and ended, and the result is on the screen.
    bool PassUntilMatchHasEnded() {
        if (!PassUntilSeen("MatchView", 60) || !PassUntilLoaded()) return false;
        isLoading = false;
        const bool hasEnded = PassUntilSeen("continueButton", 1200);
        Pass(1);
        isLoading = true;
        return hasEnded;
    }
    Marrowvale::UIMainHubViewController& Hub() const {
        return dynamic_cast<Marrowvale::UIMainHubViewController&>(
            *game->Initializer()->Wireframe().CurrentViewController());
    }
    void Pass(double seconds) {
        PassUntil([] { return false; }, seconds);
    }
    // Checks that every text on the screen was found in the language files. Also saves a picture under this name if
    // TENNIS_PICTURES is set.
    void Look(const std::string& name) {
        ExpectNoKeys();
        if (pictures.empty()) return;
        PassFrame(true);
        Platform::WritePng(Platform::Stage::Of(engine)->rendering.Capture(), pictures / (name + ".png"));
    }

    // Fails if the screen shows a text's key, such as "play_button". The game does that when neither the player's
    // language nor English has the text.
    void ExpectNoKeys() const {
        for (const auto* shown : All<Platform::Text>()) {
            const std::string& text = shown->GetText();
            const bool isKey = text.find('_') != text.npos &&
                               text.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_") == text.npos;
            EXPECT_FALSE(isKey && shown->Object().IsActiveInHierarchy()) << text << " is a key without a text";
        }
    }

    // Restarts the game. Fails if a view from before the restart stays open, except for short messages and the loading
    // screen, which fade out.
    void Restart(bool clearScenePool = false) {
        std::vector<Platform::Ref<Marrowvale::UI::View>> former;
        for (auto* view : All<Marrowvale::UI::View>()) {
            const bool isFading = dynamic_cast<UIShortLivedMessageView*>(view) || dynamic_cast<UILoadingView*>(view);
            if (!isFading) former.push_back(view);
        }
        game->RestartGame(clearScenePool);
        const auto hasBegun = [&] {
            std::erase(former, nullptr);
            return former.empty() && !game->Initializer()->Screens();
        };
        PassUntil(hasBegun, 10);
        for (const auto& view : former) {
            if (view) ADD_FAILURE() << view->Object().name << " is still open after the restart";
        }
    }
    template <class Part>
    std::vector<Part*> All() const {
        std::vector<Part*> parts;
        for (const auto& scene : engine.scenes.Loaded()) {
            for (const auto& root : scene->Roots()) root->CollectInChildren(parts);
        }
        return parts;
    }

    // Breaks the connection to the back-end. All messages in flight are lost.
    void BreakLine() const { game->Initializer()->Screens()->services.clients.Connection().ForceDisconnect(); }

    void Type(const std::string& text) {
        Platform::InputEvent event;
        event.kind = Platform::InputEvent::Kind::Text;
        event.text = text;
        Platform::Stage::Of(engine)->input.Push(event);
        Pass(0.1);
    }

    void Press(Platform::Key key) {
        for (const auto kind : {Platform::InputEvent::Kind::KeyDown, Platform::InputEvent::Kind::KeyUp}) {
            Platform::InputEvent event{.kind = kind};
            event.key = key;
            Platform::Stage::Of(engine)->input.Push(event);
            Pass(0.05);
        }
    }

    static constexpr int Finger = 9;  // pointer id of the test's touches; the script that plays matches uses another id

    // Puts the test's finger down at this point, moves it there or lifts it, depending on `kind`.
    void PointAt(Platform::Vector2 point, Platform::InputEvent::Kind kind) {
        Platform::InputEvent event;
        event.kind = kind;
        event.pointer = Finger;
        event.position = point;
        Platform::Stage::Of(engine)->input.Push(event);
    }
    void Touch(Platform::Vector2 point) {
        // Repeat the touch until the game accepts it. While the script that plays matches is swiping, the game ignores
        // a second finger.
        const auto isFelt = [&] {
            const auto& touches = Platform::Stage::Of(engine)->input.Touches();
            if (!touches.empty()) return touches.front().fingerId == Finger;
            PointAt(point, Platform::InputEvent::Kind::PointerDown);
            return false;
        };
        EXPECT_TRUE(PassUntil(isFelt, 15));
        Pass(0.05);
        PointAt(point, Platform::InputEvent::Kind::PointerUp);
        Pass(0.05);
    }
    void Touch(const Platform::RectTransform& part) { Touch(Marrowvale::UI::MiddleOf(part)); }
    void Touch(const Platform::Behaviour& part) { Touch(*part.Object().Get<Platform::RectTransform>()); }
    void Tap(const std::string& text) {
        if (const auto* found = Marrowvale::UI::FindOnScreens(engine, text)) return Touch(*found);
        ADD_FAILURE() << "there is no " << text;
    }

    // Swipes `way` pixels to the right, or to the left if `way` is negative.
    void Swipe(Platform::Vector2 start, float way) {
        using Kind = Platform::InputEvent::Kind;
        const Platform::Vector2 end = start + Platform::Vector2{way, 0.0f};
        PointAt(start, Kind::PointerDown);
        PassFrame();
        PointAt(end, Kind::PointerMove);
        PassFrame();
        PointAt(end, Kind::PointerUp);
        Pass(1);
    }

    // Sends an emoji to the opponent, during a match or after it. During a match, this can fail, because the script
    // that plays the match closes the emoji panel whenever it touches the court.
    void SaySomething() {
        Touch(*All<UIGameplayEmojiPanelView>().at(0)->chatButton);
        Pass(0.3f);  // until the panel is open
        const auto emojis = All<UIEmojiButtonView>();
        if (!emojis.empty()) Touch(*emojis.front()->button);
    }
    bool HearsSomething() const {
        return std::ranges::any_of(All<UIEmojiBubble>(), [](const UIEmojiBubble* bubble) {
            const auto* fading = bubble->emoji->Object().GetInParents<Platform::CanvasGroup>();
            return bubble->Object().IsActiveInHierarchy() && (!fading || fading->alpha > 0.0f);
        });
    }
    bool TellsSomethingTo(GameWindow& other) {
        for (int attempt = 0; attempt < 20; ++attempt) {
            SaySomething();
            if (PassUntil([&] { return other.HearsSomething(); }, 2)) return true;
        }
        return false;
    }

    const std::shared_ptr<TemporaryFolder> device;
    Platform::StageSettings stage;
    std::filesystem::path pictures;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    const Platform::Subscription failures =
        engine.onException.Add([](const std::string& error) { ADD_FAILURE() << error; });
    Marrowvale::AppManager* game = nullptr;
    double secondsOfFrame = 1.0 / 60.0;
    TestFrames frames;
    int64_t framesForAPicture = 30;
    bool isLoading = true;
    bool areDownloadsHeld = false;  // whether the test itself decides when downloads arrive
    // Returns whether the hub is allowed to open this popup automatically. By default, the hub opens none, because
    // popups would cover what a test wants to touch.
    std::function<bool(Marrowvale::UIMainHubTrigger)> isAwaited = [](auto) { return false; };
    std::function<void(double seconds)> meanwhile;  // called after each frame while the test waits for something

private:
    void PassFrameOf(double seconds, bool isDrawn) {
        Platform::Stage::Of(engine)->isDrawing = isDrawn;
        clock->Advance(seconds);
        engine.RunFrame();
        KeepHubQuiet();
    }
    void KeepHubQuiet() {
        Marrowvale::AppInitializer* running = game ? game->Initializer() : nullptr;
        const bool hasScreens = running && running->Screens();
        if (std::exchange(isHubQuiet, hasScreens) || !hasScreens) return;
        constexpr int MoreThanThereAre = 100;
        for (int i = 0; i < MoreThanThereAre; ++i) {
            const auto trigger = static_cast<Marrowvale::UIMainHubTrigger>(i);
            if (isAwaited(trigger)) continue;
            running->Screens()->services.hubRequests.AddStep(trigger, {.isDue = [] { return false; }, .present = {}});
        }
    }

    const Marrowvale::TimeSpan leadToNoon = LeadToNoon(NextMonday);  // so that a restart doesn't turn the clock back
    bool isHubQuiet = false;
};

}  // namespace App
