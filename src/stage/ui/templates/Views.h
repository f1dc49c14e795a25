#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "stage/ui/templates/BehaviourTypes.h"
#include "stage/ui/templates/StyleSheet.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Platform {

class Sprites;
class StageAssets;

// All view templates in the assets. A view template is a text file that describes objects, such as a screen or a
// button. It is found by its file name, no matter in which folder it is.
class Views {
    BehaviourTypes ownTypes;

public:
    Views(const StageAssets& assets, Sprites& sprites);
    // Creates a set of templates whose files have the extension `ending`. These templates can also use the behaviours,
    // styles and files of `others`.
    Views(const StageAssets& assets, std::string_view ending, Views& others);
    ~Views();

    BehaviourTypes& types;
    Sprites& sprites;

    // Returns a view. The name can contain styles, as in "CardFrame.epic". The view's file is read on first use. Throws
    // a DataError if the file is missing or invalid.
    const ViewTemplate& Get(const std::string& name);
    // Gives an element the colours of another style, as in Repaint(button, "Button.blue"). Its size and its contents
    // don't change.
    void Repaint(SceneObject& object, const std::string& style);
    std::vector<std::string> Names() const;

    // Only ViewBuilder uses the following functions.
    const StyleSheet& Styles() const { return others ? others->Styles() : styles; }
    std::shared_ptr<const ViewFile> FindFile(const std::string& name);
    // Returns a template that is defined within a view file. `parameters` are the values that were passed to the file.
    // Calls with equal parameters return the same object.
    const ViewTemplate& TemplateOf(std::shared_ptr<const ViewFile> file, const ViewElement& element,
                                   const ViewParameters& parameters);

private:
    const StageAssets& assets;
    const std::string ending;
    Views* const others = nullptr;
    std::map<std::string, std::shared_ptr<const ViewFile>> files;
    std::map<std::string, std::unique_ptr<ViewTemplate>> byName;
    std::map<std::pair<const ViewElement*, std::string>, std::unique_ptr<ViewTemplate>> templates;
    StyleSheet styles;
};

}  // namespace Platform
