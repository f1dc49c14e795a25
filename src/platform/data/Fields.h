#pragma once

// Lists a record's fields by name, so that generic code can read, write and show the record:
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
// FIELDS defines a function Describe. Write that function by hand if a field needs another name or a condition.
// Supports up to 32 fields.
// clang-format off
#define FIELDS(...)                                       \
    template <class Self, class Visitor>                  \
    static void Describe(Self& self, Visitor&& visit) {   \
        FIELDS_X32(FIELDS_EACH(__VA_ARGS__))              \
    }

// Lists the fields of a derived record after those of its base.
#define FIELDS_AFTER(BASE, ...)                           \
    template <class Self, class Visitor>                  \
    static void Describe(Self& self, Visitor&& visit) {   \
        BASE::Describe(self, visit);                      \
        FIELDS_X32(FIELDS_EACH(__VA_ARGS__))              \
    }

// The preprocessor doesn't expand a macro inside itself. Each field therefore needs another pass of the preprocessor,
// and FIELDS_X32 makes enough passes.
#define FIELDS_EACH(FIELD, ...) visit(#FIELD, self.FIELD); __VA_OPT__(FIELDS_NEXT FIELDS_PARENTHESES (__VA_ARGS__))
#define FIELDS_NEXT() FIELDS_EACH
#define FIELDS_PARENTHESES ()
#define FIELDS_X32(...) FIELDS_X16(FIELDS_X16(__VA_ARGS__))
#define FIELDS_X16(...) FIELDS_X8(FIELDS_X8(__VA_ARGS__))
#define FIELDS_X8(...) FIELDS_X4(FIELDS_X4(__VA_ARGS__))
#define FIELDS_X4(...) FIELDS_X2(FIELDS_X2(__VA_ARGS__))
#define FIELDS_X2(...) __VA_ARGS__
// clang-format on
