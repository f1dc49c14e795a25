#pragma once

// Describes a record's fields, each by its own name, to whoever reads, writes or shows it:
//
//     struct Prize {
//         std::string id;
//         int32_t amount = 0;
//         FIELDS(id, amount)
//     };
//     struct SpecialPrize : Prize {
//         bool rare = false;
//         FIELDS_AFTER(Prize, rare)
//     };
//
// Where names or conditions differ, the Describe that this expands to is written out. For up to 32 fields.
// clang-format off
#define FIELDS(...)                                       \
    template <class Self, class Visitor>                  \
    static void Describe(Self& self, Visitor&& visit) {   \
        FIELDS_X32(FIELDS_EACH(__VA_ARGS__))              \
    }

// Those of the base come first.
#define FIELDS_AFTER(BASE, ...)                           \
    template <class Self, class Visitor>                  \
    static void Describe(Self& self, Visitor&& visit) {   \
        BASE::Describe(self, visit);                      \
        FIELDS_X32(FIELDS_EACH(__VA_ARGS__))              \
    }

// A macro is not expanded inside itself, so each field waits for another pass over the text.
#define FIELDS_EACH(FIELD, ...) visit(#FIELD, self.FIELD); __VA_OPT__(FIELDS_NEXT FIELDS_PARENTHESES (__VA_ARGS__))
#define FIELDS_NEXT() FIELDS_EACH
#define FIELDS_PARENTHESES ()
#define FIELDS_X32(...) FIELDS_X16(FIELDS_X16(__VA_ARGS__))
#define FIELDS_X16(...) FIELDS_X8(FIELDS_X8(__VA_ARGS__))
#define FIELDS_X8(...) FIELDS_X4(FIELDS_X4(__VA_ARGS__))
#define FIELDS_X4(...) FIELDS_X2(FIELDS_X2(__VA_ARGS__))
#define FIELDS_X2(...) __VA_ARGS__
// clang-format on
