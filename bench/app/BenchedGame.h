#pragma once

#include <time.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "app/client/ShowGame.h"
#include "core/tasks/BackgroundWork.h"
#include "screens/hub/UIMainHubViewController.h"
#include "stage/Stage.h"
#include "tests/core/TemporaryFolder.h"
#include "ui/views/ScreenTree.h"

// Runs the game with a local back-end in the same process, and waits until the player is in the hub. Nothing is drawn,
// so the graphics card's work isn't measured.
class BenchedGame {
public:
    // `folder` stores the data of the player and the back-end.
    explicit BenchedGame(const std::filesystem::path& folder) {
        engine.application.dataPath = folder;
        engine.application.temporaryCachePath = folder / "cache";
        Platform::StageSettings stage;
        stage.display = Platform::StageSettings::Display::None;
        stage.audible = false;
        game = &App::OpenGame(engine, stage, {.seed = 5, .isScripted = true, .knowsHowToPlay = true});
        // Load assets in the background, as a game with a window does.
        Platform::Stage::Of(engine)->assets.background.perform = [this](std::function<void()> job) {
            static_cast<void>(Marrowvale::BackgroundWork::Run(engine, std::move(job)));
        };
        PassUntil([this] { return Sees("[PLAY]") && !Sees("LoadingView"); });
    }

    // Runs `work` and returns how many seconds of processor time it took on this thread. Other programs don't affect
    // the result.
    template <class Work>
    static double Measure(Work work) {
        const auto now = [] {
            timespec time{};
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
        };
        const double begin = now();
        work();
        return now() - begin;
    }
    // Runs frames until the condition is true. Returns how much processor time the longest frame took on this thread,
    // in seconds.
    template <class Condition>
    double PassUntil(Condition condition) {
        using Clock = std::chrono::steady_clock;
        double longest = 0.0;
        for (const auto end = Clock::now() + std::chrono::minutes(5); !condition();) {
            if (Clock::now() > end)
                throw std::runtime_error("timed out with these screens:\n" + Marrowvale::UI::DescribeScreens(engine));
            longest = std::max(longest, Measure([this] { engine.RunFrame(); }));
        }
        return longest;
    }
    // Passes time as the game's popups and animations count it. If a frame is late, less time passes for them.
    double Pass(double seconds) {
        return PassUntil([this, end = engine.time.time + seconds] { return engine.time.time >= end; });
    }
    Marrowvale::UIMainHubViewController& Hub() const {
        return dynamic_cast<Marrowvale::UIMainHubViewController&>(
            *game->Initializer()->Wireframe().CurrentViewController());
    }
    // Waits until the game has finished loading, and closes the popups that the hub has opened automatically.
    void Rest() {
        Pass(3.0);
        while (auto* news = Hub().PresentedViewController()) news->Close();
        if (auto* notice = Hub().AttachedPopup()) notice->Close();
        Pass(1.0);
    }
    bool Sees(const char* text) { return Marrowvale::UI::DescribeScreens(engine).find(text) != std::string::npos; }

    Platform::Engine engine;
    Marrowvale::AppManager* game;
};
