#include "FurnishedTanks.h"

#include "contracts/containers/AquariumTypes.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IDecoration.h"
#include "engine/contract/IGravel.h"
#include "engine/contract/Single.h"
#include "engine/tank/layout/AquariumComparator.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/modes/GameReal.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/decorations/GfxDecoration.h"
#include "platform/scene/SceneObject.h"

#include <cmath>

namespace authored {

using namespace kt7;
using platform::Vector3;
using Types = ILogicAquariumPrototypeAquariumTypes;

// Lengths in cm from the middle of the floor, z to the back.
struct Thing {
    const char* Kind;
    float Size;
    int32_t Variant;
    float X, Z;
    float Turn = 0;    // degrees
    float Height = -1; // below 0: it lies or stands on the ground
};
struct TankLayout {
    Types Type;
    SimpleContainerSizeStructBased Size;
    const char* Film; // behind the back pane
    std::vector<Thing> Things;
};

const TankLayout FirstTank{Types::RectTutorial,
                           SimpleContainerSizeStructBased::CreateRect(10, 8, 8),
                           "gradientMist",
                           {{"Vallisneria", 27, 5, -19, 14},
                            {"Vallisneria", 23, 6, -12, 15},
                            {"AmazonSword", 13, 2, -18, 4},
                            {"StoneARound", 6, 3, -11, 3}}};

const TankLayout DriftwoodGarden{Types::Rect,
                                 SimpleContainerSizeStructBased::CreateRect(12, 7, 7),
                                 "gradientMist",
                                 {{"WoodB", 28, 14, -7, 2, 25, 12},
                                  {"StoneARound", 9, 2, -15, -5},
                                  {"StoneARound", 7, 5, 16, -2},
                                  {"AmazonSword", 17, 2, 20, 9},
                                  {"Vallisneria", 25, 6, -22, 13}}};

namespace {

AquariumCreationData DataOf(GameReal& game, const TankLayout& layout) {
    // The first tank's own kind would answer with what was written last.
    AquariumCreationData data =
        game.Aquariums().GetTheOnePrototype(Types::Rect)->GetDefaultCreationParameters(Identifier::None).CreationData;
    data.Prototype = Aquariums::GetTheOnePrototypeId(layout.Type);
    data.ContainerSize = layout.Size;
    data.Backgrounds.resize(1);
    data.Backgrounds[0].Prototype = Identifier(layout.Film);
    for (const Thing& thing : layout.Things) {
        DecorationPrototype& kind = *game.Decorations().GetTheOnePrototype(Identifier(thing.Kind));
        const FloatRange sizes = kind.GetRealSizeRangeInCentimetres();
        DecorationCreationData made;
        made.Prototype = kind.Id();
        made.VirtualSizeBetween0And1 = std::clamp((thing.Size - sizes.Min()) / sizes.Difference(), 0.0f, 1.0f);
        const VariantRange variants =
            dynamic_cast<GfxDecorationPrototype&>(*kind.GfxOnlyUseIfReallyNeeded()).Variants();
        made.GfxVariantData = Share(GfxDecorationVariantInformation(variants, thing.Variant).GetGfxData());
        made.GfxData = Share(WriteTwinBytes([&](ValueWriter& writer) {
            writer.WriteUShortOrThrow(1);
            writer.WriteVector3OrThrow({thing.X, 0, thing.Z});
            writer.WriteVector3OrThrow({0, thing.Turn, 0});
            writer.WriteIntOrThrow(0); // no carpets
        }));
        data.Decorations.push_back(std::move(made));
    }
    return data;
}

// Each in its turn, while the others are out of the way.
void PutDown(Shoalcore::IAquarium& tank, Aquarium& aquarium, const TankLayout& layout) {
    std::vector<Shoalcore::IDecoration*> bodies;
    for (const auto& decoration : aquarium.Decorations().TheItems())
        bodies.push_back(dynamic_cast<GfxDecoration&>(*decoration->GfxOnlyUseIfReallyNeeded()).shcDecoration());
    for (Shoalcore::IDecoration* const body : bodies)
        body->SetValidPositionAndRotation(body->Position() + Vector3(0, 1000, 0), body->Rotation());
    for (size_t i = 0; i < bodies.size(); ++i) {
        const Thing& thing = layout.Things[i];
        const float ground = tank.gravel()->GetHeightAtPosition(thing.X, thing.Z);
        const float height = thing.Height >= 0 ? thing.Height : bodies[i]->IsPlant() ? 0 : thing.Size;
        bodies[i]->SetValidPositionAndRotation({thing.X, ground + height, thing.Z}, bodies[i]->Rotation());
        if (thing.Height >= 0) continue;
        bodies[i]->UnfixPosition();
        bodies[i]->FindPlaceAndFixPosition();
        bodies[i]->PlaceRoots();
    }
}

} // namespace

platform::Routine Furnish(GameReal& game, const TankLayout& layout, std::function<void(const MadeTank&)> done) {
    const std::shared_ptr<Aquarium> aquarium = AquariumCreationParameters(DataOf(game, layout)).Create(game);
    game.Aquariums().Items().Restore(aquarium);
    aquarium->WorkOnContainer();
    auto& twin = dynamic_cast<GfxAquarium&>(*aquarium->GfxOnlyUseIfReallyNeeded());
    while (!twin.Tank() || !twin.Tank()->FinishedLoading()) co_await platform::NextFrame();
    for (int i = 0; i < 30; ++i) co_await platform::NextFrame();
    PutDown(*twin.Tank(), *aquarium, layout);
    for (int i = 0; i < 30; ++i) co_await platform::NextFrame();

    MadeTank made{.Aquarium = aquarium, .Comparison = {}, .Sketch = {}};
    const auto* const connector = Shoalcore::Single<Shoalcore::ConnectorManagerKT7>();
    if (const auto sampled = Shoalcore::SampleCurrentAquarium())
        made.Comparison = connector->SerializeRectAquariumComparatorData(*sampled);
    const Vector3 size = twin.Tank()->bounds().Size();
    made.Sketch = twin.Parameters().Scene().TakeSketch({1024, static_cast<int>(std::lrint(1024 * size.z / size.x))});
    done(made);
}

} // namespace authored
