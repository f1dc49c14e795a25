/*
 * Sends the overrides in StartMatchMessage as two parallel arrays, and joins them again by
 * position.
 */
#include "net/messages/SessionMessages.h"

#include "net/messages/MessageFields.h"

namespace Server {

void StartMatchMessage::Serialize(Platform::NetworkWriter& writer) const {
    writer.WriteCount(StatsOverrides.size());
    // This loop and the next visit the same unchanged map, so an id and its text get the same
    // position.
    for (const auto& [id, text] : StatsOverrides) writer.WriteInt16(id);
    writer.WriteCount(StatsOverrides.size());
    for (const auto& [id, text] : StatsOverrides) writer.WriteText(std::string_view(text));
}

void StartMatchMessage::Deserialize(Platform::NetworkReader& reader) {
    std::vector<int16_t> ids;
    std::vector<std::string> texts;
    // Reads a count and then the elements, which matches the loops in Serialize.
    Net::ReadValue(reader, ids);
    Net::ReadValue(reader, texts);
    if (ids.size() != texts.size()) throw Platform::WireError("The overrides do not match the player ids");
    StatsOverrides.clear();
    // If an id occurs twice, its last text wins.
    for (size_t i = 0; i < ids.size(); ++i) StatsOverrides[ids[i]] = std::move(texts[i]);
}

}  // namespace Server
