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

// The view templates among the assets, by the names of their files.
class Views {
    BehaviourTypes ownTypes;

public:
    Views(const StageAssets& assets, Sprites& sprites);
    // Templates of another ending, which use the behaviours, the look and the files of others as well.
    Views(const StageAssets& assets, std::string_view ending, Views& others);
    ~Views();

    BehaviourTypes& types;
    Sprites& sprites;

    // Read on first use. Also with styles, as in "CardFrame.epic". Throws a DataError.
    const ViewTemplate& Get(const std::string& name);
    // Gives a button or the like another colour: Repaint(button, "Button.blue"). Its size and contents stay.
    void Repaint(SceneObject& object, const std::string& style);
    std::vector<std::string> Names() const;

    // For builders.
    const StyleSheet& Styles() const { return others ? others->Styles() : styles; }
    std::shared_ptr<const ViewFile> FindFile(const std::string& name);
    // A template within a file that was given these parameters; the same one each time.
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
