#pragma once

#include <functional>
#include <map>
#include <string>

namespace Marrowvale {

// Shows how the two players of a finished match respond to a rematch, as speech balloons above their heads. Responses
// wait until the players can see them.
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

    // Ignores everyone except these two players.
    void RequestAccepted(const std::string& publicId) { Note(publicId, &PlayerRematchState::Accepted); }
    // A player who leaves after agreeing hasn't refused.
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
