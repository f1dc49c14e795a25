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

// The view templates among the assets. Each is found by its file name, in whichever folder it is.
class Views {
    BehaviourTypes ownTypes;

public:
    Views(const StageAssets& assets, Sprites& sprites);
    // Loads templates with another file extension. They can also use the behaviours, styles and files of `others`.
    Views(const StageAssets& assets, std::string_view ending, Views& others);
    ~Views();

    BehaviourTypes& types;
    Sprites& sprites;

    // Returns a view, which may have styles, as in "CardFrame.epic". Reads its file on first use. Throws a DataError if
    // the file is missing or invalid.
    const ViewTemplate& Get(const std::string& name);
    // Gives an element the colours of another style, for example Repaint(button, "Button.blue"). Its size and contents
    // stay the same.
    void Repaint(SceneObject& object, const std::string& style);
    std::vector<std::string> Names() const;

    // The following functions are used by ViewBuilder.
    const StyleSheet& Styles() const { return others ? others->Styles() : styles; }
    std::shared_ptr<const ViewFile> FindFile(const std::string& name);
    // Returns a template within a file that was used with these parameters. Equal parameters give the same object.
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
