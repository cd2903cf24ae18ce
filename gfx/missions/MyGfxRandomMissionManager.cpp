/*
 * Keeps one record for each of the clean, catch and photo missions and replaces it when the number
 * of wins changes. A getter compares the record's missionId with the given win count: if they
 * match, the stored place is returned, so a mission stays where it is between calls and after
 * loading. Otherwise a fixed first place or a random habitat overwrites the record. The
 * constructor restores what GetPersistData wrote.
 */
#include "gfx/missions/MyGfxRandomMissionManager.h"

#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "game/balance/MissionRules.h"
#include "gfx/containers/WildSpecies.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/TwinBytes.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <array>

namespace kt7 {
namespace {

constexpr uint16_t MissionsVersion = 1;
constexpr uint16_t GarbageToFind = 10;
constexpr int DrawsForALargeSpecies = 20;

using States = IDynamicThumbnailUIStates;
constexpr std::array rotations{
    States::Rotation0NoFlip,       States::Rotation90NoFlip,      States::Rotation180NoFlip,
    States::Rotation270NoFlip,     States::Rotation0FlipXFlipY,   States::Rotation90FlipXFlipY,
    States::Rotation180FlipXFlipY, States::Rotation270FlipXFlipY,
};

std::vector<IGfxPureCreaturePrototype*> CommonFishOf(GfxGamePrototype& catalogue, Shoalcore::HabitatType habitat) {
    return WildSpecies::Matching(catalogue, habitat, {ILogicCreaturePrototypeTypes::Fish, false});
}

} // namespace

MyGfxRandomMissionManager::MyGfxRandomMissionManager(GfxParameters& parameters, std::span<const uint8_t> data)
    : parameters_(parameters) {
    // A default record has missionId 0, so before the first win GetCleanMission returns it as it
    // is, without setting the count.
    clean_.itemCount = GarbageToFind;
    ReadTwinBytes(data, [this](ValueReader& reader) { // if the data is damaged, new places are chosen when needed
        reader.ReadUShortOrThrow();                   // there has been only one version
        const AllowedLength limit(MyMissionHabiatData::MaxPersistDataLength);
        // All three blocks are read before the first record is assigned, so a read that throws
        // leaves every record at its defaults. The order must match GetPersistData.
        const Bytes clean = reader.ReadBytesOrThrow(limit);
        const Bytes caught = reader.ReadBytesOrThrow(limit);
        const Bytes photo = reader.ReadBytesOrThrow(limit);
        clean_ = MyMissionHabiatData::Decode(clean);
        catch_ = MyMissionHabiatData::Decode(caught);
        photo_ = MyMissionHabiatData::Decode(photo);
    });
}

Bytes MyGfxRandomMissionManager::GetPersistData() const {
    return WriteTwinBytes([this](ValueWriter& writer) {
        writer.WriteUShortOrThrow(MissionsVersion);
        for (const MyMissionHabiatData* const record : {&clean_, &catch_, &photo_})
            writer.WriteBytesOrThrow(record->EncodeMissionHabitatData(),
                                     AllowedLength(MyMissionHabiatData::MaxPersistDataLength));
    });
}

// A saved species may no longer be in the catalogue. The catch and photo getters then choose
// again, as they do for the empty id of a default record.
bool MyGfxRandomMissionManager::IsKnown(const std::string& species) const {
    return !species.empty() && parameters_.GfxGamePrototype().GetPureCreaturePrototype(Identifier(species));
}

// Draws a place, a layout seed and a rotation, and with `withSpecies` also a fish. Habitats
// without a matching fish are left out at the start, so the later draw has at least one candidate.
// itemCount stays at its default of 1, and callers that need another number set it afterwards.
MyMissionHabiatData MyGfxRandomMissionManager::RandomHabitat(uint32_t timesRewarded, bool withSpecies) {
    std::vector<HabitatType> places;
    for (const HabitatType place : platform::EnumValues<HabitatType>())
        if (place < HabitatType::Test_Empty && // only real habitats, no test scenes
            (!withSpecies || !CommonFishOf(parameters_.GfxGamePrototype(), place).empty()))
            places.push_back(place);
    MyMissionHabiatData record;
    record.missionId = timesRewarded;
    platform::Random& chance = platform::World::Now().Chance();
    // There is nothing to draw from. With `withSpecies` the creatureId stays empty, so the next
    // call of the getter tries again.
    if (places.empty()) return record;
    record.mainType = places[static_cast<size_t>(chance.Below(static_cast<int>(places.size())))];
    record.version = static_cast<uint16_t>(chance.Below(65535));
    record.mapRotation = rotations[static_cast<size_t>(chance.Below(static_cast<int>(rotations.size())))];
    if (!withSpecies) return record;
    const auto species = CommonFishOf(parameters_.GfxGamePrototype(), record.mainType);
    // Draws up to 21 times and stops at the first species that isn't small. After 21 small ones
    // the last is kept, so the loop also ends where all the fish are small. If three of four
    // candidates are small and equally likely, a small one remains in about 0.24% of cases.
    for (int draw = 0; draw <= DrawsForALargeSpecies; ++draw) {
        IGfxPureCreaturePrototype* const drawn =
            species[static_cast<size_t>(chance.Below(static_cast<int>(species.size())))];
        record.creatureId = drawn->Identifier().Id();
        if (drawn->SizeClass() != ILogicCreaturePrototypeSizeClasses::Small) break;
    }
    return record;
}

// `first` is returned only for zero wins, which fits the missionId of 0 that the callers leave in
// it. With any other missionId, the getters would choose again on each call.
MyMissionHabiatData MyGfxRandomMissionManager::WithSpecies(uint32_t timesRewarded, const MyMissionHabiatData& first) {
    return timesRewarded == 0 && IsKnown(first.creatureId) ? first : RandomHabitat(timesRewarded, true);
}

// The reference points to the member, so a later call with another win count changes what earlier
// callers see. If the record is for 4 wins, asking for 5 draws a new place, and asking for 5 again
// returns that same place.
const MyMissionHabiatData& MyGfxRandomMissionManager::GetCleanMission(uint32_t timesRewarded) {
    if (clean_.missionId == timesRewarded) return clean_;
    clean_ = timesRewarded == 0 ? MyMissionHabiatData() : RandomHabitat(timesRewarded, false);
    clean_.itemCount = GarbageToFind;
    return clean_;
}

const MyMissionHabiatData& MyGfxRandomMissionManager::GetCatchMission(uint32_t timesRewarded) {
    if (catch_.missionId == timesRewarded && IsKnown(catch_.creatureId)) return catch_;
    catch_ = WithSpecies(timesRewarded, {.mainType = HabitatType::Fresh_LakeMalawi, .creatureId = "DemansonsCichlid"});
    // The hardness follows from the win count alone. If a place has to be chosen again for the
    // same count, the number of creatures stays the same.
    const MissionHardness hardness =
        MissionRules::GetMissionHardness(MissionRules::GetMissionSeed(timesRewarded, MissionRules::Catch.SeedConstant));
    catch_.itemCount = timesRewarded == 0                    ? 1
                       : hardness == MissionHardness::Hard   ? 3
                       : hardness == MissionHardness::Medium ? 2
                                                             : 1;
    return catch_;
}

// Doesn't set itemCount, which is 1 both in the fixed first record and in a random one, so one
// creature is asked for.
const MyMissionHabiatData& MyGfxRandomMissionManager::GetPhotoMission(uint32_t timesRewarded) {
    if (photo_.missionId == timesRewarded && IsKnown(photo_.creatureId)) return photo_;
    photo_ =
        WithSpecies(timesRewarded, {.mainType = HabitatType::Reef_RedSea, .version = 7, .creatureId = "NeonDamsel"});
    return photo_;
}

} // namespace kt7
