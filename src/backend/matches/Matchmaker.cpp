#include "backend/matches/Matchmaker.h"

#include <algorithm>
#include <boost/json.hpp>
#include <utility>

#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "model/bots/BotManager.h"

namespace Backend {

using Status = Sessions::Status;

namespace {

// Chooses the skill of a bot for a player with this many trophies. Players with few trophies get easy bots, so that
// beginners win sometimes. The closer a player is to the next step of the table, the more often they get a bot of that
// step. CareerBench simulates how players fare with these rules.
const char* BotSkillFor(int32_t playerTrophies, std::mt19937& random) {
    using enum Gameplay::BotSkillLevel;
    struct Step {
        uint32_t trophies;
        Gameplay::BotSkillLevel skill;
    };
    constexpr Step Steps[] = {{0, Tutorial}, {200, Tutorial}, {250, SuperEasy},
                              {500, Easy},   {1000, Medium},  {2500, Hard}};
    const auto trophies = static_cast<uint32_t>(playerTrophies);
    const Step* next = std::ranges::upper_bound(Steps, trophies, {}, &Step::trophies);
    const Step* step = std::prev(next);
    if (next != std::end(Steps) && random() % (next->trophies - step->trophies) < trophies - step->trophies)
        step = next;
    return Gameplay::BotSkillText(step->skill);
}

// Returns the number of trophies that a bot shows. It's close to the player's, like that of a human opponent, but not
// always the same, because that would give the bot away.
int32_t BotTrophies(int32_t ofPlayer, std::mt19937& random) {
    const int32_t range = 10 + ofPlayer / 40;
    const auto draw = static_cast<int32_t>(random() % static_cast<uint32_t>(2 * range + 1));
    return std::max(ofPlayer + 2 * (draw - range), 0);  // matches only bring and cost even numbers
}

constexpr const char* RouteOf(MatchKind kind) {
    switch (kind) {
        case MatchKind::Tournament: return "metagame.eventsHandler.tournamentMatchFound";
        case MatchKind::Bullseye: return "metagame.eventsHandler.bullseyeMatchFound";
        default: return "metagame.matchmakingHandler.matchFound";
    }
}

bool WantTheSame(const MatchOrder& a, const MatchOrder& b) {
    const bool haveMet = std::ranges::find(a.met, b.teamA.player.publicId) != a.met.end();
    return a.kind == b.kind && a.tourId == b.tourId && a.event == b.event && a.capLevel == b.capLevel && !haveMet;
}

// Returns false if the JSON contains an error instead of a match.
bool IsMatch(const boost::json::object& match) {
    return Utils::GetWithDefault(match, "code", "") == Server::PitayaCodes::OK;
}

}  // namespace

MatchOrder Matchmaker::AgainstBot(MatchOrder search) const {
    const auto today = configs.Today();
    const Player somebody = std::move(search.teamB.player);
    const bool isRematch = !somebody.name.empty();
    const BotPeople::Person person = isRematch ? BotPeople::Person{somebody.name, somebody.regionFlag}
                                               : today->botPeople.Get(random() % today->botPeople.Count());
    // If a player keeps losing in a tournament, the bots still have enough trophies for its arena.
    const int32_t own = search.teamA.player.trophies;
    const int32_t required = today->TourConfig.GetTourById(search.tourId).MinTrophies;
    const int32_t trophies = std::max(own + search.extraTrophies, std::min(own, required));
    // Give all bots the same id, because clients recognize bots by it.
    search.teamB = Contestant::Bot(Marrowvale::Defines::EMPTY_UUID, person.name, BotSkillFor(trophies, random));
    search.teamB.player.regionFlag = person.regionFlag;
    search.teamB.player.avatarName = somebody.avatarName;
    search.teamB.player.trophies = isRematch ? somebody.trophies : BotTrophies(trophies, random);
    if (search.kind == MatchKind::Tour) search.teamB.stake = search.teamA.stake;
    return search;
}

std::list<Matchmaker::Waiting>::iterator Matchmaker::FindWaiting(const std::string& publicId) {
    return std::ranges::find_if(waiting,
                                [&](const Waiting& other) { return other.search.teamA.player.publicId == publicId; });
}

std::chrono::milliseconds Matchmaker::PatienceOf(const std::string& publicId) const {
    constexpr std::chrono::seconds Usual(5), NobodyWillCome(0);
    constexpr size_t Neighbours = 20;  // players with far more or fewer trophies play in other arenas
    const bool isSomebodyFree = std::ranges::any_of(sessions.FindNearest(publicId, Neighbours), [&](const auto& other) {
        return sessions.StatusOf(other) != Status::Playing;
    });
    return patience.value_or(isSomebodyFree ? Usual : NobodyWillCome);
}

void Matchmaker::Find(MatchOrder search) {
    const std::string publicId = search.teamA.player.publicId;
    Cancel(publicId);
    if (absences.TakeBot(publicId, configs.Now())) return Start(AgainstBot(std::move(search)));
    const auto opponent =
        std::ranges::find_if(waiting, [&](const Waiting& other) { return WantTheSame(other.search, search); });
    if (opponent != waiting.end()) {
        MatchOrder order = std::move(opponent->search);
        waiting.erase(opponent);
        order.teamB = std::move(search.teamA);
        return Start(order);
    }
    // Check this last, because somebody from farther away might already be waiting.
    const std::chrono::milliseconds time = PatienceOf(publicId);
    if (time == time.zero()) return Start(AgainstBot(std::move(search)));
    sessions.SetStatus(publicId, Status::Finding);
    Waiting& alone =
        waiting.emplace_back(std::move(search), sessions.Find(publicId), boost::asio::steady_timer(io, time));
    alone.timer.async_wait([this, publicId](const boost::system::error_code& error) {
        const auto found = FindWaiting(publicId);
        if (error || found == waiting.end()) return;
        const MatchOrder order = AgainstBot(std::move(found->search));
        waiting.erase(found);
        Start(order);
    });
}

bool Matchmaker::Cancel(const std::string& publicId) {
    const auto found = FindWaiting(publicId);
    if (found == waiting.end()) return false;
    waiting.erase(found);
    sessions.SetStatus(publicId, Status::Online);
    return true;
}

void Matchmaker::OnDisconnected(const Session& session) {
    const auto found = FindWaiting(session.publicId);
    if (found != waiting.end() && found->session.lock().get() == &session) waiting.erase(found);
}

void Matchmaker::Start(const MatchOrder& order, std::function<void(bool isMade)> onTold) {
    std::vector<std::string> people;
    for (const Contestant* contestant : {&order.teamA, &order.teamB}) {
        if (contestant->botSkill.empty() && !contestant->accessToken.empty())
            people.push_back(contestant->player.publicId);
    }
    for (const std::string& publicId : people) Cancel(publicId);
    creator.Create(order, [=, this, kind = order.kind](const boost::json::object& match) {
        for (const std::string& publicId : people) Tell(publicId, kind, match);
        if (onTold) onTold(IsMatch(match));
    });
}

void Matchmaker::Tell(const std::string& publicId, MatchKind kind, const boost::json::object& match) {
    sessions.SetStatus(publicId, IsMatch(match) ? Status::Playing : Status::Online);
    sessions.Push(publicId, RouteOf(kind), match);
}

bool Matchmaker::AreToldAlike(MatchKind a, MatchKind b) { return std::string_view(RouteOf(a)) == RouteOf(b); }

}  // namespace Backend
