/*
 * Declares two windows built on one pattern: public references to the widgets, and private shared
 * pointers to the places on offer. The base class supplies the record through Given(), from which
 * the windows take the game and the callback for a purchase. Configure has to run before the other
 * overrides have anything to work with, as it creates the offer. The nursery window needs more
 * state than the other, because its offer changes with the water.
 */
#pragma once

#include "contracts/water/WaterTypes.h"
#include "contracts/windows/WindowsData.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/containers/ContainerRecords.h"

#include <memory>
#include <string>

// Windows that sell a new nursery or a new part of the deep ocean. They create what they offer when they open; what the
// player doesn't buy is destroyed with the window.
namespace kt7 {

class ButtonWithMonetaryValueV2Real;
class EditHabitatEncapsulation;
class EditNurseryEncapsulation;
class ExtendedTwoTextsV2;
class InputFieldReplacementV2;
class ModalWindowPopupCommonUIV2;
class ThumbnailInUIV2;
class ValueListEncapsulationV2CallbacksBounded;
class ValueListEntryV2;
class ValueListReplacementV2;

// Passes the water from one nursery window to the next within the session data. None stands for no
// choice, and Begin then uses the plan's own water.
struct ModalWindowAddNurserySessionData final : IWindowSessionData {
    IndividualWaterTypes WaterType = IndividualWaterTypes::None;
};

class ModalWindowAddNurseryUIV2 final : public ModalWindowUI<AddNurseryWindow> {
public:
    // Describe repeats the names of these members as strings, so a new or renamed one needs a
    // change there too.
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<InputFieldReplacementV2> InputFieldName;
    platform::Ref<ValueListReplacementV2> ValueListWaterType;
    platform::Ref<ExtendedTwoTextsV2> TextSlots;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuy;

    ModalWindowAddNurseryUIV2();
    ~ModalWindowAddNurseryUIV2() override;
    static void Describe(platform::Fields<ModalWindowAddNurseryUIV2>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    void DestroyInternal() override;

private:
    void Begin();
    // Null until Begin has created the plans. The result refers to the member itself, which
    // DestroyInternal empties, so Buy takes a copy before it starts the purchase.
    const std::shared_ptr<EditNurseryEncapsulation>& Current() const {
        return IndividualWaterTypesExtensions::IsJellyOnly(water_) ? round_ : rect_;
    }
    void OnWaterChanged(const ValueListEntryV2& entry);
    void ShowFigures();
    void Buy();

    // Both exist from Begin to DestroyInternal, so changing the water switches between them
    // without creating a nursery.
    std::shared_ptr<EditNurseryEncapsulation> rect_, round_;
    IndividualWaterTypes water_ = IndividualWaterTypes::Fresh;
    std::string name_;
    std::shared_ptr<ValueListEncapsulationV2CallbacksBounded> waterChoice_;
};

class ModalWindowAddDeepHabitatUIV2 final : public ModalWindowUI<AddDeepHabitatWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<InputFieldReplacementV2> InputFieldName;
    platform::Ref<ExtendedTwoTextsV2> TextSlots;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuy;

    ModalWindowAddDeepHabitatUIV2();
    ~ModalWindowAddDeepHabitatUIV2() override;
    static void Describe(platform::Fields<ModalWindowAddDeepHabitatUIV2>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    void DestroyInternal() override;

private:
    void Buy();

    // Null before the first Configure and after DestroyInternal. After a purchase, the game's
    // habitats hold the same habitat.
    std::shared_ptr<EditHabitatEncapsulation> habitat_;
};

} // namespace kt7
