#include "platform/wire/Utf8.h"

#include <algorithm>

namespace Platform {

bool IsUtf8(std::span<const uint8_t> bytes) {
    while (!bytes.empty()) {
        const uint8_t lead = bytes[0];
        const size_t length = lead < 0x80   ? 1
                              : lead < 0xC2 ? 0
                              : lead < 0xE0 ? 2
                              : lead < 0xF0 ? 3
                              : lead < 0xF5 ? 4
                                            : 0;
        if (length == 0 || length > bytes.size()) return false;
        const auto rest = bytes.subspan(1, length - 1);
        if (!std::ranges::all_of(rest, [](uint8_t byte) { return (byte & 0xC0) == 0x80; })) return false;
        // Reject surrogates, code points above U+10FFFF, and characters that are encoded with more bytes than
        // necessary.
        if ((lead == 0xE0 && rest[0] < 0xA0) || (lead == 0xED && rest[0] > 0x9F) || (lead == 0xF0 && rest[0] < 0x90) ||
            (lead == 0xF4 && rest[0] > 0x8F)) {
            return false;
        }
        bytes = bytes.subspan(length);
    }
    return true;
}

}  // namespace Platform
