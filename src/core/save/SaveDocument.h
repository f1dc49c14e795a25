#pragma once

#include <boost/json/object.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"
#include "platform/math/Vector3.h"

namespace Marrowvale {

// Structured data that can be stored in a compact binary format. In this format, repeated keys become short references,
// all numbers are doubles, and members that are null are left out.
struct SaveDocument {
    static constexpr int32_t UndefinedVersion = 0;

    int32_t Version = UndefinedVersion;
    boost::json::object Root;

    // Returns the document in its binary format. Throws a DataError if FromRawBytes couldn't read the result back. This
    // happens if a key looks like "$5", or if the data is nested more than 500 levels deep.
    std::string ToRawBytes() const;
    // Reads the binary format. Returns an empty document if there are no bytes. Throws a DataError if the bytes are
    // invalid.
    static SaveDocument FromRawBytes(std::string_view bytes);
};

// An asset that contains a document.
struct SaveDocumentAsset {
    std::string data;  // the binary format, as Base64

    SaveDocument Document() const;
    void SetDocument(const SaveDocument& document);

    FIELDS(data)
};

std::string ToBase64String(const boost::json::object& object);
// Reads the result of ToBase64String. Returns nothing if the text is empty. Throws a DataError if the text is invalid.
std::optional<boost::json::object> FromBase64String(std::string_view text);

// Functions that convert common types to and from values in a document. If a stored value has the wrong type, loading
// returns zero or the default.
namespace SaveUtils {

boost::json::value SaveVector3(Platform::Vector3 vector);
Platform::Vector3 LoadVector3(const boost::json::value& value);
boost::json::value SaveDateTime(DateTime date);
DateTime LoadDateTime(const boost::json::value& value, DateTime defaultDate);
boost::json::value SaveTimeSpan(TimeSpan span);
TimeSpan LoadTimeSpan(const boost::json::value& value);

}  // namespace SaveUtils

}  // namespace Marrowvale
