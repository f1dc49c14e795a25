/*
 * Forwards the calls made on the message and score components to the HUD behind their Interface
 * pointer. AddMatchHud() puts both components on one entity and points them at the same screen, so
 * the callers needn't know the screen's class. The methods keep no state and don't check
 * Interface, so it must be set before the first call.
 */
#include "court/hud/IUIGameplayViewController.h"
#include "ecs/generated/components/hud.h"

namespace Gameplay {

void ECSGameplayMessageVisualComponent::Show2ndServeMessage(bool fromPlayer) const {
    Interface->Show2ndServeMessage(fromPlayer);
}
void ECSGameplayMessageVisualComponent::ShowMatchPointMessage(bool fromPlayer) const {
    Interface->ShowMatchPointMessage(fromPlayer);
}
void ECSGameplayMessageVisualComponent::ShowDeuceMessage() const { Interface->ShowDeuceMessage(); }
// Passes on no banner, despite its name: it clears what is shown through HideHuds().
void ECSGameplayMessageVisualComponent::ServingMessage() const { Interface->HideHuds(); }

void ECSGameplayScoresVisualComponent::ShowScores() const { Interface->ShowScores(); }
void ECSGameplayScoresVisualComponent::HideScores() const { Interface->HideScores(); }
void ECSGameplayScoresVisualComponent::HideHosting() const { Interface->HideHosting(); }
void ECSGameplayScoresVisualComponent::SetService(bool isHome) const { Interface->SetService(isHome); }
// Both scores are passed on as text, home first, here and in the two calls that announce a point.
void ECSGameplayScoresVisualComponent::SetupScore(const std::string& homeScore, const std::string& visitorScore) const {
    Interface->SetupScore(homeScore, visitorScore);
}
void ECSGameplayScoresVisualComponent::SetupHomeScore(const std::string& homeScore,
                                                      const std::string& visitorScore) const {
    Interface->SetupHomeScore(homeScore, visitorScore);
}
void ECSGameplayScoresVisualComponent::SetupOpponentScore(const std::string& homeScore,
                                                          const std::string& visitorScore) const {
    Interface->SetupOpponentScore(homeScore, visitorScore);
}
void ECSGameplayScoresVisualComponent::HideScoreChangeView() const { Interface->HideChangeScoreView(); }

}  // namespace Gameplay
