#include "core/persistence/storages/DelayedWrites.h"

#include "core/persistence/storages/StorageAnswers.h"

#include <algorithm>

namespace kt7 {

void DelayedWrites::Add(const std::string& file, Write write) {
    const std::lock_guard lock(mutex_);
    waiting_.insert_or_assign(file, std::move(write));
}

Result<SaveResults> DelayedWrites::Do(const std::string& file) {
    std::unique_lock lock(mutex_);
    ended_.wait(lock, [&] { return !running_.contains(file); });
    const auto next = waiting_.extract(file);
    if (!next) return Answer(SaveResults::OkayCancelled);
    running_.insert(file);
    lock.unlock();
    Result<SaveResults> written = NoThrow(ErrorUseCases::Disk, next.mapped());
    lock.lock();
    running_.erase(file);
    ended_.notify_all();
    return written;
}

void DelayedWrites::Cancel(const std::function<bool(const std::string&)>& concerns) {
    std::unique_lock lock(mutex_);
    std::erase_if(waiting_, [&](const auto& write) { return concerns(write.first); });
    ended_.wait(lock, [&] { return std::ranges::none_of(running_, concerns); });
}

} // namespace kt7
