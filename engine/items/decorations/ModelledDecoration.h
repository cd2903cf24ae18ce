#pragma once

#include "engine/items/decorations/MeshDecoration.h"

namespace Shoalcore {

// A decoration whose mesh comes from a .mesh file (see MeshRecipe.h). The mesh has length 1 and is scaled to the
// decoration's size.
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

// Returns the roots of a carpet that grows where the red channel of the mesh's vertex colours isn't near 0.
// `relativeSize`: the decoration's size between the smallest (0) and the largest (1) of its kind; `size`: in cm.
ScatteredSpecialData AddScattered(const platform::Mesh& mesh, const ScatteredData& kind, float relativeSize,
                                  float size);

} // namespace Shoalcore
