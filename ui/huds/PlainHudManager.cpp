/*
 * Creates one view under the canvas from the settings at the first game and reuses it for later
 * ones. The view is visible only while a game is played and no window hides part of the screen;
 * PlayGame, StopPlayingGame and the window event all keep to that rule through isPlaying_.
 */
#include "ui/huds/PlainHudManager.h"

#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/UIContextImpl.h"
#include "core/managers/IInjectionManager.h"
#include "game/core/GameBase.h"
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "ui/huds/PlainHudUI.h"

namespace kt7 {

PlainHudManager::PlainHudManager() = default;
PlainHudManager::~PlainHudManager() = default;

void PlainHudManager::InjectionManagerSetCalledOnceOnly() {
    HudManagerBase::InjectionManagerSetCalledOnceOnly();
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    uiContext_->ModalWindowManager()->WindowsHideAnyPartOfScreen().Listen(
        Action<bool>(Bind<&PlainHudManager::OnWindowsChanged>(this)), false);
}

void PlainHudManager::PlayGame(IGame& game) {
    HudManagerBase::PlayGame(game);
    const auto* const settings = InjectionManager()->Get<IHudManagerSettings>();
    const auto* const tree = platform::World::Now().Files().Load<platform::SceneObject>("ui/huds/PlainHudUI");
    // Without the template, the settings or a canvas there is no view and play goes on without
    // one; the next PlayGame tries again.
    if (!view_ && tree && settings && settings->HudCanvas())
        view_ = platform::Instantiate(*tree, &settings->HudCanvas()->Owner().Transform()).Get<PlainHudUI>();
    if (!view_) return;
    view_->Owner().SetActive(true);
    view_->Reconfigure(Hold(&dynamic_cast<GameBase&>(game)));
    isPlaying_ = true;
    // Comes last, as Reconfigure has just made the view active and a window may be open already.
    OnWindowsChanged(uiContext_->ModalWindowManager()->OpeningOrOpenModalWindowCount() > 0);
}

void PlainHudManager::StopPlayingGame(IGame& game) {
    HudManagerBase::StopPlayingGame(game);
    isPlaying_ = false;
    if (view_) view_->Reconfigure(nullptr);
}

void PlainHudManager::OnWindowsChanged(bool anyOpen) {
    if (view_) view_->Owner().SetActive(isPlaying_ && !anyOpen);
}

} // namespace kt7
