#pragma once

#include "core/callbacks/Action.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/maths/Color.h"

#include <memory>
#include <optional>
#include <vector>

namespace kt7 {

class I2DThumbnailInfo;
class IDynamicThumbnail;
class IInputFieldEncapsulationV2Callbacks;
class IShopPurchaseEncapsulation;
class ISliderEncapsulationV2Callbacks;
class IString;
class IToggleEncapsulationV2Callbacks;
class IValueListEncapsulationV2Callbacks;

// Lists and menus cover the screen; a menu that shows the tank is clear.
enum class PlainLooks { Dialog, List, Menu, MenuOverTank };

// All that a plain window shows and does. Texts and pictures may be none.
struct PlainContent {
    using Text = std::shared_ptr<const IString>;
    using Price = SimpleMonetaryValueStructBased;

    struct Button {
        Text Label = {};
        Func<bool> OnClick = {}; // answers whether the window closes; without one it does
        IconTypesV2 Icon = IconTypesV2::None;
        std::optional<Price> Value = {}; // what it costs or brings
        bool IsGain = false;             // the latter
        bool IsEnabled = true;
        std::optional<platform::Color32> Color = {}; // fills the button, in place of the rest
    };
    struct Line {
        IconTypesV2 Icon;
        Text Words;
    };
    struct Toggle {
        Text Label;
        std::shared_ptr<IToggleEncapsulationV2Callbacks> Logic;
    };
    struct Slider {
        Text Label;
        std::shared_ptr<ISliderEncapsulationV2Callbacks> Logic;
    };
    struct Choice {
        Text Label;
        std::shared_ptr<IValueListEncapsulationV2Callbacks> Logic;
    };
    // A card of a list.
    struct Entry {
        Text Name, Details = {};
        std::shared_ptr<I2DThumbnailInfo> Picture = {};
        IconTypesV2 Icon = IconTypesV2::None; // in place of a picture
        std::optional<Button> Operation = {};
        Func<bool> OnInfo = {};      // when the card is tapped
        const void* Thing = nullptr; // that it stands for: the list keeps its place by it
        size_t Tab = 0;
    };
    // A product for real money, in a list or up to 3 in a dialog.
    struct Offer {
        std::shared_ptr<IShopPurchaseEncapsulation> Product;
        Func<bool> OnBuy;
        size_t Tab = 0;
    };

    PlainLooks Look = PlainLooks::Dialog;
    Text Title = {}, Message = {};
    std::vector<Button> Buttons = {}; // of a dialog or a menu
    std::vector<Entry> Entries = {};  // of a list
    Text NothingHere = {};            // in a list without any
    std::vector<Offer> Offers = {};   // before the entries
    std::vector<Text> Tabs = {};      // up to 5, of a list; each shows its entries
    size_t FirstTab = 0;
    const void* StartAt = nullptr; // an entry's thing or a product, which the list begins with

    // In dialogs; lists have up to 2 toggles.
    std::shared_ptr<I2DThumbnailInfo> Picture = {};
    std::shared_ptr<IDynamicThumbnail> StickerView = {}; // in place of the picture
    Func<platform::Color32> Swatch = {};                 // also there; asked each frame
    std::shared_ptr<IInputFieldEncapsulationV2Callbacks> Input = {};
    std::vector<Line> Lines = {};
    std::vector<Toggle> Toggles = {};
    std::vector<Slider> Sliders = {};
    std::vector<Choice> Choices = {};
    bool IsLeftAligned = false;
    IconTypesV2 Mark = IconTypesV2::None; // beside the title
    bool IsWaiting = false;               // a ring turns

    std::optional<Action<>> OnCloseOnly = Action<>(); // the cross and the back key; none: only buttons close it
    Func<bool> OnPrevious = {}, OnNext = {};          // beside a dialog that pages
    Func<bool> OnHelp = {};                           // none: the help of its type
    Action<> OnShown = {};                            // in the frame after it opened
    Action<> OnClosed = {};                           // however it closed
    Func<bool> IsOver = {};                           // asked each frame: closes it without any further call
    bool IsLive = false;    // made anew after each click, and when the window is the topmost again
    bool TellsTime = false; // and each second: shown as soon as it says something else
};

} // namespace kt7
