#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/observables/ObservableObjectDelayer.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <string>

// What stands around the content of all windows alike. Each part of a frame may be missing in its view.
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

// Of windows that cover the screen: title, ways out and on, a hint that changes every few seconds, how full the bubbles
// bank is, and a warning while backups to the cloud fail.
class ModalWindowFullscreenCommonUIV2 final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextHeader; // lies in the window, so that dialogs blur it, too
    platform::Ref<ButtonReplacementV2> ButtonClose, ButtonSettings, ButtonHelp, ButtonPig, ButtonExchange;
    platform::Ref<platform::SceneObject> Bank; // with the pig; only where there is a store
    platform::Ref<TextReplacementV2> HintText;
    platform::Ref<ButtonReplacementV2> HintButton; // where the hint leads
    platform::Ref<platform::SceneObject> HintObject;
    platform::Ref<TextReplacementV2> PiggyBankAmountText;
    platform::Ref<ExtendedTextV2> PiggyBankTimeLeft;
    platform::Ref<ExtendedImageV2> ImageBackupErrors;

    using Help = std::shared_ptr<OperationWithMethodAndPermission<>>;
    using Hints = Func<IHintsHintsData>; // may be none

    // For a window of that type, with its help and its hints.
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
    int hintRound_ = 0; // a new configuration ends the rounds before it
    IObservableObject<std::string>* bubbles_ = nullptr;
    IObservableObject<bool>*backupFailure_ = nullptr, *tutorial_ = nullptr;
    bool hasHint_ = false;
    std::unique_ptr<ObservableObjectDelayer<std::string>> timeLeft_;
    std::string lastBubbles_, lastTimeLeft_;
};

// Of dialogs: close, help and info, and up to two titles. The key Return presses their green button.
class ModalWindowPopupCommonUIV2 final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonReplacementV2> ButtonClose, ButtonHelp, ButtonInfo;
    platform::Ref<TextReplacementV2> TitleText, Title2Text;

    using Text = std::shared_ptr<const IString>;
    using Operation = std::shared_ptr<OperationWithMethodAndPermission<>>;

    // Without a way to close, help or info their buttons hide.
    void Configure(const std::optional<Action<>>& onClickClose, const Text& title, const Operation& help = {},
                   const Operation& info = {}, IconTypesV2 helpIcon = {}, const Text& title2 = {});

    static void Describe(platform::Fields<ModalWindowPopupCommonUIV2>& fields);

protected:
    void AwakeInternal() override;

private:
    void PressGreenButton();
};

} // namespace kt7
