/*
 * Finds the view files of a folder once, then reads and builds them on demand. FindFile keeps the
 * parsed files by name. Get and TemplateOf keep templates by the address of the element they are
 * built from, so both share the template of a root.
 */
#include "platform/stage/ui/templates/Views.h"

#include "platform/data/DataError.h"
#include "platform/data/Files.h"

namespace Platform {

Views::Views(std::filesystem::path usedFolder, Sprites& sprites) : sprites(sprites), folder(std::move(usedFolder)) {
    styles.Read(ReadFile(folder / "Look.style"), "Look.style");
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".view") continue;
        // The stem alone is the name, so two views in different subfolders may not share one.
        const auto [known, added] = paths.emplace(entry.path().stem(), entry.path());
        if (!added)
            throw DataError(entry.path().string() + ": there is another view of this name, " +
                            known->second.string());
    }
}

Views::~Views() = default;

std::vector<std::string> Views::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, path] : paths) names.push_back(name);
    return names;
}

std::shared_ptr<const ViewFile> Views::FindFile(const std::string& name) {
    // An unknown name leaves an empty entry here, which the next call treats as not yet read.
    auto& file = files[name];
    if (file) return file;
    const auto path = paths.find(name);
    if (path == paths.end()) return nullptr;
    const std::string shown = std::filesystem::relative(path->second, folder).string();
    return file = std::make_shared<const ViewFile>(ReadViewFile(ReadFile(path->second), shown));
}

const ViewTemplate& Views::TemplateOf(std::shared_ptr<const ViewFile> file, const ViewElement& element) {
    // The address is the key, so the element must stay in place as long as its entry.
    auto& made = templates[&element];
    if (!made)
        made = std::make_unique<ViewTemplate>(*this, element.name.empty() ? element.kind : element.name,
                                              std::move(file), element);
    return *made;
}

const ViewTemplate& Views::Get(const std::string& name) {
    auto file = FindFile(name);
    if (!file) throw DataError("there is no view " + name + " in " + folder.string());
    auto& made = templates[&file->root];
    if (!made) made = std::make_unique<ViewTemplate>(*this, name, file, file->root);
    return *made;
}

}  // namespace Platform
