#pragma once

#include "contracts/texts/ILidManager.h"
#include "core/base/Shared.h"
#include "core/money/CurrencyExtensions.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "ui/windows/PlainContent.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <string>

// What the contents of plain windows are made of.
namespace kt7::PlainParts {

using Text = PlainContent::Text;
using Price = PlainContent::Price;
using Button = PlainContent::Button;
using Entry = PlainContent::Entry;

// For buttons: afterwards the window stays, or closes.
inline Func<bool> Stay(std::function<void()> act) {
    return Fn([act = std::move(act)] {
        act();
        return false;
    });
}
inline Func<bool> Leave(std::function<void()> act) {
    return Fn([act = std::move(act)] {
        act();
        return true;
    });
}

inline Text Lines(std::initializer_list<Text> lines) {
    std::string all;
    for (const Text& line : lines)
        if (line && !line->Value().empty()) all += (all.empty() ? "" : "\n") + line->Value();
    return AsDirectString(all);
}

// An amount beside the icon of its currency.
inline PlainContent::Line LineOf(const Price& amount, const IUIContext& ui) {
    return {CurrencyExtensions::GetIconV2(amount.Currency), AsDirectString(amount.GetText(ui, false, true))};
}

// For what the player hasn't the level for.
template <class TFacade>
Button WaitsForLevel(TFacade& facade, const IUIContext& ui) {
    return {.Label = facade.GetGameLevelRequired(ui, true), .Icon = IconTypesV2::Locked, .IsEnabled = false};
}

// A card with the name and the picture of a facade.
template <class TFacade>
Entry CardOf(const std::shared_ptr<TFacade>& facade, const void* thing, const IUIContext& ui) {
    return {.Name = facade->GetFixedName(ui), .Picture = facade->GetThumbnailInfo(ui), .Thing = thing};
}

// What the player can have now comes first, then by level.
template <class TFacades>
void SortForShop(TFacades& facades) {
    std::ranges::stable_sort(facades, {}, [](const auto& facade) {
        return std::pair(facade->GameLevelRequired(), facade->DefaultSortingRank());
    });
}

// The first card, which leads to more.
inline Entry More(const Text& name, std::function<void()> act, const IUIContext& ui, std::optional<Price> price = {}) {
    return {.Name = name,
            .Icon = IconTypesV2::Plus,
            .Operation = Button{.Label = ui.LidManager()->Add(), .OnClick = Stay(std::move(act)), .Value = price}};
}

} // namespace kt7::PlainParts
