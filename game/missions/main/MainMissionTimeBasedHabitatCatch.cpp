#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/missions/main/MainMissionDefinitions.h"

#include <utility>

namespace kt7 {

class MainMissionTimeBasedHabitatCatch::Run final : public MainMissionTimeBasedHabitatRuntimeData {
public:
    explicit Run(MainMissionTimeBasedHabitatCatch& mission)
        : MainMissionTimeBasedHabitatRuntimeData(mission), mission_(mission) {}

    int SuccessfulCatchesCount = 0;

    IGfxMainMissionHabitatCatchCreatureDefinition& Task() {
        RunDefinition();
        return *task_;
    }

protected:
    std::shared_ptr<IGfxMainMissionHabitatRunDefinition> CreateNewRunDefinition() override {
        return task_ = mission_.definition_.GetNewCatchCreatureDefinition(mission_.TimesRewardedOrSkipped());
    }

private:
    MainMissionTimeBasedHabitatCatch& mission_;
    std::shared_ptr<IGfxMainMissionHabitatCatchCreatureDefinition> task_;
};

MainMissionTimeBasedHabitatCatch::MainMissionTimeBasedHabitatCatch(
    GameBase& game, const MainMissionTimeBasedCreationData& creationData,
    MainMissionTimeBasedHabitatCatchDefinition& definition, IMissionICallbacks* callbacks)
    : MainMissionTimeBasedHabitat(game, creationData, definition, callbacks), definition_(definition) {}
MainMissionTimeBasedHabitatCatch::~MainMissionTimeBasedHabitatCatch() = default;

std::shared_ptr<MainMissionBaseRuntimeData> MainMissionTimeBasedHabitatCatch::CreateNewRuntimeData() {
    return std::make_shared<Run>(*this);
}
MainMissionTimeBasedHabitatCatch::Run& MainMissionTimeBasedHabitatCatch::TheRun() {
    return static_cast<Run&>(TheRuntimeData());
}

int MainMissionTimeBasedHabitatCatch::CreaturesNeededCount() { return TheRun().Task().CreatureCountNeeded(); }
int MainMissionTimeBasedHabitatCatch::CreaturesCaughtCount() { return TheRun().SuccessfulCatchesCount; }

std::shared_ptr<CreaturePrototype> MainMissionTimeBasedHabitatCatch::RequiredCreaturePrototype() {
    IGfxCreaturePrototype* required = TheRun().Task().RequiredCreaturePrototype();
    return required ? game_.Creatures().GetTheOnePrototype(required->Identifier()) : nullptr;
}

std::optional<HabitatMissionCatchResult>
MainMissionTimeBasedHabitatCatch::ReportCreatureCaught(const CatchCreatureResult& result) {
    auto* run = static_cast<Run*>(RuntimeDataOrNull());
    if (!run || !run->IsTimeLeft() || !run->IsPlayedIn(result.Habitat.get())) return {};

    IGfxCreaturePrototype* required = run->Task().RequiredCreaturePrototype();
    const bool success =
        result.Creature && required && result.Creature->CreaturePrototype().Id() == required->Identifier();
    if (success) {
        ++run->SuccessfulCatchesCount;
        if (CatchCountLeft() < 1 && run->IsWithinBonusTime()) run->QualifiesForBonus = true;
    }
    return HabitatMissionCatchResult{result.Creature, {success}, this};
}

} // namespace kt7
