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

// What the header follows.
struct ModalWindowCommonHeaderUIConfiguration {
    IObservableObject<std::shared_ptr<const IString>>* HeaderText = nullptr;
    IObservableObject<ModalWindowCommonHeaderInfoShowTypes>* IsShown = nullptr;
};

// The one bar above all windows: the player's funds and points, beside the title of those that have one.
class ModalWindowCommonHeaderUI final : public ComponentExtensionBase {
public:
    using Configuration = ModalWindowCommonHeaderUIConfiguration;

    platform::Ref<platform::SceneObject> UI;
    platform::Ref<UIFunds> UIFundsCoins, UIFundsDiamonds;
    platform::Ref<kt7::UIPoints> UIPoints, UILevel; // a bar, or beside a title a star alone

    void Configure(GameBase* gameOrNull, const Configuration& configuration);
    static void Describe(platform::Fields<ModalWindowCommonHeaderUI>& fields);

    // Leads to the simple shop, unless something is waited for.
    static std::shared_ptr<OperationWithMethodAndPermission<>> AddOperation(const IUIContext& uiContext,
                                                                            Currencies currency);

protected:
    void DestroyInternal() override;

private:
    void Listen(bool listen);
    void OnHeaderChanged(const std::shared_ptr<const IString>& text);
    void OnIsShownChanged(ModalWindowCommonHeaderInfoShowTypes shown);

    Configuration configuration_;
    bool hasGame_ = false; // without one there is nothing to show
};

} // namespace kt7
