#pragma once

#include "engine/generators/kernel/QuadMeshGenerator.h"
#include "engine/items/records/DecoData.h"

#include <memory>
#include <span>

namespace Shoalcore {

struct GeneratorKind {
    ProcMeshType type;
    std::unique_ptr<DecoMeshGenerator> (*make)(const GeneratorInput& input);
};

template <class G>
constexpr GeneratorKind KindMadeBy(ProcMeshType type) {
    return {type, [](const GeneratorInput& input) -> std::unique_ptr<DecoMeshGenerator> {
                return std::make_unique<G>(input);
            }};
}

std::span<const GeneratorKind> StoneKinds(), WoodKinds(), CoralKinds(), AnemoneKinds(), BambooKinds(), SeaFanKinds(),
    BackgroundKinds();

} // namespace Shoalcore
