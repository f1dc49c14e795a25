#pragma once

#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;

// Builds the request for a screen from a command that a developer types, such as "BuyCoins 1250 32". The words after
// the name fill the request's numbers, flags and strings in the order of its fields. References to the hub and to its
// wallet are filled in automatically. Callbacks, lists and structs stay empty.
class RequestWords {
public:
    RequestWords(UIMainHubViewController& hub, std::vector<std::string> words) : hub(hub), words(std::move(words)) {}

    // Throws a DataError if the words don't match the fields of the request.
    template <class Request>
    Request Make() {
        return Make<Request, 0>();
    }

    // Returns the name that developers pass to the option --open to see a screen, such as "BuyCoins" for a
    // BuyCoinsRequest. Returns an empty string for the hub's pages, because developers open them by the names of their
    // tabs.
    static std::string ScreenOf(const std::type_info& request);

private:
    // Converts implicitly to the type of any field of a request, and takes the field's value from the words.
    struct Field {
        RequestWords& words;
        operator UIMainHubViewController&() const { return words.hub; }
        operator IUIWalletViewController&() const { return words.Wallet(); }
        template <class T>
        operator T() const {
            if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
                return static_cast<T>(words.NextNumber());
            } else if constexpr (std::is_same_v<T, std::string>) {
                return words.NextText();
            } else if constexpr (std::is_default_constructible_v<T>) {
                return T();
            } else {
                Refuse();
            }
        }
    };
    template <size_t>
    using FieldAt = Field;
    template <class Request, size_t... Index>
    static constexpr bool CanTake(std::index_sequence<Index...>) {
        return requires(const Field& field) { Request{FieldAt<Index>(field)...}; };
    }
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
    template <class Request, size_t... Index>
    Request Fill(std::index_sequence<Index...>) {
        next = 0;
        return Request{FieldAt<Index>{*this}...};
    }
#pragma GCC diagnostic pop

    // Fills the first `Count` fields of the request from the words. If any words are left over, or if a later field is
    // required, tries again with one more field. The remaining fields keep their default values.
    template <class Request, size_t Count>
    Request Make() {
        constexpr size_t Most = 12;
        using Fields = std::make_index_sequence<Count>;
        if constexpr (CanTake<Request>(Fields())) {
            if (Count >= words.size()) {
                Request request = Fill<Request>(Fields());
                if (next >= words.size()) return request;
            }
        }
        if constexpr (Count < Most) {
            return Make<Request, Count + 1>();
        } else {
            Refuse();
        }
    }

    IUIWalletViewController& Wallet() const;
    // If no words are left, NextNumber() returns 0 and NextText() returns an empty string.
    double NextNumber();
    std::string NextText();
    [[noreturn]] static void Refuse();

    UIMainHubViewController& hub;
    const std::vector<std::string> words;
    size_t next = 0;
};

}  // namespace Marrowvale
