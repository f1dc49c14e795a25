#pragma once

#include "backend/storage/Database.h"

namespace Backend {

// Brings the tables of a file up to date, step by step from whatever version it has. Throws a DatabaseError
// for a file of a newer back-end.
void UpdateSchema(Database& database);

}  // namespace Backend
