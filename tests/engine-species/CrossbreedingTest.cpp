#include "Bodies.h"
#include "engine/RegisterTypes.h"
#include "engine/base/EngineScene.h"
#include "engine/contract/Single.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishLibrary.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "engine/species/crossbreeding/MixData.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "support/engine/PlainFish.h"

#include <gtest/gtest.h>

#include <bit>

namespace Shoalcore {
namespace {

using namespace platform;

class CrossbreedingTest : public testing::Test {
protected:
    CrossbreedingTest() {
        RegisterEngineTypes(world.Files());
        for (FishData* species : world.Files().All<FishData>()) all.push_back(HoldSpecies(*species));
        all.push_back(SlimFish());
        AddSoftFins(*all.back());
        AddGills(*all.back(), 2);
        all.push_back(FlatFish());
    }

    std::shared_ptr<FishData> Cross(FishData& a, FishData& b, int seed, bool limited = true) {
        MixData mix(seed, limited, a, b);
        return Merge(a, b, mix, a.Name + " " + b.Name + " " + std::to_string(seed));
    }

    // What holds for any fish.
    void Check(FishData& fish) {
        SCOPED_TRACE(fish.Name);
        const Ref<Mesh> mesh = BuildBody(fish, 20);
        for (const Vector3 position : mesh->Positions())
            ASSERT_TRUE(std::isfinite(position.SqrLength()) && position.Length() < 100);
        EXPECT_EQ(FindOpenEdges(fish, *mesh), "");
        const ShcHelper::Extent eye = ShcHelper::GetMinMaxY(fish.bezierSide, fish.eyeData.center.x);
        EXPECT_TRUE(fish.isHammerhead() || (fish.eyeData.center.y > eye.min && fish.eyeData.center.y < eye.max));
        for (const FinData& fin : fish.finData) EXPECT_GT(fin.bezier.firstPoint().x, fish.mouth().EndX());
    }

    World world{{.Seed = 1, .ContentFolder = CONTENT_FOLDER}};
    std::vector<std::shared_ptr<FishData>> all;
};

TEST_F(CrossbreedingTest, EveryVariantOfEveryPairIsAWholeFish) {
    for (size_t i = 0; i < all.size(); ++i)
        for (size_t j = i + 1; j < all.size(); ++j)
            for (int seed = 0; seed < MixData::VariantCount(*all[i], *all[j]); ++seed)
                Check(*Cross(*all[i], *all[j], seed));
    for (int seed = 0; seed < 100; ++seed) {
        const size_t i = static_cast<size_t>(seed) % all.size(), j = (i + 1 + static_cast<size_t>(seed) / 20) % all.size();
        if (i != j) Check(*Cross(*all[i], *all[j], seed * 7919 - 300000, false));
    }
}

} // namespace
} // namespace Shoalcore
