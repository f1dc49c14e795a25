#include "stage/BinaryAsset.h"

namespace Platform {

BinaryAsset::BinaryAsset(std::string content) : bytes(std::move(content)) {
    uint32_t length = 0;
    if (bytes.size() < sizeof length) throw DataError("the file is too short");
    std::memcpy(&length, bytes.data(), sizeof length);
    if (length > bytes.size() - sizeof length) throw DataError("the file is too short");
    header = boost::json::parse(std::string_view(bytes).substr(sizeof length, length));
    if (!header.is_object()) throw DataError("the file has no header");
    bytes.erase(0, sizeof length + length);
}

}  // namespace Platform
