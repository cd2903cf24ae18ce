/*
 * Lets engine objects run in tests without the game. Questions from the engine are answered from
 * public fields, read anew at each call, so a test can change an answer in the middle of a run.
 * Many reports from the engine go as text into `Calls`, where the test counts them. Reports do not
 * change the fields that hold answers: what the game would do in response is left to the test.
 * Pointers to engine objects are set through SetConnected and are not owned.
 */
#pragma once

#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/game/IConnectorGravel.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "engine/contract/game/IConnectorSimpleDecorationPt.h"
#include "engine/contract/scene/IMiniGame.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

// Stand-ins for the game's side of engine objects. Tests set what they return in the fields; calls are recorded.
namespace tests {

// Keeps the calls in the order in which they came. Nothing here empties the list, so a test that
// wants to count from a certain moment has to clear `Calls` itself. There is no lock: record from
// one thread at a time.
class CallRecorder {
public:
    mutable std::vector<std::string> Calls;
    // Compares whole entries. Where a number is part of the text, as in "GrowPlantsDiscrete 3",
    // the name alone counts 0.
    int Count(std::string_view call) const { return static_cast<int>(std::ranges::count(Calls, call)); }

protected:
    // Const, with `Calls` mutable, so that const overrides can record as well.
    void Note(std::string call) const { Calls.push_back(std::move(call)); }
};

class RecordedCreature : public virtual Shoalcore::IConnectorCreature, public CallRecorder {
public:
    Shoalcore::ICreature* Creature = nullptr;
    // The values are passed on as they are, without clamping, so keep `Sickness` between 0 and 1.
    float Sickness = 0, Size = 5, Relative = 1;
    // `Hungry` answers both CanEatFood and EatFood. A meal does not change it, so the creature
    // goes on eating until the test sets it to false.
    bool Edible = false, Egg = false, Hungry = true;

    void SetConnected(Shoalcore::ICreature* creature) override;
    float SicknessBetween0And1() const override { return Sickness; }
    float SizeInCentimetres() const override { return Size; }
    float RelativeSize() const override { return Relative; }
    bool CreaturesCanBeEaten() const override { return Edible; }
    bool EatFood(Shoalcore::FoodType) override {
        // Noted before the answer, so the count has refused food in it too and is the number of
        // attempts, not of meals.
        Note("EatFood");
        return Hungry;
    }
    bool CanEatFood(Shoalcore::FoodType) const override { return Hungry; }
    bool IsEgg() const override { return Egg; }
    // One function, two entries: count "ResumeEgg" for calls with false.
    void PauseEgg(bool pause) override { Note(pause ? "PauseEgg" : "ResumeEgg"); }
};

class RecordedDecoration : public virtual Shoalcore::IConnectorDecoration, public CallRecorder {
public:
    Shoalcore::IDecoration* Decoration = nullptr;
    float Sickness = 0, Size = 10, Covering = 0;
    bool Locked = false;
    // Empty means no covering. `Covering` is independent of it, so a test that wants a mossy
    // decoration sets both.
    std::optional<std::string> Moss;

    void SetConnected(Shoalcore::IDecoration* decoration) override;
    float SicknessBetween0And1() const override { return Sickness; }
    float SizeInCentimetres() const override { return Size; }
    bool IsLocked() const override { return Locked; }
    std::optional<std::string> CoveringId() const override { return Moss; }
    float CoveringAmount() const override { return Covering; }
    void SaveInternalState() override { Note("SaveInternalState"); }
    void InvalidateSizeRange() override { Note("InvalidateSizeRange"); }
};

// Has no CallRecorder: tests can see only whether it is connected, by looking at the field.
class RecordedGravel : public virtual Shoalcore::IConnectorGravel {
public:
    Shoalcore::IGravel* Gravel = nullptr;
    std::optional<std::string> Moss;

    void SetConnected(Shoalcore::IGravel* gravel) override;
    std::optional<std::string> CoveringId() const override { return Moss; }
};

class RecordedBackground3D : public virtual Shoalcore::IConnectorBackground3D {
public:
    Shoalcore::IBackground3D* Background = nullptr;
    std::optional<std::string> Moss;
    float Covering = 0;

    // Gives null again after a disconnection, since SetConnected overwrites the field.
    Shoalcore::IBackground3D* shcBackground() const override { return Background; }
    void SetConnected(Shoalcore::IBackground3D* background) override;
    std::optional<std::string> CoveringId() const override { return Moss; }
    float CoveringAmount() const override { return Covering; }
};

class RecordedPrototype : public virtual Shoalcore::IConnectorSimpleDecorationPt {
public:
    std::string Id = "Block";
    // The answer for a box of any size, as the argument is ignored.
    platform::Between<float> Sizes{2, 20};

    std::string Identifier() const override { return Id; }
    platform::Between<float> GetSizeMinMaxCm(const platform::Box&) const override { return Sizes; }
};

// The game's side of a tank. The functions in its fields load the ground, decorations and creatures.
class RecordedAquarium : public virtual Shoalcore::IConnectorAquarium, public CallRecorder {
public:
    Shoalcore::IAquarium* Aquarium = nullptr;
    platform::Box Bounds{{}, {30, 20, 20}};
    Shoalcore::HoodAndSilicone Hood;
    // `Fresh` and `Salt` are separate and nothing keeps them opposite. For a salt water tank set
    // `Salt` to true and `Fresh` to false, or both questions get a yes.
    bool Round = false, Jelly = false, Simulation = false, Fresh = true, Salt = false, DynamicThumbnail = true;
    // Not owned; the data must live as long as the engine may ask for it.
    const Shoalcore::ScatteredData* Scattered = nullptr;
    // What it returns goes straight to the engine. If it is empty, the tank gets null, that is, no
    // gravel; `MakeBackground` works in the same way.
    std::function<Shoalcore::IGravel*(Shoalcore::PendingLoads&)> MakeGravel;
    std::function<void(Shoalcore::PendingLoads&)> MakeDecorations;
    std::function<Shoalcore::IBackground3D*(Shoalcore::PendingLoads&)> MakeBackground;
    // Not derived from `MakeCreatures`: a test whose function creates three creatures has to write
    // 3 here itself.
    int CreatureCount = 0;
    // Creates the tank's creatures, and ends the tickets when they are there. If empty, none are created.
    std::function<platform::Routine(std::vector<Shoalcore::LoadTicket>)> MakeCreatures;
    Shoalcore::GlobalLight Light;
    // Its presence is the answer to UsesSpotLights. If it is empty, BuildSpotLightData still
    // returns a value, a default one.
    std::optional<Shoalcore::SpotLights> Spots;
    Shoalcore::WaterProperties Water;
    Shoalcore::WaterEmitters Emitters;
    float Movement = 0, CoralStress = 0, PlantStress = 0;
    std::optional<Shoalcore::RoomPlace> Room;
    std::optional<platform::Color> StandColor;

    void SetConnected(Shoalcore::IAquarium* aquarium) override;
    std::string GivenName() const override { return "Tank"; }
    platform::Box GetBounds() const override { return Bounds; }
    Shoalcore::HoodAndSilicone GetHoodAndSiliconeData() const override { return Hood; }
    bool IsRound() const override { return Round; }
    bool IsJellyTank() const override { return Jelly; }
    const Shoalcore::ScatteredData* DefaultScatteredData() const override { return Scattered; }
    Shoalcore::IGravel* InitGravel(Shoalcore::PendingLoads& loads) override;
    void InitDecorations(Shoalcore::PendingLoads& loads) override;
    Shoalcore::IBackground3D* InitBackground3D(Shoalcore::PendingLoads& loads) override;
    void InitBackground2D() override { Note("InitBackground2D"); }
    int CreatureCountAtCreationTime() const override { return CreatureCount; }
    platform::Routine CreateCreatures(std::vector<Shoalcore::LoadTicket> tickets) override;
    void LoadingDidFinish() override { Note("LoadingDidFinish"); }
    void RefreshMode() override { Note("RefreshMode"); }
    Shoalcore::GlobalLight GetGlobalLightData() const override { return Light; }
    bool UsesSpotLights() const override { return Spots.has_value(); }
    Shoalcore::SpotLights BuildSpotLightData(int) const override { return Spots.value_or(Shoalcore::SpotLights()); }
    std::optional<platform::Color> GetSurroundingItemColor() const override { return StandColor; }
    std::optional<Shoalcore::RoomPlace> GetRoomData() const override { return Room; }
    bool IsSimulation() const override { return Simulation; }
    bool IsFreshWater() const override { return Fresh; }
    bool IsSaltWater() const override { return Salt; }
    float GetWaterMovementRawValue() const override { return Movement; }
    Shoalcore::WaterEmitters GetWaterEmitterCount() const override { return Emitters; }
    Shoalcore::WaterProperties GetWaterPropertiesRawValue() const override { return Water; }
    float WeightedCoralStressBetween0And1() const override { return CoralStress; }
    float WeightedPlantStressBetween0And1() const override { return PlantStress; }
    bool GrowPlantsDiscrete(std::span<Shoalcore::IConnectorDecoration* const> survivors,
                            Shoalcore::PendingLoads&) override {
        // The number of survivors is part of the entry, so a test can check it without keeping the
        // span, which may not outlive the call. False is returned whatever comes in, and nothing
        // is grown.
        Note("GrowPlantsDiscrete " + std::to_string(survivors.size()));
        return false;
    }
    bool GrowCreaturesDiscrete(std::span<Shoalcore::IConnectorCreature* const> survivors) override {
        Note("GrowCreaturesDiscrete " + std::to_string(survivors.size()));
        return false;
    }
    bool SupportsRemoveCreature(const Shoalcore::IConnectorCreature&) const override { return true; }
    // Only noted. The creature stays in the tank's data and its twin stays connected until the
    // test takes care of them.
    void RemoveCreature(Shoalcore::IConnectorCreature&) override { Note("RemoveCreature"); }
    void InvalidateScatteredRootData() override { Note("InvalidateScatteredRootData"); }
    void SaveBeforeDestructionOfAllGraphics() override { Note("SaveBeforeDestructionOfAllGraphics"); }
    bool UsesDynamicThumbnail() const override { return DynamicThumbnail; }
    // The picture is dropped when the call ends; only the fact that one came is kept.
    void PersistThumbnail(platform::Ref<platform::Texture2D>) override { Note("PersistThumbnail"); }
};

// Plays the game's side of a habitat. Unlike the aquarium's twin, it does not detach the engine
// object when it is disconnected, but only forgets it.
class RecordedHabitat : public virtual Shoalcore::IConnectorHabitat, public CallRecorder {
public:
    Shoalcore::IHabitat* Habitat = nullptr;
    Shoalcore::HabitatType Type = Shoalcore::HabitatType::Reef_Caribbean;
    Shoalcore::HabitatMission Mission = Shoalcore::HabitatMission::None;
    // A negative `Version` makes this the main habitat, so set 0 or more for another one. Garbage
    // pieces with an index below `Garbage` exist: 1000 gives 0 to 999, and 0 gives none.
    // Collecting a piece does not lower the number.
    int Version = -1, Garbage = 1000; // `Garbage`: how many pieces are left
    bool Polluted = false, CatchMode = false;
    // Both directions act like a key held down: each question gets the same answer until the test
    // sets them back to zero.
    platform::Vector2 Rotate;
    platform::Vector3 Move;
    std::function<platform::Routine()> MakeCreatures; // if empty: reports to the habitat at once that all are there

    void SetConnected(Shoalcore::IHabitat* habitat) override;
    Shoalcore::HabitatType GetHabitatType() const override { return Type; }
    int HabitatVersionCode() const override { return Version; }
    bool IsMainHabitat() const override { return Version < 0; }
    Shoalcore::HabitatMission GetHabitatMission() const override { return Mission; }
    bool IsPolluted() const override { return Polluted; }
    bool ContainsGarbageItemIdx(int index) const override { return index < Garbage; }
    platform::Routine CreateCreatures() override;
    void GenerationDidFinish() override { Note("GenerationDidFinish"); }
    // Leaves no trace, so a test cannot count on an entry for it in `Calls`.
    void ReportGenerationProgress(float) override {}
    platform::Vector2 GetRotateDir() const override { return Rotate; }
    platform::Vector3 GetMoveDir() const override { return Move; }
    bool IsCatchMode() const override { return CatchMode; }
    void GarbageItemCollected() override { Note("GarbageItemCollected"); }
    void ReportGarbageInFocus(bool inFocus) override { Note(inFocus ? "GarbageInFocus" : "NoGarbageInFocus"); }
    // Keeps the latest progress only and adds no entry to `Calls`. The creature is ignored.
    void ReportCatchCreatureState(float progress, Shoalcore::IConnectorCreature*) override { CatchProgress = progress; }
    float CatchProgress = 0;
    void ReportTakePictureInFocus(bool inFocus) override { Note(inFocus ? "PictureInFocus" : "NoPictureInFocus"); }
    void SaveBeforeDestructionOfAllGraphics() override { Note("SaveBeforeDestructionOfAllGraphics"); }
    bool UsesDynamicThumbnail() const override { return false; }
    void PersistThumbnail(platform::Ref<platform::Texture2D>) override { Note("PersistThumbnail"); }
};

class RecordedMiniGame : public virtual QVMinGame::IConnectorMiniGame, public CallRecorder {
public:
    QVMinGame::IMiniGame* Game = nullptr;
    platform::Vector2 Move;
    float Hardness = 1;
    uint32_t Level = 1;

    // Just stores the pointer: a call with null neither tells the former game nor leaves an entry.
    void SetConnected(QVMinGame::IMiniGame* miniGame) override { Game = miniGame; }
    void GenerationDidFinish() override { Note("GenerationDidFinish"); }
    platform::Vector2 GetMoveDir() const override { return Move; }
    void FishEaten() override { Note("FishEaten"); }
    void PlayerDestroyedByHunter() override { Note("PlayerDestroyedByHunter"); }
    float Difficulty() const override { return Hardness; }
    uint32_t Stage() const override { return Level; }
};

// The game's side of the screen.
class RecordedScreen : public Shoalcore::ConnectorManagerBase, public CallRecorder {
public:
    int Windows = 0;
    // `NoBrush` is independent of the brush fields below. Raising `BrushSize` does not clear it,
    // so a test of the brush has to set it to false as well.
    bool Flat = false, Night = false, Surrounding = false, NoDecorations = false, NoBrush = true;
    float BrushSize = 0, BrushIntensity = 0;
    // Far outside a tank of the default size, so the pointer touches nothing there until a test
    // moves it.
    platform::Vector3 Pointer{-10000, -10000, -10000};
    Shoalcore::HandleType Handle = Shoalcore::HandleType::None;
    // The engine gets a view of this very list, not a copy. Fill it before the engine asks, since
    // adding to it later can move the elements under a view still in use. The prototypes
    // themselves are not owned.
    std::vector<Shoalcore::IConnectorSimpleDecorationPt*> Prototypes;

    int OpenModalWindowCount() const override { return Windows; }
    bool Is2DCameraActive() const override { return Flat; }
    bool IsNightModeActive() const override { return Night; }
    bool IsSurroundingVisible() const override { return Surrounding; }
    bool DecoHidden() const override { return NoDecorations; }
    float BrushSizeEditGravel() const override { return BrushSize; }
    float BrushIntensityEditGravel() const override { return BrushIntensity; }
    bool HasNoBrushMode() const override { return NoBrush; }
    platform::Vector3 PointerPosition() const override { return Pointer; }
    Shoalcore::HandleType GetHandleType() const override { return Handle; }
    std::span<Shoalcore::IConnectorSimpleDecorationPt* const> GetAllDecoPrototypes() override { return Prototypes; }
    void StartLongOperation(const Shoalcore::LongOperation& operation) override {
        // Runs both steps at once, within the call, so the whole operation is over when
        // StartLongOperation returns and tests need not wait for a later frame. Both steps must be
        // callable, as neither is checked.
        operation.pre();
        operation.finish();
    }
    std::vector<uint8_t>
    SerializeRectAquariumComparatorData(const Shoalcore::RectAquariumComparatorData&) const override {
        // Saved data does not survive here: this gives no bytes, and the counterpart below gives
        // no value for any input. A test that needs the round trip has to override both.
        return {};
    }
    std::optional<Shoalcore::RectAquariumComparatorData>
    DeserializeRectAquariumComparatorData(std::span<const uint8_t>) const override {
        return {};
    }
    Shoalcore::ICreatureEgg* GetCreatureEgg() override { return nullptr; }
    void RemoveCreatureEgg(Shoalcore::ICreatureEgg*) override { Note("RemoveCreatureEgg"); }
    void PlaceAllActiveEggs() override { Note("PlaceAllActiveEggs"); }
    // Only the name is kept for this and the following reports; the decoration, distance or angle
    // that comes with them is lost.
    void ReportDecorationRotated(Shoalcore::IConnectorDecoration&) override { Note("ReportDecorationRotated"); }
    void MovedDeco(platform::Vector3) override { Note("MovedDeco"); }
    void RotatedDecoAxis(platform::Vector3) override { Note("RotatedDecoAxis"); }
    void MovedInHabitat(platform::Vector3) override { Note("MovedInHabitat"); }
    void HabitatRotated(platform::Vector2) override { Note("HabitatRotated"); }
    void ScatteredPlaced() override { Note("ScatteredPlaced"); }
    void ScatteredRemoved() override { Note("ScatteredRemoved"); }
};

} // namespace tests
