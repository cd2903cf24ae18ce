#pragma once

#include "core/callbacks/Action.h"

#include <vector>

namespace kt7 {

// Base of objects that can release resources by Dispose before they are destroyed. Only a test calls Dispose so far.
class MyDisposableBase {
public:
    virtual ~MyDisposableBase();

    void Dispose();

protected:
    MyDisposableBase() = default;

    // Adds an action for Dispose. Ignores actions that were added before, and all actions after Dispose.
    void AddDisposeCode(Action<> code);
    void RemoveDisposeCode(const Action<>& code); // unused so far

private:
    std::vector<Action<>> disposeActions_;
    bool disposed_ = false;
};

} // namespace kt7
