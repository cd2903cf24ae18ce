#pragma once

#include "core/callbacks/Action.h"
#include "core/enums/IconTypesV2.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <string>

namespace kt7 {

PLATFORM_ENUM(ProgressIndicatorV2Versions, int32_t, Default, SmallUNUSED, LargeUNUSED)

class ProgressIndicatorV2ISpecification {
public:
    virtual ~ProgressIndicatorV2ISpecification();

    virtual IconTypesV2 IconTypeV2() = 0;
    virtual std::string GetText(ProgressIndicatorV2Versions version) = 0;
    virtual float ValueFrom0To1() = 0;
    virtual void Listen(const Action<>& onChange, bool invokeNow) = 0;
    virtual void Unlisten(const Action<>& onChange) = 0;
    virtual bool IsEnabled() = 0;
    virtual bool IsWarning() = 0; // critically low
};

} // namespace kt7
