/*
 * Checks a collision checker for spheres by asking it and a plain list the same random questions.
 * Both get the same spheres, and both lose those of one stone before the second round. The
 * generator has a fixed seed, so a failure comes back on the next run.
 */
#include "engine/contract/items/AlgaeSpheresCollisionChecker.h"

#include "platform/maths/Random.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace Shoalcore {

// Compares the search by cells with a search through all spheres, also after one of two stones has lost its carpet.
TEST(AlgaeSpheres, AreFoundWhereverTheyLie) {
    struct Entered {
        platform::Vector3 center;
        float radius;
        const platform::Object* stone;
    };
    // The stones are just the addresses of two ints. They tell owners apart and must not be
    // dereferenced as objects.
    const int marks[2]{};
    const auto stone = [&](int i) { return reinterpret_cast<const platform::Object*>(&marks[i]); };
    platform::Random random(5);
    const auto place = [&] {
        // x and y are drawn before the call, because the order in which arguments are evaluated is
        // unspecified and would change the positions between compilers.
        const float x = random.Float(-15, 15), y = random.Float(-15, 15);
        return platform::Vector3(x, y, random.Float(-15, 15));
    };
    AlgaeSpheresCollisionChecker checker;
    std::vector<Entered> all;
    for (int i = 0; i < 60; ++i) {
        const platform::Vector3 center = place();
        all.push_back({center, random.Float(0.2f, 4), stone(i % 2)}); // those above 3 cm are too large for cells
        checker.AddSphere(center, all.back().radius, all.back().stone);
    }
    for (const bool cleared : {false, true}) {
        if (cleared) {
            checker.Clear(stone(0));
            std::erase_if(all, [&](const Entered& one) { return one.stone == stone(0); });
        }
        int hits = 0;
        for (int i = 0; i < 2000; ++i) {
            const platform::Vector3 center = place();
            const float radius = random.Float(0.1f, 3.5f);
            const bool overlaps = std::ranges::any_of(
                all, [&](const Entered& one) { return platform::Distance(one.center, center) < one.radius + radius; });
            ASSERT_EQ(checker.HasCollision(center, radius), overlaps) << i;
            hits += overlaps;
        }
        // Both answers must be frequent, or a checker that gives the same one each time could
        // nearly pass.
        EXPECT_GT(hits, 200);
        EXPECT_LT(hits, 1800);
    }
}

} // namespace Shoalcore
