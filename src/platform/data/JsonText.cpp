#include "platform/data/JsonText.h"

#include <boost/json/src.hpp>
#include <charconv>
#include <cmath>

#include "platform/data/DataError.h"

namespace Platform::Json {

namespace {

boost::json::value ParseWith(std::string_view text, const boost::json::parse_options& options) {
    boost::json::stream_parser parser({}, options);
    boost::system::error_code error;
    size_t read = parser.write_some(text, error);
    if (!error && read < text.size()) error = boost::json::error::extra_data;
    if (!error) parser.finish(error);
    if (error) {
        const auto line = 1 + std::count(text.begin(), text.begin() + std::min(read, text.size()), '\n');
        throw DataError("line " + std::to_string(line) + ": " + error.message());
    }
    return parser.release();
}

void Append(std::string& text, const boost::json::value& value);

void Append(std::string& text, const boost::json::object& object) {
    text += '{';
    bool first = true;
    for (const auto& member : object) {
        if (!std::exchange(first, false)) text += ',';
        AppendString(text, member.key());
        text += ':';
        Append(text, member.value());
    }
    text += '}';
}

void Append(std::string& text, const boost::json::value& value) {
    switch (value.kind()) {
        case boost::json::kind::null: text += "null"; break;
        case boost::json::kind::bool_: text += value.get_bool() ? "true" : "false"; break;
        case boost::json::kind::int64: text += std::to_string(value.get_int64()); break;
        case boost::json::kind::uint64: text += std::to_string(value.get_uint64()); break;
        case boost::json::kind::double_: AppendNumber(text, value.get_double()); break;
        case boost::json::kind::string: AppendString(text, value.get_string()); break;
        case boost::json::kind::array: {
            text += '[';
            bool first = true;
            for (const auto& element : value.get_array()) {
                if (!std::exchange(first, false)) text += ',';
                Append(text, element);
            }
            text += ']';
            break;
        }
        case boost::json::kind::object: Append(text, value.get_object()); break;
    }
}

}  // namespace

boost::json::value Parse(std::string_view text) { return ParseWith(text, {}); }

boost::json::value ParseDataFile(std::string_view text) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
    boost::json::parse_options options;
    options.allow_comments = true;
    options.allow_trailing_commas = true;
    return ParseWith(text, options);
}

std::string Write(const boost::json::value& value) {
    std::string text;
    Append(text, value);
    return text;
}

std::string Write(const boost::json::object& object) {
    std::string text;
    Append(text, object);
    return text;
}

void AppendString(std::string& text, std::string_view value) {
    text += '"';
    for (const char c : value) {
        switch (c) {
            case '"': text += "\\\""; break;
            case '\\': text += "\\\\"; break;
            case '\n': text += "\\n"; break;
            case '\r': text += "\\r"; break;
            case '\t': text += "\\t"; break;
            default:
                if (static_cast<unsigned char>(c) < 0x20) {
                    constexpr char Digits[] = "0123456789abcdef";
                    text += "\\u00";
                    text += Digits[c >> 4];
                    text += Digits[c & 15];
                } else {
                    text += c;
                }
        }
    }
    text += '"';
}

void AppendNumber(std::string& text, double value) {
    if (!std::isfinite(value)) {  // JSON has no infinity or NaN
        text += "null";
        return;
    }
    char digits[32];
    const auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    const std::string_view written(digits, end - digits);
    text += written;
    if (written.find_first_of(".e") == std::string_view::npos) text += ".0";
}

}  // namespace Platform::Json
