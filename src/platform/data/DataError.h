#pragma once

#include <stdexcept>

namespace Platform {

// Thrown if a file, a document or a setting is invalid or can't be used. The message says where the problem is.
class DataError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace Platform
