#include "backend/topics/events/Bullseye.h"

#include <algorithm>

#include "backend/players/Prizes.h"
#include "backend/topics/matches/Matches.h"
#include "core/util/SimpleJson.h"
#include "model/events/Bullseye.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Metagame::BullseyeRewards;
using Utils::Get;

namespace {

const std::vector<BullseyeRewards>& RewardsOf(const BullseyeConfig& event, size_t mode) {
    static const std::vector<BullseyeRewards> none;
    return mode < event.modes.size() ? event.modes[mode].Rewards : none;
}

bool Contains(const std::vector<int32_t>& list, int32_t value) { return std::ranges::find(list, value) != list.end(); }

// Returns the index of the best reward that this score reaches and that isn't in `won` yet. Returns -1 if there is
// none.
int32_t BestReward(const std::vector<BullseyeRewards>& rewards, int32_t score, const std::vector<int32_t>& won) {
    int32_t best = -1;
    for (int32_t index = 0; std::cmp_less(index, rewards.size()); ++index) {
        const int32_t wanted = rewards[static_cast<size_t>(index)].Score;
        if (wanted <= score && !Contains(won, wanted)) best = index;
    }
    return best;
}

}  // namespace

Bullseye::Bullseye(const Services& services) : services(services) {
    Routes& routes = services.routes;
    routes.Serve("metagame.eventsHandler.getPlayerBullseye", this, &Bullseye::Get);
    routes.Serve("metagame.eventsHandler.activateBullseye", this, &Bullseye::Activate);
    routes.Serve("metagame.eventsHandler.bullseyePlay", this, &Bullseye::Play);
    routes.Change("metagame.eventsHandler.bullseyeClaimReward", this, &Bullseye::Claim);
    routes.Serve("metagame.eventsHandler.bullseyeMatchStillAlive", this, &Bullseye::IsMatchAlive);
    services.matches.settleBullseye = [this](Player& player, const MatchRecord& match, int32_t score,
                                             protos::BullseyeMatchEndedResult& result) {
        return SettleMatch(player, match, score, result);
    };
    services.matches.takeTicket = [this](const MatchRecord& match, int32_t sign) { TakeTicket(match, sign); };
    services.matches.grantMissedPrizes = [this](Player& player) { GrantMissedPrizes(player); };
}

Bullseye::Note Bullseye::RecallLatest(const std::string& publicId) const {
    Note note = services.players.Recall<Note>(publicId);
    if (!note.won.empty()) return note;
    // Older versions of the back-end don't store which rewards the player has won. Two kinds are certain: the claimed
    // ones, and the best one that the high score reaches.
    note.won = note.claimed;
    const auto today = services.configs.Today();
    const std::vector<BullseyeRewards>& rewards = RewardsOf(today->bullseye, 0);
    const int32_t best = BestReward(rewards, note.highscore, {});
    if (best >= 0 && !Contains(note.won, rewards[static_cast<size_t>(best)].Score))
        note.won.push_back(rewards[static_cast<size_t>(best)].Score);
    return note;
}

Bullseye::Note Bullseye::Recall(const Player& player) const {
    Note note = RecallLatest(player.publicId);
    const auto today = services.configs.Today();
    const Metagame::BullseyeInfo& event = today->bullseye.info;
    if (note.id != event.Id) {
        note = {};
        note.id = event.Id;
        note.ticketsFree = event.TicketsFree;
    }
    return note;
}

object Bullseye::Describe(const Player& player, const Note& note) const {
    const auto today = services.configs.Today();
    object event = today->bullseye.json;
    event["active"] = note.active;
    event["tickets"] = player.bullseyeTickets;
    event["ticketsFree"] = note.ticketsFree;
    event["matches"] = note.matches;
    event["highscore"] = note.highscore;
    for (auto& mode : event["gameMode"].as_array()) {
        for (auto& element : mode.at("reward").as_array()) {
            object& reward = element.as_object();
            const auto score = Utils::GetWithDefault(reward, "score", 0);
            reward["state"] = Contains(note.claimed, score) ? BullseyeRewards::StateClaim
                              : note.highscore >= score     ? BullseyeRewards::StateUnlocked
                                                            : BullseyeRewards::StateLocked;
        }
    }
    return event;
}

// If the event is disabled, replies with null instead of an error, because older versions of the client send this
// request anyway.
Reply Bullseye::Get(const Player& player, const Body&) {
    if (!services.configs.Today()->remote.EnableBullseye) return object{{"bullseye", nullptr}};
    return object{{"bullseye", Describe(player, Recall(player))}};
}

Reply Bullseye::Activate(const Player& player, const Body&) {
    const auto today = services.configs.Today();
    const Metagame::BullseyeInfo& event = today->bullseye.info;
    const int64_t now = Marrowvale::ToEpoch(services.Now());
    if (!today->remote.EnableBullseye || !player.tours.contains(today->EventsConfig.MinBullseyeTourId) ||
        now < event.OpenTime || now >= event.CloseTime) {
        return {Codes::Conflict, "The event is not open"};
    }
    Note note = Recall(player);
    note.active = true;
    services.players.Remember(player.publicId, note);
    return object{{"bullseye", Describe(player, note)}};
}

Reply Bullseye::Play(const Player& caller, const Body&) {
    Player player = caller;
    if (const auto answer = Matches::AnswerWithMatch(services, player, MatchKind::Bullseye)) return *answer;
    if (Reply refusal = Matches::RefuseSearch(services, player); !refusal.IsSuccess()) return refusal;
    const auto today = services.configs.Today();
    const Metagame::BullseyeInfo& event = today->bullseye.info;
    const int64_t now = Marrowvale::ToEpoch(services.Now());
    const Note note = Recall(player);
    const bool isOpen = today->remote.EnableBullseye && now >= event.OpenTime &&
                        (now < event.CloseTime || (now < event.EndTime && player.bullseyeTickets > 0));
    if (!note.active || !isOpen) return {Codes::Conflict, "The event is not open"};
    if (note.ticketsFree + player.bullseyeTickets == 0) return {Codes::Conflict, "The player has no ticket"};
    services.matchmaker.Start(
        {.kind = MatchKind::Bullseye, .teamA = Matches::ContestantOf(services, player), .teamB = {}, .event = note.id});
    return {};
}

// Takes a ticket for the match, or gives it back if `sign` is -1. Free tickets are used first, and expire with their
// event.
void Bullseye::TakeTicket(const MatchRecord& match, int32_t sign) {
    const std::string& publicId = match.playerA;
    Note note = RecallLatest(publicId);
    const bool isSameEvent = note.id == match.event;
    if (sign > 0) note.isPlayingFree = isSameEvent && note.ticketsFree > 0;
    if (isSameEvent && note.isPlayingFree) {
        note.ticketsFree -= sign;
    } else {
        services.database.Run("UPDATE players SET bullseyeTickets = bullseyeTickets - ? WHERE publicId = ?", sign,
                              publicId);
    }
    services.players.Remember(publicId, note);
    // Notify the game only if a ticket is returned. When a match begins, the game itself subtracts the ticket.
    const std::optional<Player> player = sign < 0 ? services.players.FindByPublicId(publicId) : std::nullopt;
    if (!player) return;
    // Don't use the note's free tickets, because a new event may have begun since the match.
    const object update = {{"tickets", player->bullseyeTickets}, {"ticketsFree", Recall(*player).ticketsFree}};
    services.sessions.Push(publicId, "bullseye.dataupdate", {{"bullseyeupdate", update}});
}

Reply Bullseye::Claim(Player& player, const Body& body) {
    const auto mode = Utils::Get<int32_t>(body, "gameMode"), index = Utils::Get<int32_t>(body, "rewardIndex");
    const auto today = services.configs.Today();
    const std::vector<BullseyeRewards>& rewards = RewardsOf(today->bullseye, static_cast<size_t>(mode));
    // The event may have ended since the player saw the reward.
    Note note = RecallLatest(player.publicId);
    if (index < 0 || std::cmp_greater_equal(index, rewards.size()) ||
        !Contains(note.won, rewards[static_cast<size_t>(index)].Score)) {
        return {Codes::Conflict, "No match has won this reward"};
    }
    const BullseyeRewards& reward = rewards[static_cast<size_t>(index)];
    if (Contains(note.claimed, reward.Score)) return Codes::AlreadyClaimed;
    note.claimed.push_back(reward.Score);
    services.players.Remember(player.publicId, note);
    return object{
        {"reward", Grant(player, Prize::Of(reward), *today)},
        {"bullseyeupdate",
         object{{"reward",
                 object{{"gameMode", mode}, {"rewardIndex", index}, {"rewardState", BullseyeRewards::StateClaim}}}}}};
}

// Clients claim a reward as soon as they show the result. If the player closes the game before that, nobody claims it.
void Bullseye::GrantMissedPrizes(Player& player) {
    Note note = RecallLatest(player.publicId);
    const auto today = services.configs.Today();
    for (const BullseyeRewards& reward : RewardsOf(today->bullseye, 0)) {
        if (!Contains(note.won, reward.Score) || Contains(note.claimed, reward.Score)) continue;
        Grant(player, Prize::Of(reward), *today);
        note.claimed.push_back(reward.Score);
        services.players.Save(player);
        services.players.Remember(player.publicId, note);
    }
}

Reply Bullseye::IsMatchAlive(const Player& player, const Body&) {
    const auto match = services.matches.FindRunning(player.publicId);
    return object{{"matchfound", match && match->kind == MatchKind::Bullseye}};
}

bool Bullseye::SettleMatch(Player& player, const MatchRecord& match, int32_t score,
                           protos::BullseyeMatchEndedResult& result) {
    Note note = Recall(player);
    if (match.event != note.id) return false;  // the match belongs to an earlier event, so its score doesn't count
    const auto today = services.configs.Today();
    const std::vector<BullseyeRewards>& rewards = RewardsOf(today->bullseye, 0);
    const int32_t best = BestReward(rewards, score, note.won);
    if (best >= 0) note.won.push_back(rewards[static_cast<size_t>(best)].Score);
    array unlocked;
    for (int32_t index = 0; std::cmp_less(index, rewards.size()); ++index) {
        const int32_t wanted = rewards[static_cast<size_t>(index)].Score;
        if (wanted <= score && wanted > note.highscore) unlocked.push_back(index);
    }
    ++note.matches;
    note.highscore = std::max(note.highscore, score);
    services.players.Remember(player.publicId, note);
    result.set_rewardindex(best);

    object update = {{"matches", note.matches},
                     {"highscore", note.highscore},
                     {"tickets", player.bullseyeTickets},
                     {"ticketsFree", note.ticketsFree}};
    services.sessions.Push(player.publicId, "bullseye.dataupdate", {{"bullseyeupdate", update}});
    for (const auto& index : unlocked) {
        update["reward"] =
            object{{"gameMode", 0}, {"rewardIndex", index}, {"rewardState", BullseyeRewards::StateUnlocked}};
        services.sessions.Push(player.publicId, "bullseye.dataupdate", {{"bullseyeupdate", update}});
    }
    return true;
}

}  // namespace Backend
