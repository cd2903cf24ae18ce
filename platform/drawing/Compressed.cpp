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
    CompressedTexture(const Texture& source, Packing packing) : Texture(source.Width(), source.Height()) {
        gpu_.Now() = Compression(source, packing).Finish();
        filter_ = source.Filter(), wrap_ = source.Wrap(), anisotropy_ = source.Anisotropy();
        ApplySampling();
    }

    GpuTexture* Gpu() const override {
        std::unique_ptr<GpuTexture>& gpu = gpu_.Now();
        // A new device doesn't have the picture.
        if (!gpu) gpu = Backend::Now().MakeTexture(width_, height_, TextureFormat::Argb32, false, false);
        return gpu.get();
    }
};

int PixelsPerBlock(Packing packing) { return packing == Packing::Colors ? 2 : 4; } // in the packed texture

std::vector<RectInt> PackedMips(int width, int height, Packing packing) {
    std::vector<RectInt> mips;
    int rows = 0;
    for (int level = 0; std::max(width, height) >> level > 0; ++level) {
        const auto blocks = [level](int pixels) { return (std::max(pixels >> level, 1) + 3) / 4; };
        mips.emplace_back(0, rows, blocks(width) * PixelsPerBlock(packing), blocks(height));
        rows += mips.back().height;
    }
    return mips;
}

// Calls `compress`, which compresses a texture. Returns false if the device doesn't keep textures compressed, or if its
// driver can't compile the program for that.
template <class F>
bool Try(F&& compress) {
    bool& keeps = Device::Abilities().KeepsCompressed;
    if (!keeps || !ComputeProgram::Find("Compress")) return false;
    try {
        compress();
        return true;
    } catch (const ShaderFault& fault) {
        Log(LogLevel::Error, fault.what());
        return keeps = false; // it would fail each time
    }
}

} // namespace

Compression::Compression(const Texture& source, Packing packing)
    : width_(source.Width()),
      height_(source.Height()),
      packing_(packing),
      mips_(PackedMips(width_, height_, packing)),
      packed_({.Width = mips_.front().width, .Height = mips_.back().y + mips_.back().height, .Writable = true}) {
    ComputeProgram& program = *ComputeProgram::Find("Compress");
    const int kernel = program.Kernel("Compress");
    const std::array<int, 3> group = program.GroupSize(kernel);
    program.SetTarget(kernel, "blocks", *packed_);
    program.Set("_MainTex", Ref<Texture>(const_cast<Texture*>(&source)));
    program.Set("_Packing", static_cast<int>(packing));
    for (size_t level = 0; level < mips_.size(); ++level) {
        program.Set("_Level", static_cast<int>(level));
        program.Set("_FirstRow", mips_[level].y);
        program.Dispatch(kernel, mips_[level].width / PixelsPerBlock(packing) / group[0] + 1,
                         mips_[level].height / group[1] + 1, 1);
    }
}

std::unique_ptr<GpuTexture> Compression::Finish() {
    if (generation_ != DeviceGeneration()) return nullptr;
    std::vector<std::vector<Color32>> blocks;
    for (const RectInt& mip : mips_) {
        blocks.emplace_back(static_cast<size_t>(mip.width) * mip.height);
        Backend::Now().Read(*packed_->Gpu(), 0, mip, blocks.back());
    }
    return Backend::Now().MakeCompressed(width_, height_, packing_, blocks);
}

Ref<Texture> Compressed(Ref<Texture> texture, Packing packing) {
    Ref<Texture> compressed;
    if (!Try([&] { compressed = New<CompressedTexture>(*texture, packing); })) return texture;
    Destroy(texture.Get());
    return compressed;
}

void CompressionQueue::Advance() {
    constexpr int FramesToWait = 3; // until the device has finished: reading the result sooner would wait for it
    if (present_ && ++age_ < FramesToWait) return;
    if (present_) {
        const Ref<Texture2D> texture = std::move(waiting_.front());
        waiting_.pop_front();
        if (std::unique_ptr<GpuTexture> made = texture ? present_->Finish() : nullptr) {
            texture->gpu_.Now() = std::move(made);
            texture->ApplySampling();
        }
        present_.reset();
    }
    while (!waiting_.empty() && !waiting_.front()) waiting_.pop_front(); // destroyed meanwhile
    if (waiting_.empty()) return;
    const Texture2D& next = *waiting_.front();
    if (!Try([&] { present_.emplace(next, *next.packing_); })) waiting_.clear();
    age_ = 0;
}

} // namespace platform
