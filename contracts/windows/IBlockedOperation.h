#pragma once

namespace kt7 {

enum class IAdManagerRewardedAdTypes : int;
class IUIContext;

// An action that runs once the player has watched an advert.
class IBlockedOperation {
public:
    virtual ~IBlockedOperation();

    // Shows a rewarded advert and runs the action once the player has earned the reward.
    virtual void RequireRewardedAd(const IUIContext& uiContext, IAdManagerRewardedAdTypes type) = 0;
};

} // namespace kt7
