#include "contracts/water/EquipmentFilterLevels.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

#include <limits>
#include <string_view>

namespace kt7::EquipmentFilterLevelLevelExtensions {

namespace {

struct Rules {
    Levels Next, Previous;
    NamedText Name;
    IGfxGameThumbnails Thumbnail;
    float Multiplier;
    int IncreaseRound, Increase;
};

// clang-format off
constexpr platform::EnumTable<Levels, Rules> table({
    {Levels::None,           {Levels::Sponge_1,       Levels::None,           &ILidManager::EquipmentFilterLevel0, IGfxGameThumbnails::EquipmentFilter_1_Sponge,       1,          0, 0}},
    {Levels::Sponge_1,       {Levels::ActiveCarbon_2, Levels::None,           &ILidManager::EquipmentFilterLevel1, IGfxGameThumbnails::EquipmentFilter_1_Sponge,       8.0f / 7,   5, 1}},
    {Levels::ActiveCarbon_2, {Levels::BioCeramic_3,   Levels::Sponge_1,       &ILidManager::EquipmentFilterLevel2, IGfxGameThumbnails::EquipmentFilter_2_ActiveCarbon, 4.0f / 3,  10, 2}},
    {Levels::BioCeramic_3,   {Levels::BioBalls_4,     Levels::ActiveCarbon_2, &ILidManager::EquipmentFilterLevel3, IGfxGameThumbnails::EquipmentFilter_3_BioCeramic,   1.6f,      15, 3}},
    {Levels::BioBalls_4,     {Levels::None,           Levels::BioCeramic_3,   &ILidManager::EquipmentFilterLevel4, IGfxGameThumbnails::EquipmentFilter_4_BioBalls,     2,         20, 4}},
});
// clang-format on
constexpr Rules other = {Levels::None, Levels::None, table[Levels::None].Name, table[Levels::None].Thumbnail, 1, 0, 0};

const Rules& RulesOf(Levels level) { return table.Or(level, other); }

} // namespace

Levels GetNextLevelIfExists(Levels level) { return RulesOf(level).Next; }
Levels GetPreviousLevelIfExists(Levels level) { return RulesOf(level).Previous; }
bool CanUpgradeTo(Levels level, Levels other) { return other != Levels::None && GetNextLevelIfExists(level) == other; }
bool Contains(Levels level, Levels other) {
    return platform::IsDefined(level) && other >= Levels::None && other <= level;
}
std::shared_ptr<const IString> GetName(Levels level, const IUIContext& uiContext) {
    return TextOf(RulesOf(level).Name, uiContext);
}
IGfxGameThumbnails GetThumbnail(Levels level) { return RulesOf(level).Thumbnail; }
int GetGameLevelNeeded(Levels level) { return platform::IsDefined(level) ? 0 : std::numeric_limits<int>::max(); }
float GetMultiplierBaseUnitsAquarium(Levels level) { return RulesOf(level).Multiplier; }
int GetMinBaseUnitsIncreaseAquarium(Levels level, ILogicAquariumPrototypeAquariumTypes aquariumType) {
    return AquariumTypeExtensions::IsRound(aquariumType) ? RulesOf(level).IncreaseRound : RulesOf(level).Increase;
}

} // namespace kt7::EquipmentFilterLevelLevelExtensions
