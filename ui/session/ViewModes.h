#pragma once

#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/observables/ObservableObject.h"

#include <memory>
#include <optional>

// How the shown container is viewed. Each mode is reset when another game is played.
namespace kt7 {

class Aquarium;
class GameBase;
class IUIContext;

// Data for the parts of the GameSessionManager.
struct SessionContext {
    const IUIContext& UI;
    std::shared_ptr<GameBase> Game; // the game being played; null between games

    Aquarium* AquariumWorkingOn() const;
};

class UIModeImpl final : public IUIMode, public CallbackTarget {
public:
    explicit UIModeImpl(const SessionContext& context);
    ~UIModeImpl() override;

    IObservableObject<GameUIModes>& Mode() override { return mode_; }
    bool CanRequest(GameUIModes mode) override;
    bool Request(GameUIModes mode) override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> GetNewToggleEncapsulationCallbackFeedModeV2() override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> GetNewToggleEncapsulationCallbackKnockModeV2() override;

    void Reset(); // to the default mode of the shown container

private:
    std::shared_ptr<IToggleEncapsulationV2Callbacks> Toggle(GameUIModes on);

    const SessionContext& context_;
    WritableObservableObject<GameUIModes> mode_;
};

class LightingModeImpl final : public ILightingMode, public CallbackTarget {
public:
    explicit LightingModeImpl(const SessionContext& context, IUIMode& uiMode);
    ~LightingModeImpl() override;

    IObservableObject<GameLightingModes>& Mode() override { return mode_; }
    bool CanRequest(GameLightingModes mode) override;
    bool Request(GameLightingModes mode, bool isUIOperation) override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> GetNewToggleEncapsulationCallbackNightModeV2() override;

    void Reset() { mode_.Set(GameLightingModeExtensions::Default); }
    void OnGameUIModeChanged(GameUIModes mode);

private:
    const SessionContext& context_;
    IUIMode& uiMode_;
    WritableObservableObject<GameLightingModes> mode_;
};

// Switches between the view from all sides (ThreeD) and the one from the front (TwoD).
class GfxDisplayModeImpl final : public IGfxDisplayMode, public CallbackTarget {
public:
    explicit GfxDisplayModeImpl(const SessionContext& context);
    ~GfxDisplayModeImpl() override;

    IObservableObject<GameGfxDisplayModes>& Mode() override { return mode_; }
    bool CanRequest(GameGfxDisplayModes mode) override;
    bool Request(GameGfxDisplayModes mode, bool isUIOperation) override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> GetNewToggleEncapsulationV2Callback() override;

    void Reset(); // to the mode with which the game was saved

private:
    const SessionContext& context_;
    WritableObservableObject<GameGfxDisplayModes> mode_;
};

// After the player has hidden the controls, also hides the button that brings them back, once there has been no input
// for a while.
class UIModeDisplayStateImpl final : public IUIModeDisplayState, public CallbackTarget {
public:
    static constexpr double FullyHideAfterSeconds = 5;

    explicit UIModeDisplayStateImpl(const SessionContext& context);
    ~UIModeDisplayStateImpl() override;

    IObservableObject<GameUIModeDisplayStates>& State() override { return state_; }
    bool CanRequest(GameUIModeDisplayStates state) override;
    bool Request(GameUIModeDisplayStates state) override;
    void UIInteractionUnhiding() override;

    void Reset() { Request(GameUIModeDisplayStateExtensions::Default); }
    void OnFrame();

private:
    const SessionContext& context_;
    WritableObservableObject<GameUIModeDisplayStates> state_;
    std::optional<double> partlyHiddenSince_; // seconds since start-up, of the last interaction
};

} // namespace kt7
