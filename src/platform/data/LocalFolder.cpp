#include "platform/data/LocalFolder.h"

namespace Platform {

namespace {

std::filesystem::path ProgramFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

}  // namespace

std::filesystem::path WorkingTree() {
    for (auto folder = ProgramFolder(); folder != folder.root_path(); folder = folder.parent_path()) {
        if (std::filesystem::is_directory(folder / "assets")) return folder;
    }
    return {};
}

std::filesystem::path LocalFolder() {
    const auto tree = WorkingTree();
    return (tree.empty() ? ProgramFolder() : tree) / "local";
}

}  // namespace Platform
