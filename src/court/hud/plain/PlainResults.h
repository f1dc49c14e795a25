#pragma once

#include <functional>
#include <string>

#include "platform/loop/Engine.h"
#include "platform/scene/Ref.h"

namespace Gameplay {

class PlainResultsView;

// Shows the result of a match in scenes that have no end screen.
class PlainResults {
public:
    PlainResults(Platform::Engine& engine, std::function<void()> onNext) : engine(engine), onNext(std::move(onNext)) {}
    PlainResults(const PlainResults&) = delete;
    ~PlainResults();

    void Show(const std::string& title, int32_t own, int32_t opponent);

private:
    Platform::Engine& engine;
    const std::function<void()> onNext;
    Platform::Ref<Platform::SceneObject> shown;
};

}  // namespace Gameplay
