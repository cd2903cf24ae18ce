#pragma once

#include "contracts/furnishings/ILogicDecoration.h"
#include "game/decorations/DecorationRecord.h"
#include "game/lists/KeptRecords.h"
#include "game/lists/ListOfTradables.h"

#include <vector>

namespace kt7 {

class Decoration;

KT7_LIST_OF_ITEMS(extern, Decoration, ILogicDecoration)

class ListOfDecorations final : public ListOfTradablesWithLifeCycleItem<Decoration, ILogicDecoration>,
                                public virtual ILogicListOfDecorations {
public:
    explicit ListOfDecorations(Func<int> getMaxCapacity);
    ~ListOfDecorations() override;

    int MaxCapacity() const override;

    // Adds decorations from a save, even beyond the capacity. The data of decorations that can't be created is kept and
    // returned by GetCreationData.
    void Restore(const std::vector<DecorationCreationData>& creationData, GameBase& game,
                 IGfxGameCreationUseCases useCase);
    std::vector<DecorationCreationData> GetCreationData() const;

private:
    const Func<int> getMaxCapacity_;
    KeptRecords<DecorationCreationData> kept_;
};

} // namespace kt7
