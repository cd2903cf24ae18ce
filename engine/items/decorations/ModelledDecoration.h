#pragma once

#include "engine/items/decorations/MeshDecoration.h"

namespace Shoalcore {

// A decoration whose meshes are modelled as long as 1 and scaled to its size.
class ModelledDecoration : public MeshDecoration {
public:
    static ModelledDecoration& Create(const DecoModelledData& record, float size,
                                      const ScatteredPersistData* scattered);

    void Resize(float size) override;
    const DecoModelledData& record() const { return *record_; }

    void OnCreated() override;

protected:
    void DestroyComponents() override;

private:
    void LoadEnded(const DecoModelledDataAddressable* asset);
    void ShowSize();
    void RefreshSpecialScatteredData();

    const DecoModelledData* record_ = nullptr;
    platform::AssetLoad<DecoModelledDataAddressable> load_;
    std::optional<ScatteredPersistData> scattered_; // until it has loaded
};

// The roots of a carpet where a mesh is painted red. `relativeSize`: 0 to 1 between the smallest and the largest.
ScatteredSpecialData AddScattered(const platform::Mesh& mesh, const ScatteredData& kind, float relativeSize,
                                  float size);

} // namespace Shoalcore
