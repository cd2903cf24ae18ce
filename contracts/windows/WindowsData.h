#pragma once

#include "contracts/windows/ModalWindowTypes.h"

#include <map>
#include <memory>
#include <utility>

namespace kt7 {

// What a kind of window wants to find again when it is opened once more in the same game: filters, tabs, places.
class IWindowSessionData {
public:
    virtual ~IWindowSessionData();
};

// Keeps that by window type, as long as the game is played.
class WindowsData {
public:
    void Remember(ModalWindowTypes type, std::shared_ptr<IWindowSessionData> data) { data_[type] = std::move(data); }
    // None when nothing of that class is kept.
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
