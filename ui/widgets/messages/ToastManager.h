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

// Where and how long toasts are shown. ToastTemplate must have a ToastUI.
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

class ToastUI final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> TextReplacement;
    platform::Ref<ButtonReplacementV2> CloseButton;

    void Reconfigure(std::shared_ptr<const IString> text,
                     const std::shared_ptr<OperationWithMethodAndPermission<>>& closeOperation);
    void OnLateFrame() override;
    static void Describe(platform::Fields<ToastUI>& fields);

private:
    const void* place_ = nullptr; // the place that was applied last
};

// Hides its object while a toast is shown, since the toast would cover it.
class MakesRoomForToasts final : public ComponentExtensionBase {
public:
    bool IsBesidePurse = false; // hidden only by toasts beside the money display, else by all

    void OnFrame() override;
    static void Describe(platform::Fields<MakesRoomForToasts>& fields);
};

// Shows messages one after the other. A few may wait; if there are more, the oldest are dropped.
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
    bool follows_ = false; // listens to WindowsHideEntireScreen
};

} // namespace kt7
