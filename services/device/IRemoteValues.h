#pragma once

#include "core/callbacks/Action.h"

#include <optional>
#include <string>

namespace kt7 {

// Values that the maker can change without an update.
class IRemoteValues {
public:
    virtual ~IRemoteValues();

    virtual void Fetch(const Action<>& onChanged) = 0; // now and whenever they change
    virtual std::optional<std::string> Get(const std::string& name) = 0;
};

} // namespace kt7
