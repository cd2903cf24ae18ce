/*
 * Builds a stage around the real AquariumManager from a scene template. The recorded Twin is
 * handed over as the tank to show once the dummy tank is hidden. SeaBox keeps its pollution items
 * as plain pointers in Garbage, which lookup and removal share.
 */
#include "support/engine/SceneStage.h"

#include "engine/contract/scene/Single.h"
#include "platform/content/Content.h"

#include <algorithm>

namespace tests {

using namespace platform;
using namespace Shoalcore;

SceneStage::SceneStage()
    : EngineStage({.Manager = false, .Tank = false}, [](SceneObject& root) {
          root.Add<RecordedScreen>();
          Content& files = platform::World::Now().Content();
          Instantiate(*files.Load<SceneObject>("templates/engine/18-scene"), &root.Transform());
      }) {
    game_ = Root->Get<RecordedScreen>();
    manager_ = Single<AquariumManager>();
    manager_->dummyAquarium().sceneObject().SetActive(false); // its walls would be in the way
    manager_->Scenes().SetAquariumOrHabitat(static_cast<IConnectorAquarium*>(&Twin));
    Run(2);
}

// Throws std::bad_cast if the current tank is not a WaterBox.
WaterBox& SceneStage::Shown() const { return dynamic_cast<WaterBox&>(*manager_->currentAquarium()); }

SeaBox& SeaBox::Create(Vector3 size) {
    SeaBox& sea = platform::Create("SeaBox").Add<SeaBox>();
    sea.SetSize(size, {});
    sea.TankKind = AquariumKind::Habitat;
    return sea;
}

IDecoration* SeaBox::GetPollutionDecoration(const Collider& collider) const {
    IDecoration* item = collider.Owner().GetInParents<IDecoration>();
    return std::ranges::find(Garbage, item) == Garbage.end() ? nullptr : item;
}

void SeaBox::RemovePollutionItem(IDecoration& item) {
    // Unlist the item before destroying its object, or Garbage would keep a dangling pointer.
    std::erase(Garbage, &item);
    Destroy(&item.sceneObject());
}

} // namespace tests
