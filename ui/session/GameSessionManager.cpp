/*
 * Routes input, frames and changes of game to the UI modes of a session. A tap goes to the current
 * mode and a one-finger movement to the open brush; what they don't handle is offered to the HUD.
 * UIDataImpl owns the mode objects and tells them when the UI mode changes. They all read the
 * running game from one shared SessionContext, which PlayGame and StopPlayingGame update.
 * InjectionManagerSetCalledOnceOnly creates these objects, so it must run before games, input or
 * UI data are handled.
 */
#include "ui/session/GameSessionManager.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/IHudManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "game/core/GameBase.h"

namespace kt7 {

using enum GameUIModes;
using TapResults = IInputHandlerHandleTapResults;
using OneResults = IInputHandlerHandleOneDownMovementResults;
using TwoResults = IInputHandlerHandleTwoDownMovementResults;

// Holds the modes by value, so the references and pointers its getters return stay valid for as
// long as this object lives.
class GameSessionManager::UIDataImpl final : public IGameSessionManagerIUIData, public CallbackTarget {
public:
    explicit UIDataImpl(const SessionContext& context)
        : Modes(context),
          Lighting(context, Modes),
          Display(context),
          DisplayState(context),
          Creatures(context),
          Decorations(context),
          Backgrounds(context),
          Lights(context),
          Gravels(context),
          Scattereds(context),
          context_(context),
          photo_(context),
          catching_(context),
          cleaning_(context) {
        // Done in the constructor's body, when all members exist, since OnModeChanged calls into
        // most of them.
        Modes.Mode().Listen(Action<GameUIModes>(Bind<&UIDataImpl::OnModeChanged>(this)), true);
    }

    IUIMode& UIMode() override { return Modes; }
    ILightingMode& LightingMode() override { return Lighting; }
    IGfxDisplayMode& GfxDisplayMode() override { return Display; }
    IUIModeDisplayState& UIModeDisplayState() override { return DisplayState; }
    IEditCreatureMode& EditCreatureMode() override { return Creatures; }
    IEditDecorationMode& EditDecorationMode() override { return Decorations; }
    IEditBackgroundMode* EditBackgroundMode() override { return &Backgrounds; }
    IEditLightMode* EditLightMode() override { return &Lights; }
    IEditGravelMode* EditGravelMode() override { return &Gravels; }
    IEditScatteredMode& EditScatteredMode() override { return Scattereds; }
    IHabitatPhotoMode& HabitatPhotoMode() override { return photo_; }
    IHabitatCatchMode& HabitatCatchMode() override { return catching_; }
    IHabitatCleanMode& HabitatCleanMode() override { return cleaning_; }

    // Without a window manager the answer is false, so the brush isn't held back.
    bool AnyWindowOpeningOrOpenOrClosing() override {
        IModalWindowManager* const windows = context_.UI.ModalWindowManager();
        return windows && windows->OpeningOrOpenOrClosingModalWindowCount() > 0;
    }
    // Tests the mode alone; callers that must also keep out of the way of windows check for those
    // themselves.
    bool IsBrushOpen() { return Modes.Mode().Get() == AquariumEditScattered; }
    void ContainerMoved() override {
        if (IsBrushOpen() && !AnyWindowOpeningOrOpenOrClosing()) Scattereds.ContainerMoved();
    }

    // Expects the new game to be in the context already. The modes are reset first and the editors
    // told afterwards, so that they see the mode in which the game starts.
    void PlayGame() {
        Modes.Reset();
        Lighting.Reset();
        Display.Reset();
        DisplayState.Reset();
        Decorations.PlayGame();
        // Called directly so that the editors look at the new game even if the reset left the mode
        // as it was.
        OnModeChanged(Modes.Mode().Get());
    }
    // Gets the game as a parameter, since the context's game is null by then.
    void StopPlayingGame(GameBase& game) {
        Creatures.SetSelection(nullptr);
        Decorations.StopPlayingGame(game);
        // These four have no pick by the player to clear. They work out their selection again, now
        // without a game in the context.
        Backgrounds.EnforceSelection();
        Lights.EnforceSelection();
        Gravels.EnforceSelection();
        Scattereds.EnforceSelection();
    }

    TapResults HandleTap(platform::Vector2 position) {
        switch (Modes.Mode().Get()) {
        case AquariumEditCreatures:
        case NurseryEditCreatures: return Creatures.HandleTap(position);
        case AquariumEditDeco:
        case AquascapeMissionEditDeco: return Decorations.HandleTap(position);
        case AquariumFeed: return FeedAt(context_, position);
        case AquariumKnock: return KnockAt(context_, position);
        // Other modes take no taps, among them the brush, which works with movements. NotHandled
        // makes the caller try the HUD.
        default: return TapResults::NotHandled;
        }
    }

    // Must stay above Lighting: members are built in order of declaration, and Lighting's
    // constructor is given Modes.
    UIModeImpl Modes;
    LightingModeImpl Lighting;
    GfxDisplayModeImpl Display;
    UIModeDisplayStateImpl DisplayState;
    EditCreatureModeImpl Creatures;
    EditDecorationModeImpl Decorations;
    EditBackgroundModeImpl Backgrounds;
    EditLightModeImpl Lights;
    EditGravelModeImpl Gravels;
    EditScatteredModeImpl Scattereds;

private:
    // Runs as a listener and also from PlayGame, so the same mode can be reported twice in a row;
    // the functions called here must bear that.
    void OnModeChanged(GameUIModes mode) {
        Creatures.OnGameUIModeChanged(mode);
        Decorations.OnGameUIModeChanged(mode);
        Backgrounds.OnGameUIModeChanged(mode);
        Lights.OnGameUIModeChanged(mode);
        Gravels.OnGameUIModeChanged(mode);
        Scattereds.OnGameUIModeChanged(mode);
        Lighting.OnGameUIModeChanged(mode);
    }

    const SessionContext& context_;
    HabitatCrosshairModeImpl<GfxTakePictureState> photo_;
    HabitatCrosshairModeImpl<GfxCatchCreatureState> catching_;
    HabitatCrosshairModeImpl<GfxCleanGarbageState> cleaning_;
};

GameSessionManager::GameSessionManager() = default;
// Defined here because destroying the unique_ptr needs the complete UIDataImpl. Members go in
// reverse order of declaration, so the modes and the logic are gone before the context to which
// they refer.
GameSessionManager::~GameSessionManager() = default;

// The order matters: the session context needs the UI context, and the modes and the logic use the
// session context in their constructors. No game is set yet.
void GameSessionManager::InjectionManagerSetCalledOnceOnly() {
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    context_ = std::make_unique<SessionContext>(SessionContext{*uiContext_, nullptr});
    uiData_ = std::make_unique<UIDataImpl>(*context_);
    variousLogic_ = std::make_unique<VariousLogicImpl>(*context_);
    if (IInputManager* const input = uiContext_->InputManager()) {
        input->SetDefaultInputHandler(this);
        input->SetNoInputHandler(this);
    }
    // Comes last, as OnFrame uses uiData_. The engine manager isn't checked for null, so it must
    // be available by now.
    InjectionManager()->Get<IEngineManager>()->RegisterUpdateHandler(Bind<&GameSessionManager::OnFrame>(this));
}

IGameSessionManagerIUIData& GameSessionManager::UIData() { return *uiData_; }
VariousLogicImpl& GameSessionManager::VariousLogic() { return *variousLogic_; }

// This and the functions below return the same object whichever container is shown, so a caller
// may keep the reference when the container changes.
IListOfCallbacks<Decoration>& GameSessionManager::ListOfDecorationsCallbacksForCurrentContainer() {
    return uiData_->Decorations;
}
IListOfCallbacks<Creature>& GameSessionManager::ListOfCreaturesCallbacksForCurrentContainer() {
    return uiData_->Creatures;
}
IListOfCallbacks<Background>& GameSessionManager::ListOfBackgroundsCallbacksForCurrentContainer() {
    return uiData_->Backgrounds;
}
IListOfCallbacks<Light>& GameSessionManager::ListOfLightsCallbacksForCurrentContainer() { return uiData_->Lights; }
IListOfCallbacks<Gravel>& GameSessionManager::ListOfGravelsCallbacksForCurrentContainer() { return uiData_->Gravels; }
IListOfCallbacks<Scattered>& GameSessionManager::ListOfScatteredsCallbacksForCurrentContainer() {
    return uiData_->Scattereds;
}

void GameSessionManager::PlayGame(IGame& game) {
    // Throws std::bad_cast for a game that isn't a GameBase, before anything has changed.
    auto& played = dynamic_cast<GameBase&>(game);
    // Playing the same game again does nothing, so modes and selections are kept.
    if (context_->Game.get() == &played) return;
    // The copy keeps the former game alive while StopPlayingGame clears the context's pointer.
    if (const std::shared_ptr<GameBase> former = context_->Game) StopPlayingGame(*former);
    windowsData_.Clear();
    // Must precede the calls below, so that the modes find the new game in the context.
    context_->Game = Hold(&played);
    uiData_->PlayGame();
    variousLogic_->PlayGame();
}

void GameSessionManager::StopPlayingGame(IGame& game) {
    const std::shared_ptr<GameBase> former = context_->Game;
    // Ignores any game but the current one: if B has replaced A, a late call for A doesn't stop B.
    // The cast makes both sides pointers to IGame, as a base can have another address than the
    // whole object.
    if (!former || static_cast<IGame*>(former.get()) != &game) return;
    // Cleared first, so that code reached from the calls below finds no current game; the local
    // copy keeps the object alive for them.
    context_->Game.reset();
    uiData_->StopPlayingGame(*former);
    variousLogic_->StopPlayingGame();
    windowsData_.Clear();
}

void GameSessionManager::OnFrame() {
    uiData_->DisplayState.OnFrame();
    uiData_->Scattereds.OnFrame();
}

void GameSessionManager::OnInteraction() {
    uiData_->DisplayState.UIInteractionUnhiding();
    if (IAdManager* const adverts = uiContext_->AdManager()) adverts->ReportIdleAdBlockingUIOperation();
}

// Doesn't count as an interaction, unlike a single tap.
TapResults GameSessionManager::HandleDoubleTap(platform::Vector2, IInputManagerTapSources) {
    return TapResults::NotHandled;
}

// The mode goes first, so the HUD gets just the taps the mode leaves. The interaction is reported
// whatever the result.
TapResults GameSessionManager::HandleTap(platform::Vector2 position, IInputManagerTapSources) {
    TapResults result = uiData_->HandleTap(position);
    IHudManager* const huds = uiContext_->HudManager();
    if (result == TapResults::NotHandled && huds) result = huds->HandleTap(position);
    OnInteraction();
    return result;
}

OneResults GameSessionManager::HandleOneDownMovement(const OneDownMovementInfoWithDelta& movement) {
    OneResults result = OneResults::NotHandled;
    // With a window in the way the brush is skipped, and the movement goes to the HUD.
    if (uiData_->IsBrushOpen() && !uiData_->AnyWindowOpeningOrOpenOrClosing())
        result = uiData_->Scattereds.HandleOneDownMovement(movement);
    IHudManager* const huds = uiContext_->HudManager();
    if (result == OneResults::NotHandled && huds) result = huds->HandleOneDownMovement(movement);
    OnInteraction();
    return result;
}

// Goes straight to the HUD, even while the brush is open.
TwoResults GameSessionManager::HandleTwoDownMovement(const TwoDownMovementInfoWithDelta& movement) {
    IHudManager* const huds = uiContext_->HudManager();
    const TwoResults result = huds ? huds->HandleTwoDownMovement(movement) : TwoResults::NotHandled;
    OnInteraction();
    return result;
}

bool GameSessionManager::IgnoreMinFingerMovementNeededOneFinger() { return uiData_->IsBrushOpen(); }

// Isn't an interaction, so it doesn't call OnInteraction.
void GameSessionManager::HandleNoInput() {
    if (ITutorialManager* const tutorial = uiContext_->TutorialManager()) tutorial->HandleNoInput();
}

} // namespace kt7
