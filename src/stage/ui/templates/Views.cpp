#include "stage/ui/templates/Views.h"

#include "stage/StageAssets.h"
#include "stage/ui/drawing/Icon.h"
#include "stage/ui/templates/ElementAttributes.h"
#include "stage/ui/text/Text.h"

namespace Platform {

Views::Views(const StageAssets& assets, Sprites& sprites)
    : types(ownTypes), sprites(sprites), assets(assets), ending(".view") {
    styles.Read(assets.Read("Look.style"), "Look.style");
}

Views::Views(const StageAssets& assets, std::string_view ending, Views& others)
    : types(others.types), sprites(others.sprites), assets(assets), ending(ending), others(&others) {}

Views::~Views() = default;

std::vector<std::string> Views::Names() const {
    std::vector<std::string> names;
    for (const std::string& file : assets.GetFiles()->Files()) {
        if (file.ends_with(ending)) names.push_back(file.substr(0, file.size() - ending.size()));
    }
    return names;
}

std::shared_ptr<const ViewFile> Views::FindFile(const std::string& name) {
    if (const auto known = files.find(name); known != files.end()) return known->second;
    const std::string fileName = name + ending;
    if (!assets.Contains(fileName)) return others ? others->FindFile(name) : nullptr;
    return files[name] = std::make_shared<const ViewFile>(ReadViewFile(assets.Read(fileName), fileName));
}

const ViewTemplate& Views::TemplateOf(std::shared_ptr<const ViewFile> file, const ViewElement& element,
                                      const ViewParameters& parameters) {
    std::string given;
    for (const auto& [name, parameter] : parameters) given += name + "=" + parameter.value + "\n";
    auto& made = templates[{&element, std::move(given)}];
    if (!made)
        made =
            std::make_unique<ViewTemplate>(*this, element.name.empty() ? element.kind : element.name, std::move(file),
                                           element, std::make_shared<const ViewParameters>(parameters));
    return *made;
}

const ViewTemplate& Views::Get(const std::string& name) {
    auto& made = byName[name];
    if (made) return *made;
    const auto view = FindFile(name.substr(0, name.find('.')));
    if (!view) throw DataError("there is no view " + name);
    // The name can contain styles, as in "CardFrame.epic". To apply them, parse the name like a line in another view.
    auto line = std::make_shared<const ViewFile>(ReadViewFile(name, *view->root.place.file));
    made = std::make_unique<ViewTemplate>(*this, name, line, line->root);
    return *made;
}

void Views::Repaint(SceneObject& object, const std::string& style) {
    const ViewElement line = ReadViewFile(style, "code").root;
    std::vector<ViewAttribute> attributes, ofTexts;
    Styles().Append(line.kind, attributes);
    for (const ViewStyleName& name : line.styles) {
        if (!Styles().Append(name, attributes)) line.place.Fail("there is no style ." + name.name);
    }
    for (const ViewAttribute& attribute : attributes) {
        if (attribute.name == "text-color") ofTexts.push_back({"color", attribute.value, attribute.place});
        if (attribute.name == "text-shadow") ofTexts.push_back({"shadow", attribute.value, attribute.place});
    }
    ElementAttributes own(std::move(attributes));
    Platform::Repaint(object, own);
    if (ofTexts.empty()) return;
    std::vector<Graphic*> graphics;
    object.CollectInChildren(graphics);
    for (Graphic* graphic : graphics) {
        if (!dynamic_cast<Text*>(graphic) && !dynamic_cast<Icon*>(graphic)) continue;
        ElementAttributes colors(ofTexts);
        Platform::Repaint(graphic->Object(), colors);
    }
}

}  // namespace Platform
