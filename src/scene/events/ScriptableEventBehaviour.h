#pragma once

#include "scene/events/ScriptableEvent.h"
#include "stage/animation/Timeline.h"

// A timeline clip that raises an event when it starts.
class ScriptableEventBehaviour final : public Platform::ITimelineClip {
public:
    explicit ScriptableEventBehaviour(std::shared_ptr<ScriptableEvent> channel) : channel(std::move(channel)) {}

    void OnClipStart() override { channel->Raise(); }
    void OnClipFrame(double, double) override {}

private:
    std::shared_ptr<ScriptableEvent> channel;
};
