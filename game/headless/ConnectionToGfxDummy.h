/*
 * Declares a graphics connection that satisfies the game's interfaces without drawing.
 * ConnectionToGfxDummy owns four parts, for infrastructure, interactions, UI and global settings,
 * and hands them out by reference; the first two refer back to it to create prototypes and to
 * delay calls. Gestures are imitated by storing the game's callback and invoking it later, either
 * from a timer or when a container is rotated or zoomed. The UI part ignores reports, and the
 * settings part derives its defaults from the quality level. The referencer creates the connection
 * and gives it a tick per frame.
 */
#pragma once

#include "contracts/gfx/ConnectionToGfxReferencerBase.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/IDeveloperManager.h"
#include "contracts/settings/GraphicsOptions.h"
#include "core/async/DelayedValueContext.h"
#include "core/managers/ManagerBase.h"

#include <cstdint>
#include <memory>
#include <string>

namespace kt7 {

class ConnectionToGfxDummy;

// Hands the connection on to the prototypes it makes, so that these can reach timers and
// interactions through it. It keeps a reference to its owner and must not outlive it.
class ConnectionToGfxDummyInfrastructureImpl : public IConnectionToGfxIInfrastructure {
public:
    explicit ConnectionToGfxDummyInfrastructureImpl(ConnectionToGfxDummy& connection) : connection_(connection) {}

    // Each call makes a new prototype, so two results are distinct objects. Callers that need the
    // same one again have to keep the pointer.
    std::shared_ptr<IGfxGameRealPrototype> GetGameRealPrototype() override;
    std::shared_ptr<IGfxGameSandboxPrototype> GetGameSandboxPrototype() override;
    int32_t MaxWidthExternalTexture() override { return 2048; }
    int32_t MaxWidthExternalTexturePublish() override { return 1024; }

private:
    ConnectionToGfxDummy& connection_;
};

// Reports most gestures a few seconds after the game has begun to wait for them, as if the player had made them.
class ConnectionToGfxDummyInteractionsImpl final : public IConnectionToGfxIInteractions, public CallbackTarget {
public:
    explicit ConnectionToGfxDummyInteractionsImpl(ConnectionToGfxDummy& connection) : connection_(connection) {}

    // The Start methods with a delay share one pattern: they store the callback in the gesture's
    // slot and set a timer that reports it, here after 2 seconds.
    void StartTrackingMoveDecoration3D(const Action<>& onReportWhenDone) override {
        Start<&ConnectionToGfxDummyInteractionsImpl::moveDecoration3D_>(onReportWhenDone, 2);
    }
    // Empties the slot but doesn't cancel the timer. When that fires, Report finds an empty Action
    // and invokes it, so the code relies on an empty Action being callable without effect.
    void StopTrackingMoveDecoration3D() override { moveDecoration3D_ = {}; }
    void StartTrackingRotateDecoration(const Action<>& onReportWhenDone) override {
        Start<&ConnectionToGfxDummyInteractionsImpl::rotateDecoration_>(onReportWhenDone, 2);
    }
    void StopTrackingRotateDecoration() override { rotateDecoration_ = {}; }
    // Sets no timer, unlike the decoration gestures: the callback waits until
    // GfxContainerDummy::Rotate calls HackReportingRotation. A game that waits for this gesture
    // therefore has to rotate a container itself.
    void StartTrackingRotateAquariumOrNurseryInAllDirections(const Action<>& onReportWhenDone) override {
        rotateContainer_ = onReportWhenDone;
    }
    void StopTrackingRotateAquariumOrNurseryInAllDirections() override { rotateContainer_ = {}; }
    // Waits for GfxContainerDummy::Zoom in the same way as the rotation waits for Rotate.
    void StartTrackingZoomAquariumInAllDirections(const Action<>& onReportWhenDone) override {
        zoomContainer_ = onReportWhenDone;
    }
    void StopTrackingZoomAquariumInAllDirections() override { zoomContainer_ = {}; }
    // The habitat and painting gestures take 5 seconds instead of the 2 for decorations.
    void StartTrackingRotateInHabitat(const Action<>& onReportWhenDone) override {
        Start<&ConnectionToGfxDummyInteractionsImpl::rotateInHabitat_>(onReportWhenDone, 5);
    }
    void StopTrackingRotateInHabitat() override { rotateInHabitat_ = {}; }
    void StartTrackingMoveInHabitat(const Action<>& onReportWhenDone) override {
        Start<&ConnectionToGfxDummyInteractionsImpl::moveInHabitat_>(onReportWhenDone, 5);
    }
    void StopTrackingMoveInHabitat() override { moveInHabitat_ = {}; }
    void StartTrackingPaintScatteredItems(const Action<>& onReportWhenDone) override {
        Start<&ConnectionToGfxDummyInteractionsImpl::paintScattered_>(onReportWhenDone, 5);
    }
    void StopTrackingPaintScatteredItems() override { paintScattered_ = {}; }
    void StartTrackingEraseAllScatteredItems(const Action<>& onReportWhenDone) override {
        Start<&ConnectionToGfxDummyInteractionsImpl::eraseScattered_>(onReportWhenDone, 5);
    }
    void StopTrackingEraseAllScatteredItems() override { eraseScattered_ = {}; }

    void ResetAquariumCamera() override {}
    Identifier CreaturePrototypeBuyFishIdentifier() override { return Identifier("cpd1"); }
    int32_t CreaturePrototypeBuyFishCount() override { return 3; }
    Identifier BackgroundPrototypeUnlockBackgroundIdentifier() override { return Identifier("bpd1"); }
    Identifier DecorationPrototypeBuyDecorationIdentifier() override { return Identifier("dpd10"); }

    // Invokes the stored callback before it returns and empties the slot, so a second rotation
    // reports nothing more until tracking starts again. It may also be called when nothing is
    // tracked, as the container dummies don't check.
    void HackReportingRotation() { Report<&ConnectionToGfxDummyInteractionsImpl::rotateContainer_>(); }
    void HackReportingZoom() { Report<&ConnectionToGfxDummyInteractionsImpl::zoomContainer_>(); }

private:
    using Slot = Action<> ConnectionToGfxDummyInteractionsImpl::*;

    // The slot is a template argument rather than a parameter, so that Report<TheSlot> is a
    // function without parameters which fits an Action<>. Start for moveDecoration3D_ thus binds a
    // Report that touches moveDecoration3D_ and no other slot.
    template <Slot TheSlot>
    void Start(const Action<>& onReportWhenDone, float seconds) {
        // Overwrites a callback that is still waiting in this slot; the earlier one is then not
        // reported.
        this->*TheSlot = onReportWhenDone;
        CallLater(Bind<&ConnectionToGfxDummyInteractionsImpl::Report<TheSlot>>(this), seconds);
    }
    template <Slot TheSlot>
    void Report() {
        std::exchange(this->*TheSlot, {})(); // cleared first, as the callback may start anew
    }
    // Defined in the .cpp file, because ConnectionToGfxDummy is just forward-declared here and its
    // members can't be used yet.
    void CallLater(const Action<>& action, float seconds);

    ConnectionToGfxDummy& connection_;
    // One slot per gesture, so that several gestures can be tracked at once without disturbing
    // each other. An empty slot means that the gesture isn't tracked or was reported already.
    Action<> moveDecoration3D_, rotateDecoration_, rotateContainer_, zoomContainer_, rotateInHabitat_, moveInHabitat_,
        paintScattered_, eraseScattered_;
};

// Swallows the game's reports, as there are no sounds or effects to start. The methods with a
// result return constants, which keeps headless runs repeatable.
class ConnectionToGfxDummyUIImpl : public IConnectionToGfxIUI {
public:
    void ReportWindowStartsToOpen(ModalWindowTypes) override {}
    void ReportWindowStartsToClose(ModalWindowTypes) override {}
    void ReportButtonClicked() override {}
    void ReportToggleClicked(bool) override {}
    void ReportDiamondParticleEnd() override {}
    void ReportCoinParticleEnd() override {}
    void ReportCoinParticlesStart(int32_t) override {}
    void ReportDiamondParticlesStart(int32_t) override {}
    void ReportPictureTaken(ILogicContainer&) override {}
    void ReportPictureTakenInMission() override {}
    void ReportCoinsSpent(int32_t) override {}
    void ReportCoinsEarned(int32_t, bool) override {}
    void ReportDiamondsSpent(int32_t) override {}
    void ReportDiamondsEarned(int32_t) override {}
    void ReportGravelChangedVersion(ILogicGravel&) override {}
    void ReportGravelChangedType(ILogicGravel&, ILogicGravelIndex) override {}
    void ReportLightChangedType(ILogicLight&) override {}
    void ReportBackgroundChangedVersion(ILogicBackground&) override {}
    void ReportBackgroundChangedType(ILogicBackground*) override {}
    void ReportGameGfxDisplayModeChanged(GameGfxDisplayModes) override {}
    void ReportCreatureRemoved(ILogicCreature&, ILogicContainer&) override {}
    void ReportCreatureAddedTo(ILogicCreature&, ILogicContainer*, ILogicContainer&) override {}
    void ReportAllCreaturesRemoved(ILogicContainer&) override {}
    void ReportDecoLocked(ILogicDecoration&) override {}
    void ReportDecoUnlocked(ILogicDecoration&) override {}
    void ReportCreatureLocked(ILogicCreature&) override {}
    void ReportCreatureUnlocked(ILogicCreature&) override {}
    void ReportLampTurnOn() override {}
    void ReportLampTurnOff() override {}
    void ReportMissionWon(IMainMissionTypes) override {}
    void ReportMissionGetReady(IMainMissionTypes) override {}
    void ReportMissionLost(IMainMissionTypes) override {}
    void ReportLeveledUp(int32_t) override {}
    void ReportAquariumCleaned(ILogicAquarium&) override {}
    void ReportTutorialFinished(TutorialTypes) override {}
    void ReportSkillPointsSpent(int32_t) override {}
    void ReportSkillPointsEarned(int32_t) override {}
    void ReportTimeWarped(ILogicContainer&, int32_t) override {}

    // 1800 seconds are half an hour.
    float ShowBackgroundEarningsFromSeconds() override { return 1800; }
    int32_t ShowBackgroundEarningsFromCoins() override { return 5; }
    // Null for each template type, so code that asks for a scene object here must cope with
    // getting none.
    platform::SceneObject* GetTemplate(TemplateV2Types) override { return nullptr; }
};

// Derives the defaults from one question, whether the quality is above the minimal one.
// MinimalQuality gives ShadowOptions::None, effects off and V30; MediumQuality gives
// ShadowOptions::Normal, effects on and V60. The answers depend on the argument alone, so nothing
// has to be set up before.
class ConnectionToGfxDummyGlobalSettingsImpl final : public IConnectionToGfxIGlobalSettings {
public:
    ShadowOptions GetDefaultShadowOption(GfxQualities quality) override {
        return HasEffects(quality) ? ShadowOptions::Normal : ShadowOptions::None;
    }
    bool GetDefaultCausticsEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultAntiAliasingEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultBloomEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultLensDirtEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultFishFishCollisionsEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultPlantPlantCollisionsEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultPlantFishCollisionsEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultDownscalingEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultComplexMirrorEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultDepthOfFieldAutoCameraEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultAmbientOcclusionEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultGodRaysEnabled(GfxQualities quality) override { return HasEffects(quality); }
    bool GetDefaultDynamicWaterSurfaceEnabled(GfxQualities quality) override { return HasEffects(quality); }
    MaximumFramerateOptions GetDefaultFrameRate(GfxQualities quality) override {
        return HasEffects(quality) ? MaximumFramerateOptions::V60 : MaximumFramerateOptions::V30;
    }
    // Delegates, so that the rate for the UI alone can't drift apart from the general one.
    MaximumFramerateOptions GetDefaultFrameRateUIOnly(GfxQualities quality) override {
        return GetDefaultFrameRate(quality);
    }
    // Medium passes HasEffects, so a game that keeps the default quality runs with the effects
    // switched on and with V60.
    GfxQualities DefaultQuality() override { return GfxQualities::MediumQuality; }

    // Claims support for each graphics option, whatever the argument, so settings code can go
    // through its options without a real device behind them.
    bool SupportsQuality(GfxQualities) override { return true; }
    bool SupportsShadowOption(ShadowOptions) override { return true; }
    bool SupportsCaustics() override { return true; }
    bool SupportsGodRays() override { return true; }
    bool SupportsDynamicWaterSurface() override { return true; }
    bool SupportsAntiAliasing() override { return true; }
    bool SupportsBloom() override { return true; }
    bool SupportsLensDirt() override { return true; }
    bool SupportsFishFishCollisions() override { return true; }
    bool SupportsPlantPlantCollisions() override { return true; }
    bool SupportsPlantFishCollisions() override { return true; }
    bool SupportsDownscaling() override { return true; }
    bool SupportsComplexMirror() override { return true; }
    bool SupportsDepthOfFieldAutoCamera() override { return true; }
    bool SupportsAmbientOcclusion() override { return true; }

    float DefaultEditDecoControlsSizeBetween0And1() override { return 0.5f; }
    // Goes with SupportsMusic, which is false too; sound is both supported and on by default.
    bool DefaultMusicEnabled() override { return false; }
    bool DefaultSoundEnabled() override { return true; }
    bool DefaultSubmergedSoundEnabled() override { return true; }
    bool DefaultBubbleSoundEnabled() override { return true; }
    bool SupportsMusic() override { return false; }
    bool SupportsSound() override { return true; }

private:
    // Tests for the one level without effects instead of listing those with them, so a quality
    // level added later counts as having effects unless this line is changed.
    static bool HasEffects(GfxQualities quality) { return quality != GfxQualities::MinimalQuality; }
};

// A graphics layer that draws nothing, for tests and for games without graphics.
class ConnectionToGfxDummy final : public ManagerBase<IConnectionToGfx>, public IDeveloperManagerIHandler {
public:
    using InfrastructureImpl = ConnectionToGfxDummyInfrastructureImpl;
    using InteractionsImpl = ConnectionToGfxDummyInteractionsImpl;
    using UIImpl = ConnectionToGfxDummyUIImpl;
    using GlobalSettingsImpl = ConnectionToGfxDummyGlobalSettingsImpl;

    // The four getters return the concrete classes instead of the interfaces, which C++ allows for
    // overrides. The container dummies need that to call HackReportingRotation and
    // HackReportingZoom without a cast. It also requires the four classes to be defined above this
    // one.
    ConnectionToGfxDummyInfrastructureImpl& Infrastructure() override { return infrastructure_; }
    ConnectionToGfxDummyInteractionsImpl& Interactions() override { return interactions_; }
    ConnectionToGfxDummyUIImpl& UI() override { return ui_; }
    ConnectionToGfxDummyGlobalSettingsImpl& GlobalSettings() override { return globalSettings_; }
    // Stores the pointer before registering the "gfx" command, so ExecuteCommand finds it set when
    // the developer manager calls. The object passed in isn't owned and has to stay alive as long
    // as this connection uses it.
    void InjectConnectionFromGfx(IConnectionFromGfx& connectionFromGfx) override;

    IConnectionFromGfx* ConnectionFromGfx() const { return connectionFromGfx_; } // null before it was injected

    // Calls the action on the main thread after `seconds`.
    void CallLater(const Action<>& action, float seconds) const;
    // Bound to the injection manager if there is one, otherwise default-constructed; it thus can
    // be called before the managers are in place.
    kt7::DelayedValueContext DelayedContext() const;
    // The full size of the screen if it is known and not empty, otherwise 800 x 600.
    platform::Vector2 ScreenSize() const; // pixels
    // Covers the screen for a second, as if something had to be built.
    void PretendToBuild();

    // Returns false for a command other than "gfx", without output. For "gfx" with the parameters
    // a and b it adds the line "Processed gfx with parameters a b" and returns true.
    bool ExecuteCommand(const std::string& command, std::span<const std::string> parameters) override;
    // Claims a pointer that is down far to the right of real screens and gives it back once it is
    // up. A tap at x = 500 is left to the UI; one at x = 7000 is requested here.
    void UpdateDummy(); // once a frame

private:
    // Gets *this while the connection is still being constructed, when connectionFromGfx_ below
    // has no value yet. That works because the constructors of both parts just store the
    // reference; they must not call into the connection.
    ConnectionToGfxDummyInfrastructureImpl infrastructure_{*this};
    ConnectionToGfxDummyInteractionsImpl interactions_{*this};
    ConnectionToGfxDummyUIImpl ui_;
    ConnectionToGfxDummyGlobalSettingsImpl globalSettings_;
    // Not owned. Code that may run before the injection has to test it for null first, as
    // ScreenSize, PretendToBuild and UpdateDummy do.
    IConnectionFromGfx* connectionFromGfx_ = nullptr;
    bool handles_ = false; // true while it handles the pointer
};

// The component that provides a ConnectionToGfxDummy to scenes without a graphics layer.
class ConnectionToGfxReferencerDummy final : public ConnectionToGfxReferencerBase {
public:
    // Does nothing until CreateNewConnection has run, as dummy_ is null before that.
    void OnFrame() override;

protected:
    std::unique_ptr<IConnectionToGfx> CreateNewConnection() override;

private:
    // Observes the connection that CreateNewConnection returned last; whoever received the
    // unique_ptr owns it.
    ConnectionToGfxDummy* dummy_ = nullptr;
};

} // namespace kt7
