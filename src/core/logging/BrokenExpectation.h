#pragma once

#include <stdexcept>

namespace Marrowvale {

// What ReportError reports: nothing was thrown, and the text is the reason.
class BrokenExpectation : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace Marrowvale
