#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

#include <memory>

namespace kt7 {

class ButtonWithMonetaryValueV2Real;
class ExtendedImageAndTextV2;
class GameBase;
class IString;
class TextReplacementV2;
enum class BuyResults : int32_t;

// Whether the player can have the item on a card, and at which price.
struct CardOffer {
    BuyResults Answer;
    SimpleMonetaryValueStructBased Price;
    std::shared_ptr<const IString> Level = {}; // text with the game level that the item requires
    IconTypesV2 Size = IconTypesV2::None;      // icon if there is no room: the creature's size, or decorations
    std::shared_ptr<const IString> Full = {};  // text if there is no room; null: "Full"
    bool IsOwned = false;                      // the item exists already and only moves here
    Action<> OnBuy = {};
    bool Repeats = false; // buys one after another while the button is held
};

// Shows a CardOffer: a button with the price, a lock with the game level that the player needs, or a text that says why
// there is no room.
class CardOfferUI final : public ComponentExtensionBase {
public:
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuy;
    platform::Ref<platform::SceneObject> ObjectLocked;
    platform::Ref<TextReplacementV2> TextLevel;
    platform::Ref<ExtendedImageAndTextV2> ImageFull;

    void Show(const CardOffer& offer, const std::shared_ptr<GameBase>& game);
    void Hide();
    void OnFrame() override;
    static void Describe(platform::Fields<CardOfferUI>& fields);

protected:
    void DestroyInternal() override;

private:
    void Forget();
    void Listen(bool listens);
    void OnFundsChanged();

    void OnClick(const Action<>& buy);

    std::shared_ptr<GameBase> game_; // only set while a price is shown
    // For buying several items by holding the button: `repeated_` buys the item that is shown now, `held_` the one that
    // was shown when the button was pressed.
    Action<> repeated_, held_;
    double heldSince_ = 0; // seconds since the program's start
    int boughtByHolding_ = 0;
    bool isStale_ = false; // after a purchase, until the card shows whether there is room for another one
    SimpleMonetaryValueStructBased price_;
};

} // namespace kt7
