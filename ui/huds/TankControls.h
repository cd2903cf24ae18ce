#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>

namespace kt7 {

class ContainerBase;
class EditAquariumEncapsulation;
class EditNurseryOrAquariumEncapsulation;
class HudControl;
template <class T>
class IObservableObject;
template <class... P>
class OperationWithMethodAndPermission;
enum class WaterChangeableStates : int32_t;

// What the player does in an aquarium, and the part of it that a nursery has.
class TankControls final : public ComponentExtensionBase {
public:
    platform::Ref<HudControl> ThreeD, Night, Photo, TimeWarp; // how it looks, and grows
    platform::Ref<HudControl> Creatures, Decorations;         // what lives and stands in it
    platform::Ref<HudControl> Knock, Water, Feed;             // care

    // Hides over any other place.
    void Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull);
    static void Describe(platform::Fields<TankControls>& fields);

protected:
    void DestroyInternal() override { Free(); }

private:
    void Free();
    void ShowAquarium(const std::shared_ptr<EditAquariumEncapsulation>& aquarium);
    void OnHungryChanged(int count);
    void OnWaterChanged(WaterChangeableStates state);

    std::shared_ptr<EditNurseryOrAquariumEncapsulation> shown_;
    std::shared_ptr<EditAquariumEncapsulation> aquarium_; // the same, if it is one
    std::shared_ptr<IObservableObject<int>> hungry_;
    std::shared_ptr<OperationWithMethodAndPermission<>> changeWater_;
};

} // namespace kt7
