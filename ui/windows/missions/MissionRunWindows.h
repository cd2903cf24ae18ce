#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/missions/MissionRecords.h"

#include <memory>
#include <vector>

// The run of a main mission: before it, between its stages, after it.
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
    bool IsPlace = false; // it fills its frame; all else is shown whole
};

// A large picture, words, figures and what there is to win.
class MissionFactsUI final : public ComponentExtensionBase {
public:
    using Text = std::shared_ptr<const IString>;
    using Price = SimpleMonetaryValueStructBased;

    platform::Ref<ThumbnailInUIV2> Picture, Place; // one of them
    platform::Ref<TextReplacementV2> Words;
    std::vector<platform::Ref<ExtendedImageAndTextV2>> Figures;
    platform::Ref<platform::SceneObject> Rewards;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> Reward, Bonus;
    platform::Ref<platform::CanvasGroup> Quick; // the bonus and the time for it
    platform::Ref<TextReplacementV2> TextQuick;

    void Show(const MissionPicture& picture, const Text& words, const std::vector<MissionFigure>& figures);
    // A bonus for who is quick; out of reach it is dim.
    void ShowRewards(MainMissionEncapsulation& mission, const Price& reward, const Price& bonus, bool hasBonus = true);
    static void Describe(platform::Fields<MissionFactsUI>& fields);
};

// What a mission asks for. It starts here, or goes on.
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

// The next stage of the fish eater, and what it pays.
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

// Pays once it is seen, and at the latest when it closes: whoever is quicker than the window is paid, too.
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
    // Of the run that the window tells of: the next one may be worth something else.
    std::optional<SimpleMonetaryValueStructBased> reward_, bonus_;
};

// Why it was lost, and four ways on: pay for more, watch an advert for it, skip the mission, or leave.
class ModalWindowMissionLostUI final : public ModalWindowUI<MissionLostWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<MissionFactsUI> Facts;
    platform::Ref<TextReplacementV2> TextContinue, TextGains; // what both buy
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuyContinueMoney, ButtonBuyContinueAd;
    platform::Ref<platform::SceneObject> Skip;                // with:
    platform::Ref<ButtonReplacementV2> ButtonSkip, ButtonWhy; // the latter over a grey one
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

// A photo that doesn't count, and what is wrong with it.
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
