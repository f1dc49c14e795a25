#pragma once

#include <functional>

#include "backend/connector/Routes.h"
#include "backend/matches/Absences.h"
#include "backend/matches/Matchmaker.h"
#include "backend/social/Feeds.h"
#include "backend/topics/Operation.h"
#include "backend/topics/guild/Translator.h"

namespace Backend {

// The data that a client receives about its player, as a JSON object. Classes such as Leagues each add a part.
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

// The objects and settings that are shared by the classes that handle clients' requests. There is one such class,
// called a topic, for each subject, such as cards or guilds. The services outlive the topics.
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
    std::mt19937& random;  // for the names and skills of bots
    Backend::Translator& translator;
    PlayerPayload& payload;
    // The name of the group of servers that this back-end belongs to.
    const std::string stack;
    const std::string address;  // where clients can ping the match servers
    const bool isForDevelopment;
    const std::filesystem::path dataFolder;
    const std::string receiptKey;  // signs the receipts of the local store
    // Whether the platform has issued this sign-in token to the user.
    const std::function<bool(const std::string& provider, const std::string& userId, const std::string& token)>
        checkSignIn;
    const std::string tokenKey;  // encrypts the access tokens of linked accounts in the database

    Marrowvale::DateTime Now() const { return configs.Now(); }
};

}  // namespace Backend
