#include "platform/swf/reading/ReadTimeline.h"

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
    while (!tag.Rest().empty()) {
        const int code = tag.Byte();
        if (code == 0) return;
        if (auto action = ReadAction(code, BitReader(tag.Take(code & cHasFields ? size_t(tag.Word()) : 0)))) {
            allowance.Spend(cCost);
            actions.push_back(std::move(*action));
        }
    }
}

}
