/*
 * Formats each metric as a line of StatsD text and sends it to a collector whose address is
 * resolved once, in the constructor. The constant tags are also turned into text there, and Send
 * puts them before the tags of the single value.
 */
#include "server/metrics/StatsdReporter.h"

#include "core/net/Endpoint.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

namespace Server {

namespace {

Marrowvale::NetworkAddress Resolve(const std::string& address) {
    const auto endpoint = Marrowvale::Endpoint::Parse(address);
    if (!endpoint)
        throw Platform::DataError("\"" + address + "\" is not a valid address (host:port) of a metrics collector");
    const auto found = Marrowvale::NetworkAddress::Resolve(endpoint->host, endpoint->port);
    if (found.empty()) throw Platform::DataError("cannot resolve the metrics collector's address " + address);
    // Uses the first address found and doesn't try the others.
    return found.front();
}

void AppendTags(std::string& text, IMetricsReporter::Tags tags) {
    // Names and values must not contain the characters that separate tags, so replace these.
    const auto append = [&](std::string_view part) {
        // For example, the value "a:b|c" becomes "a_b_c".
        for (const char c : part) text += std::string_view(":,|\n").find(c) == std::string_view::npos ? c : '_';
    };
    for (const auto& [name, value] : tags) {
        // Text that is already there gets a comma too, so tags can be appended to the constant
        // ones.
        if (!text.empty()) text += ',';
        append(name);
        text += ':';
        append(value);
    }
}

}  // namespace

StatsdReporter::StatsdReporter(const std::string& address, std::string prefix, Tags tags)
    : prefix(std::move(prefix)), collector(Resolve(address)), socket(Net::DatagramSocket::ConnectedTo(collector, {})) {
    AppendTags(constantTags, tags);
}

void StatsdReporter::Send(std::string_view name, std::string_view type, Tags tags, double value) {
    std::string allTags = constantTags;
    AppendTags(allTags, tags);
    // The buffer is a member and keeps its memory between calls, so two calls must not overlap.
    // Prefix "game.", name "load", value 2.5, type "g" and tag region=eu give
    // "game.load:2.5|g|#region:eu".
    datagram.assign(prefix).append(name) += ':';
    Platform::Json::AppendNumber(datagram, value);
    datagram.append("|").append(type);
    if (!allTags.empty()) datagram.append("|#").append(allTags);
    socket.Send(collector, {reinterpret_cast<const uint8_t*>(datagram.data()), datagram.size()}, 0.0);
}

}  // namespace Server
