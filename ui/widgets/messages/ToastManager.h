#pragma once

#include "contracts/screen/IToastManager.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/managers/ManagerBase.h"
#include "platform/ui/Canvas.h"

#include <deque>
#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class TextReplacementV2;
template <class... P>
class OperationWithMethodAndPermission;

// Where and how long toasts are shown. The template has a ToastUI.
class IToastManagerSettings : public IManagerSettings {
public:
    virtual int MaxPendingsToasts() const = 0;
    virtual float ShowInSeconds() const = 0;
    virtual float FadeInInSeconds() const = 0;
    virtual float FadeOutInSeconds() const = 0;
    virtual platform::Canvas* ToastCanvas() const = 0;
    virtual platform::SceneObject* ToastTemplate() const = 0;
};

class ToastManagerSettings final : public ManagerSettingsBase<IToastManagerSettings> {
public:
    ToastManagerSettings(platform::Ref<platform::Canvas> canvas, platform::Ref<platform::SceneObject> toastTemplate)
        : canvas_(canvas), template_(toastTemplate) {}

    int MaxPendingsToasts() const override { return 3; }
    float ShowInSeconds() const override { return 1; }
    float FadeInInSeconds() const override { return 0.3f; }
    float FadeOutInSeconds() const override { return 0.3f; }
    platform::Canvas* ToastCanvas() const override { return canvas_; }
    platform::SceneObject* ToastTemplate() const override { return template_; }

private:
    platform::Ref<platform::Canvas> canvas_;
    platform::Ref<platform::SceneObject> template_;
};

// The view of one toast. It stands where nobody reads just then: over a tank below the purse, in a window at the right
// of its foot, and beside the purse while a dialog is open. It moves when windows come and go.
class ToastUI final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextReplacement;
    platform::Ref<ButtonReplacementV2> CloseButton;

    void Reconfigure(std::shared_ptr<const IString> text,
                     const std::shared_ptr<OperationWithMethodAndPermission<>>& closeOperation);
    void OnLateFrame() override;
    static void Describe(platform::Fields<ToastUI>& fields);

private:
    const void* place_ = nullptr; // where it stands now
};

// What lies where toasts stand: it isn't there while one is.
class MakesRoomForToasts final : public ComponentExtensionBase {
public:
    bool IsBesidePurse = false; // else at the right of a window's foot

    void OnFrame() override;
    static void Describe(platform::Fields<MakesRoomForToasts>& fields);
};

// Shows one message after the other. The last few wait; one that repeats the last of them is dropped. The button on a
// toast ends them all, and so does a window that covers the tank of which they tell.
class ToastManager final : public ManagerBase<IToastManager> {
public:
    ToastManager();
    ~ToastManager() override;

    bool IsShown() const override { return shownToast_ != nullptr; }
    IToastManagerShowResults ShowToast(const std::shared_ptr<const IString>& message) override;
    void HideAll() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    class Toast;

    void ShowAndHideLater(const std::shared_ptr<const IString>& message);
    void HideOrNext(const std::shared_ptr<Toast>& toast);
    void OnTankHidden(bool isHidden);

    IToastManagerSettings* settings_ = nullptr;
    std::unique_ptr<IUIContext> uiContext_;
    std::shared_ptr<Toast> shownToast_;
    std::deque<std::shared_ptr<const IString>> pendingToasts_;
    bool follows_ = false; // the windows
};

} // namespace kt7
