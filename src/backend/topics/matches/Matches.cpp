#include "backend/topics/matches/Matches.h"

#include <algorithm>

#include "core/net/UniqueIdUtil.h"
#include "core/util/SimpleJson.h"
#include "model/shop/Promotions.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Marrowvale::Defines::EMPTY_UUID;
using Metagame::TourConfig;
using Metagame::UITourInfoHolder;

namespace {

constexpr int32_t MostRematches = 2;
constexpr int32_t MostRematchNews = 4;  // a player may ask and cancel twice
constexpr int32_t HistoryLength = 25;
constexpr const char* RematchCancelled = "metagame.matchmakingHandler.rematchCancelled";
constexpr std::chrono::minutes OfferDuration{11};  // clients show ten minutes; the rest is for delays

// The reply if a search or a rematch can't be cancelled, because the match was already found. The code must not be
// NotFound. Otherwise, clients would stop waiting for the match, which might still be in preparation.
const Reply TooLate{Codes::Conflict, "The player already has a match"};

const std::string& OpponentOf(const MatchRecord& match, const std::string& publicId) {
    return match.playerA == publicId ? match.playerB : match.playerA;
}

// Returns the match's bot as a player, with the name, flag and trophies that the opponent has seen after the match.
Player BotOf(const MatchRecord& match) {
    for (const char* team : {"winnerTeam", "loserTeam"}) {
        for (const auto& member : Utils::GetWithDefault(match.history.as_object(), team, array())) {
            const object& seen = member.as_object();
            if (Utils::Get<std::string>(seen, "publicId") == EMPTY_UUID)
                return {.name = Utils::Get<std::string>(seen, "name"),
                        .regionFlag = Utils::Get<std::string>(seen, "regionFlag"),
                        .trophies = Utils::Get<int32_t>(seen, "trophies")};
        }
    }
    return {};
}

// Returns the player's stake for a match: the entry fee, or all their coins if they can't afford it.
Stake EntryOf(const Player& player, const UITourInfoHolder& tour) {
    return {.coins = std::clamp<int64_t>(player.softCurrency, 0, tour.EntryFee)};
}

// Returns the winner's prize. If two players meet, it depends on what both have paid, but is at least the winner's own
// stake. Against a bot, players win the full prize, even if they had no coins.
int32_t PrizeOf(const MatchRecord& match, const Stake& own, const UITourInfoHolder& tour) {
    const bool hasBot = match.playerA == EMPTY_UUID || match.playerB == EMPTY_UUID;
    if (hasBot || tour.EntryFee == 0) return tour.Prize;
    const int64_t share = (match.stakeA.coins + match.stakeB.coins) * tour.Prize / (2 * tour.EntryFee);
    return static_cast<int32_t>(std::max<int64_t>(share, own.coins));
}

object RefusalOf(const std::string& publicId) {
    return {{"code", Codes::OK}, {"payload", object{{"cancellerPublicId", publicId}}}};
}

bool HasStrings(const Player& player, const DailyConfigs& today) {
    return std::ranges::any_of(player.inventory.items, [&](const auto& item) {
        return item.second.CopiesOwned > 0 && today.IsString(item.first);
    });
}

}  // namespace

void CountMatch(Player& player, bool hasWon) {
    (hasWon ? player.numberOfWins : player.numberOfLosses) += 1;
    player.winStreak = hasWon ? player.winStreak + 1 : 0;
    player.maxWinStreak = std::max(player.maxWinStreak, player.winStreak);
}

void UseString(Player& player, const Side& side, const DailyConfigs& configs, protos::MatchEndedPlayer& outcome) {
    for (const auto& item : side.played.items()) {
        if (!configs.IsString(item.id()) || player.inventory.CopiesOf(item.id()) == 0) continue;
        player.inventory.Earn(item.id(), -1);
        player.inventory.Equip(*player.inventory.FindDeck(player.inventory.ActiveDeck().position), item.id(),
                               Metagame::ItemType::String);
        protos::MatchEndedPlayerItem& used = *outcome.add_items();
        used.set_id(item.id());
        used.set_quantity(player.inventory.CopiesOf(item.id()));
    }
}

Matches::Matches(const Services& services, Leagues& leagues, PassCards& passes)
    : services(services), leagues(leagues), passes(passes), rematchNews(MostRematchNews, std::chrono::minutes(10)) {
    Routes& routes = services.routes;
    routes.Serve("metagame.matchmakingHandler.findMatch", this, &Matches::FindMatch);
    routes.Serve("metagame.matchmakingHandler.cancelMatchmaking", this, &Matches::CancelMatchmaking);
    routes.Serve("metagame.matchmakingHandler.rematch", this, &Matches::AskForRematch);
    routes.Serve("metagame.matchmakingHandler.cancelRematch", this, &Matches::CancelRematch);
    routes.Serve("metagame.matchmakingHandler.getRoomsForPing", this, &Matches::GetRooms);
    routes.Serve("metagame.matchHandler.matchHistory", this, &Matches::GetHistory);
    services.matches.SettleBy(
        MatchKind::Tour,
        [this](Player& player, const Side& side, protos::MatchEndedPlayer& outcome) { Settle(player, side, outcome); });
}

Contestant Matches::ContestantOf(const Services& services, const Player& player, Stake stake) {
    const auto session = services.sessions.Find(player.publicId);
    return {player, session ? session->accessToken : "", "", stake};
}

std::optional<Reply> Matches::AnswerWithMatch(const Services& services, Player& player, MatchKind wanted) {
    const auto match = services.matches.FindRunning(player.publicId);
    services.players.ReloadBalance(player);  // FindRunning may have cancelled a match and returned the stake
    if (!match) return std::nullopt;
    if (!Matchmaker::AreToldAlike(match->kind, wanted))
        return Reply(Codes::TemporaryRedirect, "The player has a match of another kind");
    // If there is no invitation yet, the match is still being created. The player is notified once it's ready.
    const object invitation = services.matches.InvitationTo(match->matchId);
    if (!invitation.empty()) services.matchmaker.Tell(player.publicId, match->kind, invitation);
    return Reply(object{{"estimatedTime", 0.0}});
}

Reply Matches::RefuseSearch(const Services& services, const Player& player) {
    const auto pause =
        std::chrono::ceil<std::chrono::seconds>(services.absences.PauseOf(player.publicId, services.Now()));
    if (pause.count() == 0) return {};
    return {Codes::TooManyRequests, "The player has missed matches and must wait", {{"secondsToWait", pause.count()}}};
}

Reply Matches::RefuseMatchWith(const Services& services, const Player& player) {
    if (RefuseSearch(services, player).IsSuccess()) return {};
    return {Codes::TooManyRequests, "The other player has missed matches and must wait"};
}

Reply Matches::FindMatch(const Player& caller, const Body& body) {
    Player player = caller;
    if (const auto answer = AnswerWithMatch(services, player, MatchKind::Tour)) return *answer;
    if (Reply refusal = RefuseSearch(services, player); !refusal.IsSuccess()) return refusal;
    const UITourInfoHolder tour =
        services.configs.FindTour(Utils::GetWithDefault(body, "tour", TourConfig::kFirstNonPracticeTour));
    const TourProgress* progress = player.tours.Find(tour.TourId);
    if (!progress || progress->relocked) return {Codes::Conflict, "The player has not unlocked the tour"};
    services.matchmaker.Find(
        {.teamA = ContestantOf(services, player, EntryOf(player, tour)), .teamB = {}, .tourId = tour.TourId});
    return object{
        {"estimatedTime", std::chrono::duration<double>(services.matchmaker.PatienceOf(player.publicId)).count()}};
}

Reply Matches::CancelMatchmaking(const Player& player, const Body&) {
    if (services.matchmaker.Cancel(player.publicId)) return {};
    return HasFoundMatch(player) ? TooLate : Reply(Codes::NotFound);
}

bool Matches::HasFoundMatch(const Player& player) const {
    const auto match = services.matches.FindRunning(player.publicId);
    return match && match->kind != MatchKind::Bullseye;
}

std::string Matches::WhyNoRematch(const MatchRecord& match, const Player& player) const {
    if (match.kind == MatchKind::Friend) return {};
    if (match.kind != MatchKind::Tour) return "Events have no rematches";
    if (match.rematchCount >= MostRematches) return "The limit for rematches is reached";
    if (match.hasForfeited) return "A player has given up the last match";
    if (!HasStrings(player, *services.configs.Today())) return "The player has no strings";
    if (!player.CanPay(services.configs.FindTour(match.tourId).EntryFee, 0))
        return "The player cannot afford the entry fee";
    return {};
}

Reply Matches::AskForRematch(const Player& caller, const Body&) {
    Player player = caller;
    if (const auto answer = AnswerWithMatch(services, player, MatchKind::Tour)) return *answer;
    const auto latest = services.matches.FindEnded(player.publicId, 1);
    if (latest.empty()) return {Codes::NotFound, "The player has not played a match yet"};
    const MatchRecord& match = latest.front();
    if (const std::string reason = WhyNoRematch(match, player); !reason.empty()) return {Codes::Conflict, reason};
    if (Reply refusal = RefuseSearch(services, player); !refusal.IsSuccess()) return refusal;

    const auto contestant = [&](const Player& one) {
        const bool isFree = match.kind == MatchKind::Friend;
        return ContestantOf(services, one, isFree ? Stake() : EntryOf(one, services.configs.FindTour(match.tourId)));
    };
    MatchOrder order{.kind = match.kind,
                     .teamA = contestant(player),
                     .teamB = {},
                     .tourId = match.tourId,
                     .rematchCount = match.rematchCount + 1};
    const std::string& opponentId = OpponentOf(match, player.publicId);
    if (opponentId == EMPTY_UUID) {
        // Bots always accept a rematch.
        order.teamB.player = BotOf(match);
        services.sessions.Push(player.publicId, "metagame.matchmakingHandler.rematchAccepted", {{"code", Codes::OK}});
        services.matchmaker.Start(services.matchmaker.AgainstBot(std::move(order)));
        return {};
    }
    const auto opponent = services.players.FindByPublicId(opponentId);
    if (!opponent) return Codes::NotFound;
    if (services.matches.FindRunning(opponentId)) return {Codes::Conflict, "The opponent already has another match"};
    if (Reply refusal = RefuseMatchWith(services, *opponent); !refusal.IsSuccess()) return refusal;
    if (!services.sessions.Find(opponentId)) {
        // The opponent has lost the connection. Their game has therefore removed the rematch button, so they can't
        // accept any more. Tell the player that the rematch is cancelled.
        services.sessions.Push(player.publicId, RematchCancelled, RefusalOf(opponentId));
        return {};
    }
    // Most players never cancel their request for a rematch. So forget the requests for all matches whose players have
    // disconnected.
    std::erase_if(rematches, [](const auto& entry) {
        return std::ranges::all_of(entry.second, [](const auto& one) { return one.second.expired(); });
    });
    auto& wanting = rematches[match.matchId];
    wanting[player.publicId] = services.sessions.Find(player.publicId);
    TellOpponent(match, player, "metagame.matchmakingHandler.rematchAccepted", {{"code", Codes::OK}});
    const auto waiting = wanting[opponentId].lock();
    if (!waiting || waiting != services.sessions.Find(opponentId)) return {};
    rematches.erase(match.matchId);
    order.teamB = contestant(*opponent);
    services.matchmaker.Start(order);
    return {};
}

Reply Matches::CancelRematch(const Player& player, const Body&) {
    if (HasFoundMatch(player)) return TooLate;
    const auto latest = services.matches.FindEnded(player.publicId, 1);
    if (latest.empty()) return Codes::NotFound;
    rematches.erase(latest.front().matchId);
    TellOpponent(latest.front(), player, RematchCancelled, RefusalOf(player.publicId));
    return {};
}

void Matches::TellOpponent(const MatchRecord& match, const Player& player, const char* route, object news) {
    if (rematchNews.Take(player.publicId + match.matchId, services.Now()))
        services.sessions.Push(OpponentOf(match, player.publicId), route, std::move(news));
}

Reply Matches::GetRooms(const Player&, const Body&) {
    return object{{"ips", object{{"local", array{services.address}}}}};
}

Reply Matches::GetHistory(const Player& player, const Body&) {
    Reply reply;
    reply.text = "{\"matchHistory\":" + services.matches.HistoryOf(player.publicId, HistoryLength) + "}";
    return reply;
}

void Matches::Settle(Player& player, const Side& side, protos::MatchEndedPlayer& outcome) {
    const auto today = services.configs.Today();
    if (!side.isBot) CountMatch(player, side.hasWon);
    const UITourInfoHolder tour = services.configs.FindTour(side.played.tourid());
    // If the loser has given up before the first point, the winner only gets the stake back. Otherwise, two players
    // could take turns in letting each other win.
    const bool isGift = side.match.hasForfeited && side.points + side.opponentPoints == 0;
    const bool isTourGone = tour.TourId.empty();  // removed from the game more than a day ago, or before a restart
    if (isTourGone || !side.isFair || (isGift && side.hasWon)) {
        player.softCurrency += side.stake.coins;
        return;
    }
    const int32_t room = std::max(tour.WinTrophiesLimit - player.trophies, 0);
    const int32_t trophies =
        side.hasWon ? std::min(tour.WinTrophies, room) : -std::min(tour.LossTrophies, player.trophies);
    player.trophies += trophies;
    player.maxTrophies = std::max(player.maxTrophies, player.trophies);
    const int32_t prize = side.hasWon ? PrizeOf(side.match, side.stake, tour) : 0;
    player.softCurrency += prize;
    if (side.isBot) return;

    // For the rankings, count only what the player has gained, without their own stake. The result that the player sees
    // shows the same amount.
    if (side.hasWon) leagues.Earn(player, std::max(prize - static_cast<int32_t>(side.stake.coins), 0));
    TourProgress& progress = player.tours[tour.TourId];
    progress.trophies = std::max(progress.trophies + trophies, 0);
    progress.losses = side.hasWon ? 0 : progress.losses + 1;
    SettleTours(player, tour, side.hasWon, *today, outcome);
    if (!side.hasWon) OfferCoins(player, tour, *today, outcome);
    UseString(player, side, *today, outcome);
    if (!isGift) passes.EarnForMatch(player);
}

void Matches::SettleTours(Player& player, const UITourInfoHolder& tour, bool hasWon, const DailyConfigs& today,
                          protos::MatchEndedPlayer& outcome) {
    const auto tell = [&](const std::string& tourId) {
        const TourProgress& progress = player.tours[tourId];
        protos::MatchEndedTourInfo& info = (*outcome.mutable_tourinfo())[tourId];
        info.set_trophies(progress.trophies);
        info.set_relocked(progress.relocked);
    };
    TourProgress& progress = player.tours[tour.TourId];
    if (tour.LossesToRelock > 0 && progress.losses >= tour.LossesToRelock) {
        progress.relocked = true;
        progress.losses = 0;
    }
    tell(tour.TourId);

    const std::string next = today.TourConfig.GetTourByNumber(tour.TourNumber + 1).TourId;
    if (TourProgress* above = player.tours.Find(next); above && above->relocked && hasWon) {
        above->relocked = false;
        tell(next);
    }
    for (const UITourInfoHolder& reached : today.TourConfig.GetTours()) {
        if (reached.IsPractice || reached.MinTrophies > player.trophies || player.tours.contains(reached.TourId))
            continue;
        player.tours[reached.TourId] = {};
        // The message has a field for only one new tour, which has the format of a pack in the shop. If the player has
        // reached several new tours, report the last one in this field, and the others in tourInfo.
        protos::PurchasePack& pack = *outcome.mutable_newtourpack();
        if (!pack.packid().empty()) tell(pack.packid());
        pack.set_packid(reached.TourId);
        pack.set_metadata(Platform::Json::Write(object{{"tour", reached.TourId}}));
    }
}

void Matches::OfferCoins(const Player& player, const UITourInfoHolder& tour, const DailyConfigs& today,
                         protos::MatchEndedPlayer& outcome) {
    const RewardsConfig::DefeatOffer& terms = today.rewards.defeatOffer;
    const int32_t losses = player.tours.at(tour.TourId).losses;
    const int32_t coins = terms.fees * tour.EntryFee;
    if (terms.losses == 0 || losses == 0 || losses % terms.losses != 0 || player.softCurrency >= coins) return;
    OfferNote offer{
        .id = "defeat-" + Utils::UniqueIdUtil::Generate().ToString(), .coins = coins, .gems = 0, .validUntil = 0};
    const auto fullPrice = static_cast<int32_t>(static_cast<double>(offer.coins) / today.coinsPerGem);
    offer.gems = Metagame::DiscountedPrice(terms.discount, fullPrice);
    offer.validUntil = Marrowvale::ToMillis(services.Now() + OfferDuration);
    services.players.Remember(player.publicId, offer);
    protos::PurchasePack& pack = *outcome.mutable_doubledefeatpack();
    pack.set_packid(offer.id);
    pack.set_type("doubleDefeat");
    pack.set_name("pack_defeat_offer_name");
    pack.mutable_buyinfo()->set_hardcurrency(offer.gems);
    pack.mutable_reward()->set_softcurrency(offer.coins);
}

}  // namespace Backend
