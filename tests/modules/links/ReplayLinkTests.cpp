#include "modules/links/ReplayLink.h"

#include <gmock/gmock.h>

using Marrowvale::ReplayLink;

namespace {

std::string Read(const char* address) {
    const auto link = ReplayLink::Parse(address);
    return link ? link->matchId + " of " + link->playerPublicId : "";
}

TEST(ReplayLinkTest, ReadsTheMatchAndThePlayer) {
    EXPECT_EQ(Read("https://x.org/replay.html?matchId=abc-1&playerPublicId=p1"), "abc-1 of p1");
    EXPECT_EQ(Read("tennis://replay?playerPublicId=p1&more&matchId=abc.dkr=2#top"), "abc.dkr of p1");
    for (const char* wrong :
         {"https://x.org/replay?matchId=abc", "https://x.org/replay", "replay?matchId=a&playerPublicId=p",
          "https://x.org/shop?matchId=a&playerPublicId=p", "https://x.org/replay?MatchId=a&playerPublicId=p",
          "https://x.org/replay?matchId=../../a&playerPublicId=p",
          "https://x.org/replay?matchId=a&matchId=b&playerPublicId=p"}) {
        EXPECT_EQ(Read(wrong), "") << wrong;
    }
}

}  // namespace
