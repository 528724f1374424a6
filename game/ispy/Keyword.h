#pragma once
#include <memory>
#include <span>
#include <string>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"

namespace ispy {

// A word of scene files, and the kind of action or effect that it stands for.
template <class Base> struct Keyword {
    template <class Kind> static constexpr Keyword Of(const char* word) {
        return {word, []() -> std::unique_ptr<Base> { return std::make_unique<Kind>(); }};
    }

    // Ignores letter case. An unknown word is reported, and gives a plain Base.
    static std::unique_ptr<Base> Create(std::span<const Keyword> all, const std::string& word, const char* what,
                                        const XmlNode& where) {
        for (const Keyword& keyword : all)
            if (CompareNoCase(word, keyword.word) == 0) return keyword.create();
        TellProblem(where, std::string("there is no ") + what + " \"" + word + "\"");
        return std::make_unique<Base>();
    }

    const char* word;
    std::unique_ptr<Base> (*create)();
};

}
