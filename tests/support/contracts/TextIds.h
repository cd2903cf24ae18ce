/*
 * Lets code that needs texts run without any translations, and gives tests fixed strings to
 * compare. Texts pass through unchanged if they come from an id, numbers and other parameters are
 * wrapped with their value, and nearly everything else answers with a function name. A test can
 * therefore see which text was asked for, but mostly not with which arguments. No function changes
 * any state, so calls can come in any order and give the same answer each time.
 */
#pragma once

#include "contracts/containers/ContainerSizes.h"
#include "contracts/items/IHints.h"
#include "contracts/texts/ILidManager.h"
#include "core/managers/ManagerBase.h"
#include "core/texts/LocalisationFormattingParameter.h"

namespace tests {

// A text manager without phrases: the text of a phrase is its id, and most other texts are the name of the function
// that returns them.
class TextIds final : public kt7::ManagerBase<kt7::ILidManager> {
public:
    // The id is copied into a string of its own, because a string_view doesn't keep the characters
    // alive.
    Text GetLocalizedString(std::string_view lid) override { return kt7::AsDirectString(std::string(lid)); }
    // The parameters are dropped, so a phrase with values looks the same as one without. A test
    // that cares about the values has to check them elsewhere.
    Text GetLocalizedString(std::string_view lid, std::vector<Parameter>) override { return GetLocalizedString(lid); }
    // One of the few texts that depend on their arguments: an amount of 30 gives "30", or "30"
    // with a space and the currency's enum name if includeCurrency is set.
    std::string GetMonetaryValue(const Price& value, bool includeCurrency, bool forceSigns) override;

    // The value is kept and the formatting flag is ignored, here and in the functions below. The
    // second part of the parameter stays empty.
    Parameter GetIntegerAsFormattingParameter(int value, bool) override { return {int64_t(value), {}}; }
    Parameter GetBigIntegerAsFormattingParameter(const kt7::BigInt& value, bool) override { return {value, {}}; }
    // The unnamed int has no effect, so the double isn't rounded.
    Parameter GetDoubleAsFormattingParameter(double value, int, bool) override { return {value, {}}; }
    Parameter GetStringAsFormattingParameter(std::string value) override { return {std::move(value), {}}; }
    Parameter GetIStringAsFormattingParameter(Text value) override { return {std::move(value), {}}; }

    // clang-format off
    std::string GetDoubleAsString(double, int, bool) override { return __func__; }
    std::string GetDoubleFrom0To1AsPercentString(double, int, PercentageOptions, bool) override { return __func__; }
    std::string GetIntAsString(int, bool, std::optional<int>, std::optional<int>) override { return __func__; }
    // __func__ has to be written here and handed over, since inside the helper it would give the
    // helper's own name.
    Text GetIntAsIString(int, bool, std::optional<int>, std::optional<int>) override { return Named(__func__); }
    std::string GetBigIntegerAsString(const kt7::BigInt&, bool, const std::optional<kt7::BigInt>&, const std::optional<kt7::BigInt>&) override { return __func__; }
    Text GetBigIntegerAsIString(const kt7::BigInt&, bool, const std::optional<kt7::BigInt>&, const std::optional<kt7::BigInt>&) override { return Named(__func__); }
    std::string GetDays(int, TimeUnitOptions, bool) override { return __func__; }
    std::string GetHours(int, TimeUnitOptions) override { return __func__; }
    std::string GetMinutes(int, TimeUnitOptions) override { return __func__; }
    std::string GetSeconds(int, TimeUnitOptions) override { return __func__; }
    // Returns a structure with nothing filled in, not a function name, so a test can't recognize
    // this call by its text.
    kt7::DurationTexts GetAllComponentFromSeconds(float, TimeUnitOptions) override { return {}; }
    // The unnamed Text pointer is never written to. A caller that passes one finds its variable as
    // it was before.
    std::string GetAllComponentsFromSeconds(float, TimeUnitOptions, ZeroOptions, Text*) override { return __func__; }
    std::string GetHoursFromSeconds(float, TimeUnitOptions) override { return __func__; }
    std::string GetMinutesFromSeconds(float, TimeUnitOptions) override { return __func__; }
    std::string GetLargestComponentFromSeconds(float, TimeUnitOptions, ZeroOptions) override { return __func__; }
    std::string GetLargestComponentFromSecondsAtMostHours(float, TimeUnitOptions, ZeroOptions) override { return __func__; }
    std::string GetLargestComponentFromSecondsAtMostMinutes(float, TimeUnitOptions, ZeroOptions) override { return __func__; }
    Text GetMinutesAndSecondsFromSeconds(float) override { return Named(__func__); }
    // The context isn't used, so a test can pass one that has hardly any managers.
    Text GetRectSize(const kt7::IUIContext&, const kt7::IRectContainerSize&, kt7::SizeDisplayPrecisions) override { return Named(__func__); }
    Text GetRoundSize(const kt7::IUIContext&, const kt7::IRoundContainerSize&, kt7::SizeDisplayPrecisions) override { return Named(__func__); }
    // Like the duration texts above, the parts of a size stay empty, also for round containers.
    kt7::ContainerSizeTexts GetRectSizeComplex(const kt7::IUIContext&, const kt7::IRectContainerSize&, kt7::SizeDisplayPrecisions) override { return {}; }
    kt7::ContainerSizeTexts GetRoundSizeComplex(const kt7::IUIContext&, const kt7::IRoundContainerSize&, kt7::SizeDisplayPrecisions) override { return {}; }
    Text GetCreatureSizeOfMax(const kt7::IUIContext&, float, float) override { return Named(__func__); }
    Text GetMaxCreatureSize(const kt7::IUIContext&, float) override { return Named(__func__); }
    Text GetMaxDecorationSize(const kt7::IUIContext&, float) override { return Named(__func__); }
    Text GetModalWindowHeader(kt7::ModalWindowTypes) override { return Named(__func__); }
    Text GetMissionName(kt7::MissionTypes) override { return Named(__func__); }
    Text GetMainMissionName(kt7::IMainMissionTypes) override { return Named(__func__); }
    Text GetMissionTakePictureRatingText(kt7::HabitatTakePictureRatings) override { return Named(__func__); }
    Text GetDailyMissionName(kt7::IDailyMissionTypes) override { return Named(__func__); }
    Text GetDailyMissionDescription(kt7::IDailyMissionTypes, Parameter) override { return Named(__func__); }
    Text GetAchievementMissionName(kt7::IAchievementMissionTypes, uint8_t) override { return Named(__func__); }
    Text GetAchievementMissionDescription(kt7::IAchievementMissionTypes, Parameter) override { return Named(__func__); }
    // All skills get the same text, so a test that must tell two skills apart has to compare their
    // types.
    Text GetSkillName(kt7::ILogicSkillTypes) override { return Named(__func__); }
    Text GetSkillDescription(kt7::ILogicSkillTypes, Text, Text, bool) override { return Named(__func__); }
    Text GetSkillGroupName(kt7::ILogicSkillGroupGroups) override { return Named(__func__); }
    Text GetConfirmationName(kt7::ConfirmationTypes) override { return Named(__func__); }
    Text GetNotificationTitle(kt7::NotificationTypes) override { return Named(__func__); }
    Text GetNotificationText(kt7::NotificationTypes) override { return Named(__func__); }
    Text GetMilestoneName(kt7::Milestones) override { return Named(__func__); }
    // The callback is never called, so a name that it would reject is still returned. Asking again
    // gives the same name, and a caller that repeats until the name is new would not finish.
    std::string GetNewAquariumName(std::optional<int>, const kt7::Func<bool, std::string>&, int) override { return __func__; }
    std::string GetNewNurseryName(std::optional<int>, const kt7::Func<bool, std::string>&, int) override { return __func__; }
    std::string GetNewDeepHabitatName(std::optional<int>, const kt7::Func<bool, std::string>&, int) override { return __func__; }
    std::string GetNewFishName(const kt7::Func<bool, std::string>&, int) override { return __func__; }
    // The lists of hints are empty, so a caller has to check for that before it picks one.
    const std::vector<kt7::IHintsHintsData>& GetHintsGeneral() override { return No<kt7::IHintsHintsData>(); }
    const std::vector<kt7::IHintsHintsData>& GetHintsHighPriority() override { return No<kt7::IHintsHintsData>(); }
    // This and the seven functions below return a reference to the very same empty list, since
    // they share one element type.
    const std::vector<Text>& GetHintsPersonalizeCreature() override { return No<Text>(); }
    const std::vector<Text>& GetHintsBuyGravel() override { return No<Text>(); }
    const std::vector<Text>& GetHintsBuyBackground() override { return No<Text>(); }
    const std::vector<Text>& GetHintsBuyLight() override { return No<Text>(); }
    const std::vector<Text>& GetHintsBuyScattered() override { return No<Text>(); }
    const std::vector<Text>& GetHintsBackups() override { return No<Text>(); }
    const std::vector<Text>& GetHintsSelectDecorationPrototypeVariant() override { return No<Text>(); }
    const std::vector<Text>& GetHintsSelectDecorationPrototypeVariant1() override { return No<Text>(); }
    Text GetAquariumAddedMessage(const kt7::IUIContext&, const kt7::IContainerSize&) override { return Named(__func__); }
    Text GetSkillBoughtMessage(kt7::ILogicSkillTypes) override { return Named(__func__); }
    // The result code is ignored: the text shows which action failed, but not why. The same holds
    // for the other errors below.
    Text GetErrorPublishAquarium(kt7::ICloudStoreManagerPublishAquariumResults) override { return Named(__func__); }
    Text GetErrorUnpublishAquarium(kt7::ICloudStoreManagerUnpublishAquariumResults) override { return Named(__func__); }
    Text GetErrorOpenSupportCase(kt7::ICloudStoreManagerOpenSupportCaseResults) override { return Named(__func__); }
    Text GetErrorDeleteUserData(kt7::ICloudStoreManagerDeleteUserDataResults) override { return Named(__func__); }
    Text GetErrorViewPublishedAquarium(kt7::ICloudStoreManagerGetAquariumResults, bool) override { return Named(__func__); }
    Text GetHabitatConfigLeftSide(kt7::GameGlobalSettingsControlPlacings) override { return Named(__func__); }
    Text GetHabitatConfigRightSide(kt7::GameGlobalSettingsControlPlacings) override { return Named(__func__); }
    // clang-format on

private:
    // The pointer may come from __func__, whose characters last as long as the program.
    static Text Named(const char* name) { return kt7::AsDirectString(name); }
    template <class T>
    static const std::vector<T>& No() {
        // The functions above return references, so the list must outlive the call. Being static,
        // it is created on first use, once for each element type, and being const, it stays empty.
        static const std::vector<T> none;
        return none;
    }
};

} // namespace tests
