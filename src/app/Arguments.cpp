#include "app/Arguments.h"

namespace App {

bool ReadNetworkOption(std::string_view option, std::string_view value, Net::LinkConditions& network) {
    if (option == "--delay") {
        network.delay = ParseNumber(option, value, 0.0, 2000.0) / 1000.0;
    } else if (option == "--jitter") {
        network.jitter = ParseNumber(option, value, 0.0, 2000.0) / 1000.0;
    } else if (option == "--loss") {
        network.loss = ParseNumber(option, value, 0.0, 100.0) / 100.0;
    } else {
        return false;
    }
    return true;
}

}  // namespace App
