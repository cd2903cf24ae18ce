/*
 * Makes the item kinds and the twins that tie a logic item to its body in an engine tank. Each
 * Create function of PlainItems first reports its name to the listener, then builds its object, in
 * several cases from the engine's libraries. A creature or decoration twin starts without a body:
 * Enter has the engine create one, Leave takes it out again, and the destructor calls Leave.
 * Backgrounds and gravel hand the new body to the caller and keep no pointer to it, while lights
 * only supply their record. Creature and decoration twins share the listener of the PlainItems
 * that made them, so they must not outlive it.
 */
#include "support/gfx/PlainItems.h"

#include "contracts/creatures/ILogicCreature.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/furnishings/ILogicBackground.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/furnishings/ILogicGravel.h"
#include "contracts/furnishings/ILogicLight.h"
#include "contracts/furnishings/ILogicScattered.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/observables/IObservableObject.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/connector/LightData.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/game/IConnectorGravel.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/GravelData.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "game/headless/GfxCreatureDummy.h"
#include "game/headless/GfxCreaturePrototypeDummies.h"
#include "game/headless/GfxItemDummies.h"
#include "game/headless/GfxItemPrototypeDummies.h"
#include "gfx/containers/ITankTwin.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/ShownItems.h"
#include "platform/content/Content.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace tests {

using namespace kt7;
using Shoalcore::LoadTicket;
using Shoalcore::Single;

namespace {

// Looks the record up in the content of the current world, so a world must be running. The caller
// gets a plain pointer and does not own the record.
template <class T>
const T* RecordOf(const Identifier& id) {
    return platform::World::Now().Content().Find<T>(id.Id());
}

// Null if there is no fish library, so callers test the result before they use it. The twin of a
// creature keeps the shared pointer and with it the species.
std::shared_ptr<Shoalcore::FishData> SpeciesOf(const Identifier& id) {
    auto* const library = Single<Shoalcore::FishLibrary>();
    return library ? library->GetFishData(id.Id()) : nullptr;
}

// Reduces a set of flags to a single type. The first match in the table wins, so the order of the
// rows matters: an item that is both Rock and Coral becomes Rock, and one with none of the five
// flags becomes Misc.
ILogicDecorationPrototypeTypes TypeOf(Shoalcore::DecoClass classes) {
    using Types = ILogicDecorationPrototypeTypes;
    using Shoalcore::DecoClass;
    constexpr std::pair<DecoClass, Types> types[] = {{DecoClass::Plant, Types::Plant},
                                                     {DecoClass::Rock, Types::Rock},
                                                     {DecoClass::Wood, Types::Wood},
                                                     {DecoClass::Coral, Types::Coral},
                                                     {DecoClass::Shell, Types::Shell}};
    for (const auto& [part, type] : types)
        if (HasAny(classes, part)) return type;
    return Types::Misc;
}

// Keeps only a reference to the species, so the FishData must stay alive elsewhere for as long as
// this kind is used.
class PlainCreatureKind final : public GfxPureCreaturePrototypeDummy {
public:
    PlainCreatureKind(const kt7::Identifier& id, ILogicCreaturePrototypeTypes type, const Shoalcore::FishData& species)
        : GfxPureCreaturePrototypeDummy(id, type, ILogicSourcedSources::Standard), species_(species) {}

    // Fresh is tested first: a species with both the fresh and another flag counts as Fresh, and
    // one without the fresh flag counts as Salt, whatever else is set.
    MultipleWaterTypes SupportedWaterTypes() override {
        return HasAny(species_.waterType, Shoalcore::WaterType::Fresh) ? MultipleWaterTypes::Fresh
                                                                       : MultipleWaterTypes::Salt;
    }
    // Without an item library there is nothing to look the level up in, and the species counts as
    // level 1.
    int GameLevelRequired() override {
        const auto* const items = Single<Shoalcore::KT7ItemLibrary>();
        return items ? items->LevelRequired(&species_) : 1;
    }

private:
    const Shoalcore::FishData& species_;
};

// Links one logic creature to at most one engine body. The body exists only between Enter and
// Leave, so methods that use it must cope with an empty body_; size, maturity and feeding work
// without it.
class PlainCreature final : public GfxCreatureDummy,
                            public IShownCreature,
                            public virtual Shoalcore::IConnectorCreature,
                            public CallbackTarget {
public:
    // The species is looked up once, here. If that yields null the twin can still be used, but
    // Enter refuses and the size falls back to a fixed value.
    PlainCreature(ConnectionToGfxDummy& connection, const PlainItems::Listener& onCall, ILogicCreature& creature,
                  std::span<const uint8_t> data, std::span<const uint8_t> personalizationData)
        : GfxCreatureDummy(connection, creature, data, personalizationData),
          onCall_(onCall),
          logic_(creature),
          species_(SpeciesOf(creature.Prototype()->Id())) {}
    // The body holds a pointer to this twin, so it must be out of the tank before the twin is
    // gone.
    ~PlainCreature() override { Leave(); }

    ILogicCreature& LogicCreature() override { return logic_; }
    Shoalcore::ICreature* shcCreature() const override { return body_.Get(); }
    bool IsIn(const Shoalcore::IAquarium& tank) const override { return body_ && body_->aquarium() == &tank; }
    // Moves the creature into the tank with a new body. Refused means that the twin now has no
    // body, even if it had one before, because the old one is removed before the checks.
    EnterResults Enter(Shoalcore::IAquarium& tank, LoadTicket ticket, const CreatureEntry&) override {
        // Comes before any change: if the listener throws, the creature stays in its old tank with
        // its old body.
        if (onCall_) onCall_("a creature enters");
        Leave();
        auto* const manager = Single<Shoalcore::ShcManager>();
        if (!species_ || !manager) return EnterResults::Refused;
        // Must be asked before CreateCreature, which may itself put the textures into the cache;
        // afterwards the answer could no longer tell new textures from known ones.
        const bool known = manager->IsTextureGroupCached(*species_, 0);
        body_ = manager->CreateCreature(species_.get(), &tank, 0, SizeInCentimetres());
        if (!body_) return EnterResults::Refused;
        // From here on the engine can reach the twin through the body, for example to ask for its
        // size or to feed it.
        body_->SetGfxCreature(this);
        // Only a tank that has finished loading gets this call. In one that is still loading, the
        // position is left as CreateCreature set it.
        if (tank.FinishedLoading()) body_->ResetPosition();
        // Sets the scale for the present maturity; the subscription below takes care of later
        // changes.
        Grow();
        // Leave does not end the subscription, so a second Enter would add Grow twice. Removing it
        // first keeps it at one.
        logic_.MaturityState().Unlisten(Bind<&PlainCreature::Grow>(this));
        logic_.MaturityState().Listen(Bind<&PlainCreature::Grow>(this), false);
        // The body is complete at this point, so the ticket can be closed at once. The returns
        // with Refused do not reach this call.
        ticket.Done();
        return known ? EnterResults::Entered : EnterResults::EnteredWithNewTextures;
    }
    void Leave() override {
        // body_ is emptied before the tank is told, so a call back into this twin during the
        // removal finds no body, and a second Leave does nothing. A body that is in no tank is
        // merely let go.
        if (const platform::Ref<Shoalcore::ICreature> body = std::exchange(body_, nullptr); body && body->aquarium())
            body->aquarium()->RemoveCreature(*body);
    }
    Identifier OwnPicture() override { return Identifier::None; }

    // Only changes the pointer. A body that was connected before is not removed from its tank.
    void SetConnected(Shoalcore::ICreature* creature) override { body_ = creature; }
    float SicknessBetween0And1() const override { return 0; }
    // The full size of the species, whatever the maturity; RelativeSize holds the shrinking.
    // Without a species it is 5.
    float SizeInCentimetres() const override { return species_ ? species_->realSizeInCm : 5; }
    // The factor for the body's scale: 1 for adults, 0.6 for juveniles and 0.2 for every other
    // state, eggs included.
    float RelativeSize() const override {
        const MaturityStates state = logic_.MaturityState().Get();
        return state == MaturityStates::Adult ? 1 : state == MaturityStates::Juvenile ? 0.6f : 0.2f;
    }
    bool CreaturesCanBeEaten() const override { return false; }
    // The cast keeps the number, so FoodType and FoodFoodTypes must number their foods alike. The
    // logic creature decides, and only its success counts as eaten.
    bool EatFood(Shoalcore::FoodType food) override {
        return FeedResultExtensions::IsSuccess(logic_.Feed({static_cast<FoodFoodTypes>(food)}).Value());
    }
    bool CanEatFood(Shoalcore::FoodType food) const override {
        return FeedResultExtensions::IsSuccess(logic_.CanFeed({static_cast<FoodFoodTypes>(food)}).Value());
    }
    bool IsEgg() const override { return logic_.MaturityState().Get() == MaturityStates::Egg; }
    void PauseEgg(bool) override {}

private:
    // Runs from Enter and on changes of the maturity state. The latter can happen after Leave,
    // when the subscription still stands but there is no body, hence the test.
    void Grow() {
        if (body_) body_->SetScale(RelativeSize());
    }

    // Refers to the member of PlainItems, not to a copy.
    const PlainItems::Listener& onCall_;
    ILogicCreature& logic_;
    std::shared_ptr<Shoalcore::FishData> species_;
    platform::Ref<Shoalcore::ICreature> body_;
};

// The position has two homes: the body while it is in a tank, and place_ with turned_ for the time
// without one. WriteBack copies from the body to the fields, and Make builds the next body from
// the fields. An empty place_ means that the decoration has never been placed.
class PlainDecoration final : public GfxDecorationDummy,
                              public IShownDecoration,
                              public virtual Shoalcore::IConnectorDecoration {
public:
    PlainDecoration(const ConnectionToGfxDummy& connection, const PlainItems::Listener& onCall,
                    ILogicDecoration& decoration, std::span<const uint8_t> data, std::span<const uint8_t> variantData)
        : GfxDecorationDummy(connection, decoration, data, variantData), onCall_(onCall), logic_(decoration) {
        // Expects the position first and then the rotation as Euler angles, the same order in
        // which GetGfxData writes them.
        ReadTwinBytes(data, [this](ValueReader& reader) {
            const platform::Vector3 place = reader.ReadVector3OrThrow();
            turned_ = reader.ReadVector3OrThrow();
            // Assigned last on purpose: if reading the rotation throws, place_ stays empty and the
            // decoration counts as unplaced instead of half read.
            place_ = place;
        });
    }
    ~PlainDecoration() override { Leave(); }

    Bytes GetGfxData() override {
        // Fetches the current position from a loaded body first; otherwise the data would hold the
        // place from the last write.
        WriteBack();
        if (!place_) return {};
        return WriteTwinBytes([this](ValueWriter& writer) {
            writer.WriteVector3OrThrow(*place_);
            writer.WriteVector3OrThrow(turned_);
        });
    }

    ILogicDecoration& LogicDecoration() override { return logic_; }
    Shoalcore::IDecoration* shcDecoration() const override { return body_.Get(); }
    // Both tests are needed, because Leave empties body_ but lets tank_ point to the last tank.
    bool IsIn(const Shoalcore::IAquarium& tank) const override { return body_ && tank_.Get() == &tank; }
    bool HasPlace() const override { return place_.has_value(); }
    // Puts a new body at the stored place, choosing a place first if there is none. The body may
    // still be loading when this returns, so Entered only says that the engine has accepted the
    // request.
    EnterResults Enter(Shoalcore::IAquarium& tank, LoadTicket ticket) override {
        if (onCall_) onCall_("a decoration enters");
        // Leave does not store the position of the old body. Whoever wants to keep a move made
        // since the last WriteBack has to call that before Enter.
        Leave();
        if (!place_) {
            const float size = SizeInCentimetres();
            const platform::Vector3 free = tank.GetRandomPosition(size / 2);
            // Starts the decoration one full size below the top, at random x and z. With TopY 50
            // and size 10, y becomes 40 and the margin passed for the random position is 5. The
            // place is then kept, so later entries use it again.
            place_ = platform::Vector3(free.x, tank.TopY() - size, free.z);
        }
        tank_ = &tank;
        body_ = Make(tank, std::move(ticket), this);
        return body_ ? EnterResults::Entered : EnterResults::Refused;
    }
    // Makes a second body at the stored place without a twin and without touching body_. Leave
    // therefore knows nothing of it, and the caller has to look after it. An unplaced decoration
    // gives null.
    Shoalcore::IDecoration* EnterAsMarker(Shoalcore::IAquarium& tank, LoadTicket ticket) override {
        return place_ ? Make(tank, std::move(ticket), nullptr) : nullptr;
    }
    void Leave() override {
        const platform::Ref<Shoalcore::IDecoration> body = std::exchange(body_, nullptr);
        if (!body) return;
        // Cuts the link before the body is removed, so the engine cannot call a twin that may be
        // in its destructor.
        body->SetGfxDecoration(nullptr);
        if (tank_ && std::ranges::find(tank_->decorations(), body.Get()) != tank_->decorations().end())
            tank_->RemoveDecoration(*body);
        else // still loading, so it isn't in the tank yet
            Shoalcore::DestroyEngineObject(&body->sceneObject());
    }
    void SelectAfterLoadFinishes() override {}
    void WriteBack() override {
        // A body that is still loading is not asked for its position; the stored place, from which
        // it was requested, remains valid.
        if (!body_ || !body_->isLoaded()) return;
        place_ = body_->Position();
        turned_ = body_->Rotation().Euler();
    }

    void SetConnected(Shoalcore::IDecoration* decoration) override { body_ = decoration; }
    float SicknessBetween0And1() const override { return 0; }
    // Maps the logic size from 0 to 1 onto the range of the kind. With minSize 10, maxSize 30 and
    // a logic size of 0.5 the result is 20. Without a library it is 10.
    float SizeInCentimetres() const override {
        const auto* const library = Single<Shoalcore::DecorationLibrary>();
        if (!library) return 10;
        const auto kind = library->GetDecorationMetaData(logic_.Prototype()->Id().Id());
        return platform::Lerp(kind.minSize, kind.maxSize, logic_.VirtualSizeBetween0And1().Get());
    }
    bool IsLocked() const override { return false; }
    std::optional<std::string> CoveringId() const override { return {}; }
    float CoveringAmount() const override { return 0; }
    void SaveInternalState() override { WriteBack(); }
    void InvalidateSizeRange() override {}

private:
    // Common to Enter and EnterAsMarker; a null twin makes a body that reports to nobody. Both
    // callers make sure that place_ is set. Returns null without an item maker, which Enter turns
    // into Refused.
    Shoalcore::IDecoration* Make(Shoalcore::IAquarium& tank, LoadTicket ticket, IConnectorDecoration* twin) {
        auto* const maker = Single<Shoalcore::IItemMaker>();
        if (!maker) return nullptr;
        Shoalcore::NewDecoration wanted;
        wanted.identifier = logic_.Prototype()->Id().Id();
        // A constant, so that a decoration asks for the same seed each time it is built.
        wanted.seed = 1;
        wanted.size = SizeInCentimetres();
        wanted.position = place_;
        wanted.rotation = platform::FromEuler(turned_);
        wanted.aquarium = &tank;
        wanted.gfxDecoration = twin;
        return maker->CreateDecoration(wanted, std::move(ticket));
    }

    const PlainItems::Listener& onCall_;
    ILogicDecoration& logic_;
    std::optional<platform::Vector3> place_;
    platform::Vector3 turned_;
    // The tank of the last Enter. It is meaningful only while body_ is set.
    platform::Ref<Shoalcore::IAquarium> tank_;
    platform::Ref<Shoalcore::IDecoration> body_;
};

// Covers two sorts of background that exclude each other: an Internal3D one is a body from Enter
// and has no FlatData, any other has a record from FlatData and gets null from Enter.
class PlainBackground final : public GfxBackgroundDummy, public IShownBackground {
public:
    PlainBackground(ILogicBackground& background, std::span<const uint8_t> data, std::span<const uint8_t> variantData)
        : GfxBackgroundDummy(background, data, variantData), logic_(background) {}

    ILogicBackground& LogicBackground() override { return logic_; }
    bool IsWall() const override { return logic_.Prototype()->Type() == ILogicBackgroundPrototypeTypes::Internal3D; }
    const Shoalcore::BackgroundData* FlatData() override {
        return IsWall() ? nullptr : RecordOf<Shoalcore::BackgroundData>(logic_.Prototype()->Id());
    }
    Shoalcore::IBackground3D* Enter(Shoalcore::IAquarium& tank, LoadTicket ticket) override {
        auto* const maker = Single<Shoalcore::IItemMaker>();
        Shoalcore::NewBackground3D wanted;
        wanted.identifier = logic_.Prototype()->Id().Id();
        // The ticket is moved only if a body is really requested. For a flat background or without
        // a maker it ends with this call.
        return IsWall() && maker ? maker->CreateBackground3D(tank, wanted, std::move(ticket)) : nullptr;
    }
    void Leave() override {}
    void WriteBack() override {}

private:
    ILogicBackground& logic_;
};

class PlainGravel final : public GfxGravelDummy, public IShownGravel {
public:
    PlainGravel(ILogicGravel& gravel, std::span<const uint8_t> data) : GfxGravelDummy(gravel, data), logic_(gravel) {}

    ILogicGravel& LogicGravel() override { return logic_; }
    // Always asks for two gravels, since the logic gravel has two slots; DataOf fills a slot that
    // has no usable record.
    Shoalcore::IGravel* Enter(Shoalcore::IAquarium& tank, LoadTicket ticket) override {
        auto* const maker = Single<Shoalcore::IItemMaker>();
        Shoalcore::NewGravel wanted;
        wanted.gravelDataA = DataOf(ILogicGravelIndex::One);
        wanted.gravelDataB = DataOf(ILogicGravelIndex::Two);
        wanted.seed = 1;
        return maker ? maker->CreateGravel(tank, wanted, std::move(ticket)) : nullptr;
    }
    void WriteBack() override {}

private:
    // Falls back to the first gravel of the catalogue both when the slot is empty and when the
    // content has no record for its id. The catalogue must therefore have at least one entry.
    const Shoalcore::GravelData* DataOf(ILogicGravelIndex index) {
        ILogicGravelPrototype* const kind = logic_.GetPrototype(index).Get();
        const auto* const data = kind ? RecordOf<Shoalcore::GravelData>(kind->Id()) : nullptr;
        return data ? data : Shoalcore::CatalogueOf<Shoalcore::GravelData>().front();
    }

    ILogicGravel& logic_;
};

// The tank gets nothing from this twin: Enter and Leave do nothing, and the light's effect can
// come only from the record in LightData.
class PlainLight final : public GfxLightDummy, public IShownLight {
public:
    PlainLight(ILogicLight& light, std::span<const uint8_t> data) : GfxLightDummy(light, data), logic_(light) {}

    ILogicLight& LogicLight() override { return logic_; }
    const Shoalcore::LightData* LightData() override {
        return RecordOf<Shoalcore::LightData>(logic_.Prototype()->Id());
    }
    void Enter(Shoalcore::IAquarium&) override {}
    void Leave() override {}

private:
    ILogicLight& logic_;
};

} // namespace

PlainItems::PlainItems(Listener onCall) : onCall_(std::move(onCall)) {}
PlainItems::~PlainItems() = default;

std::unique_ptr<IGfxPureCreaturePrototype> PlainItems::CreateCreatureKind(GfxParameters&, const Identifier& id,
                                                                          ILogicCreaturePrototypeTypes type) {
    // __func__ is the bare function name, here "CreateCreatureKind". The twins report their entry
    // with a phrase instead, such as "a creature enters", so a listener can tell making from
    // entering.
    Told(__func__);
    const auto species = SpeciesOf(id);
    return species ? std::make_unique<PlainCreatureKind>(id, type, *species) : nullptr;
}
std::shared_ptr<IGfxCrossedCreaturePrototype> PlainItems::CreateCrossedCreatureKind(GfxParameters&,
                                                                                    const Identifier& id) {
    Told(__func__);
    // The id of a crossbreed itself encodes both parents and the seed, so no library entry for the
    // crossbreed is needed. An id that can't be decoded gives null.
    const auto parents = Shoalcore::DecodeMergeParents(id.Id());
    if (!parents) return nullptr;
    return std::make_shared<GfxCrossedCreaturePrototypeDummy>(
        Identifier(parents->a->Name), Identifier(parents->b->Name), parents->seed, ILogicSourcedSources::Standard);
}
std::unique_ptr<IGfxGravelPrototype> PlainItems::CreateGravelKind(GfxParameters&, const Identifier& id) {
    Told(__func__);
    return std::make_unique<GfxGravelPrototypeDummy>(id);
}
std::unique_ptr<IGfxScatteredPrototype> PlainItems::CreateScatteredKind(GfxParameters&, const Identifier& id) {
    Told(__func__);
    return std::make_unique<GfxScatteredPrototypeDummy>(id);
}
std::unique_ptr<IGfxBackgroundPrototype> PlainItems::CreateBackgroundKind(GfxParameters&, const Identifier& id,
                                                                          ILogicBackgroundPrototypeTypes type, int) {
    Told(__func__);
    return std::make_unique<GfxBackgroundPrototypeDummy>(id, type);
}
std::unique_ptr<IGfxDecorationPrototype> PlainItems::CreateDecorationKind(GfxParameters&, const Identifier& id) {
    Told(__func__);
    const auto* const library = Single<Shoalcore::DecorationLibrary>();
    // Without a library the flags are Misc, which TypeOf maps to the type Misc.
    return std::make_unique<GfxDecorationPrototypeDummy>(
        id, TypeOf(library ? library->GetDecorationMetaData(id.Id()).decoClasses : Shoalcore::DecoClass::Misc));
}
std::unique_ptr<IGfxLightPrototype> PlainItems::CreateLightKind(GfxParameters&, const Identifier& id,
                                                                ILogicLightPrototypeTypes type) {
    Told(__func__);
    return std::make_unique<GfxLightPrototypeDummy>(id, type);
}
std::unique_ptr<IGfxStickerPrototype> PlainItems::CreateStickerKind(GfxParameters&, uint16_t key, int) {
    Told(__func__);
    // The key in decimal serves as the id: key 12 becomes "12".
    return std::make_unique<GfxStickerPrototypeDummy>(Identifier(std::to_string(key)));
}
std::unique_ptr<IGfxStickerPack> PlainItems::CreateStickerPack(ILogicStickerPackPacks pack,
                                                               std::vector<IGfxStickerPrototype*> stickers,
                                                               const platform::Sprite&) {
    Told(__func__);
    return std::make_unique<GfxStickerPackDummy>(pack, std::move(stickers));
}

std::unique_ptr<IGfxCreature> PlainItems::CreateCreature(GfxParameters&, ILogicCreature& creature,
                                                         std::span<const uint8_t> data,
                                                         std::span<const uint8_t> personalizationData) {
    Told(__func__);
    // The twin gets references to headless_ and onCall_, which ties its lifetime to this object.
    return std::make_unique<PlainCreature>(headless_, onCall_, creature, data, personalizationData);
}
std::unique_ptr<IGfxDecoration> PlainItems::CreateDecoration(GfxParameters&, ILogicDecoration& decoration,
                                                             std::span<const uint8_t> data,
                                                             std::span<const uint8_t> variantData) {
    Told(__func__);
    return std::make_unique<PlainDecoration>(headless_, onCall_, decoration, data, variantData);
}
std::unique_ptr<IGfxBackground> PlainItems::CreateBackground(GfxParameters&, ILogicBackground& background,
                                                             std::span<const uint8_t> data,
                                                             std::span<const uint8_t> variantData) {
    Told(__func__);
    return std::make_unique<PlainBackground>(background, data, variantData);
}
std::unique_ptr<IGfxGravel> PlainItems::CreateGravel(GfxParameters&, ILogicGravel& gravel,
                                                     std::span<const uint8_t> data) {
    Told(__func__);
    return std::make_unique<PlainGravel>(gravel, data);
}
std::unique_ptr<IGfxLight> PlainItems::CreateLight(GfxParameters&, ILogicLight& light, std::span<const uint8_t> data) {
    Told(__func__);
    return std::make_unique<PlainLight>(light, data);
}
std::unique_ptr<IGfxScattered> PlainItems::CreateScattered(GfxParameters&, ILogicScattered& scattered,
                                                           std::span<const uint8_t> data) {
    Told(__func__);
    // Scattered items have no twin class of their own here; the headless dummy is used as it is.
    return std::make_unique<GfxScatteredDummy>(scattered, data);
}

std::shared_ptr<I2DThumbnailInfo> PlainPictures::MakeInfo(const Maker&, bool) {
    // The maker is not called, so asking for a picture draws nothing, and the caller still gets an
    // info object to work with.
    return InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible();
}

} // namespace tests
