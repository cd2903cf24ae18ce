#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/progress/ProgressRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class MilestonesUI;
class ModalWindowPopupCommonUIV2;

// What the next levels will bring, behind what the player has reached.
// Afterwards he may be asked whether he likes it.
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

// A small reward on each new day. It is the player's already; an advert doubles it.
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
