#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Shoalcore {

class FishData;
class MixData;

// Two species and a seed give a new one, whose name, "ID&ID&seed", makes it again.

bool UsesLimitedVariants(); // as the engine is set: 8 or 12 for each pair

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
std::optional<MergeParents> DecodeMergeParents(std::string_view text); // none when the catalogue lacks one of them

// With limited variants both parents have a fixed order.
void SortFishData(FishData*& parentA, FishData*& parentB);
std::string EncodeMergeIdentifier(FishData*& parentA, FishData*& parentB, int seed); // sorts them

// The crossbreed under its own name. Whoever asks for it gets the same one while somebody holds it.
struct MergedByCode {
    std::shared_ptr<FishData> species;
    int seed = 0; // reduced
};
MergedByCode MergeByCode(FishData& parentA, FishData& parentB, int code);

// A new definition of parents in their order, or the parent itself when both are one. Throws when their curves can't be
// blended.
std::shared_ptr<FishData> Merge(FishData& parentA, FishData& parentB, MixData& mixData, std::string name);

} // namespace Shoalcore
