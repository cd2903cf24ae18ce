/*
 * Shows one of the player's decorations and lets him sell it, move it, lock it, change its shape
 * or turn to the next one. Two adapters, for placed and for stored decorations, hide from the
 * window where the decoration is; DecorationInfoWindow::At picks the right one. Configure builds
 * the window for the index now_, and Turn changes that index and runs Configure again. ShowActions
 * and, within it, ShowShape refresh just the parts that depend on the lock or the shape. The
 * window listens to the lock of the decoration in shown_, so Unlisten has to run before shown_ is
 * replaced or the window is destroyed.
 */
#include "ui/windows/kinds/ModalWindowDecorationInfoV2UI.h"

#include "contracts/furnishings/DecorationTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/storages/Storage.h"
#include "game/decorations/Decoration.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/HelpPages.h"

#include <algorithm>

namespace kt7 {

namespace {

// The part of OwnedDecoration that is alike for decorations in a tank and in the storage.
template <class TFacade>
class DecorationBy : public OwnedDecoration {
public:
    explicit DecorationBy(std::shared_ptr<TFacade> facade) : facade_(std::move(facade)) {}

    Text Name(const IUIContext& ui) override { return facade_->GetFixedName(ui); }
    Text Level(const IUIContext& ui) override { return facade_->GetGameLevelRequired(ui, false); }
    ILogicDecorationPrototypeTypes Type() override { return facade_->DecorationType(); }
    std::shared_ptr<I2DThumbnailInfo> Picture(const IUIContext& ui) override { return facade_->GetThumbnailInfo(ui); }
    void OpenKind(const IUIContext& ui) override { facade_->OpenInfoUIPrototype(ui); }
    // A negative count stands for unlimited shapes and so counts as several; 0 and 1 do not.
    bool HasShapes() override {
        const int count = Kind().VariantCountOrNegativeForUnlimited();
        return count < 0 || count > 1;
    }
    // Gives null without several shapes, a general text if there are too many to list, and
    // otherwise the position. HasShapes is virtual, so a stored decoration with unlimited shapes
    // gets null here.
    Text Shape(const IUIContext& ui) override {
        if (!HasShapes()) return nullptr;
        const auto all = Kind().GetAllVariantInformationOrNullForTooMany();
        if (!all) return ui.LidManager()->GetLocalizedString("decoration.othershape");
        const auto now = std::ranges::find_if(
            *all, [this](const auto& one) { return *one == facade_->ToDecoration()->VariantInformation(); });
        // Positions are counted from 1: the third of five shapes is found at offset 2 and gives 3
        // of 5.
        return ui.LidManager()->GetAOfB(static_cast<int>(now - all->begin()) + 1, static_cast<int>(all->size()));
    }

protected:
    DecorationPrototype& Kind() { return facade_->ToDecoration()->DecorationPrototype(); }

    std::shared_ptr<TFacade> facade_;
};

class PlacedDecoration final : public DecorationBy<EditDecorationEncapsulation> {
public:
    // The container must not be null and must hold decorations, otherwise the cast to a reference
    // throws std::bad_cast.
    PlacedDecoration(std::shared_ptr<EditDecorationEncapsulation> facade, std::shared_ptr<ContainerBase> container)
        : DecorationBy(std::move(facade)),
          container_(std::move(container)),
          tank_(dynamic_cast<IContainerWithDecorations&>(*container_)) {}

    Text Size(const IUIContext& ui) override { return facade_->GetRealSizeMaxText(ui); }
    bool CanSell() override { return SellResultExtensions::IsSuccess(facade_->CanSellIn(tank_)); }
    SimpleMonetaryValueStructBased Price() override { return facade_->GetPriceSellIn(true, tank_); }
    void Sell(const IUIContext& ui, const Action<SimpleMonetaryValueStructBased>& onSold) override {
        facade_->SellInWithUIIntegration(tank_, ui, onSold);
    }
    bool CanMove() override { return MoveFromResultExtensions::IsSuccess(facade_->CanMoveFrom(tank_)); }
    // Asks the player first. The callback copies the facade and the container rather than using
    // this object, which the window drops when it turns to another decoration. The copy of the
    // container also keeps the reference to the tank valid.
    void Move(const IUIContext& ui, const Action<>& onMoved) override {
        Ask(ui,
            {.Type = ConfirmationTypes::DecorationMoveToStorage,
             .Message = ui.LidManager()->MoveToStorageConfirmation(),
             .Picture = Hold(facade_->ToDecoration())},
            Fn([&ui, facade = facade_, container = container_, &tank = tank_, onMoved] {
                return facade->MoveToStorageWithUIIntegration(tank, ui, onMoved);
            }));
    }
    std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() override {
        return facade_->GetNewToggleEncapsulationV2CallbacksLockState(tank_);
    }
    IObservableObject<LockStates>* LockState() override { return &facade_->LockState(); }
    bool CanChangeShape() override { return facade_->HasNextVariant(tank_) || facade_->HasPreviousVariant(tank_); }
    // Steps forward if there is a next shape. At the last one it walks back to the first: with
    // three shapes it goes from 3 to 2 to 1. The loop also ends when a step back fails, as it
    // could otherwise run forever.
    void TakeNextShape() override {
        if (facade_->HasNextVariant(tank_)) return static_cast<void>(facade_->SetNextVariant(tank_));
        while (facade_->HasPreviousVariant(tank_) && facade_->SetPreviousVariant(tank_)) {
        }
    }

private:
    // Owns the object that tank_ refers to. It must stay declared before tank_, because members
    // are initialized in this order and tank_ is made from it.
    const std::shared_ptr<ContainerBase> container_;
    IContainerWithDecorations& tank_;
};

// Leaves out the lock and the change of shape, so the defaults of OwnedDecoration apply: no
// toggle, no lock to listen to and a shape button that can't be used.
class StoredDecoration final : public DecorationBy<StorageItemEncapsulation> {
public:
    StoredDecoration(std::shared_ptr<StorageItemEncapsulation> facade, std::shared_ptr<Storage> storage)
        : DecorationBy(std::move(facade)), storage_(std::move(storage)) {}

    Text Size(const IUIContext& ui) override { return facade_->GetRealSizeMaxTextOrNull(ui); }
    // The shape can't be changed here, so the button only tells its number, which unlimited shapes don't have.
    bool HasShapes() override { return Kind().VariantCountOrNegativeForUnlimited() > 1; }
    bool CanSell() override { return SellResultExtensions::IsSuccess(facade_->CanSellIn(*storage_)); }
    SimpleMonetaryValueStructBased Price() override { return facade_->GetPriceSellIn(true, *storage_); }
    void Sell(const IUIContext& ui, const Action<SimpleMonetaryValueStructBased>& onSold) override {
        facade_->SellInWithUIIntegration(*storage_, ui, onSold);
    }
    bool CanMove() override { return facade_->CanPlace(*storage_); }
    // Goes straight to the facade, without the question that PlacedDecoration asks before its
    // move.
    void Move(const IUIContext& ui, const Action<>& onMoved) override {
        facade_->PlaceWithUIIntegration(*storage_, ui, onMoved);
    }

private:
    const std::shared_ptr<Storage> storage_;
};

} // namespace

// Makes a new adapter at each call. Storage decides which list is read, just as in Count, and an
// index outside that list throws std::out_of_range.
std::shared_ptr<OwnedDecoration> DecorationInfoWindow::At(size_t i) const {
    if (Storage) return std::make_shared<StoredDecoration>(Stored.at(i), Storage);
    return std::make_shared<PlacedDecoration>(Placed.at(i), Container);
}

ModalWindowDecorationInfoV2UI::~ModalWindowDecorationInfoV2UI() = default;

void ModalWindowDecorationInfoV2UI::Describe(platform::Fields<ModalWindowDecorationInfoV2UI>& fields) {
    using T = ModalWindowDecorationInfoV2UI;
    fields("Commons", &T::Commons);
    fields("Picture", &T::Picture);
    fields("ImageType", &T::ImageType);
    fields("Size", &T::Size);
    fields("Level", &T::Level);
    fields("ButtonPrev", &T::ButtonPrev);
    fields("ButtonNext", &T::ButtonNext);
    fields("ButtonMove", &T::ButtonMove);
    fields("ButtonKind", &T::ButtonKind);
    fields("ButtonNextShape", &T::ButtonNextShape);
    fields("ButtonSell", &T::ButtonSell);
    fields("ToggleLock", &T::ToggleLock);
}

// Runs again for each turn of the page, so everything that differs between decorations has to be
// set here, including what must be switched off.
void ModalWindowDecorationInfoV2UI::Configure() {
    const IUIContext& ui = *UIContext();
    const DecorationInfoWindow& given = Given();
    Unlisten();
    // First applies just to the first run. Later shown_ is set, and now_ keeps the index that Turn
    // has chosen.
    if (!shown_) now_ = given.First;
    shown_ = given.At(now_);
    Commons->Configure(Closer(), shown_->Name(ui), Help(), {}, HelpPages::IconOf(WindowType()));
    ImageType->Reconfigure(
        ImageReplacementV2Callbacks(ui, ILogicDecorationPrototypeExtensions::GetIconTypeV2(shown_->Type())));
    Size->Reconfigure(IconTypesV2::Size, shown_->Size(ui));
    const Text level = shown_->Level(ui);
    // OwnedDecoration gives the level as text, so a missing requirement is recognized by the text
    // 0.
    Level->Owner().SetActive(level->Value() != "0");
    Level->Reconfigure(IconTypesV2::LevelColored, level);
    const bool pages = given.UseCase != ModalWindowDecorationInfoUseCases::FromShop && given.Count() > 1;
    const auto turn = [&](ButtonReplacementV2& button, IconTypesV2 icon, size_t by) {
        button.SetEnabled(pages);
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, {Fn(this, [this, by] { Turn(by); }), true}));
    };
    // Going back means adding one less than the count, as the index is unsigned. With 5
    // decorations, index 0 leads to (0 + 4) % 5 = 4, the last one.
    turn(*ButtonPrev, IconTypesV2::Previous, given.Count() - 1);
    turn(*ButtonNext, IconTypesV2::Next, 1);
    ButtonKind->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Info, Texts().Info(),
                                                         {Fn(this, [this] { shown_->OpenKind(*UIContext()); }), true}));
    // The lock is offered just in the standard use case. Stored decorations return null even then,
    // which also switches the toggle off.
    const auto lock = given.UseCase == ModalWindowDecorationInfoUseCases::Standard ? shown_->NewLock() : nullptr;
    ToggleLock->SetEnabled(lock != nullptr);
    if (lock)
        ToggleLock->Reconfigure(ToggleReplacementV2Callbacks(ui, IconTypesV2::Locked, IconTypesV2::Unlocked, lock));
    // Fills the buttons directly before listening starts, so their first state doesn't depend on a
    // change of the lock.
    ShowActions();
    if (auto* const state = shown_->LockState())
        state->Listen(Action<>(Bind<&ModalWindowDecorationInfoV2UI::ShowActions>(this)), false);
}

void ModalWindowDecorationInfoV2UI::ShowShape() {
    const IUIContext& ui = *UIContext();
    Picture->Show(shown_->Picture(ui));
    ButtonNextShape->SetEnabled(shown_->HasShapes());
    // Draws the picture and this button again after the change, because both the label and the
    // permission may differ for the new shape. The rest of the window stays as it is.
    const Action<> change = Fn(this, [this] {
        shown_->TakeNextShape();
        ShowShape();
    });
    ButtonNextShape->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Refresh, shown_->Shape(ui), {change, shown_->CanChangeShape()}));
}

// The permissions to sell, move and change the shape are handed to the buttons as plain values, so
// a change of the lock has to build these buttons again. From the shop, selling and moving are
// switched off and just the shape is shown.
void ModalWindowDecorationInfoV2UI::ShowActions() {
    const IUIContext& ui = *UIContext();
    ShowShape();
    const bool isOwn = Given().UseCase != ModalWindowDecorationInfoUseCases::FromShop;
    ButtonSell->SetEnabled(isOwn);
    ButtonMove->SetEnabled(isOwn);
    if (!isOwn) return;
    const SimpleMonetaryValueStructBased price = shown_->Price();
    // The amount is emitted from the button before Close, while the window is still open.
    const Action<SimpleMonetaryValueStructBased> onSold = Fn(this, [this](const SimpleMonetaryValueStructBased& paid) {
        ButtonSell->EmitMonetaryValueNow(paid);
        Close();
    });
    ButtonSell->Reconfigure({Fn(this, [this, onSold] { shown_->Sell(*UIContext(), onSold); }), shown_->CanSell()},
                            price, ButtonWithMonetaryValueV2RealOperationDirection::Sell,
                            ButtonWithMonetaryValueV2RealOperationTypes::Delete, Texts().Sell());
    const Action<> onMoved = Fn(this, [this] { Close(); });
    // The same button moves in either direction: from the storage to a tank, or from a tank to the
    // storage. Icon and label follow from whether Storage is set.
    ButtonMove->Reconfigure(ButtonReplacementV2Callbacks(
        ui, Given().Storage ? IconTypesV2::MoveItem : IconTypesV2::Storage,
        Given().Storage ? Texts().Aquariums() : Texts().Storage(),
        {Fn(this, [this, onMoved] { shown_->Move(*UIContext(), onMoved); }), shown_->CanMove()}));
}

// Wraps around at both ends. The count can't be 0 here, since Configure has already fetched a
// decoration before it sets up the arrows.
void ModalWindowDecorationInfoV2UI::Turn(size_t by) {
    now_ = (now_ + by) % Given().Count();
    Configure();
}

// Does nothing before the first Configure or for a stored decoration, which has no lock state. The
// Action is bound like the one in Configure, so that it matches the subscription.
void ModalWindowDecorationInfoV2UI::Unlisten() {
    if (auto* const state = shown_ ? shown_->LockState() : nullptr)
        state->Unlisten(Action<>(Bind<&ModalWindowDecorationInfoV2UI::ShowActions>(this)));
}
// The lock state belongs to the decoration, which may live longer than the window; a later change
// would otherwise call ShowActions on a destroyed window.
void ModalWindowDecorationInfoV2UI::DestroyInternal() { Unlisten(); }

} // namespace kt7
