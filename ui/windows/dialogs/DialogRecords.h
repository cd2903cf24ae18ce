#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"
#include "core/callbacks/Action.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/results/Result.h"

#include <memory>
#include <optional>
#include <vector>

// What the windows of this folder are opened with.
namespace kt7 {

class GameBase;
class I2DThumbnailInfo;
class IString;
class IToggleEncapsulationV2Callbacks;
enum class SellResults : int32_t;
template <class T>
class IDelayedValue;

// A message or a question. What isn't given takes no room.
struct MessageWindow {
    using Text = std::shared_ptr<const IString>;
    struct Button {
        Text Label;
        Func<bool> OnClick = {}; // answers whether the window closes; without one it does
    };

    ModalWindowTypes Kind = ModalWindowTypes::TextOnlyPartialScreen;
    Text Title, Message;
    Button Yes; // or the only one
    std::optional<Button> No = {};
    Action<> OnCloseOnly = {}; // after the cross or the back key
    ModalWindowTextOnlyGeneralOptions Options = {};
    bool IsLeftAligned = false;
    std::shared_ptr<I2DThumbnailInfo> Picture = {};
    SimpleMonetaryValueStructBased Price = SimpleMonetaryValueStructBased::NotApplicable();
    bool IsSale = false;                  // the player gets the price
    std::shared_ptr<GameBase> Payer = {}; // in skill points: the bar above all windows doesn't show them
    std::shared_ptr<IToggleEncapsulationV2Callbacks> AskAgain = {};

    ModalWindowTypes Type() const { return Kind; }
};

// What a sale brings, in all and by component. A refused one leaves the window open, below the reason.
struct SaleWindow {
    static constexpr auto Type = ModalWindowTypes::MonetaryValueConfirmationSellWithDetails;
    std::shared_ptr<const IString> Details;
    SimpleMonetaryValueStructBased Sum;
    std::vector<SimpleMonetaryValueAndComponentType> Components; // the first four are shown
    Func<Result<SellResults>> Sell;
};

// Starts the operation once it is fully shown, and closes when its result is there.
struct PleaseWaitWindow {
    static constexpr auto Type = ModalWindowTypes::PleaseWait;
    std::shared_ptr<IDelayedValue<void>> Value;
};

struct WelcomeWindow {
    static constexpr auto Type = ModalWindowTypes::Welcome;
    std::shared_ptr<GameBase> Game;
};

} // namespace kt7
