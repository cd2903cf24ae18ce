#pragma once

#include "engine/contract/IScatteredSurface.h"
#include "engine/items/scattered/CarpetMesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

namespace Shoalcore {

class CarpetCrowd;
class IAquarium;

// A carpet that has grown on one host. It lies in the world, so whoever moves the host lets it grow anew.
class ScatteredSurface : public platform::Component, public virtual IScatteredSurface {
public:
    struct Settings {
        bool onGravel = false;
        bool apart = false; // never drawn together with others: it may hide alone
    };
    static ScatteredSurface& Create(IAquarium* aquarium, const ScatteredData& kind, CarpetMesh mesh,
                                    const Settings& settings);

    const ScatteredData& scatteredData() const override { return *kind_; }
    int VertexCount() const override { return static_cast<int>(carpet_.Positions.size()); }
    void HideGfx(bool hide) override;
    void ApplyRelativeFlow(float relativeFlow) override;
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;

    const CarpetMesh& carpet() const { return carpet_; }
    bool Hidden() const { return hidden_; }
    // It has stood still for a while.
    bool MayJoin() const { return !settings_.apart && frames_ >= FramesAlone; }
    void SetDrawnByCrowd(bool drawn);

    void OnFrame() override;
    void OnDestroyed() override;

private:
    static constexpr int FramesAlone = 30;

    void DrawAlone();

    const ScatteredData* kind_ = nullptr;
    Settings settings_;
    CarpetMesh carpet_;
    platform::Ref<CarpetCrowd> crowd_;
    platform::Ref<platform::MeshRenderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    bool hidden_ = false;
    int frames_ = 0;
};

} // namespace Shoalcore
