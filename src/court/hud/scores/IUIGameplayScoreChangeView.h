#pragma once

#include "court/hud/scores/IUIGameplayScoresView.h"

class UIBlurCamera;

// Covers the court after a point and shows the new score.
class IUIGameplayScoreChangeView {
public:
    virtual ~IUIGameplayScoreChangeView() = default;
    virtual void SetParent(Platform::SceneObject& parent) = 0;
    // `courtBlur` blurs the court behind this view. If it is null, the court isn't blurred.
    virtual void Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor, UIBlurCamera* courtBlur,
                       float intermissionDuration, std::function<void()> scoreChangeEnded) = 0;
    virtual void SetPlayerScored(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void SetOpponentScored(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void Hide() = 0;
};

class UINullGameplayScoreChange final : public IUIGameplayScoreChangeView {
public:
    void SetParent(Platform::SceneObject&) override {}
    void Setup(const UIGameplayPlayerData&, const UIGameplayPlayerData&, UIBlurCamera*, float,
               std::function<void()>) override {}
    void SetPlayerScored(const std::string&, const std::string&) override {}
    void SetOpponentScored(const std::string&, const std::string&) override {}
    void Hide() override {}
};
