/*
 * Checks that the graphical twins of creatures, eggs and decorations follow the items of the game
 * into the tank, out of it and through a restart. Most tests fill a tank through creation data,
 * visit it, let time pass and then compare the twin, its body in the scene and the saved bytes.
 * Loading takes several frames, so many tests leave, buy, choose or restart while a body is still
 * on its way. After a restart the game consists of new objects, and the tank has to be fetched
 * again from the list of aquariums. The last tests feed damaged bytes and step through variants.
 */
#include "contracts/creatures/ILogicSticker.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "core/observables/ObservableObject.h"
#include "core/ui/IUIContext.h"
#include "engine/contract/animals/IAnimal.h"
#include "engine/contract/animals/IBigFish.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/decorations/BubbleDecoration.h"
#include "engine/items/decorations/Decoration.h"
#include "engine/items/records/DecoData.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/ScatteredSection.h"
#include "gfx/items/creatures/GfxCreature.h"
#include "gfx/items/decorations/GfxDecoration.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

using namespace kt7;

// Tests with a tank that has two fish and three stones, which were never placed before.
struct ItemTwinTest : testing::Test {
    tests::GfxStage stage{tests::WithRealItems()};

    GameReal& Game() { return stage.Game(); }
    // The catalogue's own parameters, which a test needs to construct a twin by hand.
    GfxParameters& Parameters() { return dynamic_cast<GfxGamePrototype&>(Game().GfxPrototype()).GfxParameters(); }
    Aquarium& Furnish() {
        AquariumCreationData data = tests::NewTankData(Game());
        data.Creatures.assign(2, tests::CreatureData(Game(), "WhiteCloudMinnow"));
        // The first fish stays plain, and the second one gets a new color and stickers. Tests rely
        // on this order when they ask for fish 0 and 1.
        data.Creatures[1].RecolorSpecifications = {{{0, 0, 255}, {255, 0, 0}, 1}, {}, {}};
        // Written in the form in which a twin saves itself: a number, then the codes of the
        // stickers in one string. Five codes are more than a fish may wear, and
        // ABodyLooksLikeItsCreature expects three of them to be left, although their sprite is
        // unknown.
        data.Creatures[1].GfxPersonalizationData = Share(WriteTwinBytes([](ValueWriter& writer) {
            writer.WriteUShortOrThrow(1);
            std::string codes;
            Shoalcore::CustomFishSprite gone;
            gone.spriteIdx = 999; // not in the catalogue any more
            for (int i = 0; i < 5; ++i) codes += gone.ToCode();
            writer.WriteStringOrThrow(codes);
        }));
        data.Decorations.resize(3);
        for (auto& decoration : data.Decorations) decoration.Prototype = Stone();
        return tests::OwnTank(Game(), data);
    }
    // Takes the first rock in the catalogue, so the tests aren't tied to a name. Without any rock
    // the result is Identifier::None.
    Identifier Stone() {
        for (IGfxDecorationPrototype* const kind : Game().GfxPrototype().GetAvailableDecorationPrototypes())
            if (kind->DecorationType() == ILogicDecorationPrototypeTypes::Rock) return kind->Identifier();
        return Identifier::None;
    }
    // Opens the tank and waits until it is shown. An EXPECT is used because the ASSERT macros
    // return without a value and don't compile in a function that returns one. Callers therefore
    // check the pointer themselves.
    Shoalcore::IAquarium* Visit(Aquarium& tank) {
        tank.WorkOnContainer();
        EXPECT_TRUE(stage.PlayUntilShown());
        return dynamic_cast<GfxAquarium&>(*tank.GfxOnlyUseIfReallyNeeded()).Tank();
    }
    static GfxCreature& FishIn(Aquarium& tank, int index) {
        return dynamic_cast<GfxCreature&>(*tank.Creatures().TheItems()[index]->GfxOnlyUseIfReallyNeeded());
    }
};

TEST_F(ItemTwinTest, ABodyLooksLikeItsCreature) {
    Aquarium& tank = Furnish();
    ASSERT_TRUE(Visit(tank));
    GfxCreature &plain = FishIn(tank, 0), &dyed = FishIn(tank, 1);
    ASSERT_TRUE(plain.shcCreature() && dyed.shcCreature());
    // The scale is derived from how far the fish has grown, so body and creature must agree
    // exactly once the tank is shown.
    EXPECT_EQ(plain.shcCreature()->Scale(), GfxCreature::GrowthScale(plain.RelativeSize()));
    EXPECT_FALSE(plain.shcCreature()->isRecolored());
    // A plain fish can use the picture of its kind. Only the changed look needs a picture of its
    // own.
    EXPECT_TRUE(plain.OwnPicture().IsNone());
    EXPECT_TRUE(dyed.shcCreature()->isRecolored());
    EXPECT_FALSE(dyed.OwnPicture().IsNone());
    EXPECT_EQ(dyed.CustomFishSprites().size(), 3u);
    EXPECT_EQ(dyed.PersonalizationInformation().CanPlaceSticker(nullptr), PersonalizeResults::ErrorNull);

    plain.Leave();
    // The second call finds no body any more and must do nothing.
    plain.Leave();
    EXPECT_FALSE(plain.shcCreature());
    // Copied as numbers, because the twins don't survive the restart. Equal numbers afterwards
    // prove that the ids are saved and not given out anew.
    const uint64_t ids[] = {plain.Id(), dyed.Id()};
    EXPECT_NE(ids[0], ids[1]);
    stage.Career().Restart();
    // The tank of this test was added last, so it is the last one in the list after loading, too.
    Aquarium& again = *Game().Aquariums().TheItems()[Game().Aquariums().Count() - 1];
    ASSERT_TRUE(Visit(again));
    for (int i = 0; i < 2; ++i) EXPECT_EQ(FishIn(again, i).Id(), ids[i]);
    ASSERT_TRUE(FishIn(again, 1).shcCreature());
    EXPECT_TRUE(FishIn(again, 1).shcCreature()->isRecolored());
    EXPECT_EQ(FishIn(again, 1).CustomFishSprites().size(), 3u);
}

// Other animals finish loading after they were added to the tank. Their bodies are destroyed when they leave, whether
// they are loaded or not.
TEST(AnimalTwinTest, OtherAnimalsThanFish) {
    tests::GfxStage::Settings settings = tests::WithRealItems();
    // Adds the package with the other animals below the root, beside what the stage sets up for
    // real items.
    settings.RealManagers = [](platform::SceneObject& root) {
        platform::Content& files = platform::World::Now().Content();
        Instantiate(*files.Load<platform::SceneObject>("templates/engine/21-animals"), &root.Transform());
    };
    tests::GfxStage stage(settings);
    AquariumCreationData data = tests::NewTankData(stage.Game());
    // The order matters: twin(0) is the crab, twin(1) the newt and twin(2) the shark.
    for (const char* const kind : {"PantherCrab", "FireBelliedNewt", "BlacktipReefShark"})
        data.Creatures.push_back(tests::CreatureData(stage.Game(), kind));
    data.Creatures[0].RecolorSpecifications = {{{255, 255, 0}, {255, 0, 0}, 1}, {}, {}};
    Aquarium& tank = tests::OwnTank(stage.Game(), data);
    tank.WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    const auto twin = [&tank](int index) -> GfxCreature& {
        return dynamic_cast<GfxCreature&>(*tank.Creatures().TheItems()[index]->GfxOnlyUseIfReallyNeeded());
    };
    // Counts bodies in the whole world and not in the tank, so one that was left behind would be
    // noticed. The shark isn't among them; it is counted as IBigFish.
    const auto animals = [] { return platform::World::Now().FindAll<Shoalcore::IAnimal>().size(); };
    EXPECT_EQ(animals(), 2u);
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(twin(i).shcCreature()) << i;
        EXPECT_NEAR(twin(i).shcCreature()->Scale(), GfxCreature::GrowthScale(twin(i).RelativeSize()), 0.011f) << i;
    }
    EXPECT_TRUE(twin(0).shcCreature()->isRecolored());
    const auto sharks = [] { return platform::World::Now().FindAll<Shoalcore::IBigFish>().size(); };
    EXPECT_EQ(sharks(), 1u);
    // The shark has a body in the scene, but shcCreature() doesn't give it. Leave() must remove
    // that body all the same.
    EXPECT_FALSE(twin(2).shcCreature());
    twin(2).Leave();
    EXPECT_EQ(sharks(), 0u);
    twin(0).Leave();
    // The shark's body must be gone at once, while the crab's is counted after one more frame.
    stage.Frame();
    EXPECT_EQ(animals(), 1u);
    Shoalcore::IAquarium& shown = *dynamic_cast<GfxAquarium&>(*tank.GfxOnlyUseIfReallyNeeded()).Tank();
    // Enters by hand and leaves before a single frame has passed. The time played afterwards is
    // for the load to finish, and a crab that still appeared would raise the count to 2.
    ASSERT_EQ(twin(0).Enter(shown, {}), EnterResults::Entered);
    twin(0).Leave(); // while it is still loading
    stage.Play(1);
    EXPECT_EQ(animals(), 1u);
}

// An egg appears and disappears with its creature, rolls away from a finger, and can hatch while the player watches.
TEST_F(ItemTwinTest, EggsHatch) {
    NurseryCreationData data = Game()
                                   .Nurseries()
                                   .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                                   ->GetDefaultCreationParameters()
                                   .CreationData;
    // Both creatures start as eggs, so their twins must bring eggs into the scene instead of fish.
    data.Creatures.assign(2, tests::CreatureData(Game(), "WhiteCloudMinnow", MaturityStates::Egg));
    const std::shared_ptr<Nursery> nursery = Nursery::CreateInternal(Game(), data);
    // Puts the nursery among those of the game without a purchase, as if it came from a saved
    // game.
    Game().Nurseries().Items().Restore(nursery);
    nursery->WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    const auto eggs = [] {
        int shown = 0;
        for (auto* const egg : platform::World::Now().FindAll<Shoalcore::ICreatureEgg>())
            shown += egg->sceneObject().ActiveInHierarchy();
        return shown;
    };
    Creature& young = *nursery->Creatures().TheItems()[0];
    auto& twin = dynamic_cast<GfxCreature&>(*young.GfxOnlyUseIfReallyNeeded());
    ASSERT_TRUE(twin.shcCreature());
    EXPECT_TRUE(twin.shcCreature()->IsEgg());
    EXPECT_EQ(eggs(), 2);
    // Closing and opening the nursery again must give two eggs, neither none nor four.
    nursery->StopWorkingOnContainer();
    nursery->WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    EXPECT_EQ(eggs(), 2);

    const platform::SceneObject& egg = platform::World::Now().FindFirst<Shoalcore::ICreatureEgg>()->sceneObject();
    const platform::Vector3 place = egg.Transform().Position();
    auto& eye = platform::Create("Eye").Add<platform::Camera>();
    // Stands 30 in front of the egg, at the same height. The finger is then set to the point of
    // the screen where the egg is seen, so it points straight at it.
    eye.Owner().Transform().SetPosition(place + platform::Vector3(0, 0, -30));
    stage.Scene().Eye = &eye;
    stage.Finger().At = eye.WorldToScreen(place).XY();
    stage.Frame();
    // The camera is on the side of negative z, so a positive speed along z means that the egg
    // rolls away from the viewer.
    EXPECT_GT(egg.Get<platform::RigidBody>()->Velocity().z, 1);
    // Finger and eye are taken back before the time warp, so that nothing pushes the eggs any
    // longer.
    stage.Finger().At.reset();
    stage.Scene().Eye = nullptr;

    // The cast drops the fraction, so one second is added to get past the change: 59.6 becomes 59
    // + 1 = 60. Without it the eggs could remain just short of hatching.
    nursery->TimeWarp(static_cast<int>(young.GetSecondsToNextMaturityState(true, nullptr)) + 1,
                      ITimeWarpableContainerOptions::Free);
    // No frame is played after the warp. The egg must already have been exchanged for a fish, and
    // the other egg must be gone as well.
    ASSERT_TRUE(twin.shcCreature());
    EXPECT_FALSE(twin.shcCreature()->IsEgg());
    EXPECT_EQ(twin.shcCreature()->Scale(), 2);
    EXPECT_EQ(eggs(), 0);
}

TEST_F(ItemTwinTest, AirStonesAreAsWideAsThePlayerReads) {
    AquariumCreationData data = tests::NewTankData(Game());
    data.Decorations.resize(1);
    data.Decorations[0].Prototype = Identifier("BubbleDeco");
    data.Decorations[0].VirtualSizeBetween0And1 = 0.7f;
    Aquarium& tank = tests::OwnTank(Game(), data);
    ASSERT_TRUE(Visit(tank));
    const auto* const body = platform::World::Now().FindFirst<Shoalcore::BubbleDecoration>();
    ASSERT_TRUE(body);
    // The radius is doubled because the size that the player reads is the width of the whole
    // stone.
    EXPECT_NEAR(tank.Decorations().TheItems()[0]->GetActualSizeInCentimetres(), 2 * body->emitterRadius(), 0.001f);
}

TEST_F(ItemTwinTest, NewStonesSinkAndStayWhereTheyRest) {
    Aquarium& tank = Furnish();
    const Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    // Gives the stones time to sink and come to rest, since they start without a place.
    stage.Play(12, 30);
    ASSERT_EQ(shown->decorations().size(), 3u);
    std::vector<platform::Vector3> places;
    for (const auto& stone : tank.Decorations().TheItems()) {
        auto& twin = dynamic_cast<GfxDecoration&>(*stone->GfxOnlyUseIfReallyNeeded());
        // Comes before HasPlace() and before the bytes are read below, so that both are judged
        // after the resting place was taken over from the body.
        twin.WriteBack();
        EXPECT_TRUE(twin.HasPlace());
        places.push_back(twin.shcDecoration()->Position());
        EXPECT_TRUE(shown->IsPositionInside(places.back()));
    }
    const Bytes saved = tank.Decorations().TheItems()[0]->GfxOnlyUseIfReallyNeeded()->GetGfxData();
    stage.Career().Restart();
    Aquarium& again = *Game().Aquariums().TheItems()[Game().Aquariums().Count() - 1];
    // Compared before the tank is visited, so the bytes must come from the saved game alone,
    // without any body having written them.
    EXPECT_EQ(again.Decorations().TheItems()[0]->GfxOnlyUseIfReallyNeeded()->GetGfxData(), saved);
    const Shoalcore::IAquarium* const shownAgain = Visit(again);
    ASSERT_TRUE(shownAgain);
    // Time passes once more, because stones that were put back slightly wrong would slide or fall
    // now and miss their places.
    stage.Play(1, 30);
    for (size_t i = 0; i < places.size(); ++i) {
        auto& twin = dynamic_cast<GfxDecoration&>(*again.Decorations().TheItems()[i]->GfxOnlyUseIfReallyNeeded());
        ASSERT_TRUE(twin.shcDecoration());
        EXPECT_LT((twin.shcDecoration()->Position() - places[i]).Length(), 0.01f);
    }
}

// While there is free ground, new decorations must sink to it without lying on others or leaning on them.
TEST_F(ItemTwinTest, WhatIsBoughtComesDownOnFreeGroundAndStaysThere) {
    constexpr const char* kinds[] = {"WoodSpider",   "MarbleColumn", "BambooYellow",  "WoodMangrove", "StoneLantern",
                                     "GoldenStupa",  "SunkenBell",   "StoneSlate",    "Lighthouse",   "Barrel",
                                     "StoneARound",  "WoodB",        "PorcelainVase", "ClayPot",      "Amphora",
                                     "Stones2PackA", "BambooGreen",  "PetrifiedWood"};
    // There are 18 kinds, so those with an index below 16 get the time to settle. BambooGreen and
    // PetrifiedWood are still on their way at the restart.
    constexpr size_t Sinking = std::size(kinds) - 2; // the player leaves while the last two are sinking
    AquariumCreationData data = tests::NewTankData(Game());
    // That is 110 by 40 by 60 cm, which has to offer free ground for all 18 pieces.
    data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(22, 8, 12); // in steps of 5 cm
    Aquarium& tank = tests::OwnTank(Game(), data);
    Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    // A high level and plenty of coins, so that neither can be the reason for a refused purchase.
    Game().Payout({Currencies::LevelInternalOnly, 99}, true, true);
    Game().Payout({Currencies::Coin, 100'000'000}, true, true);
    using enum Shoalcore::AquariumMode;
    // Must exist before the first purchase, as the checks below ask it for the message about full
    // ground.
    const tests::RecordingLog log;
    for (size_t i = 0; i < std::size(kinds); ++i) { // every second one is bought while the player edits decorations
        // Switches between the two modes before each purchase, so both ways of placing a new
        // decoration are used in the same tank.
        shown->SetMode(shown->Mode() == Playing ? EditDecoration : Playing);
        DecorationPrototype& wanted = *Game().Decorations().GetTheOnePrototype(Identifier(kinds[i]));
        ASSERT_TRUE(tank.BuyDecorationViaPrototype(wanted, nullptr).Value2()) << kinds[i];
        stage.Play(i < Sinking ? 5 : 0.3, 30);
        EXPECT_FALSE(log.Has("decoration.groundisfull")) << kinds[i];
    }
    // Kept by index. The comparison after the restart therefore also requires that the decorations
    // come back in the order in which they were bought.
    std::vector<platform::Vector3> places;
    for (const Shoalcore::IDecoration* const one : shown->decorations())
        places.push_back(Shoalcore::SolidBounds(*one).Center);
    stage.Career().Restart();
    const Shoalcore::IAquarium* const again = Visit(*Game().Aquariums().TheItems()[Game().Aquariums().Count() - 1]);
    ASSERT_TRUE(again);
    // Must stop the test on a mismatch, since the loop uses one index for the kinds, the old
    // places and the new bodies.
    ASSERT_EQ(again->decorations().size(), std::size(kinds));
    for (size_t i = 0; i < std::size(kinds); ++i) {
        const Shoalcore::IDecoration& one = *again->decorations()[i];
        const platform::Box now = Shoalcore::SolidBounds(one);
        const platform::Vector3 moved = now.Center - places[i];
        const auto& kind = dynamic_cast<GfxDecorationPrototype&>(
            *Game().Decorations().GetTheOnePrototype(Identifier(kinds[i]))->GfxOnlyUseIfReallyNeeded());
        const bool isUpright = kind.MetaData().placeUpright;
        // Pieces that had settled, and kinds that stand upright, may not move sideways. Others
        // that were still sinking may tumble a little, up to a quarter of their size.
        EXPECT_LT(std::hypot(moved.x, moved.z), isUpright || i < Sinking ? 0.01f : one.size() / 4) << kinds[i];
        // The height is compared only for pieces that had settled, because the last two had to
        // sink further.
        EXPECT_TRUE(i >= Sinking || std::fabs(moved.y) < 0.01f) << kinds[i];
        // The lowest point must be close to the gravel under the middle of the piece. One that lay
        // on another decoration would be higher.
        EXPECT_LT(now.Min().y, again->gravel()->GetHeightAtPosition(now.Center.x, now.Center.z) + 0.5f) << kinds[i];
        // The turned vertical axis keeps more than 0.99 of its height, which allows a tilt of
        // about 8 degrees at most.
        EXPECT_TRUE(!isUpright || (one.Rotation() * platform::AxisY).y > 0.99f) << kinds[i];
    }
}

TEST_F(ItemTwinTest, WhoFillsTheWholeGroundReadsSo) {
    Aquarium& tank = Furnish();
    Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    Game().Payout({Currencies::LevelInternalOnly, 99}, true, true);
    Game().Payout({Currencies::Coin, 100'000'000}, true, true);
    DecorationPrototype& barrel = *Game().Decorations().GetTheOnePrototype(Identifier("Barrel"));
    const tests::RecordingLog log;
    int bought = 0;
    // Buys until the message appears. The count isn't raised in the round that finds the message,
    // so bought is then the number of barrels. If the message never comes, the loop ends with 60,
    // and the check below fails.
    while (!log.Has("decoration.groundisfull") && ++bought < 60) {
        ASSERT_TRUE(tank.BuyDecorationViaPrototype(barrel, nullptr).Value2());
        stage.Play(2, 30);
    }
    // The message must not come while there is obviously room, so more than two barrels have to
    // fit.
    EXPECT_GT(bought, 2);
    EXPECT_LT(bought, 60);
    // This includes the barrel that found no free ground: it must still end up inside the tank.
    for (const Shoalcore::IDecoration* const one : shown->decorations())
        EXPECT_TRUE(shown->IsPositionInside(one->Position()));
}

// New decorations must land on bare ground beside the plants, not on the plants.
TEST_F(ItemTwinTest, NothingComesDownOnPlantsBesideBareGround) {
    AquariumCreationData data = tests::NewTankData(Game());
    // Small enough for six plants to take up a good part of the ground, but not so small that no
    // bare ground is left.
    data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(12, 8, 8);
    Aquarium& tank = tests::OwnTank(Game(), data);
    Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    Game().Payout({Currencies::LevelInternalOnly, 99}, true, true);
    Game().Payout({Currencies::Coin, 1'000'000}, true, true);
    // Each purchase is followed by enough time to come down, so the next one has to reckon with
    // its final place.
    const auto buy = [&](const char* kind) {
        DecorationPrototype& wanted = *Game().Decorations().GetTheOnePrototype(Identifier(kind));
        static_cast<void>(tank.BuyDecorationViaPrototype(wanted, nullptr));
        stage.Play(3, 30);
    };
    for (int i = 0; i < 6; ++i) buy("Anubias");
    for (const char* const kind : {"ClayPot", "StoneARound", "Barrel"}) {
        // Set again for each piece, so all three are placed under the same mode, whatever the
        // purchase before has changed.
        shown->SetMode(Shoalcore::AquariumMode::Playing);
        buy(kind);
        // The newest decoration is the last one in the list.
        const platform::Box place = Shoalcore::SolidBounds(*shown->decorations().back());
        // The position of the plant is moved to the height of the new piece's center. The test in
        // the box then depends on the ground plan alone, and a plant below the piece is found as
        // well.
        for (const Shoalcore::IDecoration* const one : shown->decorations())
            EXPECT_FALSE(one->IsPlant() && place.Contains({one->Position().x, place.Center.y, one->Position().z}))
                << kind;
    }
}

// While the player edits decorations, a new one is selected at once, so it must be in his view.
TEST_F(ItemTwinTest, WhatIsBoughtAppearsWhereThePlayerLooks) {
    Aquarium& tank = Furnish();
    Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    // Must be set before the first purchase, because the choice of the place depends on the mode.
    shown->SetMode(Shoalcore::AquariumMode::EditDecoration);
    const platform::Box water = shown->GetDimensionForAutoView(Shoalcore::CameraPositions::Front);
    auto& eye = platform::Create("Eye").Add<platform::Camera>();
    eye.SetAspect(1); // the view is less than the left half of the tank
    const float width = water.Size().x;
    // A quarter of the width left of the middle and half the width in front of it. For a tank 100
    // wide around 0, that is x = -25 and z = -50.
    eye.Owner().Transform().SetPosition(water.Center + platform::Vector3(-width / 4, 0, -width / 2));
    stage.Scene().Eye = &eye;
    DecorationPrototype& stone = *Game().Decorations().GetTheOnePrototype(Stone());
    Game().Payout({Currencies::Coin, 1000}, false, true);
    for (int i = 0; i < 5; ++i) {
        const auto bought = tank.BuyDecorationViaPrototype(stone, nullptr);
        ASSERT_TRUE(bought.Value2());
        // Short on purpose: the stone has a body by then but is still near the point where it
        // appeared.
        stage.Play(0.2, 30);
        auto& twin = dynamic_cast<GfxDecoration&>(*bought.Value2()->GfxOnlyUseIfReallyNeeded());
        ASSERT_TRUE(twin.shcDecoration());
        // Runs from 0 at the left edge of the view to 1 at the right one. A tenth on each side is
        // excluded, so a stone that is half cut off doesn't pass.
        const float x = eye.WorldToViewport(twin.shcDecoration()->Position()).x;
        EXPECT_TRUE(x > 0.1f && x < 0.9f) << x;
    }
    // The scene mustn't keep the pointer to this camera beyond the test.
    stage.Scene().Eye = nullptr;
}

// New decorations come into the tank one after the other, so the second one has no body yet when the player chooses it.
// It must be selected as soon as it has one.
TEST_F(ItemTwinTest, WhatIsChosenTooEarlyIsSelectedLater) {
    Aquarium& tank = Furnish();
    const Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    Game().Payout({Currencies::Coin, 1000}, false, true);
    DecorationPrototype& stone = *Game().Decorations().GetTheOnePrototype(Stone());
    // Keeps the tank busy, so the stone bought next has to wait for its body.
    static_cast<void>(tank.BuyDecorationViaPrototype(stone, nullptr));
    const std::shared_ptr<Decoration> second = tank.BuyDecorationViaPrototype(stone, nullptr).Value2();
    ASSERT_TRUE(second);
    auto& selection = stage.Career().UIContext().SessionManager()->UIData().EditDecorationMode().Selection();
    // The selection is offered for reading only, so the cast to the writable type is needed to
    // choose something as the player would. It holds a weak pointer and doesn't keep the
    // decoration alive.
    dynamic_cast<IWritableObservableObject<std::weak_ptr<Decoration>>&>(selection).Set(second);
    // Nothing can be selected yet, as there is no body. The wish must be remembered until the
    // stone has come in.
    EXPECT_FALSE(shown->selectedDecoration());
    stage.Play(1, 30);
    const auto& twin = dynamic_cast<GfxDecoration&>(*second->GfxOnlyUseIfReallyNeeded());
    ASSERT_TRUE(twin.shcDecoration());
    EXPECT_EQ(shown->selectedDecoration(), twin.shcDecoration());
}

// If the program ends while stones are sinking, they must go on sinking after the next start.
TEST_F(ItemTwinTest, StonesGoOnSinkingInTheNextGame) {
    ASSERT_TRUE(Visit(Furnish()));
    // Too short for the stones to reach the ground, so the game is saved with stones in the water.
    stage.Play(0.3, 30);
    stage.Career().Restart();
    Aquarium& again = *Game().Aquariums().TheItems()[Game().Aquariums().Count() - 1];
    const Shoalcore::IAquarium* const shown = Visit(again);
    ASSERT_TRUE(shown);
    stage.Play(12, 30);
    // The items of the game and the bodies in the tank are counted separately, because a stone
    // could be saved and still fail to appear.
    ASSERT_EQ(again.Decorations().Count(), 3);
    EXPECT_EQ(shown->decorations().size(), 3u);
    for (const auto& stone : again.Decorations().TheItems()) {
        auto& twin = dynamic_cast<GfxDecoration&>(*stone->GfxOnlyUseIfReallyNeeded());
        twin.WriteBack();
        // A stone that hung in the water or was taken for settled too early would show up here,
        // after the same time that new stones get.
        EXPECT_TRUE(twin.HasPlace());
        EXPECT_TRUE(shown->IsPositionInside(twin.shcDecoration()->Position()));
    }
}

TEST_F(ItemTwinTest, NothingIsLeftOfATankThatWasStillLoading) {
    // The second tank gets no decorations, so any that are found later must come from the first
    // one.
    Aquarium &left = Furnish(), &next = tests::OwnTank(Game());
    // Leaves after one to seven frames, so that the visit breaks off at different stages of
    // loading.
    for (int frames = 1; frames < 8; ++frames) {
        left.WorkOnContainer();
        for (int i = 0; i < frames; ++i) stage.Frame();
        ASSERT_TRUE(Visit(next));
        // Gives loads that weren't stopped the time to finish. Their decorations would then be
        // found in the world, even if they belonged to no tank.
        stage.Play(1, 20);
        EXPECT_EQ(platform::World::Now().FindAll<Shoalcore::IDecoration>().size(), 0u) << frames;
    }
}

// Files may be damaged, and memory may be short. The decoration must not be tried again in each frame, and must be
// where it was at the next visit.
TEST_F(ItemTwinTest, WhatCantBeLoadedComesAtTheNextVisit) {
    Aquarium &tank = Furnish(), &other = tests::OwnTank(Game());
    ASSERT_TRUE(Visit(tank));
    stage.Play(12, 30);
    const auto saved = [&] {
        std::vector<Bytes> data;
        for (const auto& stone : tank.Decorations().TheItems())
            data.push_back(stone->GfxOnlyUseIfReallyNeeded()->GetGfxData());
        return data;
    };
    // The tank must be closed before its data is damaged, so that the next visit has to build the
    // stones again.
    ASSERT_TRUE(Visit(other));
    const std::vector<Bytes> before = saved();
    auto& kind = const_cast<Shoalcore::DecoProceduralData&>(
        *platform::World::Now().Content().Find<Shoalcore::DecoProceduralData>(Stone().Id()));
    // Takes the real materials out and leaves an empty list behind, to which a name is added that
    // leads nowhere. The stones share this data, so all three fail.
    const auto sound = std::exchange(kind.materialDefinitionReferences, {});
    kind.materialDefinitionReferences.emplace_back("nothing");
    {
        const tests::RecordingLog log;
        ASSERT_TRUE(Visit(tank));
        stage.Play(2, 30);
        // Three stones with two attempts each make 6 messages. An attempt in each frame would give
        // far more during the time played.
        EXPECT_EQ(log.Count("can't be built"), 2 * 3) << "while the tank loads, and once more";
        // The stones have no bodies now, and their saved places must not be overwritten because of
        // that.
        EXPECT_TRUE(saved() == before);
        // Ends the visit before the materials are put back, so the stones get their next chance
        // through a new visit.
        ASSERT_TRUE(Visit(other));
    }
    kind.materialDefinitionReferences = sound;
    const Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->decorations().size(), 3u);
}

// If a decoration leaves the tank before it has loaded, nothing of it may appear there later.
TEST_F(ItemTwinTest, WhatLeavesWhileItLoadsIsGone) {
    Aquarium& tank = Furnish();
    Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    stage.Play(12, 30);
    auto& twin = dynamic_cast<GfxDecoration&>(*tank.Decorations().TheItems()[0]->GfxOnlyUseIfReallyNeeded());
    for (int i = 0; i < 3; ++i) {
        // The first call finds the stone still in the tank. Each round starts a load and gives it
        // up at once, so several abandoned loads are pending together.
        twin.Enter(*shown, {});
        twin.Leave();
    }
    stage.Play(0.5, 30);
    EXPECT_FALSE(twin.shcDecoration());
    // Only the two other stones may be left, however many of the loads finish.
    EXPECT_EQ(shown->decorations().size(), 2u);
    // Leaving removes the body but not the place, which is needed when the stone enters again.
    EXPECT_TRUE(twin.HasPlace());
}

TEST_F(ItemTwinTest, DamagedBlocksKeepWhatStandsBeforeTheFault) {
    Aquarium& tank = Furnish();
    Decoration& stone = *tank.Decorations().TheItems()[0];
    Shoalcore::ScatteredPersistData carpets;
    carpets["NobodyKnowsIt"].resize(3);
    // The version takes 2 bytes, position and rotation take 12 each, and the carpets follow. The
    // place is thus complete after 2 + 12 + 12 = 26 bytes, which is the number used throughout
    // this test.
    const Bytes whole = WriteTwinBytes([&](ValueWriter& writer) {
        writer.WriteUShortOrThrow(7); // the version doesn't matter
        writer.WriteVector3OrThrow({1, 2, 3});
        writer.WriteVector3OrThrow({0, 90, 0});
        WriteScattered(writer, carpets);
    });
    // Constructs a twin beside the stone's own one. The second block, for the variant, stays
    // empty.
    const auto read = [&](std::span<const uint8_t> data) {
        return std::make_unique<GfxDecoration>(Parameters(), stone, data, std::span<const uint8_t>());
    };
    // The first two bytes are left out of the comparison, since the twin writes its own version
    // and not the 7 it has read.
    const Bytes again = read(whole)->GetGfxData();
    // Carpets of unknown kinds are kept, too.
    EXPECT_EQ(Bytes(again.begin() + 2, again.end()), Bytes(whole.begin() + 2, whole.end()));
    // 26 bytes hold just the place, and one byte less cuts into the rotation. A place that was
    // read in part must not count.
    EXPECT_TRUE(read(std::span(whole).first(26))->HasPlace());
    EXPECT_FALSE(read(std::span(whole).first(25))->HasPlace());
    // A twin without data still writes a full block: the 26 bytes and 4 more for carpets that
    // don't exist.
    EXPECT_EQ(read({})->GetGfxData().size(), 30u);

    // The fixed seed makes a failure repeatable, and the number in the message tells which round
    // it was.
    platform::Random chance(5);
    for (int i = 0; i < 10000; ++i) {
        Bytes mutated = whole;
        // Makes one to three changes, all behind the first 26 bytes, so the place itself stays
        // intact and must be found each time.
        for (int changes = 1 + chance.Below(3); changes > 0; --changes)
            mutated[static_cast<size_t>(26 + chance.Below(static_cast<int>(whole.size()) - 26))] =
                static_cast<uint8_t>(chance.Below(256));
        // Cuts the block to a random length between 26 and its full size. The lengths inside the
        // carpets may then promise more than there is.
        mutated.resize(static_cast<size_t>(26 + chance.Below(static_cast<int>(whole.size()) - 25)));
        ASSERT_TRUE(read(mutated)->HasPlace()) << i;
    }
}

TEST_F(ItemTwinTest, VariantsStepAndComeBack) {
    // Five variants with the last one chosen, a single variant, and, with -1, a kind that grows a
    // new shape for each number.
    GfxDecorationVariantInformation five({5, true}, 4), one({1, false}, 0), grown({-1, false}, 99999);
    EXPECT_TRUE(five.SetNextVariant());
    // The last of five is followed by the first, and a step back from the first leads to the last
    // again.
    EXPECT_EQ(five.Seed(), 0);
    EXPECT_TRUE(five.SetPreviousVariant());
    EXPECT_EQ(five.Seed(), 4);
    // With a single variant there is nothing to step to. The call must say so, and no bytes may be
    // left to save.
    EXPECT_FALSE(one.SetNextVariant());
    EXPECT_TRUE(one.GetGfxData().empty());
    EXPECT_TRUE(grown.SetNextVariant());
    EXPECT_EQ(grown.Seed(), 100000);
    // The saved bytes alone must restore the number, in an object that started without one.
    EXPECT_EQ(GfxDecorationVariantInformation({-1, false}, grown.GetGfxData()).Seed(), 100000);
    // The seed is limited to the number of variants.
    EXPECT_EQ(GfxDecorationVariantInformation({5, false}, grown.GetGfxData()).Seed(), 4);
}

// The new variant must replace the old one at the same place, and have the size that was chosen while it loaded.
TEST_F(ItemTwinTest, AShownStoneChangesItsVariant) {
    Aquarium& tank = Furnish();
    Shoalcore::IAquarium* const shown = Visit(tank);
    ASSERT_TRUE(shown);
    stage.Play(12, 30);
    auto& twin = dynamic_cast<GfxDecoration&>(*tank.Decorations().TheItems()[0]->GfxOnlyUseIfReallyNeeded());
    const platform::Vector3 place = twin.shcDecoration()->Position();
    // Starts the load of the new body. The old one stays in the tank until then, which the next
    // check confirms by the load that is still open.
    ASSERT_TRUE(twin.VariantInformation().SetNextVariant());
    EXPECT_EQ(shown->Loads().Count(), 1) << "else what lies on it would fall";
    // Changes the size while the new body is on its way. A body built with the size from the start
    // of the load would be wrong.
    static_cast<void>(tank.Decorations().TheItems()[0]->IncreaseVirtualSize());
    stage.Play(1, 30);
    EXPECT_EQ(shown->Loads().Count(), 0);
    ASSERT_TRUE(twin.shcDecoration());
    EXPECT_EQ(twin.shcDecoration()->size(), twin.SizeInCentimetres());
    // Still three: a fourth would mean that the old body stayed beside the new one.
    EXPECT_EQ(shown->decorations().size(), 3u);
    EXPECT_LT((twin.shcDecoration()->Position() - place).Length(), 0.01f);
}

} // namespace
