#pragma once

#include "engine/items/decorations/Decoration.h"

namespace Shoalcore {

struct DecoGroupDefinition;

// Several decorations that share one rigid body.
class DecorationGroup : public Decoration {
public:
    static DecorationGroup& Create(IAquarium& aquarium, const DecoGroupDefinition& definition, float size,
                                   LoadTicket ticket);

    DecoClass DecoClasses() const override;
    void Resize(float) override {}
    void HideGfx(bool hide) override;

    void ApplyMossSettings() override;
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;
    void AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random) override;
    void ComputeScatteredSurfaces() override;
    bool ComputeSomeSurfaces(const std::function<bool()>& isLate) override;
    void DestroyScatteredSurfaces() override;
    void RemoveStressedScatteredSurfaces(bool removePlants, bool removeCorals) override;

    const std::vector<platform::Ref<Decoration>>& parts() const { return parts_; }

    void OnCreated() override;

protected:
    void DestroyComponents() override;

private:
    void PartEnded(IAquariumItem* item);
    void AllEnded();
    template <class F>
    void ForParts(F act) const {
        for (const platform::Ref<Decoration>& part : parts_)
            if (part) act(*part);
    }

    const DecoGroupDefinition* definition_ = nullptr;
    std::unique_ptr<PendingLoads> loads_;
    std::vector<platform::Ref<Decoration>> parts_;
};

} // namespace Shoalcore
