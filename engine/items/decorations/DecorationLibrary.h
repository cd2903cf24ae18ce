#pragma once

#include "engine/contract/items/IItemMaker.h"
#include "engine/items/records/DecoData.h"
#include "platform/scene/Component.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Shoalcore {

class Decoration;
class DecorationGroup;
class ModelledDecoration;
struct Background3DData;
struct DecoGroupDefinition;

struct DecorationMetaData {
    float minSize = 1, maxSize = 1; // cm
    bool usesRandomSeed = false;    // each seed gives another shape; if false, it only chooses a variant
    WaterType waterType{};
    DecoClass decoClasses{};
    bool placeUpright = false, canBeOvergrownByAlgae = false;
    float opensAt = -1; // see DecoBaseData
};

// Finds and creates decorations, and creates the gravel, rock walls and lamps of tanks. "Stones&A" and "Stones&B" are
// variants of one prototype "Stones"; the seed chooses between them.
class DecorationLibrary : public platform::Component, public virtual IItemMaker {
public:
    static constexpr std::string_view BubbleDecorationNameId = "BubbleDeco";

    IDecoration* CreateDecoration(const NewDecoration& wanted, LoadTicket ticket = {}) override;
    bool IsPlant(std::string_view identifier) const override;
    IGravel* CreateGravel(IAquarium& aquarium, const NewGravel& wanted, LoadTicket ticket = {}) override;
    IBackground3D* CreateBackground3D(IAquarium& aquarium, const NewBackground3D& wanted,
                                      LoadTicket ticket = {}) override;
    ILamp* CreateMainLamp(IAquarium& aquarium) override;
    ISpot* CreateSpot(IAquarium& aquarium, const SpotlightData& data) override;
    // Creates a decoration at the origin, outside of any tank.
    ModelledDecoration* CreateDecoration(const DecoModelledData& record, float size, LoadTicket ticket = {});

    static bool IsBubble(std::string_view id) { return id == BubbleDecorationNameId; }
    const DecoPlantData* GetPlantData(std::string_view id) const;
    const DecoProceduralData* GetDecoProceduralData(std::string_view id) const;
    const DecoModelledData* GetDecoModelledData(std::string_view id, int32_t seed) const;
    DecorationMetaData GetDecorationMetaData(std::string_view id) const;
    const platform::Sprite* GetDecorationThumbnail(std::string_view id, int32_t seed) const;
    bool HasVariantThumbnails(std::string_view id) const; // each variant has its own
    int GetDecorationVersionsCount(std::string_view id) const;
    // Returns the seed that chooses the variant with this full name, such as "Stones&B"; -1 if there is none.
    int GetSeedForSpecificModelledDecoration(std::string_view id, std::string_view variant) const;
    std::vector<std::string> GetAllDecorationPrototypeIds() const;

    static void Describe(platform::Fields<DecorationLibrary>&) {}

    void OnCreated() override;

private:
    // The variants of each modelled prototype, sorted as in the catalogue.
    using Variants = std::map<std::string, std::vector<const DecoModelledData*>, std::less<>>;

    const std::vector<const DecoModelledData*>* VariantsOf(std::string_view id) const;

    Variants modelled_;
    std::vector<std::string> ids_;
};

} // namespace Shoalcore
