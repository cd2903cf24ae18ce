#pragma once

#include "engine/scene/room/RoomDefinition.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace Shoalcore {

class AquariumManager;
class IAquarium;

// A furnished room around a tank. The tank stays where it is: the room is moved. No tank of the game has a room so far.
class Room : public platform::Component {
public:
    static Room& Create(AquariumManager& manager, const RoomDefinition& definition);

    const RoomDefinition& Definition() const { return *definition_; }
    bool IsLoaded() const { return isLoaded_; }
    bool DoesAquariumFitIntoPosition(const IAquarium& tank, int index) const;
    bool AddAquariumToSlotIdx(IAquarium& tank, int index); // returns false if it doesn't fit
    const RoomCameraDefinition* GetCameraDefinition(int index) const;

    void Show(bool show);
    bool IsVisible() const;
    void SetNightMode(bool night);
    void UpdateLightColorProjector(const IAquarium& tank);
    void SetAdvancedNearClip(bool on); // hides furniture between the camera and the tank
    void SetDissolved(bool dissolved); // fades out furniture near the camera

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
    std::vector<platform::Ref<platform::Material>> materials_; // one for each RoomMesh
    platform::Ref<platform::Material> shadow_, light_;         // materials that are drawn on top of all pieces
    platform::Ref<platform::RenderTexture> outside_;           // cube map of the room, which the tank's glass reflects
    platform::Ref<IAquarium> tank_;
    int slot_ = -1;
    bool isLoaded_ = false, night_ = false;
};

} // namespace Shoalcore
