#pragma once

#include "core/callbacks/Action.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

// AdConsents: the player's answer to the question whether adverts and statistics may use his data.
PLATFORM_ENUM(AdConsents, int32_t, Unasked, Yes, No)
PLATFORM_ENUM(AdKinds, int32_t, Interstitial, Rewarded)
PLATFORM_ENUM(AdEnds, int32_t, Closed, NoFill, Failed)

// A loaded advert. All callbacks run on the main thread. `onReward` is called before `onEnded`, or not at all.
class IAd {
public:
    virtual ~IAd();

    virtual bool CanShow() = 0;
    virtual void Show(const Action<>& onReward, const Action<AdEnds>& onEnded) = 0;
};

// An ad network. Each callback is called once, on the main thread.
class IAdNetwork {
public:
    virtual ~IAdNetwork();

    virtual AdConsents Consent() = 0;
    // Shows the consent form, even if the player has answered it before. Calls `onDone` with false if the form couldn't
    // be shown.
    virtual void Ask(const Action<bool>& onDone) = 0;
    virtual void Start(const Action<>& onReady) = 0;
    virtual void Load(AdKinds kind, const Action<std::shared_ptr<IAd>>& onLoaded) = 0; // null: no advert available
};

} // namespace kt7
