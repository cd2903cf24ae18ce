#include "contracts/skills/SkillTypes.h"
#include "game/texts/LidManager.h"

// What skills are called and how they are described.
namespace kt7 {

using Text = ILidManager::Text;

namespace {

struct Texts {
    std::string_view Name, Description, FinishedDescription;
};

// By the value of the type.
// clang-format off
constexpr Texts texts[] = {
    /* None */
    {"general.unknown", "general.unknown",
     "general.unknown"},
    /* AquaristMoreTanks */
    {"general.unknown", "general.unknown",
     "general.unknown"},
    /* AquaristLargerTanks */
    {"skill.aquaristlargertanks.name", "skill.aquaristlargertanks.description",
     "skill.aquaristlargertanks.description.finished"},
    /* AquaristMoreNurseries */
    {"general.unknown", "general.unknown",
     "general.unknown"},
    /* UnusedAquaristLargerNurseries */
    {"general.unknown", "general.unknown",
     "general.unknown"},
    /* ScientistGrowthBoost */
    {"skill.scientistreducegrowtime.name", "skill.scientistreducegrowtime.description",
     "skill.scientistreducegrowtime.description.finished"},
    /* ScientistBreedBoost */
    {"skill.scientistreducebreedinterval.name", "skill.scientistreducebreedinterval.description",
     "skill.scientistreducebreedinterval.description.finished"},
    /* UnusedRobustFish */
    {"general.unknown", "skill.aquaristrobustfish.description",
     "skill.aquaristrobustfish.description.finished"},
    /* ScientistStickerUpgrade */
    {"skill.scientistplacestickersoncreaturesmorestickers.name", "skill.scientistplacestickersoncreaturesmorestickers.description",
     "skill.scientistplacestickersoncreaturesmorestickers.description.finished"},
    /* ScientistRecolorUpgrade */
    {"skill.scientistrecolorcreaturesmorecolors.name", "skill.scientistrecolorcreaturesmorecolors.description",
     "skill.scientistrecolorcreaturesmorecolors.description.finished"},
    /* ScientistXLibraryUpgrade */
    {"general.unknown", "general.unknown",
     "general.unknown"},
    /* UnusedScientistStorageUpgrade */
    {"general.unknown", "skill.scientistmorestorageslots.description",
     "skill.scientistmorestorageslots.description.finished"},
    /* AquaristBackgroundPaint */
    {"skill.aquaristbackgroundpaint.name", "skill.aquaristbackgroundpaint.description",
     "skill.aquaristbackgroundpaint.description.finished"},
    /* FeatureXBreedFreshwater */
    {"skill.featurexbreedfreshwater.name", "skill.featurexbreedfreshwater.description",
     "skill.featurexbreedfreshwater.description.finished"},
    /* FeatureXBreedSaltwater */
    {"skill.featurexbreedsaltwater.name", "skill.featurexbreedsaltwater.description",
     "skill.sfeaturexbreedsaltwater.description.finished"},
    /* ScientistBrackishXBreed */
    {"skill.scientistxbreeddifferentwater.name", "skill.scientistxbreeddifferentwater.description",
     "skill.scientistxbreeddifferentwater.description.finished"},
    /* DiverTurboDive */
    {"skill.diverfasterswim.name", "skill.diverfasterswim.description",
     "skill.diverfasterswim.description.finished"},
    /* DiverSharkRising */
    {"skill.divermorecreaturesindeephabitat.name", "skill.divermorecreaturesindeephabitat.description",
     "skill.divermorecreaturesindeephabitat.description.finished"},
    /* DiverMoreDeepHabitats */
    {"general.unknown", "general.unknown",
     "general.unknown"},
    /* AquaristWallpaper */
    {"skill.aquaristwallpaper.name", "skill.aquaristwallpaper.description",
     "skill.aquaristwallpaper.description.finished"},
    /* DiverExpressDelivery */
    {"skill.diverreducepostaldeliverytime.name", "skill.diverreducepostaldeliverytime.description",
     "skill.diverreducepostaldeliverytime.description.finished"},
    /* InvestorSilentTimeBoost */
    {"skill.investormoreearningtimeinbackground.name", "skill.investormoreearningtimeinbackground.description",
     "skill.investormoreearningtimeinbackground.description.finished"},
    /* InvestorSilentProfitBoost */
    {"skill.investormoreearningpercentinbackground.name", "skill.investormoreearningpercentinbackground.description",
     "skill.investormoreearningpercentinbackground.description.finished"},
    /* InvestorProfitBoost */
    {"skill.investorbettersalesprice.name", "skill.investorbettersalesprice.description",
     "skill.investorbettersalesprice.description.finished"},
    /* InvestorGamePointBoost */
    {"skill.investormoregamepoints.name", "skill.investormoregamepoints.description",
     "skill.investormoregamepoints.description.finished"},
    /* InvestorBreedDiscount */
    {"skill.investorbetterbreedprice.name", "skill.investorbetterbreedprice.description",
     "skill.investorbetterbreedprice.description.finished"},
    /* UnusedBetterInstantGrowPrice */
    {"general.unknown", "skill.investorbetterinstantgrowprice.description",
     "skill.investorbetterinstantgrowprice.description.finished"},
    /* UnusedBetterRecolorPrice */
    {"general.unknown", "skill.investorbetterrecolorprice.description",
     "skill.investorbetterrecolorprice.description.finished"},
    /* UnusedBetterPlaceStickerPrice */
    {"general.unknown", "skill.investorbetterplacestickerprice.description",
     "skill.investorbetterplacestickerprice.description.finished"},
    /* FeatureLights */
    {"skill.featurelights.name", "skill.featurelights.description",
     "skill.featurelights.description.finished"},
    /* FeatureScattered */
    {"skill.featurescattered.name", "skill.featurescattered.description",
     "skill.featurescattered.description.finished"},
    /* FeaturePlaceStickersOnCreatures */
    {"skill.featureplacestickersoncreatures.name", "skill.featureplacestickersoncreatures.description",
     "skill.featureplacestickersoncreatures.description.finished"},
    /* FeatureRecolorCreatures */
    {"skill.featurerecolorcreatures.name", "skill.featurerecolorcreatures.description",
     "skill.featurerecolorcreatures.description.finished"},
    /* FeatureSaltwater */
    {"skill.featuresaltwater.name", "skill.featuresaltwater.description",
     "skill.featuresaltwater.description.finished"},
    /* AquaristPartyLighting */
    {"skill.aquaristpartylighting.name", "skill.aquaristpartylighting.description",
     "skill.aquaristpartylighting.description.finished"},
    /* InvestorHybridDiscount */
    {"skill.investorbetterxbreedprice.name", "skill.investorbetterxbreedprice.description",
     "skill.investorbetterxbreedprice.description.finished"},
    /* InvestorPassiveIncome */
    {"skill.investormorepassiveincome.name", "skill.investormorepassiveincome.description",
     "skill.investormorepassiveincome.description.finished"},
    /* InvestorPassiveGamePoints */
    {"skill.investormorepassivegamepoints.name", "skill.investormorepassivegamepoints.description",
     "skill.investormorepassivegamepoints.description.finished"},
    /* AquaristMoreDeco */
    {"skill.aquaristmoredeco.name", "skill.aquaristmoredeco.description",
     "skill.aquaristmoredeco.description.finished"},
    /* AquaristBetterFood */
    {"skill.aquaristbetterfood.name", "skill.aquaristbetterfood.description",
     "skill.aquaristbetterfood.description.finished"},
    /* FeatureDeepHabitats */
    {"skill.featuredeephabitats.name", "skill.featuredeephabitats.description",
     "skill.featuredeephabitats.description.finished"},
    /* FeatureShallowHabitats */
    {"skill.featureshallowhabitats.name", "skill.featureshallowhabitats.description",
     "skill.featureshallowhabitats.description.finished"},
    /* FeatureXBreedAtAll */
    {"skill.featurexbreedatall.name", "skill.featurexbreedatall.description",
     "skill.featurexbreedatall.description.finished"},
    /* FeatureDiscoveries */
    {"skill.featurediscoveries.name", "skill.featurediscoveries.description",
     "skill.featurediscoveries.description.finished"},
    /* FeatureJellywater */
    {"skill.featurejellywater.name", "skill.featurejellywater.description",
     "skill.featurejellywater.description.finished"},
    /* AquaristLargerTanksRound */
    {"skill.aquaristlargertanksround.name", "skill.aquaristlargertanksround.description",
     "skill.aquaristlargertanksround.description.finished"},
    /* AquaristGravelPaint */
    {"skill.aquaristgravelpaint.name", "skill.aquaristgravelpaint.description",
     "skill.aquaristgravelpaint.description.finished"},
    /* FeaturePassiveGamePoints */
    {"general.unknown", "general.unknown",
     "general.unknown"},
};
// clang-format on
constexpr Texts unknown = {"general.unknown", "general.unknown", "general.unknown"};

const Texts& TextsOf(ILogicSkillTypes type) {
    const auto value = static_cast<size_t>(type);
    return value < std::size(texts) ? texts[value] : unknown;
}

} // namespace

Text LidManager::GetSkillName(ILogicSkillTypes skillType) { return GetLocalizedString(TextsOf(skillType).Name); }

Text LidManager::GetSkillDescription(ILogicSkillTypes skillType, Text parameter1, Text parameter2, bool finished) {
    const Texts& skill = TextsOf(skillType);
    return GetLocalizedString(finished ? skill.FinishedDescription : skill.Description,
                              {GetIStringAsFormattingParameter(std::move(parameter1)),
                               GetIStringAsFormattingParameter(std::move(parameter2))});
}

Text LidManager::GetSkillGroupName(ILogicSkillGroupGroups group) {
    switch (group) {
    case ILogicSkillGroupGroups::Aquarist: return GetLocalizedString("skillgroup.aquarist.name");
    case ILogicSkillGroupGroups::Scientist: return GetLocalizedString("skillgroup.scientist.name");
    case ILogicSkillGroupGroups::Diver: return GetLocalizedString("skillgroup.diver.name");
    case ILogicSkillGroupGroups::Investor: return GetLocalizedString("skillgroup.investor.name");
    case ILogicSkillGroupGroups::Features: return GetLocalizedString("skillgroup.features.name");
    default: return Unknown();
    }
}

Text LidManager::GetSkillBoughtMessage(ILogicSkillTypes skillType) {
    switch (skillType) {
    case ILogicSkillTypes::AquaristMoreTanks:
    case ILogicSkillTypes::AquaristMoreNurseries:
    case ILogicSkillTypes::ScientistXLibraryUpgrade:
    case ILogicSkillTypes::DiverMoreDeepHabitats: return DirectString::Empty();
    default: return GetLocalizedString("skill.add.success", {GetIStringAsFormattingParameter(GetSkillName(skillType))});
    }
}

} // namespace kt7
