#pragma once
#include <string>

namespace GameMatch3 {

class KeyPiece;
class Match3Element;

// Hears what becomes of matched elements.
class Match3RemoverHandler {
public:
    virtual void OnKeyPieceReleased(KeyPiece&) {}
    virtual void OnTypeRemoved(const std::string& /*type*/) {}  // its flying copy has arrived
    virtual void OnElementRemoved(Match3Element&) {}
    virtual void OnRemovalFinished() = 0;  // once for all that went in one step; it may start new removals

protected:
    ~Match3RemoverHandler() = default;
};

}
