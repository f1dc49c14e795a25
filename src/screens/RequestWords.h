#pragma once

#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;

// For developers, who open a screen by the name of its request. What the request asks for comes from their words, in
// the order of its fields: numbers, flags and texts. The hub and its wallet are given; callbacks, lists and records are
// empty.
class RequestWords {
public:
    RequestWords(UIMainHubViewController& hub, std::vector<std::string> words) : hub(hub), words(std::move(words)) {}

    // Throws a DataError for words that do not suit it.
    template <class Request>
    Request Make() {
        return Make<Request, 0>();
    }

    // "BuyCoins" for a BuyCoinsRequest. Empty for the pages of the hub, which have names of their own.
    static std::string ScreenOf(const std::type_info& request);

private:
    // Becomes whatever a field is.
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

    // Fills as few fields as it can, so that the others keep the values that they have by themselves.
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
    // Nothing for a word that is missing.
    double NextNumber();
    std::string NextText();
    [[noreturn]] static void Refuse();

    UIMainHubViewController& hub;
    const std::vector<std::string> words;
    size_t next = 0;
};

}  // namespace Marrowvale
