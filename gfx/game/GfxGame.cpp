/*
 * Links the game's logic to its graphics: it creates the graphical twins of items and containers,
 * supplies thumbnails and rates, and starts, pauses and stops the scene. Shared objects are
 * reached through the catalogue's GfxParameters, where the game registers itself while it exists,
 * so the catalogue must outlive it. GetGfxData saves the id counter, which the constructor reads
 * back. Two nested listeners keep the pictures of aquariums and crossbreeds in step with the
 * logic's lists.
 */
#include "gfx/game/GfxGame.h"

#include "contracts/containers/ILogicAquarium.h"
#include "contracts/creatures/ILogicCreature.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxCreature.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/callbacks/Guard.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "game/balance/Prices.h"
#include "game/balance/ZRConstants.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/containers/GfxHabitat.h"
#include "gfx/containers/GfxMiniGameContainer.h"
#include "gfx/containers/GfxNursery.h"
#include "gfx/containers/GfxStorage.h"
#include "gfx/game/FixedPictures.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/IItemSide.h"
#include "gfx/items/ShownItems.h"
#include "gfx/pictures/IPictures.h"
#include "platform/drawing/Device.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <cmath>
#include <fmt/core.h>

namespace kt7 {
namespace {

// Written in front of the counter. The constructor reads this number but ignores it, so a new
// layout needs a new number and a constructor that tells them apart.
constexpr uint16_t GameVersion = 1;

// Start for the ids of a game whose saved counter is damaged. It is random, so that a new creature hardly gets an old
// id and with it another creature's picture.
uint64_t RandomUId() {
    platform::Random& chance = platform::World::Now().Chance();
    const auto high = static_cast<uint64_t>(chance.NonNegative());
    const auto low = static_cast<uint64_t>(chance.NonNegative());
    // The shift leaves the lower 31 bits to the second number: high 1 and low 5 give 2147483648 +
    // 5 = 2147483653.
    return high << 31 | low;
}

} // namespace

GfxGame::GfxGame(GfxGamePrototype& catalogue, ILogicGame& logicGame, std::span<const uint8_t> data)
    : catalogue_(catalogue), logicGame_(logicGame) {
    // Comes first, so that code called further down already finds the game in the parameters.
    Parameters().SetGame(this, &logicGame);
    // Empty data means that nothing was saved yet: this counts as success, and the counter keeps
    // its initial value.
    const bool read = data.empty() || ReadTwinBytes(data, [this](ValueReader& reader) {
                          reader.ReadUShortOrThrow(); // there has been only one version
                          currentUId_ = reader.ReadULongOrThrow();
                      });
    // Replaces the counter even if part of the data was read before the failure.
    if (!read) currentUId_ = RandomUId();
    // Guarded, because an exception that left the constructor would skip the destructor, and the
    // parameters would go on pointing to a game that doesn't exist.
    Guarded("options of the scene", [this] { Parameters().ConnectionToGfx().ApplyOptions(); });
}

GfxGame::~GfxGame() {
    // Play ends while the game is still registered, since EndPlaying gets the same parameters. It
    // may have run already in StopPlayingGame and so must cope with a second call.
    Parameters().ConnectionToGfx().EndPlaying(Parameters());
    Parameters().SetGame(nullptr, nullptr);
}

GfxParameters& GfxGame::Parameters() const { return catalogue_.GfxParameters(); }
IGfxGamePrototype& GfxGame::Prototype() { return catalogue_; }

const std::array<platform::Color32, 6>& GfxGame::GetRecolorColors() {
    // Static, because the caller gets a reference that must stay valid after the return.
    static constexpr std::array<platform::Color32, 6> colors{{{255, 0, 0, 255},
                                                              {0, 255, 0, 255},
                                                              {0, 0, 255, 255},
                                                              {255, 255, 0, 255},
                                                              {255, 0, 255, 255},
                                                              {0, 255, 255, 255}}};
    return colors;
}

Bytes GfxGame::GetGfxData() {
    // The order and widths must match the constructor's reads: first the 16-bit version, then the
    // 64-bit counter.
    return WriteTwinBytes([this](ValueWriter& writer) {
        writer.WriteUShortOrThrow(GameVersion);
        writer.WriteULongOrThrow(currentUId_);
    });
}

std::string GfxGame::SupportInformation() {
    const platform::DeviceAbilities& device = platform::Device::Abilities();
    // Spells the values with a capital, unlike fmt, which prints a bool as true or false. A device
    // with ETC2 alone gives "RTF565:False TF565:False ASTC:False ETC2:True".
    const auto text = [](bool can) { return can ? "True" : "False"; };
    return fmt::format("RTF565:{} TF565:{} ASTC:{} ETC2:{}", text(device.Rgb565Target), text(device.Rgb565Texture),
                       text(device.Astc4x4), text(device.Etc2));
}

// The twins of items come from the factory behind Items(), which gets the saved bytes unread; the
// twins of containers are constructed directly further down.
std::unique_ptr<IGfxBackground> GfxGame::CreateNewBackground(ILogicBackground& logicBackground,
                                                             std::span<const uint8_t> gfxData,
                                                             std::span<const uint8_t> gfxVariantData) {
    return Parameters().Items().CreateBackground(Parameters(), logicBackground, gfxData, gfxVariantData);
}
std::unique_ptr<IGfxLight> GfxGame::CreateNewLight(ILogicLight& logicLight, std::span<const uint8_t> gfxData) {
    return Parameters().Items().CreateLight(Parameters(), logicLight, gfxData);
}
std::unique_ptr<IGfxScattered> GfxGame::CreateNewScattered(ILogicScattered& logicScattered,
                                                           std::span<const uint8_t> gfxData) {
    return Parameters().Items().CreateScattered(Parameters(), logicScattered, gfxData);
}
std::unique_ptr<IGfxCreature> GfxGame::CreateNewCreature(ILogicCreature& logicCreature,
                                                         std::span<const uint8_t> gfxData,
                                                         std::span<const uint8_t> gfxPersonalizationData) {
    return Parameters().Items().CreateCreature(Parameters(), logicCreature, gfxData, gfxPersonalizationData);
}
std::unique_ptr<IGfxDecoration> GfxGame::CreateNewDecoration(ILogicDecoration& logicDecoration,
                                                             std::span<const uint8_t> gfxData,
                                                             std::span<const uint8_t> gfxVariantData) {
    return Parameters().Items().CreateDecoration(Parameters(), logicDecoration, gfxData, gfxVariantData);
}
std::unique_ptr<IGfxGravel> GfxGame::CreateNewGravel(ILogicGravel& logicGravel, std::span<const uint8_t> gfxData) {
    return Parameters().Items().CreateGravel(Parameters(), logicGravel, gfxData);
}

std::unique_ptr<IGfxAquarium> GfxGame::CreateNewAquarium(ILogicAquarium& logicAquarium,
                                                         std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxAquarium>(Parameters(), logicAquarium, gfxData);
}
// The storage's twin needs neither its logic object nor saved bytes. Those of the mini game and
// the nursery ignore the bytes as well, but get their logic object.
std::unique_ptr<IGfxStorage> GfxGame::CreateNewStorage(ILogicStorage&, std::span<const uint8_t>) {
    return std::make_unique<GfxStorage>(Parameters());
}
std::unique_ptr<IGfxHabitat> GfxGame::CreateNewHabitat(ILogicHabitat& logicHabitat, std::span<const uint8_t> gfxData) {
    return std::make_unique<GfxHabitat>(Parameters(), logicHabitat, gfxData);
}
std::unique_ptr<IGfxMiniGameContainer> GfxGame::CreateNewMiniGameContainer(ILogicMiniGameContainer& logicMinigame,
                                                                           std::span<const uint8_t>) {
    return std::make_unique<GfxMiniGameContainer>(Parameters(), logicMinigame);
}
std::unique_ptr<IGfxNursery> GfxGame::CreateNewNursery(ILogicNursery& logicNursery, std::span<const uint8_t>) {
    return std::make_unique<GfxNursery>(Parameters(), logicNursery);
}

std::shared_ptr<I2DThumbnailInfo> GfxGame::Get2DThumbnailInfo(IGfxGameThumbnails thumbnail,
                                                              Get2DThumbnailInfoUseCases) {
    // An undefined value has no name to search for and mustn't get an entry in `thumbnails_`.
    if (!platform::IsDefined(thumbnail)) return nullptr;
    std::shared_ptr<I2DThumbnailInfo>& info = thumbnails_[thumbnail];
    // All callers share one thumbnail, so its picture is loaded once. If there is no such picture,
    // the entry stays null and the next call searches again.
    if (!info) info = FixedPictureInfo(platform::EnumName(thumbnail));
    return info;
}

void GfxGame::ClearThumbnails() { Parameters().Pictures().DeleteAll(Parameters()); }

float GfxGame::GetMultiplierGamePoints(int32_t currentLevel) {
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    // The multiplier depends on the highest level, which the item library knows; without the
    // library, points stay unchanged.
    return items ? ZRConstants::GetMultiplierGamePoints(currentLevel, items->CurrentMaxLevel()) : 1.0f;
}

float GfxGame::GetMultiplierBubbles(int32_t currentLevel) { return ZRConstants::GetMultiplierBubbles(currentLevel); }

int32_t GfxGame::FactorSkillPointsToDiamonds() { return Prices::DiamondsPerSkillPoint; }
int32_t GfxGame::FactorDiamondsToCoins() { return Prices::CoinsPerDiamond; }
// The rate is in bubbles per diamond, so an amount of bubbles is divided by it, whereas the two
// rates above are multiplied.
int32_t GfxGame::DivisorBubblesToDiamonds() { return Prices::BubblesPerDiamond; }

SimpleMonetaryValueStructBased GfxGame::DailyReward() { return ZRConstants::DailyReward(logicGame_.GameEvolution()); }

void GfxGame::PlayGame() {
    // Playing begins even without a connection to the logic; only the listener for hidden screens
    // is then left out.
    Parameters().ConnectionToGfx().BeginPlaying(Parameters());
    IConnectionFromGfx* const logic = Parameters().ConnectionFromGfx();
    if (!logic) return;
    const Action<> refresh = Bind<&GfxGame::RefreshPause>(this);
    // Removes the listener of an earlier call first, so that repeated calls leave just one. This
    // works because Bind gives an equal action for the same method and object.
    logic->UI().WindowsHideEntireScreen().Unlisten(refresh);
    logic->UI().WindowsHideEntireScreen().Listen(refresh, false);
}

void GfxGame::StopPlayingGame() {
    Parameters().ConnectionToGfx().EndPlaying(Parameters());
    if (IConnectionFromGfx* const logic = Parameters().ConnectionFromGfx())
        logic->UI().WindowsHideEntireScreen().Unlisten(Bind<&GfxGame::RefreshPause>(this));
}

void GfxGame::RefreshPause() {
    // Needs the connection to the logic, so it mustn't be called before that exists.
    IConnectionFromGfxIUI& ui = Parameters().ConnectionFromGfx()->UI();
    IGfxScene& scene = Parameters().Scene();
    const Shoalcore::IAquarium* const tank = scene.Current();
    const bool isHabitat = tank && tank->Kind() == Shoalcore::AquariumKind::Habitat;
    // A fully hidden screen pauses any scene, even without a tank. Editing creatures pauses the
    // tank, and a habitat also stops for windows that hide just a part: a window over half the
    // screen pauses a dive, but not an aquarium in its normal mode. The result follows from the
    // present state alone, so it must be computed again after each change of tank, mode or
    // windows.
    const bool paused = ui.WindowsHideEntireScreen().Get() ||
                        (tank && tank->Mode() == Shoalcore::AquariumMode::EditCreatures) ||
                        (isHabitat && ui.WindowsHideAnyPartOfScreen().Get());
    scene.SetPaused(paused);
}

void GfxGame::Aquariums::OnAdded(ILogicAquarium& aquarium) {
    // The cast also gives null for an aquarium that has no twin yet, which is then skipped.
    if (auto* const twin = dynamic_cast<GfxAquarium*>(aquarium.GfxOnlyUseIfReallyNeeded()))
        twin->SetFirstFallbackThumbnail();
}

void GfxGame::Aquariums::OnRemoved(ILogicAquarium& aquarium) {
    // The stored thumbnail would otherwise outlast its aquarium.
    if (auto* const twin = dynamic_cast<GfxAquarium*>(aquarium.GfxOnlyUseIfReallyNeeded())) twin->DeleteThumbnail();
}

void GfxGame::BreedLibrary::OnAdded(ILogicCreaturePrototype& kind) {
    IGfxCreaturePrototype* const twin = kind.GfxOnlyUseIfReallyNeeded();
    // Only crossed kinds get a picture made here; pure species are skipped.
    if (twin && twin->AsCrossed()) Game.Parameters().Pictures().MakeCrossbreed(Game.Parameters(), kind.Id());
}

void GfxGame::BreedLibrary::OnRemoved(ILogicCreaturePrototype& kind) {
    // Drops the picture first and then the prototype, the same steps in the same order as
    // Population::Leave takes for hybrids that aren't in the library.
    Game.Parameters().Pictures().ForgetCrossbreed(Game.Parameters(), kind.Id());
    Game.Catalogue().ForgetCrossedCreaturePrototype(kind.Id());
}

} // namespace kt7
