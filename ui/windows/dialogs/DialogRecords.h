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

// Records with which the windows of this folder are opened.
namespace kt7 {

class GameBase;
class I2DThumbnailInfo;
class IString;
class IToggleEncapsulationV2Callbacks;
enum class SellResults : int32_t;
template <class T>
class IDelayedValue;

// A message or a question. Parts that aren't set are left out.
struct MessageWindow {
    using Text = std::shared_ptr<const IString>;
    struct Button {
        Text Label;
        Func<bool> OnClick = {}; // returns whether the window closes; if it is empty, the window closes
    };

    ModalWindowTypes Kind = ModalWindowTypes::TextOnlyPartialScreen;
    Text Title, Message;
    Button Yes; // the only button if there is no `No`
    std::optional<Button> No = {};
    std::optional<Button> Other = {}; // between the two
    Action<> OnCloseOnly = {};        // after the close button or the back key
    ModalWindowTextOnlyGeneralOptions Options = {};
    bool IsLeftAligned = false;
    std::shared_ptr<I2DThumbnailInfo> Picture = {};
    SimpleMonetaryValueStructBased Price = SimpleMonetaryValueStructBased::NotApplicable();
    bool IsSale = false; // the player receives `Price` instead of paying it
    // Set if the price is in skill points. The window then shows how many the player has, as the common header doesn't.
    std::shared_ptr<GameBase> Payer = {};
    std::shared_ptr<IToggleEncapsulationV2Callbacks> AskAgain = {};

    ModalWindowTypes Type() const { return Kind; }
};

// Data for the window that asks before a sale and shows what it brings.
struct SaleWindow {
    static constexpr auto Type = ModalWindowTypes::MonetaryValueConfirmationSellWithDetails;
    std::shared_ptr<const IString> Details;
    SimpleMonetaryValueStructBased Sum;
    std::vector<SimpleMonetaryValueAndComponentType> Components; // parts of `Sum`
    Func<Result<SellResults>> Sell;
    std::shared_ptr<GameBase> Game; // gets the money; may be null
};

// Data for the waiting window. It starts `Value` when it is fully shown, and closes once `Value` has a result.
struct PleaseWaitWindow {
    static constexpr auto Type = ModalWindowTypes::PleaseWait;
    std::shared_ptr<IDelayedValue<void>> Value;
};

struct WelcomeWindow {
    static constexpr auto Type = ModalWindowTypes::Welcome;
    std::shared_ptr<GameBase> Game;
};

} // namespace kt7
