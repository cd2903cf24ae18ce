#include "game/placed/Background.h"

#include "contracts/gfx/IGfxGame.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/core/GameBase.h"
#include "game/placed/Backgrounds.h"

namespace kt7 {

std::shared_ptr<Background> Background::CreateInternal(GameBase& game, const BackgroundCreationData& creationData,
                                                       IGfxGameCreationUseCases useCase) {
    return std::shared_ptr<Background>(new Background(game, creationData, useCase));
}
Background::Background(GameBase& game, const BackgroundCreationData& data, IGfxGameCreationUseCases useCase)
    : PlacedItemBase(game, useCase, data.Position, data.GfxData, data.GfxVariantData),
      prototype_(*game.Backgrounds().GetTheOnePrototype(data.Prototype)),
      specificsData_(data.SpecificsData) {}
Background::~Background() { FreeTwin(); }

std::unique_ptr<IGfxBackground> Background::CreateTwin(std::span<const uint8_t> data,
                                                       std::span<const uint8_t> variant) {
    return Game().Gfx().CreateNewBackground(*this, data, variant);
}

BackgroundCreationData Background::GetCreationData() {
    BackgroundCreationData data;
    data.Position = Position();
    data.Prototype = prototype_.Id();
    data.GfxData = Twin().DataToSave();
    data.GfxVariantData =
        Twin().SecondDataToSave([](IGfxBackground& twin) -> IGfxDataProvider& { return twin.VariantInformation(); });
    data.SpecificsData = Specifics() ? Share(specifics_->GetData()) : specificsData_;
    return data;
}
BackgroundCreationParameters Background::GetCreationParameters() {
    return BackgroundCreationParameters(GetCreationData());
}

BackgroundISpecifics* Background::Specifics() {
    if (!specifics_) {
        specifics_ = BackgroundISpecifics::Create(prototype_, specificsData_);
        if (specifics_) specificsData_ = nullptr;
    }
    return specifics_.get();
}
std::shared_ptr<I2DThumbnailInfo> Background::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return Gfx().Get2DThumbnailInfo(useCase);
}

static bool CanChange(IContainerWithBackgrounds* container) {
    return container && BuyResultExtensions::IsSuccess(container->CanChangeBackgrounds());
}
BackgroundPrototypeVariantInformation& Background::VariantInformation() {
    if (!variantInformation_) variantInformation_.emplace(Gfx().VariantInformation());
    return *variantInformation_;
}
bool Background::CanSetNextVariant(IContainerWithBackgrounds* container) {
    return CanChange(container) && VariantInformation().HasNextVariant();
}
bool Background::SetNextVariant(IContainerWithBackgrounds* container) {
    return MarkedIf(CanSetNextVariant(container) && VariantInformation().SetNextVariant(), Game());
}
bool Background::CanSetPreviousVariant(IContainerWithBackgrounds* container) {
    return CanChange(container) && VariantInformation().HasPreviousVariant();
}
bool Background::SetPreviousVariant(IContainerWithBackgrounds* container) {
    return MarkedIf(CanSetPreviousVariant(container) && VariantInformation().SetPreviousVariant(), Game());
}
bool Background::CanSetRandomVariant(IContainerWithBackgrounds* container) { return CanSetNextVariant(container); }
bool Background::SetRandomVariant(IContainerWithBackgrounds* container) {
    return MarkedIf(CanSetRandomVariant(container) && VariantInformation().SetRandomVariant(), Game());
}

} // namespace kt7
