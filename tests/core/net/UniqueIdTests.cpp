#include "core/net/UniqueIdUtil.h"

#include <gtest/gtest.h>

#include <set>

#include "platform/data/DataError.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

using Utils::UniqueIdUtil;

namespace {

TEST(UniqueId, ReadsAndWritesTexts) {
    const std::string dns = "6ba7b810-9dad-11d1-80b4-00c04fd430c8";
    EXPECT_EQ(UniqueIdUtil::NamespaceDNS.ToString(), dns);
    for (const auto& text :
         std::vector<std::string>{dns, "{6BA7B810-9DAD-11D1-80B4-00C04FD430C8}", "6ba7b8109dad11d180b400c04fd430c8"}) {
        EXPECT_EQ(UniqueIdUtil::Parse(text), UniqueIdUtil::NamespaceDNS) << text;
    }
    for (const auto& text :
         std::vector<std::string>{"", dns.substr(0, 31), dns.substr(0, 35), "6ba7b8109dad11d180b400c04fd430cx"}) {
        EXPECT_EQ(UniqueIdUtil::TryParse(text), std::nullopt) << text;
    }
    EXPECT_LT(UniqueIdUtil::Parse("7fffffff9dad11d180b400c04fd430c8"),
              UniqueIdUtil::Parse("800000009dad11d180b400c04fd430c8"));
}

TEST(UniqueId, KeepsTheFieldsOfAGuid) {
    const Utils::Guid guid = UniqueIdUtil::NamespaceDNS.ToGuid();
    EXPECT_EQ(guid, (Utils::Guid{0x6ba7b810, 0x9dad, 0x11d1, {0x80, 0xb4, 0x00, 0xc0, 0x4f, 0xd4, 0x30, 0xc8}}));
    EXPECT_EQ(UniqueIdUtil(guid), UniqueIdUtil::NamespaceDNS);
}

TEST(UniqueId, GeneratesEveryVersion) {
    // This example is from RFC 9562, the standard for UUIDs.
    EXPECT_EQ(UniqueIdUtil::GenerateName(UniqueIdUtil::NamespaceDNS, "www.example.com").ToString(),
              "2ed6657d-e927-568b-95e1-2665a8aea6a2");
    EXPECT_EQ(UniqueIdUtil::GenerateName(UniqueIdUtil::NamespaceDNS, std::string(1000, 'x')).Version(), 5);
    std::set<UniqueIdUtil> ids;
    UniqueIdUtil last = UniqueIdUtil::GenerateSequential();
    for (int i = 0; i < 1000; ++i) {
        const UniqueIdUtil random = UniqueIdUtil::Generate(), next = UniqueIdUtil::GenerateSequential();
        EXPECT_EQ(random.Version(), 4);
        EXPECT_EQ(next.Version(), 1);
        EXPECT_TRUE(UniqueIdUtil::CompareSequential(last, next) < 0);
        ids.insert({random, next});
        last = next;
    }
    EXPECT_EQ(ids.size(), 2000u);
    EXPECT_THROW(UniqueIdUtil::CompareSequential(last, UniqueIdUtil::Generate()), std::invalid_argument);
}

TEST(UniqueId, IsSerializedInTheByteOrderOfAGuid) {
    Platform::NetworkWriter writer;
    UniqueIdUtil::NamespaceDNS.Serialize(writer);
    const std::vector<uint8_t> expected{0x10, 0xb8, 0xa7, 0x6b, 0xad, 0x9d, 0xd1, 0x11,
                                        0x80, 0xb4, 0x00, 0xc0, 0x4f, 0xd4, 0x30, 0xc8};
    EXPECT_EQ(std::vector(writer.Bytes().begin(), writer.Bytes().end()), expected);
    Platform::NetworkReader reader(writer.Bytes());
    EXPECT_EQ(UniqueIdUtil::Deserialize(reader), UniqueIdUtil::NamespaceDNS);
}

}  // namespace
