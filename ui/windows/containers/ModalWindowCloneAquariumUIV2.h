#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/containers/ContainerRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;

// Sells a copy of an aquarium. Shows the total price and, if the decorations cost anything, the prices of the tank and
// of the decorations.
class ModalWindowCloneAquariumUIV2 final : public ModalWindowUI<CloneAquariumWindow> {
public:
    using Price = ExtendedImageAndTextV2_MonetaryValue;

    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<platform::SceneObject> Tank, Decorations; // hidden if the decorations cost nothing
    platform::Ref<TextReplacementV2> InfoText, TankText, DecorationsText;
    platform::Ref<ButtonReplacementV2> ButtonClone;
    platform::Ref<Price> TotalCoins, TotalDiamonds, TankCoins, TankDiamonds, DecorationsCoins, DecorationsDiamonds;

    static void Describe(platform::Fields<ModalWindowCloneAquariumUIV2>& fields);

protected:
    void Configure() override;
};

} // namespace kt7
