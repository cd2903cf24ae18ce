/*
 * Replaces the display by a list of lines and the player by a few public fields. A test sets the
 * fields, triggers something in the game, then looks at the lines and at QuestionClosed. Because
 * answers are given inside the call that asks, the dialogue is over when that call returns, apart
 * from an operation left in Waiting. Requests without an override here keep the behaviour of
 * UIManagerStandIn. Nothing is locked, so the game and the test must not use this object from two
 * threads at once.
 */
#pragma once

#include "game/standins/UIManagerStandIn.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

// Declaring the name is enough, as this header uses StartUp only by reference in a function type.
class StartUp;

// A UI without a screen, for tests and simulated players. It answers questions as its fields say, and records
// questions, messages and windows as lines of text.
class SpokenUI : public UIManagerStandIn {
public:
    // Returns a function that gives a game, while it starts up, a new SpokenUI as its UI, and stores that in `ui`.
    static std::function<void(StartUp&)> Installer(std::shared_ptr<SpokenUI>& ui);

    // Read anew for each answer, so a test may change it between two questions.
    bool SaysYes = true;        // the answer to all questions and adverts
    // Takes effect only where the question does offer a third button.
    bool TakesThirdWay = false; // the answer to questions with three buttons, whatever SaysYes says
    // Called once, just before the next ShowConfirmationMessage is answered.
    std::function<void()> Meanwhile;
    // False: the window of the last confirmed question stays open, since its action has failed.
    bool QuestionClosed = true;
    // Chooses an aquarium or habitat. Without this function, the player closes the window.
    std::function<bool(const SelectAquariumOrHabitat&)> Picks;
    // The operation of the last "please wait" window.
    std::shared_ptr<IDelayedValue<void>> Waiting;

    // Returns all lines since the last call, separated by line breaks.
    std::string Read();
    // Looks at the latest line without removing it. After "asked: storage from 1 to 2 (5 X)",
    // IsReading("asked: storage") is true; after Read() it is false until something new is
    // written.
    bool IsReading(std::string_view begin) const { return !lines_.empty() && lines_.back().starts_with(begin); }
    // Public, so that the toast and advert helpers can add their lines to the same list, in order
    // of time.
    void Write(const std::string& line) { lines_.push_back(line); }

    using UIManagerStandIn::ShowErrorMessage;
    // Without the using-declaration above, this override would hide the other ShowErrorMessage
    // overload of the base class, which goes to the log and leaves no line here.
    void ShowErrorMessage(const Text& details) override { Write("error: " + Say(details)); }
    void ShowInfoMessage(const Text& details, const Action<>& onClose,
                         std::optional<ModalWindowTextOnlyTextOptions>) override;
    // Exactly one of onYes and onNo runs, before the method returns.
    void ShowYesNoMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Action<>&) override;
    // Exactly one of the three named actions runs; the unnamed one, like the unnamed text, is
    // ignored.
    void ShowChooseMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Text& yes,
                           const Text& no, const Action<>&, const Text&, const Text& other,
                           const Action<>& onOther) override;
    // onYes returns whether its action worked, and that becomes QuestionClosed. After a "no" the
    // window counts as closed.
    void ShowConfirmationMessage(const Text& message, const SimpleMonetaryValueStructBased& price,
                                 const Func<bool>& onYes, const Action<>& onNo, const Picture&) override;
    // Ignores the type and asks every time, by way of ShowConfirmationMessage, so Meanwhile
    // applies here too.
    void ShowConfirmationMessageIfNeeded(ConfirmationTypes type, const Text& message,
                                         const SimpleMonetaryValueStructBased& price, const Func<bool>& onYes,
                                         const Action<>& onNo, const Picture&) override;
    // The operation runs only on a "yes". If it fails, the refusal names the whole sum; of the
    // components, only their number is recorded.
    void ShowMonetaryValueConfirmationWithDetails(const Text& details, const SimpleMonetaryValueStructBased& sum,
                                                  const std::vector<SimpleMonetaryValueAndComponentType>& components,
                                                  const Func<Result<SellResults>>& operation) override;
    void ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel, const SimpleMonetaryValueStructBased& price,
                                    const Func<Result<BuyResults>>& buy) override;
    // The line keeps the order of the parameters, with a semicolon between the tank's prices and
    // those of the decorations. On a "no", nothing is called.
    void ShowCloneAquariumMessage(const SimpleMonetaryValueStructBased& tankCoins,
                                  const SimpleMonetaryValueStructBased& tankDiamonds,
                                  const SimpleMonetaryValueStructBased& decorationCoins,
                                  const SimpleMonetaryValueStructBased& decorationDiamonds,
                                  const Func<bool>& onClone) override;
    // Without Picks only the line is written, and QuestionClosed keeps its former value.
    void ShowSelectAquariumOrHabitat(const SelectAquariumOrHabitat& choice) override;
    void ShowSelectDecorationPrototypeVariant(
        DecorationPrototype& kind, const DecorationPrototypeVariantInformation* presentOrNull,
        const DecorationPrototypeVariantInformation* exclusionOrNull,
        const Func<bool, const DecorationPrototypeVariantInformation&>& onSelect) override;

    // These handlers only record the failure: none tries again or opens a shop, so a test sees the
    // refusal as the last step.
    void HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandleSellError(SellResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandleXBreedError(BuyResults result, CreaturePrototype&, const SimpleMonetaryValueStructBased& price) override;
    void HandleBreedError(BreedResults result, CreaturePrototype&, const SimpleMonetaryValueStructBased& price,
                          const Action<>&) override;
    void HandleInstantGrowError(InstantGrowResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandleRecolorError(RecolorResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandlePostalDeliveryError(PostalDeliveryResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandlePlaceStickerError(PersonalizeResults result, const SimpleMonetaryValueStructBased& price) override;
    void HandleMoveToStorageError(AddResults result, const Text& errorMessage, Storage*) override;

    // From here to the lost stage, each window leaves a fixed line. A test can check which window
    // came, but not which creature, mission or result it was about.
    void ShowCreaturePrototypeInfoGeneral(CreaturePrototype&) override { Write("window: kind"); }
    // Worded so that IsReading("window: kind") doesn't match this window as well.
    void ShowCreaturePrototypeInfoBreedLibrary(CreaturePrototype&) override { Write("window: crossed kind"); }
    void ShowCreaturePrototypeInfoCollectionJustBred(CreatureCollectionMission&) override {
        Write("window: just collected");
    }
    void ShowCreaturePrototypeInfoCollectionBredBefore(CreatureCollectionMission&) override {
        Write("window: collected before");
    }
    void ShowDetailedSkillOverview(std::optional<ILogicSkillTypes>) override { Write("window: skills"); }
    // The same line for both cases: whether the mission has started is not looked at.
    void ShowMainMissionInfoOrStartScreenIfAlreadyStarted(IMainMission&) override { Write("window: mission"); }
    void ShowMissionsByClosingAllAboveOrCreatingNew(std::optional<ModalWindowMissionsUITabs>) override {
        Write("window: missions");
    }
    // The result may be null, since it is not read.
    void ShowMainMissionTakePictureEndScreen(MainMissionTimeBasedHabitatTakePicture&,
                                             const HabitatTakePictureResult*) override {
        Write("window: end of the photos");
    }
    void ShowMainMissionCatchCreatureEndScreen(const HabitatMissionCatchResult&) override {
        Write("window: end of the catch");
    }
    void ShowMainMissionCleanGarbageEndScreen(const HabitatMissionCleanResult&) override {
        Write("window: end of the cleaning");
    }
    void ShowMainMissionEatCreatureSucceededScreen(MainMissionStageBasedMiniGameContainerEat&) override {
        Write("window: stage won");
    }
    void ShowMainMissionEatCreatureFailedScreen(MainMissionStageBasedMiniGameContainerEat&) override {
        Write("window: stage lost");
    }

    // Shares its beginning with ShowErrorMessage, so IsReading("error: ") catches both.
    void HandleOfflineError() override { Write("error: offline"); }
    void ShowPleaseWait(const std::shared_ptr<IDelayedValue<void>>& value) override;
    void ShowPurchaseSucceeded(const std::shared_ptr<IIAP>& purchase, bool) override;
    // The two overloads write different lines, so a test can tell a shop opened for a price from
    // one opened for a purchase.
    void ShowSimpleShop(const SimpleMonetaryValueStructBased&) override { Write("window: shop"); }
    void ShowSimpleShop(const std::shared_ptr<IIAP>&) override { Write("window: offer"); }
    std::shared_ptr<IBlockedOperation> GetNewBlockedOperation(const Action<>& action) override;

private:
    static std::string Say(const Text& text);
    static std::string Say(const SimpleMonetaryValueStructBased& price);
    void Answer(const Func<bool>& onYes, const Action<>& onNo);
    // The template's body is in the .cpp file, so it can be used only there.
    template <class TCode>
    void Refuse(TCode code, const SimpleMonetaryValueStructBased& price);

    // Unread lines, oldest first. The list grows until Read() clears it.
    std::vector<std::string> lines_;
};

} // namespace kt7
