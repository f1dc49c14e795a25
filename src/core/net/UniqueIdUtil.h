#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

namespace Utils {

// A UUID as three numbers and eight bytes.
struct Guid {
    uint32_t a = 0;
    uint16_t b = 0, c = 0;
    std::array<uint8_t, 8> d{};
    friend bool operator==(const Guid&, const Guid&) = default;
};

// A universally unique identifier (UUID) as defined by RFC 4122. The functions that generate one are thread-safe.
class UniqueIdUtil {
public:
    using Bytes = std::array<uint8_t, 16>;  // in network byte order

    static const UniqueIdUtil Empty, NamespaceDNS, NamespaceURL, NamespaceOID, NamespaceX500;

    constexpr UniqueIdUtil() = default;
    constexpr explicit UniqueIdUtil(const Bytes& bytes) : bytes(bytes) {}
    explicit UniqueIdUtil(const Guid& guid);

    static UniqueIdUtil Generate();            // random (version 4)
    static UniqueIdUtil GenerateSequential();  // based on the time (version 1)
    static UniqueIdUtil GenerateName(const UniqueIdUtil& space, std::string_view name);  // from the name (version 5)

    // Accepts a UUID with or without dashes, and also in braces. Throws a DataError if the text isn't a UUID.
    static UniqueIdUtil Parse(std::string_view text);
    static std::optional<UniqueIdUtil> TryParse(std::string_view text);
    std::string ToString() const;  // lowercase, with dashes

    // Returns the UUID's version, or 0 if it doesn't follow RFC 4122.
    int Version() const;
    const Bytes& ToByteArray() const { return bytes; }
    Guid ToGuid() const;

    // The next two functions use the format of match messages: the first three fields as little-endian numbers, then
    // eight bytes.
    void Serialize(Platform::NetworkWriter& writer) const;
    static UniqueIdUtil Deserialize(Platform::NetworkReader& reader);

    friend constexpr auto operator<=>(const UniqueIdUtil&, const UniqueIdUtil&) = default;
    // Compares the times at which two version 1 identifiers were created. Throws std::invalid_argument for other
    // versions.
    static std::strong_ordering CompareSequential(const UniqueIdUtil& a, const UniqueIdUtil& b);

private:
    void SetVersion(int version);

    Bytes bytes{};
};

}  // namespace Utils

template <>
struct std::hash<Utils::UniqueIdUtil> {
    size_t operator()(const Utils::UniqueIdUtil& id) const {
        const auto& bytes = id.ToByteArray();
        return std::hash<std::string_view>()({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    }
};
