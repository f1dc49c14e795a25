#pragma once

#include "match/data/MatchData.h"
#include "server/matchend/IMatchServerEndMatchHandler.h"
#include "server/matchend/IReplayUploader.h"

namespace Gameplay {

// Stores the replay, but sends the players an empty result. Used for matches that aren't reported to a back-end.
class EmptyMatchServerEndHandler : public IMatchServerEndMatchHandler {
public:
    // The uploader must outlive this object.
    explicit EmptyMatchServerEndHandler(Server::IReplayUploader& uploader) : uploader(uploader) {}

    std::string UploadReplay(const std::string& matchId, const ReplayInfo& replay) override;
    Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                    const std::map<Team, int32_t>& scores) override;

private:
    Server::IReplayUploader& uploader;
};

// Gives the players the result that the back-end has calculated.
class OnlineMatchServerEndHandler final : public EmptyMatchServerEndHandler {
public:
    OnlineMatchServerEndHandler(const Metagame::ServerMatchData& match, Server::IReplayUploader& uploader)
        : EmptyMatchServerEndHandler(uploader), match(match) {}

    // Throws a DataError if a player is missing in the back-end's answer.
    Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                    const std::map<Team, int32_t>& scores) override;

private:
    const Metagame::ServerMatchData match;
};

// Stores no replay and gives the players no result.
class NullOnlineMatchServerEndHandler final : public IMatchServerEndMatchHandler {
public:
    std::string UploadReplay(const std::string& matchId, const ReplayInfo& replay) override;
    Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                    const std::map<Team, int32_t>& scores) override;
};

// Returns the name of a match's replay file. Throws a DataError if the match id can't be part of a file name.
std::string ReplayFileName(const std::string& matchId, const char* suffix = "");

}  // namespace Gameplay
