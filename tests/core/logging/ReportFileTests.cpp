#include "core/logging/ReportFile.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "platform/data/DataError.h"
#include "tests/core/TemporaryFolder.h"

using namespace Marrowvale;

namespace {

TEST(ReportFile, KeepsEventsAndExceptions) {
    const TemporaryFolder folder;
    Logger::SetSink([](const ::LogEvent&) {});
    ReportFile(folder / "reports").LogEvent("match_started", {{"tour", "Tour1"}, {"players", 2}});
    {
        ReportFile reports(folder / "reports");
        LogException(std::runtime_error("no \"such\" match"), "While looking for it");
    }
    LogException(std::runtime_error("nobody listens"), "");
    Logger::SetSink(Logger::WriteToStandardOutput);

    std::ifstream file(folder / "reports");
    std::vector<boost::json::object> lines;
    for (std::string line; std::getline(file, line);) lines.push_back(boost::json::parse(line).as_object());
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].at("msg"), "match_started");
    EXPECT_EQ(lines[0].at("players"), 2);
    EXPECT_EQ(lines[1].at("msg"), "While looking for it");
    EXPECT_EQ(lines[1].at("@x"), "std::runtime_error: no \"such\" match");
    EXPECT_THROW(ReportFile(folder / "reports/no/folder"), Platform::DataError);
}

}  // namespace
