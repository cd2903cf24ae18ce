/*
 * Drives the controls that HUDs share: back, missions, shop, money, advice and the button that
 * brings hidden controls back. Reconfigure adapts them to a HUD and its place and stores what
 * OnFrame reads later, while the listeners added in AwakeInternal update the money display and the
 * backup warning in between. The game is held weakly, so the work in each frame locks it first and
 * does without it once it is gone.
 */
#include "ui/huds/HudFrame.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IUIManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumPrototype.h"
#include "game/core/GameBase.h"
#include "game/core/GameSaver.h"
#include "game/hints/GameCounts.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Text.h"
#include "ui/huds/Hud.h"
#include "ui/huds/HudControl.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/widgets/base/FadableUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"

#include <algorithm>
#include <utility>

namespace kt7 {

using Icons = IconTypesV2;
using Gradients = GradientStylesV2;

HudFrame::HudFrame() = default;
HudFrame::~HudFrame() = default;

void HudFrame::Describe(platform::Fields<HudFrame>& fields) {
    fields("Controls", &HudFrame::Controls);
    fields("Unhide", &HudFrame::Unhide);
    fields("Huds", &HudFrame::Huds);
    fields("ButtonBack", &HudFrame::ButtonBack);
    fields("ButtonMissions", &HudFrame::ButtonMissions);
    fields("ButtonShop", &HudFrame::ButtonShop);
    fields("ButtonUnhide", &HudFrame::ButtonUnhide);
    fields("ImageBackupErrors", &HudFrame::ImageBackupErrors);
    fields("Money", &HudFrame::Money);
    fields("UIFundsCoins", &HudFrame::UIFundsCoins);
    fields("UIFundsDiamonds", &HudFrame::UIFundsDiamonds);
    fields("UIPoints", &HudFrame::UIPoints);
    fields("Advice", &HudFrame::Advice);
    fields("AdviceText", &HudFrame::AdviceText);
}

void HudFrame::AwakeInternal() {
    const IUIContext& ui = *UIContext();
    for (platform::Component* const part :
         std::initializer_list<platform::Component*>{UIFundsCoins.Get(), UIFundsDiamonds.Get(), UIPoints.Get()}) {
        blockers_.push_back(std::make_unique<AllowedInputObjectBlockingInTutorial>(
            dynamic_cast<platform::RectTransform*>(&part->Owner().Transform()), ui));
        blockers_.back()->Register();
    }
    ButtonUnhide->Reconfigure(
        Icons::View, "hud.show",
        {Fn([&ui] { ui.SessionManager()->UIData().UIModeDisplayState().Request(GameUIModeDisplayStates::Default); }),
         true});
    // Tells DestroyInternal that there are listeners to remove. A frame that is destroyed without
    // having been awake has none.
    isListening_ = true;
    ui.UIManager()->ModalWindowCommonHeaderIsShown().Listen(
        Action<ModalWindowCommonHeaderInfoShowTypes>(Bind<&HudFrame::OnHeaderChanged>(this)), true);
    // The observable may be null, and then no backup failure is reported at all, so the flag is
    // set to false by hand.
    if (auto* const failing = ui.UIManager()->HasNetworkBackupFailure())
        failing->Listen(Action<bool>(Bind<&HudFrame::OnBackupsFailing>(this)), true);
    else
        OnBackupsFailing(false);
}

void HudFrame::DestroyInternal() {
    blockers_.clear();
    // Returns before the UI context is used if AwakeInternal hasn't run. The exchange also makes a
    // second call stop here.
    if (!std::exchange(isListening_, false)) return;
    IUIManager& windows = *UIContext()->UIManager();
    // These actions are built anew from the same methods and object as in AwakeInternal, so a
    // change to a listener there has to be repeated here.
    windows.ModalWindowCommonHeaderIsShown().Unlisten(
        Action<ModalWindowCommonHeaderInfoShowTypes>(Bind<&HudFrame::OnHeaderChanged>(this)));
    if (auto* const failing = windows.HasNetworkBackupFailure())
        failing->Unlisten(Action<bool>(Bind<&HudFrame::OnBackupsFailing>(this)));
}

// Works from the general to the particular and stops early: a hidden frame only has its money
// withdrawn, and a HUD without missions and shop keeps the old setup of these two buttons, which
// are hidden. hasMoney_ has to be set before ConfigureBackButton, which reads it to choose the
// icon.
void HudFrame::Reconfigure(HudTypes type, const std::shared_ptr<ContainerBase>& placeOrNone, Hud* hudOrNone,
                           const Action<>& onBack) {
    const bool isShown = placeOrNone && hudOrNone;
    Owner().SetActive(isShown);
    hud_ = hudOrNone;
    GameBase* const game = isShown ? &placeOrNone->Game() : nullptr;
    // Keeps no ownership, so the frame doesn't prolong the life of a game. OnFrame has to lock the
    // pointer each time.
    game_ = game ? std::weak_ptr(Hold(game)) : std::weak_ptr<GameBase>();
    const bool isNursery = type == HudTypes::NurseryGeneral;
    // The place may be no aquarium: the mode can still be that of the previous place.
    auto* const tank = type == HudTypes::AquariumView ? dynamic_cast<Aquarium*>(placeOrNone.get()) : nullptr;
    // False without a tank, so only the view of an aquarium can count as somebody else's.
    const bool isOthers = tank && !IGfxGameExtensions::IsStandard(tank->UseCase());
    const std::optional<GameUIModes> back = HudTypeExtensions::GetBackUIMode(type);
    // Besides the two general views, this covers HUDs that lead back to one of them. A type whose
    // back mode is AquariumView has money, for example, while one that leads back to
    // HabitatGeneral has none.
    hasMoney_ = type == HudTypes::AquariumView || isNursery || back == GameUIModes::AquariumView ||
                back == GameUIModes::NurseryGeneral;
    ConfigureMoney(hasMoney_ ? game : nullptr);
    if (!isShown) return;
    ConfigureBackButton(type, isOthers, onBack);
    const bool hasMissionsAndShop = (tank && !isOthers) || isNursery;
    ButtonMissions->SetShown(hasMissionsAndShop);
    ButtonShop->SetShown(hasMissionsAndShop);
    if (!hasMissionsAndShop) return;
    const bool hasDecorations = tank && AquariumTypeExtensions::IsRect(tank->AquariumPrototype()->AquariumType());
    PlaceMissionsAndShop(hasDecorations ? 2 : 1);
    IUIManager& windows = *UIContext()->UIManager();
    ButtonMissions->Reconfigure(Icons::Missions, "general.missions",
                                {Fn([&windows] { windows.ShowMissionsByClosingAllAboveOrCreatingNew({}); }), true},
                                Gradients::DarkBlueButton);
    ButtonShop->Reconfigure(Icons::Shop, "general.shopiap",
                            {Fn([&windows] { windows.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); }), true},
                            Gradients::PurpleButton);
    // Lets the next OnFrame count at once, rather than show the former place's number for up to a
    // second.
    countsAgainAt_ = 0;
}

// Puts the buttons for missions and shop above the HUD's own column, which has `cellsBelow` buttons.
void HudFrame::PlaceMissionsAndShop(int cellsBelow) {
    constexpr float Edge = 9, Cell = 78;
    // The increment gives each button the next cell. With cellsBelow 2, missions go to 9 + 78 * 2
    // = 165 and the shop to 9 + 78 * 3 = 243; with 1 they go to 87 and 165. The horizontal
    // position stays as it is in the template.
    for (HudControl* const door : {ButtonMissions.Get(), ButtonShop.Get()}) {
        auto& place = dynamic_cast<platform::RectTransform&>(door->Owner().Transform());
        place.SetAnchoredPosition({place.AnchoredPosition().x, Edge + Cell * static_cast<float>(cellsBelow++)});
    }
}

void HudFrame::ConfigureMoney(GameBase* gameOrNone) {
    // headerShowsIt_ may stem from a header that was opened long before, so a HUD that appears
    // below it doesn't show the money a second time.
    Money->SetActive(gameOrNone && !headerShowsIt_);
    const auto add = [this, gameOrNone](Currencies currency) {
        return gameOrNone ? ModalWindowCommonHeaderUI::AddOperation(*UIContext(), currency)
                          : OperationWithMethodAndPermission<>::None();
    };
    IGameIFunds* const funds = gameOrNone ? &gameOrNone->Funds() : nullptr;
    UIFundsCoins->Reconfigure(funds, UIFundsBaseFundTypes::Coins, add(Currencies::Coin));
    UIFundsDiamonds->Reconfigure(funds, UIFundsBaseFundTypes::Diamonds, add(Currencies::Diamond));
    UIPoints->Reconfigure(gameOrNone ? &gameOrNone->GamePoints() : nullptr, add(Currencies::LevelInternalOnly));
}

// Sets up the button in the upper left corner, whose icon and colour depend on the HUD and the tank.
void HudFrame::ConfigureBackButton(HudTypes type, bool isOthers, const Action<>& onBack) {
    const std::optional<GameUIModes> back = HudTypeExtensions::GetBackUIMode(type);
    const bool isEdited = back == GameUIModes::AquariumView || back == GameUIModes::NurseryGeneral;
    const bool isMenu = hasMoney_ && !isEdited && !isOthers;
    // The order of the tests decides. An editing HUD has money too, but isEdited rules out the
    // menu and gives the green Confirm. Somebody else's tank gets Back, and a HUD for which none
    // of the three holds gets Pause.
    const Icons icon = isMenu ? Icons::Menu : isEdited ? Icons::Confirm : isOthers ? Icons::Back : Icons::Pause;
    ButtonBack->Reconfigure(icon, {}, ButtonEncapsulationV2Callbacks(onBack, true),
                            isEdited ? Gradients::GreenButton : Gradients::BlueButton);
}

void HudFrame::OnHeaderChanged(ModalWindowCommonHeaderInfoShowTypes shown) {
    headerShowsIt_ = ModalWindowCommonHeaderInfo_ShowTypesExtensions::IsAllShown(shown);
    Money->SetActive(hasMoney_ && !headerShowsIt_);
}

void HudFrame::OnBackupsFailing(bool failing) { backupsFail_ = failing; }

void HudFrame::Show(GameUIModeDisplayStates state, float fadeInSeconds, float fadeOutSeconds) {
    // A part is activated before it fades in, but stays active while it fades out and is
    // deactivated only by the callback at the end. One that is already inactive is skipped. With
    // PartiallyHidden, Controls fade out as Unhide fades in; a state other than the two named
    // below hides both.
    const auto fade = [&](FadableUI& part, bool in) {
        if (in) {
            part.Owner().SetActive(true);
            part.FadeIn(fadeInSeconds);
        } else if (part.Owner().Active()) {
            part.FadeOut(fadeOutSeconds, Fn(&part, [&part] { part.Owner().SetActive(false); }));
        }
    };
    fade(*Controls, state == GameUIModeDisplayStates::Default);
    fade(*Unhide, state == GameUIModeDisplayStates::PartiallyHidden);
}

void HudFrame::OnFrame() {
    ShowAdvice();
    for (HudControl* const control : {ButtonBack.Get(), ButtonMissions.Get(), ButtonShop.Get()})
        control->FollowTutorial();
    const double now = DateTimeReplacement::SecondsSinceStartup();
    const std::shared_ptr<GameBase> game = game_.lock();
    // Joins two sources: the flag that the listener keeps for the cloud, and the saver of the
    // game, which is asked in each frame.
    ImageBackupErrors->SetActive(backupsFail_ || (game && game->Saver().Fails().Get()));
    // Limits the counting of missions to once a second. After a count at 12.3, the frames before
    // 13.3 return here.
    if (!game || now < countsAgainAt_) return;
    countsAgainAt_ = now + 1;
    ButtonMissions->ShowCount(GameCounts::MissionsClaimable(*game));
}

// Shows the HUD's advice, but none during a step of the tutorial.
void HudFrame::ShowAdvice() {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    const bool isTaught = tutorial && tutorial->IsTutorialShown();
    // Only a view of the id is kept until the next frame, so the characters behind Advice() must
    // live at least that long. If the view isn't empty, hud_ isn't null, which the next line
    // relies on.
    const std::string_view now = hud_ && !isTaught ? hud_->Advice() : std::string_view();
    const std::shared_ptr<const IString> value = now.empty() ? nullptr : hud_->AdviceValue();
    const std::shared_ptr<const IString> valueBefore = std::exchange(advisedValue_, value);
    // Two values are compared by content, so a new object with the same text causes no update. If
    // one is missing, the pointers are compared: null equals null, and null against a value is a
    // change.
    const bool isSameValue = value && valueBefore ? *value == *valueBefore : value == valueBefore;
    // The exchange stands left of the && so that advised_ is updated even if only the value has
    // changed.
    const bool isSame = std::exchange(advised_, now) == now && isSameValue;
    if (!isSame) Advice->SetActive(!now.empty());
    if (now.empty()) return;
    ILidManager& texts = *UIContext()->LidManager();
    if (!isSame)
        AdviceText->Reconfigure(value ? texts.GetLocalizedString(now, {texts.GetIStringAsFormattingParameter(value)})
                                      : texts.GetLocalizedString(now));
    // Fits the box to the text in each frame, as a change of language also changes the text's width.
    constexpr float Widest = 560, Ends = 56; // canvas units; Ends: both round ends together
    auto& well = dynamic_cast<platform::RectTransform&>(Advice->Transform());
    // A text 400 wide gives a box of 456, while one of 600 would need 656 and is held at 560. The
    // height is kept, and without a text instance the box stays as it is.
    if (const platform::Text* const text = AdviceText->GetInstanceThinkTwiceBeforeUsing())
        well.SetSizeDelta({std::min(text->PreferredWidth() + Ends, Widest), well.SizeDelta().y});
}

} // namespace kt7
