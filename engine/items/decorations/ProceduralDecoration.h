#pragma once

#include "engine/items/decorations/MeshDecoration.h"

#include <functional>
#include <memory>

namespace Shoalcore {

class DecoMeshGenerator;

// A decoration that is generated from a seed, at its real size, such as a stone or a coral.
class ProceduralDecoration : public MeshDecoration {
public:
    ProceduralDecoration();
    ~ProceduralDecoration() override;
    static ProceduralDecoration& Create(const DecoProceduralData& record, float size, int32_t seed,
                                        const ScatteredPersistData* scattered);

    void Resize(float size) override;
    void SetSelected(bool selected) override;
    void SetSickness(float sickness) override;
    const DecoProceduralData& record() const { return *record_; }
    int32_t generatorSeed() const { return seed_; }

    void OnCreated() override;

protected:
    void DestroyComponents() override;

private:
    const platform::AssetRef<DecorationMaterialDefinition>& Definition() const; // the seed chooses one of its kind's
    void LoadEnded(const DecorationMaterialDefinition* definition);
    platform::Routine Generate();
    // Steps of generating: modelling, painting, shaping. Any thread may call the functions that two of them return.
    using Model = std::unique_ptr<DecoMeshGenerator>; // null: it can't be generated
    std::function<Model()> Modelling() const;
    bool Paint(Model model);
    struct Shape;
    std::function<Shape()> Shaping() const;
    void ShowGenerated(Shape shape);
    void Finish(Shape shape);
    bool IsGorgonia() const;
    bool StandsOnItsStem() const override;

    const DecoProceduralData* record_ = nullptr;
    int32_t seed_ = 0;
    // Null while the decoration is only shown: the pictures from which it was painted would take much memory.
    platform::AssetLoad<DecorationMaterialDefinition> load_;
    platform::Asset<platform::Texture2D> grain_;
    std::shared_ptr<DecoMeshGenerator> generator_; // shared with a loading thread while that is shaping
    std::optional<ScatteredPersistData> scattered_;
    bool polypsHidden_ = false; // of a sick sea fan
};

} // namespace Shoalcore
