#pragma once

#include <stdexcept>

namespace Platform {

// A data file or a document that cannot be read as what it should be. The text names the place.
class DataError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace Platform
