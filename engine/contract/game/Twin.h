#pragma once

#include "core/callbacks/CallbackTarget.h"

#include <optional>

namespace Shoalcore {

// A pointer from an object of the engine to its twin in the graphics layer. It becomes null when the twin is destroyed.
template <class T>
class Twin {
public:
    Twin() = default;
    Twin(T* twin) : twin_(twin) {
        // Only CallbackTargets report their destruction. Test doubles don't, but live until the end of the test.
        if (const auto* const watched = dynamic_cast<const kt7::CallbackTarget*>(twin))
            life_ = watched->CallbackLife().Watch();
    }

    operator T*() const { return !life_ || life_->Alive() ? twin_ : nullptr; }
    T* operator->() const { return *this; }

private:
    T* twin_ = nullptr;
    std::optional<platform::Life::Token> life_;
};

} // namespace Shoalcore
