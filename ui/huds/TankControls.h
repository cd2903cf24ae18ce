#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <string_view>

namespace kt7 {

class ContainerBase;
class EditAquariumEncapsulation;
class EditNurseryOrAquariumEncapsulation;
class HudControl;
class IUIContext;
class TextReplacementV2;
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
    platform::Ref<platform::SceneObject> Advice;              // what to do now
    platform::Ref<TextReplacementV2> AdviceText;

    // Hides over any other place.
    void Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull);
    void OnFrame() override;
    static void Describe(platform::Fields<TankControls>& fields);

protected:
    void DestroyInternal() override { Free(); }

private:
    void Free();
    std::string_view AdviceNow();
    void ShowAquarium();
    template <class TTank>
    std::shared_ptr<OperationWithMethodAndPermission<>> OperationOf(std::shared_ptr<TTank> TankControls::*tank,
                                                                    void (*run)(TTank&, const IUIContext&),
                                                                    bool (*can)(TTank&));
    void OnHungryChanged(int count);
    void OnWaterChanged(WaterChangeableStates state);

    std::shared_ptr<EditNurseryOrAquariumEncapsulation> shown_;
    std::shared_ptr<EditAquariumEncapsulation> aquarium_; // the same, if it is one
    std::shared_ptr<IObservableObject<int>> hungry_;
    std::shared_ptr<OperationWithMethodAndPermission<>> changeWater_;
    std::string_view advised_; // the id of its phrase
};

} // namespace kt7
