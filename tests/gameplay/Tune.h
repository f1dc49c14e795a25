#pragma once

#include <gtest/gtest.h>

#include "platform/data/JsonRecord.h"

namespace Gameplay {

// Changes a few values of a record that is normally read from a data file. Fails the test if the JSON contains a field
// that the record doesn't have.
template <class T>
void Tune(T& record, std::string_view json) {
    boost::json::object changes = Platform::Json::ParseDataFile(json).as_object();
    T::Describe(record, [&](const char* name, auto& field) {
        if (const auto* value = changes.if_contains(name)) Platform::Json::ReadInto(*value, field);
        changes.erase(name);
    });
    EXPECT_TRUE(changes.empty()) << Platform::Json::Write(changes);
}

}  // namespace Gameplay
