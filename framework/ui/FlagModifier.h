#pragma once

namespace Lumo {

// What the widget flags allow; they travel down the tree.
enum WidgetFlag {
    FlagUpdate = 0x01,
    FlagMarkDirty = 0x02,  // dirty at every update
    FlagDraw = 0x04,
    FlagClip = 0x08,
    FlagAllowMouse = 0x10,
    FlagAllowFocus = 0x20,
    FlagsDefault = 0x3D
};

// A widget's own change of the flags for itself and what is in it.
struct FlagModifier {
    int add = 0;
    int remove = 0;

    int Apply(int flags) const { return (flags | add) & ~remove; }
};

// The flags above and below the modal widget, while a walk passes through the tree.
struct ModalFlagState {
    int above = 0;
    int below = 0;
    bool isAbove = false;

    int Current() const { return isAbove ? above : below; }
    void Apply(const FlagModifier& modifier) {
        above = modifier.Apply(above);
        below = modifier.Apply(below);
    }
};

// Applies a container's own modifier while it lives. Whether the walk is above the modal widget is not restored.
class FlagScope {
public:
    FlagScope(ModalFlagState& flags, const FlagModifier& modifier)
        : flags(flags), above(flags.above), below(flags.below) {
        flags.Apply(modifier);
    }
    ~FlagScope() {
        flags.above = above;
        flags.below = below;
    }
    FlagScope(const FlagScope&) = delete;
    FlagScope& operator=(const FlagScope&) = delete;

private:
    ModalFlagState& flags;
    int above;
    int below;
};

}
