#pragma once

#include "backend/storage/Database.h"

namespace Backend {

// Updates the tables of a database to the newest version, step by step. Throws a DatabaseError if a newer back-end has
// changed the tables in a way that this back-end can't work with.
void UpdateSchema(Database& database);

}  // namespace Backend
