#pragma once

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <stdexcept>

#include "app/client/ShowGame.h"
#include "platform/stage/Stage.h"
#include "ui/framework/views/ScreenTree.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace App {

// The game of somebody who is in the hub, with the local back-end in the same process. His account is in the folder.
class BenchGame {
public:
    using Display = Platform::StageSettings::Display;

    explicit BenchGame(const std::filesystem::path& folder, Display display = Display::None) {
        engine.application.dataPath = folder;
        Platform::StageSettings stage;
        stage.display = display;
        stage.audible = false;
        game = &OpenGame(engine, stage, {.seed = 5, .isScripted = true, .knowsHowToPlay = true});
        PassUntil([this] { return Sees("[PLAY]") && !Sees("LoadingView"); });
    }
    // The longest of the frames until then, in seconds.
    template <class Condition>
    double PassUntil(Condition condition) {
        double longest = 0.0;
        for (const auto end = Clock::now() + std::chrono::seconds(60); !condition();) {
            if (Clock::now() > end) throw std::runtime_error("It does not come:\n" + See());
            longest = std::max(longest, PassFrame());
        }
        return longest;
    }
    double Pass(double seconds) {
        return PassUntil([this, end = engine.time.unscaledTime + seconds] { return engine.time.unscaledTime >= end; });
    }
    // What it takes, in seconds.
    double PassFrame() {
        const auto begin = Clock::now();
        engine.RunFrame();
        return std::chrono::duration<double>(Clock::now() - begin).count();
    }
    std::string See() { return Marrowvale::UI::DescribeScreens(engine); }
    bool Sees(const char* text) { return See().find(text) != std::string::npos; }
    Marrowvale::UIMainHubViewController& Hub() {
        return dynamic_cast<Marrowvale::UIMainHubViewController&>(
            *game->Initializer()->Wireframe().CurrentViewController());
    }
    Marrowvale::UIViewControllerFactory& Screens() { return *game->Initializer()->Screens(); }

    Platform::Engine engine;
    Marrowvale::AppManager* game;

private:
    using Clock = std::chrono::steady_clock;
};

}  // namespace App
