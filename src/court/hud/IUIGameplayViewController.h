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

// The banners on a match's screen. fromPlayer is true if a banner is about the local player, and false if it is about
// the opponent.
class IUIGameplayMessageInterface {
public:
    virtual ~IUIGameplayMessageInterface() = default;
    virtual void Show2ndServeMessage(bool fromPlayer) = 0;
    virtual void ShowMatchPointMessage(bool fromPlayer) = 0;
    virtual void ShowDeuceMessage() = 0;
    virtual void HideHuds() = 0;
};

// The scores on a match's screen. "Home" is the local player.
class IUIGameplayScoresInterface {
public:
    virtual ~IUIGameplayScoresInterface() = default;
    virtual void ShowScores() = 0;
    virtual void HideScores() = 0;
    virtual void HideHosting() = 0;
    virtual void SetService(bool isHome) = 0;
    // Shows the match's score immediately, without the overlay that announces a point.
    virtual void SetupScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    // The next two functions announce a point: the first one a point for the local player, the second one a point for
    // the opponent. They show an overlay that covers the court.
    virtual void SetupHomeScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void SetupOpponentScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void HideChangeScoreView() = 0;
};

// The screen over the court during a match.
class IUIGameplayViewController : public IUIGameplayMessageInterface, public IUIGameplayScoresInterface {
public:
    virtual Marrowvale::UI::View& View() const = 0;
    virtual void SetupForfeitButton(std::function<void()> forfeitCallback) = 0;
    // In the next two functions, publicId is the player's id in the match.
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

// The screen for practice, where a coach speaks to the player.
class IUIGameplayBasicViewController {
public:
    virtual ~IUIGameplayBasicViewController() = default;
    virtual Marrowvale::UI::View& View() const = 0;
    virtual void ShowSpeech(const std::string& speechContent) = 0;
    virtual Platform::Camera& UICamera() const = 0;
};
