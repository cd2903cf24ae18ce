#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace scenes {

// Which kinds of animals are shown by scenes that are made for all kinds: those in `Names`, or one page of all if it is
// empty.
struct KindChoice {
    static constexpr size_t PageSize = 8;

    std::vector<std::string> Names;
    int Page = 0; // the first page follows the last
};
KindChoice& ChosenKinds();

template <class Kind>
std::vector<Kind*> OnlyChosen(std::vector<Kind*> all) {
    const KindChoice& choice = ChosenKinds();
    if (choice.Names.empty()) {
        const size_t pages = std::max<size_t>((all.size() + choice.PageSize - 1) / choice.PageSize, 1);
        const size_t first = static_cast<size_t>(std::max(choice.Page, 0)) % pages * choice.PageSize;
        const size_t end = std::min(first + choice.PageSize, all.size());
        return {all.begin() + static_cast<std::ptrdiff_t>(first), all.begin() + static_cast<std::ptrdiff_t>(end)};
    }
    std::vector<Kind*> chosen;
    for (const std::string& name : choice.Names)
        for (Kind* const kind : all)
            if (kind->Name == name) chosen.push_back(kind);
    return chosen;
}

} // namespace scenes
