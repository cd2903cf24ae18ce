#include "ui/windows/looks/LookRecords.h"

#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/manager/PlainLab.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent RecolorWindow::Plain(const IUIContext& ui) const { return PlainLab::Recolor(*Game, State, ui); }
PlainContent SelectColorWindow::Plain(const IUIContext& ui) const {
    return PlainLab::AnyColor(Color, Option, OnSelect, ui);
}

PlainContent SelectColorFromSetWindow::Plain(const IUIContext& ui) const {
    return PlainLab::ColorOf(Available, Initial, Disabled, OnSelect, ui);
}

PlainContent SelectCreatureWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .NothingHere = texts.NoCreaturesInOneOfSeveralAquariums()};
    content.StartAt = InitialCreature.get();
    const auto add = [&](const std::shared_ptr<Aquarium>& aquarium) {
        if (!MultipleWaterTypesExtensions::Contains(Supported, aquarium->CurrentWaterType())) return;
        for (const auto& creature : aquarium->Creatures().TheItems()) {
            const auto facade = std::make_shared<EditCreatureEncapsulation>(creature);
            if (Available && !FilterResultExtensions::IsIn(Available->Filter(*facade))) continue;
            Entry card = CardOf(facade, creature.get(), ui);
            card.Details = Lines({card.Name, AsDirectString(aquarium->GivenName())});
            card.Name = AsDirectString(facade->GivenName());
            card.Operation =
                Button{texts.Select(),
                       Fn([aquarium, creature, choose = OnSelect] { return !choose || choose(*aquarium, *creature); })};
            content.Entries.push_back(std::move(card));
        }
    };
    add(InitialAquarium);
    for (const auto& aquarium : Aquariums)
        if (aquarium != InitialAquarium) add(aquarium);
    return content;
}

PlainContent PersonalizeWindow::Plain(const IUIContext& ui) const { return PlainLab::Stickers(*Game, State, ui); }
PlainContent SelectStickerWindow::Plain(const IUIContext& ui) const {
    return PlainLab::StickersToChoose(*Game, Exclusion, OnSelect, ui);
}

PlainContent StickerPackWindow::Plain(const IUIContext& ui) const { return PlainLab::StickersOf(*Pack, ui); }
PlainContent SelectVariantWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Look = PlainLooks::List, .Title = Kind->GetFixedName(ui)};
    for (const auto& variant : Variants) {
        const auto facade = std::make_shared<ViewDecorationPrototypeWithVariantEncapsulation>(*Kind, variant);
        Entry card = CardOf(facade, variant.get(), ui);
        card.Operation =
            Button{ui.LidManager()->Select(), Fn([variant, choose = OnSelect] { return !choose || choose(*variant); })};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

} // namespace kt7
