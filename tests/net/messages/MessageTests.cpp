#include <gtest/gtest.h>

#include <cstdio>
#include <map>
#include <random>
#include <set>

#include "ecs/generated/components/rules.h"
#include "net/messages/BullseyeMessages.h"
#include "net/messages/InputMessage.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/MessageType.h"
#include "net/messages/SessionMessages.h"
#include "net/messages/StateMessages.h"

using namespace Server;
using Gameplay::InputMessage;
using Gameplay::InputMessageType;
using Net::AnyMessage;
using Platform::NetworkReader;
using Platform::NetworkWriter;
using Platform::WireError;

namespace {

std::string Hex(std::span<const uint8_t> bytes) {
    std::string text;
    char digits[4];
    for (const uint8_t byte : bytes) {
        std::snprintf(digits, sizeof digits, "%s%02X", text.empty() ? "" : " ", byte);
        text += digits;
    }
    return text;
}

std::vector<uint8_t> Encode(const AnyMessage& message) {
    NetworkWriter writer;
    message.type.write(writer, message.value);
    return {writer.Bytes().begin(), writer.Bytes().end()};
}

template <class T>
T Decode(std::span<const uint8_t> bytes) {
    T message;
    NetworkReader reader(bytes);
    Net::TypeOf<T>().read(reader, &message);
    EXPECT_EQ(reader.Remaining(), 0u);
    return message;
}

std::vector<uint8_t> ForfeitRecord() {
    Gameplay::ECSForfeitInputComponent forfeit;
    forfeit.SimulationTick = 100;
    forfeit.OwnerId = 1;
    return InputMessage::Serialize(InputMessageType::ForfeitInput, 0, forfeit);
}

EndMatchPlayerResult Result() {
    EndMatchPlayerResult result;
    result.PublicId = "p";
    result.PlayerName = "n";
    result.TrophiesDelta = 1;
    result.SoftCurrencyDelta = 2;
    result.HardCurrencyDelta = 3;
    result.Trophies = 4;
    result.SoftCurrency = 5;
    result.HardCurrency = 6;
    result.ConsumedItems = {{"i", 7}};
    result.Score = 8;
    result.PlayerId = 9;
    result.TourId = "t";
    result.TourInfo["t"] = {10, true, true};
    result.Prize = {11, "b", "t"};
    result.ArenaOffer.Id = "a";
    result.ArenaOffer.HardCurrencyCost = 12;
    result.ArenaOffer.DateString = "d";
    result.Mu = 13;
    result.Sigma = -1;
    return result;
}

Gameplay::ECSGameStateRemoteStateComponent GameState() {
    Gameplay::ECSGameStateRemoteStateComponent state;
    state.SimulationTick = 1;
    state.Serve = true;
    state.ScoringTeam = Gameplay::Team::B;
    state.ForfeitIds = {1, 2, 3};
    state.TimerTicks = 9;
    return state;
}

// Checks that the bytes of all messages stay the same, because clients and servers of different versions must
// understand each other. Also prints the messages.
TEST(MessageTest, MessageEncodingNeverChanges) {
    InputMessage inputs;
    inputs.Inputs = {ForfeitRecord()};
    Gameplay::ECSEmojiInputComponent emoji;
    emoji.SimulationTick = 2;
    emoji.OwnerId = 1;
    emoji.EmojiId = "e1";
    PrepareMatchMessage prepare;
    prepare.GameIds["a"] = 1;
    prepare.ConsumableIds[1] = "c";
    prepare.PackIds[1] = "";
    prepare.Seed = 10;
    prepare.StartDelay = 4;
    EquippedMessage equipped;
    equipped.PlayerItemIds[2] = "c";
    equipped.PlayerPackIds[2] = "";
    StartMatchMessage start;
    start.StatsOverrides[2] = "{}";
    start.StatsOverrides[1] = "";
    MatchEndedMessage ended;
    ended.Result["p"] = Result();
    ReplayMatchEndedMessage replay;
    replay.scores[Gameplay::Team::A] = 70000;  // too large for the message's 16-bit field
    replay.forfeited[Gameplay::Team::B] = true;
    MatchEndOfferMessage offer{"o", "n", "s", "c", "p", 1, 2, 3, 4};

    const PreparingMatchMessage preparing;
    const ReadyForMatchMessage ready;
    const CancelMatchMessage cancel;
    const HealthCheckMessage health;
    const NullMessage null;
    const JoinMatchMessage join{"m1", std::nullopt, false};
    const JoinSpectatorMessage spectate{"m1"};
    const EquippingMessage equipping{"m", "t", 2, "i", "p"};
    const LeftMatchMessage left{"p"};
    const GameplayErrorMessage error{404, "no"};
    const LatencyLevelMessage latency{LatencyLevel::HighLatency, 2};
    const GameplayFeaturesCheatMessage cheat{"m", "t", "s", true, false, "{}", false, true, false, 1.0f};
    const EndMatchPrize noPrize;
    const MatchEndArenaOfferMessage arenaOffer;
    const StateChangeBallMessage ball{{1, 2}};
    const StateChangePlayerMessage player;
    const BullseyeGameStateMessage round{1, 2, 3};
    const BullseyeEndMatchMessage bullseyeEnd{5, -1, "m"};
    const Gameplay::ECSGameStateRemoteStateComponent gameState = GameState();

    const struct {
        AnyMessage message;
        int id;
        const char* bytes;
    } cases[] = {
        {join, 39333, "03 00 6D 31 00 00 00"},
        {spectate, -1, "03 00 6D 31"},
        {prepare, -1,
         "01 00 00 00 02 00 61 01 00 01 00 00 00 01 00 02 00 63 01 00 00 00 01 00 01 00 0A 00 00 00 04 00 00 00"},
        {preparing, -1, ""},
        {equipping, -1, "02 00 6D 02 00 74 02 00 00 00 02 00 69 02 00 70"},
        {equipped, -1, "01 00 00 00 02 00 00 00 02 00 63 01 00 00 00 02 00 00 00 01 00"},
        {ready, 30000, ""},
        {start, -1, "02 00 00 00 02 00 01 00 02 00 00 00 03 00 7B 7D 01 00"},
        {left, -1, "02 00 70"},
        {cancel, -1, ""},
        {error, -1, "94 01 00 00 03 00 6E 6F"},
        {health, -1, ""},
        {latency, -1, "01 00 00 00 02 00 00 00"},
        {cheat, -1, "02 00 6D 02 00 74 02 00 73 01 00 03 00 7B 7D 00 01 00 00 00 80 3F"},
        {null, -1, ""},
        {ended, -1,
         "01 00 02 00 70 01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00 05 00 00 00 00 00 00 00 06 00 00 00 "
         "01 00 00 00 02 00 69 07 00 00 00 01 00 02 00 74 0A 00 00 00 01 08 00 09 00 02 00 6E 02 00 74 "
         "0B 00 02 00 62 02 00 74 00 01 02 00 61 01 00 01 00 01 00 01 00 00 00 00 00 00 00 00 00 00 00 00 00 "
         "0C 00 00 00 01 00 00 00 00 00 02 00 64 00 0D 00 00 00 FF FF FF FF"},
        {replay, -1, "01 00 01 00 70 11 01 00 02 00 01"},
        {noPrize, -1, "00 00 00 00 00 00"},
        {offer, -1, "02 00 6F 02 00 6E 02 00 73 02 00 63 02 00 70 01 00 00 00 02 00 00 00 03 00 00 00 04 00 00 00"},
        {arenaOffer, -1,
         "01 00 01 00 01 00 01 00 01 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 01 00 00 00 00 00 01 00"},
        {inputs, 28497, "01 00 00 00 10 00 00 00 01 00 00 00 00 00 01 64 00 00 00 01 00 00 00"},
        {ball, -1, "03 00 00 00 01 02"},
        {player, -1, "01 00 00 00"},
        {gameState, -1,
         "01 00 00 00 01 00 00 00 00 00 00 00 00 00 02 00 00 00 00 00 00 00 00 00 00 00 00 00 00 "
         "03 00 00 00 01 00 00 00 02 00 00 00 03 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 "
         "00 00 00 00 00 00 00 00 00 09 00 00 00"},
        {emoji, -1, "02 00 00 00 01 00 00 00 03 00 65 31"},
        {round, -1, "01 00 00 00 02 00 00 00 03 00 00 00"},
        {bullseyeEnd, -1, "05 00 00 00 FF FF FF FF 02 00 6D"},
    };

    std::set<uint16_t> ids;
    for (const auto& [message, id, bytes] : cases) {
        SCOPED_TRACE(message.type.name);
        const std::vector<uint8_t> encoded = Encode(message);
        std::printf("%5d %-45s %s\n", message.type.id, std::string(message.type.name).c_str(), Hex(encoded).c_str());
        EXPECT_EQ(Hex(encoded), bytes);
        if (id >= 0) {
            EXPECT_EQ(message.type.id, id);
        }
        EXPECT_TRUE(ids.insert(message.type.id).second) << "two messages have the same id";

        // Read the message twice into the same object, because the second read must replace everything from the first.
        const std::shared_ptr<void> read = message.type.make();
        for (int i = 0; i < 2; ++i) {
            NetworkReader reader(encoded);
            message.type.read(reader, read.get());
            EXPECT_EQ(reader.Remaining(), 0u);
            EXPECT_EQ(Hex(Encode({message.type, read.get()})), bytes);
        }
        if (!encoded.empty()) {
            NetworkReader reader({encoded.data(), encoded.size() - 1});
            EXPECT_THROW(message.type.read(reader, read.get()), WireError);
        }
    }
    for (const Net::MessageType* type : Net::AllMessageTypes()) {
        EXPECT_TRUE(ids.contains(type->id)) << type->name << " has no example";
    }
}

TEST(MessageTest, RefusesCountsThatExceedTheMessage) {
    const std::map<const Net::MessageType*, std::vector<std::vector<uint8_t>>> lies = {
        {&Net::TypeOf<InputMessage>(), {{0xFF, 0xFF, 0xFF, 0x7F}, {1, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF}}},
        {&Net::TypeOf<PrepareMatchMessage>(), {{0xFF, 0xFF, 0xFF, 0xFF}, {0, 0, 0, 0x10, 0, 0, 0, 0}}},
        {&Net::TypeOf<StateChangeBallMessage>(), {{0, 0, 0, 0x10}}},
        {&Net::TypeOf<MatchEndedMessage>(), {{0xFF, 0xFF}, {1, 0}}},
        {&Net::TypeOf<StartMatchMessage>(), {{1, 0, 0, 0, 1, 0, 0, 0, 0, 0}}},  // one player, whose text is missing
    };
    for (const auto& [type, messages] : lies) {
        for (const auto& bytes : messages) {
            SCOPED_TRACE(std::string(type->name) + " " + Hex(bytes));
            NetworkReader reader(bytes);
            EXPECT_THROW(type->read(reader, type->make().get()), WireError);
        }
    }
}

TEST(MessageTest, RefusesInvalidUtf8) {
    for (const std::string text : {"\xFF\xFE", "a\x80", "\xC0\x80", "\xC3", "\xE0\x9F\x80", "\xED\xA0\x80",
                                   "\xF0\x8F\x80\x80", "\xF4\x90\x80\x80", "\xF5\x80\x80\x80"}) {
        EXPECT_THROW(Decode<JoinSpectatorMessage>(Encode(JoinSpectatorMessage{text})), WireError)
            << Hex(Encode(JoinSpectatorMessage{text}));
    }
    for (const std::string text : {"", "Zoë", "\xED\x9F\xBF", "日本", "\xF4\x8F\xBF\xBF"}) {
        EXPECT_EQ(Decode<JoinSpectatorMessage>(Encode(JoinSpectatorMessage{text})).MatchId, text);
    }
}

// Reading random bytes must either succeed or throw a WireError. When built with sanitizers, this test also finds
// invalid memory accesses.
TEST(MessageTest, ReadsRandomBytesSafely) {
    std::mt19937 random(1);
    std::vector<uint8_t> bytes;
    for (const Net::MessageType* type : Net::AllMessageTypes()) {
        const std::shared_ptr<void> message = type->make();
        for (int round = 0; round < 3000; ++round) {
            bytes.resize(random() % 200);
            for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(random() % 8 == 0 ? random() : random() % 3);
            try {
                NetworkReader reader(bytes);
                type->read(reader, message.get());
                Encode({*type, message.get()});
            } catch (const WireError&) {
            }
        }
    }
}

TEST(MessageTest, DistinguishesMissingFromEmptyTexts) {
    EXPECT_EQ(Decode<JoinMatchMessage>(Encode(JoinMatchMessage{"", {}, true})).MatchId, "");
    EXPECT_EQ(Decode<JoinMatchMessage>(Encode(JoinMatchMessage{"", {}, true})).AccessToken, std::nullopt);
    // A missing list is read as an empty list.
    EXPECT_TRUE(Decode<InputMessage>(std::vector<uint8_t>{0xFB, 0xFF, 0xFF, 0xFF}).Inputs.empty());
}

TEST(MessageTest, LastDuplicateKeyWins) {
    const std::vector<uint8_t> bytes = {2, 0, 0, 0, 2, 0, 'a', 1, 0, 2, 0, 'a', 2, 0, 0,
                                        0, 0, 0, 0, 0, 0, 0,   0, 0, 0, 0, 0,   0, 0, 0};
    const auto prepare = Decode<PrepareMatchMessage>(bytes);
    EXPECT_EQ(prepare.GameIds.size(), 1u);
    EXPECT_EQ(prepare.GameIds.at("a"), 2);
}

TEST(MessageTest, ResultShowsTheWinner) {
    const auto player = [](int16_t score, bool forfeited) {
        EndMatchPlayerResult result;
        result.Score = score;
        result.Forfeited = forfeited;
        return result;
    };
    EXPECT_TRUE(player(7, false).WonAgainst(player(5, false)));
    EXPECT_FALSE(player(5, false).WonAgainst(player(5, false)));
    EXPECT_FALSE(player(7, true).WonAgainst(player(5, false)));
    EXPECT_TRUE(player(0, false).WonAgainst(player(5, true)));
}

}  // namespace
