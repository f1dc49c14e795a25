#include "core/logging/ExceptionReports.h"

#include "core/logging/BrokenExpectation.h"
#include "core/logging/Logger.h"

namespace Marrowvale {

void LogException(const std::exception& error, std::string_view message) {
    Logger::LogError(error, "{0}", message);
    OnExceptionReported()(error, message);
}

void ReportError(const std::string& reason) {
    Logger::LogError("{0}", reason);
    OnExceptionReported()(BrokenExpectation(reason), {});
}

Platform::Event<const std::exception&, std::string_view>& OnExceptionReported() {
    static Platform::Event<const std::exception&, std::string_view> event;
    return event;
}

}  // namespace Marrowvale
