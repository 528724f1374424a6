#pragma once
#include <cstddef>
#include <type_traits>
#include <utility>

namespace Lumo {

// One owner's share of a counted object. Nothing else deletes such an object.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object(object) {
        if (object) object->AddRef();
    }
    Ref(const Ref& other) : Ref(other.object) {}
    Ref(Ref&& other) noexcept : object(std::exchange(other.object, nullptr)) {}
    template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>> Ref(const Ref<U>& other)
        : Ref(other.Get()) {}
    ~Ref() {
        if (object) object->Release();
    }

    Ref& operator=(Ref other) noexcept {
        std::swap(object, other.object);
        return *this;
    }

    T* Get() const { return object; }
    T* operator->() const { return object; }
    T& operator*() const { return *object; }
    explicit operator bool() const { return object != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.object == b.object; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.object == nullptr; }

private:
    T* object = nullptr;
};

template <class T, class... Arguments> Ref<T> MakeRef(Arguments&&... arguments) {
    return Ref<T>(new T(std::forward<Arguments>(arguments)...));
}

}
