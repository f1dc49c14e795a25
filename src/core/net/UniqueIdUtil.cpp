/*
 * Creates, parses, prints, compares and transmits 16-byte identifiers that are held in network
 * byte order. The generating functions first fill all the bytes from random data, the clock or a
 * hash, and then SetVersion overwrites six bits with the variant and version. Time-based
 * identifiers come from one generator per process, whose mutex makes callers take turns. The Guid
 * conversions and the message format only regroup the same bytes as numbers, so a round trip gives
 * back an equal identifier.
 */
#include "core/net/UniqueIdUtil.h"

#include <algorithm>
#include <chrono>
#include <cstring>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "core/security/Digest.h"
#include "platform/data/DataError.h"
#include "platform/data/ParseNumber.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

namespace Utils {

namespace {

// Positions in the 36-character form, with the earlier dashes counted.
constexpr size_t Dashes[] = {8, 13, 18, 23};

constexpr UniqueIdUtil Namespace(uint8_t number) {
    return UniqueIdUtil(
        {0x6b, 0xa7, 0xb8, number, 0x9d, 0xad, 0x11, 0xd1, 0x80, 0xb4, 0x00, 0xc0, 0x4f, 0xd4, 0x30, 0xc8});
}

// The input must have at least 16 bytes. A longer hash is cut to its start.
UniqueIdUtil::Bytes FirstSixteen(std::string_view bytes) {
    UniqueIdUtil::Bytes result;
    std::memcpy(result.data(), bytes.data(), result.size());
    return result;
}

// Creates version 1 identifiers. They contain the time in steps of 100 nanoseconds since 15 October 1582, and each call
// in a process uses a different time. If the clock was set back, the sequence number changes, so that identifiers stay
// unique.
struct TimeGenerator {
    TimeGenerator() : node(FirstSixteen(Marrowvale::RandomBytes(16))) {
        node[10] |= 3;  // marks the node as a random number instead of a network card's address
        sequence = static_cast<uint16_t>(node[8] << 8 | node[9]);
    }
    static int64_t Now() {
        using Steps = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
        constexpr int64_t Until1970 = 122'192'928'000'000'000;
        return std::chrono::floor<Steps>(std::chrono::system_clock::now().time_since_epoch()).count() + Until1970;
    }
    UniqueIdUtil::Bytes Next() {
        const std::lock_guard lock(mutex);
        int64_t now = Now();
        if (now < last) {
            ++sequence;
            node[8] = static_cast<uint8_t>(sequence >> 8);
            node[9] = static_cast<uint8_t>(sequence);
        }
        // Waits for the clock to move on, because two calls within the same step would otherwise
        // return identical bytes.
        while (now == last) {
            std::this_thread::yield();
            now = Now();
        }
        last = now;
        // The lowest 32 bits of the time come first, then the middle 16, then the highest 16. A
        // time of 0x0123456789ABCDEF gives the bytes 89 AB CD EF 45 67 01 23, and SetVersion(1)
        // later turns the 01 into 11.
        constexpr int Shifts[] = {24, 16, 8, 0, 40, 32, 56, 48};
        UniqueIdUtil::Bytes bytes = node;
        for (size_t i = 0; i < 8; ++i) bytes[i] = static_cast<uint8_t>(now >> Shifts[i]);
        return bytes;
    }

    std::mutex mutex;
    UniqueIdUtil::Bytes node;
    uint16_t sequence;
    int64_t last = Now();
};

}  // namespace

// Constant initialization sets these before any dynamic initializer runs, so other static objects
// can use them.
constinit const UniqueIdUtil UniqueIdUtil::Empty;
constinit const UniqueIdUtil UniqueIdUtil::NamespaceDNS = Namespace(0x10);
constinit const UniqueIdUtil UniqueIdUtil::NamespaceURL = Namespace(0x11);
constinit const UniqueIdUtil UniqueIdUtil::NamespaceOID = Namespace(0x12);
constinit const UniqueIdUtil UniqueIdUtil::NamespaceX500 = Namespace(0x14);

UniqueIdUtil UniqueIdUtil::Generate() {
    UniqueIdUtil id(FirstSixteen(Marrowvale::RandomBytes(16)));
    id.SetVersion(4);
    return id;
}

UniqueIdUtil UniqueIdUtil::GenerateSequential() {
    static TimeGenerator generator;
    UniqueIdUtil id(generator.Next());
    id.SetVersion(1);
    return id;
}

UniqueIdUtil UniqueIdUtil::GenerateName(const UniqueIdUtil& space, std::string_view name) {
    // The raw bytes of the space go before the name, so a name's identifier depends on its space,
    // and the same pair gives the same result each time.
    std::string text(space.bytes.begin(), space.bytes.end());
    UniqueIdUtil id(FirstSixteen(Marrowvale::Sha1(text.append(name))));
    id.SetVersion(5);
    return id;
}

UniqueIdUtil UniqueIdUtil::Parse(std::string_view text) {
    // Skips what precedes the first hex digit, such as a brace. Without any digit, npos is limited
    // to the text's size, and the empty rest fails the length test below.
    text.remove_prefix(std::min(text.find_first_of("0123456789abcdefABCDEF"), text.size()));
    const bool dashed = text.size() >= 36 && std::ranges::all_of(Dashes, [&](size_t at) { return text[at] == '-'; });
    if (text.size() < 32) throw Platform::DataError("Unrecognized format");
    UniqueIdUtil id;
    size_t at = 0;
    for (uint8_t& byte : id.bytes) {
        // Counts characters, not digits: before the fifth byte is read, this steps over the dash
        // from 8 to 9.
        if (dashed && std::ranges::find(Dashes, at) != std::end(Dashes)) ++at;
        const auto read = Platform::ParseNumber<uint8_t>(text.substr(at, 2), 16);
        if (!read) throw Platform::DataError("Not a hex character");
        byte = *read;
        at += 2;
    }
    return id;
}

std::optional<UniqueIdUtil> UniqueIdUtil::TryParse(std::string_view text) {
    try {
        return Parse(text);
    } catch (const Platform::DataError&) {
        return std::nullopt;
    }
}

std::string UniqueIdUtil::ToString() const {
    constexpr char Digits[] = "0123456789abcdef";
    std::string text;
    for (const uint8_t byte : bytes) {
        // The length so far is the position of the next character, so the first dash is added once
        // 8 digits are written.
        if (std::ranges::find(Dashes, text.size()) != std::end(Dashes)) text += '-';
        text += {Digits[byte >> 4], Digits[byte & 15]};
    }
    return text;
}

// The upper half of byte 6 counts as a version only if the top two bits of byte 8 are 10.
int UniqueIdUtil::Version() const { return (bytes[8] & 0xC0) == 0x80 ? bytes[6] >> 4 : 0; }

void UniqueIdUtil::SetVersion(int version) {
    // The other bits keep their values. With version 4, FF in byte 8 becomes BF, and AB in byte 6
    // becomes 4B.
    bytes[8] = static_cast<uint8_t>((bytes[8] & 0x3F) | 0x80);
    bytes[6] = static_cast<uint8_t>((bytes[6] & 0x0F) | version << 4);
}

UniqueIdUtil::UniqueIdUtil(const Guid& guid) {
    for (int i = 0; i < 4; ++i) bytes[i] = static_cast<uint8_t>(guid.a >> (24 - 8 * i));
    for (int i = 0; i < 2; ++i) {
        bytes[4 + i] = static_cast<uint8_t>(guid.b >> (8 - 8 * i));
        bytes[6 + i] = static_cast<uint8_t>(guid.c >> (8 - 8 * i));
    }
    std::ranges::copy(guid.d, bytes.begin() + 8);
}

Guid UniqueIdUtil::ToGuid() const {
    const auto number = [this](int from, int count) {
        uint32_t value = 0;
        for (int i = from; i < from + count; ++i) value = value << 8 | bytes[i];
        return value;
    };
    Guid guid{number(0, 4), static_cast<uint16_t>(number(4, 2)), static_cast<uint16_t>(number(6, 2)), {}};
    std::copy(bytes.begin() + 8, bytes.end(), guid.d.begin());
    return guid;
}

void UniqueIdUtil::Serialize(Platform::NetworkWriter& writer) const {
    const auto number = [&](size_t at) { return static_cast<uint16_t>(bytes[at] << 8 | bytes[at + 1]); };
    writer.WriteUInt32(static_cast<uint32_t>(number(0)) << 16 | number(2));
    writer.WriteUInt16(number(4));
    writer.WriteUInt16(number(6));
    writer.WriteRaw(std::span(bytes).subspan(8));
}

UniqueIdUtil UniqueIdUtil::Deserialize(Platform::NetworkReader& reader) {
    UniqueIdUtil id;
    const uint32_t a = reader.ReadUInt32();
    // A braced list is evaluated from left to right, so the two reads follow the order in which
    // Serialize wrote the fields.
    const uint16_t fields[] = {static_cast<uint16_t>(a >> 16), static_cast<uint16_t>(a), reader.ReadUInt16(),
                               reader.ReadUInt16()};
    for (size_t i = 0; i < 8; ++i) id.bytes[i] = static_cast<uint8_t>(fields[i / 2] >> (i % 2 == 0 ? 8 : 0));
    for (size_t i = 8; i < 16; ++i) id.bytes[i] = reader.ReadByte();
    return id;
}

std::strong_ordering UniqueIdUtil::CompareSequential(const UniqueIdUtil& a, const UniqueIdUtil& b) {
    if (a.Version() != 1 || b.Version() != 1) throw std::invalid_argument("UniqueId's must be version 1");
    // Compare the bytes of the time, starting with the highest, and then the sequence number.
    for (const size_t at : {6, 7, 4, 5, 0, 1, 2, 3, 8, 9}) {
        // Byte 6 also holds the version, but that is 1 on both sides here and can't decide the
        // result.
        if (a.bytes[at] != b.bytes[at]) return a.bytes[at] <=> b.bytes[at];
    }
    // Identifiers that differ only in bytes 10 to 15 also count as equal here, unlike with
    // operator==.
    return std::strong_ordering::equal;
}

}  // namespace Utils
