/*
 * Fills two information windows, one for a kind of creature and one for a kind of decoration, from
 * the record each was opened with. Configure wraps the given kind in an encapsulation object,
 * reads texts, pictures and prices from it and hands them to the widgets; money and points go
 * through the shared KindTradeUI rows. The creature window keeps its encapsulation in kind_, which
 * has to be set before ShowTrade and ShowParents run. It also listens to the attributes of that
 * kind, and this has to end before kind_ is replaced or the window is destroyed. The decoration
 * window keeps nothing beyond its widgets, as its callbacks hold what they need.
 */
#include "ui/windows/kinds/KindInfos.h"

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/items/ItemAttributes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/core/GameBase.h"
#include "game/creatures/BreedLibrary.h"
#include "game/decorations/DecorationPrototype.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Canvas.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/decorations/DecorationPrototypeEncapsulations.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/HelpPages.h"

namespace kt7 {

using Price = SimpleMonetaryValueStructBased;

namespace {

// Alpha of a KindTradeUI row whose trade doesn't exist; other rows get 1.
constexpr float Dim = 0.4f;

} // namespace

void KindTradeUI::Describe(platform::Fields<KindTradeUI>& fields) {
    fields("Name", &KindTradeUI::Name);
    fields("Money", &KindTradeUI::Money);
    fields("Points", &KindTradeUI::Points);
}

// A trade that doesn't exist keeps its row: it is dimmed, its money goes through
// ReconfigureNoValue and its points are hidden. Points are hidden for zero too, so an existing
// trade with 0 points shows just its money. To hide a whole row, the caller deactivates its owner,
// as ShowTrade does for Breed.
void KindTradeUI::Show(bool exists, std::shared_ptr<const IString> name, const Price& money, int32_t points) {
    Owner().Get<platform::CanvasGroup>()->SetAlpha(exists ? 1 : Dim);
    Name->Reconfigure(std::move(name));
    exists ? Money->Reconfigure(money) : Money->ReconfigureNoValue(money);
    Points->Owner().SetActive(exists && points > 0);
    // Points is the same type of widget as Money, so the number is wrapped as a price in the
    // currency GamePoint.
    Points->Reconfigure(Price(Currencies::GamePoint, points));
}

ModalWindowCreaturePrototypeInfoUI::~ModalWindowCreaturePrototypeInfoUI() = default;

// Lists the public references under their own member names. kind_ is left out because Configure
// creates it.
void ModalWindowCreaturePrototypeInfoUI::Describe(platform::Fields<ModalWindowCreaturePrototypeInfoUI>& fields) {
    using T = ModalWindowCreaturePrototypeInfoUI;
    fields("Commons", &T::Commons);
    fields("Picture", &T::Picture);
    fields("Parents", &T::Parents);
    fields("Below", &T::Below);
    fields("Parent1", &T::Parent1);
    fields("Parent2", &T::Parent2);
    fields("ButtonParent1", &T::ButtonParent1);
    fields("ButtonParent2", &T::ButtonParent2);
    fields("TextScientific", &T::TextScientific);
    fields("Size", &T::Size);
    fields("Level", &T::Level);
    fields("Hatch", &T::Hatch);
    fields("Growth", &T::Growth);
    fields("AttributesShower", &T::AttributesShower);
    fields("Buy", &T::Buy);
    fields("SellAdult", &T::SellAdult);
    fields("Breed", &T::Breed);
    fields("Links", &T::Links);
    fields("ButtonBuy", &T::ButtonBuy);
    fields("ButtonRemove", &T::ButtonRemove);
}

void ModalWindowCreaturePrototypeInfoUI::Configure() {
    const IUIContext& ui = *UIContext();
    // This must come before kind_ is replaced: Listen works on the attributes of the current
    // kind_, so afterwards the old subscription could no longer be reached from here.
    Listen(false);
    kind_ = std::make_shared<CreaturePrototypeEncapsulation>(Given().Creature);
    Commons->Configure(Closer(), kind_->GetFixedName(ui), Help(), {}, HelpPages::IconOf(WindowType()));
    TextScientific->Reconfigure(kind_->GetScientificName(ui));
    Picture->Show(Given().Creature->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Large));
    Size->Reconfigure(LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(kind_->SizeClass()),
                      kind_->GetMaxSize(ui));
    // A required level of 0 means that there is nothing to tell, so the entry is hidden.
    Level->Owner().SetActive(kind_->GameLevelRequired() > 0);
    Level->Reconfigure(IconTypesV2::LevelColored, kind_->GetGameLevelRequired(ui, false));
    // AttributesShower is filled by OnAttributesChanged alone, which is reached through this
    // subscription.
    Listen(true);
    Links->Reconfigure(&kind_->Kind());
    ShowTrade();
    // Both calls stand before the || below. Written inside it, a hybrid with parents would skip
    // ShowHybridActions, and its buttons would keep their earlier state.
    const bool hasParents = ShowParents(), hasActions = ShowHybridActions();
    Below->SetActive(hasParents || hasActions);
}

// Does nothing while kind_ is null, which covers the first Configure and a window destroyed before
// it was configured. Adding and removing both use an Action bound to the same method and object,
// so the two match; a lambda made anew for each call wouldn't offer that.
void ModalWindowCreaturePrototypeInfoUI::Listen(bool listens) {
    if (!kind_) return;
    auto& attributes = kind_->Attributed().Attributes();
    const Action<> changed = Bind<&ModalWindowCreaturePrototypeInfoUI::OnAttributesChanged>(this);
    listens ? attributes.Listen(changed, true) : attributes.Unlisten(changed);
}
// Reads the attributes anew at each change, and hides the whole display if there are none.
void ModalWindowCreaturePrototypeInfoUI::OnAttributesChanged() {
    const auto attributes = kind_->Attributed().Attributes().Get();
    AttributesShower->Owner().SetActive(attributes != ILogicAttributedMultipleAttributes::None);
    AttributesShower->Reconfigure(attributes);
}

// Fills the rows for buying, selling and breeding, and the two durations. Buy is dimmed if the
// kind can't be bought in the shop, while Breed and Hatch disappear if it can't breed. A crossed
// kind gets another label for buying than the rest.
void ModalWindowCreaturePrototypeInfoUI::ShowTrade() {
    const bool isCrossed = kind_->Kind().BreedType() == ILogicCreaturePrototypeBreedTypes::Crossed;
    const bool breeds = PermissionResultExtensions::HasOrCanFix(
        LogicCreaturePrototypeTypeClassExtensions::CanBreed(kind_->CreatureType()));
    const bool isSold = ILogicAttributedExtensions::CanBuyInShop(kind_->Attributed().Attributes().Get());
    using enum MaturityStates;
    Buy->Show(isSold, isCrossed ? Texts().BuyXLibrary() : Texts().BuyShop(), kind_->GetPriceBuy(Juvenile),
              kind_->GetGamePointsBuy(Juvenile, true));
    // An adult can be sold whether or not the shop offers its kind, but points are passed just for
    // kinds on offer. The 0 for the others makes KindTradeUI hide the points.
    SellAdult->Show(true, Texts().SellAdult(), kind_->GetPriceSell(Adult, true),
                    isSold ? kind_->GetGamePointsSell(Adult, true) : 0);
    Breed->Owner().SetActive(breeds);
    Breed->Show(breeds, Texts().Breed(), kind_->GetPriceBreed(true), kind_->GetGamePointsBreed(true));
    // Joins a label and the time spent in one state of maturity into a single text, since the
    // widgets below take an icon and one text.
    const auto time = [this](const Text& name, MaturityStates state) {
        const std::string value = Texts().GetLargestComponentFromSecondsAtMostHours(
            kind_->GetSecondsInMaturityState(state, true), ILidManagerTimeUnitOptions::Short,
            ILidManagerZeroOptions::Keep);
        return Texts().GetLocalizedString("general.valuewithname", {Texts().GetIStringAsFormattingParameter(name),
                                                                    Texts().GetStringAsFormattingParameter(value)});
    };
    // Hatching is the time spent as an egg, so it is hidden together with Breed. Growth is the
    // time spent as a juvenile and stays visible for each kind.
    Hatch->Owner().SetActive(breeds);
    Hatch->Reconfigure(IconTypesV2::Eggs, time(Texts().Hatch(), Egg));
    Growth->Reconfigure(IconTypesV2::Size, time(Texts().Growth(), Juvenile));
}

// Parents are read just for crossed kinds. For others the container is hidden and the method
// returns before it touches ParentA or ParentB.
bool ModalWindowCreaturePrototypeInfoUI::ShowParents() {
    const bool isCrossed = kind_->Kind().BreedType() == ILogicCreaturePrototypeBreedTypes::Crossed;
    Parents->SetActive(isCrossed);
    if (!isCrossed) return false;
    const auto show = [this](ThumbnailInUIV2& view, ButtonReplacementV2& button, CreaturePrototype& parent) {
        // The callback of the button captures this facade, which keeps it alive after the method
        // has returned, for as long as the button has the callback.
        const auto facade = std::make_shared<CreaturePrototypeEncapsulation>(Hold(&parent));
        view.Show(facade->GetThumbnailInfo(*UIContext()));
        button.Reconfigure(ButtonReplacementV2Callbacks(
            {Fn(this, [this, facade] { facade->OpenInfoUIPrototype(*UIContext()); }), true}));
    };
    show(*Parent1, *ButtonParent1, kind_->Kind().ParentA());
    show(*Parent2, *ButtonParent2, kind_->Kind().ParentB());
    return true;
}

// The buttons belong to the window type CreaturePrototypeInfoBreedLab. For other types both are
// switched off before the early return, and the false lets Configure hide Below if there are no
// parents either.
bool ModalWindowCreaturePrototypeInfoUI::ShowHybridActions() {
    const auto facade = std::make_shared<BreedLibraryCreaturePrototypeEncapsulation>(Given().Creature);
    const bool isOwn = Given().Kind == ModalWindowTypes::CreaturePrototypeInfoBreedLab;
    ButtonBuy->SetEnabled(isOwn);
    // Whether the hybrid can be removed is asked just in the breed lab, because && stops at a
    // false isOwn.
    ButtonRemove->SetEnabled(isOwn &&
                             RemoveResultExtensions::IsSuccess(facade->CanRemoveFrom(Given().Game->BreedLibrary())));
    if (!isOwn) return false;
    const Action<> buy = WhileOpen([this] { UIContext()->UIManager()->ShowBuyHybrid(*Given().Creature); });
    ButtonBuy->Reconfigure(ButtonReplacementV2Callbacks(Texts().Buy(), {buy, true}));
    // Closing is handed over as a callback instead of being called here, so that
    // RemoveFromWithUIIntegration decides when the window closes.
    const Action<> remove = Fn(this, [this, facade] {
        facade->RemoveFromWithUIIntegration(Given().Game->BreedLibrary(), Fn(this, [this] { Close(); }), *UIContext());
    });
    ButtonRemove->Reconfigure(ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Delete, {remove, true}));
    return true;
}

ModalWindowDecorationPrototypeInfoV2UI::~ModalWindowDecorationPrototypeInfoV2UI() = default;

void ModalWindowDecorationPrototypeInfoV2UI::Describe(
    platform::Fields<ModalWindowDecorationPrototypeInfoV2UI>& fields) {
    using T = ModalWindowDecorationPrototypeInfoV2UI;
    fields("Commons", &T::Commons);
    fields("Shapes", &T::Shapes);
    fields("ImageType", &T::ImageType);
    fields("Size", &T::Size);
    fields("Level", &T::Level);
    fields("ShapeCount", &T::ShapeCount);
    fields("Buy", &T::Buy);
    fields("Sell", &T::Sell);
}

// Needs a Kind that isn't null, as it is dereferenced at once. The encapsulation is a local shared
// pointer, and the callback for the pictures keeps its own copy after this method ends.
void ModalWindowDecorationPrototypeInfoV2UI::Configure() {
    const IUIContext& ui = *UIContext();
    const auto kind = std::make_shared<ViewDecorationPrototypeEncapsulation>(*Given().Kind);
    Commons->Configure(Closer(), kind->GetFixedName(ui), Help(), {}, HelpPages::IconOf(WindowType()));
    Shapes->Show(Fn(this, [this, kind] { return kind->GetThumbnailInfo(*UIContext()); }), // another shape at each call
                 ButtonEncapsulationV2Callbacks::None());
    Size->Reconfigure(IconTypesV2::Size, kind->GetRealSizeMaxText(ui));
    Level->Owner().SetActive(kind->GameLevelRequired() > 0);
    Level->Reconfigure(IconTypesV2::LevelColored, kind->GetGameLevelRequired(ui, false));
    // The number is negative if the shapes are unlimited. The test for more than 1 therefore hides
    // the entry both for a single shape and for unlimited ones: 5 is shown, 1 and -1 are not.
    const int shapes = Given().Kind->VariantCountOrNegativeForUnlimited();
    ShapeCount->Owner().SetActive(shapes > 1);
    ShapeCount->Reconfigure(
        IconTypesV2::Clone,
        Texts().GetLocalizedString("decoration.shapes", {Texts().GetIntegerAsFormattingParameter(shapes)}));
    ImageType->Reconfigure(
        ImageReplacementV2Callbacks(ui, ILogicDecorationPrototypeExtensions::GetIconTypeV2(kind->DecorationType())));
    // Both trades are passed as existing, so these rows are never dimmed; just their points can be
    // hidden, if they are 0.
    Buy->Show(true, Texts().Buy(), kind->GetPriceBuy(), kind->GetGamePointsBuy(true));
    Sell->Show(true, Texts().Sell(), kind->GetPriceSell(true), kind->GetGamePointsSell(true));
}

} // namespace kt7
