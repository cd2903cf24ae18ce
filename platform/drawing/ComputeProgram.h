#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/drawing/Material.h"

namespace platform {

class ShaderFile;
class GpuProgram;

// A file with kernels that compute into writable targets.
class ComputeProgram : public Object {
public:
    // By the name of its .compute file in content/shaders. None when it is missing or the device can't compute.
    static Ref<ComputeProgram> Find(std::string_view name);

    explicit ComputeProgram(std::unique_ptr<ShaderFile>);
    ~ComputeProgram() override;

    int Kernel(std::string_view name) const; // -1 when missing
    std::array<int, 3> GroupSize(int kernel) const;
    void Set(PropertyId, const Value&);
    void SetTarget(int kernel, PropertyId, RenderTexture&);
    void Dispatch(int kernel, int x, int y, int z); // numbers of groups; finished for whatever draws or computes next

private:
    struct KernelState;

    std::unique_ptr<ShaderFile> file_;
    std::unique_ptr<Material> look_; // holds the values
    std::vector<KernelState> kernels_;
};

} // namespace platform
