// GfxAquarium: applies changes of the logic's lists to the shown tank.
#include "contracts/containers/ILogicAquarium.h"
#include "contracts/furnishings/ILogicBackground.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/furnishings/ILogicLight.h"
#include "core/callbacks/Guard.h"
#include "engine/connector/LightData.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/records/BackgroundData.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/items/TwinOf.h"

namespace kt7 {

// The argument isn't needed, since PlaceNextDecoration searches the list itself. Before loading
// has finished it does nothing, and LoadingDidFinish picks the decoration up.
void GfxAquarium::Decorations::OnAdded(ILogicDecoration&) { Owner.PlaceNextDecoration(); }

void GfxAquarium::Decorations::OnRemoved(ILogicDecoration& decoration) {
    // Done even without a tank: the set holds plain addresses, and a later decoration at the same
    // address would be skipped as unplaceable.
    Owner.unplaceable_.erase(&decoration);
    auto* const twin = ExistingTwinOf<IShownDecoration>(&decoration);
    // A twin that is shown in another tank is left alone.
    if (twin && Owner.Tank() && twin->IsIn(*Owner.Tank())) twin->Leave();
}

void GfxAquarium::Backgrounds::OnAdded(ILogicBackground& background) {
    // Without a tank there is nothing to change; the Init methods read the list when one is built.
    if (Owner.Tank()) Owner.ShowBackground(background);
}

void GfxAquarium::Backgrounds::OnRemoved(ILogicBackground& background) {
    if (!Owner.Tank()) return;
    Owner.Tank()->RemoveBackground();
    if (auto* const twin = ExistingTwinOf<IShownBackground>(&background)) twin->Leave();
}

void GfxAquarium::ShowBackground(ILogicBackground& background) {
    Guarded("a background", [&] {
        auto* const twin = TwinOf<IShownBackground>(&background);
        if (!twin) return;
        Shoalcore::IBackground3D* const wall = twin->Enter(*Tank(), {});
        // Enter gives an object only for a wall. For a flat picture it gives null, and the scene
        // draws the twin's data instead.
        if (wall)
            Tank()->AddBackground3D(wall);
        else if (const Shoalcore::BackgroundData* const film = twin->FlatData())
            Parameters().Scene().SetBackground(*Tank(), *film);
    });
}

void GfxAquarium::Lights::OnAdded(ILogicLight& light) {
    if (!Owner.Tank()) return;
    Guarded("a light", [&] {
        auto* const twin = TwinOf<IShownLight>(&light);
        if (!twin) return;
        twin->Enter(*Owner.Tank());
        if (const Shoalcore::LightData* const data = twin->LightData()) Owner.ApplyLight(*data);
    });
}

void GfxAquarium::Lights::OnRemoved(ILogicLight& light) {
    if (auto* const twin = ExistingTwinOf<IShownLight>(&light)) twin->Leave();
    Owner.ShowDefaultLight();
}

void GfxAquarium::Lights::OnReplaced(ILogicLight& oldLight, ILogicLight& newLight) {
    // Doesn't call OnRemoved, which would switch to the default light before the new one is
    // applied.
    if (auto* const twin = ExistingTwinOf<IShownLight>(&oldLight)) twin->Leave();
    OnAdded(newLight);
}

void GfxAquarium::Lights::OnCleared(const std::vector<ILogicLight*>& lights) {
    for (ILogicLight* const light : lights) OnRemoved(*light);
}

// Shows the tank in the first light of the catalogue.
void GfxAquarium::ShowDefaultLight() {
    const auto kinds = Shoalcore::CatalogueOf<Shoalcore::LightData>();
    // With an empty catalogue, the tank keeps its current light.
    if (!kinds.empty()) ApplyLight(*kinds.front());
}

} // namespace kt7
