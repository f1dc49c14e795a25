#pragma once

#include "social/NakamaSessionApi.h"
#include "social/chat/ChatController.h"
#include "social/guild/GuildController.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Marrowvale {

// Runs a real back-end, and connects players who use guilds and chats.
class GuildTest : public Metagame::ClientsTest {
protected:
    // Sets the back-end's clock to the device's time, because devices use their own clock to check whether access
    // tokens have expired.
    GuildTest() { milliseconds = ToMillis(DeviceUtcNow()); }

    struct Player {
        Metagame::Phone& phone;
        NakamaSessionApi& session;
        Guild::GuildController& guild;
        Chat::ChatController& chat;
        std::vector<std::string> messages = {};  // text keys of the messages shown to the player

        std::string Id() const { return phone.Caches().PlayerCache.PublicId(); }
        // Returns the lines in the player's chat, in the order in which they're shown.
        std::vector<std::string> Lines() const {
            std::vector<std::shared_ptr<Guild::IGuildChatData>> entries;
            for (const auto& [key, entry] : guild.GuildChatList) entries.push_back(entry);
            std::ranges::stable_sort(entries, {}, &Guild::IGuildChatData::Place);
            std::vector<std::string> lines;
            for (const auto& entry : entries) {
                if (const auto* line = dynamic_cast<const Guild::GuildChatData*>(entry.get()))
                    lines.push_back(line->Chat);
            }
            return lines;
        }
    };

    Player& Enter(const std::string& name) {
        Metagame::Phone& phone = Open(name);
        Platform::Engine& engine = phone.Engine();
        players.push_back(std::make_unique<Player>(phone, *NakamaSessionApi::Instance(engine),
                                                   *Guild::GuildController::Instance(engine),
                                                   *Chat::ChatController::Instance(engine)));
        Begin(*players.back());
        return *players.back();
    }
    // Logs the player in to the social service, as the game does at every start.
    void Begin(Player& player) {
        const auto& services = player.phone.Session().Services();
        EnvironmentData environment;
        environment.NakamaServerHost = "127.0.0.1";
        environment.NakamaServerPort = backend->SocialPort();
        environment.NakamaServerKey = "social key";
        player.session.SetEnvironment(environment);
        player.guild.Init(services->caches, player.phone.Clients().CreateMetagameGuildClient(),
                          [&player](const std::string& key) { player.messages.push_back(key); });
        EXPECT_TRUE(Wait(player, player.session.Authenticate(services->account->NakamaAuthId())));
        player.chat.Init();
    }

    // Runs a task until it has finished, and returns its result.
    template <class T>
    T Wait(Player& player, Platform::Task<T> task) {
        std::optional<T> result;
        const auto run = [](Platform::Task<T> work, std::optional<T>& target) -> Platform::Task<> {
            target.emplace(co_await work);
        };
        player.guild.StartRoutine(run(std::move(task), result));
        EXPECT_TRUE(PassUntil([&] { return result.has_value(); }, 20.0));
        return result.value_or(T());
    }

    // Turns a task without a result into one that Wait() can run.
    static Platform::Task<bool> Done(Platform::Task<> task) {
        co_await task;
        co_return true;
    }

    std::string Found(Player& leader, bool isOpen) {
        Enrich(leader.phone);
        Guild::GuildController::Look look;
        look.name = "Aces of " + leader.Id().substr(0, 8);
        look.open = isOpen;
        const auto founded = Wait(leader, leader.guild.CreateGuildAsync(look));
        EXPECT_TRUE(founded.reply.has_value()) << founded.code;
        EXPECT_TRUE(Wait(leader, leader.guild.ReqGuildList(false)).has_value());
        return leader.guild.GuildId();
    }
    // Adds the player to an open guild.
    void Join(Player& player, const std::string& guildId) {
        EXPECT_TRUE(Wait(player, player.guild.ReqJoinGuild(guildId)).reply.has_value());
        Wait(player, player.guild.ReqGuildList(false));
    }
    // Connects to the guild's chat, as the guild tab does when it's opened.
    void ShowChat(Player& player) {
        player.chat.StartRoutine(player.chat.ReConnect(true, 0));
        EXPECT_TRUE(PassUntil([&] { return player.chat.IsConnected(); }));
    }

private:
    std::vector<std::unique_ptr<Player>> players;
};

}  // namespace Marrowvale
