#include "server/scheduler/GameMaestroClient.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "platform/data/JsonText.h"

namespace Server {
namespace {

using enum RoomStatus;
using testing::ElementsAre;

class GameMaestroClientTest : public testing::Test {
protected:
    void UpdateWith(size_t count) {
        matches = count;
        client.Update();
    }

    Platform::Time time;
    size_t matches = 0;
    size_t ended = 0;  // ended matches that haven't been removed yet
    int ends = 0;
    std::vector<RoomStatus> reports;
    std::string metadata;
    GameMaestroClient client{time,
                             {.serverId = "g", .region = "eu"},
                             {[this] { return matches; }, [this] { return matches + ended == 0; },
                              [] { return boost::json::object{{"3", "occupied"}}; }, [this] { ++ends; }},
                             [this](RoomStatus status, boost::json::object data) {
                                 reports.push_back(status);
                                 metadata = Platform::Json::Write(data);
                             }};
};

TEST_F(GameMaestroClientTest, AcceptsMatchesAgainOnceSomePlacesAreFree) {
    for (const size_t count : {7, 8, 7, 6}) UpdateWith(count);
    EXPECT_THAT(reports, ElementsAre(Occupied));
    UpdateWith(5);
    EXPECT_THAT(reports, ElementsAre(Occupied, Ready));
    EXPECT_EQ(metadata, R"({"max_matches":"8","pitaya_server_id":"g","region":"eu","ping":"true","3":"occupied"})");
}

TEST_F(GameMaestroClientTest, TerminatesAfterTheLastMatch) {
    matches = 8;  // even a full server can terminate
    client.Terminate();
    client.Terminate();
    ended = 1;
    for (const size_t count : {8, 1, 0}) UpdateWith(count);
    EXPECT_THAT(reports, ElementsAre(Terminating, Terminating));
    EXPECT_EQ(ends, 0);
    ended = 0;
    for (const size_t count : {0, 0}) UpdateWith(count);
    EXPECT_EQ(ends, 1);
    client.ForceTerminatedStatus();
    client.Terminate();
    EXPECT_THAT(reports, ElementsAre(Terminating, Terminating, Terminated));
}

TEST_F(GameMaestroClientTest, RepeatsItsReportRegularly) {
    for (time.unscaledTime = 0.0; time.unscaledTime < 7.0; time.unscaledTime += 0.5) client.Update();
    EXPECT_THAT(reports, ElementsAre(Ready, Ready));
}

}  // namespace
}  // namespace Server
