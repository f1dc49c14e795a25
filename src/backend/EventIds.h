#pragma once

#include "core/time/ClockUtil.h"
#include "model/download/LocalConfigClient.h"

namespace Backend {

// Checks that an event that takes place every week or month gets a new id each time. Otherwise, players could take part
// only once. Looks five weeks ahead. Throws a DataError that names the file. Call CheckRules first, because this
// function expects valid events.
void CheckEventIds(const Metagame::LocalConfigClient::ReadFile& readFile, Marrowvale::DateTime now,
                   const Utils::IClockUtil& clock);

}  // namespace Backend
