#pragma once

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Utils {

// A small map that keeps its entries in the order in which they were added.
template <class K, class V>
class OrderedMap {
public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<K, V>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) : entries(entries) {}

    V& operator[](const K& key) {
        if (V* known = Find(key)) return *known;
        return entries.emplace_back(key, V()).second;
    }
    const V& at(const K& key) const {
        const V* known = Find(key);
        return known ? *known : throw std::out_of_range("there is no such key");
    }
    const V* Find(const K& key) const {
        const auto found = std::ranges::find(entries, key, &value_type::first);
        return found == entries.end() ? nullptr : &found->second;
    }
    V* Find(const K& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    bool contains(const K& key) const { return Find(key) != nullptr; }
    void erase(const K& key) {
        std::erase_if(entries, [&](const value_type& entry) { return entry.first == key; });
    }
    void clear() { entries.clear(); }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

    friend bool operator==(const OrderedMap&, const OrderedMap&) = default;

private:
    std::vector<value_type> entries;
};

}  // namespace Utils
