#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "model/cards/SkinConfigInfoCollection.h"
#include "platform/data/Fields.h"

namespace Backend {

// The names, countries and characters of bots.
class BotPeople {
public:
    struct Person {
        std::string name;
        std::string regionFlag;
        int32_t hoursAhead = 0;  // time difference to UTC where the person lives
    };

    // Throws a DataError if there are no regions or characters, or if a region has no names.
    void Check() const;
    // Returns the number of different names.
    size_t Count() const;
    // Returns a person for any number. Consecutive numbers give people from different regions. Beyond Count(), people
    // repeat.
    Person Get(size_t number) const;
    // Returns the characters that suit a person's name. If no region has the name, returns all characters.
    std::vector<std::string> CharactersFor(const std::string& name) const;
    // Returns one of these characters, and always the same one for a name.
    std::string CharacterOf(const std::string& name) const;
    // Returns the outfit that the person's character wears, and always the same one for a name. Returns an empty UUID
    // for two thirds of all people, whose characters have their usual look.
    std::string SkinOf(const std::string& name, const Metagame::SkinConfigInfoCollection& skins) const;

    FIELDS(womensCharacters, mensCharacters, content)

private:
    struct Region {
        std::string regionFlag;
        int32_t hoursAhead = 0;
        std::vector<std::string> names, families;

        FIELDS(regionFlag, hoursAhead, names, families)
    };
    std::vector<std::string> womensCharacters, mensCharacters;
    std::vector<Region> content;  // all regions have the same number of names
};

}  // namespace Backend
