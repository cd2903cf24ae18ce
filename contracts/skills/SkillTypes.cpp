#include "contracts/skills/SkillTypes.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/enums/IconTypesV2.h"

#include <algorithm>
#include <limits>

namespace kt7 {

namespace {

using Types = ILogicSkillTypes;
using Groups = ILogicSkillGroupGroups;
using Icons = IconTypesV2;

constexpr int Never = std::numeric_limits<int>::max();

constexpr Types none[] = {Types::None};
constexpr Types lighting[] = {Types::FeatureLights};
constexpr Types jelly[] = {Types::FeatureJellywater};
constexpr Types deepHabitats[] = {Types::FeatureDeepHabitats, Types::FeatureSaltwater};
constexpr Types shallowHabitats[] = {Types::FeatureShallowHabitats};
constexpr Types xBreedAtAll[] = {Types::FeatureXBreedAtAll};
constexpr Types passiveGamePoints[] = {Types::FeaturePassiveGamePoints};
constexpr Types stickers[] = {Types::FeaturePlaceStickersOnCreatures};
constexpr Types recolor[] = {Types::FeatureRecolorCreatures};
constexpr Types saltwater[] = {Types::FeatureSaltwater};
constexpr Types xBreedSaltAndFresh[] = {Types::FeatureXBreedFreshwater, Types::FeatureXBreedSaltwater};

struct Row {
    Groups Group;
    std::span<const Types> DependsOn;
    int Level; // the type's own
    int SortingRank;
    Icons Icon;
};

constexpr int xBreedFreshwaterLevel = 4, xBreedSaltwaterLevel = 4, jellywaterLevel = 30;

// By value.
// clang-format off
constexpr Row rows[] = {
    /* None */                            {Groups::None,      none,               1,     0,   Icons::None},
    /* AquaristMoreTanks */               {Groups::None,      none,               1,     10,  Icons::None},
    /* AquaristLargerTanks */             {Groups::Aquarist,  none,               1,     20,  Icons::SkillAquaristLargerTanks},
    /* AquaristMoreNurseries */           {Groups::None,      none,               1,     30,  Icons::None},
    /* UnusedAquaristLargerNurseries */   {Groups::None,      none,               Never, 40,  Icons::None},
    /* ScientistGrowthBoost */            {Groups::Scientist, none,               1,     50,  Icons::SkillScientistGrowthBoost},
    /* ScientistBreedBoost */             {Groups::Scientist, none,               1,     60,  Icons::SkillScientistBreedBoost},
    /* UnusedRobustFish */                {Groups::None,      none,               1,     70,  Icons::None},
    /* ScientistStickerUpgrade */         {Groups::Scientist, stickers,           1,     80,  Icons::SkillScientistStickerUpgrade},
    /* ScientistRecolorUpgrade */         {Groups::Scientist, recolor,            1,     90,  Icons::SkillScientistRecolorUpgrade},
    /* ScientistXLibraryUpgrade */        {Groups::None,      xBreedAtAll,        1,     100, Icons::None},
    /* UnusedScientistStorageUpgrade */   {Groups::None,      none,               1,     110, Icons::None},
    /* AquaristBackgroundPaint */         {Groups::Aquarist,  none,               1,     120, Icons::SkillAquaristBackgroundPaint},
    /* FeatureXBreedFreshwater */         {Groups::Features,  none,               xBreedFreshwaterLevel, 130, Icons::None},
    /* FeatureXBreedSaltwater */          {Groups::Features,  saltwater,          xBreedSaltwaterLevel,  140, Icons::None},
    /* ScientistBrackishXBreed */         {Groups::Scientist, xBreedSaltAndFresh, 1,     150, Icons::SkillScientistBrackishXBreed},
    /* DiverTurboDive */                  {Groups::Diver,     shallowHabitats,    1,     160, Icons::SkillDiverTurboDive},
    /* DiverSharkRising */                {Groups::Diver,     deepHabitats,       1,     170, Icons::SkillDiverSharkRising},
    /* DiverMoreDeepHabitats */           {Groups::None,      deepHabitats,       1,     180, Icons::None},
    /* AquaristWallpaper */               {Groups::Aquarist,  none,               1,     190, Icons::SkillAquaristWallpaper},
    /* DiverExpressDelivery */            {Groups::Diver,     shallowHabitats,    1,     200, Icons::SkillDiverExpressDelivery},
    /* InvestorSilentTimeBoost */         {Groups::Investor,  none,               1,     210, Icons::SkillInvestorSilentTimeBoost},
    /* InvestorSilentProfitBoost */       {Groups::Investor,  none,               1,     220, Icons::SkillInvestorSilentProfitBoost},
    /* InvestorProfitBoost */             {Groups::Investor,  none,               1,     230, Icons::SkillInvestorProfitBoost},
    /* InvestorGamePointBoost */          {Groups::Investor,  none,               1,     240, Icons::SkillInvestorGamePointBoost},
    /* InvestorBreedDiscount */           {Groups::Investor,  none,               1,     250, Icons::SkillInvestorBreedDiscount},
    /* UnusedBetterInstantGrowPrice */    {Groups::None,      none,               1,     260, Icons::None},
    /* UnusedBetterRecolorPrice */        {Groups::None,      none,               1,     270, Icons::None},
    /* UnusedBetterPlaceStickerPrice */   {Groups::None,      none,               1,     280, Icons::None},
    /* FeatureLights */                   {Groups::Features,  none,               7,     290, Icons::None},
    /* FeatureScattered */                {Groups::Features,  none,               5,     300, Icons::None},
    /* FeaturePlaceStickersOnCreatures */ {Groups::Features,  none,               5,     310, Icons::None},
    /* FeatureRecolorCreatures */         {Groups::Features,  none,               6,     320, Icons::None},
    /* FeatureSaltwater */                {Groups::Features,  none,               4,     330, Icons::None},
    /* AquaristPartyLighting */           {Groups::Aquarist,  lighting,           1,     340, Icons::SkillAquaristPartyLighting},
    /* InvestorHybridDiscount */          {Groups::Investor,  xBreedAtAll,        1,     350, Icons::SkillInvestorHybridDiscount},
    /* InvestorPassiveIncome */           {Groups::Investor,  none,               1,     221, Icons::SkillInvestorPassiveIncome},
    /* InvestorPassiveGamePoints */       {Groups::Investor,  passiveGamePoints,  1,     222, Icons::SkillInvestorPassiveXP},
    /* AquaristMoreDeco */                {Groups::Aquarist,  none,               1,     380, Icons::SkillAquaristMoreDeco},
    /* AquaristBetterFood */              {Groups::Aquarist,  none,               1,     390, Icons::SkillAquaristBetterFood},
    /* FeatureDeepHabitats */             {Groups::Features,  none,               Never, 400, Icons::None},
    /* FeatureShallowHabitats */          {Groups::Features,  none,               Never, 410, Icons::None},
    /* FeatureXBreedAtAll */              {Groups::Features,  none,               std::min(xBreedFreshwaterLevel, xBreedSaltwaterLevel), 420, Icons::None},
    /* FeatureDiscoveries */              {Groups::Features,  none,               Never, 430, Icons::None},
    /* FeatureJellywater */               {Groups::Features,  none,               jellywaterLevel, 332, Icons::None},
    /* AquaristLargerTanksRound */        {Groups::Aquarist,  jelly,              jellywaterLevel, 25,  Icons::SkillAquaristLargerTanksRound},
    /* AquaristGravelPaint */             {Groups::Aquarist,  none,               1,     125, Icons::SkillAquaristGravelPaint},
    /* FeaturePassiveGamePoints */        {Groups::Features,  none,               10,    440, Icons::None},
};
// clang-format on
constexpr Row unknown = {Groups::None, none, Never, Never, Icons::None};

const Row& RowOf(Types type) {
    const auto value = static_cast<size_t>(type);
    return value < std::size(rows) ? rows[value] : unknown;
}

} // namespace

Groups SkillTypeExtensions::GetGroup(Types type) { return RowOf(type).Group; }
std::span<const Types> SkillTypeExtensions::GetSkillFeatureBeingDependedOn(Types type) { return RowOf(type).DependsOn; }
int SkillTypeExtensions::GetDefaultSortingRank(Types type) { return RowOf(type).SortingRank; }
int SkillTypeExtensions::GetGameLevelRequiredNotIndirect(Types type) { return RowOf(type).Level; }

std::shared_ptr<I2DThumbnailInfo> SkillTypeExtensions::GetThumbnail(Types type, const IUIContext& uiContext) {
    return InternalTwoDThumbnailInfoImpl::WithIconTypeV2(RowOf(type).Icon, uiContext);
}

} // namespace kt7
