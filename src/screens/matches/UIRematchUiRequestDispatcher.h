#pragma once

#include <functional>
#include <map>
#include <string>

namespace Marrowvale {

// Shows speech balloons above the two players of a finished match when they ask for a rematch or decline it. Answers
// that arrive before the end screen is visible are shown later.
class UIRematchUiRequestDispatcher {
public:
    enum class Answer { None, Request, Denial };
    using ShowBalloon = std::function<void(bool isPlayer, Answer answer)>;

    UIRematchUiRequestDispatcher(std::string playerId, const std::string& opponentId, ShowBalloon show)
        : playerId(std::move(playerId)), states{{this->playerId, {}}, {opponentId, {}}}, show(std::move(show)) {}

    void SetCanRequest() { canRequest = true; }
    void DispatchAll() {
        for (const auto& [id, state] : states) Dispatch(id);
    }

    // Shows that a player asks for a rematch. Ignores everyone except the two players of the match.
    void RequestAccepted(const std::string& publicId) { Note(publicId, &PlayerRematchState::Accepted); }
    // Shows that a player has left, which declines the rematch. If the player asked for a rematch before, their balloon
    // stays as it is.
    void RequestDisconnectedFromGameplayServer(const std::string& publicId) {
        const auto state = states.find(publicId);
        if (state != states.end() && !state->second.Accepted)
            Note(publicId, &PlayerRematchState::DisconnectedFromGameplayServer);
    }
    void RequestCancel(const std::string& publicId) { Note(publicId, &PlayerRematchState::Cancelled); }

private:
    struct PlayerRematchState {
        bool Accepted = false, DisconnectedFromGameplayServer = false, Cancelled = false;
    };

    void Note(const std::string& publicId, bool PlayerRematchState::* event) {
        const auto state = states.find(publicId);
        if (state == states.end() || std::exchange(state->second.*event, true)) return;
        Dispatch(publicId);
    }
    void Dispatch(const std::string& publicId) {
        if (!canRequest) return;
        const bool isPlayer = publicId == playerId;
        const PlayerRematchState& state = states.at(publicId);
        if (state.Cancelled && !isPlayer) return show(isPlayer, Answer::Denial);
        if (state.Accepted) return show(isPlayer, Answer::Request);
        if (state.DisconnectedFromGameplayServer && !isPlayer) show(isPlayer, Answer::Denial);
    }

    const std::string playerId;
    std::map<std::string, PlayerRematchState> states;
    const ShowBalloon show;
    bool canRequest = false;
};

}  // namespace Marrowvale
