#pragma once

#include "court/match/replays/ReplayRequests.h"
#include "match/replay/ReplayInfo.h"
#include "metagame/clients/matches/ReplayClient.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Shows replays by their ids: downloads the replay, opens its arena and replaces the current screens with the match.
class ReplayPlayerUtil final : public Utils::IReplayPlayer {
public:
    explicit ReplayPlayerUtil(UIViewControllerFactory& screens);

    void PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) override;
    // Shows one of the player's own matches, from the player's side.
    void PlayOwnMatch(const std::string& replayUrl);

private:
    using Replay = std::shared_ptr<const Gameplay::ReplayInfo>;
    using Turn = Utils::IRequestReplayHandler::Turn;

    void Fetch(const std::string& url, std::function<void(const Replay&)> onFetched, std::function<void()> fail);
    // Shows the match from the watched player's side. The arena is flipped if this player was on the far side.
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
