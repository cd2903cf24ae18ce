#include "game/decorations/Decoration.h"

#include "contracts/gfx/IGfxGame.h"
#include "core/ranges/Ranges.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/decorations/Decorations.h"

#include <algorithm>

namespace kt7 {

static constexpr float SizeStep = 0.1f;

std::shared_ptr<Decoration> Decoration::CreateInternal(GameBase& game, const DecorationCreationData& creationData,
                                                       IGfxGameCreationUseCases useCase) {
    return std::shared_ptr<Decoration>(new Decoration(game, creationData, useCase));
}
Decoration::Decoration(GameBase& game, const DecorationCreationData& data, IGfxGameCreationUseCases useCase)
    : LockableItemBase(game, game.GameContext().ObservableObjectContext(), useCase, data.LockState, data.GfxData,
                       data.GfxVariantData),
      prototype_(*game.Decorations().GetTheOnePrototype(data.Prototype)),
      virtualSize_(data.VirtualSizeBetween0And1, game.GameContext().ObservableObjectContext()),
      postalDeliveryState_(PostalDeliveryStates::Delivered, game.GameContext().ObservableObjectContext()),
      remainingDeliverySeconds_(0, game.GameContext().ObservableObjectContext()) {}
Decoration::~Decoration() { FreeTwin(); }

std::unique_ptr<IGfxDecoration> Decoration::CreateTwin(std::span<const uint8_t> data,
                                                       std::span<const uint8_t> variant) {
    return Game().Gfx().CreateNewDecoration(*this, data, variant);
}

DecorationCreationData Decoration::GetCreationData() {
    DecorationCreationData data;
    data.Prototype = prototype_.Id();
    data.GfxData = Twin().DataToSave();
    data.GfxVariantData =
        Twin().SecondDataToSave([](IGfxDecoration& twin) -> IGfxDataProvider& { return twin.VariantInformation(); });
    data.VirtualSizeBetween0And1 = virtualSize_.Get();
    data.LockState = LockState().Get();
    return data;
}
DecorationCreationParameters Decoration::GetCreationParameters() {
    return DecorationCreationParameters(GetCreationData());
}

void Decoration::PrepareForAddTo(IContainer& container) {
    if (auto* const mission = dynamic_cast<IMissionAquariumAquascape*>(&container))
        Gfx().PrepareForAddToAquascapeMission(*mission->AsAquarium().GfxOnlyUseIfReallyNeeded());
    else
        Gfx().PrepareForAddTo(*container.GfxOnlyUseIfReallyNeeded());
}

IObservableObject<ILogicAttributedMultipleAttributes>& Decoration::Attributes() {
    if (!attributes_)
        attributes_.emplace(prototype_.Attributes().Get(), Game().GameContext().ObservableObjectContext());
    return *attributes_;
}
std::shared_ptr<I2DThumbnailInfo> Decoration::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return Gfx().Get2DThumbnailInfo(useCase);
}
bool Decoration::SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode) {
    if (IsLocked() && editMode != IGfxDecorationGfxSelectionEditMode::None) return false;
    return prototype_.SupportSelectionEditMode(editMode);
}
void Decoration::OnSaveMightBeDirtyOperation() { Game().SetSaveMightBeDirty(); }

float Decoration::GetActualSizeInCentimetres() {
    const FloatRange range = prototype_.GetRealSizeRangeInCentimetres();
    return range.Min() + (range.Max() - range.Min()) * virtualSize_.Get();
}
Result<ChangeVirtualSizeResults> Decoration::CanIncreaseVirtualSize() {
    using enum ChangeVirtualSizeResults;
    return Result<ChangeVirtualSizeResults>::Of(IsLocked()                ? ErrorLocked
                                                : virtualSize_.Get() >= 1 ? ErrorBordersReached
                                                                          : Success);
}
Result<ChangeVirtualSizeResults> Decoration::CanDecreaseVirtualSize() {
    using enum ChangeVirtualSizeResults;
    return Result<ChangeVirtualSizeResults>::Of(IsLocked()                ? ErrorLocked
                                                : virtualSize_.Get() <= 0 ? ErrorBordersReached
                                                                          : Success);
}
void Decoration::ChangeVirtualSize(float by) {
    virtualSize_.Set(std::clamp(virtualSize_.Get() + by, 0.0f, 1.0f));
    Game().SetSaveMightBeDirty();
}
Result<ChangeVirtualSizeResults> Decoration::IncreaseVirtualSize() {
    const auto result = CanIncreaseVirtualSize();
    if (ChangeVirtualSizeResultExtensions::IsSuccess(result.Value())) ChangeVirtualSize(SizeStep);
    return result;
}
Result<ChangeVirtualSizeResults> Decoration::DecreaseVirtualSize() {
    const auto result = CanDecreaseVirtualSize();
    if (ChangeVirtualSizeResultExtensions::IsSuccess(result.Value())) ChangeVirtualSize(-SizeStep);
    return result;
}

DecorationPrototypeVariantInformation& Decoration::VariantInformation() {
    if (!variantInformation_) variantInformation_.emplace(Gfx().VariantInformation());
    return *variantInformation_;
}
bool Decoration::CanSetNextVariant() { return !IsLocked() && VariantInformation().HasNextVariant(); }
bool Decoration::SetNextVariant() {
    return MarkedIf(CanSetNextVariant() && VariantInformation().SetNextVariant(), Game());
}
bool Decoration::CanSetPreviousVariant() { return !IsLocked() && VariantInformation().HasPreviousVariant(); }
bool Decoration::SetPreviousVariant() {
    return MarkedIf(CanSetPreviousVariant() && VariantInformation().SetPreviousVariant(), Game());
}

SimpleMonetaryValueStructBased Decoration::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    return prototype_.GetPriceBuy(context);
}
int Decoration::GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    return prototype_.GetGamePointsBuy(considerSkills, context);
}
SimpleMonetaryValueStructBased Decoration::GetPriceSell(bool considerSkills, const ISellableBaseIContextBase& context) {
    return prototype_.GetPriceSell(considerSkills, context);
}
int Decoration::GetGamePointsSell(bool considerSkills, const ISellableBaseIContextBase& context) {
    return prototype_.GetGamePointsSell(considerSkills, context);
}

} // namespace kt7
