#pragma once
#include <vector>

namespace Lumo {
class Graphics;
}

namespace ispy {

class HighlightEffect;
class Object;

// The glow of the object under the cursor, and the last sparks of those that it has left.
class HoverHighlight {
public:
    void Show(Object* object, bool mayClaimCursor);  // null clears
    void MoveTo(int x, int y);
    bool ClaimsCursor() const;
    void Clear();
    void ClearAll();    // the sparks too
    void DropSparks();  // new ones follow

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    HighlightEffect* current = nullptr;
    std::vector<HighlightEffect*> fading;
    bool setsCursor = true;
};

}
