#pragma once

#include "platform/scene/Component.h"
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"
#include "ui/windows/Cards.h"

#include <memory>

// Cards of habitats: dive sites, and the player's own parts of the deep ocean.
namespace kt7 {

class CardOfferUI;
class CreaturesOrDecoUsedV2;
class ExtendedImageAndTextV2;
class GameBase;
class InputFieldReplacementV2;

class HabitatCardModel : public ItemModel<EditHabitatEncapsulation> {
public:
    struct Operations {
        Operation Dive, Buy = {}, Creatures = {}, Delete = {};
        // Whether the player is editing the list: a card of the deep ocean then offers to sell it instead of to dive.
        bool Edits = false;
    };
    HabitatCardModel(const std::shared_ptr<EditHabitatEncapsulation>& habitat, Operations ways)
        : ItemModel(habitat, ways.Dive), Ways(std::move(ways)) {}
    ~HabitatCardModel() override;

    const Operations Ways;
};
class DeepHabitatCardModel final : public HabitatCardModel {
public:
    using HabitatCardModel::HabitatCardModel;
    ~DeepHabitatCardModel() override;
};
class ShallowHabitatCardModel final : public HabitatCardModel {
public:
    using HabitatCardModel::HabitatCardModel;
    ~ShallowHabitatCardModel() override;
};

// Shows a habitat, a button to dive there, and the diamonds that can be collected.
class HabitatCardBaseUI : public ItemCardUI {
public:
    ~HabitatCardBaseUI() override;

    platform::Ref<ButtonReplacementV2> ButtonDive, ButtonDiamondsToCollect;
    platform::Ref<ExtendedImageAndTextV2> DiamondsPerDay;

    void OnAppPause(bool isPaused) override; // after a pause, updates the diamonds, which have grown
    static void Describe(platform::Fields<HabitatCardBaseUI>& fields);

protected:
    void ShowHabitat(HabitatCardModel& model);
    virtual void ShowDiamonds();
    EditHabitatEncapsulation& Habitat() const { return *habitat_; }

private:
    std::shared_ptr<EditHabitatEncapsulation> habitat_;
};

class HabitatCardUI final : public HabitatCardBaseUI {
public:
    using Model = ShallowHabitatCardModel;
    ~HabitatCardUI() override;

    platform::Ref<CardOfferUI> Offer; // only shown until the player may dive here

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<HabitatCardUI>& fields);
};

class DeepHabitatCardUI final : public HabitatCardBaseUI {
public:
    using Model = DeepHabitatCardModel;
    ~DeepHabitatCardUI() override;

    platform::Ref<InputFieldReplacementV2> InputFieldGivenName;
    platform::Ref<CreaturesOrDecoUsedV2> CreaturesUsedAny;
    platform::Ref<ButtonReplacementV2> ButtonFishList, ButtonDelete;

    void ApplyModel(ScrollModelBase& model, int index) override;
    static void Describe(platform::Fields<DeepHabitatCardUI>& fields);

protected:
    void ShowDiamonds() override;
};

} // namespace kt7
