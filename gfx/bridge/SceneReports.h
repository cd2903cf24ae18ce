/*
 * Turns reports of events in the game and its UI into sound effects. An override picks an effect
 * and hands it to one of two private helpers, which call the immediate or the queued playback of
 * the scene. Both helpers run under a guard that logs errors, so a failing sound doesn't disturb
 * the code that made the report. Apart from the flag that softens earned coins, the arguments of
 * the reports are ignored. No state is kept between reports, so their order doesn't matter here.
 */
#pragma once

#include "contracts/gfx/IConnectionToGfx.h"
#include "engine/contract/scene/SceneEnums.h"

namespace kt7 {

class ISceneSound;

// Plays the sounds for events that the game and the UI report.
class SceneReports final : public IConnectionToGfxIUI {
    using Sfx = Shoalcore::SfxType;

public:
    explicit SceneReports(ISceneSound& scene) : scene_(scene) {}

    // clang-format off
    void ReportWindowStartsToOpen(ModalWindowTypes) override { Now(Sfx::WindowAppear); }
    void ReportWindowStartsToClose(ModalWindowTypes) override { Now(Sfx::WindowDisappear); }
    void ReportButtonClicked() override { Queue(Sfx::Tap); }
    void ReportToggleClicked(bool) override { Queue(Sfx::Tap); }
    void ReportDiamondParticleEnd() override { Now(Sfx::Peep); }
    void ReportCoinParticleEnd() override { Now(Sfx::Peep); }
    // The start of the particles is silent; their end plays Peep.
    void ReportCoinParticlesStart(int32_t) override {}
    void ReportDiamondParticlesStart(int32_t) override {}
    void ReportPictureTaken(ILogicContainer&) override { Queue(Sfx::Camera); }
    void ReportPictureTakenInMission() override { Queue(Sfx::Camera); }
    void ReportCoinsSpent(int32_t) override { Queue(Sfx::Coins); }
    // Only the flag counts, not the amount: true gives the short Peep that also marks the end of
    // the particles, false gives Coins. Earned coins bypass the queue, while spent ones go through
    // it.
    void ReportCoinsEarned(int32_t, bool moreSilentFeedback) override { Now(moreSilentFeedback ? Sfx::Peep : Sfx::Coins); }
    void ReportDiamondsSpent(int32_t) override { Queue(Sfx::Diamonds); }
    void ReportDiamondsEarned(int32_t) override { Now(Sfx::Diamonds); }
    void ReportGravelChangedVersion(ILogicGravel&) override { Queue(Sfx::Gravel); }
    void ReportGravelChangedType(ILogicGravel&, ILogicGravelIndex) override { Queue(Sfx::Gravel); }
    void ReportLightChangedType(ILogicLight&) override { Queue(Sfx::LightBulb); }
    void ReportBackgroundChangedVersion(ILogicBackground&) override { Queue(Sfx::Paper); }
    void ReportBackgroundChangedType(ILogicBackground*) override { Queue(Sfx::Paper); }
    void ReportGameGfxDisplayModeChanged(GameGfxDisplayModes) override { Queue(Sfx::CamModeSwitch); }
    void ReportCreatureRemoved(ILogicCreature&, ILogicContainer&) override { Queue(Sfx::ReelFish); }
    void ReportCreatureAddedTo(ILogicCreature&, ILogicContainer*, ILogicContainer&) override { Queue(Sfx::DropFish); }
    void ReportAllCreaturesRemoved(ILogicContainer&) override { Queue(Sfx::ReelFish); }
    void ReportDecoLocked(ILogicDecoration&) override { Queue(Sfx::Lock); }
    void ReportDecoUnlocked(ILogicDecoration&) override { Queue(Sfx::Lock); }
    void ReportCreatureLocked(ILogicCreature&) override { Queue(Sfx::Lock); }
    void ReportCreatureUnlocked(ILogicCreature&) override { Queue(Sfx::Lock); }
    void ReportLampTurnOn() override { Queue(Sfx::Light); }
    void ReportLampTurnOff() override { Queue(Sfx::Light); }
    void ReportMissionWon(IMainMissionTypes) override { Now(Sfx::MissionWon); }
    void ReportMissionGetReady(IMainMissionTypes) override { Now(Sfx::MissionWon); }
    void ReportMissionLost(IMainMissionTypes) override { Now(Sfx::MissionLost); }
    void ReportLeveledUp(int32_t) override { Now(Sfx::LevelUp); }
    void ReportAquariumCleaned(ILogicAquarium&) override { Queue(Sfx::Flush); }
    void ReportTutorialFinished(TutorialTypes) override {}
    void ReportSkillPointsSpent(int32_t) override { Queue(Sfx::XP); }
    void ReportSkillPointsEarned(int32_t) override {}
    void ReportTimeWarped(ILogicContainer&, int32_t) override { Now(Sfx::TimeWarp); }
    // clang-format on

    float ShowBackgroundEarningsFromSeconds() override { return 1800; }
    int32_t ShowBackgroundEarningsFromCoins() override { return 10; }
    platform::SceneObject* GetTemplate(TemplateV2Types) override { return nullptr; } // the UI uses its own templates

private:
    // Goes straight to ISceneSound::Play, past the queue.
    void Now(Sfx effect);
    // Goes to ISceneSound::PlayQueued, which ShownScene hands to the engine's managed playback.
    void Queue(Sfx effect);

    // Not owned: it has to outlive this object, because the reports call into it through the
    // helpers.
    ISceneSound& scene_;
};

} // namespace kt7
