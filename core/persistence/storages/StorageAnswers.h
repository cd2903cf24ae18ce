#pragma once

#include "core/persistence/storages/IStorage.h"

namespace kt7 {

inline Result<SaveResults> Answer(SaveResults outcome, ResultException exception = ResultException::NONE) {
    return Result<SaveResults>::Of(outcome, std::move(exception));
}
inline LoadedRecord Answer(LoadResults outcome, ResultException exception) {
    return LoadedRecord::OfFirst(outcome, std::move(exception));
}

} // namespace kt7
