#include "match/replay/ReplaySerializerUtil.h"

#include <cmath>
#include <limits>

#include "core/config/Defines.h"
#include "core/logging/ExceptionReports.h"
#include "ecs/generated/components/input.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

namespace Gameplay::ReplaySerializerUtil {

namespace {

using Platform::WireError;

// FileWriter and FileReader have the same functions, so that one template can describe the file's layout for both.
// AsInt16 stores a value in 16 bits, even if its variable is wider.
class FileWriter {
public:
    template <class... Values>
    void Plain(const Values&... values) {
        (WriteOne(values), ...);
    }
    template <class T>
    void AsInt16(const T& value) {
        writer.WriteInt16(static_cast<int16_t>(value));
    }
    template <class T, class Each>
    void ShortList(const std::vector<T>& list, const Each& each) {
        if (list.size() > std::numeric_limits<int16_t>::max()) throw WireError("The list is too long for a replay");
        writer.WriteInt16(static_cast<int16_t>(list.size()));
        for (const T& element : list) each(element);
    }
    template <class T, class Each>
    void List(const std::vector<T>& list, const Each& each) {
        writer.WriteCount(list.size());
        for (const T& element : list) each(element);
    }
    void Data(const std::optional<std::vector<uint8_t>>& data) {
        if (data) {
            writer.WriteBytes(*data);
        } else {
            writer.WriteAbsentBytes();
        }
    }

    Platform::NetworkWriter writer;

private:
    void WriteOne(int32_t value) { writer.WriteInt32(value); }
    void WriteOne(int16_t value) { writer.WriteInt16(value); }
    void WriteOne(float value) { writer.WriteFloat(value); }
    void WriteOne(bool value) { writer.WriteBool(value); }
    void WriteOne(const std::string& value) { writer.WriteText(std::string_view(value)); }
};

class FileReader {
public:
    explicit FileReader(std::span<const uint8_t> file) : reader(file) {}

    template <class... Values>
    void Plain(Values&... values) {
        (ReadOne(values), ...);
    }
    template <class T>
    void AsInt16(T& value) {
        value = static_cast<T>(reader.ReadInt16());
    }
    template <class T, class Each>
    void ShortList(std::vector<T>& list, const Each& each) {
        ReadList(list, reader.ReadInt16(), each);
    }
    template <class T, class Each>
    void List(std::vector<T>& list, const Each& each) {
        ReadList(list, reader.ReadInt32(), each);
    }
    void Data(std::optional<std::vector<uint8_t>>& data) {
        if (const auto bytes = reader.ReadBytes()) data.emplace(bytes->begin(), bytes->end());
    }

private:
    template <class T, class Each>
    void ReadList(std::vector<T>& list, int32_t count, const Each& each) {
        // Every element takes at least four bytes. Reject a count that can't fit into the rest of the file before
        // allocating memory for it.
        if (count < 0 || static_cast<size_t>(count) > reader.Remaining() / 4) {
            throw WireError("The replay has an invalid number of elements: " + std::to_string(count));
        }
        list.resize(count);
        for (T& element : list) each(element);
    }
    void ReadOne(int32_t& value) { value = reader.ReadInt32(); }
    void ReadOne(int16_t& value) { value = reader.ReadInt16(); }
    void ReadOne(float& value) {
        value = reader.ReadFloat();
        if (!std::isfinite(value)) throw WireError("The replay contains a number that is infinite or NaN");
    }
    void ReadOne(bool& value) { value = reader.ReadBool(); }
    void ReadOne(std::string& value) { value = reader.ReadText().value_or(""); }

    Platform::NetworkReader reader;
};

template <class File, class Info>
void Versions(File& file, Info& replay) {
    file.Plain(replay.replayVersion, replay.gameplayVersion, replay.hash);
}

template <class File, class Attributes>
void Physics(File& file, Attributes& physics) {
    file.Plain(physics.Stamina, physics.MaxShotSpeed, physics.CharacterSpeed, physics.Height, physics.Reach,
               physics.VerticalReachFactor, physics.ForwardSpeedMultiplier, physics.BackwardSpeedMultiplier,
               physics.LeftHanded);
    for (auto* stroke : {&physics.ForehandAttributes, &physics.BackhandAttributes, &physics.ServeAttributes,
                         &physics.VolleyAttributes}) {
        file.Plain(stroke->Power, stroke->Accuracy);
    }
    auto& scoring = physics.BallScoreAttributes;
    file.Plain(scoring.ReceivingAngleScoreConstant, scoring.ReceivingInputScoreConstant,
               scoring.ScoreByBallSpeedCurveType, scoring.ScoreByBallRelativeHeightCurveType,
               scoring.ScoreByBallDistanceCurveType, scoring.NormalizedScoreByNormalizedHandicapTimeCurveType);
}

template <class File, class Attributes>
void DeckDependent(File& file, Attributes& deck) {
    file.Plain(deck.MaxRecoverTime, deck.MinRecoverTime, deck.ReceiveTimeSurplusThreshold, deck.ResponseTime,
               deck.UnableToSwing, deck.MaxPenalizedHandicapTime, deck.MaxScoreHandicapScorePenalty,
               deck.MinLongCatchScoreOverride, deck.MaxLongCatchScoreOverride, deck.MinQuickCatchScoreOverride,
               deck.MaxQuickCatchScoreOverride);
}

template <class File, class Skills>
void StringSkills(File& file, Skills& skills) {
    file.List(skills.Counters, [&](auto& counter) { file.Plain(counter.Mask, counter.ErrorRadiusMultiplier); });
    std::vector<float> multipliers = skills.QuickCatch.UnableToSwingMultipliers();
    std::vector<float> boosts = skills.LongCatch.MaxSpeedBoosts();
    for (std::vector<float>* values : {&multipliers, &boosts}) {
        file.List(*values, [&](auto& value) { file.Plain(value); });
    }
    if constexpr (!std::is_const_v<Skills>) {
        skills.QuickCatch = Metagame::QuickCatchAttributes(std::move(multipliers));
        skills.LongCatch = Metagame::LongCatchAttributes(std::move(boosts));
    }
}

template <class File, class Info>
void Profile(File& file, Info& profile) {
    file.Plain(profile.id, profile.playerId);
    file.AsInt16(profile.team);
    file.Plain(profile.name, profile.trophies, profile.maxTrophies, profile.providerUserPicUrl);
    file.ShortList(profile.equippedItems, [&](auto& item) {
        file.Plain(item.Id);
        file.AsInt16(item.Level);
    });
    file.Plain(profile.equippedSkin);
    Physics(file, profile.attributes.Physics);
    DeckDependent(file, profile.attributes.DeckDependent);
    StringSkills(file, profile.attributes.StringSkills);
    file.Plain(profile.locale);
}

template <class File, class Info>
void Match(File& file, Info& replay) {
    auto& match = replay.matchData;
    file.Plain(match.seed, match.timeScale, match.matchId, match.tourId, match.poinsToWinMatch,
               replay.gameplayRemoteConfig.MaxTTL, replay.gameplayRemoteConfig.FixedDeltaTime);
    file.AsInt16(match.serveType.Value);
    if (!match.serveType.IsRandom()) file.Plain(match.serveType.Server);
    file.ShortList(match.profiles, [&](auto& profile) { Profile(file, profile); });
    file.List(replay.inputs, [&](auto& input) {
        file.Plain(input.tick);
        file.AsInt16(input.type);
        file.Data(input.data);
    });
}

// The longest allowed time between two inputs, in seconds. It's a whole day because two idle players can keep a match
// running as long as both stay connected.
constexpr float LongestPause = 86400.0f;

void CheckContent(const ReplayInfo& replay) {
    if (!replay.gameplayRemoteConfig.IsValid() || replay.matchData.timeScale <= 0.0f)
        throw WireError("The replay has an invalid step length, landing time or time scale");
    const int32_t mostTicks = static_cast<int32_t>(LongestPause / replay.gameplayRemoteConfig.FixedDeltaTime);
    int64_t latest = 0;
    for (const ReplayInput& input : replay.inputs) {
        if (input.tick < 0 || input.tick > latest + mostTicks) {
            throw WireError("The input at tick " + std::to_string(input.tick) + " is out of range");
        }
        latest = std::max<int64_t>(latest, input.tick);
        if (input.type == InputMessageType::StrokeInput && !input.DeserializeMessage<ECSStrokeInputComponent>()) {
            throw WireError("The stroke at tick " + std::to_string(input.tick) + " has no data");
        }
    }
}

}  // namespace

std::vector<uint8_t> Serialize(const ReplayInfo& replay) {
    FileWriter file;
    Versions(file, replay);
    Match(file, replay);
    const auto bytes = file.writer.Bytes();
    return {bytes.begin(), bytes.end()};
}

std::optional<ReplayInfo> Parse(std::span<const uint8_t> bytes, const std::optional<std::string>& localHash,
                                Marrowvale::Preferences* preferences) {
    try {
        FileReader file(bytes);
        ReplayInfo replay;
        Versions(file, replay);
        if ((localHash && *localHash != replay.hash) || replay.replayVersion != Marrowvale::Defines::replayVersion) {
            Marrowvale::ReportError("Config hash or replay version mismatch:\n Hash: " + localHash.value_or("") +
                                    " vs " + replay.hash + "\n Replay Version: " + Marrowvale::Defines::replayVersion +
                                    " vs " + replay.replayVersion);
            return std::nullopt;
        }
        Match(file, replay);
        CheckContent(replay);
        if (preferences) replay.gameplayRemoteConfig.Store(*preferences);
        return replay;
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "ReplaySerializer Parse hash=" + localHash.value_or(""));
        return std::nullopt;
    }
}

}  // namespace Gameplay::ReplaySerializerUtil
