#pragma once

#include "core/persistence/SaveResults.h"
#include "core/results/Result.h"

#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>

namespace kt7 {

// Files that workers still have to write. Whatever order the workers run in, each file gets what was added last, and no
// file that was deleted comes back. Any thread may call these functions.
class DelayedWrites {
public:
    using Write = std::function<Result<SaveResults>()>;

    // The caller must also start a task that calls Do. Replaces an earlier write of the file that hasn't begun.
    void Add(const std::string& file, Write write);

    // Writes the file now if that hasn't begun yet, and waits if another thread is writing it. If nothing is left to
    // do, returns OkayCancelled.
    Result<SaveResults> Do(const std::string& file);

    // Cancels the writes of all files that `concerns` returns true for. Waits for those that have begun.
    void Cancel(const std::function<bool(const std::string& file)>& concerns);

private:
    std::mutex mutex_;
    std::condition_variable ended_;
    std::map<std::string, Write> waiting_;
    std::set<std::string> running_;
};

} // namespace kt7
