#pragma once

#include "ui/encapsulations/containers/EditContainerEncapsulation.h"
#include "ui/windows/Cards.h"

#include <memory>
#include <vector>

// The cards of the player's tanks, of those in the gallery, and of nurseries.
namespace kt7 {

class EditAquariumEncapsulation;
struct MaturityStatesAmounts;
class ExtendedTextV2;
class IString;
class InputFieldReplacementV2;
class ProgressIndicatorV2;
template <class T>
class IObservableObject;

// Content of a tank's card. While the player edits the list, the card has buttons that move and sell the tank.
class TankCardModel : public ItemModel<EditNurseryOrAquariumEncapsulation> {
public:
    struct Operations {
        Operation View, Details = {}, ShiftLeft = {}, ShiftRight = {}, Delete = {}, ChangeWater = {};
        bool Edits = false;
    };
    TankCardModel(const std::shared_ptr<EditNurseryOrAquariumEncapsulation>& tank, Operations ways)
        : ItemModel(tank, ways.View), Ways(std::move(ways)) {}
    ~TankCardModel() override;

    const Operations Ways;
};
class AquariumCardModel final : public TankCardModel {
public:
    using TankCardModel::TankCardModel;
    ~AquariumCardModel() override;
};
class GalleryAquariumCardModel final : public TankCardModel {
public:
    using TankCardModel::TankCardModel;
    ~GalleryAquariumCardModel() override;
};
class NurseryCardModel final : public TankCardModel {
public:
    using TankCardModel::TankCardModel;
    ~NurseryCardModel() override;
};

class TankCardUI : public ItemCardUI {
public:
    ~TankCardUI() override;

    platform::Ref<ButtonReplacementV2> ButtonView, ButtonDetails; // the purpose of ButtonDetails depends on the card
    platform::Ref<ButtonReplacementV2> ButtonShiftLeft, ButtonShiftRight, ButtonDelete; // only while the list is edited

    static void Describe(platform::Fields<TankCardUI>& fields);

protected:
    void ShowTank(TankCardModel& model, IconTypesV2 details);
    void DestroyInternal() override;

    // Calls `onChange` whenever `source` changes, until the card shows another tank.
    template <class TSource>
    void Follow(TSource& source, const Action<>& onChange) {
        source.Listen(onChange, false);
        unfollow_.push_back(Fn([&source, onChange] { source.Unlisten(onChange); }));
    }
    const std::shared_ptr<EditNurseryOrAquariumEncapsulation>& Tank() const { return tank_; }

private:
    void Forget();
    void ShowName();

    std::shared_ptr<EditNurseryOrAquariumEncapsulation> tank_;
    std::vector<Action<>> unfollow_;
};

// The card of an aquarium that the player owns shows what the tank needs and how full it is.
class AquariumCardUI final : public TankCardUI {
public:
    using Model = AquariumCardModel;
    ~AquariumCardUI() override;

    platform::Ref<ButtonReplacementV2> ButtonFeed, ButtonWaterChange; // on the picture, while there is anything to do
    platform::Ref<ExtendedTextV2> IndicatorFeed;                      // the number of hungry creatures
    platform::Ref<ProgressIndicatorV2> ProgressIndicatorCreatures;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<AquariumCardUI>& fields);

private:
    void ShowNeeds();
    void ShowRoom();

    std::shared_ptr<AquariumCardModel> shown_;
    std::shared_ptr<IObservableObject<int>> hungry_;
};

// The card of an aquarium in the gallery shows its size and has a button to copy it.
class GalleryAquariumCardUI final : public TankCardUI {
public:
    using Model = GalleryAquariumCardModel;
    ~GalleryAquariumCardUI() override;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<GalleryAquariumCardUI>& fields);
};

// The card of a nursery shows how full it is and how many creatures have hatched.
class NurseryCardUI final : public TankCardUI {
public:
    using Model = NurseryCardModel;
    ~NurseryCardUI() override;

    platform::Ref<ExtendedTextV2> CreaturesUsedJuveniles; // the number of hatched ones, on the picture
    platform::Ref<InputFieldReplacementV2> InputFieldName;
    platform::Ref<ProgressIndicatorV2> ProgressIndicatorCreatures;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<NurseryCardUI>& fields);

private:
    void ShowLittleOnes();

    std::shared_ptr<IObservableObject<MaturityStatesAmounts>> amounts_;
};

} // namespace kt7
