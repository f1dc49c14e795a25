#pragma once

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "app/client/ShowGame.h"
#include "platform/stage/Stage.h"
#include "ui/framework/views/ScreenTree.h"

// The game of a player who is in the hub, with the local back-end in the same process. Nothing is drawn, which a
// graphics card would do.
class BenchedGame {
public:
    // What the player has lies in the folder.
    explicit BenchedGame(const std::filesystem::path& folder) {
        engine.application.dataPath = folder;
        Platform::StageSettings stage;
        stage.display = Platform::StageSettings::Display::None;
        stage.audible = false;
        game = &App::OpenGame(engine, stage, {.seed = 5, .isScripted = true, .knowsHowToPlay = true});
        PassUntil([this] { return Sees("[PLAY]") && !Sees("LoadingView"); });
    }

    // The longest of the frames until then, in seconds.
    template <class Condition>
    double PassUntil(Condition condition) {
        using Clock = std::chrono::steady_clock;
        double longest = 0.0;
        for (const auto end = Clock::now() + std::chrono::seconds(60); !condition();) {
            const auto begin = Clock::now();
            if (begin > end) throw std::runtime_error("It does not come:\n" + Marrowvale::UI::DescribeScreens(engine));
            engine.RunFrame();
            longest = std::max(longest, std::chrono::duration<double>(Clock::now() - begin).count());
        }
        return longest;
    }
    double Pass(double seconds) {
        return PassUntil([this, end = engine.time.unscaledTime + seconds] { return engine.time.unscaledTime >= end; });
    }
    bool Sees(const char* text) { return Marrowvale::UI::DescribeScreens(engine).find(text) != std::string::npos; }

    Platform::Engine engine;
    Marrowvale::AppManager* game;
};
