#pragma once

#include "core/callbacks/Action.h"

#include <vector>

namespace kt7 {

// Base of objects that can be taken back before their end: Dispose runs what was added, once. Nothing calls it so far.
class MyDisposableBase {
public:
    virtual ~MyDisposableBase();

    void Dispose();

protected:
    MyDisposableBase() = default;

    // The same action is kept once.
    void AddDisposeCode(Action<> code);

private:
    std::vector<Action<>> disposeActions_;
    bool disposed_ = false;
};

} // namespace kt7
