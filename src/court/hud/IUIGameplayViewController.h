#pragma once

#include <functional>
#include <string>

#include "court/hud/stamina/IECSStaminaView.h"

namespace Platform {
class Camera;
class SceneObject;
}  // namespace Platform
namespace Marrowvale::UI {
class View;
}

class IUIGameplayScoresView;

// Shows banners over the court, such as "Match point". fromPlayer is true if the banner is about the local player, and
// false if it is about the opponent.
class IUIGameplayMessageInterface {
public:
    virtual ~IUIGameplayMessageInterface() = default;
    virtual void Show2ndServeMessage(bool fromPlayer) = 0;
    virtual void ShowMatchPointMessage(bool fromPlayer) = 0;
    virtual void ShowDeuceMessage() = 0;
    virtual void HideHuds() = 0;
};

// Shows the scores of a match. "Home" is the local player, and "visitor" is the opponent.
class IUIGameplayScoresInterface {
public:
    virtual ~IUIGameplayScoresInterface() = default;
    virtual void ShowScores() = 0;
    virtual void HideScores() = 0;
    virtual void HideHosting() = 0;
    virtual void SetService(bool isHome) = 0;
    // Shows the match's score immediately, without the overlay that announces a point.
    virtual void SetupScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    // Announces that the local player has scored, in an overlay that covers the court. SetupOpponentScore() does the
    // same for the opponent.
    virtual void SetupHomeScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void SetupOpponentScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void HideChangeScoreView() = 0;
};

// The match's HUD: the scores, banners, emoji and stamina bars that are drawn over the court.
class IUIGameplayViewController : public IUIGameplayMessageInterface, public IUIGameplayScoresInterface {
public:
    virtual Marrowvale::UI::View& View() const = 0;
    virtual void SetupForfeitButton(std::function<void()> forfeitCallback) = 0;
    // The next two functions show an emoji or a phrase next to the player who sent it. publicId is the sender's id in
    // the match.
    virtual void ShowEmoji(int32_t publicId, const std::string& emojiId, int32_t playerScore,
                           int32_t opponentScore) = 0;
    virtual void ShowSpeech(int32_t publicId, const std::string& emojiId, int32_t playerScore,
                            int32_t opponentScore) = 0;
    virtual Platform::Camera& UICamera() const = 0;
    virtual Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView() const = 0;
    // The next two functions return the stamina bars above the heads of the local player and the opponent.
    virtual Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView3D() const = 0;
    virtual Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView3DOpponent() const = 0;
    virtual IUIGameplayScoresView& GetGameplayScoresView() const = 0;
    virtual Platform::SceneObject& GetBarTransform() const = 0;
    virtual Platform::SceneObject& GetOpponentBarTransform() const = 0;
};

// The HUD of practice sessions and target games. Each of them adds its own views to the HUD. In practice sessions, a
// coach's speech bubbles appear there, too.
class IUIGameplayBasicViewController {
public:
    virtual ~IUIGameplayBasicViewController() = default;
    virtual Marrowvale::UI::View& View() const = 0;
    virtual void ShowSpeech(const std::string& speechContent) = 0;
    virtual Platform::Camera& UICamera() const = 0;
};
