/*
 * Drives a `ConnectorManagerKT7` on a stage without its manager and checks its answers before a
 * game exists, its tracking of gestures, its storage of tank layouts and its lending of eggs.
 * Gestures and long operations report back through callbacks, which the tests record in local
 * variables. Layouts go to bytes and back, and bytes with impossible counts must be refused. An
 * egg goes from store to borrower and back until its object is destroyed.
 */
#include "engine/connector/ConnectorManagerKT7.h"

#include "engine/contract/animals/ICreatureEgg.h"
#include "support/core/Mutations.h"
#include "support/engine/EngineStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <functional>

namespace Shoalcore {

using namespace platform;

class ConnectorTest : public testing::Test {
protected:
    // Has to come before `connector`, since members are initialised in order and `Create` needs
    // the stage.
    tests::EngineStage stage{{.Manager = false}};
    ConnectorManagerKT7& connector = Create("Connector").Add<ConnectorManagerKT7>();
};

TEST_F(ConnectorTest, AnswersBeforeThereIsAGame) {
    EXPECT_EQ(connector.OpenModalWindowCount(), 0);
    EXPECT_FALSE(connector.Is2DCameraActive());
    EXPECT_FALSE(connector.IsNightModeActive());
    EXPECT_EQ(connector.PointerPosition(), Vector3(-10000, -10000, -10000));
    EXPECT_EQ(connector.GetHandleType(), HandleType::None);
    EXPECT_TRUE(connector.GetAllDecoPrototypes().empty());
    // Both callbacks have run by the time `StartLongOperation` returns, `pre` first; `finishCheck`
    // is empty, so there is nothing to wait for.
    std::string order;
    connector.StartLongOperation({.pre = kt7::Fn([&] { order += "p"; }),
                                  .finish = kt7::Fn([&] { order += "f"; }),
                                  .finishCheck = {},
                                  .progress = {}});
    EXPECT_EQ(order, "pf");
}

// Each gesture must be reported once, when it is complete. The table lists reports that don't complete it yet, then the
// one that does.
TEST_F(ConnectorTest, TellsOnceThatAGestureWasDone) {
    using C = ConnectorManagerKT7;
    using Tracking = void (C::*)(const kt7::Action<>&);
    using Reports = std::vector<std::function<void(C&)>>;
    // What completes a gesture differs. For "move", x and y are done after two reports, and -0.1
    // in z is enough to finish. For "look round", the first axis has gone 10 forth and 10 back but
    // the second only 10 and 9, so the last -1 decides. Painting needs three placements, erasing
    // one removal.
    const std::tuple<const char*, Tracking, Reports> gestures[] = {
        {"move",
         &C::StartTrackingMoveDecoration3D,
         {[](C& c) {
              c.MovedDeco({1, 0, 0});
          },
          [](C& c) {
              c.MovedDeco({-1, 1, 0});
          },
          [](C& c) {
              c.MovedDeco({0, 0, -0.1f});
          }}},
        {"turn",
         &C::StartTrackingRotateDecoration,
         {[](C& c) {
              c.RotatedDecoAxis({0.5f, 0, 0});
          },
          [](C& c) {
              c.RotatedDecoAxis({-1, 0, 0});
          },
          [](C& c) {
              c.RotatedDecoAxis({-0.1f, 0, 0});
          }}},
        {"turn tank",
         &C::StartTrackingRotateAquariumOrNurseryInAllDirections,
         {[](C& c) { c.CamAngleChanged(-19, 19); }, [](C& c) { c.CamAngleChanged(10, 0); },
          [](C& c) { c.CamAngleChanged(-1, 0); }}},
        {"zoom",
         &C::StartTrackingZoomAquariumInAllDirections,
         {[](C& c) { c.Zoomed(5); }, [](C& c) { c.Zoomed(-1.5f); }, [](C& c) { c.Zoomed(-0.5f); }}},
        {"dive",
         &C::StartTrackingMoveInHabitat,
         {[](C& c) {
              c.MovedInHabitat({100, 100, 3});
          },
          [](C& c) {
              c.MovedInHabitat({0, 0, -2});
          },
          [](C& c) {
              c.MovedInHabitat({0, 0, 0.1f});
          }}},
        {"look round",
         &C::StartTrackingRotateInHabitat,
         {[](C& c) {
              c.HabitatRotated({10, 10});
          },
          [](C& c) {
              c.HabitatRotated({-10, -9});
          },
          [](C& c) {
              c.HabitatRotated({0, -1});
          }}},
        {"paint",
         &C::StartTrackingPaintScatteredItems,
         {[](C& c) { c.ScatteredPlaced(); }, [](C& c) { c.ScatteredPlaced(); }, [](C& c) { c.ScatteredPlaced(); }}},
        {"erase", &C::StartTrackingEraseAllScatteredItems, {[](C& c) { c.ScatteredRemoved(); }}},
    };
    for (const auto& [name, start, reports] : gestures)
        for (int round = 0; round < 2; ++round) {                 // the second round starts from scratch
            for (const auto& report : reports) report(connector); // not counted: nobody waits yet
            int done = 0;
            (connector.*start)(kt7::Fn([&] { ++done; }));
            for (size_t i = 0; i < reports.size(); ++i) {
                EXPECT_EQ(done, 0) << name << " after " << i;
                reports[i](connector);
            }
            EXPECT_EQ(done, 1) << name;
            // A completed gesture stops waiting, so the same reports again mustn't raise the count
            // to 2.
            for (const auto& report : reports) report(connector);
            EXPECT_EQ(done, 1) << name;
        }
}

TEST_F(ConnectorTest, ReadsLayoutsOrRefusesThem) {
    tests::RecordingLog log; // collects the errors about refused layouts
    RectAquariumComparatorData layout{
        .sampleSize = {5, 5, 5}, .aquariumBounds = {{1, 2, 3}, {10, 7.5f, 5}}, .counts = {}, .samples = {}};
    layout.Resize(4, 3, 2);
    layout.At(3, 1, 0) = AquariumComparatorDataSampleType::Rock;
    layout.At(0, 2, 1) = AquariumComparatorDataSampleType::Plant | AquariumComparatorDataSampleType::Gravel;
    const std::vector<uint8_t> bytes = connector.SerializeRectAquariumComparatorData(layout);
    // 52 bytes come before the cells, then one byte for each of the 4 · 3 · 2 = 24 cells. The
    // sample size and the bounds take nine floats, 36 bytes, so the counts start at byte 36.
    EXPECT_EQ(bytes.size(), 52u + 24u);
    EXPECT_EQ(connector.DeserializeRectAquariumComparatorData(bytes), layout);

    RectAquariumComparatorData empty;
    EXPECT_EQ(connector.DeserializeRectAquariumComparatorData(connector.SerializeRectAquariumComparatorData(empty)),
              empty);

    std::vector<uint8_t> negative = bytes; // −4 · −3 · 2 is 24, too: the right number of cells
    // Negates two counts in place, lowest byte first: 4 is 04 00 00 00, and inverting the bits and
    // adding 1 gives FC FF FF FF, which is -4. Neither low byte is 0, so there is no carry to pass
    // on.
    for (const size_t count : {36u, 40u})
        for (size_t i = 0; i < 4; ++i)
            negative[count + i] = static_cast<uint8_t>(~negative[count + i] + (i == 0 ? 1 : 0));
    EXPECT_FALSE(connector.DeserializeRectAquariumComparatorData(negative));

    tests::LoadMutations({bytes}, [&](const kt7::Bytes& damaged) {
        if (const auto read = connector.DeserializeRectAquariumComparatorData(damaged)) {
            // Widened before multiplying, since damaged counts may be too large for a 32-bit
            // product.
            const int64_t cells = int64_t{read->counts[0]} * read->counts[1] * read->counts[2];
            EXPECT_EQ(static_cast<int64_t>(read->samples.size()), cells);
        }
    });
}

namespace {

struct Egg : Component, virtual ICreatureEgg {
    // The connector clears an egg when it takes it back; this counts how often.
    int cleared = 0;
    SceneObject& sceneObject() const override { return Owner(); }
    void SetContent(ICreature&) override {}
    ICreature* Content() const override { return nullptr; }
    void PlaceInCurrentTank() override {}
    void Clear() override { ++cleared; }
    void Pause(bool) override {}
};

} // namespace

TEST_F(ConnectorTest, LendsEggsThatWereGivenBackOnce) {
    tests::RecordingLog log; // collects the error that content has no egg
    Egg& egg = Create("Egg").Add<Egg>();
    connector.AddCreatureEgg(egg);
    EXPECT_EQ(connector.GetCreatureEgg(), &egg);
    connector.RemoveCreatureEgg(&egg);
    // Giving back the same egg again, or null, must change nothing: an egg stored twice could be
    // lent to two borrowers.
    connector.RemoveCreatureEgg(&egg);
    connector.RemoveCreatureEgg(nullptr);
    EXPECT_EQ(egg.cleared, 1);
    EXPECT_FALSE(egg.Owner().Active());
    EXPECT_EQ(connector.GetCreatureEgg(), &egg);
    EXPECT_TRUE(egg.Owner().Active());
    connector.RemoveCreatureEgg(&egg);
    // The egg is in the store when its object is destroyed, so the connector has to drop it
    // instead of lending a dead object.
    DestroyNow(&egg.Owner());
    EXPECT_NE(connector.GetCreatureEgg(), static_cast<ICreatureEgg*>(&egg));
}

} // namespace Shoalcore
