/*
 * Declares a HUD manager with a single view for every container, and the settings that supply the
 * canvas for it. The manager overrides the start and stop of play and listens to windows; the view
 * exists only after a first PlayGame that found a canvas.
 */
#pragma once

#include "game/core/HudManagerBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"

#include <memory>

namespace kt7 {

class IUIContext;
class PlainHudUI;

class IHudManagerSettings : public IManagerSettings {
public:
    virtual platform::Canvas* HudCanvas() const = 0;
};

class HudManagerSettings final : public ManagerSettingsBase<IHudManagerSettings> {
public:
    explicit HudManagerSettings(platform::Ref<platform::Canvas> canvas) : canvas_(std::move(canvas)) {}
    platform::Canvas* HudCanvas() const override { return canvas_.Get(); }

private:
    platform::Ref<platform::Canvas> canvas_;
};

// The same few controls over every container, until each mode has its own. They make way for windows.
class PlainHudManager final : public HudManagerBase {
public:
    PlainHudManager();
    ~PlainHudManager() override;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    void OnWindowsChanged(bool anyOpen);

    std::unique_ptr<IUIContext> uiContext_;
    platform::Ref<PlainHudUI> view_;
    // Kept apart from the view's own activity, so that a window closing after play has stopped
    // does not bring the controls back.
    bool isPlaying_ = false;
};

} // namespace kt7
