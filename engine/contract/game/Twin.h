#pragma once

#include "core/callbacks/CallbackTarget.h"

#include <optional>

namespace Shoalcore {

// How an engine object knows its twin in the game: as none once that has ended.
template <class T>
class Twin {
public:
    Twin() = default;
    Twin(T* twin) : twin_(twin) {
        // Those of tests aren't watched: they stay until the end.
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
