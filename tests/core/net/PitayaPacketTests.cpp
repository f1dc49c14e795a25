#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <zlib.h>

#include "core/net/pitaya/Message.h"
#include "platform/data/DataError.h"

namespace Pitaya {
namespace {

using Platform::DataError;
using namespace std::string_literals;

RouteNumbers Numbers() {
    RouteNumbers numbers;
    numbers.Add("a.b.c", 5);
    return numbers;
}

std::string Compress(const std::string& text) {
    uLongf size = compressBound(text.size());
    std::string compressed(size, '\0');
    compress(reinterpret_cast<Bytef*>(compressed.data()), &size, reinterpret_cast<const Bytef*>(text.data()),
             text.size());
    compressed.resize(size);
    return compressed;
}

TEST(PitayaPacket, CanArriveInPieces) {
    const std::string packets = WritePacket(PacketKind::HandshakeAcknowledged) + WritePacket(PacketKind::Data, "{}") +
                                WritePacket(PacketKind::Data, std::string(70000, 'x')) + WritePacket(PacketKind::Kick);
    EXPECT_EQ(packets.substr(0, 10), "\2\0\0\0\4\0\0\2{}"s);
    EXPECT_EQ(packets.substr(10, 4), "\4\1\x11\x70"s);
    EXPECT_EQ(packets.substr(packets.size() - 4), "\5\0\0\0"s);
    for (const size_t piece : {size_t{1}, size_t{3}, packets.size()}) {
        std::string received;
        std::vector<std::pair<PacketKind, size_t>> taken;
        for (size_t i = 0; i < packets.size(); i += piece) {
            received += packets.substr(i, piece);
            std::string_view rest = received;
            while (const auto packet = TakePacket(rest)) taken.emplace_back(packet->kind, packet->body.size());
            received.erase(0, received.size() - rest.size());
        }
        EXPECT_THAT(
            taken, testing::ElementsAre(std::pair(PacketKind::HandshakeAcknowledged, 0), std::pair(PacketKind::Data, 2),
                                        std::pair(PacketKind::Data, 70000), std::pair(PacketKind::Kick, 0)));
    }
    for (const std::string& nonsense : {"\0\0\0\0"s, "\6"s, "{"s, "\4\0\0\x0B"s}) {
        std::string_view rest = nonsense;
        EXPECT_THROW(TakePacket(rest, 10), DataError);
    }
    EXPECT_THROW(WritePacket(PacketKind::Data, std::string(LongestBody + 1, 'x')), DataError);
}

TEST(PitayaMessage, RoundTripsAsTheProtocolPrescribes) {
    const struct {
        Message message;
        std::string packet;
        RouteNumbers numbers = {};
    } cases[] = {
        {{MessageKind::Request, 300, "a.b.c", "{}"}, "\4\0\0\x0B\0\xAC\2\5a.b.c{}"s},
        {{MessageKind::Request, 1, "a.b.c", "{}"}, "\4\0\0\6\1\1\0\5{}"s, Numbers()},
        {{MessageKind::Notify, 0, "a.b.c", "{}"}, "\4\0\0\x09\2\5a.b.c{}"s},
        {{MessageKind::Response, 300, "", R"({"code":"200"})"}, "\4\0\0\x11\4\xAC\2{\"code\":\"200\"}"s},
        {{MessageKind::Response, 127, "", "{}", true}, "\4\0\0\4\x24\x7F{}"s},
        {{MessageKind::Push, 0, "matchFound", "{}"}, "\4\0\0\x0E\6\x0AmatchFound{}"s, Numbers()},
        {{MessageKind::Response, ~uint64_t{0}, "", ""}, "\4\0\0\x0B\4\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\1"s},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(WriteMessage(c.message, c.numbers), c.packet);
        std::string_view rest = c.packet;
        const Message read = ReadMessage(TakePacket(rest)->body, c.numbers);
        EXPECT_EQ(read.kind, c.message.kind);
        EXPECT_EQ(read.id, c.message.id);
        EXPECT_EQ(read.route, c.message.route);
        EXPECT_EQ(read.body, c.message.body);
        EXPECT_EQ(read.isError, c.message.isError);
    }
}

TEST(PitayaMessage, DecompressedSizeIsLimited) {
    EXPECT_EQ(ReadMessage("\x14\1" + Compress("{}")).body, "{}");
    const std::string large(1000000, 'x');
    const std::string compressed = "\x14\1" + Compress(large);
    EXPECT_LT(compressed.size(), large.size() / 900);
    EXPECT_EQ(ReadMessage(compressed).body, large);
    EXPECT_THROW(ReadMessage(compressed, {}, large.size() - 1), DataError);
    EXPECT_THROW(ReadMessage(compressed.substr(0, compressed.size() - 1)), DataError);
}

TEST(PitayaMessage, MalformedMessagesAreRejected) {
    const std::pair<const char*, std::string> cases[] = {
        {"empty", ""},
        {"an unknown kind", "\x08\1{}"},
        {"unknown flags", "\x44\1{}"},
        {"without an id", "\4"},
        {"an endless id", "\4\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\1"},
        {"an id that is too large", "\4\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\2"},
        {"a route that is cut short", "\2\5a.b"},
        {"an unknown route number", "\3\0\6{}"s},
        {"half a route number", "\3\0"s},
        {"invalid compressed data", "\x14\1{}"},
    };
    for (const auto& [name, bytes] : cases) EXPECT_THROW(ReadMessage(bytes, Numbers()), DataError) << name;
}

}  // namespace
}  // namespace Pitaya
