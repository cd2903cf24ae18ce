/*
 * Builds the shown tank from the logic's aquarium and carries the engine's state back for saving.
 * While a tank loads, the Init methods let the twins of the aquarium's items enter it; decorations
 * that have no place yet wait until LoadingDidFinish. PlaceNextDecoration then adds them one by
 * one, each finished load starting the next. The flags isLoaded_ and isPlacing_ and the set
 * unplaceable_ steer this chain, and SetConnected resets them whenever the tank changes. When the
 * player leaves, the twins are updated and the tank's picture is taken, at once or later.
 */
#include "gfx/containers/GfxAquarium.h"

#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ILogicAquarium.h"
#include "contracts/containers/ILogicMissionContainers.h"
#include "contracts/furnishings/GravelTypes.h"
#include "contracts/furnishings/ILogicBackground.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/furnishings/ILogicGravel.h"
#include "contracts/furnishings/ILogicLight.h"
#include "contracts/furnishings/ILogicScattered.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "core/callbacks/Guard.h"
#include "engine/base/EngineObjects.h"
#include "engine/connector/LightData.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/TwinOf.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"

namespace kt7 {

using namespace Shoalcore;

namespace {

// Written at the head of the saved data. Read skips the number, so a change of the format needs
// both a new version here and a branch there.
constexpr uint16_t Version = 2;
constexpr GlobalLight DarkRoom{0.25f, {1, 1, 1, 1}}; // light of a tank without a lamp

// AsRect() gives null for a size that isn't rectangular, and the height is then 0. The constructor
// calls this once, so MaxPlantHeight() keeps that value for the life of the object.
float PlantHeightIn(ILogicAquarium& aquarium) {
    const IRectContainerSize* const size = aquarium.ContainerSize().AsRect();
    return size ? size->YInCentimetres() : 0;
}

// Gives null for an empty list. Further entries are ignored: of two lights in the list, only the
// first lights the tank.
template <class TList>
auto* FirstIn(TList& list) {
    return list.Count() > 0 ? list.Item(0) : nullptr;
}

} // namespace

GfxAquarium::SavedData GfxAquarium::SavedData::Read(std::span<const uint8_t> data) {
    SavedData saved;
    ReadTwinBytes(data, [&](ValueReader& reader) {
        reader.ReadUShortOrThrow(); // versions 1 and 2 have the same format
        // Filled separately and copied to `saved` only after the last field, so a read that throws
        // halfway leaves the defaults: no gallery and no picture name.
        SavedData read;
        read.IsGallery = reader.ReadBoolOrThrow();
        // The name is present only if the flag before it is true, as Write stores it. Reading it
        // in other cases would run past the data of an ordinary tank.
        if (read.IsGallery) read.GalleryPicture = reader.ReadStringOrThrow();
        saved = read;
    });
    return saved;
}

Bytes GfxAquarium::SavedData::Write() const {
    return WriteTwinBytes([this](ValueWriter& writer) {
        writer.WriteUShortOrThrow(Version);
        writer.WriteBoolOrThrow(IsGallery);
        if (IsGallery) writer.WriteStringOrThrow(GalleryPicture);
    });
}

GfxAquarium::GfxAquarium(GfxParameters& parameters, ILogicAquarium& logicAquarium, std::span<const uint8_t> data)
    : GfxTank(parameters, logicAquarium),
      logicAquarium_(logicAquarium),
      saved_(SavedData::Read(data)),
      maxPlantHeight_(PlantHeightIn(logicAquarium)),
      thumbnailId_("tmb_aqua" + logicAquarium.Id().Id()) {
    // Hands out a reference to this object, so it comes after all members have been initialised.
    SetSceneTwin(*this);
}

GfxAquarium::~GfxAquarium() {
    // Done here, while the object is still a whole GfxAquarium: virtual calls from the base
    // class's destructor would no longer reach the overrides of this class.
    LeaveScene();
    // A picture that was taken but not yet used belongs to this object, so nobody else would free
    // it.
    DestroyEngineObject(newThumbnail_.Get());
}

Bytes GfxAquarium::GetGfxData() { return saved_.Write(); }

// A copy is an ordinary tank, even if the original belongs to the gallery.
Bytes GfxAquarium::AdjustOrReplaceGfxDataWhenCloning(const SharedBytes&) { return SavedData().Write(); }

// The Holds methods ask the logic's lists, not the engine's tank, so an item counts as held even
// before it is shown.
bool GfxAquarium::Holds(const ILogicDecoration& item) const { return logicAquarium_.Decorations().Contains(&item); }
bool GfxAquarium::Holds(const ILogicBackground& item) const { return logicAquarium_.Backgrounds().Contains(&item); }
bool GfxAquarium::Holds(const ILogicGravel& item) const { return logicAquarium_.Gravels().Contains(&item); }
bool GfxAquarium::Holds(const ILogicLight& item) const { return logicAquarium_.Lights().Contains(&item); }
bool GfxAquarium::Holds(const ILogicScattered& item) const { return logicAquarium_.Scattereds().Contains(&item); }

IShownBackground* GfxAquarium::BackgroundTwin() const {
    return TwinOf<IShownBackground>(FirstIn(logicAquarium_.Backgrounds()));
}
IShownLight* GfxAquarium::LightTwin() const { return TwinOf<IShownLight>(FirstIn(logicAquarium_.Lights())); }

void GfxAquarium::SetConnected(IAquarium* aquarium) {
    GfxTank::SetConnected(aquarium);
    if (!aquarium) // frees the player's background picture, which can be large
        if (auto* const film = ExistingTwinOf<IShownBackground>(FirstIn(logicAquarium_.Backgrounds()))) film->Leave();
    // Loading state belongs to one tank. Clearing it keeps PlaceNextDecoration idle until the next
    // LoadingDidFinish, and gives decorations that found no place in the old tank another try.
    isLoaded_ = isPlacing_ = false;
    unplaceable_.clear();
    for (const auto& mark : std::exchange(markers_, {})) // the tank has destroyed those that had loaded
        if (mark) DestroyEngineObject(&mark->sceneObject());
}

// Prefers the kind of the aquarium's first scattered item. Without one, it takes the first kind in
// drawing order, or null if there are no kinds.
const ScatteredData* GfxAquarium::DefaultScatteredData() const {
    ILogicScattered* const brush = FirstIn(logicAquarium_.Scattereds());
    ILogicScatteredPrototype* const kind = brush ? brush->GetPrototype().Get() : nullptr;
    if (kind) return GetScatteredData(kind->Id().Id());
    const auto kinds = ScatteredDataDrawOrder();
    return kinds.empty() ? nullptr : kinds.front();
}

IGravel* GfxAquarium::InitGravel(PendingLoads& loads) {
    IGravel* gravel = nullptr;
    Guarded("gravel", [&] {
        if (auto* const twin = TwinOf<IShownGravel>(FirstIn(logicAquarium_.Gravels())))
            gravel = twin->Enter(*Tank(), loads.Begin());
    });
    return gravel;
}

void GfxAquarium::InitDecorations(PendingLoads& loads) {
    for (ILogicDecoration* const decoration : logicAquarium_.Decorations().Items())
        Guarded("a decoration", [&] {
            auto* const twin = TwinOf<IShownDecoration>(decoration);
            // The order of the conditions matters: loads.Begin() runs only for a decoration that
            // has a place and so really enters. One without a place is left to
            // PlaceNextDecoration, while a refused one is noted so that it isn't tried again in
            // this tank.
            if (twin && twin->HasPlace() && twin->Enter(*Tank(), loads.Begin()) == EnterResults::Refused)
                unplaceable_.insert(decoration);
        });
    InitMarkers(loads);
}

// In an aquascape mission: shows the player where rocks, wood and the like belong.
void GfxAquarium::InitMarkers(PendingLoads& loads) {
    if (!IGfxGameExtensions::IsAquascapeMission(logicAquarium_.UseCase())) return;
    auto* const mission = dynamic_cast<ILogicMissionAquariumAquascape*>(&logicAquarium_);
    ILogicAquarium* const target = mission ? mission->TargetAquarium() : nullptr;
    if (!target) return;
    for (ILogicDecoration* const decoration : target->Decorations().Items()) {
        using Types = ILogicDecorationPrototypeTypes;
        const Types type = decoration->Prototype()->DecorationType();
        // Only solid pieces get a mark. A target with 3 rocks, 5 plants and 1 coral yields at most
        // 3 marks.
        if (type == Types::Unknown || type == Types::Plant || type == Types::Coral ||
            DecorationLibrary::IsBubble(decoration->Prototype()->Id().Id()))
            continue;
        Guarded("a mark of the target", [&] {
            auto* const twin = TwinOf<IShownDecoration>(decoration);
            // Kept so that LoadingDidFinish can turn them into mission markers and SetConnected
            // can destroy them.
            if (IDecoration* const mark = twin ? twin->EnterAsMarker(*Tank(), loads.Begin()) : nullptr)
                markers_.emplace_back(mark);
        });
    }
}

IBackground3D* GfxAquarium::InitBackground3D(PendingLoads& loads) {
    IBackground3D* wall = nullptr;
    Guarded("a background", [&] {
        IShownBackground* const twin = BackgroundTwin();
        // Only walls are handled here; InitBackground2D takes the flat pictures. The two tests on
        // IsWall() must stay opposite, or a background would enter twice or not at all.
        if (twin && twin->IsWall()) wall = twin->Enter(*Tank(), loads.Begin());
    });
    return wall;
}

void GfxAquarium::InitBackground2D() {
    Guarded("a background", [&] {
        IShownBackground* const twin = BackgroundTwin();
        if (!twin || twin->IsWall()) return; // walls add a black background themselves
        twin->Enter(*Tank(), {});
        if (const BackgroundData* const film = twin->FlatData()) Parameters().Scene().SetBackground(*Tank(), *film);
    });
}

GlobalLight GfxAquarium::GetGlobalLightData() const {
    // Stays in force unless a lamp's twin supplies light data, so a tank without a lamp gets an
    // intensity of 0.25.
    GlobalLight light = DarkRoom;
    Guarded("a light", [&] {
        IShownLight* const twin = LightTwin();
        if (!twin) return;
        twin->Enter(*Tank());
        if (const LightData* const data = twin->LightData()) light = {data->lightIntensity, data->lightColor};
    });
    return light;
}

void GfxAquarium::LoadingDidFinish() {
    GfxTank::LoadingDidFinish();
    if (!Tank()) return; // another scene has been requested meanwhile
    // Must be set before PlaceNextDecoration, which returns at once without it.
    isLoaded_ = true;
    for (const auto& mark : markers_)
        if (mark) mark->SetAsMissionMarker();
    PlaceNextDecoration();
    RememberFirstLook();
}

// Places the next decoration that isn't in the shown tank yet: one at a time, so that each finds a free place.
void GfxAquarium::PlaceNextDecoration() {
    // New decorations in the list also lead here. If one is still being placed, nothing is lost:
    // its callback scans the whole list again and finds the newcomer.
    if (!Tank() || !isLoaded_ || isPlacing_) return;
    for (ILogicDecoration* const decoration : logicAquarium_.Decorations().Items()) {
        if (unplaceable_.contains(decoration)) continue;
        const auto* const known = ExistingTwinOf<IShownDecoration>(decoration);
        if (known && known->IsIn(*Tank())) continue;
        // Noted before loading starts, so that a decoration that fails to load is skipped from
        // then on; otherwise the callback would pick the same one again without end. Example: A is
        // in the tank, B failed earlier and C is new. The scan skips A and B and places C; the
        // callback scans again, finds nothing left and stops.
        unplaceable_.insert(decoration); // removed again when it has loaded
        isPlacing_ = true;
        LoadTicket ticket(Fn(this, [this, decoration](IAquariumItem* item) {
            // Cleared first, since PlaceNextDecoration below would otherwise return at once and
            // the chain would end.
            isPlacing_ = false;
            if (item) unplaceable_.erase(decoration);
            PlaceNextDecoration();
        }));
        Guarded("a decoration", [&] {
            if (auto* const twin = TwinOf<IShownDecoration>(decoration)) twin->Enter(*Tank(), std::move(ticket));
        });
        return; // the ticket's callback places the next one
    }
}

// Stores what only the engine knows, such as positions, in the twins of the items, for the next save.
void GfxAquarium::WriteBack() {
    const auto write = [](auto* twin) {
        // Items without a twin are skipped, and each item is guarded on its own.
        if (twin) Guarded("the state of an item", [twin] { twin->WriteBack(); });
    };
    write(ExistingTwinOf<IShownGravel>(FirstIn(logicAquarium_.Gravels())));
    write(ExistingTwinOf<IShownBackground>(FirstIn(logicAquarium_.Backgrounds())));
    for (ILogicDecoration* const decoration : logicAquarium_.Decorations().Items())
        write(ExistingTwinOf<IShownDecoration>(decoration));
}

// If the game ends, takes the tank's picture at once. If the player only goes to another container, that is done later,
// behind the loading circle, since it is slow. Later calls, such as that of the game's destruction, take no second one.
void GfxAquarium::StopWorkingOnContainerOrPlayingGame() {
    ILogicGame* const game = Parameters().LogicGame();
    // Read before the next line overwrites isLeft_. Example: the tank is worked on, but the game
    // no longer names a container. isLeft_ becomes true and no picture is taken. A second call,
    // with the tank no longer worked on, finds isLeft_ true, clears it and takes the picture. A
    // third finds both false and takes none.
    const bool isDue = IsWorkedOn() || isLeft_;
    isLeft_ = IsWorkedOn() && game && !game->ContainerWorkingOn();
    if (isDue && !isLeft_) RememberLook();
    GfxTank::StopWorkingOnContainerOrPlayingGame();
    WriteBack();
}

void GfxAquarium::SaveBeforeDestructionOfAllGraphics() {
    // The postponed picture is taken now, while the tank still exists. Clearing the flag in the
    // same step keeps a later StopWorkingOnContainerOrPlayingGame from taking it again.
    if (std::exchange(isLeft_, false)) RememberLook();
    WriteBack();
}

} // namespace kt7
