#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Platform {

class SceneObject;
struct Timeline;

// A timeline file, timelines/NAME.json. Each entry names an object by its path below the director's object. An entry
// without a clip activates the object for its duration, for example to make a camera shot live. An entry with a clip,
// written as FILE/CLIP, animates the object; a looping clip repeats until the entry ends.
//
//   { "entries": [
//       { "start": 0, "duration": 3, "object": "CloseUp" },
//       { "start": 0, "duration": 3, "object": "CloseUp", "clip": "BullseyeCameras/Rise" } ] }
struct TimelineAsset {
    struct Entry {
        double start = 0.0;
        double duration = 0.0;
        std::string object;
        std::optional<std::string> clip;

        FIELDS(start, duration, object, clip)
    };
    std::vector<Entry> entries;

    FIELDS(entries)

    // Creates a timeline that animates the objects below `root`. Throws a DataError if an object or a clip doesn't
    // exist.
    std::shared_ptr<const Timeline> Bind(SceneObject& root) const;
};

}  // namespace Platform
