#pragma once

#include "match/data/MatchData.h"
#include "server/matchend/IMatchServerEndMatchHandler.h"
#include "server/matchend/IReplayUploader.h"

namespace Gameplay {

// Keeps the replay, and tells nobody a result: for matches that no back-end hears of.
class EmptyMatchServerEndHandler : public IMatchServerEndMatchHandler {
public:
    // The uploader must outlive it.
    explicit EmptyMatchServerEndHandler(Server::IReplayUploader& uploader) : uploader(uploader) {}

    std::string UploadReplay(const std::string& matchId, const ReplayInfo& replay) override;
    Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                    const std::map<Team, int32_t>& scores) override;

private:
    Server::IReplayUploader& uploader;
};

// Tells the players what the back-end made of the match.
class OnlineMatchServerEndHandler final : public EmptyMatchServerEndHandler {
public:
    OnlineMatchServerEndHandler(const Metagame::ServerMatchData& match, Server::IReplayUploader& uploader)
        : EmptyMatchServerEndHandler(uploader), match(match) {}

    // Throws a DataError when the answer lacks a player.
    Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                    const std::map<Team, int32_t>& scores) override;

private:
    const Metagame::ServerMatchData match;
};

// Keeps nothing and tells nothing.
class NullOnlineMatchServerEndHandler final : public IMatchServerEndMatchHandler {
public:
    std::string UploadReplay(const std::string& matchId, const ReplayInfo& replay) override;
    Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                    const std::map<Team, int32_t>& scores) override;
};

// The name of a match's replay file. Throws a DataError for a match id from which no file name can be made.
std::string ReplayFileName(const std::string& matchId, const char* suffix = "");

}  // namespace Gameplay
