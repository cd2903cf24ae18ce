#pragma once

#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"
#include "ui/windows/CardOffer.h"
#include "ui/windows/Cards.h"

// Cards for lists of kinds and of the player's creatures.
namespace kt7 {

class MultipleAttributesShowerV2;

class CreaturePrototypeCardModel : public ItemModel<CreaturePrototypeEncapsulation> {
public:
    using ItemModel::ItemModel;
    ~CreaturePrototypeCardModel() override;
};

// If the player owns the creature, the card shows the name that he has given it.
class CreaturePrototypeCardUI : public ItemCardOf<CreaturePrototypeCardModel> {
public:
    ~CreaturePrototypeCardUI() override;

    platform::Ref<ImageReplacementV2> ImageSizeClass;
    platform::Ref<MultipleAttributesShowerV2> AttributesShower; // hidden if there are no attributes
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
    // `offer` returns the price and whether the player can have the item. It is slow, so it is only called when a card
    // begins to show the item.
    CreaturePrototypeBuyCardModel(std::shared_ptr<CreaturePrototypeEncapsulation> item, Operation info,
                                  std::shared_ptr<GameBase> game, Func<CardOffer> offer)
        : CreaturePrototypeCardModel(std::move(item), std::move(info)),
          Game(std::move(game)),
          Offer(std::move(offer)) {}
    ~CreaturePrototypeBuyCardModel() override;

    const std::shared_ptr<GameBase> Game; // of the player who pays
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

// Content of a card in a list from which the player chooses a kind or a creature.
class CreaturePrototypePickCardModel final : public CreaturePrototypeCardModel {
public:
    using Text = std::shared_ptr<const IString>;
    CreaturePrototypePickCardModel(std::shared_ptr<CreaturePrototypeEncapsulation> item, Operation info, Operation pick,
                                   Text level = {})
        : CreaturePrototypeCardModel(std::move(item), std::move(info)),
          Pick(std::move(pick)),
          Level(std::move(level)) {}
    ~CreaturePrototypePickCardModel() override;

    const Operation Pick; // if it isn't permitted, the item is unsuitable
    const Text Level;     // the required level, if the player hasn't reached it; else null
};

class CreaturePrototypePickCardUI final : public CreaturePrototypeCardUI {
public:
    using Model = CreaturePrototypePickCardModel;
    ~CreaturePrototypePickCardUI() override;

    platform::Ref<ButtonReplacementV2> ButtonSelect;
    platform::Ref<platform::SceneObject> ObjectLocked; // replaces ButtonSelect
    platform::Ref<TextReplacementV2> TextLevel;
    static void Describe(platform::Fields<CreaturePrototypePickCardUI>& fields);

protected:
    void ShowModel(CreaturePrototypeCardModel& model) override;
};

} // namespace kt7
