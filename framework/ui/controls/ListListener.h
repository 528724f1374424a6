#pragma once

namespace Lumo {

class ListListener {
public:
    virtual ~ListListener() = default;
    virtual void ListItemClicked(int /*id*/, int /*row*/, int /*clickCount*/) {}
    virtual void ListRemoved(int /*id*/) {}
    virtual void ListHighlightChanged(int /*id*/, int /*oldRow*/, int /*newRow*/) {}
};

}
