#pragma once

#include "contracts/windows/IModalWindowManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/base/TypeName.h"
#include "ui/windows/ModalWindow.h"

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <utility>

namespace kt7 {

// Creates windows from records: structs with the window's type and all that it needs. The functions in AllWindows.h
// tell which view shows which record.
class Windows {
public:
    explicit Windows(IUIContext& uiContext) : uiContext_(uiContext) {}

    static std::shared_ptr<const IString> TitleOf(const IUIContext& uiContext, ModalWindowTypes type);

    // From now on, TView shows the records of type T. If a template in content/ui/windows has the name of the window's
    // type, the window uses that template and its view instead.
    template <class T, class TView>
    void Add() {
        Add<T>([this](const T& record) {
            return std::make_shared<ModalWindow>(uiContext_, TypeOf(record),
                                                 std::string(platform::ShortTypeName<TView>()), record);
        });
    }
    template <class T>
    void Add(std::function<std::shared_ptr<IModalWindow>(const T&)> make) {
        makers_[typeid(T)] = [make = std::move(make)](const std::any& record) {
            return make(std::any_cast<const T&>(record));
        };
    }

    template <class T>
    std::shared_ptr<IModalWindow> Make(const T& record) { // doesn't show it yet
        return makers_.at(typeid(T))(record);
    }
    template <class T>
    void Show(const T& record) {
        uiContext_.ModalWindowManager()->Show(Make(record));
    }
    // If a window of this type is open, closes all above it and shows the record there. Otherwise opens a new window.
    template <class T>
    void ShowByClosingAllAbove(const T& record) {
        if (!uiContext_.ModalWindowManager()->CloseAllAboveOrNone(TypeOf(record))) return Show(record);
        GiveToTopmost(record);
    }
    template <class T>
    void ShowIfNotOpen(const T& record) {
        if (!uiContext_.ModalWindowManager()->IsOpen(TypeOf(record))) Show(record);
    }

private:
    void GiveToTopmost(std::any record);
    template <class T>
    static ModalWindowTypes TypeOf(const T& record) {
        if constexpr (requires { record.Type(); })
            return record.Type();
        else
            return T::Type;
    }
    IUIContext& uiContext_;
    std::map<std::type_index, std::function<std::shared_ptr<IModalWindow>(const std::any&)>> makers_;
};

} // namespace kt7
