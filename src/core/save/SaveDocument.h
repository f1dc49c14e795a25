#pragma once

#include <boost/json/object.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"
#include "platform/math/Vector3.h"

namespace Marrowvale {

// Structured data with a compact binary format. The format stores repeated keys as numbers and all numbers as doubles,
// and leaves out members that are null.
struct SaveDocument {
    static constexpr int32_t UndefinedVersion = 0;

    int32_t Version = UndefinedVersion;
    boost::json::object Root;

    // Throws a DataError if the result couldn't be read again, because a key looks like "$5" or the data is nested more
    // than 500 levels deep.
    std::string ToRawBytes() const;
    // Returns an empty document if there are no bytes. Throws a DataError if the bytes aren't a document.
    static SaveDocument FromRawBytes(std::string_view bytes);
};

// A document that is stored in an asset.
struct SaveDocumentAsset {
    std::string data;  // the binary format, as Base64

    SaveDocument Document() const;
    void SetDocument(const SaveDocument& document);

    FIELDS(data)
};

std::string ToBase64String(const boost::json::object& object);
// Returns nothing for an empty text. Throws a DataError if the text doesn't contain an object.
std::optional<boost::json::object> FromBase64String(std::string_view text);

// Convert common types to and from values in a document. Loading a value of the wrong type returns zero or the default.
namespace SaveUtils {

boost::json::value SaveVector3(Platform::Vector3 vector);
Platform::Vector3 LoadVector3(const boost::json::value& value);
boost::json::value SaveDateTime(DateTime date);
DateTime LoadDateTime(const boost::json::value& value, DateTime defaultDate);
boost::json::value SaveTimeSpan(TimeSpan span);
TimeSpan LoadTimeSpan(const boost::json::value& value);

}  // namespace SaveUtils

}  // namespace Marrowvale
