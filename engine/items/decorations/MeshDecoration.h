#pragma once

#include "engine/items/decorations/Decoration.h"
#include "engine/items/records/DecoData.h"

namespace Shoalcore {

// A decoration with a mesh and a rigid body. Depending on its kind, moss and carpets can grow on it.
class MeshDecoration : public Decoration {
public:
    DecoClass DecoClasses() const override { return classes_; }
    bool CanBeOvergrownByScattered() const override { return growsScattered_; }
    bool CanBeOvergrownByAlgae() const { return growsAlgae_; }

    void SetSickness(float sickness) override;
    void ApplyMossSettings() override;
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;

protected:
    void Describe(const DecoBaseData& record, bool growsAlgae, bool growsScattered);
    bool IsCoral() const { return kt7::HasAny(classes_, DecoClass::Coral); }
    float Sickness() const { return sickness_; }
    // Makes all materials look sick: 0 not at all, 1 fully.
    void ShowSickness(float sickness);
    std::unique_ptr<CarpetGround> MakeGround() const override;

private:
    bool StandsUpright() const override { return standsUpright_; }

    DecoClass classes_{};
    bool standsUpright_ = false, growsAlgae_ = false, growsScattered_ = false;
    float sickness_ = 0;
};

} // namespace Shoalcore
