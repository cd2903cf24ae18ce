#include "gfx/items/tank/GfxBackground.h"

#include "contracts/furnishings/ILogicBackground.h"
#include "contracts/game/ILogicGame.h"
#include "core/observables/IObservableObject.h"
#include "core/persistence/storages/ITypedBasedStorage.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "gfx/bridge/IGfxScene.h"
#include "gfx/containers/ITankTwin.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/ScatteredSection.h"
#include "gfx/items/Seed.h"
#include "gfx/pictures/IPictures.h"
#include "platform/drawing/Pictures.h"

#include <algorithm>
#include <vector>

namespace kt7 {

using Shoalcore::BackgroundData;
using Shoalcore::Single;
using Types = ILogicBackgroundPrototypeTypes;

namespace {

constexpr uint16_t BackgroundVersion = 1;
constexpr platform::Color32 Blue{0, 0, 255}, Black{0, 0, 0};

} // namespace

GfxBackgroundVariantInformation::GfxBackgroundVariantInformation(bool isWall, std::span<const uint8_t> data,
                                                                 Action<> changed)
    : isWall_(isWall), changed_(std::move(changed)) {
    if (!isWall_) return;
    const std::optional<int32_t> saved = ReadSeed(data);
    seed_ = saved ? *saved : DrawUnlimitedSeed();
}

bool GfxBackgroundVariantInformation::Show(int32_t seed) {
    seed_ = seed;
    changed_();
    return true;
}

bool GfxBackgroundVariantInformation::SetNextVariant() { return isWall_ && Show(NextSeed(seed_, 1)); }
bool GfxBackgroundVariantInformation::SetPreviousVariant() { return isWall_ && Show(NextSeed(seed_, -1)); }
bool GfxBackgroundVariantInformation::SetRandomVariant() { return isWall_ && Show(DrawUnlimitedSeed()); }
Bytes GfxBackgroundVariantInformation::GetGfxData() { return isWall_ ? WriteSeed(seed_) : Bytes(); }

std::optional<IGfxBackgroundPrototypeISpecifics> GfxFilmPrototype::SpecificsOrNull() {
    using Specifics = IGfxBackgroundPrototypeISpecifics;
    switch (Type()) {
    case Types::ColorGradient: return Specifics::ColorGradientSpecifics{Data().topColor, Data().bottomColor};
    case Types::SingleColor: return Specifics::SingleColorSpecifics{Data().topColor};
    case Types::CustomColorGradient: return Specifics::CustomColorGradientSpecifics{Blue, Black};
    case Types::CustomSingleColor: return Specifics::CustomSingleColorSpecifics{Blue};
    default: return {};
    }
}

GfxBackground::GfxBackground(GfxParameters& parameters, ILogicBackground& logicBackground,
                             std::span<const uint8_t> data, std::span<const uint8_t> variantData)
    : parameters_(parameters),
      logicBackground_(logicBackground),
      variant_(logicBackground.Prototype()->Type() == Types::Internal3D, variantData,
               Bind<&GfxBackground::ShowVariant>(this)) {
    if (!data.empty())
        ReadTwinBytes(data, [this](ValueReader& reader) {
            reader.ReadUShortOrThrow(); // there has been only one version
            scattered_ = ReadScattered(reader);
        });
}

GfxBackground::~GfxBackground() { Leave(); }

bool GfxBackground::IsWall() const { return logicBackground_.Prototype()->Type() == Types::Internal3D; }

Bytes GfxBackground::GetGfxData() {
    WriteBack();
    return WriteTwinBytes([this](ValueWriter& writer) {
        writer.WriteUShortOrThrow(BackgroundVersion);
        WriteScattered(writer, scattered_);
    });
}

void GfxBackground::WriteBack() {
    if (wall_ && wall_->isLoaded()) scattered_ = CollectScattered(*wall_, scattered_);
}

std::optional<GfxBackground::TwoColors> GfxBackground::OwnColors() const {
    ILogicBackgroundISpecifics* const chosen = logicBackground_.Specifics();
    if (auto* const one = chosen ? chosen->CustomSingleColor() : nullptr)
        return TwoColors{one->Color().Get(), one->Color().Get()};
    if (auto* const two = chosen ? chosen->CustomColorGradient() : nullptr)
        return TwoColors{two->Color1().Get(), two->Color2().Get()};
    return std::nullopt;
}

const BackgroundData* GfxBackground::FlatData() {
    ILogicBackgroundISpecifics* const chosen = logicBackground_.Specifics();
    auto* const kind = dynamic_cast<GfxFilmPrototype*>(logicBackground_.Prototype()->GfxOnlyUseIfReallyNeeded());
    const BackgroundData* const record = kind ? &kind->Data() : nullptr;
    if (const auto own = OwnColors()) {
        custom_ = BackgroundData::GetForGradient(own->Top, own->Bottom);
    } else if (chosen && chosen->ExternalTexture()) {
        LoadPicture();
        custom_ = picture_ ? BackgroundData::GetForExternalTexture(picture_)
                  : record ? BackgroundData::GetForGradient(record->topColor, record->bottomColor)
                           : nullptr;
    }
    return custom_ ? custom_.get() : record;
}

platform::Ref<platform::Texture2D> GfxBackground::ReadPhoto() const {
    ILogicBackgroundISpecifics* const chosen = logicBackground_.Specifics();
    auto* const photo = chosen ? chosen->ExternalTexture() : nullptr;
    const Identifier wanted = photo ? photo->TextureIdentifier().Get() : Identifier::None;
    ILogicGame* const game = parameters_.LogicGame();
    if (wanted.IsNone() || !game) return nullptr;
    auto loaded = game->GetStorageBackgrounds().LoadNoThrowBlocking(wanted.Id());
    return loaded.Success() ? std::move(loaded).Value2() : nullptr;
}

// Loads the player's photo. As it can be large, it is only kept in memory while a tank shows it.
void GfxBackground::LoadPicture() {
    const Identifier wanted = logicBackground_.Specifics()->ExternalTexture()->TextureIdentifier().Get();
    if (picture_ && wanted == pictureId_) return;
    EndPicture();
    picture_ = ReadPhoto();
    if (picture_) pictureId_ = wanted;
}

void GfxBackground::EndPicture() {
    platform::Destroy(std::exchange(picture_, nullptr));
    pictureId_ = Identifier::None;
}

bool GfxBackground::IsShown() const {
    const auto* const twin = tank_ ? dynamic_cast<ITankTwin*>(tank_->gfxAquarium()) : nullptr;
    return twin && twin->Holds(logicBackground_);
}

void GfxBackground::OnChanged() {
    if (thumbnail_) parameters_.Pictures().Replace(*thumbnail_, Bind<&GfxBackground::PaintThumbnail>(this));
    if (!IsShown()) return;
    if (const BackgroundData* const film = FlatData()) parameters_.Scene().SetBackground(*tank_, *film);
}

void GfxBackground::Follow() {
    StopFollowing(); // so that nothing is observed twice
    ILogicBackgroundISpecifics* const chosen = logicBackground_.Specifics();
    if (!chosen) return;
    const Action<> changed = Bind<&GfxBackground::OnChanged>(this);
    if (auto* const one = chosen->CustomSingleColor()) one->Color().Listen(changed, false);
    if (auto* const two = chosen->CustomColorGradient()) {
        two->Color1().Listen(changed, false);
        two->Color2().Listen(changed, false);
    }
    if (auto* const picture = chosen->ExternalTexture()) picture->TextureIdentifier().Listen(changed, false);
}

void GfxBackground::StopFollowing() {
    ILogicBackgroundISpecifics* const chosen = logicBackground_.Specifics();
    if (!chosen) return;
    const Action<> changed = Bind<&GfxBackground::OnChanged>(this);
    if (auto* const one = chosen->CustomSingleColor()) one->Color().Unlisten(changed);
    if (auto* const two = chosen->CustomColorGradient()) {
        two->Color1().Unlisten(changed);
        two->Color2().Unlisten(changed);
    }
    if (auto* const picture = chosen->ExternalTexture()) picture->TextureIdentifier().Unlisten(changed);
}

void GfxBackground::StopWorkingOnItemContainerOrPlayingGame() {
    StopFollowing();
    if (!tank_) EndPicture(); // otherwise the scene still shows it
}

Shoalcore::IBackground3D* GfxBackground::Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) {
    Leave();
    tank_ = &tank;
    Follow();
    return IsWall() ? Build(tank, std::move(ticket)) : nullptr;
}

Shoalcore::IBackground3D* GfxBackground::Build(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) {
    auto* const maker = Single<Shoalcore::IItemMaker>();
    Shoalcore::NewBackground3D wanted;
    wanted.identifier = logicBackground_.Prototype()->Id().Id();
    wanted.seed = variant_.Seed();
    wanted.scattered = scattered_.empty() ? nullptr : &scattered_;
    wanted.connector = this;
    return maker ? maker->CreateBackground3D(tank, wanted, std::move(ticket)) : nullptr;
}

void GfxBackground::Leave() {
    StopFollowing();
    WriteBack();
    if (const platform::Ref<Shoalcore::IBackground3D> wall = std::exchange(wall_, nullptr))
        wall->SetGfxBackground(nullptr);
    tank_ = nullptr;
    EndPicture();
}

// Replaces the rock wall by its new variant, even if the wall is still being built. Its carpets are lost.
void GfxBackground::ShowVariant() {
    if (!wall_ || !IsShown()) return;
    scattered_.clear();
    std::exchange(wall_, nullptr)->SetGfxBackground(nullptr);
    tank_->RemoveBackground();
    if (Shoalcore::IBackground3D* const wall = Build(*tank_, {})) tank_->AddBackground3D(wall);
}

MadeSprite GfxBackground::PaintThumbnail() {
    const std::optional<TwoColors> own = OwnColors();
    return own ? PaintColors(*own) : PaintPhoto();
}

MadeSprite GfxBackground::PaintColors(const TwoColors& colors) {
    constexpr int Size = 32;
    std::vector<platform::Color32> pixels;
    for (int i = 0; i < Size * Size; ++i) { // from the bottom row to the top
        const float height = static_cast<float>(i / Size) / (Size - 1);
        pixels.push_back(platform::Lerp(colors.Bottom, colors.Top, height));
    }
    const platform::Ref<platform::Texture2D> picture = platform::New<platform::Texture2D>(Size, Size);
    picture->SetPixels(pixels);
    picture->Upload(false);
    return SpriteOver(picture.Get(), true);
}

// Returns the middle of the player's photo, or the kind's picture if there is no photo.
MadeSprite GfxBackground::PaintPhoto() {
    constexpr int Size = 128;
    const platform::Ref<platform::Texture2D> photo = ReadPhoto();
    if (!photo) {
        auto* const kind = dynamic_cast<GfxFilmPrototype*>(logicBackground_.Prototype()->GfxOnlyUseIfReallyNeeded());
        const platform::Sprite* const sprite = kind ? kind->Data().thumbnail.Get() : nullptr;
        return {sprite ? *sprite : platform::Sprite(), false};
    }
    const int width = photo->Width(), height = photo->Height(), shorter = std::min(width, height);
    platform::Picture small = platform::Scaled(width, height, photo->Pixels(), std::max(width * Size / shorter, 1),
                                               std::max(height * Size / shorter, 1));
    platform::Destroy(photo);
    const platform::Ref<platform::Texture2D> picture = platform::New<platform::Texture2D>(small.Width, small.Height);
    picture->SetPixels(small.Pixels);
    picture->Upload(false);
    MadeSprite made = SpriteOver(picture.Get(), true);
    made.Sprite.Area = {static_cast<float>(small.Width - Size) / 2, static_cast<float>(small.Height - Size) / 2, Size,
                        Size};
    return made;
}

std::shared_ptr<I2DThumbnailInfo> GfxBackground::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    ILogicBackgroundISpecifics* const chosen = logicBackground_.Specifics();
    if (OwnColors() || (chosen && chosen->ExternalTexture())) {
        if (!thumbnail_) thumbnail_ = parameters_.Pictures().MakeInfo(Bind<&GfxBackground::PaintThumbnail>(this));
        return thumbnail_;
    }
    IGfxBackgroundPrototype* const kind = logicBackground_.Prototype()->GfxOnlyUseIfReallyNeeded();
    return kind ? kind->Get2DThumbnailInfo(useCase, &variant_) : nullptr;
}

} // namespace kt7
