#pragma once

#include "engine/contract/game/IConnectorGravel.h"
#include "engine/contract/game/Twin.h"
#include "engine/contract/items/IGravel.h"
#include "engine/items/AquariumItem.h"
#include "engine/items/gravel/GravelMaps.h"
#include "engine/items/gravel/GravelShape.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/scattered/CarpetHost.h"
#include "platform/content/Assets.h"
#include "platform/physics/Contacts.h"

#include <array>

namespace platform {
class TerrainCollider;
}

namespace Shoalcore {

class GravelStroke;
class IHabitat;
struct NewGravel;

// The floor of a tank or habitat: two kinds of gravel on a grid of heights, made from a seed.
class Gravel : public AquariumItem, public CarpetHost, public virtual IGravel, public platform::ContactListener {
public:
    Gravel();
    static Gravel& Create(IAquarium& aquarium, const NewGravel& wanted, LoadTicket ticket);

    IConnectorGravel* gfxGravel() const override { return gfxGravel_; }
    void SetGfxGravel(IConnectorGravel* twin) override;

    platform::Collider* TerrainCollider() const override;
    float GetHeightAtPosition(float x, float z) const override;
    float GetHeightAtPositionFast(float x, float z) const override;
    const GravelGrid& grid() const { return grid_; }

    void SetGravelData(const GravelData* gravelDataA, const GravelData* gravelDataB) override;
    // Replaces the terrain by another random one. What stands on the floor moves up or down with it.
    void MakeRandomKT7(int32_t seed);
    // Replaces the terrain by random hills from a recipe. For empty tanks: stones and roots stay where they are.
    void MakeRandom(const AutoAquaGravelData& recipe, int32_t seed) override;

    // Recolour gravel A (`kind` is 0) or B. `offset`: 0 to 1 for the hue, −0.5 to 0.5 for the saturation.
    void SetRecoloringHue(int kind, float offset);
    void SetRecoloringSaturation(int kind, float offset);

    void ApplyMossSettings();
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;
    void EmitDirtParticle(platform::Vector3 position, float power) override;

    void AddAutoScatteredSpheres(const MiscScatteredData& patch, MyRandom& random, bool mirrorX) override;
    void AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random, platform::Vector3 center,
                                 float radius) override;

    // The brush that shapes the floor or paints carpets on it. These functions show its area on the floor.
    void SetEditMode(bool on) override;
    void SetEditPosition(const platform::Ray& ray, bool show) override;
    void SetEditBrush(float radius, float power) override;
    float EditRadius() const { return editRadius_; }
    float EditPower() const { return editPower_; }
    // Strokes of the brush, where the ray meets the surface. Only tests call these four functions so far.
    void ChangeHeightAtHit(const platform::Ray& ray, float by); // cm at full power
    void ChangeGravelTypeAtHit(const platform::Ray& ray, const GravelData& kind);
    void ChangeMossPowerAtHit(const platform::Ray& ray, float amount);
    void SmoothAtHit(const platform::Ray& ray);

    void RefreshComplexDisplay() override;
    void RefreshFadingData() override { mapsAsked_ = true; }

    void OnCreated() override;
    void OnLateFrame() override;
    void OnContactBegin(const platform::Contact& contact) override { Stir(contact); }
    void OnContactStay(const platform::Contact& contact) override { Stir(contact); }

protected:
    std::optional<BrushHit> CastBrush(const platform::Ray& ray) const override;
    std::unique_ptr<CarpetGround> MakeGround() const override;
    void Disconnect() override;
    void DestroyComponents() override;

private:
    struct Kind {
        const GravelData* Data = nullptr;
        platform::AssetLoad<GravelDataAddressable> Load, NextLoad;
        const GravelData* Next = nullptr;                   // replaces `Data` once both new kinds have loaded
        float Hue = 0, Saturation = 0;                      // see SetRecoloringHue
        platform::Ref<platform::RenderTexture> Recolored{}; // null if the colours aren't shifted
    };

    void Recolor(float& offset, float value, size_t kind);
    const IHabitat* Habitat() const;
    GravelFloor Floor() const;
    void BeginLoads();
    void LoadEnded();
    void Build();
    void UpdateMesh();
    void UpdateTerrainCollider();
    void RefreshUnderside();
    void TerrainChanged();
    GravelStroke StrokeAt(const platform::Ray& ray);
    float HighestGravel() const; // cm above the tank's bottom
    void RefreshMaterial();
    void ShowColors(size_t kind);
    platform::Material* Look() const;
    void Stir(const platform::Contact& contact);
    void Paint(platform::Vector3 from, const ScatteredData& kind, float size, float density);

    Twin<IConnectorGravel> gfxGravel_;
    std::array<Kind, 2> kinds_;
    GravelGrid grid_;
    platform::Vector4 pictureOffsets_;
    platform::Box shapeBounds_;
    platform::Ref<platform::TerrainCollider> terrain_;
    GravelMaps maps_;
    bool mapsAsked_ = false, areMapsKnown_ = false, simple_ = false, editMode_ = false;
    uint32_t mappedLook_ = 0; // version of the material when the maps were drawn; 0: the shape has changed since
    float editRadius_ = 10, editPower_ = 1;
};

} // namespace Shoalcore
