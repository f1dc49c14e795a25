#pragma once

namespace Net {

// How a server ranks a connection. Strangers must join a match in time, or they are disconnected. Only players always
// get a place; the other places are limited.
enum class Standing { Stranger, Visitor, Player };

}  // namespace Net
