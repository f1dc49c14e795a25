#pragma once

#include <boost/json.hpp>
#include <cstring>
#include <string>
#include <vector>

#include "platform/data/DataError.h"

namespace Platform {

// Reads a binary asset file. The file starts with the length of its JSON header, which is a 32-bit number. Then follow
// the header itself, and the data that the header describes.
class BinaryAsset {
public:
    explicit BinaryAsset(std::string bytes);

    const boost::json::object& Header() const { return header.as_object(); }

    // Returns a list from the file's data. `place` is the part of the header that says where the list is: an object
    // with "offset" and "count". Throws a DataError if the list reaches beyond the end of the file.
    template <class T>
    std::vector<T> List(const boost::json::value& place) const {
        const size_t offset = place.at("offset").to_number<size_t>(), count = place.at("count").to_number<size_t>();
        if (offset > bytes.size() || count > (bytes.size() - offset) / sizeof(T)) {
            throw DataError("a list reaches beyond the file's end");
        }
        std::vector<T> list(count);
        if (count > 0) std::memcpy(static_cast<void*>(list.data()), bytes.data() + offset, count * sizeof(T));
        return list;
    }

private:
    boost::json::value header;
    std::string bytes;
};

}  // namespace Platform
