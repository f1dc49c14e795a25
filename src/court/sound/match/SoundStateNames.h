#pragma once

#include "ecs/components/SoundStates.h"
#include "platform/data/JsonRecord.h"

// The names that data files use for the states of a match.
namespace Platform::Json {

template <>
struct EnumNames<Audio::GameState> {
    using Type = Audio::GameState;
    static constexpr std::pair<const char*, Type> Names[] = {{"Playing", Type::Playing},
                                                             {"StartRally", Type::StartRally},
                                                             {"Point", Type::Point},
                                                             {"Fault", Type::Fault},
                                                             {"Let", Type::Let},
                                                             {"OfficialReview", Type::OfficialReview},
                                                             {"Intermission", Type::Intermission},
                                                             {"EndMatch", Type::EndMatch}};
};
template <>
struct EnumNames<Audio::NetState> {
    using Type = Audio::NetState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"Net", Type::Net}, {"NetStripe", Type::NetStripe}};
};
template <>
struct EnumNames<Audio::ScoreboardState> {
    using Type = Audio::ScoreboardState;
    static constexpr std::pair<const char*, Type> Names[] = {{"None", Type::None},
                                                             {"Deuce", Type::Deuce},
                                                             {"MoreThan10", Type::MoreThan10},
                                                             {"MatchPoint", Type::MatchPoint}};
};
template <>
struct EnumNames<Audio::ServiceState> {
    using Type = Audio::ServiceState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"FirstServe", Type::FirstServe}, {"SecondServe", Type::SecondServe}};
};
template <>
struct EnumNames<Audio::TrajectoryState> {
    using Type = Audio::TrajectoryState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"CloseToLine", Type::CloseToLine}, {"FarAway", Type::FarAway}};
};
template <>
struct EnumNames<Audio::WinState> {
    using Type = Audio::WinState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"Home", Type::Home}, {"Visitor", Type::Visitor}};
};
template <>
struct EnumNames<Audio::StrokerState> {
    using Type = Audio::StrokerState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"Home", Type::Home}, {"Visitor", Type::Visitor}};
};
template <>
struct EnumNames<Audio::RallyState> {
    using Type = Audio::RallyState;
    static constexpr std::pair<const char*, Type> Names[] = {{"None", Type::None},
                                                             {"OneStroke", Type::OneStroke},
                                                             {"TwoStrokes", Type::TwoStrokes},
                                                             {"RallyState1", Type::RallyState1},
                                                             {"RallyState2", Type::RallyState2}};
};
template <>
struct EnumNames<Audio::ArenaState> {
    using Type = Audio::ArenaState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"Small", Type::Small}, {"Medium", Type::Medium}, {"Large", Type::Large}};
};
template <>
struct EnumNames<Audio::DeuceState> {
    using Type = Audio::DeuceState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"First", Type::First}, {"Third", Type::Third}};
};
template <>
struct EnumNames<Audio::GenderState> {
    using Type = Audio::GenderState;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"None", Type::None}, {"Male", Type::Male}, {"Female", Type::Female}};
};

}  // namespace Platform::Json
