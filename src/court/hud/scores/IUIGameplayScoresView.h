#pragma once

#include <functional>
#include <memory>
#include <string>

#include "court/hud/stamina/IECSStaminaView.h"
#include "model/cards/attributes/UIItemAttributeData.h"

namespace Platform {
class Camera;
class SceneObject;
struct Sprite;
}  // namespace Platform

// The data that the match's screen shows about a player and their racket string.
struct UIGameplayPlayerData {
    std::string flagId = {};
    std::string name;
    int32_t trophies = 0;
    std::shared_ptr<const Platform::Sprite> image = {};
    std::shared_ptr<const Platform::Sprite> cheeringImage = {};  // after winning a point
    std::shared_ptr<const Platform::Sprite> grievingImage = {};  // after losing a point
    std::shared_ptr<const Platform::Sprite> stringIcon = {};
    std::string stringName = {};
    Metagame::AttributeList stringAttributes = {};
};

// The scoreboard at the top of the match's screen. "Home" is the local player.
class IUIGameplayScoresView {
public:
    using Sprite = std::shared_ptr<const Platform::Sprite>;
    using Callback = std::function<void()>;

    virtual ~IUIGameplayScoresView() = default;
    virtual void SetParent(Platform::SceneObject& parent) = 0;
    virtual void Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
                       Platform::Camera& uiCamera) = 0;
    virtual void SetupScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void SetupForfeitButton(Callback forfeitCallback) = 0;
    virtual void SetupSkipCallback(Callback skipCallback) = 0;
    virtual void SetService(bool isHome) = 0;
    virtual void SetPlayerImage(const Sprite& player) = 0;
    virtual void SetOpponentImage(const Sprite& opponent) = 0;
    virtual void ShowScores() = 0;
    virtual void HideScores() = 0;
    virtual void HideHosting() = 0;
    virtual void HideSkipButton() = 0;
    virtual void ShowTrophies() = 0;
    virtual void HideTrophies() = 0;
    virtual void HideForfeit() = 0;
    virtual void Show2ndServeMessage(bool fromPlayer) = 0;
    virtual void ShowMatchPointMessage(bool fromPlayer) = 0;
    virtual void ShowDeuceMessage() = 0;
    virtual void HideStringsHud() = 0;
    virtual Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView() = 0;
    // Shows the banner for match point or deuce if one is waiting. Called when the overlay with the new score has
    // disappeared, or at once if no overlay covers the court.
    virtual void OnScoreChangeEnd() = 0;
    virtual void SetupPlayerAttributes(const Metagame::AttributeList& attributes) = 0;
    virtual void SetupOpponentAttributes(const Metagame::AttributeList& attributes) = 0;
    virtual void PlayEnterAnimation() = 0;
    // Returns the position of the scoreboard's lower edge: 0 is the bottom of the screen, and 1 is the top.
    virtual float TopHudScreenHeightRatio() const = 0;
};

// A scoreboard that shows nothing, for matches without a scoreboard.
class UINullGameplayScores final : public IUIGameplayScoresView {
public:
    void SetParent(Platform::SceneObject&) override {}
    void Setup(const UIGameplayPlayerData&, const UIGameplayPlayerData&, Platform::Camera&) override {}
    void SetupScore(const std::string&, const std::string&) override {}
    void SetupForfeitButton(Callback) override {}
    void SetupSkipCallback(Callback) override {}
    void SetService(bool) override {}
    void SetPlayerImage(const Sprite&) override {}
    void SetOpponentImage(const Sprite&) override {}
    void ShowScores() override {}
    void HideScores() override {}
    void HideHosting() override {}
    void HideSkipButton() override {}
    void ShowTrophies() override {}
    void HideTrophies() override {}
    void HideForfeit() override {}
    void Show2ndServeMessage(bool) override {}
    void ShowMatchPointMessage(bool) override {}
    void ShowDeuceMessage() override {}
    void HideStringsHud() override {}
    Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView() override { return &stamina; }
    void OnScoreChangeEnd() override {}
    void SetupPlayerAttributes(const Metagame::AttributeList&) override {}
    void SetupOpponentAttributes(const Metagame::AttributeList&) override {}
    void PlayEnterAnimation() override {}
    float TopHudScreenHeightRatio() const override { return 0.0f; }
    void StartHostingCountdown() {}

private:
    Gameplay::ECSNullStaminaView stamina;
};
