#include "contracts/texts/ILidManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/texts/StringJoin.h"

#include <algorithm>

namespace kt7 {

namespace {

using Text = ILidManager::Text;
using Price = ILidManager::Price;
using Parameter = ILidManager::Parameter;

Parameter AsParameter(ILidManager&, const Parameter& value) { return value; }
Parameter AsParameter(ILidManager& texts, int value) { return texts.GetIntegerAsFormattingParameter(value); }
Parameter AsParameter(ILidManager& texts, const BigInt& value) {
    return texts.GetBigIntegerAsFormattingParameter(value);
}
Parameter AsParameter(ILidManager& texts, const std::string& value) {
    return texts.GetStringAsFormattingParameter(value);
}
Parameter AsParameter(ILidManager& texts, const Text& value) { return texts.GetIStringAsFormattingParameter(value); }
Parameter AsParameter(ILidManager& texts, const Price& value) {
    return texts.GetStringAsFormattingParameter(texts.GetMonetaryValue(value, true));
}

std::string OrUnknown(ILidManager& texts, const std::string& details) {
    return details.empty() ? texts.Unknown()->Value() : details;
}

template <class... V>
Text With(ILidManager* texts, std::string_view lid, const V&... values) {
    std::vector<Parameter> parameters;
    parameters.reserve(sizeof...(V));
    (parameters.push_back(AsParameter(*texts, values)), ...);
    return texts->GetLocalizedString(lid, std::move(parameters));
}

// Returns the phrase `lidWithPrice`, or `lid` if the price is zero. The price is the last parameter of `lidWithPrice`.
template <class... V>
Text WithPrice(ILidManager* texts, const Price& price, std::string_view lid, std::string_view lidWithPrice,
               const V&... values) {
    if (!price.IsZero()) return With(texts, lidWithPrice, values..., price);
    return sizeof...(V) == 0 ? texts->GetLocalizedString(lid) : With(texts, lid, values...);
}

std::string AsPercentage(ILidManager* texts, float from0To1) {
    return texts->GetDoubleFrom0To1AsPercentString(static_cast<double>(from0To1), 0,
                                                   ILidManagerPercentageOptions::Unspaced);
}

// Returns the duration in days, hours or minutes, depending on its length.
std::string AsTimeAway(ILidManager* texts, double seconds) {
    constexpr double hour = 3600, day = 24 * hour;
    if (seconds >= 2 * day)
        return texts->GetDays(static_cast<int>(std::min(seconds / day, 99'999.0)), ILidManagerTimeUnitOptions::Long);
    const auto rounded = static_cast<float>(seconds);
    return seconds >= 2 * hour || seconds == hour
               ? texts->GetHoursFromSeconds(rounded, ILidManagerTimeUnitOptions::Long)
               : texts->GetMinutesFromSeconds(rounded, ILidManagerTimeUnitOptions::Long);
}

int AsInt(uint32_t value) { return static_cast<int>(std::min(value, uint32_t(INT32_MAX))); }

} // namespace

// Texts with numbers, and the asterisks behind some of them

std::optional<std::string> ILidManager::GetVariantCountAsStringOrNullForNone(int value) {
    if (value < 0) return GetLocalizedString("general.unlimited")->Value();
    return value < 2 ? std::nullopt : std::optional(GetIntAsString(value));
}
Text ILidManager::GetLevel(int level, bool withLevelText) {
    return withLevelText ? With(this, "general.level.withtext", level) : AsDirectString(GetIntAsString(level));
}
Text ILidManager::GetBeautyValueAsMultiplier(double valueFrom0To1, int decimalPlaces) {
    return With(this, "aquarium.beautyvalue", GetDoubleAsFormattingParameter(valueFrom0To1 + 1, decimalPlaces));
}
Text ILidManager::GetBeautyValueAsMultiplierTooltip(double valueFrom0To1, int decimalPlaces) {
    return With(this, "aquarium.beautyvalue.tooltip", GetDoubleAsFormattingParameter(valueFrom0To1 + 1, decimalPlaces));
}
Text ILidManager::AppendAsterisk(const Text& text) {
    return IStringExtensions::Join(StringJoinOptions::Nothing, {text, Asterisk()});
}
Text ILidManager::AppendDoubleAsterisk(const Text& text) {
    return IStringExtensions::Join(StringJoinOptions::Nothing, {text, DoubleAsterisk()});
}

// Names

Text ILidManager::GetGalleryAquariumName(int level) { return With(this, "aquarium.gallery.givenname", level); }
std::string ILidManager::GetAquariumCloneGivenName(const std::string& originalName) {
    return With(this, "aquarium.clone.prefix", originalName)->Value();
}

// clang-format off

// Questions before an action

Text ILidManager::GetCreatureInstantGrowConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.instantgrow.confirmation", "creature.instantgrow.confirmation.withprice", givenName);
}
Text ILidManager::GetCreatureInstantHatchConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.instanthatch.confirmation", "creature.instanthatch.confirmation.withprice", givenName);
}
Text ILidManager::GetCreaturePlaceStickerConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.sticker.confirmation", "creature.sticker.confirmation.withprice", givenName);
}
Text ILidManager::GetCreatureResetStickersConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.resetstickers.confirmation", "creature.resetstickers.confirmation.withprice", givenName);
}
Text ILidManager::GetCreatureRecolorConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.recolor.confirmation", "creature.recolor.confirmation.withprice", givenName);
}
Text ILidManager::GetCreatureResetRecolorConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.resetrecolor.confirmation", "creature.resetrecolor.confirmation.withprice", givenName);
}
Text ILidManager::GetCreatureBreedConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.breed.confirmation", "creature.breed.confirmation.withprice", givenName);
}
Text ILidManager::GetCreatureXBreedConfirmationMessage(const Text& fixedName1, const Text& fixedName2, const Price& price) {
    return WithPrice(this, price, "creature.xbreed.confirmation", "creature.xbreed.confirmation.withprice", fixedName1, fixedName2);
}
Text ILidManager::GetStorageItemDeliverNowConfirmationMessage(const std::string& givenOrFixedName, const Price& price) {
    return WithPrice(this, price, "storageitem.deliver.confirmation", "storageitem.deliver.confirmation.withprice", givenOrFixedName);
}
Text ILidManager::GetCreatureRemoveConfirmationMessage(const std::string& givenName, const Price& price) {
    return WithPrice(this, price, "creature.remove.confirmation", "creature.remove.confirmation.withprice", givenName);
}
Text ILidManager::GetDecorationRemoveConfirmationMessage(const Text& fixedName, const Price& price) {
    return WithPrice(this, price, "deco.remove.confirmation", "deco.remove.confirmation.withprice", fixedName);
}
Text ILidManager::GetRemoveAllCreaturesConfirmationMessage(int count, const Price& price) {
    return WithPrice(this, price, "creatures.remove.confirmation", "creatures.remove.confirmation.withprice", count);
}
Text ILidManager::GetRemoveAllDecorationsConfirmationMessage(int count, const Price& price) {
    return WithPrice(this, price, "decos.remove.confirmation", "decos.remove.confirmation.withprice", count);
}
Text ILidManager::GetShowHabitatMapHints(const Price& price) {
    return WithPrice(this, price, "general.mainmission.showhints", "general.mainmission.showhints.withprice");
}

Text ILidManager::GetBuySkillConfirmationMessage(const Text& name, const Price& price) {
    return With(this, "skill.buy.confirmation.withprice", name, price);
}
Text ILidManager::GetUnlockHabitatConfirmation(const Text& name, const Price& price) {
    return With(this, "confirmation.habitat.unlock", name, price);
}
Text ILidManager::GetBuyStorageLevelConfirmation(int additionalSlots, const Price& price) {
    return With(this, "confirmation.storage.buylevel", additionalSlots, price);
}
Text ILidManager::GetBuyAquariumCapacityConfirmation(int additionalSlots, const Price& price, bool longVersion) {
    return With(this, longVersion ? "confirmation.aquarium.buyslots.long" : "confirmation.aquarium.buyslots", additionalSlots, price);
}
Text ILidManager::GetBuyNurseryCapacityConfirmation(int additionalSlots, const Price& price) {
    return With(this, "confirmation.nursery.buyslots", additionalSlots, price);
}
Text ILidManager::GetBuyDeepHabitatCapacityConfirmation(int additionalSlots, const Price& price) {
    return With(this, "confirmation.deephabitat.buyslots", additionalSlots, price);
}
Text ILidManager::GetBuyBreedLibraryCapacityConfirmation(int additionalSlots, const Price& price) {
    return With(this, "confirmation.breedlibrary.buyslots", additionalSlots, price);
}

Text ILidManager::GetAquariumRemoveConfirmationMessage(const std::string& givenName) { return With(this, "aquarium.remove.confirmation", givenName); }
Text ILidManager::GetHabitatRemoveConfirmationMessage(const std::string& givenName) { return With(this, "habitat.remove.confirmation", givenName); }
Text ILidManager::GetNurseryRemoveConfirmationMessage(const std::string& givenName) { return With(this, "nursery.remove.confirmation", givenName); }
Text ILidManager::GetXLibraryItemRemoveConfirmationMessage(const Text& fixedName) { return With(this, "xlibraryitem.remove.confirmation", fixedName); }

// Messages after an action

Text ILidManager::GetNurseryAddedMessage(int slots) { return With(this, "nursery.add.confirmation", slots); }
Text ILidManager::GetStorageUpgradedMessage(int slots) { return With(this, "storage.upgraded.confirmation", slots); }
Text ILidManager::GetAquariumRemovedMessage(const std::string& givenName) { return With(this, "aquarium.remove.success", givenName); }
Text ILidManager::GetHabitatRemovedMessage(const std::string& givenName) { return With(this, "habitat.remove.success", givenName); }
Text ILidManager::GetNurseryRemovedMessage(const std::string& givenName) { return With(this, "nursery.remove.success", givenName); }
Text ILidManager::GetEquipmentFilterUpgradedMessage(const std::string& name) { return With(this, "equipmentfilter.add.success", name); }
Text ILidManager::GetXlibraryItemRemovedMessage(const Text& fixedName) { return With(this, "xlibraryitem.remove.success", fixedName); }
Text ILidManager::GetDecorationRemovedMessage(const Text& fixedName) { return With(this, "deco.remove.success", fixedName); }
Text ILidManager::GetDecorationMovedMessage(const Text& fixedName) { return With(this, "deco.move.success", fixedName); }
Text ILidManager::GetCreatureAddedMessage(const Text& fixedName) { return With(this, "creature.add.success", fixedName); }
Text ILidManager::GetCreatureRemovedMessage(const std::string& givenName) { return With(this, "creature.remove.success", givenName); }
Text ILidManager::GetCreatureMovedMessage(const std::string& givenName) { return With(this, "creature.move.success", givenName); }
Text ILidManager::GetStorageItemDeliveredMessage(const std::string& givenOrFixedName) { return With(this, "storageitem.delivered.success", givenOrFixedName); }
Text ILidManager::GetCreatureGrownMessage(const std::string& givenName) { return With(this, "creature.instantgrow.success", givenName); }
Text ILidManager::GetCreatureRecoloredMessage(const std::string& givenName) { return With(this, "creature.recolor.success", givenName); }
Text ILidManager::GetCreatureResetRecolorMessage(const std::string& givenName) { return With(this, "creature.resetrecolor.success", givenName); }
Text ILidManager::GetCreaturePlacedStickerMessage(const std::string& givenName) { return With(this, "creature.sticker.success", givenName); }
Text ILidManager::GetCreatureResetStickersMessage(const std::string& givenName) { return With(this, "creature.resetstickers.success", givenName); }
Text ILidManager::GetCreatureBredMessage(const std::string& givenName) { return With(this, "creature.breed.success", givenName); }
Text ILidManager::GetAllDecorationsRemovedMessage(int count) { return With(this, "decos.remove.success", count); }
Text ILidManager::GetAllCreaturesRemovedMessage(int count) { return With(this, "creatures.remove.success", count); }
Text ILidManager::GetMoveCreaturesMessage(int count) { return With(this, "creatures.moved.success", count); }
Text ILidManager::GetNotMovedCreaturesMessage(int count) { return With(this, "creatures.moved.nosuccess", count); }
Text ILidManager::GetWaterChangedMessage(float secondsNeeded) {
    return With(this, "general.waterchange.message", GetLargestComponentFromSeconds(secondsNeeded, TimeUnitOptions::Long, ZeroOptions::Keep));
}
Text ILidManager::ScreenshotSaveSuccess(const std::string& fileName) { return With(this, "screenshot.success", fileName); }

// Error messages

Text ILidManager::GetErrorMessage(const Text& details) { return With(this, "error.message", details); }
Text ILidManager::GetErrorTransferringInvalidBackup(const std::string& errorCode) { return With(this, "error.backedupgames.invalid.transfer", errorCode); }
Text ILidManager::GetErrorDeletingCloudBackup(const std::string& errorCode, const std::string& details) {
    return With(this, "error.deletecloudbackup", errorCode, OrUnknown(*this, details));
}
Text ILidManager::GetErrorRetrievingCloudBackups(const std::string& errorCode, const std::string& details) {
    return With(this, "error.getcloudbackups", errorCode, OrUnknown(*this, details));
}
Text ILidManager::GetErrorNoMateFoundMessage(const Text& speciesName) { return With(this, "error.nomatefound.advanced", speciesName); }
Text ILidManager::GetCloudBackupIssues(const std::string& error) { return With(this, "general.cloudbackups.failure", error); }
Text ILidManager::GetErrorIAPFailed(const std::string& errorCode, const std::string& details) {
    return With(this, "error.iapfailed", errorCode, OrUnknown(*this, details));
}

// Counts

Text ILidManager::GetUnlockAndReceivePerDay(int amount) { return With(this, "general.unlockandreceive.perday", amount); }
Text ILidManager::GetAquariumCountCloudBackups(int amount) { return With(this, "general.cloudbackups.aquariumcount", amount); }
Text ILidManager::GetSaveNameCloudBackups(int sortingRank) { return With(this, "general.cloudbackups.gamename", sortingRank); }
Text ILidManager::GetAquariumUnits(int units, bool longVersion, bool forceSigns) {
    return With(this, longVersion ? "aquarium.units.long" : "aquarium.units.short", GetIntegerAsFormattingParameter(units, forceSigns));
}
Text ILidManager::GetAquariumUnitsMultiplier(int multiplier) { return With(this, "aquarium.units.multiplier", multiplier); }
Text ILidManager::GetNurserySlots(int slots) { return With(this, "nursery.size.info", slots); }
Text ILidManager::GetDeepHabitatSlots(int slots) { return With(this, "habitat.deep.size.info", slots); }
Text ILidManager::GetStorageSlots(int slots) { return With(this, "storage.size.info", slots); }
Text ILidManager::GetAOfB(int a, int b) { return With(this, "general.aofb", a, b); }
Text ILidManager::GetAOfB(const BigInt& a, const BigInt& b) { return With(this, "general.aofb", a, b); }
Text ILidManager::GetStickersPlaced(int a, int b) { return With(this, "creature.sticker.amountplaced", a, b); }
Text ILidManager::GetPlusXMore(int x) {
    return With(this, x >= 1 ? "general.plusxmore" : x >= -1 ? "general.plusxmore.fallback" : "general.plusxmore.fallback.norewards", x);
}
Text ILidManager::GetXTimes(int x) { return With(this, "general.xtimes", x); }
Text ILidManager::GetFreeTimeWarpsLeft(int left) { return With(this, "general.timewarp.freeleft", left); }
Text ILidManager::GetHourlyRewardWithHour(int amount) { return With(this, "general.hourlyrewardswithhour", amount); }

// Times, percentages, dates and names

Text ILidManager::GetHourlyRewardInactive(float maxSeconds) {
    return With(this, "general.hourlyrewards.inactive", GetLargestComponentFromSecondsAtMostHours(maxSeconds, TimeUnitOptions::Short, ZeroOptions::Keep));
}
Text ILidManager::GetDeliveryTime(float secondsNeeded) {
    return With(this, "storageitem.deliverytime", GetLargestComponentFromSecondsAtMostHours(secondsNeeded, TimeUnitOptions::Long, ZeroOptions::Keep));
}
Text ILidManager::GetIAPDiscountedRate(float discountFrom0To1) { return With(this, "iap.discounted.off", AsPercentage(this, discountFrom0To1)); }
Text ILidManager::GetOfflineEarningsRateInfo(float rateFrom0To1) { return With(this, "general.offlineearnings.rate", AsPercentage(this, rateFrom0To1)); }
Text ILidManager::GetOfflineEarningsTimeInfo(double seconds) {
    return With(this, "general.offlineearnings.time", AsTimeAway(this, seconds));
}
Text ILidManager::GetOfflineEarningsTimeInfoMax(double secondsMax) {
    return With(this, "general.offlineearnings.time.all", AsTimeAway(this, secondsMax));
}
Text ILidManager::GetLatestCloudBackup(const IUIContext& uiContext, DateTimeReplacement date) {
    return With(this, date == DateTimeReplacement() ? "general.cloudbackups.lastbackup.never" : "general.cloudbackups.lastbackup",
                date.ToShortDateTimeString(uiContext));
}
Text ILidManager::GetUnpublishedIn(DateTimeReplacement unpublicationDateUTC) {
    return With(this, "aquarium.unpublishedin", GetUnpublishedInInfo(unpublicationDateUTC));
}
std::string ILidManager::GetUnpublishedInInfo(DateTimeReplacement unpublicationDateUTC) {
    const double seconds = (unpublicationDateUTC - DateTimeReplacement::UTCNowCachedCanBeCheated()).TotalSeconds();
    return GetLargestComponentFromSeconds(std::max(static_cast<float>(seconds), 0.0f), TimeUnitOptions::Short, ZeroOptions::ReplaceByNow);
}
Text ILidManager::GetShareLinkLong(bool alreadyPublished) {
    return GetLocalizedString(alreadyPublished ? "aquarium.sharecode.long" : "aquarium.sharecode.long.unpublished");
}
Text ILidManager::GetAquariumCode(const std::string& code) { return With(this, "aquarium.code", code); }
Text ILidManager::GetGameVersion(const std::string& versionCode) { return With(this, "general.gameversion", versionCode); }

Text ILidManager::GetIAPMonetaryValueRequiredMessage(Currencies currency) {
    switch (currency) {
    case Currencies::Coin: return GetLocalizedString("iap.purchasecoinsrequired.message");
    case Currencies::Diamond: return GetLocalizedString("iap.purchasediamondsrequired.message");
    case Currencies::SkillPoint: return GetLocalizedString("iap.purchaseskillpointsrequired.message");
    case Currencies::LevelInternalOnly: return GetLocalizedString("iap.purchasehigherlevelrequired.message");
    default: return DirectString::Empty();
    }
}
Text ILidManager::GetIAPMonetaryValueMessage(Currencies currency) {
    switch (currency) {
    case Currencies::Coin: return GetLocalizedString("iap.purchasecoins.message");
    case Currencies::Diamond: return GetLocalizedString("iap.purchasediamonds.message");
    case Currencies::SkillPoint: return GetLocalizedString("iap.purchaseskillpoints.message");
    case Currencies::LevelInternalOnly: return GetLocalizedString("iap.purchasehigherlevel.message");
    default: return DirectString::Empty();
    }
}

Text ILidManager::GetSupportCasePrefilledMessage(const std::string& internalPart) {
    return With(this, "general.supportcase.open.email.combined", SupportCasePrefilledMessage(), internalPart);
}
Text ILidManager::GetGameInfo(const IUIContext& uiContext, std::string_view lid, DateTimeReplacement started,
                              DateTimeReplacement lastPlayed, int tanks, int level, const BigInt& diamonds) {
    return With(this, lid, lastPlayed.ToShortDateString(uiContext), started.ToShortDateString(uiContext), level, tanks, diamonds);
}

// Main missions

Text ILidManager::GetMissionAquascapeContinue(const Text& time) { return With(this, "general.mainmission.aquascape.continue", time); }
Text ILidManager::GetMissionCatchDescription(int count, const Text& creatureName) {
    return With(this, "general.mainmission.catch.description", count, creatureName);
}
Text ILidManager::GetMissionCatchFishContinue(const Text& time) { return With(this, "general.mainmission.catch.continue", time); }
Text ILidManager::GetMissionCleanDescription(int count) { return With(this, "general.mainmission.clean.description", count); }
Text ILidManager::GetMissionTakePictureDescription(const Text& creatureName) { return With(this, "general.mainmission.takepicture.description", creatureName); }
Text ILidManager::GetMissionTakePictureContinueTime(const Text& time) { return With(this, "general.mainmission.takepicture.continue.time", time); }
Text ILidManager::GetMissionTakePictureContinueSlots(const Text& shots) { return With(this, "general.mainmission.takepicture.continue.slots", shots); }
Text ILidManager::GetMissionEatSuccess(uint32_t stage) { return With(this, "general.mainmission.eatfish.success.completed", AsInt(stage)); }
Text ILidManager::GetMissionEatGetReadyStage(uint32_t stage) { return With(this, "general.mainmission.eatfish.getready.stage", AsInt(stage)); }

// clang-format on

} // namespace kt7
