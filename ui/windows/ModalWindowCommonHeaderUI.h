#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/observables/IObservableObject.h"
#include "platform/scene/Ref.h"

#include <memory>

namespace kt7 {

class GameBase;
class IString;
class UIFunds;
class UIPoints;
enum class Currencies : uint8_t;
template <class... P>
class OperationWithMethodAndPermission;

// The values that the header observes.
struct ModalWindowCommonHeaderUIConfiguration {
    IObservableObject<std::shared_ptr<const IString>>* HeaderText = nullptr;
    IObservableObject<ModalWindowCommonHeaderInfoShowTypes>* IsShown = nullptr;
};

// The bar at the top that windows share. Shows the player's money and points; beside a title, only the level instead of
// the points.
class ModalWindowCommonHeaderUI final : public ComponentExtensionBase {
public:
    using Configuration = ModalWindowCommonHeaderUIConfiguration;

    platform::Ref<platform::SceneObject> UI;
    platform::Ref<UIFunds> UIFundsCoins, UIFundsDiamonds;
    platform::Ref<kt7::UIPoints> UIPoints, UILevel; // UILevel, a small star, replaces UIPoints beside a title

    void Configure(GameBase* gameOrNull, const Configuration& configuration);
    static void Describe(platform::Fields<ModalWindowCommonHeaderUI>& fields);

    // Returns an operation that offers the player more of this currency.
    static std::shared_ptr<OperationWithMethodAndPermission<>> AddOperation(const IUIContext& uiContext,
                                                                            Currencies currency);

protected:
    void DestroyInternal() override;

private:
    void Listen(bool listen);
    void OnHeaderChanged(const std::shared_ptr<const IString>& text);
    void OnIsShownChanged(ModalWindowCommonHeaderInfoShowTypes shown);

    Configuration configuration_;
    bool hasGame_ = false; // without a game the header is hidden
};

} // namespace kt7
