#include "app/NetworkOptions.h"

namespace App {

bool ReadNetworkOption(std::string_view option, Platform::Arguments& arguments, Net::LinkConditions& network) {
    if (option == "--delay") {
        network.delay = arguments.Value(option, 0.0, 2000.0) / 1000.0;
    } else if (option == "--jitter") {
        network.jitter = arguments.Value(option, 0.0, 2000.0) / 1000.0;
    } else if (option == "--loss") {
        network.loss = arguments.Value(option, 0.0, 100.0) / 100.0;
    } else {
        return false;
    }
    return true;
}

}  // namespace App
