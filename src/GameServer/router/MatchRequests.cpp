#include "GameServer/router/MatchRequests.h"

#include <stdexcept>

#include "GameServer/tennis-protos/PitayaCodes.h"
#include "GameServer/tennis-protos/create_match.pb.h"
#include "core/logging/Logger.h"
#include "net/messages/BullseyeMessages.h"
#include "platform/data/DataError.h"

namespace Server {

namespace {

MatchKind KindOf(std::string_view request) {
    if (request == "createMatch" || request == "createBotMatch") return MatchKind::Tour;
    if (request == "createTournamentMatch" || request == "createTournamentBotMatch") return MatchKind::Tournament;
    if (request == "createFriendMatch") return MatchKind::Friend;
    throw std::invalid_argument("There is no request " + std::string(request));
}

BullseyeCreateMatchArg BullseyeMatchOf(const protos::CreateMatchArg& arguments) {
    if (arguments.teama().empty()) throw BadMatchRequest("There is no player");
    const protos::TeamPlayer& player = arguments.teama(0);
    BullseyeCreateMatchArg match{player.accesstoken(), arguments.matchid(), arguments.roomindex(), player.privateid(), {}};
    for (const protos::TeamPlayerItem& item : player.items()) match.PlayerDeck.push_back(item.id());
    return match;
}

}  // namespace

protos::CreateMatchResponse AnswerMatchRequest(std::string_view request, const protos::CreateMatchArg& arguments,
                                               MatchRouter& router, const ServerMatchmakingDataManager& matchmaking) {
    protos::CreateMatchResponse failure;
    try {
        if (request == "createBullseyeMatch") return router.ReceivedCreateBullseyeMatch(BullseyeMatchOf(arguments));
        const MatchKind kind = KindOf(request);
        return router.ReceivedCreateMatch(kind, matchmaking.CreateMatchmakingData(arguments));
    } catch (const BadMatchRequest& error) {
        Logger::LogError(error, "Match {matchId} cannot be", arguments.matchid());
        failure.set_code(PitayaCodes::BadRequest);
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "Match {matchId} could not be created", arguments.matchid());
        failure.set_code(PitayaCodes::Internal);
    }
    return failure;
}

}  // namespace Server
