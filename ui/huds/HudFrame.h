#pragma once

#include "contracts/screen/HudTypes.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <string_view>
#include <vector>

namespace platform {
class RectTransform;
}

namespace kt7 {

class AllowedInputObjectBlocking;
class ContainerBase;
class FadableUI;
class GameBase;
class Hud;
class HudButton;
class IString;
class TextReplacementV2;
class UIFunds;
class UIPoints;

// The controls that several HUDs share, so that they don't flicker when the HUD changes.
class HudFrame final : public ComponentExtensionBase {
public:
    platform::Ref<FadableUI> Controls, Unhide;
    platform::Ref<platform::RectTransform> Huds; // parent of the HUDs
    platform::Ref<HudButton> ButtonBack, ButtonMissions, ButtonShop, ButtonUnhide;
    platform::Ref<platform::SceneObject> ImageBackupErrors; // shown while saving fails, on this device or in the cloud
    platform::Ref<platform::SceneObject> Money;
    platform::Ref<UIFunds> UIFundsCoins, UIFundsDiamonds;
    platform::Ref<kt7::UIPoints> UIPoints;
    platform::Ref<platform::SceneObject> Advice;
    platform::Ref<TextReplacementV2> AdviceText;

    HudFrame();
    ~HudFrame() override;

    // Configures the frame for a HUD and its place. Hides the frame if one of them is null.
    void Reconfigure(HudTypes type, const std::shared_ptr<ContainerBase>& placeOrNone, Hud* hudOrNone,
                     const Action<>& onBack);
    void Show(GameUIModeDisplayStates state, float fadeInSeconds, float fadeOutSeconds);

    void OnFrame() override;
    static void Describe(platform::Fields<HudFrame>& fields);

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;

private:
    void PlaceMissionsAndShop(int cellsBelow);
    void ConfigureMoney(GameBase* gameOrNone);
    void ConfigureBackButton(HudTypes type, bool isOthers, const Action<>& onBack);
    void OnHeaderChanged(ModalWindowCommonHeaderInfoShowTypes shown);
    void OnBackupsFailing(bool failing);
    void ShowAdvice();

    platform::Ref<Hud> hud_;
    std::weak_ptr<GameBase> game_;
    bool hasMoney_ = false, headerShowsIt_ = false, isListening_ = false, backupsFail_ = false;
    std::string_view advised_; // id of the phrase that is shown
    std::shared_ptr<const IString> advisedValue_;
    double countsAgainAt_ = 0; // seconds since start-up
    // Keep touches on money and level from reaching the scene.
    std::vector<std::unique_ptr<AllowedInputObjectBlocking>> blockers_;
};

} // namespace kt7
