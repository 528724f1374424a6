#include "platform/swf/reading/ReadButton.h"

#include "platform/swf/reading/ReadTimeline.h"

namespace swf {
namespace {

struct Part {
    int states;  // a bit for each, and one for the hit area
    Placing placing;
};

void SkipFilters(BitReader& tag) {
    constexpr size_t cSizes[] = {23, 9, 15, 27, 19, 13, 80, 19};
    enum { GradientGlow = 4, Convolution = 5, GradientBevel = 7 };
    for (int count = tag.Byte(); count > 0; --count) {
        const size_t kind = size_t(tag.Byte());
        if (kind >= std::size(cSizes)) throw Broken("a button in the film is damaged");
        if (kind == GradientGlow || kind == GradientBevel) tag.Take(5 * size_t(tag.Byte()));
        if (kind == Convolution) {
            const int columns = tag.Byte(), rows = tag.Byte();
            tag.Take(4 * size_t(columns * rows));
        }
        tag.Take(cSizes[kind]);
    }
}

std::vector<Part> ReadParts(BitReader& tag, int version, Allowance& allowance) {
    enum Flag { States = 0x0F, HasFilters = 0x10, HasBlendMode = 0x20 };
    constexpr int cCost = 8;
    std::vector<Part> parts;
    while (const int flags = tag.Byte()) {
        allowance.Spend(cCost);
        Placing placing{.removes = true, .character = tag.Word()};
        placing.depth = tag.Word();
        placing.matrix = tag.ReadMatrix();
        if (version == 2) placing.colors = tag.ReadColorTransform(true);
        if (flags & HasFilters) SkipFilters(tag);
        if (flags & HasBlendMode) tag.Byte();
        parts.push_back({flags & States, std::move(placing)});
    }
    return parts;
}

// A part that the next state shows as well stays as it is, so that a sprite keeps running.
void PlaceParts(const std::vector<Part>& parts, int state, std::vector<Placing>& placings) {
    enum Change { Leaves = 1, Comes = 2 };
    const auto changeOf = [=](const Part& part) { return part.states << 1 >> state & 3; };
    for (const Part& part : parts)
        if (changeOf(part) == Leaves) placings.push_back({.depth = part.placing.depth, .removes = true});
    for (const Part& part : parts)
        if (changeOf(part) == Comes) placings.push_back(part.placing);
}

std::vector<Action> ReadReleaseActions(BitReader& tag, int version, Allowance& allowance) {
    constexpr int cRelease = 8;
    std::vector<Action> actions;
    if (version == 1) ReadActions(tag, actions, allowance);
    while (version == 2 && !tag.Rest().empty()) {
        const int size = tag.Word(), events = tag.Word();
        BitReader block(tag.Take(size == 0 ? tag.Rest().size() : size_t(size) - 4));
        if (events & cRelease) ReadActions(block, actions, allowance);
    }
    return actions;
}

}

Timeline ReadButton(BitReader& tag, int version, Allowance& allowance) {
    if (version == 2) tag.Take(3);  // how it is tracked, and where its actions begin
    const std::vector<Part> parts = ReadParts(tag, version, allowance);
    Timeline timeline{.frames = std::vector<Timeline::Frame>(Button::States), .labels = {}, .button = Button()};
    for (int state = 0; state < Button::States; ++state) PlaceParts(parts, state, timeline.frames[state].placings);
    for (const Part& part : parts)
        if (part.states >> Button::States) timeline.button->hitArea.push_back(part.placing);
    timeline.frames[Button::Up].actions = {{Action::Stop}};
    timeline.button->onRelease = ReadReleaseActions(tag, version, allowance);
    return timeline;
}

}
