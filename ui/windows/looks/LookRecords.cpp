#include "ui/windows/looks/LookRecords.h"

#include "contracts/items/StickerPacks.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/items/Stickers.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"

namespace kt7 {

Choices SelectCreatureWindow::All(const IUIContext& ui) const {
    Choices choices{.Present = InitialCreature.get(),
                    .NothingHere = ui.LidManager()->NoCreaturesInOneOfSeveralAquariums()};
    const auto add = [&](const std::shared_ptr<Aquarium>& aquarium) {
        if (!MultipleWaterTypesExtensions::Contains(Supported, aquarium->CurrentWaterType())) return;
        for (const auto& creature : aquarium->Creatures().TheItems()) {
            const auto facade = std::make_shared<EditCreatureEncapsulation>(creature);
            if (Available && !FilterResultExtensions::IsIn(Available->Filter(*facade))) continue;
            choices.All.push_back({.Thing = creature.get(),
                                   .Name = AsDirectString(facade->GivenName()),
                                   .Details = AsDirectString(aquarium->GivenName()),
                                   .Picture = facade->GetThumbnailInfo(ui),
                                   .OnChoose = Fn([aquarium, creature, choose = OnSelect] {
                                       return !choose || choose(*aquarium, *creature);
                                   })});
        }
    };
    add(InitialAquarium);
    for (const auto& aquarium : Aquariums)
        if (aquarium != InitialAquarium) add(aquarium);
    return choices;
}

// The usual ones come first.
Choices SelectStickerWindow::All(const IUIContext& ui) const {
    Choices choices{.Present = Present};
    for (const auto type : {ILogicStickerPackPackTypes::Default, ILogicStickerPackPackTypes::Premium})
        for (StickerPrototype* const sticker : Game->Stickers().GetAllStickersOfPackType(type))
            if (sticker != Exclusion)
                choices.All.push_back(
                    {.Thing = sticker,
                     .Picture = sticker->GetThumbnailInfo(ui),
                     .OnChoose = Fn([sticker, choose = OnSelect] { return !choose || choose(*sticker); })});
    return choices;
}

Choices StickerPackWindow::All(const IUIContext& ui) const {
    Choices choices;
    for (StickerPrototype* const sticker : Pack->GetAllStickerPrototypes())
        choices.All.push_back({.Thing = sticker, .Picture = sticker->GetThumbnailInfo(ui)});
    return choices;
}

Choices SelectVariantWindow::All(const IUIContext& ui) const {
    Choices choices;
    for (const auto& variant : Variants) {
        const auto facade = std::make_shared<ViewDecorationPrototypeWithVariantEncapsulation>(*Kind, variant);
        choices.All.push_back({.Thing = variant.get(),
                               .Name = Kind->GetFixedName(ui),
                               .Details = facade->GetRealSizeMaxText(ui),
                               .Picture = facade->GetThumbnailInfo(ui),
                               .OnChoose = Fn([variant, choose = OnSelect] { return !choose || choose(*variant); })});
    }
    return choices;
}

} // namespace kt7
