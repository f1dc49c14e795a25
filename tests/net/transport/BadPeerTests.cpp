#include <gmock/gmock.h>

#include <random>

#include "net/messages/InputMessage.h"
#include "net/messages/SessionMessages.h"
#include "tests/net/TransportFixture.h"

using namespace Net;
using Gameplay::InputMessage;
using Server::HealthCheckMessage;
using Server::JoinMatchMessage;
using Server::JoinSpectatorMessage;

namespace {

// A server with one well-behaved client, which must still be served while other clients misbehave.
class BadPeerTest : public TransportFixture {
protected:
    BadPeerTest() {
        Settings().messagesPerSecond = 200;
        server.Listen(8);
        server.handlers.Set<HealthCheckMessage>(
            [this](int32_t sender, const HealthCheckMessage& message) { server.Send(message, std::vector{sender}); });
        server.handlers.Set<JoinSpectatorMessage>(
            [](int32_t, const JoinSpectatorMessage&) { throw std::runtime_error("there is no such match"); });
        server.handlers.Set<InputMessage>([](int32_t, const InputMessage&) {});
        good.handlers.Set<HealthCheckMessage>([this](const HealthCheckMessage&) { ++answers; });
        EXPECT_TRUE(Connect(good));
        server.SetStanding(server.Connections().back(), Standing::Player);
    }

    void ExpectGoodClientIsServed() {
        answers = 0;
        good.Send(HealthCheckMessage());
        Pass(0.1);
        EXPECT_EQ(answers, 1);
    }

    NetworkClient good{engine};
    int answers = 0;
};

TEST_F(BadPeerTest, BadClientLosesOnlyItsOwnConnection) {
    const std::pair<const char*, std::function<void(NetworkClient&)>> misdeeds[] = {
        {"a handler throws", [](NetworkClient& client) { client.Send(JoinSpectatorMessage{"m"}); }},
        {"too many messages",
         [](NetworkClient& client) {
             for (int i = 0; i < 250; ++i) client.Send(HealthCheckMessage());
         }},
        // Sends a JoinMatchMessage with the id of an InputMessage, so that the server can't read it.
        {"an unreadable message",
         [](NetworkClient& client) {
             static const JoinMatchMessage message{"m", "t", true};
             static const MessageType lie = [] {
                 MessageType type = TypeOf<JoinMatchMessage>();
                 type.id = TypeOf<InputMessage>().id;
                 return type;
             }();
             client.Send({lie, &message});
         }},
    };
    for (const auto& [name, misdeed] : misdeeds) {
        SCOPED_TRACE(name);
        NetworkClient bad(engine);
        ASSERT_TRUE(Connect(bad));
        logged.clear();
        misdeed(bad);
        EXPECT_TRUE(PassUntil([&] { return !bad.IsConnected(); }, 1.0));
        EXPECT_FALSE(logged.empty());
        ExpectGoodClientIsServed();
        Pass(1.0);
    }
}

TEST_F(BadPeerTest, DatagramsOfStrangersAreIgnored) {
    std::mt19937 random(3);
    const auto peer = *NetworkAddress::Parse("127.0.0.1", server.Port());
    DatagramSocket stranger = DatagramSocket::ConnectedTo(peer, {});
    std::vector<uint8_t> bytes;
    for (int i = 0; i < 20000; ++i) {
        bytes.resize(random() % 64);
        for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(random() % 4 == 0 ? random() : 0);
        if (i % 2 == 0 && bytes.size() > 6) {
            bytes.resize(26);  // the size of a connection request
            bytes[4] = 1;
            bytes[5] = static_cast<uint8_t>(random() % 7);
        }
        stranger.Send(peer, bytes, 0.0);
        if (i % 100 == 0) Frame();
        while (stranger.Receive(0.0)) {
        }
    }
    Frame();
    // Only the good client is connected. The random datagrams can't open a connection, because a client must first send
    // back a secret number from the server's reply.
    EXPECT_EQ(server.ConnectionsCount(), 1u);
    ExpectGoodClientIsServed();
}

// Sends datagrams as a real client does, but changes a byte in some of them and truncates others.
TEST_F(BadPeerTest, SurvivesChangedDatagrams) {
    std::mt19937 random(11);
    const auto peer = *NetworkAddress::Parse("127.0.0.1", server.Port());
    for (int round = 0; round < 200; ++round) {
        DatagramSocket socket = DatagramSocket::ConnectedTo(peer, {});
        Platform::NetworkWriter writer;
        ControlDatagram request{ControlDatagram::Connect, round + 1};
        std::optional<KcpSession> session;
        for (int step = 0; step < 8; ++step) {
            if (!session) {
                writer.Clear();
                request.Write(writer);
                socket.Send(peer, writer.Bytes(), 0.0);
            } else {
                for (int i = 0; i < 3; ++i) {
                    writer.Clear();
                    writer.WriteUInt16(TypeOf<InputMessage>().id);
                    writer.WriteCount(random() % 4);
                    for (uint32_t rest = random() % 40; rest > 0; --rest)
                        writer.WriteByte(static_cast<uint8_t>(random() % 3));
                    session->Send(writer.Bytes());
                }
                session->Flush(static_cast<uint32_t>(step) * 20, [&](std::span<const uint8_t> datagram) {
                    std::vector<uint8_t> changed(datagram.begin(), datagram.end());
                    if (random() % 2 == 0)
                        changed[4 + random() % (changed.size() - 4)] = static_cast<uint8_t>(random());
                    if (random() % 4 == 0) changed.resize(random() % changed.size());
                    socket.Send(peer, changed, 0.0);
                });
            }
            Frame();
            while (const auto datagram = socket.Receive(0.0)) {
                const auto control = ControlDatagram::Read(datagram->bytes);
                if (control && control->kind == ControlDatagram::Prove) request.proof = control->proof;
                if (control && control->kind == ControlDatagram::Accept) session.emplace(control->conversation, 0);
            }
        }
        EXPECT_TRUE(session.has_value());
        if (round % 20 == 0) {
            Pass(11.0);
            ExpectGoodClientIsServed();
        }
    }
    Pass(11.0);
    EXPECT_EQ(server.ConnectionsCount(), 1u);
    ExpectGoodClientIsServed();
}

}  // namespace
