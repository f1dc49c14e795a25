#include "stage/animation/TimelineAsset.h"

#include "platform/data/DataError.h"
#include "stage/Stage.h"
#include "stage/animation/Timeline.h"

namespace Platform {

namespace {

class Presence final : public ITimelineClip {
public:
    explicit Presence(SceneObject& object) : object(&object) {}

    void OnTimelineStart() override { Show(false); }
    void OnClipStart() override { Show(true); }
    void OnClipFrame(double, double) override {}
    void OnClipStop() override { Show(false); }

private:
    void Show(bool shown) {
        if (object) object->SetActive(shown);
    }

    Ref<SceneObject> object;
};

class Movement final : public ITimelineClip {
public:
    Movement(SceneObject& object, std::shared_ptr<const AnimationClips> clips, const AnimationClip& clip)
        : object(&object), clips(std::move(clips)), clip(clip) {}

    void OnClipFrame(double time, double duration) override { Show(static_cast<float>(time)); }
    // Show the clip's final values, because the last frame was probably drawn shortly before the clip's end.
    void OnClipStop() override {
        if (!clip.loop) Show(clip.length);
    }

private:
    void Show(float time) {
        if (object) writer.Write(*object, clip.tracks, clip.loop ? clip.Wrap(time) : time);
    }

    Ref<SceneObject> object;
    std::shared_ptr<const AnimationClips> clips;  // keeps `clip` alive
    const AnimationClip& clip;
    PropertyWriter writer;
};

std::shared_ptr<ITimelineClip> Make(const TimelineAsset::Entry& entry, SceneObject& object) {
    if (!entry.clip) return std::make_shared<Presence>(object);
    const size_t slash = entry.clip->rfind('/');
    if (slash == std::string::npos) throw DataError("a timeline's clip must be FILE/CLIP, not " + *entry.clip);
    auto clips = Stage::Of(object.GetEngine())->assets.LoadClips(entry.clip->substr(0, slash));
    const AnimationClip* clip = clips->Find(std::string_view(*entry.clip).substr(slash + 1));
    if (!clip) throw DataError("there is no clip " + *entry.clip);
    return std::make_shared<Movement>(object, std::move(clips), *clip);
}

}  // namespace

std::shared_ptr<const Timeline> TimelineAsset::Bind(SceneObject& root) const {
    auto timeline = std::make_shared<Timeline>();
    for (const Entry& entry : entries) {
        SceneObject* object = entry.object.empty() ? &root : root.Find(entry.object);
        if (!object) throw DataError("a timeline refers to " + entry.object + ", which is not below " + root.name);
        timeline->entries.push_back({entry.start, entry.duration, Make(entry, *object)});
    }
    return timeline;
}

}  // namespace Platform
