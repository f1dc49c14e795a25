#pragma once

#include <string>
#include <vector>

#include "core/logging/ExceptionReports.h"

namespace Marrowvale {

// While this object exists, it records the text of each exception or error that the program reports.
struct HeardReports {
    std::vector<std::string> texts;
    Platform::Subscription listening = OnExceptionReported().Add([this](const ExceptionReport& report) {
        texts.push_back(report.message.empty() ? report.text : report.message);
    });
};

}  // namespace Marrowvale
