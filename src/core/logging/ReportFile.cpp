#include "core/logging/ReportFile.h"

#include "core/logging/CustomJsonFormatter.h"
#include "core/logging/ExceptionReports.h"
#include "platform/data/DataError.h"
#include "platform/data/TypeName.h"

namespace Marrowvale {

ReportFile::ReportFile(const std::filesystem::path& path) {
    std::error_code ignored;  // opening tells
    std::filesystem::create_directories(path.parent_path(), ignored);
    file.open(path, std::ios::app);
    if (!file) throw Platform::DataError(path.string() + " cannot be written");
    exceptions = OnExceptionReported().Add([this](const std::exception& error, std::string_view message) {
        Write({std::chrono::system_clock::now(),
               LogLevel::Error,
               std::string(message),
               Platform::TypeName(typeid(error)) + ": " + error.what(),
               {}});
    });
}

void ReportFile::LogEvent(std::string eventId, Parameters parameters) {
    Write({std::chrono::system_clock::now(), LogLevel::Information, std::move(eventId), {}, std::move(parameters)});
}

// At once, since a crash may follow.
void ReportFile::Write(const ::LogEvent& event) {
    file << CustomJsonFormatter::FormatEvent(event) + '\n' << std::flush;
}

}  // namespace Marrowvale
