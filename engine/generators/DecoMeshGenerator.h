#pragma once

#include "platform/drawing/Texture.h"

#include <memory>

namespace Shoalcore {

struct DecoProceduralData;
struct DecorationMaterialDefinition;
struct PlainMesh;
struct ScatteredSpecialData;

// Models one stone, root, coral or the like from a seed and a size. First comes the constructor, then, on the main
// thread, RenderTextures, Displace and CompressTextures, then MakeShape. Constructor and MakeShape may run on a loading
// thread.
class DecoMeshGenerator {
public:
    virtual ~DecoMeshGenerator();
    DecoMeshGenerator(const DecoMeshGenerator&) = delete;

    virtual void RenderTextures() {}
    // Paints the textures and destroys them again, so that the graphics driver compiles the shaders; see Rehearsal.
    // Returns false if this generator paints none.
    virtual bool RehearseTextures() { return false; }
    virtual void Displace() {} // moves vertices by the height in the colour texture
    virtual void CompressTextures() {}
    // Returns the finished mesh with its colliders. Call it once: it frees what only the model needed.
    virtual PlainMesh MakeShape() = 0;

    // Returns the tentacles or moss that are part of the decoration.
    virtual std::shared_ptr<Shoalcore::ScatteredSpecialData> ScatteredSpecialData() const { return nullptr; }
    virtual bool ShouldDisplace() const { return false; }
    virtual void FreeTextures(); // only those that it has painted
    // Whether it shows the pictures of its material definition themselves, instead of painting textures from them.
    virtual bool ShowsPictures() const { return false; }

    platform::Ref<platform::Texture> mainTextureFinal() const { return mainTexture_; }
    platform::Ref<platform::Texture> normalTextureFinal() const { return normalTexture_; }
    // Textures of a sea fan's second sub-mesh, its polyps or net; null for other decorations.
    platform::Ref<platform::Texture> mainTexture2Final() const { return mainTexture2_; }
    platform::Ref<platform::Texture> normalTexture2Final() const { return normalTexture2_; }

    float mass() const { return mass_; }             // grams
    platform::Vector3 size() const { return size_; } // cm
    int randomSeed() const { return randomSeed_; }
    float targetSize() const { return targetSize_; }
    bool CanBeOvergrownByAlgae() const { return growAlgae_; }
    bool CanBeOvergrownByScattered() const { return growScattered_; }

protected:
    DecoMeshGenerator(int randomSeed, const DecorationMaterialDefinition* materialDefinition, float targetSize,
                      bool growAlgae, bool growScattered);

    // The generator's user must keep it loaded until the last call of CompressTextures or, if ShowsPictures, as long as
    // the textures are used.
    const DecorationMaterialDefinition* materialDefinition_;
    platform::Ref<platform::Texture> mainTexture_, normalTexture_, mainTexture2_, normalTexture2_;
    float mass_ = 0;
    platform::Vector3 size_;

private:
    int randomSeed_;
    float targetSize_;
    bool growAlgae_, growScattered_;
};

// Creates the generator for the record's meshType. If that fails, logs an error and returns null.
std::unique_ptr<DecoMeshGenerator> MakeDecoMeshGenerator(const DecoProceduralData& record,
                                                         const DecorationMaterialDefinition* materialDefinition,
                                                         float targetSize, int seed);

} // namespace Shoalcore
