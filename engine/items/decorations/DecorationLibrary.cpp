#include "engine/items/decorations/DecorationLibrary.h"

#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/decorations/BubbleDecoration.h"
#include "engine/items/decorations/ModelledDecoration.h"
#include "engine/items/decorations/PlantDecoration.h"
#include "engine/items/decorations/ProceduralDecoration.h"
#include "engine/items/gravel/Gravel.h"
#include "engine/items/lamps/Lamp.h"
#include "engine/items/lamps/Spot.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/MossData.h"
#include "engine/items/wall/Background3D.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"

#include <algorithm>
#include <cstdlib>

using namespace platform;

namespace Shoalcore {

void DecorationLibrary::OnCreated() {
    for (const DecoProceduralData* record : CatalogueOf<DecoProceduralData>()) ids_.push_back(record->Name);
    for (const DecoPlantData* record : CatalogueOf<DecoPlantData>()) ids_.push_back(record->Name);
    for (const DecoModelledData* record : CatalogueOf<DecoModelledData>()) {
        const std::string base = record->Name.substr(0, record->Name.find('&'));
        std::vector<const DecoModelledData*>& variants = modelled_[base];
        if (variants.empty()) ids_.push_back(base);
        if (!variants.empty() && (variants.front()->Name == base || record->Name == base)) {
            Log(LogLevel::Error, "The decoration " + base + " has variants and a record of its own");
            continue;
        }
        variants.push_back(record);
    }
    ids_.emplace_back(BubbleDecorationNameId);
    std::vector<std::string> once;
    for (std::string& id : ids_)
        if (std::ranges::find(once, id) == once.end()) once.push_back(std::move(id));
    ids_ = std::move(once);
}

const std::vector<const DecoModelledData*>* DecorationLibrary::VariantsOf(std::string_view id) const {
    const auto found = modelled_.find(id);
    return found == modelled_.end() ? nullptr : &found->second;
}

const DecoPlantData* DecorationLibrary::GetPlantData(std::string_view id) const {
    return World::Now().Content().Find<DecoPlantData>(id);
}
const DecoProceduralData* DecorationLibrary::GetDecoProceduralData(std::string_view id) const {
    return World::Now().Content().Find<DecoProceduralData>(id);
}
const DecoModelledData* DecorationLibrary::GetDecoModelledData(std::string_view id, int32_t seed) const {
    const std::vector<const DecoModelledData*>* const variants = VariantsOf(id);
    if (!variants) return nullptr;
    return (*variants)[static_cast<size_t>(std::llabs(static_cast<long long>(seed))) % variants->size()];
}
bool DecorationLibrary::IsPlant(std::string_view identifier) const { return GetPlantData(identifier) != nullptr; }

IDecoration* DecorationLibrary::CreateDecoration(const NewDecoration& wanted, LoadTicket ticket) {
    const std::string& id = wanted.identifier;
    Decoration* made = nullptr;
    if (IsBubble(id))
        made = &BubbleDecoration::Create(wanted.size, wanted.aquarium);
    else if (const DecoProceduralData* const generated = GetDecoProceduralData(id))
        made = &ProceduralDecoration::Create(*generated, wanted.size, wanted.seed, wanted.scattered);
    else if (const DecoPlantData* const plant = GetPlantData(id))
        made = &PlantDecoration::Create(*plant, wanted.size, wanted.seed);
    else if (const DecoModelledData* const modelled = GetDecoModelledData(id, wanted.seed))
        made = &ModelledDecoration::Create(*modelled, wanted.size, wanted.scattered);
    if (!made) Log(LogLevel::Warning, "There is no decoration " + id);
    if (!made || made->Destroyed()) return nullptr; // if destroyed, it has failed to load already
    made->SetAquarium(wanted.aquarium);
    if (wanted.gfxDecoration) {
        made->SetGfxDecoration(wanted.gfxDecoration);
        wanted.gfxDecoration->SetConnected(made);
    }
    made->AddLoadFinishedData(std::move(ticket), wanted.position, wanted.rotation, wanted.aquarium);
    return made;
}

ModelledDecoration* DecorationLibrary::CreateDecoration(const DecoModelledData& record, float size, LoadTicket ticket) {
    ModelledDecoration& made = ModelledDecoration::Create(record, size, nullptr);
    made.AddLoadFinishedData(std::move(ticket), Vector3(), Quaternion(), nullptr);
    return &made;
}

IGravel* DecorationLibrary::CreateGravel(IAquarium& aquarium, const NewGravel& wanted, LoadTicket ticket) {
    if (wanted.gravelDataA) return &Gravel::Create(aquarium, wanted, std::move(ticket));
    const auto known = CatalogueOf<GravelData>();
    if (known.empty()) return nullptr;
    NewGravel other = wanted; // its kind no longer exists: takes another one
    other.gravelDataA = known.front();
    return &Gravel::Create(aquarium, other, std::move(ticket));
}

IBackground3D* DecorationLibrary::CreateBackground3D(IAquarium& aquarium, const NewBackground3D& wanted,
                                                     LoadTicket ticket) {
    const Background3DData* const record = World::Now().Content().Find<Background3DData>(wanted.identifier);
    if (!record || !IsRect(aquarium.Kind())) return nullptr;
    Background3D& made = Background3D::Create(aquarium, *record, wanted.seed, wanted.scattered, std::move(ticket));
    if (wanted.connector) {
        made.SetGfxBackground(wanted.connector);
        wanted.connector->SetConnected(&made);
    }
    return &made;
}

ILamp* DecorationLibrary::CreateMainLamp(IAquarium& aquarium) { return &Lamp::CreateMainLamp(aquarium); }
ISpot* DecorationLibrary::CreateSpot(IAquarium& aquarium, const SpotlightData& data) {
    return &Spot::CreateSpot(aquarium, data);
}

DecorationMetaData DecorationLibrary::GetDecorationMetaData(std::string_view id) const {
    const auto of = [](const DecoBaseData& record, bool seeded, bool algae) {
        return DecorationMetaData{record.minSizeCm,   record.maxSizeCm,    seeded, record.waterType,
                                  record.decoClasses, record.placeUpright, algae,  record.opensAt};
    };
    if (const DecoProceduralData* const record = GetDecoProceduralData(id))
        return of(*record, true, record->canBeOvergrownByAlgae);
    if (const DecoPlantData* const record = GetPlantData(id)) return of(*record, true, true);
    if (const DecoModelledData* const record = GetDecoModelledData(id, 0))
        return of(*record, false, record->canBeOvergrownByAlgae);
    if (IsBubble(id))
        return {BubbleDecoration::minBubbleSize,
                BubbleDecoration::maxBubbleSize,
                false,
                WaterType::Fresh | WaterType::Salt | WaterType::Brack,
                DecoClass::Bubbles,
                true,
                false};
    return {};
}

const Sprite* DecorationLibrary::GetDecorationThumbnail(std::string_view id, int32_t seed) const {
    const DecoBaseData* record = GetDecoProceduralData(id);
    if (!record) record = GetPlantData(id);
    if (!record) record = GetDecoModelledData(id, seed);
    if (record) return record->thumbnail.Get();
    return IsBubble(id) ? World::Now().Content().Load<Sprite>("pictures/items/BubbleDeco") : nullptr;
}

bool DecorationLibrary::HasVariantThumbnails(std::string_view id) const {
    const std::vector<const DecoModelledData*>* const variants = VariantsOf(id);
    return variants && variants->front()->Name != id;
}

int DecorationLibrary::GetDecorationVersionsCount(std::string_view id) const {
    const std::vector<const DecoModelledData*>* const variants = VariantsOf(id);
    return variants ? static_cast<int>(variants->size()) : 1;
}

int DecorationLibrary::GetSeedForSpecificModelledDecoration(std::string_view id, std::string_view variant) const {
    const std::vector<const DecoModelledData*>* const variants = VariantsOf(id);
    if (!variants || variants->front()->Name == id) return -1;
    const auto found =
        std::ranges::find(*variants, variant, [](const DecoModelledData* one) { return std::string_view(one->Name); });
    return found == variants->end() ? -1 : static_cast<int>(found - variants->begin());
}

std::vector<std::string> DecorationLibrary::GetAllDecorationPrototypeIds() const { return ids_; }

} // namespace Shoalcore
