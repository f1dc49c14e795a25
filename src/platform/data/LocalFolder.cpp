#include "platform/data/LocalFolder.h"

#include <cstdlib>

namespace Platform {

namespace {

std::filesystem::path ProgramFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

bool IsGivenAway(const std::filesystem::path& tree) { return std::filesystem::is_directory(tree / "shipped"); }

// Returns the folder in which desktop programs keep their data, or an empty path if the user has no home folder.
std::filesystem::path DataHome() {
    const auto read = [](const char* variable) {
        const char* value = std::getenv(variable);
        return std::filesystem::path(value && *value == '/' ? value : "");
    };
    const auto named = read("XDG_DATA_HOME"), home = read("HOME");
    return named.empty() && !home.empty() ? home / ".local/share" : named;
}

}  // namespace

std::filesystem::path WorkingTree() {
    for (auto folder = ProgramFolder(); folder != folder.root_path(); folder = folder.parent_path()) {
        if (std::filesystem::is_directory(folder / "assets")) return folder;
    }
    return {};
}

std::filesystem::path LocalFolder() {
    const auto tree = WorkingTree();
    if (IsGivenAway(tree)) {
        if (const auto home = DataHome(); !home.empty()) return home / "tennis";
    }
    return (tree.empty() ? ProgramFolder() : tree) / "local";
}

std::filesystem::path PackedFolder() {
    const auto tree = WorkingTree();
    return IsGivenAway(tree) ? tree : LocalFolder();
}

}  // namespace Platform
