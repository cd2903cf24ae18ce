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

// The picture leads in, as the large button does. While the player edits the list, the ways to change it stand there.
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

    platform::Ref<ButtonReplacementV2> ButtonView, ButtonDetails; // what the second one tells depends on the card
    platform::Ref<ButtonReplacementV2> ButtonShiftLeft, ButtonShiftRight, ButtonDelete; // instead, while editing

    static void Describe(platform::Fields<TankCardUI>& fields);

protected:
    void ShowTank(TankCardModel& model, IconTypesV2 details);
    void DestroyInternal() override;

    // Until the card shows another tank.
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

// Own ones tell what they need, and how full they are.
class AquariumCardUI final : public TankCardUI {
public:
    using Model = AquariumCardModel;
    ~AquariumCardUI() override;

    platform::Ref<ButtonReplacementV2> ButtonFeed, ButtonWaterChange; // on the picture, while they are needed
    platform::Ref<ExtendedTextV2> IndicatorFeed;                      // how many are hungry
    platform::Ref<ProgressIndicatorV2> ProgressIndicatorCreatures;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<AquariumCardUI>& fields);

private:
    void ShowNeeds();
    void ShowRoom();

    std::shared_ptr<AquariumCardModel> shown_;
    std::shared_ptr<IObservableObject<int>> hungry_;
};

// Those of the gallery tell their size, and can be copied.
class GalleryAquariumCardUI final : public TankCardUI {
public:
    using Model = GalleryAquariumCardModel;
    ~GalleryAquariumCardUI() override;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<GalleryAquariumCardUI>& fields);
};

// Nurseries tell who is in them, and glow once somebody has hatched.
class NurseryCardUI final : public TankCardUI {
public:
    using Model = NurseryCardModel;
    ~NurseryCardUI() override;

    platform::Ref<ExtendedTextV2> CreaturesUsedJuveniles; // a badge on the picture
    platform::Ref<InputFieldReplacementV2> InputFieldName;
    platform::Ref<ProgressIndicatorV2> ProgressIndicatorCreatures;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<NurseryCardUI>& fields);

private:
    void ShowLittleOnes();

    std::shared_ptr<IObservableObject<MaturityStatesAmounts>> amounts_;
};

} // namespace kt7
