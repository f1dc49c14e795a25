/*
 * Records when offers arrive and invitations are sent, and judges by the clock whether they still
 * count.
 */
#include "metagame/caches/shop/OfferCaches.h"

#include "model/text/MetagameUtil.h"

namespace Metagame {

void OneTimeOfferCache::UpdateCache(const boost::json::value&) {
    if (!HasValidOffer()) ResetOffer();
}

void OneTimeOfferCache::AddOneTimeOffer(const std::string& tourId, const Server::MatchEndOfferMessage& data) {
    offer = {tourId, data, clock.Now()};
}

void InviteFriendOfferCache::MarkSend() {
    lifetimeEvents.SetLongData(Send, clock.Now());
    inviteSendChanged();
}

bool InviteFriendOfferCache::HappenedToday(const char* eventName) const {
    const int64_t when = lifetimeEvents.GetLongData(eventName);
    // The period slides and ignores the calendar date: an event at noon still counts the next
    // morning. A time of 0 counts as never.
    return when != 0 && clock.Now() - when <= MetagameUtil::SecondsInADay;
}

}  // namespace Metagame
