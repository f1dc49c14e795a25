#pragma once

#include "platform/stage/animation/Timeline.h"
#include "scene/events/ScriptableEvent.h"

// A clip of a timeline that raises a channel when it starts.
class ScriptableEventBehaviour final : public Platform::ITimelineClip {
public:
    explicit ScriptableEventBehaviour(std::shared_ptr<ScriptableEvent> channel) : channel(std::move(channel)) {}

    void OnClipStart() override { channel->Raise(); }
    void OnClipFrame(double, double) override {}

private:
    std::shared_ptr<ScriptableEvent> channel;
};
