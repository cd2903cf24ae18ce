#include "platform/drawing/Compressed.h"

#include "platform/base/Log.h"
#include "platform/drawing/ComputeProgram.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/ShaderFile.h"
#include "platform/drawing/gpu/Gpu.h"

#include <algorithm>
#include <array>
#include <vector>

namespace platform {
namespace {

class CompressedTexture : public Texture {
public:
    CompressedTexture(const Texture& source, Packing packing, ComputeProgram& program);

    GpuTexture* Gpu() const override {
        std::unique_ptr<GpuTexture>& gpu = gpu_.Now();
        // A new device doesn't have the picture.
        if (!gpu) gpu = Backend::Now().MakeTexture(width_, height_, TextureFormat::Argb32, false, false);
        return gpu.get();
    }
};

CompressedTexture::CompressedTexture(const Texture& source, Packing packing, ComputeProgram& program)
    : Texture(source.Width(), source.Height()) {
    const int pixelsPerBlock = packing == Packing::Colors ? 2 : 4; // in `packed`
    std::vector<RectInt> mips;                                     // where `packed` has the blocks of each mip
    int rows = 0;
    for (int level = 0; std::max(width_, height_) >> level > 0; ++level) {
        const auto blocks = [level](int pixels) { return (std::max(pixels >> level, 1) + 3) / 4; };
        mips.emplace_back(0, rows, blocks(width_) * pixelsPerBlock, blocks(height_));
        rows += mips.back().height;
    }
    const TemporaryTexture packed({.Width = mips.front().width, .Height = rows, .Writable = true});
    const int kernel = program.Kernel("Compress");
    const std::array<int, 3> group = program.GroupSize(kernel);
    program.SetTarget(kernel, "blocks", *packed);
    program.Set("_MainTex", Ref<Texture>(const_cast<Texture*>(&source)));
    program.Set("_Packing", static_cast<int>(packing));
    for (size_t level = 0; level < mips.size(); ++level) {
        program.Set("_Level", static_cast<int>(level));
        program.Set("_FirstRow", mips[level].y);
        program.Dispatch(kernel, mips[level].width / pixelsPerBlock / group[0] + 1, mips[level].height / group[1] + 1,
                         1);
    }
    std::vector<std::vector<Color32>> blocks;
    for (const RectInt& mip : mips) {
        blocks.emplace_back(static_cast<size_t>(mip.width) * mip.height);
        Backend::Now().Read(*packed->Gpu(), 0, mip, blocks.back());
    }
    gpu_.Now() = Backend::Now().MakeCompressed(width_, height_, packing, blocks);
    filter_ = source.Filter(), wrap_ = source.Wrap(), anisotropy_ = source.Anisotropy();
    ApplySampling();
}

} // namespace

Ref<Texture> Compressed(Ref<Texture> texture, Packing packing) {
    bool& keeps = Device::Abilities().KeepsCompressed;
    const Ref<ComputeProgram> program = keeps ? ComputeProgram::Find("Compress") : nullptr;
    if (!program) return texture;
    try {
        const Ref<Texture> compressed = New<CompressedTexture>(*texture, packing, *program);
        Destroy(texture.Get());
        return compressed;
    } catch (const ShaderFault& fault) {
        Log(LogLevel::Error, fault.what());
        keeps = false; // it would fail each time
        return texture;
    }
}

} // namespace platform
