#pragma once

#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/HudTypes.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/callbacks/Action.h"
#include "core/enums/SupportedLanguages.h"
#include "game/core/HudManagerBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"

#include <map>
#include <memory>
#include <string_view>

namespace kt7 {

class FriendEncapsulation;
class Hud;
class HudFrame;
class IFriendAquarium;
class IUIContext;

class IHudManagerSettings : public IManagerSettings {
public:
    virtual platform::Canvas* HudCanvas() const = 0;
    virtual float FadeInInSeconds() const { return 0.2f; } // when the player hides the controls or shows them again
    virtual float FadeOutInSeconds() const { return 0.2f; }
};

class HudManagerSettings final : public ManagerSettingsBase<IHudManagerSettings> {
public:
    explicit HudManagerSettings(platform::Ref<platform::Canvas> canvas) : canvas_(std::move(canvas)) {}
    platform::Canvas* HudCanvas() const override { return canvas_.Get(); }

private:
    platform::Ref<platform::Canvas> canvas_;
};

// Shows the HUD of the current mode. Each HUD is created at first use.
class HudManager final : public HudManagerBase, public IBackKeyCallbacks {
public:
    HudManager();
    ~HudManager() override;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    bool Act() override;
    IInputHandlerHandleTapResults HandleTap(platform::Vector2 position) override;
    BackKeyHandlerResults OnBackKeyPressed() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;
    bool Has(HudTypes type) override;
    void Refresh() override { Refresh(false); }

private:
    void Refresh(bool anew); // `anew`: even if HUD and place are the same
    Hud* ViewOf(HudTypes type);
    platform::Canvas* Canvas() const;
    void OnCovered(bool covered);
    void OnPlayerHides(GameUIModeDisplayStates state);
    void OnLevelChanged() { Refresh(true); }
    void OnLanguageChanged(SupportedLanguages) { Refresh(true); }
    void ListenToLevel(bool listen);

    void LeaveByButton();
    void GoBack();
    std::shared_ptr<FriendEncapsulation> FriendOf(const IFriendAquarium* tankOrNone);
    void EndMissionOr(const Action<>& otherwise);

    std::unique_ptr<IUIContext> uiContext_;
    platform::Ref<HudFrame> frame_;
    std::map<std::string_view, platform::Ref<Hud>> views_; // by the names of their templates
    platform::Ref<Hud> shown_;
    std::weak_ptr<ContainerBase> place_; // the place for which the HUD is shown
    bool covered_ = false;               // by a window that fills the screen
};

} // namespace kt7
