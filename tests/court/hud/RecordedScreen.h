#pragma once

#include "court/hud/IUIGameplayViewController.h"

namespace Gameplay {

// A fake match screen that records all calls.
struct RecordedScreen final : Platform::Tracked, IUIGameplayMessageInterface, IUIGameplayScoresInterface {
    std::vector<std::string> log;

    std::vector<std::string> Take() { return std::exchange(log, {}); }

    void Show2ndServeMessage(bool fromPlayer) override { log.push_back(fromPlayer ? "my 2nd" : "their 2nd"); }
    void ShowMatchPointMessage(bool fromPlayer) override { log.push_back(fromPlayer ? "mine" : "theirs"); }
    void ShowDeuceMessage() override { log.push_back("deuce"); }
    void HideHuds() override { log.push_back("hide huds"); }
    void ShowScores() override { log.push_back("show"); }
    void HideScores() override { log.push_back("hide"); }
    void HideHosting() override { log.push_back("no hosting"); }
    void SetService(bool isHome) override { log.push_back(isHome ? "I serve" : "they serve"); }
    void SetupScore(const std::string& a, const std::string& b) override { log.push_back(a + ":" + b); }
    void SetupHomeScore(const std::string& a, const std::string& b) override { log.push_back("I " + a + ":" + b); }
    void SetupOpponentScore(const std::string& a, const std::string& b) override {
        log.push_back("they " + a + ":" + b);
    }
    void HideChangeScoreView() override { log.push_back("no change"); }
};

}  // namespace Gameplay
