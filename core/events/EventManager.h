#pragma once

#include "core/events/IEventManager.h"
#include "core/managers/ManagerBase.h"

#include <mutex>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace kt7 {

class EventManager final : public ManagerBase<IEventManager> {
public:
    EventManager();
    ~EventManager() override;

protected:
    EventAddResult AddInternal(std::string_view eventName, Signature signature, const void* listener) override;
    EventRemoveResult RemoveInternal(std::string_view eventName, Signature signature, const void* listener) override;
    EventInvokeResult InvokeInternal(std::string_view eventName, Signature signature, const void* parameter,
                                     ExecutionModes executionMode) override;

private:
    struct Event {
        std::recursive_mutex mutex; // held while listeners run at once, so they may raise the event again
        // The first list tells what the event gives. There are others only if somebody added a wrong listener.
        std::vector<std::pair<Signature, std::unique_ptr<Listeners>>> lists;

        int Count() const;
    };
    struct NameHash {
        using is_transparent = void;
        size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
    };

    Event* Find(std::string_view eventName);
    IThreadingManager& Threading();

    std::mutex mutex_; // of the table; an event stays where it is once it was added
    std::unordered_map<std::string, Event, NameHash, std::equal_to<>> events_;
    std::atomic<IThreadingManager*> threadingManager_ = nullptr;
};

} // namespace kt7
