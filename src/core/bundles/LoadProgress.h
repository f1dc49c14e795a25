#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Marrowvale::UI {

// The progress of a load, for example on a loading screen.
class ILoadProgress {
public:
    virtual ~ILoadProgress() = default;
    virtual std::string LoadName() const = 0;
    virtual float LoadProgress() const = 0;  // 0 to 1
};

using LoadProgressPointer = std::shared_ptr<const ILoadProgress>;

// A constant progress: 0 for a load that hasn't started, or 1 for a finished one.
class FixedLoadProgress : public ILoadProgress {
public:
    std::string LoadName() const override { return name; }
    float LoadProgress() const override { return progress; }

protected:
    FixedLoadProgress(std::string name, float progress) : name(std::move(name)), progress(progress) {}

private:
    std::string name;
    float progress;
};
class ZeroLoadProgress : public FixedLoadProgress {
public:
    explicit ZeroLoadProgress(std::string name) : FixedLoadProgress(std::move(name), 0.0f) {}
};
class CompletedLoadProgress : public FixedLoadProgress {
public:
    explicit CompletedLoadProgress(std::string name) : FixedLoadProgress(std::move(name), 1.0f) {}
};

// The progress of a load that starts later. It is 0 until Continue() starts the load.
class LoadProgressWrapper : public ILoadProgress {
public:
    LoadProgressWrapper(std::string name, std::function<LoadProgressPointer()> continuation)
        : name(std::move(name)), continuation(std::move(continuation)) {}
    void Continue() { inner = continuation(); }

    std::string LoadName() const override { return inner && !inner->LoadName().empty() ? inner->LoadName() : name; }
    float LoadProgress() const override { return inner ? inner->LoadProgress() : 0.0f; }

private:
    std::string name;
    std::function<LoadProgressPointer()> continuation;
    LoadProgressPointer inner;
};

// The average progress of several loads, or 1 if there are none. Each load must have a different name.
class LoadProgressMap : public ILoadProgress {
public:
    explicit LoadProgressMap(std::vector<LoadProgressPointer> loadings = {}) : loadings(std::move(loadings)) {}

    // Adds a load, and replaces the one with the same name, if any.
    void AddLoadProgress(LoadProgressPointer progress) {
        std::erase_if(loadings, [&](const auto& other) { return other->LoadName() == progress->LoadName(); });
        loadings.push_back(std::move(progress));
    }

    std::string LoadName() const override { return "LoadProgressMap"; }
    float LoadProgress() const override {
        if (loadings.empty()) return 1.0f;
        float sum = 0.0f;
        for (const auto& loading : loadings) sum += loading->LoadProgress();
        return sum / static_cast<float>(loadings.size());
    }

private:
    std::vector<LoadProgressPointer> loadings;
};

}  // namespace Marrowvale::UI
