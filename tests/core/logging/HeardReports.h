#pragma once

#include <string>
#include <vector>

#include "core/logging/ExceptionReports.h"

namespace Marrowvale {

// Records all exceptions and errors that the program reports while this object exists. `texts` contains the message
// that was passed to LogException, or the text of the exception or error if there is no message.
struct HeardReports {
    std::vector<std::string> texts;
    Platform::Subscription listening = OnExceptionReported().Add([this](const ExceptionReport& report) {
        texts.push_back(report.message.empty() ? report.text : report.message);
    });
};

}  // namespace Marrowvale
