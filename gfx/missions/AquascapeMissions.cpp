/*
 * Makes a level-based mission from each authored record of a tank to rebuild. The constructor
 * reads two files of the record: one becomes the target tank that can be shown, the other the
 * layout to compare with. GetRating() samples the tank on screen, compares it with this layout and
 * lowers the limit with each failed run that it is told of. The sketch is loaded only when its
 * picture is asked for.
 */
#include "gfx/missions/AquascapeMissions.h"

#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IContentCreation.h"
#include "contracts/gfx/IGfxMainMissionDefinitions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/missions/MissionTypes.h"
#include "engine/connector/AquascapeMissions.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/contract/scene/Single.h"
#include "engine/tank/layout/AquariumComparator.h"
#include "game/balance/MissionRules.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "gfx/game/FixedPictures.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxGameReal.h"
#include "gfx/pictures/IPictures.h"

#include <cmath>

namespace kt7 {
namespace {

using Shoalcore::AquascapeMissionData;
using Shoalcore::MissionManager;

// The player's tank needs only this share of the similarity that the mission's record asks for. Each run that was lost
// although all decorations were placed lowers the limit by the same factor.
constexpr float NearlyAll = 0.99f;

// A large sketch of the tank to rebuild, loaded when it is first shown. Windows may outlive the mission, so the
// callback owns everything it needs.
class TargetSketch final : public I2DThumbnailInfoProvider<> {
public:
    TargetSketch(IPictures& pictures, const AquascapeMissionData& mission)
        : info_(pictures.MakeInfo(Fn([load = std::make_shared<Load>(), sketchData = mission.sketchData] {
              // The lambda is const, but it can still replace the load behind the shared pointer,
              // and copies of it use the same one. A load that has its result isn't started again.
              if (sketchData && !load->Get()) *load = sketchData.Load();
              // Waits for the asset, as the picture is made from its result right away; without an
              // asset the sprite is empty.
              const Shoalcore::AquascapeMissionDataAddr* const sketch = sketchData ? load->Wait() : nullptr;
              return sketch ? SpriteOver(sketch->sketchLarge.Get(), false) : MadeSprite();
          }))) {}
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return info_; }

private:
    using Load = platform::AssetLoad<Shoalcore::AquascapeMissionDataAddr>;

    std::shared_ptr<I2DThumbnailInfo> info_;
};

class AquascapeMission final : public IGfxMainMissionAquascapeDefinition {
public:
    // Target and layout fail independently: without the target the mission can still be rated,
    // without the layout each rating fails.
    AquascapeMission(const GfxGameReal& game, const AquascapeMissionData& mission)
        : mission_(mission), sketch_(game.TheCatalogue().GfxParameters().Pictures(), mission) {
        IConnectionFromGfx* const logic = game.TheCatalogue().GfxParameters().ConnectionFromGfx();
        const std::vector<uint8_t> target = MissionManager::ReadFile(mission.binaryAquaData);
        if (logic && !target.empty()) target_ = logic->ContentCreation().CreateAquarium(target);
        if (const auto* const connector = Shoalcore::Single<Shoalcore::ConnectorManagerKT7>())
            layout_ =
                connector->DeserializeRectAquariumComparatorData(MissionManager::ReadFile(mission.binaryCompareData));
    }

    IMainMissionLevelBasedLevelBasedTypes Type() override {
        return IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased;
    }
    // The record's name is the mission's identifier and, after "tank.", the key of the tank's
    // name, so a new name changes both.
    Identifier Id() override { return Identifier(mission_.Name); }
    int32_t LevelRequired() override { return mission_.level; }
    SimpleMonetaryValueStructBased Reward1() override { return MissionRules::AquascapeReward(); }
    SimpleMonetaryValueStructBased PriceContinue() override { return MissionRules::PriceContinue(); }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return picture_; }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderTargetAquarium() override { return sketch_; }
    std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration> TargetAquariumAbstraction() override {
        return target_;
    }
    std::string TargetAquariumNameKey() override { return "tank." + mission_.Name; }

    // Rates the shown tank, which must be that of the mission.
    AquascapeRating GetRating(ILogicAquarium&, uint32_t timesFailedWithoutContinuePlacedAll) override {
        // Without a layout or a sample the answer is the same as for a tank that isn't similar
        // enough.
        const auto built = layout_ ? Shoalcore::SampleCurrentAquarium() : std::nullopt;
        if (!built) return {false};
        // With a factor of 0.9 the limit is 0.99 * 0.9 = 0.891 at first, and 0.99 * 0.99 * 0.891 =
        // 0.873 after two such failures.
        const float patience = std::pow(NearlyAll, static_cast<float>(timesFailedWithoutContinuePlacedAll));
        return {Shoalcore::Compare(*layout_, *built) >= patience * NearlyAll * mission_.shouldMatchingFactor};
    }

private:
    // Refers to the manager's record, which has to outlive the mission.
    const AquascapeMissionData& mission_;
    std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration> target_; // null if it can't be read
    std::optional<Shoalcore::RectAquariumComparatorData> layout_;
    FixedPictureProvider picture_{"missionAquascape"};
    TargetSketch sketch_;
};

} // namespace

// Keeps the order of aquascapeMissions() and sorts nothing itself. Without a manager the list is
// empty.
std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>> MakeAquascapeMissions(GfxGameReal& game) {
    std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>> missions;
    const auto* const authored = Shoalcore::Single<MissionManager>();
    if (!authored) return missions;
    for (const AquascapeMissionData* const mission : authored->aquascapeMissions())
        missions.push_back(std::make_unique<MainMissionLevelBasedAquascapeDefinition>(
            std::make_shared<AquascapeMission>(game, *mission)));
    return missions;
}

} // namespace kt7
