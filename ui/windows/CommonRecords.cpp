/*
 * Builds the list of items through which a window pages, making sure that the item it opens with
 * is among them.
 */
#include "ui/windows/CommonRecords.h"

#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"

#include <algorithm>

namespace kt7 {

template <class T>
Pages<T>::Pages(const std::shared_ptr<T>& current, std::vector<std::shared_ptr<T>> all)
    : All(std::move(all)), Index(std::make_shared<size_t>(0)) {
    auto found = std::ranges::find_if(All, [&current](const std::shared_ptr<T>& each) {
        return each->ConsiderSameUnderlyingModel(current.get()); // not by address: each caller has its own facades
    });
    // A missing item goes to the front, so the index is 0; with an empty list it becomes the only
    // page.
    if (found == All.end()) found = All.insert(All.begin(), current);
    *Index = static_cast<size_t>(found - All.begin());
}

// The constructor's body is only visible here, so each further item class needs its own line.
template struct Pages<EditCreatureEncapsulation>;
template struct Pages<EditDecorationEncapsulation>;
template struct Pages<StorageItemEncapsulation>;

} // namespace kt7
