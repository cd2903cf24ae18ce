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

// What all HUDs share, so that nothing blinks between them: the way out, level and money exactly where windows have
// them, missions and shop, the line that says what a tap does, and the button that brings back what the player has put
// away.
class HudFrame final : public ComponentExtensionBase {
public:
    platform::Ref<FadableUI> Controls, Unhide;
    platform::Ref<platform::RectTransform> Huds; // below which the manager lays their views
    platform::Ref<HudButton> ButtonBack, ButtonMissions, ButtonShop, ButtonUnhide;
    platform::Ref<platform::SceneObject> ImageBackupErrors; // while saves fail, here or in the cloud
    platform::Ref<platform::SceneObject> Money;
    platform::Ref<UIFunds> UIFundsCoins, UIFundsDiamonds;
    platform::Ref<kt7::UIPoints> UIPoints;
    platform::Ref<platform::SceneObject> Advice;
    platform::Ref<TextReplacementV2> AdviceText;

    HudFrame();
    ~HudFrame() override;

    // Around the controls of a place; without them it is hidden, and holds nothing of the game.
    void Reconfigure(HudTypes type, const std::shared_ptr<ContainerBase>& placeOrNone, Hud* hudOrNone,
                     const Action<>& onBack);
    // What the player has put away fades out, and what he brings back in.
    void Show(GameUIModeDisplayStates state, float fadeInSeconds, float fadeOutSeconds);

    void OnFrame() override;
    static void Describe(platform::Fields<HudFrame>& fields);

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;

private:
    void PlaceDoors(int cellsBelow);
    void ConfigureMoney(GameBase* gameOrNone);
    void ConfigureWayOut(HudTypes type, bool isOthers, const Action<>& onBack);
    void OnHeaderChanged(ModalWindowCommonHeaderInfoShowTypes shown);
    void OnBackupsFailing(bool failing);
    void ShowAdvice();

    platform::Ref<Hud> hud_;
    std::weak_ptr<GameBase> game_;
    bool hasMoney_ = false, headerShowsIt_ = false, isListening_ = false, backupsFail_ = false;
    std::string_view advised_; // the id of its phrase
    std::shared_ptr<const IString> advisedValue_;
    double countsAgainAt_ = 0;                                          // seconds since start-up
    std::vector<std::unique_ptr<AllowedInputObjectBlocking>> blockers_; // of the money
};

} // namespace kt7
