#pragma once

#include <optional>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/config/DebugRuntimeConfigurationUtil.h"
#include "court/sound/AudioCollectionManager.h"
#include "match/building/MatchPresentation.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "modules/languages/LocalizationManager.h"
#include "scene/arenas/TourAssetsManager.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace App {

// All that matches on a player's device are made of, without a back-end: assets and configurations as they
// ship. The start of every development scene.
class DeviceServices {
public:
    // The engine must have a Stage. Calls back once everything is there; if something is missing, the program
    // ends.
    DeviceServices(Platform::Engine& engine, std::function<void()> ready);
    DeviceServices(const DeviceServices&) = delete;

    // Not before everything is there.
    const Gameplay::MatchServices& Match() const { return *match; }
    const Metagame::ConfigCollection& Configs() const { return configs; }
    const Marrowvale::LocalizationManager& Texts() const { return texts; }
    // What developers have chosen on this device.
    Utils::DebugRuntimeConfigurationUtil& Configuration() { return configuration; }
    Gameplay::AssetBundleLibrary& Bundles() { return bundles; }
    const Metagame::UIItemAttributeFactory& Attributes() const { return *attributes; }
    UIBasicViewControllerFactory& BasicScreens() { return screens; }
    // What players see and hear of a match.
    Gameplay::PresentationParts MatchParts() const;
    Gameplay::PresentationParts LessonMatchParts() const;
    // In matches that begin from now on.
    void ShowDebugDrawings();
    // Throws a DataError for a tour that there is none of.
    const std::string& ArenaOf(const std::string& tourId) const;
    // In a scene of its own. Who plays on the far half has it flipped.
    void OpenArena(const std::string& name, bool isFlipped = false);
    void EndLoading();

private:
    UIBasicViewControllerFactory screens;
    Marrowvale::TaskBarrierFactory barriers;

public:
    // The loading screen is shown from the beginning, for "starting".
    UITennisSceneWireframe Wireframe{screens, barriers};

private:
    void OnBundlesLoaded();

    Platform::Engine& engine;
    Gameplay::AssetBundleLibrary bundles;
    Platform::Subscription failures;
    std::optional<Gameplay::GameplayParametersManager> parameters;
    Metagame::ConfigCollection configs;
    std::optional<Metagame::TourAssetsManager> tours;
    Marrowvale::LocalizationManager& texts;
    std::optional<Metagame::UIItemAttributeFactory> attributes;
    mutable Analytics::NullAppAnalytics analytics;
    Utils::DebugRuntimeConfigurationUtil configuration;
    std::optional<Audio::AudioCollectionManager> audio;
    std::optional<Gameplay::MatchServices> match;
};

}  // namespace App
