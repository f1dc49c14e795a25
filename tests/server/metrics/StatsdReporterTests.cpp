#include "server/metrics/StatsdReporter.h"

#include <gtest/gtest.h>

#include "platform/data/DataError.h"

namespace Server {
namespace {

TEST(StatsdReporter, SendsEachMeasurementWithItsTags) {
    Net::DatagramSocket collector = Net::DatagramSocket::Listening("127.0.0.1", 0, {});
    const std::pair<std::string_view, std::string_view> constant[] = {{"game", "tennis"}};
    const std::pair<std::string_view, std::string_view> own[] = {{"pod", "a,b:c|d"}};
    StatsdReporter reporter("127.0.0.1:" + std::to_string(collector.Port()), "tennis.", constant);
    const auto received = [&] {
        const auto datagram = collector.Receive(0.0);
        return datagram ? std::string(datagram->bytes.begin(), datagram->bytes.end()) : "nothing";
    };
    reporter.ReportGauge("running_matches", own, 3);
    EXPECT_EQ(received(), "tennis.running_matches:3.0|g|#game:tennis,pod:a_b_c_d");
    reporter.ReportCount("handled", {}, 1);
    EXPECT_EQ(received(), "tennis.handled:1.0|c|#game:tennis");
    reporter.ReportSummary("frame_time", {}, 0.0166);
    EXPECT_EQ(received(), "tennis.frame_time:0.0166|h|#game:tennis");
}

TEST(StatsdReporter, RefusesInvalidAddresses) {
    for (const char* address : {"127.0.0.1", "127.0.0.1:", "127.0.0.1:port", "127.0.0.1:99999", "127.0.0.1:80x"}) {
        EXPECT_THROW(StatsdReporter(address, "", {}), Platform::DataError) << address;
    }
}

}  // namespace
}  // namespace Server
