#pragma once

namespace kt7 {

enum class IAdManagerRewardedAdTypes : int;
class IUIContext;

// An action that runs once a condition is met.
class IBlockedOperation {
public:
    virtual ~IBlockedOperation();

    // Shows a rewarded advert and runs the action when the reward is granted; else tells that there is no advert.
    virtual void RequireRewardedAd(const IUIContext& uiContext, IAdManagerRewardedAdTypes type) = 0;
};

} // namespace kt7
