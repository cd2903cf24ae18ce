#include "core/persistence/SavedEnum.h"

// Each value needs a number of its own, which must be written out.
static_assert(kt7::SavedNumbers::AreDistinct("Small = 0, Medium = 2, Large = 1, Default = Small"));
static_assert(!kt7::SavedNumbers::AreDistinct("Small = 0, Medium, Large = 1"));
static_assert(!kt7::SavedNumbers::AreDistinct("Small = 0, Medium = 10, Large = 10"));
