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

// A card's answer to "can I have it?".
struct CardOffer {
    BuyResults Answer;
    SimpleMonetaryValueStructBased Price;
    std::shared_ptr<const IString> Level = {}; // that it needs
    IconTypesV2 Size = IconTypesV2::None;      // for which there may be no room
    std::shared_ptr<const IString> Full = {};  // says so; none: the usual word
    bool IsOwned = false;                      // it only comes from elsewhere
    Action<> OnBuy = {};
    bool Repeats = false; // one after the other, as long as the button is held
};

// The one place on a card that says so: the price, which is grey while it is too dear; or a lock with the level; or
// "Full". It follows the player's funds by itself.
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

    std::shared_ptr<GameBase> game_; // while there is a price
    Action<> repeated_, held_;       // what is offered; what the finger has pressed, whatever the card shows by now
    double heldSince_ = 0;           // seconds since the start-up
    int boughtByHolding_ = 0;
    SimpleMonetaryValueStructBased price_;
};

} // namespace kt7
