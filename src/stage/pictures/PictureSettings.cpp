#include "stage/pictures/PictureSettings.h"

#include <algorithm>

#include "platform/data/Arguments.h"

namespace Platform {

namespace {

// Parses a size such as "540x1170".
std::pair<int, int> ParseSize(std::string_view size) {
    const size_t cross = std::min(size.find('x'), size.size());
    const auto parse = [](std::string_view text) { return Arguments::Within("--size", text, 100, 10'000); };
    return {parse(size.substr(0, cross)), parse(size.substr(std::min(cross + 1, size.size())))};
}

// Adds the size to a file name: events.png becomes events-540x1170.png.
std::string NameFor(const std::filesystem::path& file, const std::string& size) {
    return file.parent_path() / (file.stem().string() + "-" + size + file.extension().string());
}

}  // namespace

bool PictureSettings::Read(std::string_view option, Arguments& arguments) {
    constexpr double Longest = 3600.0;
    constexpr int FilmLength = 8;
    const auto seconds = [&] { return arguments.Value(option, 0.0, Longest); };
    if (option == "--size") {
        sizes.clear();
        std::string_view left = arguments.Value(option);
        while (!left.empty()) {
            const size_t comma = std::min(left.find(','), left.size());
            ParseSize(sizes.emplace_back(left.substr(0, comma)));
            left.remove_prefix(std::min(comma + 1, left.size()));
        }
    } else if (option == "--notch") {
        const std::string_view value = arguments.Value(option);
        const size_t comma = std::min(value.find(','), value.size());
        notch = Arguments::Within(option, value.substr(0, comma), 0, 1000);
        if (comma < value.size()) foot = Arguments::Within(option, value.substr(comma + 1), 0, 1000);
    } else if (option == "--picture") {
        const std::string file(arguments.Value(option));
        const double moment = arguments.HasValue() ? seconds() : 0.0;
        pictures.push_back({file, moment, moment, 1});
    } else if (option == "--film") {
        const std::string file(arguments.Value(option));
        const double from = seconds();
        pictures.push_back({file, from, std::max(from, seconds()), FilmLength});
    } else if (option == "--sound") {
        const std::string file(arguments.Value(option));
        const double from = seconds();
        recording = {file, from, std::max(from, seconds())};
    } else {
        return false;
    }
    std::ranges::stable_sort(pictures, {}, &Filmstrip::from);
    return true;
}

void PictureSettings::KeepNotchFree(Screen& screen) const {
    const int height = screen.Height() - notch - foot;
    screen.SetSafeArea(
        {0.0f, static_cast<float>(foot), static_cast<float>(screen.Width()), static_cast<float>(height)});
}

std::vector<PictureSettings> PictureSettings::SplitBySize() const {
    std::vector<PictureSettings> all;
    if (IsLive() && sizes.empty()) {
        StageSettings& window = all.emplace_back(*this).stage;
        window.width = window.height = 0;
        return all;
    }
    constexpr const char* FitsOnPhones = "540x1170";
    for (const std::string& size : sizes.empty() ? std::vector<std::string>{FitsOnPhones} : sizes) {
        PictureSettings& settings = all.emplace_back(*this);
        std::tie(settings.stage.width, settings.stage.height) = ParseSize(size);
        if (IsLive()) break;
        settings.stage.audible = false;
        settings.stage.smoothing = Smoothing::On;
        if (sizes.size() < 2) continue;
        for (Filmstrip& strip : settings.pictures) strip.file = NameFor(strip.file, size);
        if (settings.recording) settings.recording->file = NameFor(settings.recording->file, size);
    }
    return all;
}

}  // namespace Platform
