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

// Takes players back into a match that is still running on its server, after their game has ended or lost the back-end.
class RejoinMatchProcess final {
public:
    using ConnectionError = std::function<void(const std::string& reason, const std::string& message)>;

    // While anyone holds one, the player isn't led back into a match: they are in one, or on another way into it.
    using OwnWay = std::shared_ptr<const void>;
    [[nodiscard]] OwnWay TakeOwnWay();
    bool IsEnabled() const { return ownWay.expired(); }
    // Remembers a match that the player has seen the end of, so that they aren't led back into it. The back-end may not
    // know yet that it's over.
    void NoteEnd(const std::string& matchId) { endedMatch = matchId; }
    bool LeadsTo(const Metagame::RejoinMatchInfo& match) const { return IsEnabled() && match.MatchId != endedMatch; }

    // Calls completion once the player is on the way to the match server, which may still fail. The screens must
    // outlive this object.
    void RejoinProcess(UIViewControllerFactory& screens, const Metagame::RejoinMatchInfo& match,
                       std::function<void()> completion, ConnectionError connectionError);
    // Cancels a running attempt: drops its connection and never calls its callbacks.
    void Cancel() { attempt.reset(); }

private:
    struct Attempt {
        UIViewControllerFactory& screens;
        const Metagame::RejoinMatchInfo info;
        const Metagame::UITourInfoHolder tour;
        const std::function<void()> completion;
        const ConnectionError connectionError;
        const UI::Loading loading;
        UIMainHubPresentRequestPool::Lead lead;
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
    // Analytics get the reason, if there is one, instead of the code.
    void GiveUp(const std::string& code, const std::string& message, const std::string& reason = "");

    std::weak_ptr<const void> ownWay;
    std::string endedMatch;
    std::optional<Attempt> attempt;
};

}  // namespace Marrowvale
