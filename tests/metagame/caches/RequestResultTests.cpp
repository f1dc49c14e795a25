#include "metagame/caches/RequestResult.h"

#include <gmock/gmock.h>

namespace Metagame {
namespace {

TEST(RequestResultTest, ReachesListenersAddedBeforeOrAfterIt) {
    std::vector<std::string> heard;
    const auto listen = [&heard](RequestResult<std::string>& request, const std::string& who) {
        return request.AddCompleted([&heard, who](const std::string& result) { heard.push_back(who + result); });
    };
    RequestResult<std::string> request, known("0");
    const auto early = listen(request, "early ");
    listen(request, "gone ").End();
    EXPECT_TRUE(request.KeepWaiting());

    request.OnResult("1");
    const auto late = listen(request, "late "), atOnce = listen(known, "known ");
    EXPECT_THAT(heard, testing::ElementsAre("early 1", "late 1", "known 0"));
    EXPECT_FALSE(request.KeepWaiting());
    EXPECT_EQ(request.Result(), "1");
}

}  // namespace
}  // namespace Metagame
