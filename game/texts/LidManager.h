/*
 * Declares the manager that supplies display texts: phrases by id, formatted numbers, durations,
 * sizes, names of enumeration values and hints. The public methods implement the ILidManager
 * interface, and the private helpers hold the steps that several of them have in common. The
 * fields keep the context, the given names and the hints between calls. Even a plain lookup may
 * fill context_ through Context(), so the lookups can't be const.
 */
#pragma once

#include "contracts/items/IHints.h"
#include "contracts/texts/ILidManager.h"
#include "core/managers/ManagerBase.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/texts/LocalizedString.h"

#include <map>
#include <optional>

namespace kt7 {

// Callers work with Text when a phrase is to be kept or nested in another one, and with
// std::string when they need the characters now. A std::string doesn't follow a later change of
// language, so it must be fetched again.
class LidManager final : public ManagerBase<ILidManager> {
public:
    LidManager();
    ~LidManager() override;

    Text GetLocalizedString(std::string_view lid) override;
    // The parameters are taken by value and moved into the phrase, so a caller that no longer
    // needs its list can move it in and save a copy.
    Text GetLocalizedString(std::string_view lid, std::vector<Parameter> parameters) override;

    // Default arguments are chosen by the static type of the call, so a call through ILidManager
    // uses the defaults declared there and not these. Keep both the same, here and in the methods
    // below, or the result will depend on the type of the pointer.
    Parameter GetIntegerAsFormattingParameter(int value, bool forceSigns = false) override;
    Parameter GetBigIntegerAsFormattingParameter(const BigInt& value, bool forceSigns = false) override;
    Parameter GetDoubleAsFormattingParameter(double value, int decimalPlaces, bool forceSigns = false) override;
    Parameter GetStringAsFormattingParameter(std::string value) override;
    // Lets one phrase stand inside another. GetAchievementMissionName uses it to join a mission's
    // name with its level, and the habitat settings use it to name a control stick.
    Parameter GetIStringAsFormattingParameter(Text value) override;

    std::string GetMonetaryValue(const Price& monetaryValue, bool includeCurrency, bool forceSigns = false) override;
    std::string GetDoubleAsString(double value, int decimalPlaces, bool forceSigns = false) override;
    // Expects a fraction, so pass 0.5 for 50 percent. The range isn't enforced.
    std::string GetDoubleFrom0To1AsPercentString(double value, int decimalPlaces, PercentageOptions percentageOption,
                                                 bool forceSigns = false) override;
    // An empty min or max means that there is no bound on that side. A value beyond a bound is
    // replaced by a "less than" or "greater than" phrase that shows the bound and not the value.
    std::string GetIntAsString(int value, bool forceSigns = false, std::optional<int> min = {},
                               std::optional<int> max = {}) override;
    Text GetIntAsIString(int value, bool forceSigns = false, std::optional<int> min = {},
                         std::optional<int> max = {}) override;
    std::string GetBigIntegerAsString(const BigInt& value, bool forceSigns = false,
                                      const std::optional<BigInt>& min = {},
                                      const std::optional<BigInt>& max = {}) override;
    Text GetBigIntegerAsIString(const BigInt& value, bool forceSigns = false, const std::optional<BigInt>& min = {},
                                const std::optional<BigInt>& max = {}) override;

    std::string GetDays(int days, TimeUnitOptions timeUnitOption, bool trailingPlus = false) override;
    std::string GetHours(int hours, TimeUnitOptions timeUnitOption) override;
    std::string GetMinutes(int minutes, TimeUnitOptions timeUnitOption) override;
    std::string GetSeconds(int seconds, TimeUnitOptions timeUnitOption) override;
    DurationTexts GetAllComponentFromSeconds(float seconds, TimeUnitOptions timeUnitOption) override;
    // largestUnit is an optional output. It defaults to null, so callers that need only the string
    // can leave it out.
    std::string GetAllComponentsFromSeconds(float seconds, TimeUnitOptions timeUnitOptionDaysOnly,
                                            ZeroOptions zeroOption, Text* largestUnit = nullptr) override;
    std::string GetHoursFromSeconds(float seconds, TimeUnitOptions timeUnitOption) override;
    std::string GetMinutesFromSeconds(float seconds, TimeUnitOptions timeUnitOption) override;
    std::string GetLargestComponentFromSeconds(float seconds, TimeUnitOptions timeUnitOption,
                                               ZeroOptions zeroOption) override;
    std::string GetLargestComponentFromSecondsAtMostHours(float seconds, TimeUnitOptions timeUnitOption,
                                                          ZeroOptions zeroOption) override;
    std::string GetLargestComponentFromSecondsAtMostMinutes(float seconds, TimeUnitOptions timeUnitOption,
                                                            ZeroOptions zeroOption) override;
    Text GetMinutesAndSecondsFromSeconds(float seconds) override;

    Text GetRectSize(const IUIContext& uiContext, const IRectContainerSize& size,
                     SizeDisplayPrecisions precision) override;
    Text GetRoundSize(const IUIContext& uiContext, const IRoundContainerSize& size,
                      SizeDisplayPrecisions precision) override;
    ContainerSizeTexts GetRectSizeComplex(const IUIContext& uiContext, const IRectContainerSize& size,
                                          SizeDisplayPrecisions precision) override;
    ContainerSizeTexts GetRoundSizeComplex(const IUIContext& uiContext, const IRoundContainerSize& size,
                                           SizeDisplayPrecisions precision) override;
    Text GetCreatureSizeOfMax(const IUIContext& uiContext, float sizeInCentimetres,
                              float maxSizeInCentimetres) override;
    Text GetMaxCreatureSize(const IUIContext& uiContext, float sizeInCentimetres) override;
    Text GetMaxDecorationSize(const IUIContext& uiContext, float sizeInCentimetres) override;
    Text GetAquariumAddedMessage(const IUIContext& uiContext, const IContainerSize& containerSize) override;

    // Names, descriptions and error messages of enumeration values
    Text GetModalWindowHeader(ModalWindowTypes modalWindowType) override;
    Text GetMissionName(MissionTypes missionType) override;
    Text GetMainMissionName(IMainMissionTypes type) override;
    Text GetMissionTakePictureRatingText(HabitatTakePictureRatings rating) override;
    Text GetDailyMissionName(IDailyMissionTypes type) override;
    Text GetDailyMissionDescription(IDailyMissionTypes type, Parameter parameter) override;
    // The level counts from 0, and each level that has a name of its own is listed in
    // achievementLevels. A higher one gets the unknown text in place of the level's name.
    Text GetAchievementMissionName(IAchievementMissionTypes type, uint8_t level) override;
    Text GetAchievementMissionDescription(IAchievementMissionTypes type, Parameter parameter) override;
    Text GetSkillName(ILogicSkillTypes skillType) override;
    Text GetSkillDescription(ILogicSkillTypes skillType, Text parameter1, Text parameter2, bool finished) override;
    Text GetSkillGroupName(ILogicSkillGroupGroups group) override;
    Text GetSkillBoughtMessage(ILogicSkillTypes skillType) override;
    Text GetConfirmationName(ConfirmationTypes confirmationType) override;
    Text GetNotificationTitle(NotificationTypes notificationType) override;
    Text GetNotificationText(NotificationTypes notificationType) override;
    Text GetMilestoneName(Milestones milestone) override;
    // For the same setting, this and GetHabitatConfigRightSide name opposite sticks: when one side
    // moves, the other controls the view.
    Text GetHabitatConfigLeftSide(GameGlobalSettingsControlPlacings controlPlacings) override;
    Text GetHabitatConfigRightSide(GameGlobalSettingsControlPlacings controlPlacings) override;
    Text GetErrorPublishAquarium(ICloudStoreManagerPublishAquariumResults result) override;
    Text GetErrorUnpublishAquarium(ICloudStoreManagerUnpublishAquariumResults result) override;
    Text GetErrorOpenSupportCase(ICloudStoreManagerOpenSupportCaseResults result) override;
    Text GetErrorDeleteUserData(ICloudStoreManagerDeleteUserDataResults result) override;
    // isDeepLink only matters when the result is ErrorNoAquariumFound, where it selects the
    // message for an external link.
    Text GetErrorViewPublishedAquarium(ICloudStoreManagerGetAquariumResults result, bool isDeepLink) override;

    std::string GetNewAquariumName(std::optional<int> currentCount, const Func<bool, std::string>& alreadyExistsChecker,
                                   int maxChecks) override;
    std::string GetNewNurseryName(std::optional<int> currentCount, const Func<bool, std::string>& alreadyExistsChecker,
                                  int maxChecks) override;
    std::string GetNewDeepHabitatName(std::optional<int> currentCount,
                                      const Func<bool, std::string>& alreadyExistsChecker, int maxChecks) override;
    std::string GetNewFishName(const Func<bool, std::string>& alreadyExistsChecker, int maxChecks) override;

    // This and the getters below return references to lists that the caller doesn't own. Copy
    // whatever must outlive the manager.
    const std::vector<IHintsHintsData>& GetHintsGeneral() override;
    const std::vector<IHintsHintsData>& GetHintsHighPriority() override;
    const std::vector<Text>& GetHintsPersonalizeCreature() override;
    const std::vector<Text>& GetHintsBuyGravel() override;
    const std::vector<Text>& GetHintsBuyBackground() override;
    const std::vector<Text>& GetHintsBuyLight() override;
    const std::vector<Text>& GetHintsBuyScattered() override;
    const std::vector<Text>& GetHintsBackups() override;
    const std::vector<Text>& GetHintsSelectDecorationPrototypeVariant() override;
    const std::vector<Text>& GetHintsSelectDecorationPrototypeVariant1() override;

private:
    // Use this and not context_ itself, which is empty until the first call.
    LocalizedStringContext Context();
    // Returns the phrase with these values in the current language.
    std::string Read(std::string_view lid, std::vector<Parameter> parameters);
    std::string NumberWithUnit(int number, std::string_view longLid, std::string_view shortLid,
                               TimeUnitOptions timeUnitOption, std::string_view behindNumber = {});
    std::string OfNothing(TimeUnitOptions timeUnitOption, ZeroOptions zeroOption);
    // Puts the name of a backend result into the error phrase with this id.
    Text WithNameOf(std::string_view lid, const std::string& resultName);
    std::string NewContainerName(std::string_view lid, std::optional<int> currentCount,
                                 const Func<bool, std::string>& alreadyExistsChecker, int maxChecks);
    // The result is a reference into a container and not a copy. The ids are passed as views, so
    // their characters must outlive whatever keeps the views; string literals do.
    const std::vector<Text>& HintTexts(std::initializer_list<std::string_view> lids);

    // Being optional, it lets the manager be constructed before the services that the context
    // needs are available.
    std::optional<LocalizedStringContext> context_;
    std::string givenNamesPhrase_; // the phrase from which givenNames_ was made
    // Valid only together with givenNamesPhrase_. Change both at once, or the names will belong to
    // another phrase than the one recorded.
    std::vector<std::string> givenNames_;
    std::vector<IHintsHintsData> hintsGeneral_, hintsHighPriority_;
    // The keys are views and own no characters, so the ids used as keys must live as long as the
    // map. Adding an entry to a std::map doesn't move the others, so references to existing lists
    // stay valid.
    std::map<std::string_view, std::vector<Text>> hintTexts_; // by the id of the first hint
};

} // namespace kt7
