/*
 * Mirrors the current mission of a game into the widgets and opens the mission's ending once time
 * or energy is used up. Reconfigure keeps only a weak reference to the game, and OnFrame asks it
 * again for its mission, so a mission that starts, stops or is replaced is noticed by comparing
 * pointers, without an event. Show sets up what holds for the whole mission; OnFrame then updates
 * energy, progress and time, and does neither this nor the ending while a window is opening or
 * open.
 */
#include "ui/huds/MissionControls.h"

#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/HudControl.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"

#include <cmath>

namespace kt7 {

using FishEater = MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature;

void MissionControls::Describe(platform::Fields<MissionControls>& fields) {
    fields("Search", &MissionControls::Search);
    fields("Eating", &MissionControls::Eating);
    fields("Sought", &MissionControls::Sought);
    fields("Done", &MissionControls::Done);
    fields("Time", &MissionControls::Time);
    fields("Hints", &MissionControls::Hints);
    fields("Energy", &MissionControls::Energy);
}

void MissionControls::Reconfigure(const std::shared_ptr<GameBase>& gameOrNull) {
    game_ = gameOrNull;
    Show(Current());
}

// Null stands for three cases: the game is gone, it is not a real one, or it has no mission now.
IMainMission* MissionControls::Current() const {
    const std::shared_ptr<GameBase> game = game_.lock();
    return game && game->AsReal() ? game->AsReal()->CurrentMissionOrNull() : nullptr;
}

void MissionControls::Show(IMainMission* missionOrNone) {
    shown_ = MainMissionEncapsulation::Create(missionOrNone);
    auto* const timed = dynamic_cast<IMainMissionTimeBased*>(missionOrNone);
    Search->SetActive(timed != nullptr);
    Hints->Owner().SetActive(timed != nullptr);
    Eating->SetActive(dynamic_cast<FishEater*>(shown_.get()) != nullptr);
    if (Eating->ActiveInHierarchy()) Energy->Reconfigure();
    // Forgets the words of the previous mission, so that the next refresh writes to the widgets
    // even if the new words are the same.
    done_.clear();
    time_.clear();
    if (!timed) return Sought->Free();
    Sought->Show(shown_->GetThumbnailSought(*UIContext()));
    const IUIContext& ui = *UIContext();
    Hints->Reconfigure(IconTypesV2::View, "hud.hints",
                       ButtonEncapsulationV2Callbacks(
                           Fn([&ui, timed] { ui.UIManager()->ShowBuyTimeBasedMissionHints(*timed); }), true));
}

// Being eaten is told by an event; energy runs out by itself.
bool MissionControls::IsOver(bool anyWindowCloses) {
    // Time ends a run even while a window closes; running out of energy waits until the last one
    // is gone.
    if (shown_->TimeLeftInSeconds() <= 0) return true;
    auto* const eater = dynamic_cast<FishEater*>(shown_.get());
    return eater && !anyWindowCloses && eater->IsEnergyOut() && !eater->IsEatenMyself();
}

void MissionControls::OnFrame() {
    IMainMission* const mission = Current();
    const IMainMission* const shown = shown_ ? &shown_->MainMissionBase() : nullptr;
    // Comes before the check for windows, so that a mission that changes beneath one is followed
    // at once.
    if (mission != shown) Show(mission);
    IModalWindowManager& windows = *UIContext()->ModalWindowManager();
    if (!shown_ || windows.OpeningOrOpenModalWindowCount() > 0) return;

    if (auto* const eater = dynamic_cast<FishEater*>(shown_.get()))
        Energy->SetProgressBetween0And1(eater->Mission().CurrentEnergy());
    const auto refresh = [](ExtendedImageAndTextV2& view, IconTypesV2 icon, std::string& now,
                            const std::shared_ptr<const IString>& text) {
        if (!text || text->Value() == now) return;
        now = text->Value();
        view.Reconfigure(icon, text);
    };
    auto* const timed = dynamic_cast<IMainMissionTimeBased*>(mission);
    Hints->Owner().SetActive(timed && !timed->ShowsHints()); // nobody buys them twice
    if (timed) {
        if (const auto progress = shown_->GetProgress(*UIContext()))
            refresh(*Done, progress->Icon, done_, progress->Words);
        // Rounded up: 59.2 seconds read as 60 and 0.3 as 1, so zero appears only when no time is
        // left.
        refresh(*Time, IconTypesV2::Time, time_,
                UIContext()->LidManager()->GetMinutesAndSecondsFromSeconds(
                    static_cast<float>(std::ceil(shown_->TimeLeftInSeconds()))));
    }
    if (IsOver(windows.OpeningOrOpenOrClosingModalWindowCount() > 0)) {
        // Own reference for the length of the call: shown_ may be replaced or cleared by what the
        // ending sets off.
        const std::shared_ptr<MainMissionEncapsulation> ending = shown_;
        ending->OpenEndUIMission(*UIContext());
    }
}

} // namespace kt7
