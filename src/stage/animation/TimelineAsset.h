#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Platform {

class SceneObject;
struct Timeline;

// A timeline that is stored in timelines/NAME.json. Each entry contains the path of an object below the object of the
// TimelineDirector. If an entry has no clip, its object is active only while the entry runs; for example, this shows a
// camera shot. If an entry has a clip, written as FILE/CLIP, the clip animates the object. A looping clip repeats until
// the entry ends.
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

    // Creates a timeline for the objects below `root`. Throws a DataError if one of its objects or clips doesn't exist.
    std::shared_ptr<const Timeline> Bind(SceneObject& root) const;
};

}  // namespace Platform
