#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Shoalcore {

class FishData;
class MixData;

// Two species and a seed give a hybrid. Its name, "ID&ID&SEED", is enough to create it again.

bool UsesLimitedVariants(); // true: a pair of parents has only 8 or 12 variants

bool IsMergedIdentifier(std::string_view text);

struct MergeIdentifier {
    std::string idA, idB; // the parents' xBreedId
    int seed = 0;
};
std::optional<MergeIdentifier> DecodeMergeIdentifier(std::string_view text);

struct MergeParents {
    FishData* a = nullptr;
    FishData* b = nullptr;
    int seed = 0;
};
// Returns none if the text isn't the name of a hybrid or a parent is unknown.
std::optional<MergeParents> DecodeMergeParents(std::string_view text);

// Sorts the parents by xBreedId if UsesLimitedVariants; otherwise keeps their order.
void SortFishData(FishData*& parentA, FishData*& parentB);
std::string EncodeMergeIdentifier(FishData*& parentA, FishData*& parentB, int seed); // also sorts the parents

// The result of MergeByCode, which accepts any number as `code`.
struct MergedByCode {
    std::shared_ptr<FishData> species;
    int seed = 0; // number of the variant, or `code` itself unless UsesLimitedVariants
};
MergedByCode MergeByCode(FishData& parentA, FishData& parentB, int code);

// Call SortFishData for the parents first. If both parents are the same species, returns that species. Throws if their
// curves can't be blended.
std::shared_ptr<FishData> Merge(FishData& parentA, FishData& parentB, MixData& mixData, std::string name);

} // namespace Shoalcore
