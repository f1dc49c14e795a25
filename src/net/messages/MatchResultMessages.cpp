/*
 * Writes and reads the results of matches and replays. The data contains no field names, so each
 * Deserialize must read exactly the sequence that its Serialize writes. Small helpers handle the
 * 16-bit counts and the optional offers, while Net::WriteValue and Net::ReadValue handle the other
 * fields of a player's result. Maps are cleared before they are read, so a message object can be
 * reused.
 */
#include "net/messages/MatchResultMessages.h"

#include "net/messages/MessageFields.h"

namespace Server {

namespace {

// Writes a number with 16 bits. Net::WriteValue would use 32 bits for the counts, teams and scores in these messages.
void WriteShort(Platform::NetworkWriter& writer, size_t value) { writer.WriteInt16(static_cast<int16_t>(value)); }

// Reads a count and calls readElement that many times. Each call must consume exactly one element,
// because nothing in the data marks where an element ends.
template <class Read>
void ReadShortArray(Platform::NetworkReader& reader, Read readElement) {
    const int16_t count = reader.ReadInt16();
    // Limits a map to 32767 entries. A size of 40000, for example, would arrive as -25536 and be
    // rejected.
    if (count < 0) throw Platform::WireError("A map has a negative count");
    for (int16_t i = 0; i < count; ++i) readElement();
}

// Without an offer, only the flag is written. Offer is a template parameter so that an arena offer
// is written with its additional fields, not just those of its base.
template <class Offer>
void WriteOffer(Platform::NetworkWriter& writer, const Offer& offer) {
    writer.WriteBool(offer.HasOffer());
    if (offer.HasOffer()) Net::WriteValue(writer, offer);
}

template <class Offer>
void ReadOffer(Platform::NetworkReader& reader, Offer& offer) {
    if (reader.ReadBool()) {
        Net::ReadValue(reader, offer);
    } else {
        // The object may still hold an offer from an earlier message.
        offer = {};
    }
}

}  // namespace

void EndMatchPlayerResult::Serialize(Platform::NetworkWriter& writer) const {
    const auto write = [&](const auto&... values) { (Net::WriteValue(writer, values), ...); };
    // The fold over the comma operator runs from left to right, so the order of the arguments is
    // the order in the data. It differs from the order of declaration: PlayerName, for example,
    // comes after PlayerId.
    write(PublicId, TrophiesDelta, SoftCurrencyDelta, HardCurrencyDelta, Trophies, SoftCurrency, HardCurrency,
          ConsumedItems);
    WriteShort(writer, TourInfo.size());
    for (const auto& [tour, info] : TourInfo) write(tour, info.Trophies, info.Relocked);
    write(Score, PlayerId, PlayerName, TourId, Prize);
    WriteOffer(writer, Offer);
    WriteOffer(writer, ArenaOffer);
    write(Forfeited, Mu, Sigma);
}

void EndMatchPlayerResult::Deserialize(Platform::NetworkReader& reader) {
    const auto read = [&](auto&... values) { (Net::ReadValue(reader, values), ...); };
    read(PublicId, TrophiesDelta, SoftCurrencyDelta, HardCurrencyDelta, Trophies, SoftCurrency, HardCurrency,
         ConsumedItems);
    TourInfo.clear();
    ReadShortArray(reader, [&] {
        std::string tour;
        read(tour);
        // The map was cleared, so this creates an entry whose ClaimReward keeps its default value.
        Metagame::TourInfo& info = TourInfo[tour];
        read(info.Trophies, info.Relocked);
    });
    read(Score, PlayerId, PlayerName, TourId, Prize);
    ReadOffer(reader, Offer);
    ReadOffer(reader, ArenaOffer);
    read(Forfeited, Mu, Sigma);
}

void MatchEndedMessage::Serialize(Platform::NetworkWriter& writer) const {
    WriteShort(writer, Result.size());
    for (const auto& [publicId, result] : Result) result.Serialize(writer);
}

void MatchEndedMessage::Deserialize(Platform::NetworkReader& reader) {
    Result.clear();
    ReadShortArray(reader, [&] {
        EndMatchPlayerResult result;
        result.Deserialize(reader);
        // The map's key isn't sent separately, because the result contains it as PublicId. If two
        // results have the same id, the last one wins.
        Result[result.PublicId] = result;
    });
}

void ReplayMatchEndedMessage::Serialize(Platform::NetworkWriter& writer) const {
    WriteShort(writer, scores.size());
    for (const auto& [team, score] : scores) {
        WriteShort(writer, static_cast<size_t>(team));
        // The casts keep the lowest 16 bits, so a negative value such as -1 is still -1 after
        // reading.
        WriteShort(writer, static_cast<size_t>(score));
    }
    WriteShort(writer, forfeited.size());
    for (const auto& [team, flag] : forfeited) {
        WriteShort(writer, static_cast<size_t>(team));
        writer.WriteBool(flag);
    }
}

void ReplayMatchEndedMessage::Deserialize(Platform::NetworkReader& reader) {
    const auto readTeam = [&] { return static_cast<Gameplay::Team>(reader.ReadInt16()); };
    scores.clear();
    ReadShortArray(reader, [&] {
        // The team needs its own statement. In an assignment, C++ evaluates the right side first,
        // so scores[readTeam()] = reader.ReadInt16() would read the score before the team.
        const Gameplay::Team team = readTeam();
        scores[team] = reader.ReadInt16();
    });
    forfeited.clear();
    ReadShortArray(reader, [&] {
        const Gameplay::Team team = readTeam();
        forfeited[team] = reader.ReadBool();
    });
}

}  // namespace Server
