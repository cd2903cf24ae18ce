#include "engine/generators/DecoMeshGenerator.h"

#include "engine/generators/GeneratorKinds.h"
#include "platform/base/Log.h"

#include <stdexcept>

namespace Shoalcore {

using namespace platform;

DecoMeshGenerator::DecoMeshGenerator(int randomSeed, const DecorationMaterialDefinition* materialDefinition,
                                     float targetSize, bool growAlgae, bool growScattered)
    : materialDefinition_(materialDefinition),
      randomSeed_(randomSeed),
      targetSize_(targetSize),
      growAlgae_(growAlgae),
      growScattered_(growScattered) {}

DecoMeshGenerator::~DecoMeshGenerator() = default;

void DecoMeshGenerator::FreeTextures() {
    Destroy(mainTexture_);
    Destroy(normalTexture_);
    mainTexture_ = normalTexture_ = nullptr;
}

std::unique_ptr<DecoMeshGenerator> MakeDecoMeshGenerator(const DecoProceduralData& record,
                                                         const DecorationMaterialDefinition* materialDefinition,
                                                         float targetSize, int seed) {
    const GeneratorInput input{seed, materialDefinition, targetSize, record.canBeOvergrownByAlgae,
                               record.canBeOvergrownByScattered};
    try {
        for (const auto& family :
             {StoneKinds(), WoodKinds(), CoralKinds(), AnemoneKinds(), BambooKinds(), SeaFanKinds(), BackgroundKinds()})
            for (const GeneratorKind& kind : family)
                if (kind.type == record.meshType) return kind.make(input);
        Log(LogLevel::Error, record.Name + ": nobody models a " + EnumName(record.meshType));
    } catch (const std::exception& fault) {
        Log(LogLevel::Error, record.Name + " of seed " + std::to_string(seed) + " can't be modelled: " + fault.what());
    }
    return nullptr;
}

} // namespace Shoalcore
