#include "platform/drawing/ComputeProgram.h"

#include "platform/base/Log.h"
#include "platform/drawing/DrawingState.h"
#include "platform/drawing/ShaderFile.h"
#include "platform/drawing/ShaderVariants.h"

#include <fmt/core.h>

#include <algorithm>

namespace platform {

struct ComputeProgram::KernelState {
    std::shared_ptr<GpuProgram> Program;
    int Generation = 0;
    std::vector<Ref<RenderTexture>> Targets; // by the number of the image
};

Ref<ComputeProgram> ComputeProgram::Find(std::string_view name) {
    if (!Backend::Now().Abilities.Compute) return {};
    return DrawingState::Now().FindCompute(name);
}

ComputeProgram::ComputeProgram(std::unique_ptr<ShaderFile> file)
    : file_(std::move(file)), look_(std::make_unique<Material>(nullptr)), kernels_(file_->Kernels.size()) {
    SetName(file_->Name);
    for (KernelState& kernel : kernels_) kernel.Targets.resize(static_cast<size_t>(file_->ImageCount));
}

ComputeProgram::~ComputeProgram() = default;

int ComputeProgram::Kernel(std::string_view name) const {
    const auto found = std::ranges::find(file_->Kernels, name, &ShaderKernel::Name);
    return found == file_->Kernels.end() ? -1 : static_cast<int>(found - file_->Kernels.begin());
}

std::array<int, 3> ComputeProgram::GroupSize(int kernel) const {
    return file_->Kernels.at(static_cast<size_t>(kernel)).GroupSize;
}

void ComputeProgram::Set(PropertyId id, const Value& value) { look_->Set(id, value); }

void ComputeProgram::SetTarget(int kernel, PropertyId id, RenderTexture& target) {
    const ShaderProperty* property = file_->Find(id);
    if (!property || property->Kind != PropertyKind::Image || !target.Settings().Writable) {
        Log(LogLevel::Error, fmt::format("{} can't write to {}", Name(), id.Name()));
        return;
    }
    kernels_.at(static_cast<size_t>(kernel)).Targets[static_cast<size_t>(property->Offset)] = &target;
}

void ComputeProgram::Dispatch(int kernel, int x, int y, int z) {
    KernelState& state = kernels_.at(static_cast<size_t>(kernel));
    if (!state.Program || state.Generation != DeviceGeneration()) {
        state.Program = Backend::Now().MakeProgram(file_->Program(file_->Kernels[static_cast<size_t>(kernel)]));
        state.Generation = DeviceGeneration();
    }
    std::vector<GpuTexture*> targets;
    for (const Ref<RenderTexture>& target : state.Targets) targets.push_back(target ? target->Gpu() : nullptr);
    Material::Cache& values = look_->Prepared();
    values.Refresh(*file_, *look_, DrawingState::Now());
    values.Bind(*state.Program, DrawingState::Now(), nullptr, nullptr);

    ComputeRecord record;
    record.Program = state.Program.get();
    record.Values = values.Block.Now().get();
    record.Textures = values.Textures;
    record.Targets = targets;
    record.Groups = {x, y, z};
    Backend::Now().Compute(record);
}

} // namespace platform
