#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Platform {

class SceneObject;
struct Timeline;

// A timeline as a file, timelines/NAME.json. An entry's object, by its path below the director's, is there
// while its stretch lasts, which makes a camera shot live; or a clip moves it, told as FILE/CLIP, once or as
// long as it loops.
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

    // The timeline for one director's objects. Throws a DataError for what is not there.
    std::shared_ptr<const Timeline> Bind(SceneObject& root) const;
};

}  // namespace Platform
