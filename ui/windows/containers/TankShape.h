#pragma once

#include "contracts/containers/ContainerSizes.h"
#include "platform/ui/Graphic.h"

namespace kt7 {

// A glass tank in its true proportions, with its water and gravel.
class TankShape final : public platform::Graphic {
public:
    // It leaves room for one of the largest size.
    void Show(const SimpleContainerSizeStructBased& size, const SimpleContainerSizeStructBased& largest);

    void FillMesh(platform::UiMesh& mesh) override;
    static void Describe(platform::Fields<TankShape>& fields);

private:
    SimpleContainerSizeStructBased size_, largest_;
};

} // namespace kt7
