/*
 * Fills the window that offers a copy of an aquarium, with the prices from the window's data.
 * Coins and diamonds take the same path: the total is computed here from the tank and its
 * decorations, and a price of zero is hidden. The button's action comes from passing the OnClone
 * callback to Closer().
 */
#include "ui/windows/containers/ModalWindowCloneAquariumUIV2.h"

#include "contracts/texts/ILidManager.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

void ModalWindowCloneAquariumUIV2::Describe(platform::Fields<ModalWindowCloneAquariumUIV2>& fields) {
    using View = ModalWindowCloneAquariumUIV2;
    fields("Commons", &View::Commons);
    fields("InfoText", &View::InfoText);
    fields("Tank", &View::Tank);
    fields("TankText", &View::TankText);
    fields("Decorations", &View::Decorations);
    fields("DecorationsText", &View::DecorationsText);
    fields("ButtonClone", &View::ButtonClone);
    fields("TotalCoins", &View::TotalCoins);
    fields("TotalDiamonds", &View::TotalDiamonds);
    fields("TankCoins", &View::TankCoins);
    fields("TankDiamonds", &View::TankDiamonds);
    fields("DecorationsCoins", &View::DecorationsCoins);
    fields("DecorationsDiamonds", &View::DecorationsDiamonds);
}

void ModalWindowCloneAquariumUIV2::Configure() {
    Commons->Configure(Closer(), Header());
    InfoText->Reconfigure(Texts().CloneAquariumInfo());
    TankText->Reconfigure(Texts().CloneAquariumAqua());
    DecorationsText->Reconfigure(Texts().CloneAquariumDecos());
    // Generic parameters let one lambda serve both currencies, whatever their price types are.
    const auto show = [](const auto& tank, const auto& decorations, Price& ofAll, Price& ofTank, Price& ofDecorations) {
        const auto showPart = [](Price& place, const auto& price) {
            place.Reconfigure(price);
            // Set in both directions, so that a price hidden by an earlier call can come back.
            place.Owner().SetActive(!price.IsZero());
        };
        // Add() works on a copy, because the price of the decorations alone is still needed below.
        // A tank of 100 and decorations of 30 give a total of 130.
        auto all = decorations;
        all.Add(tank);
        showPart(ofAll, all);
        showPart(ofTank, tank);
        showPart(ofDecorations, decorations);
    };
    show(Given().TankCoins, Given().DecorationsCoins, *TotalCoins, *TankCoins, *DecorationsCoins);
    show(Given().TankDiamonds, Given().DecorationsDiamonds, *TotalDiamonds, *TankDiamonds, *DecorationsDiamonds);
    // One currency is enough: decorations for 0 coins and 5 diamonds count as parts. The tank's
    // price plays no role, since with free decorations it equals the total.
    const bool hasParts = !Given().DecorationsCoins.IsZero() || !Given().DecorationsDiamonds.IsZero();
    for (const auto& part : {Tank, Decorations}) part->SetActive(hasParts); // else the total is enough
    ButtonClone->Reconfigure(ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Clone, nullptr,
                                                          {Closer(Given().OnClone), true}, Texts().CloneAquarium()));
}

} // namespace kt7
