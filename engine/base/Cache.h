#pragma once

#include <algorithm>
#include <functional>
#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

namespace Shoalcore {

namespace detail {

template <class V>
struct CacheEntry {
    std::string key;
    V value;
    int users = 0;
};

// The state that a Cache shares with its CacheUse objects.
template <class V>
struct CacheState {
    using List = std::list<CacheEntry<V>>;
    using Place = typename List::iterator;

    void Release(Place place) {
        --place->users;
        Cleanup(capacity);
    }

    // Removes unused values, the least recently used first, while there are more than `keep` values.
    void Cleanup(size_t keep) {
        if (entries.size() <= keep) return;
        List leaving;
        for (auto at = entries.end(); at != entries.begin() && entries.size() > keep;) {
            --at;
            if (at->users > 0) continue;
            places.erase(at->key);
            const auto next = std::next(at);
            leaving.splice(leaving.end(), entries, at);
            at = next;
        }
        for (CacheEntry<V>& entry : leaving) removed(entry.value); // at the end, since `removed` may use the cache
    }

    List entries; // most recently used first
    std::unordered_map<std::string_view, Place> places;
    size_t capacity = 0;
    std::function<void(V&)> removed;
};

} // namespace detail

// Keeps a cached value in memory as long as this object exists, even after the cache is destroyed.
template <class V>
class [[nodiscard]] CacheUse {
public:
    CacheUse() = default;
    CacheUse(std::shared_ptr<detail::CacheState<V>> state, typename detail::CacheState<V>::Place place)
        : state_(std::move(state)), place_(place) {
        ++place_->users;
    }
    CacheUse(CacheUse&& other) noexcept : state_(std::move(other.state_)), place_(other.place_) {}
    CacheUse& operator=(CacheUse&& other) noexcept {
        std::swap(state_, other.state_);
        std::swap(place_, other.place_);
        return *this;
    }
    ~CacheUse() {
        if (state_) state_->Release(place_);
    }

    explicit operator bool() const { return state_ != nullptr; }
    const V& operator*() const { return place_->value; }
    const V* operator->() const { return &place_->value; }

private:
    std::shared_ptr<detail::CacheState<V>> state_;
    typename detail::CacheState<V>::Place place_{};
};

// Generated values that several users share. Also keeps unused values, as long as it contains no more values than its
// capacity. Main thread only.
template <class V>
class Cache {
public:
    using Use = CacheUse<V>;

    // `removed` frees a value that the cache drops.
    Cache(int capacity, std::function<void(V&)> removed) : state_(std::make_shared<detail::CacheState<V>>()) {
        state_->capacity = static_cast<size_t>(std::max(capacity, 0));
        state_->removed = std::move(removed);
    }
    Cache(const Cache&) = delete;
    ~Cache() {
        state_->capacity = 0;
        state_->Cleanup(0);
    }

    int Count() const { return static_cast<int>(state_->entries.size()); }
    int Capacity() const { return static_cast<int>(state_->capacity); }
    bool Contains(std::string_view key) const { return state_->places.contains(key); }

    Use Get(std::string_view key) {
        const auto found = state_->places.find(key);
        if (found == state_->places.end()) return {};
        state_->entries.splice(state_->entries.begin(), state_->entries, found->second);
        return Use(state_, found->second);
    }

    // Adds a value and returns it. If the key exists already, frees `value` and returns the cached one.
    Use Add(std::string_view key, V value) {
        if (Use known = Get(key)) {
            state_->removed(value);
            return known;
        }
        state_->entries.push_front({std::string(key), std::move(value)});
        const auto place = state_->entries.begin();
        state_->places.emplace(place->key, place);
        Use use(state_, place);
        state_->Cleanup(state_->capacity);
        return use;
    }

    template <class F>
    Use GetOrMake(std::string_view key, F&& make) {
        if (Use known = Get(key)) return known;
        return Add(key, make());
    }

    // Removes all unused values.
    void Clear() { state_->Cleanup(0); }

    std::string Print(std::string_view tag) const {
        std::string text =
            std::string(tag) + " CacheSize: " + std::to_string(Count()) + ", capacity: " + std::to_string(Capacity());
        for (const auto& entry : state_->entries) text += "\n " + entry.key + " : " + std::to_string(entry.users);
        return text;
    }

private:
    std::shared_ptr<detail::CacheState<V>> state_;
};

} // namespace Shoalcore
