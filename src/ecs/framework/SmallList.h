#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace Ecs {

// A list of pointers or numbers. It stores the first few items inside the object, and allocates memory only if there
// are more.
template <class T, uint32_t Few>
class SmallList {
    static_assert(std::is_trivially_copyable_v<T>);

public:
    SmallList() = default;
    SmallList(const SmallList&) = delete;
    ~SmallList() {
        if (items != few) delete[] items;
    }

    size_t Size() const { return size; }
    bool Empty() const { return size == 0; }
    T* begin() { return items; }
    T* end() { return items + size; }
    const T* begin() const { return items; }
    const T* end() const { return items + size; }
    T& operator[](size_t index) { return items[index]; }
    const T& operator[](size_t index) const { return items[index]; }

    bool Contains(const T& item) const { return std::find(begin(), end(), item) != end(); }
    void Add(const T& item) {
        if (size == capacity) Grow(capacity * 2);
        items[size++] = item;
    }
    // Removes an item. Returns true if it was in the list. The other items keep their order.
    bool Remove(const T& item) {
        T* found = std::find(begin(), end(), item);
        if (found == end()) return false;
        std::copy(found + 1, end(), found);
        --size;
        return true;
    }
    void Clear() { size = 0; }
    void CopyFrom(const SmallList& other) {
        if (other.size > capacity) Grow(other.capacity);
        std::copy(other.begin(), other.end(), items);
        size = other.size;
    }

private:
    void Grow(uint32_t newCapacity) {
        T* larger = new T[newCapacity];
        std::copy(begin(), end(), larger);
        if (items != few) delete[] items;
        items = larger;
        capacity = newCapacity;
    }

    T* items = few;
    uint32_t size = 0;
    uint32_t capacity = Few;
    T few[Few];
};

}  // namespace Ecs
