/*
 * Sets up and runs the view where the player enters a tank's code to visit it. Text from the
 * clipboard, from the field's setter and from the per-frame reading all goes through SetViewId,
 * which reduces it to a code, stores that in the record's Code and has ShowView update the visit
 * button. Configure reads first whether there is a server, because that decides which controls are
 * active and whether ShowField runs at all.
 */
#include "ui/windows/social/VisitWindow.h"

#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/IDeepLinkManager.h"
#include "contracts/settings/WebPages.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/engine/IEngineManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>

namespace kt7 {

namespace {

// Returns the code that a pasted text or link contains, without blanks around it and cut to the length of a code.
std::string CodeIn(std::string text) {
    const std::string folder = std::string("/") + IDeepLinkManager::SubfolderTanks + "/";
    if (const size_t link = text.find(folder); link != text.npos) {
        text.erase(0, link + folder.size());
        // Cuts at the first character that ends a path segment: "AB12?x=1" is cut at index 4 and
        // leaves "AB12". Without such a character the search returns npos, and the minimum keeps
        // the whole text.
        text.resize(std::min(text.size(), text.find_first_of("/?# \t\r\n")));
    }
    const size_t begin = text.find_first_not_of(" \t\r\n");
    // Blank text, or a link with nothing after the folder, gives an empty code. Without this
    // return, substr would throw for a start at npos.
    if (begin == text.npos) return {};
    const size_t end = text.find_last_not_of(" \t\r\n");
    return Base64AquariumServerIdEncoder::ShortenIfNeeded(text.substr(begin, end + 1 - begin));
}

// Returns the player's own aquarium in which he is now, or null.
Aquarium* OwnTankWorkingOn(GameBase& game) {
    Aquarium* const tank = game.AquariumWorkingOn();
    return tank && game.Aquariums().Items().Contains(tank) ? tank : nullptr;
}

} // namespace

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

void ModalWindowSocialUIV2::Configure() {
    const IUIContext& ui = *UIContext();
    IUIManager& manager = *ui.UIManager();
    // Kept in a field rather than a local, since HasHint returns it too.
    hasBackend_ = manager.HasBackend();
    Commons->Configure(WindowType(), Closer());
    if (!hasBackend_) Commons->ButtonHelp->SetEnabled(false); // the help only explains sharing
    TextInfo->ReconfigureOrHide(hasBackend_ ? Texts().AquariumViewByCodeInfo() : nullptr);
    TextNoBackend->ReconfigureOrHide(hasBackend_ ? nullptr : Texts().ErrorNoBackend());
    const auto show = [&](ButtonReplacementV2& button, IconTypesV2 icon, const Text& text, auto run) {
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, text, {WhileOpen(run), true}));
    };
    // SetViewId only updates the code and the visit button, so the field has to be set up again to
    // display the pasted code.
    show(*ButtonPaste, IconTypesV2::Clone, Texts().AquariumViewByCodePaste(), [this, &ui] {
        SetViewId(ui.EngineUIManager()->PasteFromClipboard());
        ShowField();
    });
    show(*ButtonRandom, IconTypesV2::Random, Texts().AquariumViewRandom(),
         [&manager] { manager.ViewRandomAquarium(); });
    // Looks up the tank when the button is pressed, not now, and passes null if the player is not
    // in one of his own.
    show(*ButtonPublish, IconTypesV2::Share, Texts().AquariumPublish(),
         [this, &manager] { manager.ShowPublishAquariums(OwnTankWorkingOn(*Given().Game)); });
    show(*ButtonFacebook, IconTypesV2::Neighbours, Texts().FacebookConnect(),
         [&ui] { ui.EngineUIManager()->OpenUrl(std::string(WebPages::Community)); });
    ButtonFacebook->SetEnabled(!WebPages::Community.empty());
    show(*ButtonAquariums, IconTypesV2::Aquarium, Texts().Aquariums(),
         [&manager] { manager.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); });
    // ButtonView is configured by ShowView, which Configure reaches only with a server, so here it
    // is at least disabled without one.
    for (const auto& button : {ButtonPaste, ButtonView, ButtonRandom, ButtonPublish}) button->SetEnabled(hasBackend_);
    ButtonAquariums->SetEnabled(!hasBackend_);
    InputFieldAquariumId->Owner().SetActive(hasBackend_);

    Aquariums& own = Given().Game->Aquariums();
    Aquarium* const tank = OwnTankWorkingOn(*Given().Game);
    // Prefers the tank the player is in, then the first one he owns. The count is checked before
    // indexing, and without any tank the thumbnail is deactivated.
    const std::shared_ptr<Aquarium> shown = tank ? Hold(tank) : own.Count() > 0 ? own.TheItems()[0] : nullptr;
    ThumbnailInUI->Owner().SetActive(shown != nullptr);
    if (shown) ThumbnailInUI->Show(EditAquariumEncapsulation(shown).GetThumbnailInfo(ui));
    if (hasBackend_) ShowField();
}

void ModalWindowSocialUIV2::ShowField() {
    // The getter captures Code itself instead of this, so it reads the text without going through
    // the window.
    const auto code = Given().Code;
    InputFieldAquariumId->Reconfigure(
        InputFieldReplacementV2Callbacks(std::make_shared<InputFieldEncapsulationV2CallbacksSimpleImpl>(
            Fn([code] { return *code; }), Fn(this, [this](const std::string& text) { return SetViewId(text); }), true,
            Texts().AquariumViewByCodePlaceholder(), Base64AquariumServerIdEncoder::MostCharacters, std::nullopt,
            UIContext()->ObservableObjectContext())));
    // Reduces a pasted text, such as a link, to the code in it. Otherwise the field's limit would cut off the end of
    // the code, and the rest could be the code of another tank.
    InputFieldAquariumId->GetInstanceThinkTwiceBeforeUsing()->InputField->SetCleaning(CodeIn);
    // Needed even if the code has not changed, because SetViewId then returns before it configures
    // the button.
    ShowView();
}

// Returns true for invalid codes as well: they are stored like others and only disable the visit
// button.
bool ModalWindowSocialUIV2::SetViewId(const std::string& text) {
    const std::string code = CodeIn(text);
    // OnFrame gets here in each frame while the player types, and this keeps the button from being
    // reconfigured when nothing has changed.
    if (code == *Given().Code) return true;
    *Given().Code = code;
    ShowView();
    return true;
}

void ModalWindowSocialUIV2::ShowView() {
    const IUIContext& ui = *UIContext();
    const bool can = Base64AquariumServerIdEncoder::IsValid(*Given().Code);
    // Reads the code when pressed, so the button visits the code stored at that moment.
    const Action<> visit = WhileOpen([this, &ui] { ui.UIManager()->ViewAquariumByCode(*Given().Code); });
    ButtonView->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::View, Texts().AquariumViewByCode(), {visit, can}));
}

// The field only reports its text when it is left: read it in each frame, to enable the button as soon as possible.
void ModalWindowSocialUIV2::OnFrame() {
    const auto* const field = InputFieldAquariumId->GetInstanceThinkTwiceBeforeUsing();
    if (field && field->InputField->IsEditing()) SetViewId(field->InputField->String());
}

// A valid code stays in the record after closing, while an incomplete one is emptied.
void ModalWindowSocialUIV2::OnClosing() {
    if (!Base64AquariumServerIdEncoder::IsValid(*Given().Code)) Given().Code->clear();
}
void ModalWindowSocialUIV2::OnCloseOnly() { UIContext()->UIManager()->ShowMainMenuIfNoWindowOpen(); }

} // namespace kt7
