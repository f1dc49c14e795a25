#pragma once

#include "court/match/replays/ReplayRequests.h"
#include "match/replay/ReplayInfo.h"
#include "metagame/clients/matches/ReplayClient.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Shows replays that somebody asks for by their ids: fetches one, opens its arena and puts the match in place of the
// screens that are there.
class ReplayPlayerUtil final : public Utils::IReplayPlayer {
public:
    explicit ReplayPlayerUtil(UIViewControllerFactory& screens);

    void PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) override;
    // One of the player's own matches, from his side.
    void PlayOwnMatch(const std::string& replayUrl);

private:
    using Replay = std::shared_ptr<const Gameplay::ReplayInfo>;
    using Turn = Utils::IRequestReplayHandler::Turn;

    void Fetch(const std::string& url, std::function<void(const Replay&)> onFetched, std::function<void()> fail);
    // From the side of the player who is watched. The arena is turned for whoever played on the far side.
    void PlayTour(const Replay& replay, const std::string& watchedId, std::function<void()> fail, const Turn& turn);
    void AwaitOutfits(const std::vector<std::string>& files, int waits, std::function<void()> then);
    void Open(const Gameplay::ReplayInfo& replay, const std::string& watchedId, const Turn& turn);
    void GiveUp(const std::string& error, const std::function<void()>& fail) const;
    void TellThatReplayIsInvalid(std::function<void()> afterwards) const;

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    const std::unique_ptr<Metagame::ReplayClient> client;
};

}  // namespace Marrowvale
