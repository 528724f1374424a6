#pragma once

namespace Lumo {

class DSoundInstance;

// Notified just before the sound manager deletes an instance, so that nobody keeps a pointer to it.
class DSoundInstanceDeletedHandler {
public:
    virtual ~DSoundInstanceDeletedHandler() = default;
    virtual void InstanceDeleted(DSoundInstance* instance) = 0;
};

}
