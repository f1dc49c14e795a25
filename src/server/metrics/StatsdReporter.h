#pragma once

#include <string>

#include "net/server/IMetricsReporter.h"
#include "net/transport/DatagramSocket.h"

namespace Server {

// Sends metrics to a StatsD collector. Each value is sent in its own UDP datagram, which might get lost.
class StatsdReporter final : public IMetricsReporter {
public:
    // The address consists of a host and a port. The constant tags are added to every value. Throws a std::exception if
    // the address is invalid.
    StatsdReporter(const std::string& address, std::string prefix, Tags constantTags);

    void ReportCount(std::string_view name, Tags tags, double value) override { Send(name, "c", tags, value); }
    void ReportGauge(std::string_view name, Tags tags, double value) override { Send(name, "g", tags, value); }
    void ReportSummary(std::string_view name, Tags tags, double value) override { Send(name, "h", tags, value); }

private:
    void Send(std::string_view name, std::string_view type, Tags tags, double value);

    const std::string prefix;
    std::string constantTags;
    const Marrowvale::NetworkAddress collector;
    Net::DatagramSocket socket;
    std::string datagram;
};

}  // namespace Server
