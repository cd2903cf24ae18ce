/*
 * Declares a shop window that is parameterised by the record that opens it and by the type of its
 * offers. The offer type also supplies the tank interface and the type of a place, so the template
 * needs no virtual functions for the differences. The window keeps its list in `list_`, which
 * stores its state when the window closes.
 */
#pragma once

#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/encapsulations/placed/GravelEncapsulations.h"
#include "ui/encapsulations/placed/LightEncapsulations.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/shop/PlacedCard.h"
#include "ui/windows/shop/ShopRecords.h"

// The shops for backgrounds, gravel, lights and carpets: one class template for four windows.
namespace kt7 {

template <class TRecord, class TOffer>
class BuyPlacedUI : public ModalWindowUI<TRecord> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterTypes; // only for backgrounds

    // A template because the content describes the final window classes, while the members belong
    // to this base.
    template <class T>
    static void Describe(platform::Fields<T>& fields) {
        fields("Commons", &BuyPlacedUI::Commons);
        fields("List", &BuyPlacedUI::List);
        fields("UIFilterTypes", &BuyPlacedUI::UIFilterTypes).Optional();
    }

protected:
    void Configure() override;
    void OnClosing() override { list_.Remember(); }

private:
    using OfferPtr = std::shared_ptr<TOffer>;
    using Memory = ListMemory<TOffer>;
    using Tank = typename TOffer::Container;

    // Throws std::bad_cast if the container can't hold this kind of item, so the record must be
    // opened with a fitting tank.
    Tank& TheTank() const { return dynamic_cast<Tank&>(*this->Given().Container); }
    typename TOffer::Place ThePlace() const;
    OfferPtr Placed() const; // what the tank has now; may be null
    std::shared_ptr<Memory> MakeMemory();
    std::vector<OfferPtr> Items();
    std::shared_ptr<ItemModelBase> CardOf(const OfferPtr& offer);
    void Set(const OfferPtr& offer);
    void OnSet();

    WindowList<TOffer> list_;
};

// The final classes add nothing. They give each instantiation a name of its own to register.
class ModalWindowBuyBackgroundUI final : public BuyPlacedUI<BuyBackgroundWindow, BuyBackgroundEncapsulation> {};
class ModalWindowBuyGravelUI final : public BuyPlacedUI<BuyGravelWindow, EditGravelPrototypeEncapsulation> {};
class ModalWindowBuyLightUI final : public BuyPlacedUI<BuyLightWindow, EditLightPrototypeEncapsulation> {};
class ModalWindowBuyScatteredUI final : public BuyPlacedUI<BuyScatteredWindow, EditScatteredEncapsulation> {};

} // namespace kt7
