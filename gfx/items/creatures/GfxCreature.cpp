/*
 * Connects a creature of the game logic with its body in the engine and with its pictures. Enter
 * creates the body and places it, Follow then listens to size, maturity and happiness and passes
 * changes on, and Leave undoes both. Big fish take a separate path through EnterSea, since their
 * body has another type and arrives in a callback; bigFish_ and sea_ then stand in for body_.
 * Changes of colours or stickers go to the body and then to ReplaceThumbnail, which has the
 * pictures made again. Handlers check for a missing body, as a creature need not be in a tank.
 */
#include "gfx/items/creatures/GfxCreature.h"

#include "contracts/creatures/ILogicCreature.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/observables/IObservableObject.h"
#include "engine/animals/bigfish/BigFish.h"
#include "engine/base/EngineObjects.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "game/balance/Prices.h"
#include "gfx/containers/ITankTwin.h"
#include "gfx/game/GfxGame.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/Sight.h"
#include "gfx/items/creatures/AnimalSpecies.h"
#include "gfx/items/creatures/GfxCreaturePrototype.h"
#include "gfx/items/creatures/GfxDynamicThumbnailPlaceStickers.h"
#include "gfx/items/creatures/Recoloring.h"
#include "gfx/pictures/CreaturePictures.h"
#include "gfx/pictures/IPictures.h"
#include "gfx/pictures/PictureFiles.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace kt7 {

using Shoalcore::Single;

namespace {

constexpr uint16_t CreatureVersion = 1;
constexpr int PlacesToTry = 10;

FoodFoodTypes FoodType2FoodTypes(Shoalcore::FoodType food) {
    const int level = static_cast<int>(food);
    // Relies on both enums using the same numbers for 1 to 4; a level of 0 or 5 becomes Level0.
    return level >= 1 && level <= 4 ? static_cast<FoodFoodTypes>(level) : FoodFoodTypes::Level0;
}

} // namespace

// Takes the id from the saved data. Empty or unreadable data gets a new id from the game, if there
// is one. kind_ is null if the prototype isn't a GfxCreaturePrototype.
GfxCreature::GfxCreature(GfxParameters& parameters, ILogicCreature& logicCreature, std::span<const uint8_t> data,
                         std::span<const uint8_t> personalizationData)
    : parameters_(parameters),
      logicCreature_(logicCreature),
      kind_(std::dynamic_pointer_cast<GfxCreaturePrototype>(
          parameters.GfxGamePrototype().GetCreaturePrototype(logicCreature.Prototype()->Id()))),
      recolorData_(RecolorSpecifications2RecolorData(logicCreature.RecolorSpecifications().Get())),
      stickers_(personalizationData, Bind<&GfxCreature::OnStickersChanged>(this)) {
    const bool isKnown = !data.empty() && ReadTwinBytes(data, [this](ValueReader& reader) {
        reader.ReadUShortOrThrow(); // there has been only one version
        id_ = reader.ReadULongOrThrow();
    });
    if (!isKnown && parameters_.GfxGame()) id_ = parameters_.GfxGame()->GetNewUId();
}

GfxCreature::~GfxCreature() { Leave(); }

// Must write what the constructor reads, in the same order: first the version, then the id.
Bytes GfxCreature::GetGfxData() {
    return WriteTwinBytes([this](ValueWriter& writer) {
        writer.WriteUShortOrThrow(CreatureVersion);
        writer.WriteULongOrThrow(id_);
    });
}

float GfxCreature::GrowthScale(float virtualSizeBetween0And1) {
    // The smallest creatures are shown at half size: 0 gives 0.5, 0.5 gives 0.75 and 1 gives 1.
    // Values outside 0 to 1 are clamped.
    return 0.5f + 0.5f * std::clamp(virtualSizeBetween0And1, 0.0f, 1.0f);
}

bool GfxCreature::IsIn(const Shoalcore::IAquarium& tank) const {
    // A big fish counts as in its sea from EnterSea on, even while its body is still being
    // created.
    return body_ ? body_->aquarium() == &tank : sea_.Get() == &tank;
}

EnterResults GfxCreature::Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket, const CreatureEntry& entry) {
    // Comes first, so that a creature that is still in another tank is taken out, even if this one
    // then refuses it.
    Leave();
    const std::shared_ptr<Species> species = kind_ ? kind_->Species() : nullptr;
    if (!species) return EnterResults::Refused;
    if (const auto* const big = dynamic_cast<const BigFishSpecies*>(species.get()))
        return EnterSea(*big, tank, std::move(ticket));
    // Asked before CreateBody, which may paint the textures and so change the answer.
    const bool hadTextures = species->HasTextures();
    Shoalcore::ICreature* const body =
        species->CreateBody(tank, entry.StartSize.value_or(SizeInCentimetres()), recolorData_, ticket,
                            Bind<&GfxCreature::OnBodyLoaded>(this));
    if (!body) return EnterResults::Refused;
    // OnBodyLoaded may already have run inside CreateBody, while body_ was still null, and then
    // skipped what needs body_. Follow makes up for it below.
    body_ = body;
    body_->SetGfxCreature(this);
    ShowStickers();
    // Scales the body, so it must come before PutWhere: small creatures need another place than large ones.
    OnSizeChanged();
    if (tank.FinishedLoading()) PutWhere(entry.Unseen); // otherwise the tank places it
    Follow();
    // Finishes the load for fish. Animals with an adapter have moved the ticket into their own
    // callback, which finishes it when they have loaded.
    ticket.Done();
    return hadTextures ? EnterResults::Entered : EnterResults::EnteredWithNewTextures;
}

// Reports Entered before the animal need exist; if creation fails later, the creature stays
// without a visible body.
EnterResults GfxCreature::EnterSea(const BigFishSpecies& species, Shoalcore::IAquarium& sea,
                                   Shoalcore::LoadTicket ticket) {
    // Set before CreateBigFish, which may call `take` at once: the callback checks it.
    sea_ = &sea;
    // Numbers the request, so that a late answer is recognized. If this one is number 2, a Leave
    // raises the count to 3, and `take` then returns false, which has the animal destroyed.
    const auto take = [this, alive = CallbackLife().Watch(), asked = ++bigFishAskedFor_,
                       kept =
                           std::make_shared<Shoalcore::LoadTicket>(std::move(ticket))](BigFishEngine::BigFish* made) {
        // Alive must be checked before the members, which are gone if the twin was destroyed in
        // the meantime.
        const bool isWanted = made && alive.Alive() && asked == bigFishAskedFor_ && sea_;
        if (isWanted) {
            bigFish_ = made;
            made->Transform().SetParent(&sea_->sceneObject().Transform());
            made->SetPosition(sea_->GetRandomPosition(10));
            // Sets the first size here because Follow doesn't: OnMaturityStateChanged, which it
            // calls, returns early without body_.
            OnSizeChanged();
        }
        // Done whether or not the animal is wanted, since the load is over in both cases.
        kept->Done();
        return isWanted;
    };
    species.CreateBigFish(sea, take);
    Follow();
    return EnterResults::Entered;
}

// Applies the creature's state to a body that has just loaded. May be called during Enter, if the species was already
// loaded.
void GfxCreature::OnBodyLoaded(Shoalcore::ICreature& body) {
    if (recolorData_) body.Recolor(*recolorData_);
    OnMaturityStateChanged();
    OnHappinessChanged();
}

void GfxCreature::PutWhere(const platform::Camera* unseen) {
    // Two body lengths on each side, since the creature starts to swim at once and might come into view.
    const platform::Vector3 around = platform::One * (2 * body_->SizeInCmScaled());
    body_->ResetPosition();
    // Tries at most 10 places, counting the one above, and keeps the last even if it is in view.
    // Without a camera the first place stays.
    for (int i = 1; unseen && i < PlacesToTry && Sees(*unseen, {body_->centerPosition(), around}); ++i)
        body_->ResetPosition();
}

// May be called in any state, as Enter and the destructor do. Handlers are stopped first, and the
// members are emptied before the engine removes the bodies, so code that runs meanwhile finds
// nothing to act on.
void GfxCreature::Leave() {
    StopFollowing();
    GiveEggBack();
    // Makes answers to earlier requests for a big fish unwanted; see EnterSea.
    ++bigFishAskedFor_;
    sea_ = nullptr;
    if (const platform::Ref<BigFishEngine::BigFish> big = std::exchange(bigFish_, nullptr))
        Shoalcore::DestroyEngineObject(&big->Owner());
    const platform::Ref<Shoalcore::ICreature> body = std::exchange(body_, nullptr);
    if (!body) return;
    body->SetGfxCreature(nullptr);
    if (body->aquarium()) body->aquarium()->RemoveCreature(*body);
}

// Only swaps the body: the old one isn't removed, and the listeners stay as they are. The egg
// belonged to the old body, so it goes back.
void GfxCreature::SetConnected(Shoalcore::ICreature* creature) {
    if (creature == body_.Get()) return;
    GiveEggBack();
    body_ = creature;
}

void GfxCreature::Follow() {
    StopFollowing(); // so that nothing is observed twice
    logicCreature_.VirtualSizeBetween0And1().Listen(Bind<&GfxCreature::OnSizeChanged>(this), false);
    logicCreature_.MaturityState().Listen(Bind<&GfxCreature::OnMaturityStateChanged>(this), false);
    logicCreature_.HappinessBetween0And1().Listen(Bind<&GfxCreature::OnHappinessChanged>(this), false);
    // Brings a new body up to date without waiting for a change. The size is covered too, as
    // OnMaturityStateChanged ends with it.
    OnMaturityStateChanged();
    OnHappinessChanged();
}

void GfxCreature::StopFollowing() {
    logicCreature_.VirtualSizeBetween0And1().Unlisten(Bind<&GfxCreature::OnSizeChanged>(this));
    logicCreature_.MaturityState().Unlisten(Bind<&GfxCreature::OnMaturityStateChanged>(this));
    logicCreature_.HappinessBetween0And1().Unlisten(Bind<&GfxCreature::OnHappinessChanged>(this));
}

void GfxCreature::OnSizeChanged() {
    if (bigFish_) bigFish_->SetRelativeSize(GrowthScale(RelativeSize()));
    if (!body_) return;
    const Shoalcore::IAquarium* const tank = body_->aquarium();
    const auto* const tankTwin = tank ? dynamic_cast<ITankTwin*>(tank->gfxAquarium()) : nullptr;
    // In nurseries the species sets one scale for all ages; elsewhere growth decides, from 0.5 to
    // 1.
    body_->SetScale(tankTwin && tankTwin->IsNursery() ? kind_->Species()->ScaleInNurseries()
                                                      : GrowthScale(RelativeSize()));
}

void GfxCreature::OnMaturityStateChanged() {
    if (!body_) return;
    const bool isEgg = IsEgg();
    if (body_->IsEgg() != isEgg) body_->SetIsEgg(isEgg);
    if (!isEgg) GiveEggBack();
    // If the egg has to wait for that, the call from OnBodyLoaded creates it.
    if (isEgg && !egg_ && body_->SizeInCm() > 0) { // not before the body has a size
        auto* const connector = Single<Shoalcore::ConnectorManagerKT7>();
        egg_ = connector ? connector->GetCreatureEgg() : nullptr;
        if (egg_) {
            egg_->PlaceInCurrentTank();
            egg_->SetContent(*body_);
        }
    }
    OnSizeChanged();
}

void GfxCreature::GiveEggBack() {
    // Emptied first, so a second call does nothing.
    const platform::Ref<Shoalcore::ICreatureEgg> egg = std::exchange(egg_, nullptr);
    if (!egg) return;
    if (auto* const connector = Single<Shoalcore::ConnectorManagerKT7>()) connector->RemoveCreatureEgg(egg);
}

void GfxCreature::OnHappinessChanged() {
    const float unhappiness = 1 - logicCreature_.HappinessBetween0And1().Get();
    // Squared, so slight unhappiness hardly shows: happiness 0.9 gives 0.009, 0.5 gives 0.225 and
    // 0 gives 0.9.
    if (body_) body_->SetSickness(0.9f * unhappiness * unhappiness);
}

void GfxCreature::OnRecolorSpecificationsChanged() {
    recolorData_ = RecolorSpecifications2RecolorData(logicCreature_.RecolorSpecifications().Get());
    if (body_ && recolorData_) body_->Recolor(*recolorData_);
    if (body_ && !recolorData_) body_->ResetColor();
    ReplaceThumbnail();
}

void GfxCreature::OnStickersChanged() {
    if (auto* const view = dynamic_cast<GfxDynamicThumbnailPlaceStickers*>(placeStickers_.get()))
        view->OnStickersChanged();
    ShowStickers();
    ReplaceThumbnail();
}

void GfxCreature::ShowStickers() {
    // Called with an empty set too, so that the body learns of removed stickers; bodies that are
    // no IFish are left alone.
    if (auto* const fish = dynamic_cast<Shoalcore::IFish*>(body_.Get())) fish->EnableCustomization(CustomFishSprites());
}

std::vector<platform::Color32> GfxCreature::GetAvailableSourceColors() {
    const auto& colors = GfxGame::GetRecolorColors();
    return {colors.begin(), colors.end()};
}

std::vector<platform::Color32> GfxCreature::GetVisibleSourceColors() {
    const std::shared_ptr<Species> species = kind_ ? kind_->Species() : nullptr;
    const SkinColors* const skin = species ? species->Colors() : nullptr;
    // Without an analysis of the skin, as for big fish, all colours are offered.
    if (!skin) return GetAvailableSourceColors();
    std::vector<platform::Color32> visible;
    for (size_t i = 0; i < GfxGame::GetRecolorColors().size(); ++i)
        if (skin->Shows(i)) visible.push_back(GfxGame::GetRecolorColors()[i]);
    return visible;
}

RecolorSpecifications GfxCreature::GetRandomRecolorSpecifications() {
    const std::shared_ptr<Species> species = kind_ ? kind_->Species() : nullptr;
    const SkinColors* const colors = species ? species->Colors() : nullptr;
    return colors ? DrawRecolorSpecifications(*colors, platform::World::Now().Chance()) : RecolorSpecifications();
}

// Returns the id of the creature's picture file; none if the creature looks like its kind, whose picture is shown then.
// Only creatures in the player's own tanks have a file, since those in friends' tanks may have the same ids.
Identifier GfxCreature::OwnPicture() {
    const bool hasFile = !LooksLikeItsKind() && IGfxGameExtensions::IsStandard(logicCreature_.UseCase());
    return hasFile ? MakeThumbId(Identifier(std::to_string(id_))) : Identifier::None;
}

void GfxCreature::ReplaceThumbnail() {
    // Builds the id itself rather than through OwnPicture, which returns None once the creature
    // looks like its kind again, though the old file must go in that case too.
    if (IGfxGameExtensions::IsStandard(logicCreature_.UseCase()))
        parameters_.Pictures().Delete(parameters_, MakeThumbId(Identifier(std::to_string(id_))));
    if (thumbnail_) parameters_.Pictures().Replace(*thumbnail_, Bind<&GfxCreature::MakePicture>(this));
    if (largeThumbnail_) parameters_.Pictures().Replace(*largeThumbnail_, Bind<&GfxCreature::MakeLargePicture>(this));
}

MadeSprite GfxCreature::MakePicture() {
    if (!kind_) return {};
    if (LooksLikeItsKind()) return kind_->MakePicture();
    return MakeCreatureSprite(kind_->Species(), {recolorData_, CustomFishSprites()},
                              {Fn(this, [this] { return parameters_.GetStorageTextures(); }), OwnPicture()});
}

MadeSprite GfxCreature::MakeLargePicture() {
    return kind_ ? MakeCreatureSprite(kind_->Species(), {recolorData_, CustomFishSprites(), LargeCreaturePicture}, {})
                 : MadeSprite();
}

MadeSprite GfxCreature::MakeTrialPicture() {
    return kind_ ? MakeCreatureSprite(kind_->Species(), {trialColors_, CustomFishSprites(), trialSize_}, {})
                 : MadeSprite();
}

std::shared_ptr<I2DThumbnailInfo> GfxCreature::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    if (useCase == Get2DThumbnailInfoUseCases::Large) {
        if (!largeThumbnail_)
            largeThumbnail_ = parameters_.Pictures().MakeInfo(Bind<&GfxCreature::MakeLargePicture>(this), false);
        return largeThumbnail_;
    }
    // Made once and kept, so that ReplaceThumbnail can change the picture in the object that
    // callers already hold.
    if (!thumbnail_) thumbnail_ = parameters_.Pictures().MakeInfo(Bind<&GfxCreature::MakePicture>(this));
    return thumbnail_;
}

std::shared_ptr<I2DThumbnailInfo> GfxCreature::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                                  const RecolorSpecifications& specifications) {
    // Both members must be set before the picture is requested, as MakeTrialPicture reads them.
    trialColors_ = RecolorSpecifications2RecolorData(specifications);
    trialSize_ = useCase == Get2DThumbnailInfoUseCases::Large ? LargeCreaturePicture : 0;
    if (!trialColors_ && CustomFishSprites().empty() && kind_) return kind_->Get2DThumbnailInfo(useCase);
    // One object serves all trials: a new trial replaces the picture of the one before.
    if (trialThumbnail_)
        parameters_.Pictures().Replace(*trialThumbnail_, Bind<&GfxCreature::MakeTrialPicture>(this));
    else
        trialThumbnail_ = parameters_.Pictures().MakeInfo(Bind<&GfxCreature::MakeTrialPicture>(this), false);
    return trialThumbnail_;
}

std::shared_ptr<IDynamicThumbnail> GfxCreature::GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) {
    if (useCase != GetDynamicThumbnailUseCases::PlaceStickers) return nullptr;
    if (!placeStickers_) placeStickers_ = GfxDynamicThumbnailPlaceStickers::Create(*this);
    return placeStickers_;
}

ScreenPosition GfxCreature::GetScreenPosition() {
    const auto* const manager = body_ ? Single<Shoalcore::IAquariumManager>() : nullptr;
    const Shoalcore::IAquariumCamera* const view = manager ? manager->aquariumCamera() : nullptr;
    const platform::Camera* const camera = view ? view->myCamera() : nullptr;
    if (!camera) return ScreenPosition::OutsideScreen();
    const platform::Vector3 center = body_->centerPosition();
    // Half a body length up and to the right as the camera sees it, so the two corners span a
    // square facing it, whichever way the creature swims.
    const platform::Vector3 half =
        (view->myTransform().Up() + view->myTransform().Right()) * (body_->SizeInCmScaled() * 0.5f);
    const platform::Vector3 low = camera->WorldToScreen(center - half), high = camera->WorldToScreen(center + half);
    return ScreenPosition({low.x, low.y, high.x - low.x, high.y - low.y});
}

ScreenPosition GfxCreature::GetScreenBounds() {
    const auto* const manager = body_ ? Single<Shoalcore::IAquariumManager>() : nullptr;
    const Shoalcore::IAquariumCamera* const view = manager ? manager->aquariumCamera() : nullptr;
    const platform::Camera* const camera = view ? view->myCamera() : nullptr;
    // Gives OutsideScreen, as GetScreenPosition fails for the same reason.
    if (!camera) return GetScreenPosition();
    const platform::SceneObject& body = body_->sceneObject();
    const auto* const fish = dynamic_cast<const Shoalcore::IFish*>(body_.Get());
    // The fins are an object of their own, beside the body.
    const Shoalcore::FishFinAnimator* const fins = fish ? fish->FinAnimator() : nullptr;
    // Without fins the body is passed twice, which doesn't change the rectangle.
    const auto bounds = BoundsOnScreen({&body, fins ? &fins->Owner() : &body}, *camera);
    return bounds ? ScreenPosition(*bounds) : GetScreenPosition();
}

SimpleMonetaryValueStructBased GfxCreature::GetBasePriceInstantGrow() {
    ILogicCreaturePrototype* const kind = logicCreature_.Prototype();
    return Prices::GrowNow(kind->CreatureType(), kind->SizeClass(), RelativeSize());
}

float GfxCreature::SizeInCentimetres() const {
    // The adult size whatever the age: growth is shown by scaling in OnSizeChanged.
    return kind_ ? kind_->GetRealSizeRangeInCentimetres(MaturityStates::Adult).Max() : 0;
}

float GfxCreature::RelativeSize() const { return logicCreature_.VirtualSizeBetween0And1().Get(); }

bool GfxCreature::EatFood(Shoalcore::FoodType food) {
    return FeedResultExtensions::IsSuccess(logicCreature_.Feed(Food::Create(FoodType2FoodTypes(food))).Value());
}

bool GfxCreature::CanEatFood(Shoalcore::FoodType food) const {
    return logicCreature_.CanFeed(Food::Create(FoodType2FoodTypes(food))).Value() == FeedResults::Success;
}

bool GfxCreature::IsEgg() const { return MaturityStateExtensions::IsEgg(logicCreature_.MaturityState().Get()); }

void GfxCreature::PauseEgg(bool pause) {
    // Affects only the present egg; nothing is remembered for a later one.
    if (egg_) egg_->Pause(pause);
}

} // namespace kt7
