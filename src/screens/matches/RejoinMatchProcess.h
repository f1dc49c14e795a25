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

// Takes a player back into a match that still runs on its server, after his game has ended or lost its back-end.
class RejoinMatchProcess final {
public:
    using ConnectionError = std::function<void(const std::string& reason, const std::string& message)>;

    // As long as somebody keeps one, nobody is led back: the player is in his match, or on another way there.
    using OwnWay = std::shared_ptr<const void>;
    [[nodiscard]] OwnWay TakeOwnWay();
    bool IsEnabled() const { return ownWay.expired(); }
    // Nor into a match whose end he has seen: the back-end may not have heard of it yet.
    void NoteEnd(const std::string& matchId) { endedMatch = matchId; }
    bool LeadsTo(const Metagame::RejoinMatchInfo& match) const { return IsEnabled() && match.MatchId != endedMatch; }

    // Completes once it is on its way to the match's server, which may still fail. The screens outlive it.
    void RejoinProcess(UIViewControllerFactory& screens, const Metagame::RejoinMatchInfo& match,
                       std::function<void()> completion, ConnectionError connectionError);
    // Drops the connection of one that is under way; its callbacks are not called any more.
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
    // Who measures reads the reason in place of the code.
    void GiveUp(const std::string& code, const std::string& message, const std::string& reason = "");

    std::weak_ptr<const void> ownWay;
    std::string endedMatch;
    std::optional<Attempt> attempt;
};

}  // namespace Marrowvale
