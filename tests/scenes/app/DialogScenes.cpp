/*
 * Opens the message boxes of the game one by one: information, error, confirmation, choice, sale,
 * waiting and welcome. A builder begins a career with windows, gets its texts either from the
 * game's own phrases or as direct strings, and makes one call to the UI manager. The callbacks are
 * left empty, because a scene shows the box and does not answer it. Some run in German or Russian
 * to see whether longer words fit.
 */
#include "contracts/game/ConfirmationTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "core/texts/IString.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/Creature.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

// Shortens the many prices below; the currency is fixed to coins.
SimpleMonetaryValueStructBased Coins(int amount) { return {Currencies::Coin, amount}; }

void Message() {
    const ShownWindows shown = ShownWindows::Begin();
    shown.UI().ShowInfoMessage(shown.UIContext().LidManager()->ErrorNoStorageCapacityAdvanced(), {}, {});
}
void ErrorMessage() {
    const ShownWindows shown = ShownWindows::Begin(SupportedLanguages::German);
    shown.UI().ShowErrorMessage(shown.UIContext().LidManager()->ErrorOffline());
}
// Shared by both languages, so the two scenes differ in their words alone. The price is 60 coins,
// and the first creature of the tank is passed along as the subject of the question.
void AskAboutFish(SupportedLanguages language) {
    const ShownWindows shown = ShownWindows::Begin(language);
    shown.UI().ShowConfirmationMessageIfNeeded(ConfirmationTypes::CreatureBreed,
                                               shown.UIContext().LidManager()->ErrorNoXBreedCapacityAdvanced(),
                                               Coins(60), {}, {}, shown.Tank().Creatures().TheItems()[0]);
}
void Question() { AskAboutFish(SupportedLanguages::English); }
void QuestionInGerman() { AskAboutFish(SupportedLanguages::German); }
void ShortQuestion() {
    // The temporary that Begin returns lives until the end of the whole statement, so its UI can
    // be used within it without a local variable.
    ShownWindows::Begin().UI().ShowChooseMessage(AsDirectString("Quit the game?"), {}, {}, AsDirectString("Quit"),
                                                 AsDirectString("Stay"), {}, nullptr);
}
void ThreeChoices() {
    const ShownWindows shown = ShownWindows::Begin(SupportedLanguages::Russian);
    IPhrases& texts = *shown.UIContext().Phrases();
    // The date is already formatted text and is put into the message as a parameter. Exit and new
    // game fill the two usual answers, and backup is the third one, after the header.
    shown.UI().ShowChooseMessage(
        texts.GetLocalizedString("error.saveofotherversion.backup",
                                 {texts.GetStringAsFormattingParameter("28.12.26, 20:15")}),
        {}, {}, texts.GetLocalizedString("general.exit"), texts.GetLocalizedString("general.newgame"), {},
        texts.GetLocalizedString("window.error.header"), texts.GetLocalizedString("general.backup"), {});
}
void Sale() {
    using Parts = MonetaryValuesForComponentsComponentTypes;
    // The parts have to add up to the sum in the question: 900 + 1240 + 340 = 2480. Change them
    // together.
    ShownWindows::Begin().UI().ShowMonetaryValueConfirmationWithDetails(
        AsDirectString("Sell Riverbank with all that lives in it?"), Coins(2480),
        {{Parts::Aquarium, Coins(900)}, {Parts::Creature, Coins(1240)}, {Parts::Decoration, Coins(340)}}, {});
}
void Waiting() {
    const ShownWindows shown = ShownWindows::Begin();
    // The overlay waits for a delayed value that is made just for it. This function keeps no
    // pointer to it, so whatever needs it longer must hold it.
    shown.UI().ShowPleaseWait(std::make_shared<DelayedValueWithCode<int>>(shown.UIContext().DelayedValueContext(),
                                                                          ExecutionModes::MainThreadNow));
}
void Greeting() { ShownWindows::Begin().UI().ShowWelcomeMessage(); }

} // namespace

std::span<const TestScene> DialogScenes() {
    // The rows share one start, a career at level 1. QuestionInGerman alone uses the larger 1280 x
    // 960 screen.
    static constexpr TestScene scenes[] = {
        {"Message", "what is said, in large letters, and one green button", Message, 30, 1200, 540, false,
         &CareerAtLevel<1>},
        {"ErrorMessage", "a warning sign beside the reason", ErrorMessage, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"Question", "the fish and the price; the question; yes is green, no dark blue; small: ask again", Question, 30,
         1200, 540, false, &CareerAtLevel<1>},
        {"QuestionInGerman", "the same, in longer words", QuestionInGerman, 30, 1280, 960, false, &CareerAtLevel<1>},
        {"ShortQuestion", "a short question stands alone", ShortQuestion, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"ThreeChoices", "a long message, and three dark blue buttons", ThreeChoices, 30, 1200, 540, false,
         &CareerAtLevel<1>},
        {"Sale", "the sum, what brings how much, a red button", Sale, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"Waiting", "the turning ring", Waiting, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"Greeting", "a greeting beside a fish", Greeting, 30, 1200, 540, false, &CareerAtLevel<1>},
    };
    return scenes;
}

} // namespace scenes
