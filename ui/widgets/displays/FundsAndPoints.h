#pragma once

#include "core/callbacks/Action.h"
#include "core/enums/IconTypesV2.h"
#include "core/values/BigInt.h"
#include "platform/base/NamedEnum.h"
#include "platform/ui/Tween.h"
#include "ui/widgets/compounds/WithUI.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace kt7 {

class ButtonReplacementV2;
class ChangeEffectHelper;
class IGameIFunds;
class IGameIPoints;
class ImageReplacementV2;
class SliderReplacementV2;
class TextReplacementV2;
template <class T>
class IObservableObject;
template <class... P>
class OperationWithMethodAndPermission;

PLATFORM_ENUM(UIFundsBaseFundTypes, int32_t, Coins, Diamonds, SkillPoints)

namespace FundTypesExtensions {
IconTypesV2 GetIcon1V2(UIFundsBaseFundTypes fundType);
}

// Shows the player's amount of a currency, without coins or diamonds that are still flying to this display.
class UIFunds final : public WithUI {
public:
    using FundTypes = UIFundsBaseFundTypes;

    platform::Ref<TextReplacementV2> Text;
    platform::Ref<ImageReplacementV2> Icon;
    platform::Ref<ButtonReplacementV2> ButtonPlus, ButtonOverall;
    platform::Ref<kt7::ChangeEffectHelper> ChangeEffectHelper;

    void Reconfigure(IGameIFunds* funds, UIFundsBaseFundTypes fundType,
                     const std::shared_ptr<OperationWithMethodAndPermission<>>& onAdd);

    void OnFrame() override;
    static void Describe(platform::Fields<UIFunds>& fields);

protected:
    void DestroyInternal() override;

private:
    IObservableObject<BigInt>* Amount() const;
    IObservableObject<int64_t>* Flying();
    void Unlisten();
    void OnFundsChanged(const BigInt& amount);
    void OnFlyingChanged(int64_t flying);
    void CorrectLastShownIfNeeded();
    void Show(const BigInt& amount);

    IGameIFunds* funds_ = nullptr;
    FundTypes fundType_ = FundTypes::Coins;
    int64_t lastFlying_ = 0;
    BigInt lastAmount_ = 0;
    BigInt lastOwned_ = 0; // lastAmount_ at the last update of the display
    std::optional<BigInt> lastAmountShown_;
    bool correctedLastShown_ = false; // the next update was postponed
    double lastShown_ = 0;
    platform::Ref<platform::Tween> pulse_;
};

// Shows the player's game points, his level and the progress to the next one. Hidden in games without an economy.
class UIPoints final : public WithUI {
public:
    platform::Ref<TextReplacementV2> TextPoints, TextLevel;
    platform::Ref<TextReplacementV2> TextGoal; // the points that the next level needs
    platform::Ref<ButtonReplacementV2> ButtonPlus, ButtonAll;
    platform::Ref<SliderReplacementV2> Slider; // progress from this level to the next
    platform::Ref<ChangeEffectHelper> ChangeEffectHelperLevel, ChangeEffectHelperGamePoints;

    void Reconfigure(IGameIPoints* points, const std::shared_ptr<OperationWithMethodAndPermission<>>& onAdd);

    void OnFrame() override;
    static void Describe(platform::Fields<UIPoints>& fields);

protected:
    void DestroyInternal() override;

private:
    void Unlisten();
    void OnPointsChanged(const BigInt& points);
    void OnLevelChanged(int32_t level);

    IGameIPoints* points_ = nullptr;
    Action<> letGoOfPoints_; // detaches the slider's callbacks, which may live longer than the game
};

} // namespace kt7
