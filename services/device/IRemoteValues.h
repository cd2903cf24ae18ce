#pragma once

#include "core/callbacks/Action.h"

#include <optional>
#include <string>

namespace kt7 {

// Configuration values that can be changed for all players without an update of the game.
class IRemoteValues {
public:
    virtual ~IRemoteValues();

    virtual void Fetch(const Action<>& onChanged) = 0; // calls `onChanged` when values arrive or change
    virtual std::optional<std::string> Get(const std::string& name) = 0;
};

} // namespace kt7
