/*
 * Shows parts of the real game in pictures: stickers on fish, the ages of a fish, and newly bought
 * decorations. Each builder begins a `ShownCareer`, fills the data of a new tank, and visits it to
 * get a running `Aquarium`. Creatures are then reached by their index through `TwinAt` and stopped
 * by `Hold`, so that they stand where the picture needs them. The sticker scene adds a second
 * camera, whose objects are kept apart from the tank by `OverlayLayer`.
 */
#include "contracts/creatures/ILogicSticker.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/pictures/IDynamicThumbnail.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "engine/base/EngineLayers.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/creatures/Creature.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/items/Stickers.h"
#include "game/modes/GameReal.h"
#include "gfx/items/creatures/GfxCreature.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "scenes/ChosenKinds.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/gfx/ShownCareer.h"
#include "support/game/OwnedTank.h"

#include <vector>

namespace scenes {

using namespace platform;
using namespace kt7;

namespace {

// Shared by the panes and the mask of their camera. It must stay below 32, as it is used to shift
// a 32-bit one.
constexpr int OverlayLayer = 30;

// The scenes count on creatures keeping the order in which they stand in the creation data. A twin
// of another type makes the cast throw.
GfxCreature& TwinAt(Aquarium& aquarium, size_t index) {
    return dynamic_cast<GfxCreature&>(*aquarium.Creatures().TheItems()[index]->GfxOnlyUseIfReallyNeeded());
}

// Stops a creature with its middle at `center`, seen from its left side.
void Hold(GfxCreature& twin, Vector3 center) {
    Shoalcore::ICreature& body = *twin.shcCreature();
    // Turned first, because the middle depends on the rotation and is read in the next line.
    body.MoveRotation(FromEuler(0, 0, 0));
    // Moves the root by what the middle is off. On one axis, with the root at 2, the middle at 3
    // and `center` at 9, the root goes to 8.
    body.MovePosition(body.myTransform().Position() + center - body.centerPosition());
    // Paused last, so that the creature does not swim away from the place just given to it.
    body.Pause(true);
}

CreatureCreationData OfAge(GameReal& game, const char* kind, MaturityStates maturity, float size) {
    CreatureCreationData data = tests::CreatureData(game, kind, maturity);
    data.VirtualSizeBetween0And1 = size;
    return data;
}

// Shows a live picture in front of the scene.
class Pane final : public IDynamicThumbnailIApplier {
public:
    // The material is shared with the block that shows it, so a texture set here later appears
    // there at once.
    explicit Pane(Ref<Material> material) : material_(std::move(material)) {}
    void Apply(Texture* textureOrNone) override { material_->Set("_MainTex", Ref<Texture>(textureOrNone)); }
    void Free() override {}

private:
    Ref<Material> material_;
};

class Panes : public Component {
public:
    // Keeps the panes alive as long as their object, since the views go on using them after the
    // builder has returned. Through the pointers their addresses stay the same when the list
    // grows.
    std::vector<std::unique_ptr<Pane>> All;
};

void LookAtPanes() {
    Camera& over = Look({0, 0, -10}, {});
    over.SetOrthographic(true);
    over.SetHalfHeight(5);
    // Clears depth but not colour, so the panes are drawn over the picture of the tank instead of
    // replacing it.
    over.SetClear(ClearMode::Depth);
    over.SetDepth(50);
    over.SetCullingMask(1u << OverlayLayer);
}

MoveSpecificationOnePointerDown FingerAt(Vector2 relative) {
    OneDownMovementInfoWithDelta finger{};
    // The finger is on a screen of 100 by 100, so 0.35 becomes 35. All other values stay zero.
    finger.ScreenPositionNow = relative * 100;
    return {{0, 0, 100, 100}, finger};
}

// At the top is the view in which the player places stickers, at the bottom the fish that wear them.
void BuildStickers() {
    ShownCareer& career = ShownCareer::Begin();
    AquariumCreationData data = tests::NewTankData(career.Game());
    constexpr const char* kinds[] = {"WhiteCloudMinnow", "NeonDamsel", "DemansonsCichlid"};
    for (const char* const kind : kinds)
        data.Creatures.push_back(tests::CreatureData(career.Game(), kind, MaturityStates::Adult));
    Aquarium& aquarium = career.Visit(data);

    LookAtPanes();
    Panes& panes = Create("Panes").Add<Panes>();
    const auto sticker = [&](const char* key) {
        Stickers& all = career.Game().Stickers();
        return &all.GetTheOnePrototype(Identifier(key), all.GetTheOnePack(ILogicStickerPackPacks::DefaultNone));
    };
    for (size_t i = 0; i < std::size(kinds); ++i) {
        GfxCreature& fish = TwinAt(aquarium, i);
        auto& view = dynamic_cast<IDynamicThumbnailPlaceStickers&>(
            *fish.GetDynamicThumbnail(GetDynamicThumbnailUseCases::PlaceStickers));
        const Ref<Material> shown = Paint(White, "Unlit");
        // Gives -1, 0 and 1. Views are 4.8 apart and 4.4 wide, which leaves gaps of 0.4, and the
        // fish below are spread by 9.5.
        const float across = static_cast<float>(i) - 1;
        Put("Placing view", Block({4.4f, 4.4f, 0.01f}), shown, {across * 4.8f, 2.7f, 0}).SetLayer(OverlayLayer);
        panes.All.push_back(std::make_unique<Pane>(shown));
        // The view gets its pane before any sticker is handled, so that its picture has a place to
        // go.
        view.Use(*panes.All.back());
        view.SetPrototype(sticker("1"));
        view.Zoom(ZoomSpecificationFrom0To1(0.2f));
        view.Move(FingerAt({0.35f, 0.5f}));
        // Takes over the placement as the view holds it now. This must come before the next
        // prototype is set, else the first sticker would be lost.
        static_cast<void>(fish.PersonalizationInformation().PlaceSticker(view.GetPlacementData().get()));
        view.SetPrototype(sticker("4"));
        view.Rotate(RotateSpecificationContinuouslyCalled(0.5f, RotateSpecificationContinuouslyCalledAxes::Any));
        view.Move(FingerAt({0.6f, 0.55f}));
        static_cast<void>(fish.PersonalizationInformation().PlaceSticker(view.GetPlacementData().get()));
        // Held last, with the same `across`, so that each fish is below its own view.
        Hold(fish, {across * 9.5f, -3, -7});
    }
}

// From left to right: in the egg, just hatched, half grown, adult.
void BuildGrowing() {
    ShownCareer& career = ShownCareer::Begin();
    GameReal& game = career.Game();
    AquariumCreationData data = tests::NewTankData(game);
    const std::vector<std::string>& chosen = ChosenKinds().Names;
    // Points into the list of chosen names, which must not change while the data is made.
    const char* const kind = chosen.empty() ? "DemansonsCichlid" : chosen.front().c_str();
    // The order fixes the indices used below: 0 is the egg, 1 to 3 are the hatched ones by age.
    data.Creatures = {OfAge(game, kind, MaturityStates::Egg, 0), OfAge(game, kind, MaturityStates::Juvenile, 0),
                      OfAge(game, kind, MaturityStates::Juvenile, 0.5f), OfAge(game, kind, MaturityStates::Adult, 1)};
    Aquarium& aquarium = career.Visit(data);
    Shoalcore::Single<Shoalcore::ConnectorManagerKT7>()->PlaceAllActiveEggs(); // else only nurseries do this
    // Searched only after the eggs have been placed. The tank holds one egg, so the first one
    // found is the right one.
    auto* const egg = World::Now().FindFirst<Shoalcore::ICreatureEgg>();
    egg->Pause(true);
    egg->sceneObject().Transform().SetPosition({-11, 0, -6});
    Hold(TwinAt(aquarium, 1), {-6, 0, -6});
    Hold(TwinAt(aquarium, 2), {0.5f, 0, -6});
    Hold(TwinAt(aquarium, 3), {9, 0, -6});
    career.Play(1, 20);
}

// Six new items, bought one after the other. Each must have sunk and come to rest, and plants must have taken root
// between them.
void BuildNewStones() {
    ShownCareer& career = ShownCareer::Begin();
    // Paid before the first purchase, so that no item fails for lack of coins.
    career.Game().Payout({Currencies::Coin, 1'000'000}, true, true);
    Aquarium& aquarium = career.Visit(tests::NewTankData(career.Game()));
    for (const char* const kind : {"Vallisneria", "StoneARound", "StoneBGrey", "WoodA", "Anubias", "StoneJGreyBrown"}) {
        static_cast<void>(aquarium.BuyDecorationViaPrototype(
            *career.Game().Decorations().GetTheOnePrototype(Identifier(kind)), nullptr));
        // Time passes after each purchase, not once at the end, so that the next item meets a
        // ground on which the earlier ones already lie.
        career.Play(9, 20);
    }
}

} // namespace

std::span<const TestScene> CareerScenes() {
    // Static, as the span that is returned refers to these entries.
    static constexpr TestScene scenes[] = {
        {"Stickers", "Above in the placing view, below in the water: same place, size and turn, bent with the body",
         BuildStickers, 3, 960, 640, false},
        {"Growing", "The young one in its egg, hatched, half grown, adult", BuildGrowing, 3, 960, 540, false},
        {"NewStones", "Six new things at rest on the ground: none hovers, sticks in another, or grows on a stone",
         BuildNewStones, 3, 960, 540, false},
    };
    return scenes;
}

} // namespace scenes
