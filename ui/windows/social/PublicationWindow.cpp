/*
 * Shows the publication of a single aquarium and lets the player publish it, withdraw it or pass
 * on its code. One method derives the whole display from the aquarium's current state; it runs
 * when the window is configured and then about once per second. It sums up what it is about to
 * show in a string and stops early if that equals the last one. Answers to publishing and
 * withdrawing don't draw anything themselves but make the next look due at once.
 */
#include "ui/windows/social/PublicationWindow.h"

#include "contracts/containers/Publishing.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/Aquarium.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"
#include "ui/widgets/displays/ProgressSpecifications.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

GradientStylesV2 ColourOfPublish(bool isPublished) {
    return isPublished ? GradientStylesV2::DarkBlueButton : GradientStylesV2::GreenButton;
}

ModalWindowDetailedPublishAquariumInfoUIV2::~ModalWindowDetailedPublishAquariumInfoUIV2() = default;

void ModalWindowDetailedPublishAquariumInfoUIV2::Describe(
    platform::Fields<ModalWindowDetailedPublishAquariumInfoUIV2>& fields) {
    using View = ModalWindowDetailedPublishAquariumInfoUIV2;
    fields("Commons", &View::Commons);
    fields("ThumbnailInUI", &View::ThumbnailInUI);
    fields("TextCode", &View::TextCode);
    fields("TextUnpublishedIn", &View::TextUnpublishedIn);
    fields("TextInfo", &View::TextInfo);
    fields("HowFar", &View::HowFar);
    fields("ButtonCopyCode", &View::ButtonCopyCode);
    fields("ButtonShareCode", &View::ButtonShareCode);
    fields("ButtonPublish", &View::ButtonPublish);
    fields("ButtonUnpublish", &View::ButtonUnpublish);
}

void ModalWindowDetailedPublishAquariumInfoUIV2::Configure() {
    Commons->Configure(Closer(), Header());
    ThumbnailInUI->Show(Given().Aquarium->GetThumbnailInfo(*UIContext()));
    // ShowState never builds an empty string, as it always adds a blank and a sign. Clearing the
    // old one therefore guarantees a full display, even if this object has shown the same state
    // before.
    state_.clear();
    ShowState();
}

void ModalWindowDetailedPublishAquariumInfoUIV2::OnFrame() {
    if (DateTimeReplacement::SecondsSinceStartup() >= nextLook_) ShowState();
}

// Only reconfigures the buttons if something has changed, since a button that is being pressed would lose the press.
void ModalWindowDetailedPublishAquariumInfoUIV2::ShowState() {
    // Set before the early return below, so an unchanged state also waits for the full interval
    // instead of being examined at each frame.
    nextLook_ = DateTimeReplacement::SecondsSinceStartup() + SecondsBetweenLooksAtPublications;
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<EditAquariumEncapsulation> tank = Given().Aquarium;
    const bool hasBackend = ui.UIManager()->HasBackend(), isPublished = tank->IsPublished();
    const std::string code = isPublished ? tank->ServerAssignedPublicationIdUserFacing() : "";
    const Text left = isPublished ? tank->GetUnpublishedInText(ui) : Texts().GetUnpublished();
    const ILogicAquariumBeautifyStates lack = tank->ToAquarium()->GetBeautifyState();
    // True only if decorations are what the aquarium lacks and a server is there. With a
    // publication running it is false, whatever the beauty state says.
    const bool isEmpty = hasBackend && !isPublished && lack == ILogicAquariumBeautifyStates::BeautifyNeededDeco;
    // For a code AB, a remaining time of 5h and the right to withdraw, this gives "AB 5h+". Each
    // change of the displayed time thus leads to a new display.
    const std::string state =
        code + " " + left->Value() + (tank->CanUnpublish() ? "+" : "-") + (isEmpty ? "empty" : "");
    if (state == state_) return;
    state_ = state;

    TextCode->ReconfigureOrHide(code.empty() ? nullptr : AsDirectString(code));
    TextUnpublishedIn->Reconfigure(left);
    HowFar->Owner().SetActive(isEmpty);
    // Dividing by the threshold makes the bar full when the aquarium can be published, not when
    // its beauty is perfect. If the threshold were 0.5, a beauty of 0.25 would give 0.5, half of
    // the bar.
    if (isEmpty)
        HowFar->Reconfigure(ProgressSpecifications::FishCountInPercentManualUpdateNeeded(
            ui, tank->BeautyValueFrom0To1() / BeautyToBePublished));
    // The first matching reason wins: no server, then missing decorations, then the general text
    // for the state of the publication.
    TextInfo->Reconfigure(!hasBackend ? Texts().ErrorNoBackend()
                          : isEmpty   ? ILogicAquariumBeautifyStateExtensions::GetMessage(lack, ui)
                                      : Texts().GetLocalizedString(isPublished ? "aquarium.sharecode.long"
                                                                               : "aquarium.sharecode.long.unpublished"));
    // Without a server all four buttons are disabled, whatever the aquarium itself permits.
    const auto show = [&](ButtonReplacementV2& button, IconTypesV2 icon, const Text& text, bool can, auto run) {
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, text, {WhileOpen(run), can && hasBackend}));
    };
    show(*ButtonCopyCode, IconTypesV2::Clone, Texts().AquariumCopyCode(), tank->CanCopyCode(),
         [tank, &ui] { tank->CopyCodeWithUIIntegration(ui); });
    show(*ButtonShareCode, IconTypesV2::Share, Texts().AquariumShareCode(), tank->CanShareCodeLink(),
         [tank, &ui] { tank->ShareCodeLinkWithUIIntegration(ui); });
    // Stays enabled for an aquarium that is already published. The answer sets nextLook_ to 0, so
    // OnFrame examines the new state at the next frame instead of waiting for the interval.
    show(*ButtonPublish, IconTypesV2::Share, Texts().AquariumPublish(), true,
         [this, tank, &ui] { tank->PublishWithUIIntegration(ui, Fn(this, [this](const auto&) { nextLook_ = 0; })); });
    ButtonPublish->SetGradient(ColourOfPublish(isPublished));
    show(*ButtonUnpublish, IconTypesV2::Close, Texts().AquariumUnpublish(), tank->CanUnpublish(),
         [this, tank, &ui] { tank->UnpublishWithUIIntegration(ui, Fn(this, [this](const auto&) { nextLook_ = 0; })); });
}

} // namespace kt7
