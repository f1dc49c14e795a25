#include "core/net/NetworkAddress.h"

#include <gtest/gtest.h>

namespace Marrowvale {
namespace {

// A server that listens on IPv6 sees IPv4 addresses as IPv6 ones, such as ::ffff:192.0.2.1. They must be treated like
// other IPv4 addresses.
TEST(NetworkAddress, IPv4AddressesStaySeparateUsersWhenMappedToIPv6) {
    const struct {
        const char *one, *other;
        bool isSameUser;
    } cases[] = {{"192.0.2.1", "192.0.2.1", true},
                 {"::ffff:192.0.2.1", "::ffff:192.0.2.1", true},
                 {"::ffff:192.0.2.1", "::ffff:192.0.2.2", false},
                 {"2001:db8::1", "2001:db8::2", true},
                 {"2001:db8::1", "2001:db8:0:1::1", false}};
    for (const auto& [one, other, isSameUser] : cases) {
        const auto first = NetworkAddress::Parse(one, 1000), second = NetworkAddress::Parse(other, 2000);
        EXPECT_EQ(first->IsProbablySameUserAs(*second), isSameUser) << one << " and " << other;
    }
}

}  // namespace
}  // namespace Marrowvale
