#pragma once

#include "core/managers/IInjectable.h"

#include <memory>

namespace kt7 {

class IString;

// Short messages that pass by, one after the other.
class IToastManager : public IManager {
public:
    virtual void ShowToast(const std::shared_ptr<const IString>& text) = 0;
};

} // namespace kt7
