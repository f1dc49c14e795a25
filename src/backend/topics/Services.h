#pragma once

#include <array>
#include <functional>

#include "backend/connector/Routes.h"
#include "backend/matches/Absences.h"
#include "backend/matches/Matchmaker.h"
#include "backend/social/Feeds.h"
#include "backend/topics/Operation.h"
#include "backend/topics/guild/Translator.h"

namespace Backend {

// What is known of a player, put together by the topics: each adds what it knows under a name of its own.
class PlayerPayload {
public:
    using Part = std::function<boost::json::value(const Player&)>;
    void Add(const char* name, Part part) { parts.emplace_back(name, std::move(part)); }
    boost::json::object Of(const Player& player) const {
        boost::json::object payload;
        for (const auto& [name, part] : parts) payload[name] = part(player);
        return payload;
    }

private:
    std::vector<std::pair<const char*, Part>> parts;
};

// What the topics work with. All of it outlives them.
struct Services {
    Backend::Routes& routes;
    Backend::Database& database;
    Backend::Players& players;
    const ConfigFiles& configs;
    OperationFile& operation;
    Backend::Sessions& sessions;
    Backend::Feeds& feeds;
    MatchBook& matches;
    const Absences& absences;
    Backend::Matchmaker& matchmaker;
    std::mt19937& random;  // of what bots look like
    Backend::Translator& translator;
    PlayerPayload& payload;
    const std::string stack;    // this back-end's name
    const std::string address;  // where match servers are
    const bool isForDevelopment;
    const std::filesystem::path dataFolder;
    const std::string receiptKey;  // signs what the store sells
    // Whether a platform has given the token to its user.
    const std::function<bool(const std::string& provider, const std::string& userId, const std::string& token)>
        checkSignIn;
    // With the first access tokens are enciphered that have to be kept; with the second they were.
    const std::array<std::string, 2> tokenKeys;

    Marrowvale::DateTime Now() const { return configs.Now(); }
};

}  // namespace Backend
