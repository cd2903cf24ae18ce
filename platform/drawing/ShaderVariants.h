#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/gpu/Gpu.h"

#include <cstddef>
#include <map>
#include <memory>
#include <utility>
#include <vector>

namespace platform {

class DrawingState;
struct ShaderProperty;

// Besides a shader's keywords, these ways to place vertices make variants.
enum VertexWays : uint32_t { SkinnedVertices = 1, InstancedVertices = 2, ShapedVertices = 4 };

// The programs of one shader, each compiled when it is first drawn.
class ShaderVariants {
public:
    // keywords: a bit for each keyword of the file. A program that doesn't compile is logged and draws magenta.
    GpuProgram* Find(const ShaderFile& file, int pass, uint32_t keywords, uint32_t ways);

private:
    struct Key {
        int Pass;
        uint32_t Keywords, Ways;
        auto operator<=>(const Key&) const = default;
    };
    std::map<Key, std::shared_ptr<GpuProgram>> programs_;
    int generation_ = 0;
};

// What a material comes to with the present globals, worked out anew only after changes.
struct Material::Cache {
    // Brings everything up to date. False without a shader.
    bool Refresh(const Material& material, DrawingState& state);
    void Refresh(const ShaderFile& file, const Material& material, DrawingState& state);
    // The textures that the program reads, by their place in the file. The reflected cube comes from the caller.
    void Bind(const GpuProgram& program, DrawingState& state, const Texture* mainTexture, const Texture* reflected);

    // Whether two that are up to date draw the same, but for their passes.
    bool SameAs(const Cache& other) const;

    const ShaderFile* File = nullptr;
    ShaderVariants* Variants = nullptr;
    uint32_t Keywords = 0;
    GpuSide<GpuBlock> Block;
    std::vector<GpuTexture*> Textures;

private:
    uint32_t materialVersion_ = 0, globalsVersion_ = 0, keywordsVersion_ = 0, ownKeywords_ = 0;
    int generation_ = 0;
    std::vector<std::byte> bytes_;
    std::vector<const ShaderProperty*> slots_; // of the textures, by their place
    std::vector<const Value*> values_;         // what is set for them, or none
};

} // namespace platform
