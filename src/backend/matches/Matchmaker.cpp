#include "backend/matches/Matchmaker.h"

#include <random>
#include <utility>

#include "metagame/model/bots/BotManager.h"

namespace Backend {

namespace {

// All of a client's bots have the same id, by which it knows them.
constexpr const char* BotId = "00000000-0000-0000-0000-000000000000";

std::string BotName() {
    constexpr const char* Names[] = {"Robin", "Mika", "Noor", "Toni", "Sasha", "Luca", "Kim", "Ariel"};
    static std::mt19937 random{std::random_device{}()};
    return Names[random() % std::size(Names)];
}

// Newcomers get to win.
const char* BotSkillFor(const Player& player) {
    using enum Gameplay::BotSkillLevel;
    return Gameplay::BotSkillText(player.matches < 3 ? SuperEasy : player.trophies < 100 ? Easy : Medium);
}

}  // namespace

void Matchmaker::Find(Contestant player, MatchCreator::OnCreated onFound) {
    Cancel(player.player.publicId);
    if (waiting) {
        timer.cancel();
        const Waiting opponent = *std::exchange(waiting, std::nullopt);
        creator.Create(opponent.player, player, [opponent, onFound](const boost::json::object& match) {
            opponent.onFound(match);
            onFound(match);
        });
        return;
    }
    waiting = Waiting{std::move(player), std::move(onFound)};
    timer.expires_after(patience);
    timer.async_wait([this](const boost::system::error_code& error) {
        if (error || !waiting) return;
        const Waiting alone = *std::exchange(waiting, std::nullopt);
        creator.Create(alone.player, Contestant::Bot(BotId, BotName(), BotSkillFor(alone.player.player)), alone.onFound);
    });
}

bool Matchmaker::Cancel(const std::string& publicId) {
    if (!waiting || waiting->player.player.publicId != publicId) return false;
    waiting.reset();
    timer.cancel();
    return true;
}

}  // namespace Backend
