#pragma once

#include "contracts/windows/ModalWindowTypes.h"

#include <map>
#include <memory>
#include <utility>

namespace kt7 {

// What a type of window remembers until it is opened again in the same game.
class IWindowSessionData {
public:
    virtual ~IWindowSessionData();
};

// Stores the IWindowSessionData of each type of window while a game is being played.
class WindowsData {
public:
    void Remember(ModalWindowTypes type, std::shared_ptr<IWindowSessionData> data) { data_[type] = std::move(data); }
    template <class T = IWindowSessionData>
    std::shared_ptr<T> Get(ModalWindowTypes type) const {
        const auto found = data_.find(type);
        return found == data_.end() ? nullptr : std::dynamic_pointer_cast<T>(found->second);
    }
    void Clear() { data_.clear(); }

private:
    std::map<ModalWindowTypes, std::shared_ptr<IWindowSessionData>> data_;
};

} // namespace kt7
