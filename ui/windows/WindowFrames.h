#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/observables/ObservableObjectDelayer.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <string>

// Frames with the controls that all windows have in common. Templates may leave out any part of them.
namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageV2;
class ExtendedTextV2;
class IString;
class TextReplacementV2;
enum class IconTypesV2 : int32_t;
struct IHintsHintsData;
template <class... P>
class OperationWithMethodAndPermission;

// The frame of windows that cover the screen.
class ModalWindowFullscreenCommonUIV2 final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextHeader; // not in the common header, so that dialogs blur it, too
    platform::Ref<ButtonReplacementV2> ButtonClose, ButtonSettings, ButtonHelp, ButtonPig, ButtonExchange;
    platform::Ref<platform::SceneObject> Bank; // contains ButtonPig; hidden if there is no store
    platform::Ref<TextReplacementV2> HintText;
    platform::Ref<ButtonReplacementV2> HintButton; // opens what the hint is about
    platform::Ref<platform::SceneObject> HintObject;
    platform::Ref<TextReplacementV2> PiggyBankAmountText;
    platform::Ref<ExtendedTextV2> PiggyBankTimeLeft;
    platform::Ref<ExtendedImageV2> ImageBackupErrors;

    using Help = std::shared_ptr<OperationWithMethodAndPermission<>>;
    using Hints = Func<IHintsHintsData>; // may be empty

    // The first function finds the help and the hints by the window's type.
    void Configure(ModalWindowTypes window, const Action<>& onClickClose);
    void Configure(const Action<>& onClickClose, const Help& help, const Hints& hints, IconTypesV2 helpIcon);

    static void Describe(platform::Fields<ModalWindowFullscreenCommonUIV2>& fields);

protected:
    void DestroyInternal() override;

private:
    void Unlisten();
    void ShowHint();
    void ShowNextHintLater();
    void OnBubblesChanged(const std::string& filled);
    void OnBubbleTimeLeftChanged(const std::string& timeLeft);
    void OnHasNetworkBackupFailuresChanged(bool has);
    void ShowBubbles();
    void MakeRoomForTutorial(bool isShown);
    void PlaceHint();

    Hints hints_;
    int hintRound_ = 0; // increased to stop the old timer of hints
    IObservableObject<std::string>* bubbles_ = nullptr;
    IObservableObject<bool>*backupFailure_ = nullptr, *tutorial_ = nullptr;
    bool hasHint_ = false;
    std::unique_ptr<ObservableObjectDelayer<std::string>> timeLeft_;
    std::string lastBubbles_, lastTimeLeft_;
};

// The frame of dialogs. The Return key presses the green one of the dialog's buttons.
class ModalWindowPopupCommonUIV2 final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonReplacementV2> ButtonClose, ButtonHelp, ButtonInfo;
    platform::Ref<TextReplacementV2> TitleText, Title2Text;

    using Text = std::shared_ptr<const IString>;
    using Operation = std::shared_ptr<OperationWithMethodAndPermission<>>;

    // Hides the close button without `onClickClose`, and the buttons for help and info if their operation is null or
    // not possible now.
    void Configure(const std::optional<Action<>>& onClickClose, const Text& title, const Operation& help = {},
                   const Operation& info = {}, IconTypesV2 helpIcon = {}, const Text& title2 = {});

    static void Describe(platform::Fields<ModalWindowPopupCommonUIV2>& fields);

protected:
    void AwakeInternal() override;

private:
    void PressGreenButton();
};

} // namespace kt7
