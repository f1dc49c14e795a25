#pragma once

#include <string>
#include <vector>

#include "core/logging/ExceptionReports.h"

namespace Marrowvale {

// While this object exists, it records all texts that are sent as crash reports: the messages of exceptions, and the
// reasons of failed expectations.
struct HeardReports {
    std::vector<std::string> texts;
    Platform::Subscription listening = OnExceptionReported().Add([this](const ExceptionReport& report) {
        texts.push_back(report.message.empty() ? report.text : report.message);
    });
};

}  // namespace Marrowvale
