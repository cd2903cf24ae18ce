#include "core/events/EventManager.h"

#include "core/managers/IInjectionManager.h"
#include "core/results/Failures.h"
#include "core/threading/IThreadingManager.h"

#include <algorithm>

namespace kt7 {

IEventManager::Listeners::~Listeners() = default;

void IEventManager::Execute(IThreadingManager& threadingManager, ExecutionModes mode, Action<> action) {
    threadingManager.Execute(mode, std::move(action));
}

EventManager::EventManager() = default;
EventManager::~EventManager() = default;

int EventManager::Event::Count() const {
    int count = 0;
    for (const auto& [signature, listeners] : lists) count += listeners->Count();
    return count;
}

EventManager::Event* EventManager::Find(std::string_view eventName) {
    std::lock_guard lock(mutex_);
    const auto found = events_.find(eventName);
    return found == events_.end() ? nullptr : &found->second;
}

IThreadingManager& EventManager::Threading() {
    IThreadingManager* manager = threadingManager_;
    if (!manager) {
        manager = InjectionManager() ? InjectionManager()->Get<IThreadingManager>() : nullptr;
        if (!manager) throw InvalidOperationException("an event was raised before there was a threading manager");
        threadingManager_ = manager;
    }
    return *manager;
}

EventAddResult EventManager::AddInternal(std::string_view eventName, Signature signature, const void* listener) {
    Event* event = Find(eventName);
    if (!event) {
        std::lock_guard lock(mutex_);
        event = &events_.try_emplace(std::string(eventName)).first->second;
    }
    std::lock_guard lock(event->mutex);
    auto list = std::ranges::find(event->lists, signature, &decltype(event->lists)::value_type::first);
    if (list == event->lists.end()) list = event->lists.emplace(list, signature, signature());
    list->second->Add(listener);
    return {.TypeMismach = list != event->lists.begin(), .ListenerCount = event->Count()};
}

EventRemoveResult EventManager::RemoveInternal(std::string_view eventName, Signature signature, const void* listener) {
    Event* event = Find(eventName);
    if (!event) return {};
    std::lock_guard lock(event->mutex);
    const auto list = std::ranges::find(event->lists, signature, &decltype(event->lists)::value_type::first);
    bool removed = false;
    if (list != event->lists.end()) {
        removed = list->second->Remove(listener);
        if (list->second->Count() == 0) event->lists.erase(list);
    }
    return {.Removed = removed, .RemainingListenerCount = event->Count()};
}

EventInvokeResult EventManager::InvokeInternal(std::string_view eventName, Signature signature, const void* parameter,
                                               ExecutionModes executionMode) {
    Event* event = Find(eventName);
    if (!event) return {};
    std::lock_guard lock(event->mutex);
    if (event->lists.empty()) return {};
    const auto& [given, listeners] = event->lists.front();
    if (given != signature) return {.TypeMismach = true};

    const bool now = executionMode == ExecutionModes::Now ||
                     (executionMode == ExecutionModes::MainThreadNow && Threading().IsOnMainThread()) ||
                     (executionMode == ExecutionModes::AsynchronousNow && !Threading().IsOnMainThread());
    return {.InvokeCount = now ? listeners->InvokeNow(eventName, parameter)
                               : listeners->Queue(Threading(), executionMode, parameter)};
}

} // namespace kt7
