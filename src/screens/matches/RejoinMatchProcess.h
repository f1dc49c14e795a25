#pragma once

#include "metagame/caches/matches/RejoinMatchInfo.h"
#include "metagame/clients/matches/FoundMatch.h"
#include "model/matches/TourConfig.h"
#include "platform/scene/WhileAlive.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "ui/wireframe/Loading.h"

namespace Platform {
class Scene;
}
namespace Server {
struct PrepareMatchMessage;
}

namespace Marrowvale {

// Takes players back into a match that is still running on the match server. This happens after the game was closed or
// has lost its connection to the back-end.
class RejoinMatchProcess final {
public:
    using ConnectionError = std::function<void(const std::string& reason, const std::string& message)>;

    // Held by code that shows a match or is taking the player into one. While anyone holds this token, the game doesn't
    // send the player back into an unfinished match.
    using OwnWay = std::shared_ptr<const void>;
    [[nodiscard]] OwnWay TakeOwnWay();
    bool IsEnabled() const { return ownWay.expired(); }
    // Remembers that the player has seen the end of this match, so that they aren't sent back into it. The back-end
    // might still report the match as running.
    void NoteEnd(const std::string& matchId) { endedMatch = matchId; }
    bool LeadsTo(const Metagame::RejoinMatchInfo& match) const { return IsEnabled() && match.MatchId != endedMatch; }

    // Takes the player back into the match. Calls completion once the client has started to connect to the match server
    // or, for a Bullseye match, once the player has joined the match. Calls connectionError if the attempt fails, which
    // can happen even after completion was called. `screens` must outlive this object.
    void RejoinProcess(UIViewControllerFactory& screens, const Metagame::RejoinMatchInfo& match,
                       std::function<void()> completion, ConnectionError connectionError);
    // Cancels a running attempt to rejoin: closes its connection and never calls its callbacks.
    void Cancel() { attempt.reset(); }

private:
    struct Attempt {
        UIViewControllerFactory& screens;
        const Metagame::RejoinMatchInfo info;
        const Metagame::UITourInfoHolder tour;
        const std::function<void()> completion;
        const ConnectionError connectionError;
        const UI::Loading loading;
        UIMainHubPresentRequestPool::PopupHold popupHold;
        Metagame::FoundMatch found = {};
        Platform::Tracked life = {};

        const ScreenServices& Services() const { return screens.services; }
        const std::string& PublicId() const;
    };
    auto WhileTrying(auto callback) { return Platform::WhileAlive(&attempt->life, std::move(callback)); }
    void RejoinMatch();
    void RejoinBullseye();
    void JoinBullseye();
    void Connect(Platform::Scene& arena);
    void OnPrepared(const Server::PrepareMatchMessage& message);
    // Ends the attempt with an error. The analytics record the reason or, if it's empty, the code.
    void GiveUp(const std::string& code, const std::string& message, const std::string& reason = "");

    std::weak_ptr<const void> ownWay;
    std::string endedMatch;
    std::optional<Attempt> attempt;
};

}  // namespace Marrowvale
