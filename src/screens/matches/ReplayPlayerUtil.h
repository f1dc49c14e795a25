#pragma once

#include "court/match/replays/ReplayRequests.h"
#include "match/replay/ReplayInfo.h"
#include "metagame/clients/matches/ReplayClient.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Downloads and shows replays. Opens the replay's arena and replaces the current screens with the match.
class ReplayPlayerUtil final : public Utils::IReplayPlayer {
public:
    explicit ReplayPlayerUtil(UIViewControllerFactory& screens);

    void PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) override;
    // Shows a replay of one of the player's own matches, from the player's side of the court.
    void PlayOwnMatch(const std::string& replayUrl);

private:
    using Replay = std::shared_ptr<const Gameplay::ReplayInfo>;
    using Turn = Utils::IRequestReplayHandler::Turn;

    void Fetch(const std::string& url, std::function<void(const Replay&)> onFetched, std::function<void()> fail);
    // Shows the replay from the watched player's side of the court. The arena is turned around if this player was on
    // the far side.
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
