#include "app/play/PlaySettings.h"

#include "app/NetworkOptions.h"

namespace App {

PlaySettings PlaySettings::FromArguments(Platform::Arguments arguments) {
    PlaySettings settings;
    while (!arguments.IsEmpty()) {
        const std::string_view option = arguments.Next();
        if (option == "--bots") {
            settings.isBotAgainstBot = true;
        } else if (option == "--seed") {
            settings.seed = arguments.Value<int32_t>(option, 0, 1'000'000'000);
            settings.network.seed = *settings.seed;
        } else if (option == "--speed") {
            settings.speed = arguments.Value(option, 0.1, 100.0);
        } else if (option == "--replay") {
            settings.replay = arguments.Value(option);
        } else if (!ReadNetworkOption(option, arguments, settings.network)) {
            throw Platform::Arguments::Unknown(option);
        }
    }
    return settings;
}

}  // namespace App
