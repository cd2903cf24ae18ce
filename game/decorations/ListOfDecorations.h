#pragma once

#include "contracts/furnishings/ILogicDecoration.h"
#include "game/decorations/DecorationRecord.h"
#include "game/lists/KeptRecords.h"
#include "game/lists/ListOfTradables.h"

#include <vector>

namespace kt7 {

class Decoration;

KT7_LIST_OF_ITEMS(extern, Decoration, ILogicDecoration)

// The decorations of one container, which tells how many it takes.
class ListOfDecorations final : public ListOfTradablesWithLifeCycleItem<Decoration, ILogicDecoration>,
                                public virtual ILogicListOfDecorations {
public:
    explicit ListOfDecorations(Func<int> getMaxCapacity);
    ~ListOfDecorations() override;

    int MaxCapacity() const override;

    // From a save: everything comes in, whatever the capacity, and no owner hears of it. Those that
    // can't be built now are kept as records and return with GetCreationData.
    void Restore(const std::vector<DecorationCreationData>& creationData, GameBase& game,
                 IGfxGameCreationUseCases useCase);
    std::vector<DecorationCreationData> GetCreationData() const;

private:
    const Func<int> getMaxCapacity_;
    KeptRecords<DecorationCreationData> kept_;
};

} // namespace kt7
