#include "game/missions/LevelMission.h"

#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxScattered.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/core/AvailablePrototypes.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/modes/GameReal.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/ScatteredPrototype.h"

namespace kt7 {

namespace {

template <class T, class TList>
std::vector<T*> UnlockedAt(int level, const TList& available) {
    std::vector<T*> unlocked;
    for (const auto& prototype : available)
        if (prototype->GameLevelRequired() == level) unlocked.push_back(&*prototype);
    return unlocked;
}

} // namespace

LevelMission::LevelMission(GameReal& game, int level)
    : game_(game), level_(level), rewards_(game.GetRewardsLevelUp(level)) {
    AvailablePrototypes& available = game.Available();
    creatures_ = UnlockedAt<CreaturePrototype>(
        level, available.GetAvailablePureCreaturePrototypes(CreaturePrototype::UseCases::Standard));
    decorations_ = UnlockedAt<DecorationPrototype>(level, available.GetAvailableDecorationPrototypes());
    gravels_ = UnlockedAt<GravelPrototype>(level, available.GetAvailableGravelPrototypes());
    backgrounds_ = UnlockedAt<BackgroundPrototype>(level, available.GetAvailableBackgroundPrototypes());
    scattereds_ = UnlockedAt<ScatteredPrototype>(level, available.GetAvailableScatteredPrototypes());
    aquarium_ = game.GalleryAquariums().ComputeAvailableAquariumForThisLevel();
}
LevelMission::~LevelMission() = default;

bool LevelMission::ClaimReward() {
    for (size_t paid = 0; paid < rewards_.size(); ++paid) {
        if (game_.Payout(rewards_[paid], true, false)) continue;
        for (size_t i = 0; i < paid; ++i) game_.Pay(rewards_[i], {}, true);
        return false;
    }
    return true;
}

} // namespace kt7
