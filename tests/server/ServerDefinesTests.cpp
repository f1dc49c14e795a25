#include "server/settings/ServerDefines.h"

#include <gtest/gtest.h>

#include <map>

#include "platform/data/DataError.h"

using Marrowvale::NativeLogLevel;
using Marrowvale::ServerDefines;

namespace {

ServerDefines From(const std::map<std::string, std::string>& environment) {
    return ServerDefines::FromEnvironment([&](const char* name) -> const char* {
        const auto found = environment.find(name);
        return found == environment.end() ? nullptr : found->second.c_str();
    });
}

TEST(ServerDefines, ReadTheEnvironmentVariables) {
    const ServerDefines settings = From({{"TARGET_FRAME_RATE", ""},
                                         {"MATCH_START_TIMEOUT", "2.5"},
                                         {"TENNIS_PITAYA_METRICS_STATSD_ENABLED", "TRUE"},
                                         {"TENNIS_SERVER_REGION", "sa"},
                                         {"GAMEPLAY_MAX_ATTEMPTS", "200"}});
    EXPECT_EQ(settings.targetFrameRate, 60);
    EXPECT_EQ(settings.maxConns, 32);
    EXPECT_EQ(From({{"MAX_NUMBER_OF_MATCHES", "30"}}).maxConns, 120)
        << "the limit must suffice for the players of all matches";
    EXPECT_EQ(settings.matchStartTimeout, 2.5f);
    EXPECT_TRUE(settings.statsdEnabled);
    EXPECT_EQ(settings.region, "sa");
    EXPECT_EQ(settings.maxConnectionAttempt, 200);
    EXPECT_FALSE(settings.localhost.empty());
    EXPECT_FALSE(settings.grpcHost.empty());
}

TEST(ServerDefines, RefuseInvalidValues) {
    using Variable = std::pair<const std::string, std::string>;
    for (const Variable& wrong :
         {Variable{"TENNIS_PITAYA_METRICS_STATSD_ENABLED", "yes"}, Variable{"GAMEPLAY_MAX_ATTEMPTS", "300"},
          Variable{"TARGET_FRAME_RATE", "60fps"}, Variable{"MATCH_START_TIMEOUT", "nan"},
          Variable{"MAX_NUMBER_OF_MATCHES", "0"}, Variable{"TARGET_FRAME_RATE", "0"},
          Variable{"PERCENTAGE_USAGE", "700"}, Variable{"PERCENTAGE_USAGE", "-1"},
          Variable{"REPLAY_URL", "127.0.0.1:8080/replay"}, Variable{"MAESTRO_URL", "127.0.0.1:8080"}}) {
        EXPECT_THROW(From({wrong}), Platform::DataError) << wrong.first;
    }
}

TEST(ServerDefines, ParseTheLogLevelOfTheCluster) {
    const auto level = [](const char* text) { return From({{"TENNIS_PITAYA_NATIVE_LOG_LEVEL", text}}).nativeLogLevel; };
    EXPECT_EQ(level(""), NativeLogLevel::Info);
    EXPECT_EQ(level("Error"), NativeLogLevel::Error);
    EXPECT_EQ(level("3"), NativeLogLevel::Error);
    EXPECT_EQ(level("error"), NativeLogLevel::Debug);
}

}  // namespace
