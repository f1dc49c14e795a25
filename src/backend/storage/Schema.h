#pragma once

#include "backend/storage/Database.h"

namespace Backend {

// Brings the tables of a file up to date, step by step from whatever version it has. Throws a DatabaseError
// for a file of a newer back-end whose tables this one cannot work with.
void UpdateSchema(Database& database);

}  // namespace Backend
