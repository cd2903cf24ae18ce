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

using Catching = MainMissionItemEncapsulationTimeBasedHabitatCatchCreature;
using Cleaning = MainMissionItemEncapsulationTimeBasedHabitatCleanGarbage;
using Photographing = MainMissionItemEncapsulationTimeBasedHabitatTakePicture;
using FishEater = MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature;

namespace {

std::shared_ptr<I2DThumbnailInfo> PictureOf(const std::shared_ptr<CreaturePrototype>& kind) {
    return kind ? kind->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard) : nullptr;
}

std::shared_ptr<I2DThumbnailInfo> SoughtIn(MainMissionEncapsulation& mission) {
    if (auto* const catching = dynamic_cast<Catching*>(&mission))
        return PictureOf(catching->Mission().RequiredCreaturePrototype());
    if (auto* const photo = dynamic_cast<Photographing*>(&mission))
        return PictureOf(photo->Mission().RequiredCreaturePrototype());
    auto* const cleaning = dynamic_cast<Cleaning*>(&mission);
    return cleaning ? cleaning->Get2DThumbnailInfoRequiredGarbage() : nullptr;
}

} // namespace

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
    done_.clear();
    time_.clear();
    if (!timed) return Sought->Free();
    Sought->Show(SoughtIn(*shown_));
    const IUIContext& ui = *UIContext();
    Hints->Reconfigure(IconTypesV2::View, "hud.hints",
                       ButtonEncapsulationV2Callbacks(
                           Fn([&ui, timed] { ui.UIManager()->ShowBuyTimeBasedMissionHints(*timed); }), true));
}

std::shared_ptr<const IString> MissionControls::DoneText() {
    const IUIContext& ui = *UIContext();
    if (auto* const catching = dynamic_cast<Catching*>(shown_.get())) return catching->GetInfoCatchesOfCatches(ui);
    if (auto* const cleaning = dynamic_cast<Cleaning*>(shown_.get())) return cleaning->GetInfoCleaningsOfCleanings(ui);
    auto* const photo = dynamic_cast<Photographing*>(shown_.get());
    return photo ? photo->GetInfoShotOfShots(ui) : nullptr;
}

// Being eaten is told by an event; energy runs out by itself.
bool MissionControls::IsOver(bool anyWindowCloses) {
    if (shown_->TimeLeftInSeconds() <= 0) return true;
    auto* const eater = dynamic_cast<FishEater*>(shown_.get());
    return eater && !anyWindowCloses && eater->IsEnergyOut() && !eater->IsEatenMyself();
}

void MissionControls::OnFrame() {
    IMainMission* const mission = Current();
    const IMainMission* const shown = shown_ ? &shown_->MainMissionBase() : nullptr;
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
        const bool photographs = dynamic_cast<Photographing*>(shown_.get()) != nullptr;
        refresh(*Done, photographs ? IconTypesV2::Memory : IconTypesV2::Confirm, done_, DoneText());
        refresh(*Time, IconTypesV2::Time, time_,
                UIContext()->LidManager()->GetMinutesAndSecondsFromSeconds(
                    static_cast<float>(std::ceil(shown_->TimeLeftInSeconds()))));
    }
    if (IsOver(windows.OpeningOrOpenOrClosingModalWindowCount() > 0)) {
        const std::shared_ptr<MainMissionEncapsulation> ending = shown_;
        ending->OpenEndUIMission(*UIContext());
    }
}

} // namespace kt7
