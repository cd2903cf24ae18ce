#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/missions/MissionRecords.h"

#include <memory>
#include <vector>

// Windows of a main mission: before it starts, during it, and at its end.
namespace kt7 {

class ButtonReplacementV2;
class ButtonWithMonetaryValueV2Real;
class ExtendedImageAndTextV2;
class ExtendedImageAndTextV2_MonetaryValue;
class I2DThumbnailInfo;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;
class ThumbnailInUIV2;

struct MissionPicture {
    std::shared_ptr<I2DThumbnailInfo> Thumbnail;
    bool IsPlace = false; // a place fills the frame; anything else is shown whole
};

// The common part of the windows about a mission: a large picture, a text, figures and rewards.
class MissionFactsUI final : public ComponentExtensionBase {
public:
    using Text = std::shared_ptr<const IString>;
    using Price = SimpleMonetaryValueStructBased;

    platform::Ref<ThumbnailInUIV2> Picture, Place; // only one is visible
    platform::Ref<TextReplacementV2> Words;
    std::vector<platform::Ref<ExtendedImageAndTextV2>> Figures;
    platform::Ref<platform::SceneObject> Rewards;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward, Bonus;
    platform::Ref<platform::CanvasGroup> Quick; // contains the bonus and the time limit for it
    platform::Ref<TextReplacementV2> TextQuick;

    void Show(const MissionPicture& picture, const Text& words, const std::vector<MissionFigure>& figures);
    // `bonus` is for quick players. If `hasBonus` is false, it is dimmed.
    void ShowRewards(MainMissionEncapsulation& mission, const Price& reward, const Price& bonus, bool hasBonus = true);
    static void Describe(platform::Fields<MissionFactsUI>& fields);
};

// Explains a mission. The button starts it, or continues it if it is running.
class ModalWindowMissionStartUI final : public ModalWindowUI<MissionStartWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<MissionFactsUI> Facts;
    platform::Ref<ButtonReplacementV2> ButtonStartOrContinue;
    static void Describe(platform::Fields<ModalWindowMissionStartUI>& fields);

protected:
    void Configure() override;

private:
    void ShowButton();
    bool Start();
};

// Announces the next stage of the mini game "Eat or be eaten" and its reward.
class ModalWindowMissionStageUI final : public ModalWindowUI<MissionStageWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TextReplacementV2> TextStage;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward;
    platform::Ref<ButtonReplacementV2> ButtonContinue;
    static void Describe(platform::Fields<ModalWindowMissionStageUI>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;
};

// Shows that a mission is won, and pays its reward.
class ModalWindowMissionWonUI final : public ModalWindowUI<MissionWonWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<MissionFactsUI> Facts;
    platform::Ref<ButtonReplacementV2> ButtonSave, ButtonOkay;
    static void Describe(platform::Fields<ModalWindowMissionWonUI>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override { Pay(); }
    void OnClosing() override { Pay(); }
    void OnCloseOnly() override { static_cast<void>(Leave()); }
    WindowMovements Movement() const override { return WindowMovements::Fades; }

private:
    void Pay();
    bool Leave();

    bool isPaid_ = false;
    // The rewards of the run that has ended; the mission may already have others for its next run.
    std::optional<SimpleMonetaryValueStructBased> reward_, bonus_;
};

// Shows why a mission is lost.
class ModalWindowMissionLostUI final : public ModalWindowUI<MissionLostWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<MissionFactsUI> Facts;
    platform::Ref<TextReplacementV2> TextContinue, TextGains; // what the two buttons buy
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuyContinueMoney, ButtonBuyContinueAd;
    platform::Ref<platform::SceneObject> Skip;                // contains ButtonSkip and ButtonWhy
    platform::Ref<ButtonReplacementV2> ButtonSkip, ButtonWhy; // ButtonWhy covers ButtonSkip while that is disabled
    platform::Ref<ButtonReplacementV2> ButtonExit;
    static void Describe(platform::Fields<ModalWindowMissionLostUI>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;
    void OnCloseOnly() override;

private:
    void ShowSkip();
    bool Leave();
    void GoOn();
};

// Shows a photo that doesn't count for the mission, and why.
class ModalWindowMissionPhotoUI final : public ModalWindowUI<MissionPhotoWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<MissionFactsUI> Facts;
    platform::Ref<ThumbnailInUIV2> Sought;
    platform::Ref<ButtonReplacementV2> ButtonSave, ButtonContinue;
    static void Describe(platform::Fields<ModalWindowMissionPhotoUI>& fields);

protected:
    void Configure() override;
};

} // namespace kt7
