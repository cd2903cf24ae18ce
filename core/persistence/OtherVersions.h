#pragma once

#include "core/results/Failures.h"

namespace kt7 {

class ResultException;

// A newer version of the program has saved the data.
class NewerVersionException final : public OwnException {
public:
    using OwnException::OwnException;
    ~NewerVersionException() override;
};

// The data was encrypted with another key, or its first bytes are damaged.
class OtherKeyException final : public InvalidPersistedDataException {
public:
    using InvalidPersistedDataException::InvalidPersistedDataException;
    ~OtherKeyException() override;
};

// Whether a load failed because a newer version has saved the record or a record in it. The data isn't damaged.
bool IsFromNewerVersion(const ResultException& failure);
// Also true if the data has another key. Never delete or overwrite such data: the other version may need it.
bool IsFromOtherVersion(const ResultException& failure);

} // namespace kt7
