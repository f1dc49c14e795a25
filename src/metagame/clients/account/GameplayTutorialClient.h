#pragma once

#include "metagame/caches/account/PlayerTutorialCache.h"
#include "metagame/clients/BackendClient.h"
#include "net/messages/MatchResultMessages.h"

namespace Metagame {

// The player's progress in the tutorials. After step n is finished, GetTutorialStep returns n + 1.
class IGameplayTutorialClient {
public:
    using OnPrize = Success<const Server::TutorialPrize&>;
    using OnReply = Success<const boost::json::object&>;

    virtual ~IGameplayTutorialClient() = default;

    virtual bool FinishedOnboarding() const = 0;
    virtual bool FinishedTutorial(const std::string& id) const = 0;
    bool FinishedTutorial(Tutorials tutorial) const { return FinishedTutorial(TutorialUtils::GetTutorialId(tutorial)); }
    virtual int32_t GetTutorialStep(const std::string& id) const = 0;
    int32_t GetTutorialStep(Tutorials tutorial) const {
        return GetTutorialStep(TutorialUtils::GetTutorialId(tutorial));
    }

    virtual void FinishTutorialStep(const std::string& id, int32_t step, Success<> success = {}) = 0;
    // The next two functions don't add the reward to the caches, so the caller must do that.
    virtual void FinishTutorialStepWithReward(const std::string& id, int32_t step, OnPrize success,
                                              bool useGems = false) = 0;
    virtual void FinishTutorialStepWithReply(const std::string& id, int32_t step, OnReply success,
                                             bool useGems = false) = 0;
};

class GameplayTutorialClient final : public BackendClient, public IGameplayTutorialClient {
public:
    explicit GameplayTutorialClient(Services services) : BackendClient(std::move(services)) {}

    using IGameplayTutorialClient::FinishedTutorial;
    using IGameplayTutorialClient::GetTutorialStep;
    bool FinishedOnboarding() const override { return !Tutorials().ShouldPlayOnboard(); }
    bool FinishedTutorial(const std::string& id) const override { return Tutorials().IsTutorialDone(id); }
    int32_t GetTutorialStep(const std::string& id) const override { return Tutorials().GetTutorialStep(id); }

    void FinishTutorialStep(const std::string& id, int32_t step, Success<> success = {}) override;
    void FinishTutorialStepWithReward(const std::string& id, int32_t step, OnPrize success,
                                      bool useGems = false) override;
    void FinishTutorialStepWithReply(const std::string& id, int32_t step, OnReply success,
                                     bool useGems = false) override;

    // The next three functions are about the score tutorial, which the player can repeat. Its current step is kept only
    // on this device. The back-end is only told about steps that the player finishes for the first time.
    void UnlockScoreTutorial() { FinishScoreTutorialStep(0); }
    void FinishScoreTutorialStep(int32_t step);
    void FinishScoreTutorial();

    Metagame::Tutorials GetCurrentTutorial() const { return Tutorials().GetCurrentTutorial(); }
    bool GetLostTutorialMatch() const { return Tutorials().LostTutorialMatch; }
    void SetLostTutorialMatch(bool lost) { Tutorials().LostTutorialMatch = lost; }

private:
    PlayerTutorialCache& Tutorials() const;
    // The next two functions store the step in the caches, and return the body of the request that reports it.
    boost::json::object Finish(const std::string& id, int32_t step);
    boost::json::object Finish(const std::string& id, int32_t step, bool useGems);
};

// Pretends that all tutorials are finished. Used when playing without a back-end.
class NullGameplayTutorialClient final : public IGameplayTutorialClient {
public:
    using IGameplayTutorialClient::FinishedTutorial;
    using IGameplayTutorialClient::GetTutorialStep;
    bool FinishedOnboarding() const override { return true; }
    bool FinishedTutorial(const std::string&) const override { return true; }
    int32_t GetTutorialStep(const std::string&) const override { return 0; }

    void FinishTutorialStep(const std::string&, int32_t, Success<> success = {}) override { Confirm(success); }
    void FinishTutorialStepWithReward(const std::string&, int32_t, OnPrize, bool = false) override {}
    void FinishTutorialStepWithReply(const std::string&, int32_t, OnReply, bool = false) override {}
    void MarkTutorialDone(const Success<>& success) { Confirm(success); }
    void MarkChangedName(const Success<>& success) { Confirm(success); }

private:
    static void Confirm(const Success<>& success) {
        if (success) success();
    }
};

}  // namespace Metagame
