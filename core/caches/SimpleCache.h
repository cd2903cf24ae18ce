#pragma once

#include "core/engine/AppQuitting.h"
#include "core/results/Result.h"
#include "platform/base/NamedEnum.h"

#include <algorithm>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

namespace kt7 {

// Whether an object may be kept when nobody uses it.
PLATFORM_ENUM(CacheableTypes, int32_t, Cache, DoNotCache)

namespace CacheableTypeExtensions {
constexpr bool DoCache(CacheableTypes type) { return type == CacheableTypes::Cache; }
} // namespace CacheableTypeExtensions

// Describes an object that a cache makes on demand. Only the cache calls CreateObject and ReleaseCreatedObject.
template <class TKey, class TObject>
class ICachable {
public:
    using CacheableTypes = kt7::CacheableTypes;

    virtual ~ICachable() = default;
    virtual CacheableTypes CacheableType() const = 0;
    virtual TKey Id() const = 0;
    virtual TObject CreateObject() = 0;
    virtual void ReleaseCreatedObject() = 0;
};

// Objects by key, made on demand and counted while they are used. Up to `maxSize` stay for reuse when nobody uses
// them; the one that was given back first goes first. Two descriptions with one key stand for one object: the first
// makes and releases it. Main thread.
template <class TKey, class TValue>
class SimpleCache {
public:
    using Cachable = std::shared_ptr<ICachable<TKey, TValue>>;

    explicit SimpleCache(int maxSize) : maxSize_(maxSize) {}

    // Each Get is matched by one Return.
    TValue Get(const Cachable& cachable) {
        Result<TValue> cached = GetIfCached(cachable);
        return cached.Success() ? std::move(cached).Value() : Put(cachable);
    }

    Result<TValue> GetIfCached(const Cachable& cachable) {
        const std::shared_ptr<Entry> entry = Find(cachable->Id());
        if (!entry) return Result<TValue>::Fail("not found");
        ++entry->usageCount;
        std::erase(unuseds_, entry);
        return Result<TValue>::Of(entry->Value());
    }

    // Counts a use for a new object only.
    TValue Put(const Cachable& cachable) {
        std::shared_ptr<Entry> entry = Find(cachable->Id());
        if (!entry) {
            entry = std::make_shared<Entry>(cachable);
            entries_.emplace(cachable->Id(), entry);
            Evict();
        }
        return entry->Value();
    }

    void Return(const Cachable& cachable) {
        const std::shared_ptr<Entry> entry = Find(cachable->Id());
        if (!entry) return;
        if (entry->usageCount > 0) --entry->usageCount;
        if (entry->usageCount > 0) return;
        if (CacheableTypeExtensions::DoCache(entry->cachable->CacheableType())) {
            Evict(entry);
            if (Fits()) {
                if (std::ranges::find(unuseds_, entry) == unuseds_.end()) unuseds_.push_back(entry);
                return;
            }
        }
        std::erase(unuseds_, entry);
        Release(entry);
    }

    void ClearUnused() {
        for (const auto& entry : std::exchange(unuseds_, {})) Release(entry);
    }

    void Resize(int maxSize) {
        maxSize_ = maxSize;
        Evict();
    }

    int Size() const { return static_cast<int>(entries_.size()); }

private:
    struct Entry {
        explicit Entry(Cachable description) : cachable(std::move(description)) {}

        const TValue& Value() {
            if (!made) {
                value = cachable->CreateObject();
                made = true;
            }
            return value;
        }

        Cachable cachable;
        TValue value{};
        bool made = false;
        int usageCount = 1;
    };

    bool Fits() const { return Size() <= maxSize_; }

    std::shared_ptr<Entry> Find(const TKey& id) const {
        const auto found = entries_.find(id);
        return found == entries_.end() ? nullptr : found->second;
    }

    void Evict(const std::shared_ptr<Entry>& except = nullptr) {
        while (!Fits() && !unuseds_.empty() && unuseds_.front() != except) {
            const std::shared_ptr<Entry> oldest = unuseds_.front();
            unuseds_.erase(unuseds_.begin());
            Release(oldest);
        }
    }

    void Release(const std::shared_ptr<Entry>& entry) {
        entries_.erase(entry->cachable->Id());
        if (!AppQuitting::Get()) entry->cachable->ReleaseCreatedObject();
    }

    int maxSize_;
    std::unordered_map<TKey, std::shared_ptr<Entry>> entries_;
    std::vector<std::shared_ptr<Entry>> unuseds_; // first returned first
};

} // namespace kt7
