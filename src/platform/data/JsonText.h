#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <string>
#include <string_view>

// Functions that read and write JSON text. Documents are Boost.JSON values, which keep the order of members and never
// round 64-bit integers. To write text that is hashed or sent to a peer, use Write instead of Boost's own serializer,
// which writes 2.0 as 2E0.
namespace Platform::Json {

// The next two functions parse JSON text. If it has a syntax error, they throw a DataError that names the line.
// ParseDataFile also accepts comments, trailing commas, and the byte order mark that some Windows editors write.
boost::json::value Parse(std::string_view text);
boost::json::value ParseDataFile(std::string_view text);

std::string Write(const boost::json::value& value);
std::string Write(const boost::json::object& object);
void AppendString(std::string& text, std::string_view value);
void AppendNumber(std::string& text, double value);

}  // namespace Platform::Json
