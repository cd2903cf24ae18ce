#pragma once

#include "contracts/containers/ContainerSizes.h"
#include "platform/ui/Graphic.h"

namespace kt7 {

// A glass tank in its true proportions, with its water and gravel.
class TankShape final : public platform::Graphic {
public:
    // Draws a tank of this size, at a scale at which one of the `largest` size would just fit.
    void Show(const SimpleContainerSizeStructBased& size, const SimpleContainerSizeStructBased& largest);

    void FillMesh(platform::UiMesh& mesh) override;
    static void Describe(platform::Fields<TankShape>& fields);

private:
    SimpleContainerSizeStructBased size_, largest_;
};

} // namespace kt7
