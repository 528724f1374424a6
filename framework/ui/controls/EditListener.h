#pragma once
#include <string>

namespace Lumo {

// Is notified of Return in an edit field, and may refuse what is typed.
class EditListener {
public:
    virtual ~EditListener() = default;
    virtual void EditTextEntered(int /*id*/, const std::wstring& /*text*/) {}
    virtual bool AllowEditKey(int /*id*/, int /*key*/) { return true; }
    virtual bool AllowEditChar(int /*id*/, wchar_t /*character*/) { return true; }
    virtual bool AllowEditText(int /*id*/, const std::wstring& /*text*/) { return true; }
};

}
