#pragma once

#include "core/callbacks/Action.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

// What the player answered when he was asked how adverts and statistics may use what he does.
PLATFORM_ENUM(AdConsents, int32_t, Unasked, Yes, No)
PLATFORM_ENUM(AdKinds, int32_t, Interstitial, Rewarded)
PLATFORM_ENUM(AdEnds, int32_t, Closed, NoFill, Failed)

// A loaded advert. Each callback runs on the main thread; the reward may come before the end or not at all.
class IAd {
public:
    virtual ~IAd();

    virtual bool CanShow() = 0;
    virtual void Show(const Action<>& onReward, const Action<AdEnds>& onEnded) = 0;
};

// The platform's adverts. Each callback runs once, on the main thread.
class IAdNetwork {
public:
    virtual ~IAdNetwork();

    virtual AdConsents Consent() = 0;
    // Shows the form, again if he wants to change his answer. Afterwards Consent() has it, unless the form failed.
    virtual void Ask(const Action<>& onDone) = 0;
    virtual void Start(const Action<>& onReady) = 0;
    virtual void Load(AdKinds kind, const Action<std::shared_ptr<IAd>>& onLoaded) = 0; // none: no advert
};

} // namespace kt7
