/*
 * Reads the texts of the text manager in each supported language and for several amounts, and
 * checks that no placeholder is left in them and that nothing was logged on the way. Everything
 * makes the calls in its constructor and collects the texts. ListeningLocalisation sits between
 * the text manager and the real phrases and notes which keys were read with parameters. At the
 * end, the English phrase file is compared with these notes, to find phrases that expect a value
 * but never got one. So the listener has to be registered before the first text is read, and the
 * comparison has to come last.
 */
#include "ProductPhrases.h"
#include "contracts/game/ConfirmationTypes.h"
#include "contracts/items/IHints.h"
#include "contracts/managers/Milestones.h"
#include "contracts/missions/AchievementTypes.h"
#include "contracts/missions/DailyMissionTypes.h"
#include "contracts/missions/HabitatTakePictureRatings.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/Notifications.h"
#include "contracts/settings/ControlPlacings.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/DisplayUnits.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/base/ContainerSizeClasses.h"
#include "game/texts/PhraseFile.h"
#include "support/core/StandInLocalisation.h"
#include "support/game/SpeakingManagers.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <set>

namespace kt7 {
namespace {

using Text = ILidManager::Text;
using Price = ILidManager::Price;

// Records which phrases were read with parameters.
struct ListeningLocalisation : tests::StandInLocalisation {
    // The real localisation isn't owned here and has to outlive this object.
    explicit ListeningLocalisation(ILocalisationManager& real) : real(real) {}

    SupportedLanguages CurrentLanguage() const override { return real.CurrentLanguage(); }
    // Reads without parameters are passed on but not noted. A phrase with a placeholder that is
    // read just this way is thus still reported at the end.
    std::string GetLocalizedString(std::string_view key) override { return real.GetLocalizedString(key); }
    std::string GetLocalizedString(std::string_view key, const Parameters& parameters) override {
        // The key is noted as it was asked for, before the real localisation looks for a phrase.
        // If that one picks a special form for the amount, the note still holds the plain key.
        filled.emplace(key);
        return real.GetLocalizedString(key, parameters);
    }
    // Passed on, because the real localisation holds the phrases and has to hear of changed
    // settings.
    void OnSettingsChanged() override { real.OnSettingsChanged(); }

    ILocalisationManager& real;
    // Grows over all languages and amounts, as one call with parameters is enough for a phrase.
    // std::less<> lets the set be searched with a string_view without building a string.
    std::set<std::string, std::less<>> filled;
};

// Calls all functions of the text manager that return a text. `n` is used for all amounts.
class Everything {
public:
    // All the work is done here, and the object is just a container afterwards. A new function of
    // the text manager that returns a text has to be added here by hand, unless it comes from one
    // of the two lists included below.
    Everything(ILidManager& texts, const IUIContext& ui, int n) : t_(texts), n_(n) {
        using M = ILidManager;
        const std::string name = "Finn";
        const Text kind = AsDirectString("Clownfish"), time = kind;
        const Price price(Currencies::Coin, n);

// The included list calls X once for each fixed text, so a text added to the list is tested
// without a change here. The id isn't needed, as the accessor looks it up itself.
#define X(accessor, lid) Add(t_.accessor());
#include "contracts/texts/FixedTexts.inc"
#undef X
// Units have a long and a short form, and the flag chooses between them. The comma makes both
// calls one statement.
#define X(accessor, longLid, shortLid) Add(t_.accessor(true)), Add(t_.accessor(false));
#include "contracts/texts/UnitTexts.inc"
#undef X

        // The functions of one list must all have the same signature, because the list has a
        // single element type. This is why the calls are grouped by their parameters and not by
        // topic. This group takes a name as a string and a price.
        for (const auto message :
             {&M::GetCreatureInstantGrowConfirmationMessage, &M::GetCreatureInstantHatchConfirmationMessage,
              &M::GetCreaturePlaceStickerConfirmationMessage, &M::GetCreatureResetStickersConfirmationMessage,
              &M::GetCreatureRecolorConfirmationMessage, &M::GetCreatureResetRecolorConfirmationMessage,
              &M::GetCreatureBreedConfirmationMessage, &M::GetStorageItemDeliverNowConfirmationMessage,
              &M::GetCreatureRemoveConfirmationMessage})
            Add((t_.*message)(name, price));
        // Like the group above, but with a Text in place of the string.
        for (const auto message : {&M::GetDecorationRemoveConfirmationMessage, &M::GetBuySkillConfirmationMessage,
                                   &M::GetUnlockHabitatConfirmation})
            Add((t_.*message)(kind, price));
        // These take a count, so each amount given to the constructor leads to its own form of the
        // phrase.
        for (const auto message :
             {&M::GetRemoveAllCreaturesConfirmationMessage, &M::GetRemoveAllDecorationsConfirmationMessage,
              &M::GetBuyStorageLevelConfirmation, &M::GetBuyNurseryCapacityConfirmation,
              &M::GetBuyDeepHabitatCapacityConfirmation, &M::GetBuyBreedLibraryCapacityConfirmation})
            Add((t_.*message)(n, price));
        // Both values of the flag are tried, since each may lead to a phrase of its own.
        for (const bool flag : {false, true}) {
            Add(t_.GetBuyAquariumCapacityConfirmation(n, price, flag));
            Add(t_.GetAquariumUnits(n, flag, flag));
            Add(t_.GetLevel(n, flag));
            Add(t_.GetShareLinkLong(flag));
            ForAll<ICloudStoreManagerGetAquariumResults>(
                [&](auto result) { return t_.GetErrorViewPublishedAquarium(result, flag); });
            // The description gets a text for both of its parameters, whether or not the skill at
            // hand has a use for them.
            ForAll<ILogicSkillTypes>([&](auto skill) { return t_.GetSkillDescription(skill, kind, kind, flag); });
        }
        Add(t_.GetCreatureXBreedConfirmationMessage(kind, kind, price));
        Add(t_.GetShowHabitatMapHints(price));

        // Functions that take nothing but a name as a string.
        for (const auto message : {&M::GetAquariumRemoveConfirmationMessage,
                                   &M::GetHabitatRemoveConfirmationMessage,
                                   &M::GetNurseryRemoveConfirmationMessage,
                                   &M::GetAquariumRemovedMessage,
                                   &M::GetHabitatRemovedMessage,
                                   &M::GetNurseryRemovedMessage,
                                   &M::GetEquipmentFilterUpgradedMessage,
                                   &M::GetCreatureRemovedMessage,
                                   &M::GetCreatureMovedMessage,
                                   &M::GetStorageItemDeliveredMessage,
                                   &M::GetCreatureGrownMessage,
                                   &M::GetCreatureRecoloredMessage,
                                   &M::GetCreatureResetRecolorMessage,
                                   &M::GetCreaturePlacedStickerMessage,
                                   &M::GetCreatureResetStickersMessage,
                                   &M::GetCreatureBredMessage,
                                   &M::ScreenshotSaveSuccess,
                                   &M::GetErrorTransferringInvalidBackup,
                                   &M::GetCloudBackupIssues,
                                   &M::GetAquariumCode,
                                   &M::GetGameVersion,
                                   &M::GetSupportCasePrefilledMessage})
            Add((t_.*message)(name));
        // Functions that take nothing but a Text.
        for (const auto message :
             {&M::GetXLibraryItemRemoveConfirmationMessage, &M::GetXlibraryItemRemovedMessage,
              &M::GetDecorationRemovedMessage, &M::GetDecorationMovedMessage, &M::GetCreatureAddedMessage,
              &M::GetErrorMessage, &M::GetErrorNoMateFoundMessage, &M::GetMissionAquascapeContinue,
              &M::GetMissionCatchFishContinue, &M::GetMissionTakePictureDescription,
              &M::GetMissionTakePictureContinueTime, &M::GetMissionTakePictureContinueSlots, &M::AppendAsterisk,
              &M::AppendDoubleAsterisk})
            Add((t_.*message)(kind));
        // Functions that take nothing but an amount. Here it matters most that the test runs with
        // 0, 1 and 2, for which languages may have different forms.
        for (const auto message :
             {&M::GetNurseryAddedMessage, &M::GetStorageUpgradedMessage, &M::GetAllDecorationsRemovedMessage,
              &M::GetAllCreaturesRemovedMessage, &M::GetMoveCreaturesMessage, &M::GetNotMovedCreaturesMessage,
              &M::GetUnlockAndReceivePerDay, &M::GetAquariumCountCloudBackups, &M::GetSaveNameCloudBackups,
              &M::GetAquariumUnitsMultiplier, &M::GetNurserySlots, &M::GetDeepHabitatSlots, &M::GetStorageSlots,
              &M::GetXTimes, &M::GetFreeTimeWarpsLeft, &M::GetHourlyRewardWithHour, &M::GetGalleryAquariumName,
              &M::GetMissionCleanDescription})
            Add((t_.*message)(n));
        // The test passes no negative amounts, so two of them are added here.
        for (const int left : {n, -1, -2}) Add(t_.GetPlusXMore(left));
        for (const auto message :
             {&M::GetErrorDeletingCloudBackup, &M::GetErrorRetrievingCloudBackups, &M::GetErrorIAPFailed})
            Add((t_.*message)(name, ""));
        // GetAOfB has overloads for int and BigInt. The name of an overloaded function doesn't
        // tell the type of its pointer in a list, so both are called directly.
        Add(t_.GetAOfB(n, n));
        Add(t_.GetAOfB(BigInt(n), BigInt(n)));
        Add(t_.GetStickersPlaced(n, n));
        Add(t_.GetMissionCatchDescription(n, kind));
        // The cast changes nothing, as the amounts of the test are never negative.
        Add(t_.GetMissionEatSuccess(static_cast<uint32_t>(n)));
        Add(t_.GetMissionEatGetReadyStage(static_cast<uint32_t>(n)));

        // `n` counts minutes here. 15000 gives 900000 seconds, that is 10 days and 10 hours, so
        // long durations are covered as well as zero.
        const auto seconds = static_cast<float>(n) * 60;
        for (const auto message :
             {&M::GetWaterChangedMessage, &M::GetHourlyRewardInactive, &M::GetDeliveryTime, &M::GetIAPDiscountedRate,
              &M::GetOfflineEarningsRateInfo, &M::GetMinutesAndSecondsFromSeconds})
            Add((t_.*message)(seconds));
        Add(t_.GetOfflineEarningsTimeInfo(n));
        Add(t_.GetOfflineEarningsTimeInfoMax(n));
        Add(t_.GetBeautyValueAsMultiplier(0.5, 1));
        Add(t_.GetBeautyValueAsMultiplierTooltip(0.5, 1));
        // A date that was never set and the present time, as the texts have to cope with both.
        for (const DateTimeReplacement date :
             {DateTimeReplacement(), DateTimeReplacement::UTCNowCachedCanBeCheated()}) {
            Add(t_.GetLatestCloudBackup(ui, date));
            Add(t_.GetUnpublishedIn(date));
        }
        Add(t_.GetIntAsIString(n, true, 2, 3));
        // Tries every combination of the two options. Both functions return plain strings, which
        // are wrapped so that they can be collected like the other texts.
        for (const auto unit : platform::EnumValues<ILidManagerTimeUnitOptions>())
            for (const auto zero : platform::EnumValues<ILidManagerZeroOptions>()) {
                // With the further factor of 60, `n` counts hours: 15000 gives 54 million seconds,
                // or 625 days.
                Add(AsDirectString(t_.GetAllComponentsFromSeconds(seconds * 60, unit, zero)));
                Add(AsDirectString(t_.GetLargestComponentFromSeconds(seconds, unit, zero)));
            }

        // The sizes are fixed, so these texts are the same for each amount.
        const RectContainerSizeClassBased rect(10, 8, 6);
        const RoundContainerSizeClassBased round(10, 8);
        Add(t_.GetRectSize(ui, rect, SizeDisplayPrecisions::Low));
        Add(t_.GetRoundSize(ui, round, SizeDisplayPrecisions::High));
        // The complex variants return several parts, of which the separator is collected here.
        Add(t_.GetRectSizeComplex(ui, rect, SizeDisplayPrecisions::Low).SideSeparator);
        Add(t_.GetRoundSizeComplex(ui, round, SizeDisplayPrecisions::Low).SideSeparator);
        Add(t_.GetAquariumAddedMessage(ui, rect));
        // `seconds` merely serves as a number of type float here. It stands for a size, from 0 up
        // to 900000.
        Add(t_.GetMaxCreatureSize(ui, seconds));
        Add(t_.GetMaxDecorationSize(ui, seconds));
        Add(t_.GetCreatureSizeOfMax(ui, seconds, seconds));

        // From here on, a text is read for each value of an enumeration and for one value outside
        // of it. The functions therefore have to return a text for an unknown value too, and must
        // not log anything about it, since the test fails on each logged line.
        ForAll<ModalWindowTypes>([&](auto value) { return t_.GetModalWindowHeader(value); });
        ForAll<MissionTypes>([&](auto value) { return t_.GetMissionName(value); });
        ForAll<IMainMissionTypes>([&](auto value) { return t_.GetMainMissionName(value); });
        ForAll<HabitatTakePictureRatings>([&](auto value) { return t_.GetMissionTakePictureRatingText(value); });
        ForAll<IDailyMissionTypes>([&](auto value) { return t_.GetDailyMissionName(value); });
        // The description needs the goal as a parameter, and Amount() supplies it in the form that
        // phrases expect.
        ForAll<IDailyMissionTypes>([&](auto value) { return t_.GetDailyMissionDescription(value, Amount()); });
        ForAll<IAchievementMissionTypes>([&](auto value) { return t_.GetAchievementMissionName(value, 1); });
        ForAll<IAchievementMissionTypes>(
            [&](auto value) { return t_.GetAchievementMissionDescription(value, Amount()); });
        ForAll<ILogicSkillTypes>([&](auto value) { return t_.GetSkillName(value); });
        ForAll<ILogicSkillTypes>([&](auto value) { return t_.GetSkillBoughtMessage(value); });
        ForAll<ILogicSkillGroupGroups>([&](auto value) { return t_.GetSkillGroupName(value); });
        ForAll<ConfirmationTypes>([&](auto value) { return t_.GetConfirmationName(value); });
        ForAll<NotificationTypes>([&](auto value) { return t_.GetNotificationTitle(value); });
        ForAll<NotificationTypes>([&](auto value) { return t_.GetNotificationText(value); });
        ForAll<Milestones>([&](auto value) { return t_.GetMilestoneName(value); });
        ForAll<GameGlobalSettingsControlPlacings>([&](auto value) { return t_.GetHabitatConfigLeftSide(value); });
        ForAll<GameGlobalSettingsControlPlacings>([&](auto value) { return t_.GetHabitatConfigRightSide(value); });
        ForAll<ICloudStoreManagerPublishAquariumResults>([&](auto value) { return t_.GetErrorPublishAquarium(value); });
        ForAll<ICloudStoreManagerUnpublishAquariumResults>(
            [&](auto value) { return t_.GetErrorUnpublishAquarium(value); });
        ForAll<ICloudStoreManagerOpenSupportCaseResults>([&](auto value) { return t_.GetErrorOpenSupportCase(value); });
        ForAll<ICloudStoreManagerDeleteUserDataResults>([&](auto value) { return t_.GetErrorDeleteUserData(value); });
        ForAll<Currencies>([&](auto value) { return t_.GetIAPMonetaryValueRequiredMessage(value); });
        ForAll<Currencies>([&](auto value) { return t_.GetIAPMonetaryValueMessage(value); });
        // The amount is combined with each currency, including one that doesn't exist. The result
        // is a plain string and has to be wrapped.
        ForAll<Currencies>([&](auto value) { return AsDirectString(t_.GetMonetaryValue({value, n_}, true, true)); });

        // These hints are structures that carry their text along with other data, unlike the plain
        // lists of texts below.
        for (const auto hints : {&M::GetHintsGeneral, &M::GetHintsHighPriority})
            for (const IHintsHintsData& hint : (t_.*hints)()) Add(hint.Text);
        for (const auto hints :
             {&M::GetHintsPersonalizeCreature, &M::GetHintsBuyGravel, &M::GetHintsBuyBackground, &M::GetHintsBuyLight,
              &M::GetHintsBuyScattered, &M::GetHintsBackups, &M::GetHintsSelectDecorationPrototypeVariant,
              &M::GetHintsSelectDecorationPrototypeVariant1})
            for (const Text& hint : (t_.*hints)()) Add(hint);

        // Proposed names are plain strings, since the player can change them. They are wrapped to
        // go through the same checks.
        for (const auto proposed : {&M::GetNewAquariumName, &M::GetNewNurseryName, &M::GetNewDeepHabitatName})
            Add(AsDirectString((t_.*proposed)(n, {}, 3)));
        Add(AsDirectString(t_.GetNewFishName({}, 3)));
        Add(AsDirectString(t_.GetAquariumCloneGivenName(name)));
        // Phrases that the UI reads by their ids, and to which it gives the values itself
        for (const char* phrase : {"creature.breed.growing",
                                   "creature.breed.resting",
                                   "creature.breed.unhappy",
                                   "creatures.released",
                                   "equipmentfilter.after",
                                   "equipmentfilter.room",
                                   "equipmentfilter.room.now",
                                   "equipmentfilter.room.small",
                                   "equipmentfilter.room.medium",
                                   "equipmentfilter.room.large",
                                   "equipmentfilter.room.or",
                                   "equipmentfilter.room.more",
                                   "decoration.shapes",
                                   "nursery.size.more",
                                   "general.exchange.question",
                                   "error.backuptaken",
                                   "error.saveunreadable",
                                   "error.saveofotherversion.backup",
                                   "buy.notankleft",
                                   "background.externaltexture.nopictures",
                                   "error.opensatlevel",
                                   "error.skipaftertimeouts",
                                   "general.valuewithname",
                                   "general.mainmission.bonustime",
                                   "general.mainmission.takepicture.left",
                                   "general.levelgoal",
                                   "general.newtasks",
                                   "habitat.collectall",
                                   "habitatconfig.keys.move",
                                   "habitat.kinds",
                                   "hud.advice.erase",
                                   "hud.advice.groundonly",
                                   "minigameconfig.keys",
                                   "tutorial.buy10fish.text1",
                                   "tutorial.buy10fish.text2",
                                   "tutorial.feedmode.text2",
                                   "room.aquariums",
                                   "room.nurseries",
                                   "room.deephabitats",
                                   "room.storage",
                                   "room.hybrids",
                                   "skill.investormorepassivegamepoints.description.later"})
            Add(t_.GetLocalizedString(phrase, {Amount(), Amount(), Amount(), Amount()}));
    }

    // Filled by the constructor. The strings themselves are read later through Value(), which has
    // to happen before the language is changed.
    std::vector<Text> Texts;

private:
    void Add(Text text) { Texts.push_back(std::move(text)); }
    // The enumeration has to be named in the call, as it can't be deduced from the function.
    // `textOf` is generic at the call sites, so the same lambda form works for each enumeration.
    template <class E, class F>
    void ForAll(F&& textOf) {
        for (const E value : platform::EnumValues<E>()) Add(textOf(value));
        // 127 fits into every integer type that may underlie an enumeration, even a signed one of
        // 8 bits, so the cast keeps the number.
        Add(textOf(static_cast<E>(127))); // a value that is not in the enumeration, as a damaged save may have it
    }
    // Makes a parameter for phrases out of the amount. The phrases read by their ids above get
    // four of them, which fills placeholders up to the fourth. Their keys are noted by the
    // listener that way.
    ILidManager::Parameter Amount() { return t_.GetIntegerAsFormattingParameter(n_); }

    // Not owned. The text manager has to live at least as long as this object.
    ILidManager& t_;
    int n_;
};

TEST(AllTexts, AreSoundInEveryLanguage) {
    tests::SpeakingManagers managers(CONTENT_FOLDER);
    // Wraps the localisation that the managers have already set up, so the texts are the real
    // ones.
    const auto listening = std::make_shared<ListeningLocalisation>(*managers.localisation);
    // Takes the place of the real localisation. This has to come before the text manager is first
    // used below, or its reads would bypass the listener and the check at the end would report
    // phrases wrongly.
    managers.core.injection.Register<ILocalisationManager>(listening);
    managers.Options();
    // Collects what is logged while the texts are read. It is examined after the loops.
    tests::RecordingLog log;

    for (const SupportedLanguages language : platform::EnumValues<SupportedLanguages>()) {
        // The language has to be set before Everything is built, because the texts are read in its
        // constructor.
        managers.Speak(language);
        // 0, 1 and 2 are the amounts for which languages often have their own forms, and 15000 is
        // large enough for a separator between thousands. The temporary Everything lives until the
        // inner loop ends, because the loop uses its member directly. With a function that
        // returned a reference to the texts, it could be gone before the first round.
        for (const int n : {0, 1, 2, 15000})
            for (const Text& text : Everything(*managers.texts, managers.ui, n).Texts) {
                const std::string value = text->Value();
                // A brace left in the text is a placeholder that got no value. The names and kinds
                // passed in above must therefore not contain braces or brackets themselves.
                EXPECT_EQ(value.find_first_of("{}[]"), value.npos) << platform::EnumName(language) << ": " << value;
            }
    }
    // Each logged line becomes a failure of its own, so one run shows all the problems with the
    // phrases and not just the first.
    for (const tests::RecordingLog::Line& line : log.Lines()) ADD_FAILURE() << line.text;

    std::string file;
    // One language is enough for this check, because the notes hold keys and not phrases. The file
    // is read directly, as the localisation offers phrases by key but no list of them.
    const std::vector<uint8_t> bytes = platform::ContentSource(CONTENT_FOLDER).Read("strings/ui_English.txt");
    file.assign(bytes.begin(), bytes.end());
    // The first function is called for the phrases of the file, and what is passed to the second
    // one is ignored here. This has to follow the loops above, since the notes are complete only
    // then.
    ReadPhrases(
        file,
        [&](int, std::string_view key, std::string_view phrase) {
            // A phrase without a brace needs no value. Product phrases are left out as well, since
            // Everything doesn't read them.
            if (phrase.find('{') == phrase.npos || tests::IsProductPhrase(key)) return;
            // The form for a single item has a key of its own, but the text manager asks for the
            // plain key. For the comparison, "x.y.one" becomes "x.y". Only this view is shortened,
            // not the file's text.
            if (key.ends_with(".one")) key.remove_suffix(4);
            // A failure means that no call passed parameters for this phrase. Either the phrase is
            // no longer used, or its placeholder isn't expected by the code, or Everything lacks
            // the call that fills it.
            EXPECT_TRUE(listening->filled.contains(key)) << key << " has a value that no operation gives";
        },
        [](int, std::string_view) {});
}

} // namespace
} // namespace kt7
