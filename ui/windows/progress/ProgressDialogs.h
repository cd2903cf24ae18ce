#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/progress/ProgressRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class MilestonesUI;
class ModalWindowPopupCommonUIV2;

// Shows what the player has reached and what the next levels bring.
class ModalWindowMilestonesUI final : public ModalWindowUI<MilestonesWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<kt7::MilestonesUI> Milestones;
    platform::Ref<ButtonReplacementV2> ButtonOkay;
    static void Describe(platform::Fields<ModalWindowMilestonesUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    void OnCloseOnly() override;
};

// Shows the reward for a new day, which has been paid already. Watching an advert doubles it.
class ModalWindowDailyRewardV2UI final : public ModalWindowUI<DailyRewardWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Diamonds, DiamondsAd;
    platform::Ref<ButtonReplacementV2> ButtonClaim, ButtonAd;
    static void Describe(platform::Fields<ModalWindowDailyRewardV2UI>& fields);

protected:
    void Configure() override;
    void OnClosing() override;

private:
    void ShowAdvert();
};

} // namespace kt7
