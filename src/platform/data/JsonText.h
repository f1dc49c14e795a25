#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <string>
#include <string_view>

// JSON as text. The document model is Boost.JSON, which keeps the order of members and every 64-bit integer; its
// own writer is not used where a text is hashed or read by a peer, since it writes 2.0 as 2E0.
namespace Platform::Json {

// Throws a DataError that names the place of the fault. Data files may have comments and trailing commas.
boost::json::value Parse(std::string_view text);
boost::json::value ParseDataFile(std::string_view text);

std::string Write(const boost::json::value& value);
std::string Write(const boost::json::object& object);
void AppendString(std::string& text, std::string_view value);
void AppendNumber(std::string& text, double value);

}  // namespace Platform::Json
