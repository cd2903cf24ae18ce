/*
 * Lets the player remove a hybrid from the breed library or create one by crossing its parents.
 * Both actions put a question to the player through Ask and do their work in the callback, which
 * holds the kind by shared pointer because the facade may be gone when the answer comes. After a
 * cross, ShowCrossed picks the message by comparing the state before the purchase with the state
 * after it.
 */
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/missions/CreatureMissionStates.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "game/missions/collection/CreatureMissions.h"
#include "ui/encapsulations/Operations.h"

namespace kt7 {

namespace {

using Price = SimpleMonetaryValueStructBased;

// A kind without a collection mission gives null here and counts as not bred.
bool IsBred(CreatureCollectionMission* mission) {
    return mission && CreatureCollectionMissionStateExtensions::IsBred(mission->DerivedAbstractedState().Get());
}

// Tells the player the result of crossbreeding.
void ShowCrossed(const IUIContext& ui, CreaturePrototype& kind, bool wasBred, bool wasInLibrary,
                 BreedLibraryBuyUseCases useCase) {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    IGameSessionManagerIVariousLogic& session = ui.SessionManager()->VariousLogic();
    const bool byChance = useCase == BreedLibraryBuyUseCases::Random;
    // Kinds that belong to a collection are handled entirely in this branch and don't reach the
    // messages for the library below.
    if (CreatureCollectionMission* const mission = kind.GetCollectionMission()) {
        // `wasBred` was read before the purchase, so a difference means that this very cross
        // completed the breeding step.
        if (IsBred(mission) != wasBred) {
            manager.ShowCreaturePrototypeInfoCollectionJustBred(*mission);
            session.HandleCreaturePrototypeNewlyCollected(kind);
        } else if (byChance) {
            // A random cross gets the full window even for a known kind, since the player didn't
            // choose the result; a chosen one gets a short message.
            manager.ShowCreaturePrototypeInfoCollectionBredBefore(*mission);
        } else {
            manager.ShowInfoMessage(texts.AddedToXLibMessageAlreadyCollected(), {});
        }
        return;
    }
    // A chosen hybrid that is already in the library needs no window. A random duplicate goes on:
    // it gets no toast, is marked as viewed and then shown in the window at the end.
    if (wasInLibrary && !byChance) return manager.ShowInfoMessage(texts.AddedToXLibMessageAlreadyInLibrary(), {});
    if (!wasInLibrary) {
        ui.ToastManager()->ShowToast(texts.AddedToXLibMessage());
        // Reached for new entries only, so the session isn't told twice of the same hybrid.
        session.HandleCreaturePrototypeAddedToBreedLibrary(kind);
    } else if (IUnviewedKinds* const unviewed = session.UnviewedInBreedLibrary()) {
        unviewed->ConsiderViewed({&kind}); // else the window would celebrate it again as a new hybrid
    }
    manager.ShowCreaturePrototypeInfoBreedLibrary(kind);
}

} // namespace

BreedLibraryCreaturePrototypeEncapsulation::~BreedLibraryCreaturePrototypeEncapsulation() = default;

void BreedLibraryCreaturePrototypeEncapsulation::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowCreaturePrototypeInfoBreedLibrary(Kind());
}

void BreedLibraryCreaturePrototypeEncapsulation::RemoveFromWithUIIntegration(BreedLibrary& library,
                                                                             const Action<>& onRemoved,
                                                                             const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    // Fetched once up front, because the question needs it before the removal and the toast after
    // it.
    const Text name = GetFixedName(ui);
    Ask(ui,
        {ConfirmationTypes::BreedLibraryRemove, texts.GetXLibraryItemRemoveConfirmationMessage(name), Price::Free(),
         SharedKind()},
        Fn([&ui, &texts, &library, name, onRemoved, kind = SharedKind()] {
            // Remove gets a raw pointer; the captured `kind` keeps the prototype alive even if the
            // library drops the last other reference.
            return Finish(ui, library.Items().Remove(kind.get()),
                          {.Toast = texts.GetXlibraryItemRemovedMessage(name), .Then = onRemoved});
        }));
}

BuyResults BreedLibraryCreaturePrototypeEncapsulation::CanBuyFor(BreedLibrary& library, const Price& price,
                                                                 BreedLibraryBuyUseCases useCase) {
    // The null check must come first, as Kind() is dereferenced in the next step. A price that
    // isn't applicable is reported with the same code.
    if (!SharedKind() || price.IsNotApplicable()) return BuyResults::ErrorNull;
    return library.CanBuy(&Kind(), price, useCase);
}

void BreedLibraryCreaturePrototypeEncapsulation::BuyForWithUIIntegration(BreedLibrary& library, const Price& price,
                                                                         BreedLibraryBuyUseCases useCase,
                                                                         const IUIContext& ui) {
    const Text question = ui.LidManager()->GetCreatureXBreedConfirmationMessage(Parent1().GetFixedName(ui),
                                                                                Parent2().GetFixedName(ui), price);
    Ask(ui, {ConfirmationTypes::CreatureXBreed, question, price},
        Fn([&ui, &library, price, useCase, kind = SharedKind()] {
            // Must be read before Buy, which can change the state of the mission; read later, a
            // first success would look like a repetition.
            const bool wasBred = IsBred(kind->GetCollectionMission());
            // The price is tested again because this method doesn't rely on CanBuyFor having been
            // called.
            const BuyResults code = price.IsNotApplicable() ? BuyResults::ErrorNull : library.Buy(kind, price, useCase);
            if (!BuyResultExtensions::IsSuccessForCrossBreeding(code)) {
                ui.UIManager()->HandleXBreedError(code, *kind, price);
                // False for errors that an in-app purchase can help with, true for the other
                // errors and for success.
                return !BuyResultExtensions::CanBeHelpedWithIAP(code);
            }
            // The code also tells whether the hybrid had been bought before, which ShowCrossed
            // takes as `wasInLibrary`.
            ShowCrossed(ui, *kind, wasBred, BuyResultExtensions::IsCrossBreedingAlreadyBought(code), useCase);
            return true;
        }));
}

} // namespace kt7
