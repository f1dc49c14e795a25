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

// The banners of a match's screen. They belong to the player whose screen it is, or to his opponent.
class IUIGameplayMessageInterface {
public:
    virtual ~IUIGameplayMessageInterface() = default;
    virtual void Show2ndServeMessage(bool fromPlayer) = 0;
    virtual void ShowMatchPointMessage(bool fromPlayer) = 0;
    virtual void ShowDeuceMessage() = 0;
    virtual void HideHuds() = 0;
};

// The scores of a match's screen. Home is the player whose screen it is.
class IUIGameplayScoresInterface {
public:
    virtual ~IUIGameplayScoresInterface() = default;
    virtual void ShowScores() = 0;
    virtual void HideScores() = 0;
    virtual void HideHosting() = 0;
    virtual void SetService(bool isHome) = 0;
    // At once.
    virtual void SetupScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    // With all the room that a point won by the player or by his opponent deserves.
    virtual void SetupHomeScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void SetupOpponentScore(const std::string& homeScore, const std::string& visitorScore) = 0;
    virtual void HideChangeScoreView() = 0;
};

// The screen that lies over the court during a match.
class IUIGameplayViewController : public IUIGameplayMessageInterface, public IUIGameplayScoresInterface {
public:
    virtual Marrowvale::UI::View& View() const = 0;
    virtual void SetupForfeitButton(std::function<void()> forfeitCallback) = 0;
    // Of the player with this id in the match.
    virtual void ShowEmoji(int32_t publicId, const std::string& emojiId, int32_t playerScore,
                           int32_t opponentScore) = 0;
    virtual void ShowSpeech(int32_t publicId, const std::string& emojiId, int32_t playerScore,
                            int32_t opponentScore) = 0;
    virtual Platform::Camera& UICamera() const = 0;
    virtual Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView() const = 0;
    // The bars over the heads of the player and his opponent.
    virtual Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView3D() const = 0;
    virtual Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView3DOpponent() const = 0;
    virtual IUIGameplayScoresView& GetGameplayScoresView() const = 0;
    virtual Platform::SceneObject& GetBarTransform() const = 0;
    virtual Platform::SceneObject& GetOpponentBarTransform() const = 0;
};

// The screen of practice, where a coach speaks.
class IUIGameplayBasicViewController {
public:
    virtual ~IUIGameplayBasicViewController() = default;
    virtual Marrowvale::UI::View& View() const = 0;
    virtual void ShowSpeech(const std::string& speechContent) = 0;
    virtual Platform::Camera& UICamera() const = 0;
};
