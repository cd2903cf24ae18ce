#pragma once

#include "engine/items/decorations/MeshDecoration.h"
#include "platform/content/BackgroundWork.h"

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
    using Model = std::unique_ptr<DecoMeshGenerator>; // null: it can't be generated
    void Finish(bool isPainted);
    std::function<Model()> Modelling() const; // any thread may call the returned function
    bool Paint(Model model);
    void ShowGenerated();
    bool IsGorgonia() const;
    bool StandsOnItsStem() const override;

    const DecoProceduralData* record_ = nullptr;
    int32_t seed_ = 0;
    // Null while the decoration is only shown: the pictures from which it was painted would take much memory.
    platform::AssetLoad<DecorationMaterialDefinition> load_;
    platform::Asset<platform::Texture2D> grain_;
    platform::BackgroundWork<Model> coming_;
    Model generator_;
    std::optional<ScatteredPersistData> scattered_;
    bool polypsHidden_ = false; // of a sick sea fan
};

} // namespace Shoalcore
