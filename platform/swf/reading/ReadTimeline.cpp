#include "platform/swf/reading/ReadTimeline.h"

#include <algorithm>

namespace swf {
namespace {

Placing ReadFirstPlacing(BitReader& tag) {
    Placing placing{.removes = true, .character = tag.Word()};
    placing.depth = tag.Word();
    placing.matrix = tag.ReadMatrix();
    if (!tag.Rest().empty()) placing.colors = tag.ReadColorTransform(false);
    return placing;
}

std::optional<Action> ReadAction(int code, BitReader fields) {
    constexpr std::string_view cCommand = "FSCommand:";
    switch (code) {
    case 0x04: return Action{Action::NextFrame};
    case 0x05: return Action{Action::PreviousFrame};
    case 0x06: return Action{Action::Play};
    case 0x07: return Action{Action::Stop};
    case 0x81: return Action{Action::GoToFrame, fields.Word()};
    case 0x8C: return Action{Action::GoToLabel, 0, fields.String()};
    case 0x83:
        if (!fields.Rest().starts_with(cCommand)) return {};
        fields.Take(cCommand.size());
        return Action{Action::Command, 0, fields.String(), fields.String()};
    default: return {};
    }
}

// Knows which actions of a script are certain to run, and to run on its own timeline. It computes nothing except a
// preloader's comparison: the whole film has been loaded, so the part that is loaded equals the total.
class ScriptFlow {
public:
    explicit ScriptFlow(std::string_view script)
        : isPreloader(script.find("_framesloaded") != script.npos || script.find("getBytesLoaded") != script.npos),
          certainFrom(script.size()) {}

    bool IsCertain(size_t bytesLeft) const { return bytesLeft <= certainFrom && !isForOtherClip; }

    void Follow(int code, const BitReader& fields, size_t bytesLeft) {
        if (code == SetTarget) isForOtherClip = !BitReader(fields).String().empty();
        else if (code == SetComputedTarget) isForOtherClip = true;
        else if (code == Not) isTrue = !isTrue;
        else if (code == Less || code == NewerLess || code == Greater) isTrue = false;
        else if (code == Equals || code == NewerEquals || code == StrictEquals) isTrue = true;
        else if (code == Function || code == NewerFunction || code == With) PassOver(LastWord(fields), bytesLeft);
        else if (code == Jump || (code == JumpIf && (isTrue || !isPreloader)))
            PassOver(int16_t(LastWord(fields)), bytesLeft);
    }

private:
    enum Code {
        Equals = 0x0E,
        Less = 0x0F,
        Not = 0x12,
        SetComputedTarget = 0x20,
        NewerLess = 0x48,
        NewerEquals = 0x49,
        StrictEquals = 0x66,
        Greater = 0x67,
        SetTarget = 0x8B,
        NewerFunction = 0x8E,
        With = 0x94,
        Jump = 0x99,
        Function = 0x9B,
        JumpIf = 0x9D,
    };

    static int LastWord(BitReader fields) {
        if (fields.Rest().size() < 2) return 0;
        fields.Take(fields.Rest().size() - 2);
        return fields.Word();
    }

    // A branch that is passed over ends with a jump over the other one.
    void PassOver(int bytes, size_t bytesLeft) {
        if (bytes > 0) certainFrom = std::min(certainFrom, bytesLeft - std::min(bytesLeft, size_t(bytes)));
    }

    bool isPreloader, isTrue = false, isForOtherClip = false;
    size_t certainFrom;  // bytes before the script's end
};

}

Placing ReadPlacing(BitReader& tag, int version) {
    enum Flag { Moves = 1, Id = 2, Place = 4, Colors = 8, Ratio = 16, Name = 32, Masks = 64, ClassName = 0x800 };
    if (version == 1) return ReadFirstPlacing(tag);
    const int flags = version == 2 ? tag.Byte() : tag.Word();
    Placing placing{.depth = tag.Word(), .removes = flags & Id && !(flags & Moves), .masks = bool(flags & Masks)};
    if (flags & ClassName) tag.String();
    if (flags & Id) placing.character = tag.Word();
    if (flags & Place) placing.matrix = tag.ReadMatrix();
    if (flags & Colors) placing.colors = tag.ReadColorTransform(true);
    if (flags & Ratio) placing.ratio = tag.Word();
    return placing;
}

void ReadActions(BitReader& tag, std::vector<Action>& actions, Allowance& allowance) {
    constexpr int cHasFields = 0x80, cCost = 4;
    ScriptFlow flow(tag.Rest());
    while (!tag.Rest().empty()) {
        const bool isCertain = flow.IsCertain(tag.Rest().size());
        const int code = tag.Byte();
        if (code == 0) return;
        const BitReader fields(tag.Take(code & cHasFields ? size_t(tag.Word()) : 0));
        flow.Follow(code, fields, tag.Rest().size());
        if (auto action = isCertain ? ReadAction(code, fields) : std::nullopt) {
            allowance.Spend(cCost);
            actions.push_back(std::move(*action));
        }
    }
}

}
