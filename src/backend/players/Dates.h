#pragma once

#include <string>

#include "core/time/DateTime.h"

namespace Backend {

// Formats a date for clients, such as "2026-01-05T10:00:00Z".
inline std::string DateText(Marrowvale::DateTime date) { return Marrowvale::FormatSortable(date) + "Z"; }

}  // namespace Backend
