#pragma once

#include "platform/drawing/Mesh.h"
#include "platform/drawing/Texture.h"

#include <memory>
#include <vector>

namespace Shoalcore {

struct DecoProceduralData;
struct DecorationMaterialDefinition;
struct ScatteredSpecialData;

// Models one stone, root, coral or the like from a seed and a size. The constructor may run on a loading thread. Then
// call on the main thread, in this order: RenderTextures, Displace, CompressTextures, ToEngineMesh,
// ToEngineColliderMeshes.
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
    virtual platform::Ref<platform::Mesh> ToEngineMesh() = 0; // the caller must destroy it
    // Returns the corners of each convex collider.
    virtual std::vector<std::vector<platform::Vector3>> ToEngineColliderMeshes() = 0;

    // Returns the tentacles or moss that are part of the decoration.
    virtual std::shared_ptr<Shoalcore::ScatteredSpecialData> ScatteredSpecialData() const { return nullptr; }
    virtual bool ShouldDisplace() const { return false; }
    virtual void FreeTextures(); // only those that it has painted
    // Whether it shows the pictures of its material definition themselves, instead of painting textures from them.
    virtual bool ShowsPictures() const { return false; }
    virtual void FreeModel() {} // call it once only the textures are still needed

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

    // The generator's user must keep it loaded until FreeModel or, if ShowsPictures, as long as the textures are used.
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
