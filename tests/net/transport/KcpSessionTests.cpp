#include "net/transport/KcpSession.h"

#include <gmock/gmock.h>

#include <deque>
#include <random>

using namespace Net;
using testing::ElementsAre;

namespace {

using Bytes = std::vector<uint8_t>;

std::vector<Bytes> Flush(KcpSession& session, uint32_t now) {
    std::vector<Bytes> datagrams;
    session.Flush(now,
                  [&](std::span<const uint8_t> datagram) { datagrams.emplace_back(datagram.begin(), datagram.end()); });
    return datagrams;
}

std::vector<Bytes> TakeAll(KcpSession& session) {
    std::vector<Bytes> messages;
    while (const auto message = session.TakeMessage()) messages.emplace_back(message->begin(), message->end());
    return messages;
}

TEST(KcpSessionTest, EncodesSegmentsAsTheProtocolPrescribes) {
    KcpSession a(0x01020304, 0), b(0x01020304, 0);
    a.Send(Bytes{7, 8});
    const auto pushes = Flush(a, 0x11);
    EXPECT_THAT(pushes, ElementsAre(ElementsAre(4, 3, 2, 1,     // conversation id
                                                81, 0, 0, 1,    // data, last fragment, window of 256 segments
                                                0x11, 0, 0, 0,  // time
                                                0, 0, 0, 0,     // sequence number
                                                0, 0, 0, 0,     // next sequence number expected from the peer
                                                2, 0, 0, 0, 7, 8)));
    EXPECT_TRUE(b.Receive(pushes[0], 0x20));
    EXPECT_THAT(TakeAll(b), ElementsAre(Bytes{7, 8}));
    const auto receipts = Flush(b, 0x20);
    EXPECT_THAT(receipts,
                ElementsAre(ElementsAre(4, 3, 2, 1, 82, 0, 0, 1, 0x11, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0)));
    EXPECT_TRUE(a.Receive(receipts[0], 0x11 + 40));
    EXPECT_FLOAT_EQ(a.RoundTrip(), 0.04f);
    EXPECT_EQ(a.Waiting(), 0u);

    // If a session receives nothing for a while, it asks the peer for a response.
    EXPECT_THAT(Flush(a, 900), ElementsAre());
    const auto questions = Flush(a, 2000);
    ASSERT_EQ(questions.size(), 1u);
    EXPECT_EQ(questions[0][4], 83);
    EXPECT_TRUE(b.Receive(questions[0], 2000));
    const auto answers = Flush(b, 2000);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0][4], 84);
    EXPECT_EQ(a.SilentFor(2000), 2000u - (0x11 + 40));
    EXPECT_TRUE(a.Receive(answers[0], 2000));
    EXPECT_EQ(a.SilentFor(2000), 0u);
}

TEST(KcpSessionTest, ResendsLostSegments) {
    KcpSession a(1, 0), b(1, 0);
    for (uint8_t i = 0; i < 4; ++i) {
        a.Send(Bytes{i});
        const auto datagrams = Flush(a, i);
        ASSERT_EQ(datagrams.size(), 1u);
        if (i > 0) b.Receive(datagrams[0], i);  // the first datagram is lost
    }
    EXPECT_THAT(TakeAll(b), ElementsAre());
    // The peer acknowledges the later segments. This shows that the first one is lost, so it is resent immediately
    // instead of after a timeout.
    for (const Bytes& receipts : Flush(b, 10)) a.Receive(receipts, 10);
    const auto repeated = Flush(a, 11);
    ASSERT_EQ(repeated.size(), 1u);
    b.Receive(repeated[0], 12);
    EXPECT_THAT(TakeAll(b), ElementsAre(Bytes{0}, Bytes{1}, Bytes{2}, Bytes{3}));
    for (const Bytes& receipts : Flush(b, 20)) a.Receive(receipts, 20);

    // If little data is in flight, unacknowledged segments are resent every 50 ms. Otherwise, they are resent after a
    // timeout that gets longer each time.
    const auto sendTimes = [](KcpSession& session, size_t size) {
        session.Send(Bytes(size));
        std::vector<uint32_t> sends;
        for (uint32_t now = 100; now < 900; ++now) {
            if (!Flush(session, now).empty()) sends.push_back(now);
        }
        return sends;
    };
    const auto often = sendTimes(a, 1);
    EXPECT_EQ(often.size(), 16u);
    KcpSession c(1, 0);
    const auto seldom = sendTimes(c, 5000);
    ASSERT_GE(seldom.size(), 3u);
    EXPECT_GE(seldom[1] - seldom[0], 200u);
    EXPECT_GT(seldom[2] - seldom[1], seldom[1] - seldom[0]);
}

// The connection transfers 32 kbit/s, like that of a phone that has used up its data plan. The test's messages need
// only half of that, so resends must not make the connection fall further and further behind.
TEST(KcpSessionTest, DoesNotFillASlowConnectionWithResends) {
    constexpr uint32_t BytesPerMs = 4;
    KcpSession a(1, 0), b(1, 0);
    std::deque<std::pair<uint32_t, Bytes>> line;
    uint32_t busyUntil = 0, now = 0;
    a.Send(Bytes(3000));  // the initial game state
    for (; now < 30000; now += 16) {
        if (now % 160 == 0) a.Send(Bytes(250));
        for (const Bytes& datagram : Flush(a, now)) {
            busyUntil = std::max(busyUntil, now) + static_cast<uint32_t>(datagram.size()) / BytesPerMs;
            line.emplace_back(busyUntil, datagram);
        }
        for (; !line.empty() && line.front().first <= now; line.pop_front()) b.Receive(line.front().second, now);
        for (const Bytes& receipts : Flush(b, now)) a.Receive(receipts, now);
    }
    EXPECT_LT(busyUntil, now + 1000);
}

TEST(KcpSessionTest, LimitsTheSizeAndNumberOfWaitingMessages) {
    KcpSession session(1, 0);
    EXPECT_FALSE(session.Send(Bytes(KcpSession::MaxMessage + 1)));
    uint32_t messages = 0;
    while (session.Send(Bytes(KcpSession::MaxMessage))) ++messages;
    EXPECT_EQ(messages, KcpSession::MaxWaiting / 256);
    EXPECT_EQ(Flush(session, 0).size(), KcpSession::Window);
}

// Whatever a peer sends, the session must never wait for the acknowledgement of more data than it has sent. When built
// with sanitizers, this test also finds invalid memory accesses.
TEST(KcpSessionTest, SurvivesRandomDatagrams) {
    std::mt19937 random(5);
    const auto draw = [&](uint32_t below) { return static_cast<uint32_t>(random() % below); };
    for (int round = 0; round < 300; ++round) {
        KcpSession session(1, 0);
        for (int i = 0; i < 20; ++i) session.Send(Bytes(1 + draw(3000)));
        for (uint32_t now = 0; now < 300; ++now) {
            Bytes datagram;
            for (uint32_t segments = draw(5); segments > 0; --segments) {
                const uint32_t length = draw(8) == 0 ? static_cast<uint32_t>(random()) : draw(60);
                const uint32_t fields[] = {draw(50) == 0 ? 2u : 1u,
                                           (80 + draw(6)) | draw(4) << 8 | draw(3) << 20,
                                           draw(4) == 0 ? static_cast<uint32_t>(random()) : now,
                                           draw(4) == 0 ? static_cast<uint32_t>(random()) : draw(300),
                                           draw(4) == 0 ? static_cast<uint32_t>(random()) : draw(40),
                                           length};
                const auto* bytes = reinterpret_cast<const uint8_t*>(fields);
                datagram.insert(datagram.end(), bytes, bytes + sizeof fields);
                datagram.resize(datagram.size() + std::min(length, 60u));
            }
            if (!datagram.empty() && draw(4) == 0) datagram.resize(draw(static_cast<uint32_t>(datagram.size())));
            if (!session.Receive(datagram, now)) break;
            TakeAll(session);
            Flush(session, now);
        }
        EXPECT_LE(session.Waiting(), 20u * 3u);
    }
}

}  // namespace
