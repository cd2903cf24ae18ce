#pragma once

#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/Cards.h"

// The cards of all lists of kinds of creatures, and of creatures that are offered like kinds.
namespace kt7 {

class MultipleAttributesShowerV2;

class CreaturePrototypeCardModel : public ItemModel<CreaturePrototypeEncapsulation> {
public:
    using ItemModel::ItemModel;
    ~CreaturePrototypeCardModel() override;
};

// The creature, its name, how large it gets, and what is special about it. Owned ones bear the names that the player
// gave them.
class CreaturePrototypeCardUI : public ItemCardOf<CreaturePrototypeCardModel> {
public:
    ~CreaturePrototypeCardUI() override;

    platform::Ref<ImageReplacementV2> ImageSizeClass;
    platform::Ref<MultipleAttributesShowerV2> AttributesShower; // hidden where nothing is special
    static void Describe(platform::Fields<CreaturePrototypeCardUI>& fields);

protected:
    void ShowModel(CreaturePrototypeCardModel& model) override;
    void DestroyInternal() override;

private:
    void Listen(bool listens);
    void OnAttributesChanged();
    void OnGivenNameChanged(const std::string& name);

    std::shared_ptr<CreaturePrototypeEncapsulation> shown_;
};

class CreaturePrototypeBuyCardModel final : public CreaturePrototypeCardModel {
public:
    // `offer` is asked once each time that a card shows the item: that is dear.
    CreaturePrototypeBuyCardModel(std::shared_ptr<CreaturePrototypeEncapsulation> item, Operation info,
                                  std::shared_ptr<GameBase> game, Func<CardOffer> offer)
        : CreaturePrototypeCardModel(std::move(item), std::move(info)),
          Game(std::move(game)),
          Offer(std::move(offer)) {}
    ~CreaturePrototypeBuyCardModel() override;

    const std::shared_ptr<GameBase> Game; // that pays
    const Func<CardOffer> Offer;
};

class CreaturePrototypeBuyCardUI final : public CreaturePrototypeCardUI {
public:
    using Model = CreaturePrototypeBuyCardModel;
    ~CreaturePrototypeBuyCardUI() override;

    platform::Ref<CardOfferUI> Offer;
    static void Describe(platform::Fields<CreaturePrototypeBuyCardUI>& fields);

protected:
    void ShowModel(CreaturePrototypeCardModel& model) override;
};

// One that can be picked.
class CreaturePrototypePickCardModel final : public CreaturePrototypeCardModel {
public:
    using Text = std::shared_ptr<const IString>;
    CreaturePrototypePickCardModel(std::shared_ptr<CreaturePrototypeEncapsulation> item, Operation info, Operation pick,
                                   Text level = {})
        : CreaturePrototypeCardModel(std::move(item), std::move(info)),
          Pick(std::move(pick)),
          Level(std::move(level)) {}
    ~CreaturePrototypePickCardModel() override;

    const Operation Pick; // not permitted: it doesn't suit
    const Text Level;     // that the player hasn't reached yet; else none
};

class CreaturePrototypePickCardUI final : public CreaturePrototypeCardUI {
public:
    using Model = CreaturePrototypePickCardModel;
    ~CreaturePrototypePickCardUI() override;

    platform::Ref<ButtonReplacementV2> ButtonSelect;
    platform::Ref<platform::SceneObject> ObjectLocked; // in its place
    platform::Ref<TextReplacementV2> TextLevel;
    static void Describe(platform::Fields<CreaturePrototypePickCardUI>& fields);

protected:
    void ShowModel(CreaturePrototypeCardModel& model) override;
};

} // namespace kt7
