#include "game/texts/LidManager.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

// Names that the game gives to new containers and creatures
namespace kt7 {

std::string LidManager::NewContainerName(std::string_view lid, std::optional<int> currentCount,
                                         const Func<bool, std::string>& alreadyExistsChecker, int maxChecks) {
    for (int number = currentCount.value_or(0) + 1;; ++number) {
        std::string name = Read(lid, {GetIntegerAsFormattingParameter(number)});
        if (!alreadyExistsChecker(name) || maxChecks-- < 0) return name;
    }
}

std::string LidManager::GetNewAquariumName(std::optional<int> currentCount,
                                           const Func<bool, std::string>& alreadyExistsChecker, int maxChecks) {
    return NewContainerName("aquarium.givenname.new", currentCount, alreadyExistsChecker, maxChecks);
}
std::string LidManager::GetNewNurseryName(std::optional<int> currentCount,
                                          const Func<bool, std::string>& alreadyExistsChecker, int maxChecks) {
    return NewContainerName("nursery.givenname.new", currentCount, alreadyExistsChecker, maxChecks);
}
std::string LidManager::GetNewDeepHabitatName(std::optional<int> currentCount,
                                              const Func<bool, std::string>& alreadyExistsChecker, int maxChecks) {
    return NewContainerName("habitat.abstractedtype.deep.givenname.new", currentCount, alreadyExistsChecker, maxChecks);
}

std::string LidManager::GetNewFishName(const Func<bool, std::string>& alreadyExistsChecker, int maxChecks) {
    const std::string phrase = GetLocalizedString("creatures.givenames")->Value();
    if (givenNames_.empty() || phrase != givenNamesPhrase_) {
        givenNamesPhrase_ = phrase;
        givenNames_.clear();
        for (size_t begin = 0, end = 0; end != std::string::npos; begin = end + 1) {
            end = phrase.find(',', begin);
            givenNames_.push_back(phrase.substr(begin, end - begin));
        }
    }
    for (;; --maxChecks) {
        const auto index = platform::World::Now().Chance().Below(static_cast<int>(givenNames_.size()));
        std::string name = givenNames_[static_cast<size_t>(index)];
        if (!alreadyExistsChecker(name) || maxChecks < 1) return name;
    }
}

} // namespace kt7
