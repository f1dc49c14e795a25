#pragma once

namespace Net {

// What a connection is to a server. Strangers have to become something else in time, and only players have their places
// for sure.
enum class Standing { Stranger, Visitor, Player };

}  // namespace Net
