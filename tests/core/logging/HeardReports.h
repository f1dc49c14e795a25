#pragma once

#include <string>
#include <vector>

#include "core/logging/ExceptionReports.h"

namespace Marrowvale {

// What reaches the crash reports during its life: of an exception the message, of a broken expectation the reason.
struct HeardReports {
    std::vector<std::string> texts;
    Platform::Subscription listening = OnExceptionReported().Add([this](const ExceptionReport& report) {
        texts.push_back(report.message.empty() ? report.text : report.message);
    });
};

}  // namespace Marrowvale
