#pragma once

#include "engine/animals/AnimalSkin.h"
#include "engine/animals/bigfish/BF_Brain.h"
#include "engine/animals/bigfish/BF_Ragdoll.h"
#include "engine/animals/bigfish/BigFishData.h"
#include "engine/contract/animals/IBigFish.h"
#include "platform/scene/Component.h"

#include <optional>
#include <vector>

namespace platform {
struct Contact;
class Renderer;
} // namespace platform

namespace BigFishEngine {

// A living animal of the open sea, such as a shark or a whale.
class BigFish : public platform::Component, public virtual Shoalcore::IBigFish {
public:
    struct Waters {
        float sizeUnitsPerMetre = 100;
        platform::Box swimBounds;
    };
    // Without `isSimulated`, the fish stands still for a picture.
    void Init(const BigFishData& species, Shoalcore::AnimalAddrData& assets,
              platform::AssetLoad<Shoalcore::AnimalAddrData> load, const platform::Material& look, const Waters& waters,
              bool isSimulated);

    const BigFishData& bigFishData() const { return *species_; }
    BF_Ragdoll& ragdoll() { return *ragdoll_; }
    BF_Brain& brain() { return *brain_; }
    platform::Renderer& renderer() const;

    float relativeSize() const { return relativeSize_; } // 0 to 1
    void SetRelativeSize(float size);
    float sizeInMetres() const { return sizeInMetres_; }
    void SetPosition(platform::Vector3 position); // of its head
    void SetRotation(platform::Quaternion rotation);
    void Pause(bool pause) { ragdoll_->SetPaused(pause || !isSimulated_); }
    void DampBeforeWatersurface() override { ragdoll_->DampBeforeWatersurface(); }

    void OnPhysicsStep() override;
    void OnFrame() override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<BigFish>&) {}

private:
    void OnBump(const platform::Contact& contact);
    void Follow(float seconds);

    const BigFishData* species_ = nullptr;
    platform::AssetLoad<Shoalcore::AnimalAddrData> load_; // keeps the body's assets in memory
    Shoalcore::AnimalSkin skin_;
    std::optional<BF_Ragdoll> ragdoll_;
    std::optional<BF_Brain> brain_;
    std::vector<ExtensionMover> extensions_;
    platform::Ref<platform::Transform> jaw_;
    float relativeSize_ = -1, sizeInMetres_ = 1;
    bool isSimulated_ = true;
};

} // namespace BigFishEngine
