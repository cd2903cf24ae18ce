/*
 * Connects the logic of a habitat with its 3D scene, both for ordinary habitats and for missions.
 * The engine hands over the scene in SetConnected, has it filled by CreateCreatures and ends with
 * GenerationDidFinish, which closes the request made by the base class. While the player dives,
 * the engine's reports on garbage, catching and photos are passed on to the logic, and the
 * directions of the virtual sticks go the other way. Most methods depend on habitat_, which is
 * null while no scene is connected, and on mission_, which is set only for a mission with valid
 * data.
 */
#include "gfx/containers/GfxHabitat.h"

#include "contracts/containers/ILogicHabitat.h"
#include "contracts/creatures/CatchCreature.h"
#include "contracts/creatures/CreatureSources.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/widgets/VirtualStick.h"
#include "core/base/Shared.h"
#include "core/screen/IScreenManager.h"
#include "engine/animals/bigfish/BF_Target.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/species/FishData.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/HabitatMap.h"
#include "gfx/containers/HabitatPhotos.h"
#include "gfx/containers/OpenSea.h"
#include "gfx/containers/WildSpecies.h"
#include "gfx/game/FixedPictures.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/items/Sight.h"
#include "gfx/items/TwinOf.h"
#include "gfx/pictures/IPictures.h"
#include "platform/base/Log.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

using platform::Vector2;
using platform::Vector3;
using Shoalcore::HabitatType;

namespace {

// Probability that a new creature's species is chosen from those that already live in the habitat.
constexpr float ShareOfSpeciesThere = 0.75f;

} // namespace

GfxHabitat::GfxHabitat(GfxParameters& parameters, ILogicHabitat& logicHabitat, std::span<const uint8_t> data)
    : GfxContainer(parameters),
      logicHabitat_(logicHabitat),
      type_(Shoalcore::PlaceOfHabitat(logicHabitat.HabitatPrototype()->HabitatType())),
      population_(parameters, logicHabitat),
      mapSource_(std::make_shared<HabitatMap>(*this)) {
    SetSceneTwin(*this);
    // Relies on the order of the enumeration: types from Mission_Photo on are missions, and only
    // these have data to decode.
    if (type_ < HabitatType::Mission_Photo) return;
    if (data.size() > 1) {
        mission_ = MyMissionHabiatData::Decode(data);
        // Drawn once per habitat and not per scene, so the diver looks for the same items after
        // the scene has been built again.
        garbage_ = mission_->DrawCleanItemIndices();
    } else {
        platform::Log(platform::LogLevel::Error, "Habitat Data wrong");
    }
}

// The scene must be left here, while this object is still complete. The map source is shared with
// the dynamic thumbnail and can outlive the habitat, so it has to let go of it.
GfxHabitat::~GfxHabitat() {
    LeaveScene();
    mapSource_->LeaveTwin();
}

// If the player isn't in this habitat, the scene is always left. If he is, it goes only when he is
// in the menus behind a window that hides the entire screen, and never during a mission.
void GfxHabitat::GiveUpScene() {
    IConnectionFromGfxIUI* const ui = UI();
    const bool isLeft = ui && !mission_ && ui->IsInMenus() && ui->WindowsHideEntireScreen().Get();
    if (IsWorkedOn() && !isLeft) return;
    LeaveScene();
    if (IsWorkedOn()) WorkOnContainer(); // requests the scene again once no window hides it
}

void GfxHabitat::StopListening() {
    IConnectionFromGfxIUI* const ui = UI();
    if (!ui) return;
    ui->WindowsHideAnyPartOfScreen().Unlisten(Bind<&GfxHabitat::OnWindowsHideAnyPartOfScreenChanged>(this));
    ui->UIMode().Unlisten(Bind<&GfxHabitat::OnUIModeChanged>(this));
}

// GiveUpScene calls this again for a habitat that is already worked on, so old listeners are
// removed before new ones are added.
void GfxHabitat::WorkOnContainer() {
    GfxContainer::WorkOnContainer();
    StopListening();
    IConnectionFromGfxIUI* const ui = UI();
    if (!ui) return;
    ui->WindowsHideAnyPartOfScreen().Listen(Bind<&GfxHabitat::OnWindowsHideAnyPartOfScreenChanged>(this), false);
    ui->UIMode().Listen(Bind<&GfxHabitat::OnUIModeChanged>(this), true);
}

void GfxHabitat::StopWorkingOnContainerOrPlayingGame() {
    GfxContainer::StopWorkingOnContainerOrPlayingGame();
    StopListening();
    if (IsDeepOcean()) OpenSea::EndFeeding();
}

// Does nothing without a connected scene.
void GfxHabitat::OnWindowsHideAnyPartOfScreenChanged() {
    if (habitat_) Parameters().Scene().SetPaused(UI()->WindowsHideAnyPartOfScreen().Get());
}

// When the player stops catching, tells the logic that no creature is in the crosshair any more.
void GfxHabitat::OnUIModeChanged() {
    const GameUIModes mode = UI()->UIMode().Get();
    // Both catch modes count as one, so a change between them reports nothing. Only the step from
    // either of them to another mode resets the crosshair.
    const bool was =
        std::exchange(isCatchMode_, mode == GameUIModes::HabitatCatch || mode == GameUIModes::HabitatMissionCatch);
    if (was && !isCatchMode_) logicHabitat_.ReportCatchCreatureState(GfxCatchCreatureState::Default());
}

// Called with null when the scene goes. The twins of the creatures are then forgotten, while the
// map source starts afresh in both cases. Clearing the shown state lets RequestScene work again.
void GfxHabitat::SetConnected(Shoalcore::IHabitat* habitat) {
    habitat_ = habitat;
    if (!habitat_) population_.Forget();
    mapSource_->Forget();
    SetSceneShown(habitat_ != nullptr);
}

void GfxHabitat::GenerationDidFinish() {
    SceneFinished();
    mapSource_->Draw();
    const platform::Camera* const diver = DiverCamera();
    // Visitors come only to a deep ocean without creatures of its own. A camera also proves that
    // habitat_ is set, see DiverCamera.
    if (IsDeepOcean() && diver && logicHabitat_.Creatures().Count() == 0)
        OpenSea::SendVisitors(*habitat_, diver->Transform());
}

// For a mission this is the habitat it takes place in, so species and thumbnail are chosen for
// that place. Code that needs the kind of mission must read type_ instead.
HabitatType GfxHabitat::GetHabitatType() const { return mission_ ? mission_->mainType : type_; }

Shoalcore::HabitatMission GfxHabitat::GetHabitatMission() const {
    using Missions = Shoalcore::HabitatMission;
    switch (type_) {
    case HabitatType::Mission_Photo: return Missions::TakePicture;
    case HabitatType::Mission_Catch: return Missions::CatchFish;
    case HabitatType::Mission_Clean: return Missions::Clean;
    default: return Missions::None;
    }
}

// False without a mission, for creatures that aren't fish and for fish without data.
bool GfxHabitat::IsSought(const Shoalcore::ICreature& creature) const {
    const auto* const fish = mission_ ? dynamic_cast<const Shoalcore::IFish*>(&creature) : nullptr;
    return fish && fish->fishData() && fish->fishData()->Name == mission_->creatureId;
}

platform::Routine GfxHabitat::CreateCreatures() {
    // Filling can take several frames, in which the habitat may be destroyed or its scene
    // disconnected. The token is a local of the coroutine, so it can be asked before any member is
    // touched; habitat_ is then tested again.
    const platform::Life::Token alive = CallbackLife().Watch();
    if (habitat_) co_await population_.Fill(*habitat_, {});
    if (alive.Alive() && habitat_) habitat_->AllCreaturesAdded();
}

// Without a scene there is nothing to enter; CreateCreatures fills the population when one is
// built.
void GfxHabitat::CreatureSink::OnAdded(ILogicCreature& creature) {
    if (Owner.habitat_)
        Owner.population_.Enter(*Owner.habitat_, creature, {}, {{}, Owner.Parameters().Scene().ShownCamera()});
}
void GfxHabitat::CreatureSink::OnRemoved(ILogicCreature& creature) {
    if (!Owner.habitat_) return;
    if (IShownCreature* const twin = ExistingTwinOf<IShownCreature>(&creature)) twin->Leave();
}

// Draws at random, with as many tries as there are creatures. The same one can be drawn twice, so
// null means that no try succeeded, not that all creatures are in view.
ILogicCreature* GfxHabitat::GetRandomCreatureOutOfViewOrNull() {
    ILogicListOfCreatures& creatures = logicHabitat_.Creatures();
    const platform::Camera* const camera = DiverCamera();
    for (int left = creatures.Count(); left > 0; --left) {
        ILogicCreature* const creature = creatures.Item(platform::World::Now().Chance().Below(creatures.Count()));
        const IShownCreature* const twin = ExistingTwinOf<IShownCreature>(creature);
        const Shoalcore::ICreature* const body = twin ? twin->shcCreature() : nullptr;
        // Without a camera or a body in the scene the creature can't be seen, so it is taken at
        // once.
        if (!camera || !body) return creature;
        // Tests a box with the creature's size in all three directions, so it doesn't matter which
        // way the creature is turned.
        const float size = body->SizeInCmScaled();
        if (!Sees(*camera, {body->centerPosition(), {size, size, size}})) return creature;
    }
    return nullptr;
}

// Chooses a species for a new creature, mostly one that already lives in the habitat. Leaves out discoveries, which the
// logic adds.
IGfxCreaturePrototype* GfxHabitat::GetCreaturePrototypeToAddAutomatically_NonDiscoveriesOnly() {
    // Holds one entry per creature, not per species, so common species are chosen more often. With
    // three creatures of one species and one of another, the first gets 3/4 of the 0.75, about
    // 0.56. In an empty habitat the species always comes from WildSpecies.
    std::vector<IGfxCreaturePrototype*> there;
    for (ILogicCreature* const creature : logicHabitat_.Creatures().Items()) {
        IGfxCreaturePrototype* const kind = creature->Prototype()->GfxOnlyUseIfReallyNeeded();
        if (kind && kind->Source() != ILogicSourcedSources::Discovery) there.push_back(kind);
    }
    platform::Random& chance = platform::World::Now().Chance();
    if (!there.empty() && chance.Value() < ShareOfSpeciesThere)
        return there[static_cast<size_t>(chance.Below(static_cast<int>(there.size())))];
    ILogicGame* const game = Parameters().LogicGame();
    return game ? WildSpecies::Random(Parameters().GfxGamePrototype(), *game, GetHabitatType()) : nullptr;
}

bool GfxHabitat::FeedCreatures() {
    constexpr Vector3 BeforeTheDiver{0, -10, 80}; // cm; any nearer, the cloud of blood would block his view
    const platform::Camera* const diver = DiverCamera();
    // Outside the deep ocean or without a camera this clears food_, so CanFeedInSeconds returns 0
    // afterwards.
    food_ = diver && IsDeepOcean() ? OpenSea::Feed(diver->Transform(), BeforeTheDiver) : nullptr;
    if (!food_) return false;
    Parameters().Scene().Play(Shoalcore::SfxType::Scattered, 0.5f);
    return true;
}
float GfxHabitat::CanFeedInSeconds() { return food_ ? food_->SecondsRemaining() : 0; }

bool GfxHabitat::IsDivingActively() { return habitat_ && !Parameters().Scene().DiverIsIdle(); }

Vector2 GfxHabitat::GetRotateDir() const {
    Vector2 direction = logicHabitat_.VirtualStickViewDirection().Direction();
    IConnectionFromGfx* const logic = Parameters().ConnectionFromGfx();
    if (logic && logic->GlobalSettings().HabitatFlipViewAxis().Get()) direction.y = -direction.y;
    return direction;
}

// The stick moves the diver in the horizontal plane: its y becomes z. A stick at (0.5, 1) gives
// (0.5, 0, 1).
Vector3 GfxHabitat::GetMoveDir() const {
    const Vector2 direction = logicHabitat_.VirtualStickMove().Direction();
    return {direction.x, 0, direction.y};
}

// Like the three reports that follow, this is dropped once the player has left, since the scene
// can stay connected longer than that.
void GfxHabitat::GarbageItemCollected() {
    if (IsWorkedOn()) logicHabitat_.ReportGarbageCleaned({.Removed = true});
}
void GfxHabitat::ReportGarbageInFocus(bool inFocus) {
    if (IsWorkedOn()) logicHabitat_.ReportCleanGarbageState({.GarbageInCrosshair = inFocus});
}
void GfxHabitat::ReportCatchCreatureState(float progress, Shoalcore::IConnectorCreature* creature) {
    if (!IsWorkedOn()) return;
    auto* const twin = dynamic_cast<IShownCreature*>(creature);
    // Stays empty if the crosshair holds no creature or one without a twin of ours. The logic gets
    // a weak pointer, so the report doesn't keep the creature alive.
    const std::weak_ptr<ILogicCreature> inFocus =
        twin ? Watch(&twin->LogicCreature()) : std::weak_ptr<ILogicCreature>();
    // A progress of 1 or more counts as caught; 0.4 only shows how far the catch has come.
    logicHabitat_.ReportCatchCreatureState(GfxCatchCreatureState(progress, progress >= 1, inFocus));
}

std::shared_ptr<I2DThumbnailInfo> GfxHabitat::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    if (!thumbnail_) thumbnail_ = PictureOfHabitat(GetHabitatType());
    return thumbnail_;
}

// Made on first use and then kept. It draws from mapSource_, which SetConnected and
// GenerationDidFinish keep up to date.
std::shared_ptr<IDynamicThumbnail> GfxHabitat::GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) {
    if (useCase != GetDynamicThumbnailUseCases::HabitatMap) return nullptr;
    if (!map_) map_ = Parameters().Pictures().MakeHabitatMap(mapSource_);
    return map_;
}

// Takes over the texture and destroys it at once: the habitat shows a fixed picture, see
// Get2DThumbnailInfo, and keeping the reference would hold memory for nothing.
void GfxHabitat::PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) {
    Shoalcore::DestroyEngineObject(thumbnail.Get());
}

platform::Ref<platform::Texture2D> GfxHabitat::TakePicture(ScreenshotUseCases useCase,
                                                           const std::optional<platform::Rect>& screenRect) {
    const auto picture = habitat_ ? Parameters().Scene().TakePicture() : nullptr;
    // Only a mission photo with a frame is cut; any other picture shows the whole screen.
    if (!picture || useCase != ScreenshotUseCases::HabitatMissionPhoto || !screenRect) return picture;
    return HabitatPhotos::Cut(picture, *screenRect, ScreenSize());
}

HabitatTakePictureRatings GfxHabitat::AnalyzeMissionPhoto(const MyMissionHabiatData& mission,
                                                          const std::optional<platform::Rect>& screenRect) const {
    // A camera implies a connected habitat, so habitat_ can be dereferenced. Without one the
    // rating is the same as for a photo without the fish.
    const platform::Camera* const camera = DiverCamera();
    return camera ? HabitatPhotos(*habitat_, *camera, ScreenSize()).Rate(mission.creatureId, screenRect)
                  : HabitatTakePictureRatings::FishNotInPicture;
}

// Tells the logic whether a creature of the species that the mission asks for is inside the crosshair.
void GfxHabitat::ReportTakePictureInFocus(bool inFocus) {
    if (!IsWorkedOn()) return;
    const platform::Rect crosshair = UI() ? UI()->LastKnownScreenRectCrosshairTakePicture() : platform::Rect();
    // The view is examined only if the engine has something in focus and there is a mission.
    // Otherwise the camera stays null and the logic is told that the sought creature isn't there.
    const platform::Camera* const camera = inFocus && mission_ ? DiverCamera() : nullptr;
    const bool isSought =
        camera && HabitatPhotos(*habitat_, *camera, ScreenSize())
                      .Shows(mission_->creatureId, crosshair.width > 0 ? std::optional(crosshair) : std::nullopt);
    logicHabitat_.ReportTakePictureState({.CorrectCreatureInCrosshair = isSought});
}

int32_t GfxHabitat::PopulateCurrentHints(std::span<Vector3> hints) const {
    return mapSource_->PopulateCurrentHints(hints);
}

// Returns null without a connected scene, even if the scene manager has a camera. Callers rely on
// this and use habitat_ unchecked once they have a camera.
platform::Camera* GfxHabitat::DiverCamera() const { return habitat_ ? Parameters().Scene().ShownCamera() : nullptr; }

std::string GfxHabitat::ScreenshotName() const { return logicHabitat_.GivenName(); }

// At least 1 by 1, also before the UI or its screen is known, so the size is never zero.
Vector2 GfxHabitat::ScreenSize() const {
    IConnectionFromGfxIUI* const ui = UI();
    const IScreenProperties* const screen = ui ? ui->ScreenProperties().Get() : nullptr;
    const platform::Vector2Int size = screen ? screen->FullSize() : platform::Vector2Int();
    return {static_cast<float>(std::max(size.x, 1)), static_cast<float>(std::max(size.y, 1))};
}

} // namespace kt7
