/*
 * Contains the windows for visiting aquariums by code and for publishing one's own. In the
 * visiting window, typed and pasted text takes the same path: it is trimmed, stored in the string
 * shared through the window's record, and checked to decide whether the view button is enabled.
 * The publishing windows work by polling: list cards and the detail window each keep a time for
 * their next look and read the aquarium's state when it has come. Callbacks of server operations
 * only set that time to 0, so the drawing stays in one place.
 */
#include "ui/windows/social/SocialUIs.h"

#include "contracts/items/WaterTypes.h"
#include "contracts/managers/ICloudStoreManager.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/settings/WebPages.h"
#include "contracts/texts/ILidManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/IEngineManager.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <string_view>

namespace kt7 {

namespace {

// Applies to the cards and to the detail window. The code field of the visiting window is read at
// every frame while it is edited.
constexpr double SecondsBetweenLooks = 1;

// Blanks around a pasted code don't count.
std::string CodeIn(const std::string& text) {
    // With two blanks before AB12 and one after it, begin is 2 and end is 5, so 5 + 1 - 2 = 4
    // characters are taken from position 2.
    const size_t begin = text.find_first_not_of(" \t\r\n");
    // Empty text and text of nothing but blanks both end here, which also ensures that end is
    // valid below.
    if (begin == text.npos) return {};
    const size_t end = text.find_last_not_of(" \t\r\n");
    return Base64AquariumServerIdEncoder::ShortenIfNeeded(text.substr(begin, end + 1 - begin));
}

// None while a tank of somebody else is visited.
Aquarium* OwnTankWorkingOn(GameBase& game) {
    // There may be no current aquarium at all, hence the check for null before the search among
    // the player's own.
    Aquarium* const tank = game.AquariumWorkingOn();
    return tank && game.Aquariums().Items().Contains(tank) ? tank : nullptr;
}

// Once a tank is online, its code matters more.
GradientStylesV2 ColourOfPublish(bool isPublished) {
    return isPublished ? GradientStylesV2::DarkBlueButton : GradientStylesV2::GreenButton;
}

} // namespace

// Visits

ModalWindowSocialUIV2::~ModalWindowSocialUIV2() = default;

void ModalWindowSocialUIV2::Describe(platform::Fields<ModalWindowSocialUIV2>& fields) {
    using View = ModalWindowSocialUIV2;
    fields("Commons", &View::Commons);
    fields("TextInfo", &View::TextInfo);
    fields("TextNoBackend", &View::TextNoBackend);
    fields("InputFieldAquariumId", &View::InputFieldAquariumId);
    fields("ButtonPaste", &View::ButtonPaste);
    fields("ButtonView", &View::ButtonView);
    fields("ButtonRandom", &View::ButtonRandom);
    fields("ButtonFacebook", &View::ButtonFacebook);
    fields("ButtonPublish", &View::ButtonPublish);
    fields("ButtonAquariums", &View::ButtonAquariums);
    fields("ThumbnailInUI", &View::ThumbnailInUI);
}

// Without a server the window is reduced to an explanation and a way to the player's own
// aquariums. The parts for visiting and publishing are then disabled or hidden.
void ModalWindowSocialUIV2::Configure() {
    const IUIContext& ui = *UIContext();
    IUIManager& manager = *ui.UIManager();
    const bool hasBackend = manager.HasBackend();
    Commons->Configure(WindowType(), Closer());
    TextInfo->ReconfigureOrHide(hasBackend ? Texts().AquariumViewByCodeInfo() : nullptr);
    TextNoBackend->ReconfigureOrHide(hasBackend ? nullptr : Texts().ErrorNoBackend());
    // Each button starts out as permitted; the calls of SetEnabled further down correct this. They
    // must therefore stay behind the calls of show.
    const auto show = [&](ButtonReplacementV2& button, IconTypesV2 icon, const Text& text, auto run) {
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, text, {WhileOpen(run), true}));
    };
    // SetViewId stores the code but doesn't touch the field, so ShowField has to follow to make
    // the pasted code appear. It also replaces what was typed if the pasted code equals the stored
    // one.
    show(*ButtonPaste, IconTypesV2::Clone, Texts().AquariumViewByCodePaste(), [this, &ui] {
        SetViewId(ui.EngineUIManager()->PasteFromClipboard());
        ShowField();
    });
    show(*ButtonRandom, IconTypesV2::Random, Texts().AquariumViewRandom(),
         [&manager] { manager.ViewRandomAquarium(); });
    // The aquarium is determined when the button is pressed, not when the window opens. It is null
    // if the player isn't working on one of their own.
    show(*ButtonPublish, IconTypesV2::Share, Texts().AquariumPublish(),
         [this, &manager] { manager.ShowPublishAquariums(OwnTankWorkingOn(*Given().Game)); });
    show(*ButtonFacebook, IconTypesV2::Neighbours, Texts().FacebookConnect(),
         [&ui] { ui.EngineUIManager()->OpenUrl(std::string(WebPages::Community)); });
    // Depends only on whether there is a page to open, not on the server, so this button is
    // missing from the loop below.
    ButtonFacebook->SetEnabled(!WebPages::Community.empty());
    show(*ButtonAquariums, IconTypesV2::Aquarium, Texts().Aquariums(),
         [&manager] { manager.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); });
    // For ButtonView this is only the first step: with a server, ShowField at the end of this
    // method goes on to ShowView, which enables it only for a valid code.
    for (const auto& button : {ButtonPaste, ButtonView, ButtonRandom, ButtonPublish}) button->SetEnabled(hasBackend);
    // The reverse of the others: this button is only of use when there is no server.
    ButtonAquariums->SetEnabled(!hasBackend);
    InputFieldAquariumId->Owner().SetActive(hasBackend);

    Aquariums& own = Given().Game->Aquariums();
    Aquarium* const tank = OwnTankWorkingOn(*Given().Game);
    // Prefers the aquarium being worked on, then the first of the player's own, and else takes
    // none. While somebody else's aquarium is visited, a player with three of their own sees the
    // first one. The count is checked before index 0 is read.
    const std::shared_ptr<Aquarium> shown = tank ? Hold(tank) : own.Count() > 0 ? own.TheItems()[0] : nullptr;
    ThumbnailInUI->Owner().SetActive(shown != nullptr);
    if (shown) ThumbnailInUI->Show(EditAquariumEncapsulation(shown).GetThumbnailInfo(ui));
    if (hasBackend) ShowField();
}

// Makes the field anew with the stored code and then updates the view button. Reading goes
// straight to the shared string, while writing goes through SetViewId, so typed text is trimmed
// like pasted text.
void ModalWindowSocialUIV2::ShowField() {
    // The copied pointer lets the field's getter share ownership of the string instead of
    // depending on this window's record.
    const auto code = Given().Code;
    InputFieldAquariumId->Reconfigure(
        InputFieldReplacementV2Callbacks(std::make_shared<InputFieldEncapsulationV2CallbacksSimpleImpl>(
            Fn([code] { return *code; }), Fn(this, [this](const std::string& text) { return SetViewId(text); }), true,
            Texts().AquariumViewByCodePlaceholder(), Base64AquariumServerIdEncoder::MostCharacters, std::nullopt,
            UIContext()->ObservableObjectContext())));
    ShowView();
}

// Returns true in both cases, so incomplete codes are accepted too. Their only effect is that
// ShowView disables the button.
bool ModalWindowSocialUIV2::SetViewId(const std::string& text) {
    const std::string code = CodeIn(text);
    // OnFrame calls this at each frame during editing. Without this check the view button would be
    // made anew each time, even if nothing was typed.
    if (code == *Given().Code) return true;
    *Given().Code = code;
    ShowView();
    return true;
}

void ModalWindowSocialUIV2::ShowView() {
    const IUIContext& ui = *UIContext();
    const bool can = Base64AquariumServerIdEncoder::IsValid(*Given().Code);
    // Reads the code when the button is pressed, so the action needs no copy of it.
    const Action<> visit = WhileOpen([this, &ui] { ui.UIManager()->ViewAquariumByCode(*Given().Code); });
    ButtonView->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::View, Texts().AquariumViewByCode(), {visit, can}));
}

// A field tells its text only when it is left: the button would stay grey under a complete code.
void ModalWindowSocialUIV2::OnFrame() {
    const auto* const field = InputFieldAquariumId->GetInstanceThinkTwiceBeforeUsing();
    // Complements the field's own callback, which comes only when the field is left. There may be
    // no instance of the field yet, hence the check for null.
    if (field && field->InputField->IsEditing()) SetViewId(field->InputField->String());
}

void ModalWindowSocialUIV2::OnClosing() {
    // The string is shared through the record, so a half-typed code would outlast the window. A
    // valid one is kept.
    if (!Base64AquariumServerIdEncoder::IsValid(*Given().Code)) Given().Code->clear();
}
void ModalWindowSocialUIV2::OnCloseOnly() { UIContext()->UIManager()->ShowMainMenuIfNoWindowOpen(); }

// Cards of publications

PublicationCardModel::PublicationCardModel(Item tank, Operation details, Operation publish)
    : ItemModelBase(std::move(details)), Tank(std::move(tank)), Publish(std::move(publish)) {}
PublicationCardModel::~PublicationCardModel() = default;

std::shared_ptr<I2DThumbnailInfo> PublicationCardModel::Picture(const IUIContext& ui) {
    return Tank->GetThumbnailInfo(ui);
}
// Equality depends on the encapsulated aquarium alone. If other is null or of another class, the
// cast yields null and the answer is false.
bool PublicationCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const PublicationCardModel*>(other);
    return same && Tank->ConsiderSameUnderlyingModel(same->Tank.get());
}
ScrollModelBase::Ptr PublicationCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    // Serves for comparisons only. ShowModel would dereference the null operations, so this copy
    // can't be displayed.
    return std::make_shared<PublicationCardModel>(Tank, nullptr, nullptr);
}

PublicationCardUI::~PublicationCardUI() = default;

void PublicationCardUI::Describe(platform::Fields<PublicationCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("TextCode", &PublicationCardUI::TextCode);
    fields("ButtonPublish", &PublicationCardUI::ButtonPublish);
    fields("ButtonDetails", &PublicationCardUI::ButtonDetails);
}

void PublicationCardUI::ShowModel(PublicationCardModel& model) {
    const IUIContext& ui = *UIContext();
    // Must precede ShowState, which relies on model_. Holding a shared pointer also keeps the
    // model available to OnFrame after this call.
    model_ = std::dynamic_pointer_cast<PublicationCardModel>(Hold(&model));
    TextName->Reconfigure(AsDirectString(model.Tank->GivenName()));
    // The buttons are set up here and not in ShowState, so the regular refresh changes the
    // gradient but doesn't replace a button that is being pressed.
    ButtonPublish->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::None, ui.LidManager()->AquariumPublish(),
                                                            model.Publish->AsButtonEncapsulationV2Callbacks(ui)));
    ButtonDetails->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Info, model.Info->AsButtonEncapsulationV2Callbacks(ui)));
    ShowState();
}

void PublicationCardUI::OnFrame() {
    // The due time lies in the model, not in this component, so the callback made in CardOf can
    // reset it. A component that has no model yet does nothing.
    if (model_ && DateTimeReplacement::SecondsSinceStartup() >= model_->NextLook) ShowState();
}

void PublicationCardUI::ShowState() {
    // A look at 20.2 seconds makes the next one due at 21.2. Setting this first also overwrites
    // the 0 left by a finished publication, which would otherwise cause a refresh at each frame.
    model_->NextLook = DateTimeReplacement::SecondsSinceStartup() + SecondsBetweenLooks;
    const IUIContext& ui = *UIContext();
    EditAquariumEncapsulation& tank = *model_->Tank;
    const bool isPublished = tank.IsPublished();
    Dim(!isPublished);
    ButtonPublish->SetGradient(ColourOfPublish(isPublished));
    // Unpublished aquariums get an empty text rather than none, so an earlier code disappears when
    // the publication has run out.
    TextCode->Reconfigure(AsDirectString(isPublished ? tank.ServerAssignedPublicationIdUserFacing() : ""));
    TextDetails->Reconfigure(isPublished ? tank.GetUnpublishedInText(ui) : ui.LidManager()->GetUnpublished());
}

// The list of them

ModalWindowPublishAquariumsUI::~ModalWindowPublishAquariumsUI() = default;

void ModalWindowPublishAquariumsUI::Describe(platform::Fields<ModalWindowPublishAquariumsUI>& fields) {
    using View = ModalWindowPublishAquariumsUI;
    fields("Commons", &View::Commons);
    fields("List", &View::List);
    fields("UIFilterWater", &View::UIFilterWater);
}

// Prepares the filter memory first, then the list that uses it, and selects an aquarium last, when
// the list has been shown and follows the game's aquariums.
void ModalWindowPublishAquariumsUI::Configure() {
    using Memory = ListMemory<Item>;
    using View = ModalWindowPublishAquariumsUI;
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    const auto memory = Memory::Of(ui, WindowType(), [&ui] {
        const auto sign = [](IndividualWaterTypes water) {
            return IndividualWaterTypesExtensions::GetIconTypeV2(water);
        };
        // The only row, with index 0. At most one of its three waters can be on, and none means
        // that the list isn't filtered.
        const std::vector<ListFilterRow<Item>> rows{
            {DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
             {{SimpleAquariumOrNurseryEncapsulationFilterFreshwater::Instance(), nullptr,
               sign(IndividualWaterTypes::Fresh)},
              {SimpleAquariumOrNurseryEncapsulationFilterSaltwater::Instance(), nullptr,
               sign(IndividualWaterTypes::Salt)},
              {SimpleAquariumOrNurseryEncapsulationFilterJelly::Instance(), nullptr,
               sign(IndividualWaterTypes::Jelly)}}}};
        return std::make_shared<Memory>(ui, rows, MultiStageSortingTypes::LeaveAsIsA_DefaultA);
    });
    // Row 0 gets the bitmask 0, so no water is chosen. A filter left on could exclude the aquarium
    // that the window is meant to show.
    if (Given().InitialSelection) memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(0, 0, true);
    List->ShowCards<PublicationCardUI>();
    // The list gets its contents through callbacks: Items supplies the aquariums, CardOf makes the
    // model for one of them, and NothingHere gives the text for an empty list.
    list_.Show(ui, *List, {UIFilterWater},
               {.Memory = memory,
                .Items = Bind<&View::Items>(this),
                .Card = Bind<&View::CardOf>(this),
                .NothingHere = Fn(this, [this](bool isFiltered) -> Text {
                    // Comes before the question of filters, because without a server the list is
                    // empty even if the player has aquariums.
                    if (!UIContext()->UIManager()->HasBackend()) return Texts().ErrorNoBackend();
                    return isFiltered ? nullptr : Texts().GetLocalizedString("tutorial.addfirstaquarium.text1");
                })});
    list_.Follow(Given().Game->Aquariums().Items());
    // Selecting is optional: without an initial aquarium the filter and the selection stay as they
    // are.
    if (!Given().InitialSelection) return;
    // Wraps the aquarium anew, so this object differs from the one that Items makes for the same
    // aquarium.
    const ItemPtr initial = std::make_shared<EditAquariumEncapsulation>(Given().InitialSelection);
    list_.Select(initial);
    list_.BringIntoView(initial);
}

void ModalWindowPublishAquariumsUI::OnClosing() { list_.Remember(); }

std::vector<ModalWindowPublishAquariumsUI::ItemPtr> ModalWindowPublishAquariumsUI::Items() {
    std::vector<ItemPtr> items;
    // Returning nothing leads to the message about the missing server instead of cards whose
    // buttons couldn't work.
    if (!UIContext()->UIManager()->HasBackend()) return items;
    for (const auto& tank : Given().Game->Aquariums().TheItems())
        items.push_back(std::make_shared<EditAquariumEncapsulation>(tank));
    return items;
}

// Makes a model with two operations, one for the details and one for publishing. Both keep the
// encapsulation alive through their own copy of the pointer.
std::shared_ptr<ItemModelBase> ModalWindowPublishAquariumsUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    // The list deals in the more general type, but publishing needs the aquarium's. Items creates
    // only such objects, so the cast holds for them.
    const auto tank = std::dynamic_pointer_cast<EditAquariumEncapsulation>(item);
    const auto way = [this](auto run) {
        return std::make_shared<OperationWithMethodAndPermission<>>(WhileOpen(run), Fn([] { return true; }));
    };
    // Solves a circular need: the publish action must reach the card, which can only be made with
    // that action. The box is shared with the action now and filled after the card has been made.
    // A weak pointer inside avoids a cycle of ownership between card and action.
    const auto answered = std::make_shared<std::weak_ptr<PublicationCardModel>>();
    const auto card = std::make_shared<PublicationCardModel>(
        tank, way([tank, &ui] { tank->ShowPublicationDetails(ui); }), way([tank, answered, &ui] {
            // Only marks the card as due, and OnFrame then redraws it. If the card no longer
            // exists when the answer comes, lock returns null and the answer is ignored.
            tank->PublishWithUIIntegration(ui, Fn([answered](const auto&) {
                                               if (const auto shown = answered->lock()) shown->NextLook = 0;
                                           }));
        }));
    *answered = card;
    return card;
}

// One of them

ModalWindowDetailedPublishAquariumInfoUIV2::~ModalWindowDetailedPublishAquariumInfoUIV2() = default;

void ModalWindowDetailedPublishAquariumInfoUIV2::Describe(
    platform::Fields<ModalWindowDetailedPublishAquariumInfoUIV2>& fields) {
    using View = ModalWindowDetailedPublishAquariumInfoUIV2;
    fields("Commons", &View::Commons);
    fields("ThumbnailInUI", &View::ThumbnailInUI);
    fields("TextCode", &View::TextCode);
    fields("TextUnpublishedIn", &View::TextUnpublishedIn);
    fields("TextInfo", &View::TextInfo);
    fields("ButtonCopyCode", &View::ButtonCopyCode);
    fields("ButtonShareCode", &View::ButtonShareCode);
    fields("ButtonPublish", &View::ButtonPublish);
    fields("ButtonUnpublish", &View::ButtonUnpublish);
}

void ModalWindowDetailedPublishAquariumInfoUIV2::Configure() {
    Commons->Configure(Closer(), Header());
    ThumbnailInUI->Show(Given().Aquarium->GetThumbnailInfo(*UIContext()));
    // The string built by ShowState contains at least a blank and a plus or minus, so it never
    // equals an empty one. This makes the call below fill in everything.
    state_.clear();
    ShowState();
}

void ModalWindowDetailedPublishAquariumInfoUIV2::OnFrame() {
    // nextLook_ starts at 0 and is set back to 0 by the answers to publishing and withdrawing, so
    // in these cases no time is left to wait.
    if (DateTimeReplacement::SecondsSinceStartup() >= nextLook_) ShowState();
}

// Buttons are made anew only when something has changed: one under a finger would lose its press.
void ModalWindowDetailedPublishAquariumInfoUIV2::ShowState() {
    // Moved on before the comparison with the last state, so that a look without any change counts
    // as well.
    nextLook_ = DateTimeReplacement::SecondsSinceStartup() + SecondsBetweenLooks;
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<EditAquariumEncapsulation> tank = Given().Aquarium;
    const bool hasBackend = ui.UIManager()->HasBackend(), isPublished = tank->IsPublished();
    const std::string code = isPublished ? tank->ServerAssignedPublicationIdUserFacing() : "";
    const Text left = isPublished ? tank->GetUnpublishedInText(ui) : Texts().GetUnpublished();
    // An unpublished aquarium has no code, so its string starts with the blank. The sign at the
    // end makes a changed right to withdraw count as a change even if code and time stay the same.
    const std::string state = code + " " + left->Value() + (tank->CanUnpublish() ? "+" : "-");
    if (state == state_) return;
    state_ = state;

    TextCode->ReconfigureOrHide(code.empty() ? nullptr : AsDirectString(code));
    TextUnpublishedIn->Reconfigure(left);
    // The missing server takes precedence over the state of the publication, since it is why all
    // buttons below are disabled.
    TextInfo->Reconfigure(!hasBackend
                              ? Texts().ErrorNoBackend()
                              : Texts().GetLocalizedString(isPublished ? "aquarium.sharecode.long"
                                                                       : "aquarium.sharecode.long.unpublished"));
    // Combines the aquarium's own permission with the presence of a server: a button is enabled
    // only if both are given.
    const auto show = [&](ButtonReplacementV2& button, IconTypesV2 icon, const Text& text, bool can, auto run) {
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, text, {WhileOpen(run), can && hasBackend}));
    };
    show(*ButtonCopyCode, IconTypesV2::Clone, Texts().AquariumCopyCode(), tank->CanCopyCode(),
         [tank, &ui] { tank->CopyCodeWithUIIntegration(ui); });
    show(*ButtonShareCode, IconTypesV2::Share, Texts().AquariumShareCode(), tank->CanShareCodeLink(),
         [tank, &ui] { tank->ShareCodeLinkWithUIIntegration(ui); });
    // Publishing is offered whether or not the aquarium is published, and only a missing server
    // disables it. The callback doesn't redraw directly but leaves that to OnFrame, which still
    // compares the states first.
    show(*ButtonPublish, IconTypesV2::Share, Texts().AquariumPublish(), true,
         [this, tank, &ui] { tank->PublishWithUIIntegration(ui, Fn(this, [this](const auto&) { nextLook_ = 0; })); });
    ButtonPublish->SetGradient(ColourOfPublish(isPublished));
    // Uses the same permission that went into the state string above, so a change of it always
    // reaches this button at the next look.
    show(*ButtonUnpublish, IconTypesV2::Close, Texts().AquariumUnpublish(), tank->CanUnpublish(),
         [this, tank, &ui] { tank->UnpublishWithUIIntegration(ui, Fn(this, [this](const auto&) { nextLook_ = 0; })); });
}

} // namespace kt7
