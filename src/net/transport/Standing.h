#pragma once

namespace Net {

// The state of a connection to the match server. Strangers haven't joined a match yet, and are disconnected if they
// don't do so in time. Visitors are spectators of a match. The number of strangers and visitors is limited, but there
// is always room for players.
enum class Standing { Stranger, Visitor, Player };

}  // namespace Net
