#include "engine/items/decorations/DecorationGroup.h"

#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/records/DecoGroupDefinition.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

using namespace platform;

namespace Shoalcore {

DecorationGroup& DecorationGroup::Create(IAquarium& aquarium, const DecoGroupDefinition& definition, float size,
                                         LoadTicket ticket) {
    return platform::Create("DecorationGroup").Add<DecorationGroup>([&](DecorationGroup& made) {
        made.SetAquarium(&aquarium);
        made.SetIdentifier(definition.Name);
        made.KeepSize(size);
        made.definition_ = &definition;
        made.AddLoadFinishedData(std::move(ticket), {}, {}, &aquarium);
    });
}

void DecorationGroup::OnCreated() {
    CreateObjects(true);
    myRigidBody()->SetMass(0);
    IItemMaker* const maker = Single<IItemMaker>();
    if (!maker || definition_->size <= 0) return FailLoading("its definition has no size");
    loads_ = std::make_unique<PendingLoads>(kt7::Bind<&DecorationGroup::PartEnded>(this),
                                            kt7::Bind<&DecorationGroup::AllEnded>(this));
    const LoadTicket whileMaking = loads_->Begin();
    const float scale = size() / definition_->size;
    for (const DecoGroupData& part : definition_->parts) {
        IDecoration* const made = maker->CreateDecoration({.identifier = part.decoIdentifier,
                                                           .seed = part.seed,
                                                           .size = part.size * scale,
                                                           .position = part.position * scale,
                                                           .rotation = FromEuler(part.eulerAngles)},
                                                          loads_->Begin());
        Decoration* const decoration = dynamic_cast<Decoration*>(made);
        if (!decoration) continue;
        decoration->SetAquarium(aquarium());
        parts_.push_back(decoration);
    }
}

void DecorationGroup::PartEnded(IAquariumItem* item) {
    Decoration* const part = dynamic_cast<Decoration*>(item);
    if (!part) return;
    part->Transform().SetParent(&Transform(), Keep::Local);
    if (RigidBody* const body = part->myRigidBody()) {
        myRigidBody()->SetMass(myRigidBody()->Mass() + body->Mass());
        DestroyNow(body); // its colliders are the group's from now on
    }
    for (Collider* collider : part->colliders()) AddCollider(*collider, collider->Material());
}

void DecorationGroup::AllEnded() {
    std::erase_if(parts_, [](const Ref<Decoration>& part) { return !part || !part->isLoaded(); });
    if (parts_.empty()) return FailLoading("none of its parts could be made");
    FinishLoading();
}

void DecorationGroup::DestroyComponents() {
    ForParts([](Decoration& part) { Destroy(&part.Owner()); }); // also those that still load
}

DecoClass DecorationGroup::DecoClasses() const {
    DecoClass all{};
    ForParts([&](const Decoration& part) { all |= part.DecoClasses(); });
    return all;
}

void DecorationGroup::HideGfx(bool hide) {
    ForParts([&](Decoration& part) { part.HideGfx(hide); });
}
void DecorationGroup::ApplyMossSettings() {
    ForParts([](Decoration& part) { part.ApplyMossSettings(); });
}
void DecorationGroup::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                                float powerB) {
    ForParts([&](Decoration& part) { part.ApplyOverrideMossSettings(mossA, powerA, mossB, powerB); });
}
void DecorationGroup::AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random) {
    ForParts([&](Decoration& part) { part.AddAutoScatteredSpheres(data, random); });
}
void DecorationGroup::ComputeScatteredSurfaces() {
    ForParts([](Decoration& part) { part.ComputeScatteredSurfaces(); });
}
bool DecorationGroup::ComputeSomeSurfaces(const std::function<bool()>& isLate) {
    return std::ranges::all_of(parts_,
                               [&](const Ref<Decoration>& part) { return !part || part->ComputeSomeSurfaces(isLate); });
}
void DecorationGroup::DestroyScatteredSurfaces() {
    ForParts([](Decoration& part) { part.DestroyScatteredSurfaces(); });
}
void DecorationGroup::RemoveStressedScatteredSurfaces(bool removePlants, bool removeCorals) {
    ForParts([&](Decoration& part) { part.RemoveStressedScatteredSurfaces(removePlants, removeCorals); });
}

} // namespace Shoalcore
