#pragma once

#include "engine/contract/scene/SceneEnums.h"
#include "engine/contract/tank/PendingLoads.h"
#include "engine/contract/tank/TankEnums.h"
#include "platform/maths/Color.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <span>

namespace platform {
class Camera;
class Collider;
class Renderer;
class SceneObject;
class Texture2D;
class Transform;
} // namespace platform

namespace Shoalcore {

class AlgaeSpheresCollisionChecker;
class AquariumZone;
class IAquariumGlass;
class IAquariumItem;
class IBackground3D;
class IConnectorAquarium;
class ICreature;
class IDecoration;
class IFish;
class IGravel;
class IScatteredSurface;
class IWaterSurface;

struct PoseInTank {
    platform::Vector3 position;
    platform::Quaternion rotation;
};

// A place on the glass where a sucker fish can attach itself.
struct GlassPoint {
    platform::Vector3 point, normal; // the normal points into the water
};

// A tank or habitat: the water and everything in it. Lengths in cm; y points up. Returned spans are only valid until
// the contents change. To keep a creature or an item, hold a platform::Ref.
class IAquarium {
public:
    virtual ~IAquarium();

    virtual platform::SceneObject& sceneObject() const = 0;
    virtual AquariumKind Kind() const = 0;
    virtual AquariumMode Mode() const = 0;
    virtual void SetMode(AquariumMode mode) = 0;
    virtual bool Paused() const = 0;
    virtual void Pause(bool pause) = 0;
    virtual bool isSimulated() const = 0; // water and creatures change over time
    virtual bool IsJellyAquarium() const = 0;
    virtual IConnectorAquarium* gfxAquarium() const = 0; // its object in the graphics layer, or null
    virtual void SetGfxAquarium(IConnectorAquarium* twin) = 0;
    virtual PendingLoads& Loads() = 0;
    virtual bool FinishedLoading() const = 0;
    virtual float LoadProgress() const = 0; // 0 to 1

    virtual platform::Box bounds() const = 0; // of the water
    virtual float waterLevel() const = 0;
    virtual float TopY() const = 0;
    virtual float BottomY() const = 0;
    virtual float floorYPosition() const = 0; // the floor of the room
    virtual float heightOffset() const = 0;   // thickness of the pane below the water
    virtual float glassWidth() const = 0;
    virtual float MaxExtents() const = 0;
    virtual float Volume() const = 0;
    virtual float maxFishSpeedInCmSec() const = 0;
    virtual platform::Box GetShadowAreaBounds() const = 0;
    // Returns the side of the water that this view shows, as a box without depth.
    virtual platform::Box GetDimensionForAutoView(CameraPositions side) const = 0;

    virtual float relativeFlow() const = 0; // 0 to 1
    virtual platform::Vector3 GetFlow(platform::Vector3 position) const = 0;
    virtual platform::Vector3 GetRandomPosition(float distanceFromWalls) const = 0;
    virtual platform::Vector3 GetRandomDustPosition() const = 0;
    // Returns a free place for an object with these bounds, with a random rotation about the y axis. If it finds none,
    // the place is the middle of the tank.
    virtual PoseInTank GetRandomPositionAndRotation(const platform::Box& object) const = 0;
    virtual std::optional<GlassPoint> GetRandomGlassSuckPosition(const IFish& fish) const = 0;
    virtual bool IsPositionInside(platform::Vector3 position) const = 0;
    // Moves `position` so that a box with this half size fits into the water. Returns true if it was moved.
    virtual bool SetPositionInsideBorders(platform::Vector3& position, platform::Vector3 halfSize) const = 0;
    virtual platform::Vector3 GetClosestInsidePosition(platform::Vector3 position) const = 0;
    virtual platform::Vector3 GetClosestOutsidePositionForCamera(platform::Vector3 position,
                                                                 platform::Vector3 lookAt) const = 0;
    virtual std::span<const std::shared_ptr<AquariumZone>> Zones(ZoneType type) const = 0;
    virtual void AddZone(std::shared_ptr<AquariumZone> zone) = 0;

    virtual std::span<ICreature* const> creatures() const = 0;
    virtual void AddCreature(ICreature& creature) = 0;
    virtual void RemoveCreature(ICreature& creature) = 0; // and destroys it
    virtual ICreature* CreatureOf(const platform::Collider& collider) const = 0;
    virtual void AllCreaturesAdded() = 0; // call it after filling a habitat with creatures
    virtual std::span<IDecoration* const> decorations() const = 0;
    virtual void AddDecoration(IDecoration& decoration) = 0;
    virtual void RemoveDecoration(IDecoration& decoration) = 0; // and destroys it
    virtual IDecoration* selectedDecoration() const = 0;
    virtual void SetSelectedDecoration(IDecoration* decoration) = 0;
    virtual IAquariumItem* ItemOf(const platform::Collider& collider) const = 0;
    virtual void AddDecoCollider(IAquariumItem& item, platform::Collider& collider) = 0;
    virtual void RemoveDecoCollider(platform::Collider& collider) = 0;
    virtual void RefreshPlantsAfterDecoOrGravelChangedPosition() = 0;
    virtual bool HasBubbles() const = 0;

    virtual std::span<IScatteredSurface* const> scatteredSurfaces() const = 0;
    virtual void AddScatteredSurface(IScatteredSurface& surface) = 0;
    virtual void RemoveScatteredSurface(IScatteredSurface& surface) = 0;
    virtual AlgaeSpheresCollisionChecker& collisionChecker() = 0;
    // Selects the surface at this point of the screen for the brush that paints carpets.
    virtual void SetItemForScatteredAtScreenPosition(platform::Vector2 screenPosition) = 0;

    virtual IGravel* gravel() const = 0;
    virtual void SetGravel(IGravel* gravel) = 0;
    virtual IBackground3D* background3D() const = 0;
    virtual void AddBackground3D(IBackground3D* background) = 0;
    virtual void RemoveBackground() = 0;
    virtual IWaterSurface* waterSurface() const = 0;
    virtual IAquariumGlass* glass() const = 0;
    virtual std::span<platform::Collider* const> borderColliders() const = 0;

    virtual void ShowGfx(bool show) = 0; // the tank itself, not its contents
    virtual bool GfxIsShown() const = 0;
    virtual void HideCreatures(bool hide, bool resetPositions) = 0;
    virtual void HideScatteredObjects(bool hide) = 0;
    virtual void Knock() = 0;
    virtual void SetNightMode(bool night) = 0;
    virtual void SetAboveWater(bool aboveWater) = 0; // whether the camera is above the water
    virtual void RefreshMainLightColor() = 0;
    virtual void RefreshLightsInShader() = 0;
    virtual void RefreshReflectionProbes() = 0;
    virtual void RehearseReflectionProbes() = 0; // draws the probes' pictures within a platform::Rehearsal
    virtual void RefreshSpotAnchors() = 0;
    virtual void RefreshAutoAlgae() = 0;
    virtual void OverrideMossData() = 0;
    virtual void RefreshExteriorGfx(bool withStand, float floorHeight) = 0;
    virtual void UpdateStandLightDir(platform::Vector3 direction) = 0;
    virtual platform::Color GetColorForRoomProjector() const = 0;
    // Updates the optimization levels of a tenth of the fish. Call it in each frame.
    virtual void UpdateFishOptimizationLevel(const platform::Camera& camera) = 0;
    virtual void CullObjectsForMirror(const platform::Renderer& mirror) = 0;
    virtual void UnCullObjects() = 0;
    // Takes a picture and gives it to the tank's object in the graphics layer. Does nothing while carpets grow.
    virtual platform::Ref<platform::Texture2D> CreateAndPersistThumbnail(bool returnResult) = 0;
};

} // namespace Shoalcore
