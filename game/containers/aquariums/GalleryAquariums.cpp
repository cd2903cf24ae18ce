#include "game/containers/aquariums/GalleryAquariums.h"

#include "contracts/texts/ILidManager.h"
#include "core/identifiers/IIdentifierManager.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"

#include <algorithm>

namespace kt7 {

GalleryAquariums::~GalleryAquariums() = default;

const std::vector<GalleryAquariums::Entry>& GalleryAquariums::TheItems() {
    if (!items_) items_ = Populate();
    return *items_;
}

std::vector<Aquarium*> GalleryAquariums::ComputeAvailableAquariums() {
    std::vector<Aquarium*> available;
    for (const Entry& entry : TheItems())
        if (game_.Level() >= entry.GameLevelRequired) available.push_back(&entry.GalleryAquarium->AsAquarium());
    return available;
}
Aquarium* GalleryAquariums::ComputeAvailableAquariumForThisLevel() {
    for (const Entry& entry : TheItems())
        if (game_.Level() == entry.GameLevelRequired) return &entry.GalleryAquarium->AsAquarium();
    return nullptr;
}
bool GalleryAquariums::Contains(const Aquarium& aquarium) {
    return std::ranges::any_of(TheItems(),
                               [&](const Entry& entry) { return &entry.GalleryAquarium->AsAquarium() == &aquarium; });
}

void GalleryAquariums::PlayGame() {
    for (const Entry& entry : TheItems()) entry.GalleryAquarium->AsAquarium().PlayGame();
}
void GalleryAquariums::StopPlayingGame() {
    for (const Entry& entry : TheItems()) entry.GalleryAquarium->AsAquarium().StopPlayingGame();
}
void GalleryAquariums::InfrequentGameLoop() {
    for (const Entry& entry : TheItems()) entry.GalleryAquarium->AsAquarium().InfrequentGameLoop();
}
void GalleryAquariums::DestroyGame() {
    for (const Entry& entry : TheItems()) entry.GalleryAquarium->AsAquarium().DestroyGame();
}
void GalleryAquariums::TimeProgressedGame(const ITimeProgressedGameInfo& info, GameBase* game) {
    for (const Entry& entry : TheItems()) entry.GalleryAquarium->AsAquarium().TimeProgressedGame(info, game);
}

GalleryAquariumsReal::GalleryAquariumsReal(GameReal& game) : GalleryAquariums(game), game_(game) {}

std::vector<GalleryAquariums::Entry> GalleryAquariumsReal::Populate() {
    std::vector<Entry> entries;
    auto& context = game_.GameContext();
    ILidManager& texts = *context.LidManager();
    for (MainMissionLevelBased* const mission : game_.Missions()->MainMissionsLevelBased()) {
        auto* const aquascape = dynamic_cast<MainMissionLevelBasedAquascape*>(mission);
        if (!aquascape) continue;
        const auto target = aquascape->Definition().GetTargetAquariumCreationParametersForGallery();
        if (!target) continue;
        AquariumCreationParameters parameters = *target;
        const int level = aquascape->GameLevelRequired();
        const std::string name = aquascape->Definition().GfxDefinition().TargetAquariumNameKey();
        parameters.CreationData.GivenName =
            (name.empty() ? texts.GetGalleryAquariumName(level) : texts.GetLocalizedString(name))->Value();
        parameters.CreationData.IdOrNoneForCreateNew = context.IdentifierManager()->GetGalleryAquariumId(level);
        entries.push_back({parameters.CreateForGallery(game_), level});
    }
    return entries;
}

GalleryAquariumsSandbox::GalleryAquariumsSandbox(GameSandbox& game) : GalleryAquariums(game) {}

} // namespace kt7
