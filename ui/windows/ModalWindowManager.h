#pragma once

#include "contracts/windows/IModalWindow.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"
#include "ui/windows/WindowMovement.h"

#include <memory>
#include <vector>

namespace kt7 {

class IUIContext;

class IModalWindowManagerSettings : public IManagerSettings {
public:
    virtual platform::Canvas* WindowsCanvas() const = 0;
    virtual WindowTimes Times() const { return {}; }
};

class ModalWindowManagerSettings final : public ManagerSettingsBase<IModalWindowManagerSettings> {
public:
    explicit ModalWindowManagerSettings(platform::Ref<platform::Canvas> canvas, WindowTimes times = {})
        : canvas_(std::move(canvas)), times_(times) {}
    platform::Canvas* WindowsCanvas() const override { return canvas_.Get(); }
    WindowTimes Times() const override { return times_; }

private:
    platform::Ref<platform::Canvas> canvas_;
    WindowTimes times_;
};

// The stack of open windows, and those that are still closing. Each call to a window may open or close others: loops
// must go over a copy of the list.
class ModalWindowManager final : public ManagerBase<IModalWindowManager>, public IBackKeyCallbacks {
public:
    using Windows = std::vector<std::shared_ptr<IModalWindow>>;

    ModalWindowManager();
    ~ModalWindowManager() override;

    void Show(const std::shared_ptr<IModalWindow>& window) override;
    IModalWindow* Topmost() override { return open_.empty() ? nullptr : open_.back().get(); }
    bool IsTopmost(const IModalWindow& window) override { return !open_.empty() && open_.back().get() == &window; }
    bool IsTopmost(ModalWindowTypes type) override { return !open_.empty() && open_.back()->Type() == type; }
    bool IsOpen(ModalWindowTypes type) override;
    int32_t OpeningOrOpenModalWindowCount() override { return static_cast<int32_t>(open_.size()); }
    int32_t OpeningOrOpenOrClosingModalWindowCount() override {
        return static_cast<int32_t>(open_.size() + closing_.size());
    }

    bool Close(IModalWindow& window) override;
    int32_t CloseWithAllBelow(IModalWindow& window) override;
    int32_t CloseAllModalWindows() override;
    bool CloseAllAboveOrAll(ModalWindowTypes type) override;
    bool CloseAllAboveOrNone(ModalWindowTypes type) override;
    bool AppendActionIfIsOpenAndReturnIfOpen(ModalWindowTypes type, const Action<>& action) override;

    void OnFullyShown(IModalWindow& window) override;
    void OnFullyHidden(IModalWindow& window) override;

    IObservableObject<bool>& WindowsHideEntireScreen() override { return *hideEntireScreen_; }
    IObservableObject<bool>& WindowsHideAnyPartOfScreen() override { return *hideAnyPart_; }
    IObservableObject<bool>& WindowsRequireGfxBackgroundRendering() override { return *requireGfx_; }

    BackKeyHandlerResults OnBackKeyPressed() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    using Flag = std::unique_ptr<WritableObservableObject<bool>>;

    void OnLateFrame();
    void TellCovered();
    void ApplyFrameRate();

    std::unique_ptr<IUIContext> uiContext_;
    Windows open_; // bottom first
    Windows closing_;
    bool hasChanged_ = true; // since the last frame
    Flag hideEntireScreen_, hideAnyPart_, requireGfx_;
};

} // namespace kt7
