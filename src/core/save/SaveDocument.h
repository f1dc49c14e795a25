#pragma once

#include <boost/json/object.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"
#include "platform/math/Vector3.h"

namespace Marrowvale {

// Structured data in a compact binary form, in which a key that comes again is only its number. All numbers
// are kept as doubles, and members that are null are left out.
struct SaveDocument {
    static constexpr int32_t UndefinedVersion = 0;

    int32_t Version = UndefinedVersion;
    boost::json::object Root;

    // A DataError for what could not be read again: a key such as "$5", or data nested more than 500 deep.
    std::string ToRawBytes() const;
    // An empty document for no bytes. Throws a DataError for what is no document.
    static SaveDocument FromRawBytes(std::string_view bytes);
};

// A document among the assets.
struct SaveDocumentAsset {
    std::string data;  // its bytes, in Base64

    SaveDocument Document() const;
    void SetDocument(const SaveDocument& document);

    FIELDS(data)
};

std::string ToBase64String(const boost::json::object& object);
// Nothing for an empty text. Throws a DataError for what is no object.
std::optional<boost::json::object> FromBase64String(std::string_view text);

// How common types stand in a document. What is of another kind reads as zero, or as the default.
namespace SaveUtils {

boost::json::value SaveVector3(Platform::Vector3 vector);
Platform::Vector3 LoadVector3(const boost::json::value& value);
boost::json::value SaveDateTime(DateTime date);
DateTime LoadDateTime(const boost::json::value& value, DateTime defaultDate);
boost::json::value SaveTimeSpan(TimeSpan span);
TimeSpan LoadTimeSpan(const boost::json::value& value);

}  // namespace SaveUtils

}  // namespace Marrowvale
