#include "core/logging/Logger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "core/logging/CustomJsonFormatter.h"
#include "core/logging/EngineConsole.h"
#include "core/logging/Enrichers.h"
#include "tests/core/logging/LogListener.h"

using namespace Marrowvale;
using testing::ElementsAre;

namespace {

class LoggerTest : public testing::Test {
protected:
    std::vector<std::string> lines;
    const LogListener listener{
        LogLevel::Information, [this](const LogEvent& event) {
            LogEvent atNoon = event;
            atNoon.time = std::chrono::sys_days(std::chrono::January / 5 / 2026) + std::chrono::hours(12);
            lines.push_back(CustomJsonFormatter::FormatEvent(atNoon).substr(39));  // without the time
        }};
};

TEST_F(LoggerTest, WritesFixedMembersThenProperties) {
    Logger::LogInfo("took {Elapsed:0.00} s of \"{B}\"", 1.5, 2);
    Logger::LogDebug("unheard");
    try {
        throw std::runtime_error("broken\nhere");
    } catch (const std::exception& error) {
        Logger::LogError(error, "failed");
    }
    EXPECT_THAT(
        lines,
        ElementsAre(
            R"("msg":"took {Elapsed:0.00} s of \"{B}\"","@r":["1.50"],"level":"Information","Elapsed":1.5,"B":2})",
            R"("msg":"failed","level":"Error","@x":"std::runtime_error: broken\nhere"})"));
}

TEST_F(LoggerTest, EnrichersAddPropertiesThatTheMessageLacks) {
    const std::vector<LogEnricher> match{
        std::make_shared<MatchInfoEnricher>("m1", std::vector<std::string>{"p1", "p2"}, "GameServer")};
    {
        const LogScope step(match);
        Logger::LogWarning("{MatchId} ends", "other");
        Logger::ForContext(std::make_shared<FieldEnricher>(FieldEnricher().WithField("@x", 1))).LogWarning("field");
    }
    Logger::LogWarning("between steps");
    EXPECT_THAT(
        lines,
        ElementsAre(
            R"("msg":"{MatchId} ends","level":"Warning","MatchId":"other","Players":["p1","p2"],"App":"GameServer"})",
            R"("msg":"field","level":"Warning","@@x":1,"MatchId":"m1","Players":["p1","p2"],"App":"GameServer"})",
            R"("msg":"between steps","level":"Warning"})"));
}

TEST(Enrichers, ProcessEnricherDoesNotOverwriteTheAppName) {
    LogEvent event{};
    event.Overwrite("App", "BullseyeGameServer");
    ProcessEnricher("GameServer").Enrich(event);
    std::string app;
    event.Find("App")->AppendJson(app);
    EXPECT_EQ(app, "\"BullseyeGameServer\"");
    EXPECT_NE(event.Find("MachineName"), nullptr);
}

TEST(EngineConsole, FillsInTheArgumentsOfMessages) {
    LogEvent event{};
    event.messageTemplate = "{{A}} {B:0.00} of {C}, {Unknown}";
    event.properties = {{"B", 1.5}, {"C", "all"}};
    event.exception = "broken";
    EXPECT_EQ(RenderMessage(event), "{A} 1.50 of all, {Unknown}\nbroken");
}

}  // namespace
