#pragma once

#include "engine/scene/room/RoomDefinition.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace Shoalcore {

class AquariumManager;
class IAquarium;

// No tank of the game stands in a room so far: nothing gives its tank a RoomPlace.
// A furnished room around a tank. The tank stays where it is: the room moves so that one of its places comes to it. The
// tank throws its shadow and its light on the room.
class Room : public platform::Component {
public:
    static Room& Create(AquariumManager& manager, const RoomDefinition& definition);

    const RoomDefinition& Definition() const { return *definition_; }
    bool IsLoaded() const { return isLoaded_; }
    bool DoesAquariumFitIntoPosition(const IAquarium& tank, int index) const;
    bool AddAquariumToSlotIdx(IAquarium& tank, int index); // false: it doesn't fit
    const RoomCameraDefinition* GetCameraDefinition(int index) const;

    void Show(bool show);
    bool IsVisible() const;
    void SetNightMode(bool night);
    void UpdateLightColorProjector(const IAquarium& tank);
    void SetAdvancedNearClip(bool on); // what stands before the tank is left out
    void SetDissolved(bool dissolved); // what is near the camera fades

    void OnDestroyed() override;
    static void Describe(platform::Fields<Room>&) {}

private:
    void Build(const RoomGfxAssets& assets);
    platform::MeshRenderer& AddPart(const char* name, platform::Ref<platform::Mesh> mesh,
                                    std::vector<platform::Ref<platform::Material>> materials);
    void RenderOuterReflection();
    void PlaceProjectors(const IAquarium& tank);

    AquariumManager* manager_ = nullptr;
    const RoomDefinition* definition_ = nullptr;
    platform::AssetLoad<RoomGfxAssets> load_;
    std::vector<platform::Ref<platform::Material>> materials_; // one for each piece
    platform::Ref<platform::Material> shadow_, light_;         // further ones on all of them
    platform::Ref<platform::RenderTexture> outside_;           // what the tank's glass reflects
    platform::Ref<IAquarium> tank_;
    int slot_ = -1;
    bool isLoaded_ = false, night_ = false;
};

} // namespace Shoalcore
