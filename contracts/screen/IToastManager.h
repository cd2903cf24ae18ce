#pragma once

#include "core/managers/IInjectable.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;

// Shown: now. ShownDelayed: behind others. NotShown: it repeats the one that waits last.
PLATFORM_ENUM(IToastManagerShowResults, int32_t, Shown, ShownDelayed, NotShown)

// Short messages that pass by, one after the other.
class IToastManager : public IManager {
public:
    using ShowResults = IToastManagerShowResults;

    virtual bool IsShown() const = 0; // any of them
    virtual IToastManagerShowResults ShowToast(const std::shared_ptr<const IString>& text) = 0;
    virtual void HideAll() {} // also those that wait
};

} // namespace kt7
