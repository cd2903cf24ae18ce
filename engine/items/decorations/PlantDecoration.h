#pragma once

#include "engine/items/decorations/Decoration.h"
#include "engine/items/records/DecoData.h"

namespace QVPlantEditor {
class Plant;
struct GrownPlant;
} // namespace QVPlantEditor

namespace Shoalcore {

// A living plant, which keeps its distance to other plants and sways in the current.
class PlantDecoration : public Decoration {
public:
    static PlantDecoration& Create(const DecoPlantData& record, float size, int32_t seed);

    DecoClass DecoClasses() const override;
    bool IsPlant() const override { return true; }
    void Resize(float size) override;
    void HideGfx(bool hide) override;
    void SetPaused(bool paused) override;

    void SetPosition(platform::Vector3 position) override;
    void SetRotation(platform::Quaternion rotation) override;
    void AddEulerAngles(platform::Vector3 degrees) override;
    void DragFinished() override { PlaceRoots(); }
    void SetValidPositionAndRotation(platform::Vector3 position, platform::Quaternion rotation) override;
    void FixPosition() override {}
    bool Hangs() const override;
    void UnfixPosition() override; // if it hangs, puts its roots on the ground at once
    void FindPlaceAndFixPosition() override {}
    bool WaitAboveGround(const IsSeenAt& isSeen) override; // never chooses a place on a stone
    AutoPlaced PlaceForAutoDeco(platform::Scene& physics, const AutoPlacement& how, MyRandom& random) override;
    void PlaceRoots() override;
    void FreezeMotion(bool freeze) override;

    void SetSelected(bool selected) override;
    void ShowUnavailableForScattered(platform::Vector3 hit, float radius) override;
    void SetSickness(float sickness) override;
    void ApplyMossSettings() override;
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;
    void AddAutoScatteredSpheres(const DecoScatteredData&, MyRandom&) override {}

    QVPlantEditor::Plant* plant() const { return plant_; }
    int32_t generatorSeed() const { return seed_; }
    float Reach() const { return noDecoRadius_; } // radius of the plant with its leaves, cm

    void OnCreated() override;
    void OnPhysicsStep() override;

protected:
    void PlaceInsideBorders(platform::Vector3 position, platform::Quaternion rotation) override;
    bool IsPolledForSickness() const override { return !frozen_; }
    void DestroyComponents() override;

private:
    void LoadEnded(const QVPlantEditor::PlantTextures* textures);
    platform::Routine Grow();
    std::function<QVPlantEditor::GrownPlant()> Growing() const; // any thread may call the returned function
    void Finish(QVPlantEditor::GrownPlant grown);
    void Generate(QVPlantEditor::GrownPlant grown);
    bool PlaceOutsideOtherPlants(platform::Vector3& position) const;

    const DecoPlantData* record_ = nullptr;
    int32_t seed_ = 0;
    platform::AssetLoad<QVPlantEditor::PlantTextures> load_;
    platform::Ref<QVPlantEditor::Plant> plant_;
    float noDecoRadius_ = 0, noDecoHeight_ = 0;
    bool frozen_ = false;
};

} // namespace Shoalcore
