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

// The game of a player who is in the hub, with the local back-end in the same process. Nothing is drawn, which a
// graphics card would do.
class BenchedGame {
public:
    // What the player has lies in the folder.
    explicit BenchedGame(const std::filesystem::path& folder) {
        engine.application.dataPath = folder;
        engine.application.temporaryCachePath = folder / "cache";
        Platform::StageSettings stage;
        stage.display = Platform::StageSettings::Display::None;
        stage.audible = false;
        game = &App::OpenGame(engine, stage, {.seed = 5, .isScripted = true, .knowsHowToPlay = true});
        // As where something is drawn.
        Platform::Stage::Of(engine)->assets.background.perform = [this](std::function<void()> job) {
            static_cast<void>(Marrowvale::BackgroundWork::Run(engine, std::move(job)));
        };
        PassUntil([this] { return Sees("[PLAY]") && !Sees("LoadingView"); });
    }

    // What the main thread does for it, in seconds. Other programs do not count.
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
    // The longest of the frames until then, measured so.
    template <class Condition>
    double PassUntil(Condition condition) {
        using Clock = std::chrono::steady_clock;
        double longest = 0.0;
        for (const auto end = Clock::now() + std::chrono::minutes(5); !condition();) {
            if (Clock::now() > end)
                throw std::runtime_error("It does not come:\n" + Marrowvale::UI::DescribeScreens(engine));
            longest = std::max(longest, Measure([this] { engine.RunFrame(); }));
        }
        return longest;
    }
    double Pass(double seconds) {
        return PassUntil([this, end = engine.time.unscaledTime + seconds] { return engine.time.unscaledTime >= end; });
    }
    Marrowvale::UIMainHubViewController& Hub() const {
        return dynamic_cast<Marrowvale::UIMainHubViewController&>(
            *game->Initializer()->Wireframe().CurrentViewController());
    }
    // Until everything is there, and what the hub has to say by itself is closed.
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
