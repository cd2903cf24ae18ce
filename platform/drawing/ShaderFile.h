#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/gpu/Gpu.h"

#include <array>
#include <deque>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

// A shader that can't be read or compiled; the text names file and line.
struct ShaderFault : std::runtime_error {
    using std::runtime_error::runtime_error;
};

enum class PropertyKind { Float, Int, Vector, Texture, Cube, Image };

// A value that materials give to the shader.
struct ShaderProperty {
    PropertyId Id;
    PropertyKind Kind = PropertyKind::Float;
    int Count = 1;  // above 1: an array of vectors
    int Offset = 0; // in the block of values; of textures and images: their number
    Vector4 Default;
    std::string DefaultTexture; // white, black, grey, flat or clear; of images: their format
};

// A number, or the property that holds it.
struct BlendFactor {
    int Number = 0;
    std::optional<PropertyId> Property{};
};

// One of the drawings that make up the look of a thing.
struct ShaderPass {
    std::string Name;
    CullMode Cull = CullMode::Back;
    DepthMode Depth = DepthMode::Write;
    BlendFactor Source{1, {}}, Destination;
    int StencilWrite = -1, StencilEqual = -1;
    bool Replace = false; // drawn only by cameras that ask for this pass
    bool Off = false;     // until a material switches it on
    std::string Vertex, Fragment, Control, Evaluation;
};

// A program that computes without drawing.
struct ShaderKernel {
    std::string Name;
    std::array<int, 3> GroupSize{1, 1, 1};
    std::string Code;
};

// A shader as it is written in content/shaders: declarations, shared code and passes.
class ShaderFile {
public:
    // The text of a file below content/shaders, or none.
    using Reader = std::function<std::optional<std::string>(const std::string& path)>;

    ShaderFile(std::string_view path, const Reader& read); // throws ShaderFault

    // The pass, or kernel, as text for the device, with these words defined.
    ProgramText Program(const ShaderPass& pass, const std::vector<std::string>& defines) const;
    ProgramText Program(const ShaderKernel& kernel) const;
    const ShaderProperty* Find(PropertyId id) const;
    int FindPass(std::string_view name) const; // -1 when missing

    std::string Name;
    bool Faulty = false; // stands in for one that can't be read, and draws magenta
    int Queue = 2000;
    std::vector<std::string> Keywords;
    std::vector<ShaderProperty> Properties;
    std::deque<ShaderPass> Passes; // stay in their place while more come
    std::deque<ShaderKernel> Kernels;
    int BlockSize = 0, TextureCount = 0, ImageCount = 0;

    // What the values for all materials come to for this shader: many materials ask after each change.
    struct SharedValues {
        uint32_t KeywordsVersion = 0, Keywords = 0; // bits of those that are on
        uint32_t GlobalsVersion = 0, Changed = 0;   // version of the last change that concerns it
    };
    mutable SharedValues Shared;

private:
    struct Parser;

    std::string Declarations() const;
    ProgramText Text(const std::string& part) const;

    std::string common_;
    std::vector<std::string> files_;
};

} // namespace platform
